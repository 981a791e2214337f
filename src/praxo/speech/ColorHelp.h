#pragma once

#include "praxo/common/LearningBaseApp.h"
#include "praxo/speech/Assessment.h"
#include "praxo/speech/OwnPopUp.h"

namespace praxo::speech {

/// The button "help" of a skin with its "helpPanel", which explains the colours of the words. It is
/// hidden in a course that shows none.
class ColorHelp {
public:
    ColorHelp(LearningBaseApp& app, const shellui::SUContainer& skin);

    void setEnabled(bool isEnabled);
    void close() { _panel.close(); }

private:
    rt::DisplayObject::Ptr _button;
    OwnPopUp _panel;
    rt::Lifetime _life;
};

}  // namespace praxo::speech
