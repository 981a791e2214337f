/*
 * Joins an avatar's type and colours without separators: type 3 with 255 and 0 gives
 * "30000ff000000png".
 */
#include "shell/utils/UserPNGUtil.h"

QString UserPNGUtil::format_hex_color(int dec_color) {
    return QString::number(dec_color, 16).rightJustified(6, '0');
}

QString UserPNGUtil::avatarHeadPng(int type, int main_color, int body_color) {
    return QString::number(type) + format_hex_color(main_color) + format_hex_color(body_color) +
           "png";
}
