#pragma once

namespace rt {

enum class Connection {
    None,
    /// Each megabyte costs.
    Mobile,
    /// Wi-Fi, or a cable.
    Free,
};

/// How the machine is connected at this moment. The loopback does not count.
Connection currentConnection();

}  // namespace rt
