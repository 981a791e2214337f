#pragma once

#include <QString>

namespace orvel::letUsLearn {

struct CardVO {
    QString text, soundPath, imagePath;
};

/// What the panel shows of a card; in the order of the buttons.
enum Mode { MODE_ALL, MODE_IMAGE, MODE_TEXT };

}  // namespace orvel::letUsLearn
