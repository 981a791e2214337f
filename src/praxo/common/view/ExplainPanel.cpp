/*
 * Lays out an explanation on the board: a row for the speaker if its sound can be found, and below
 * it the scrolling text.
 */
#include "praxo/common/view/ExplainPanel.h"

#include "clientlib/shellui/texts/SUFTextFieldTextRenderer.h"
#include "praxo/common/view/ScrollArea.h"

namespace praxo {

namespace {

// Left, top, right, bottom: a board of 400 by 300 leaves 380 by 275.
constexpr QMarginsF AROUND_TEXT(10, 10, 10, 15);
constexpr double SOUND_ROW = 100;
constexpr double ROOM_FOR_BAR = 12;
constexpr double TEXT_SIZE = 30;
constexpr quint32 TEXT_COLOR = 0x666666;

}  // namespace

void ExplainPanel::initUI(const learning::Explain& explain,
                          const std::shared_ptr<SoundManager>& sounds) {
    QRectF box = getItem("board")->getBounds().marginsRemoved(AROUND_TEXT);
    // A sound that is named but not found counts as none, so no dead button shows.
    const bool hasSound = !explain.sound.trimmed().isEmpty() &&
                          sounds->getSoundObject(explain.sound, VantuAssetManager::GROUP_DEFAULT);
    if (hasSound) {
        const auto speaker = getItem<SUContainer>("sounditem");
        addChild(speaker);
        _sound.emplace(sounds, *speaker, PromptPlayer::Button::Toggles);
        _sound->setSound(explain.sound);
        // Moves the top edge only: the bottom stays, and a box 275 high shrinks to 175.
        box.setTop(box.top() + SOUND_ROW);
    }
    showText(explain.text, box);
}

void ExplainPanel::showText(QString text, const QRectF& box) {
    rt::TextFormat format;
    format.font = "Arial";
    format.size = TEXT_SIZE;
    format.color = TEXT_COLOR;
    const auto renderer = std::make_shared<shellui::SUFTextFieldTextRenderer>();
    renderer->setFormat(format);
    // Keeps the lines clear of the scroll bar.
    renderer->setWidth(box.width() - ROOM_FOR_BAR);
    renderer->setWordWrap(true);
    renderer->setHtml(true);
    // A bar in the text marks a line break, which needs the HTML mode set above.
    renderer->setText(text.replace('|', "<br>"));

    const auto area = std::make_shared<ScrollArea>(box, getItem("bar"), getItem("track"));
    area->addChild(renderer);
    addChild(area);
}

void ExplainPanel::stop() {
    if (_sound) _sound->stop();
}

void ExplainPanel::dispose() {
    // Destroying the player stops its sound, and has to come before its parts are disposed.
    _sound.reset();
    SUContainer::dispose();
}

}  // namespace praxo
