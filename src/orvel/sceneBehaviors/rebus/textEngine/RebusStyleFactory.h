/*
 * Sets the look of the finished story; the values are assigned after the base constructor has run,
 * so they replace its defaults.
 */
#pragma once

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "text/model/DefaultStyleFactory.h"

namespace orvel::rebus {

struct RebusStyleFactory : text::DefaultStyleFactory {
    RebusStyleFactory() {
        defaultFontSize = 35;
        defaultMonospacedFont = AppConfigPlugin::SCENE_FONT_PRIMER_PRINT;
        defaultBackgroundColor = 0xF1FCFF;
        underlineColor = 0x000000;
        defaultLeading = 0;
        cursorColor = 0x0099FF;
    }
};

}  // namespace orvel::rebus
