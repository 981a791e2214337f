/*
 * Shows a message in a panel that grows to its full size, and hides it again when its button is
 * triggered.
 */
#include "orvel/sceneBehaviors/wordList/uiComponents/MsgPanel.h"

#include "runtime/display/Steps.h"
#include "runtime/text/TextField.h"

namespace orvel::wordList {

constexpr double FIRST_SCALE = 0.8;
constexpr double GROWING_SECONDS = 0.5;

void MsgPanel::onCreateComplete() {
    getItem("okBtn")->on(rt::events::TRIGGERED, _life, [this] { close(); });
}

void MsgPanel::show(const QString& message) {
    setVisible(true);
    getItem<rt::TextField>("msgText")->setText(message);
    // The full scale is read before the smaller one is set, as it is the goal of the tween.
    const rt::Steps::Properties whole{{"scaleX", scaleX()}, {"scaleY", scaleY()}};
    setScale(FIRST_SCALE);
    rt::Steps(_life).tween(rt::shared(this), GROWING_SECONDS, whole, "easeOut").run();
}

}  // namespace orvel::wordList
