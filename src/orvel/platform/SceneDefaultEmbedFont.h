#pragma once

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "runtime/text/Fonts.h"

namespace orvel {

/// The letters of the scenes: a face that ships with the app, regular and bold.
struct SceneDefaultEmbedFont {
    /// Answers the name by which layouts ask for it.
    static QString registered() {
        const QString& name = AppConfigPlugin::SCENE_FONT_PRIMER_PRINT;
        if (!rt::fonts::isRegistered(name)) rt::fonts::registerName(name, "Andika");
        return name;
    }
};

}  // namespace orvel
