/*
 * Shows a stem as text with a horn to its right, and a tap on either plays the stem's sound. The
 * field is laid out first, because the horn's place depends on the width of the text. The field is
 * then centred on the horn's height.
 */
#include "orvel/sceneBehaviors/phonics/uiComponents/TitleView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/phonics/PhonicsText.h"
#include "plumo/SUATextField.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"

namespace orvel::phonics {

namespace {

constexpr double HORN_GAP = 25;
constexpr double SOUND_Y = 15;
constexpr double HORN_WIDTH = 55;

}  // namespace

void TitleView::onInit() {
    Item::onInit();
    const auto field = std::make_shared<plumo::SUATextField>(
        TEXT_WIDTH, TEXT_HEIGHT, _stem->text, mAppConfigPlugin->sceneDefaultFontName, _fontSize,
        PhonicsStyleFactory::NORMAL_COLOR, true);
    field->setHAlign("left");
    field->setAutoScale(true);
    field->isAutoSizeByText = true;
    field->redraw();
    addChild(field);
    rt::useHandCursor(*field, _life);
    // The field is captured by reference, since a shared pointer in its own listener would keep it
    // alive.
    field->on(rt::events::TOUCH, _life, [this, &field = *field](rt::TouchEvent& event) {
        const auto touch = event.touch(field, rt::TouchPhase::Ended);
        // The index is negative where no character was hit, so a tap on the empty part of the
        // field is ignored.
        if (touch && field.getCharIndexByLocalPoint(touch->location(field), true) >= 0) playSound();
    });

    const SoundView::Ptr& horn = addHorn(_stem->soundPath, HORN_WIDTH);
    horn->setPosition(field->textWidth() + HORN_GAP, SOUND_Y);
    field->setY(SOUND_Y + (horn->height() - field->height()) / 2);
}

}  // namespace orvel::phonics
