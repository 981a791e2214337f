#pragma once

/// The size that the shell's layouts are drawn for.
struct UIConst {
    static constexpr int BASE_DESIGN_W = 1024;
    static constexpr int BASE_DESIGN_H = 768;
};
