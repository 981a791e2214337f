#pragma once

namespace rt {

/// Hands the memory that has been freed back to the system. The allocator would keep it, and a
/// tablet ends the apps that hold the most.
void trimHeap();

}  // namespace rt
