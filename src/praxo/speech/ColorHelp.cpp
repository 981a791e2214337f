/*
 * Ties the help button of a skin to its panel, which opens as a modal window through OwnPopUp and
 * is taken down by "quit", by close or with this object.
 */
#include "praxo/speech/ColorHelp.h"

#include "clientlib/shellui/Controls.h"

namespace praxo::speech {

ColorHelp::ColorHelp(LearningBaseApp& app, const shellui::SUContainer& skin)
    : _button(skin.getItem("help")), _panel(app.popUpDelegate()) {
    const auto panel = skin.getItem<shellui::SUContainer>("helpPanel");
    _button->setVisible(ScoreStyle(app.LearningCfg().score_style).wordColors);
    _button->on(rt::events::TRIGGERED, _life, [this, panel] { _panel.show(panel); });
    panel->getItem("quit")->on(rt::events::TRIGGERED, _life, [this] { close(); });
}

void ColorHelp::setEnabled(bool isEnabled) {
    shellui::setUsable(_button, isEnabled);
}

}  // namespace praxo::speech
