/*
 * Draws one option as a stretched background with its lettered text, and plays the sound of its
 * component. The background's texture shows whether the option is selected. The sound object is
 * kept while it may need stopping, which also happens on disposal.
 */
#include "praxo/cloze2/OptionItem.h"

#include "clientlib/shellui/texts/SUATextField.h"
#include "praxo/cloze2/ClozeStyleFactory.h"

namespace praxo::cloze2 {

namespace {

// The part of the texture that stretches; the corners around it keep their size.
constexpr QRectF GRID(20, 15, 50, 2);
constexpr double BACKGROUND_Y = 3;
constexpr struct { int x = 15, height = 40; } TEXT;

}  // namespace

OptionItem::OptionItem(learning::Component component, int optionId, const QString& letter,
                       double width, ClozeResources resources)
    : _answerData(std::move(component)),
      _optionId(optionId),
      _resources(std::move(resources)),
      _background(std::make_shared<rt::Scale9Image>(_resources.calloutItem, GRID)) {
    _background->setY(BACKGROUND_Y);
    _background->setWidth(width);
    _background->setHeight(OPTION_HEIGHT);
    addChild(_background);

    const ClozeStyleFactory style;
    // The text box ends at the background's right edge: a width of 400 leaves 385 after the indent
    // of 15.
    _text = std::make_shared<shellui::SUATextField>(
        int(width) - TEXT.x, TEXT.height, letter + _answerData.text, style.defaultMonospacedFont,
        style.defaultFontSize, style.defaultTextColor);
    _text->setHAlign("left");
    // A long text shrinks to fit its box instead of being cut off.
    _text->setAutoScale(true);
    _text->setX(TEXT.x);
    addChild(_text);
}

void OptionItem::showNormal() {
    _background->setTexture(_resources.calloutItem, GRID);
}

void OptionItem::showSelected() {
    _background->setTexture(_resources.calloutItemSelected, GRID);
}

// A component without a sound leaves the option silent.
void OptionItem::playSound() {
    if (_answerData.sound.isEmpty()) return;
    _sound = _resources.sounds->playSound(_answerData.sound, VantuAssetManager::GROUP_DEFAULT);
}

// The pointer is cleared before stopping, so a second call does nothing.
void OptionItem::stopSound() {
    // Only stopped: the manager keeps the object for later exercises.
    if (const auto sound = std::exchange(_sound, nullptr)) sound->stop();
}

// Stops the sound first, so that it does not play on after the option has gone.
void OptionItem::dispose() {
    stopSound();
    Sprite::dispose();
}

}  // namespace praxo::cloze2
