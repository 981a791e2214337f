/*
 * Sets the font, size, background and leading for click-and-choose texts over the general
 * defaults; chooseTheCorrectAnswer uses the same ones through an alias.
 */
#pragma once

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "text/model/DefaultStyleFactory.h"

namespace orvel::clickAndChoose {

struct ClickAndChooseStyleFactory : text::DefaultStyleFactory {
    ClickAndChooseStyleFactory() {
        defaultFontSize = 35;
        defaultMonospacedFont = AppConfigPlugin::SCENE_FONT_PRIMER_PRINT;
        defaultBackgroundColor = 0x000000;
        defaultLeading = 0;
    }
};

}  // namespace orvel::clickAndChoose
