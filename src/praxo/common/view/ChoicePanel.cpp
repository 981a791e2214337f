/*
 * Turns a tap on one of several buttons into a single call of the callback, and gives derived
 * panels helpers for parts that a skin may lack. A derived panel ties its buttons to choices with
 * closeOn(), and each tap then goes through close().
 */
#include "praxo/common/view/ChoicePanel.h"

#include "clientlib/subapp/SubAppMessageConstant.h"
#include "runtime/display/Image.h"

namespace praxo {

void ChoicePanel::close(const QString& choice) {
    // The callback may drop the last owner of this panel.
    const auto self = rt::shared(this);
    if (platform) platform->message2platform(LearningMessageConst::A2P_LEARN_CLICK_SND_EFFECT);
    // Emptied before the call, so a second tap, or close() from within the callback, finds nothing
    // to run.
    if (const Callback chosen = std::exchange(callback, nullptr)) chosen(choice);
}

void ChoicePanel::dispose() {
    callback = nullptr;
    platform = nullptr;
    SUContainer::dispose();
}

void ChoicePanel::closeOn(const QString& button, const QString& choice) {
    if (const auto view = getItem(button))
        view->on(rt::events::TRIGGERED, _life, [this, choice] { close(choice); });
}

void ChoicePanel::setShown(std::initializer_list<const char*> parts, bool isShown) {
    for (const char* name : parts) {
        const auto part = getItem(name);
        if (!part) continue;
        part->setVisible(isShown);
        // A part off the display list joins it when first shown.
        if (isShown && !part->parent()) addChild(part);
    }
}

void ChoicePanel::setText(const QString& part, const QString& text) {
    if (const auto field = getItem<rt::TextField>(part)) field->setText(text);
}

rt::DisplayObject::Ptr ChoicePanel::background() const {
    for (const char* name : {"bg", "raBg"})
        if (auto part = getItem(name)) return part;
    return std::make_shared<rt::Quad>(0, 0);
}

}  // namespace praxo
