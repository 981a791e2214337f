#pragma once

#include <QString>

/// Names of the avatars' pictures.
class UserPNGUtil {
public:
    /// Six lower-case hexadecimal digits.
    static QString format_hex_color(int dec_color);
    static QString avatarHeadPng(int type, int main_color, int body_color);
};
