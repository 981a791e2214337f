#pragma once

namespace shellui {

/// From its making on, every control shows and edits its text with the native text engine.
class BaseTheme {
public:
    BaseTheme();
};

}  // namespace shellui
