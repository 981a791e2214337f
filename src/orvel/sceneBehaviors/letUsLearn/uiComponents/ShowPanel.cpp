/*
 * Shows one card large, as picture, word or both, and says its word when tapped. _card and
 * mCurMode are the whole state: showCard() and changeModeTo() set one of them and start a flip,
 * and updateCardVO() then redraws everything from both. reset() redraws directly, without a turn.
 * Saying the word colours it red until the sound ends.
 */
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/ShowPanel.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::letUsLearn {
namespace {

constexpr double TEXT_MAX_SIZE = 45, TOTS_TEXT_MAX_SIZE = 90;
constexpr QRectF TEXT_UNDER_PICTURE{65, 364, 430, 100}, TEXT_ALONE{65, 15, 430, 450};
constexpr QRectF PICTURE{25, 25, 431, 431};
constexpr double SMALL_PICTURE_SCALE = 0.6, SMALL_PICTURE_Y = 25;
/// Makes the panel square.
constexpr double NARROW = 0.86;

QString inColor(const QString& word, const char* color) {
    // The word is escaped because the field reads HTML: a "<" in it would otherwise start a tag.
    // Both values go in with one call, so a "%1" inside the word is left as it is.
    return QString("<font color=\"%1\">%2</font>").arg(color, word.toHtmlEscaped());
}

}  // namespace

QString ShowPanel::createNormalText(const QString& word) {
    return inColor(word, "#000000");
}

QString ShowPanel::createHighLightText(const QString& word) {
    return inColor(word, "#FF0000");
}

void ShowPanel::build(const plumo::SUContainer::Ptr& panel, bool isForTots) {
    _panel = panel;
    // The turning sprite takes over the panel's place in the layout, so this must be read before
    // the panel itself moves to 0, 0 inside it.
    _turning->setPosition(panel->x(), panel->y());
    // It keeps its axis when it shows a picture only and is narrower.
    _turning->middle = int(panel->width()) / 2;
    panel->setPosition(0, 0);
    _turning->addChild(panel);
    addChild(_turning);

    _textSize = isForTots ? TOTS_TEXT_MAX_SIZE : TEXT_MAX_SIZE;
    _text = makeText(TEXT_ALONE.width(), TEXT_ALONE.height(), {}, _textSize);
    _text->setName("word");
    _text->setHtml(true);
    panel->addChild(_text);
    onRelease(
        *panel, _life,
        [this](const rt::Touch& touch) {
            if (_panel->getBounds(this).contains(touch.location(*this))) sayWord();
        },
        [this] { return _card.has_value(); });
    // Brings up the empty look, as there is no card yet.
    updateCardVO();
}

void ShowPanel::showCard(const CardVO& card) {
    // The word of the former card must not run on into the new one.
    oneSound().stop();
    _card = card;
    playFlipAnimation();
}

void ShowPanel::changeModeTo(Mode mode) {
    mCurMode = mode;
    playFlipAnimation();
}

void ShowPanel::reset() {
    _turning->endFlip();
    _card.reset();
    mCurMode = MODE_ALL;
    updateCardVO();
}

void ShowPanel::playFlipAnimation() {
    // The redraw is handed to the flip, so mode() already gives the new mode while the old face
    // can still be in view.
    _turning->flip(steps().lockScene(), [this] { updateCardVO(); }).run();
}

// Visibility is set first, since the last lines decide by it what to fill. The old picture is
// removed and made anew each time, even when only the mode has changed.
void ShowPanel::updateCardVO() {
    const auto holder = _panel->getItem<rt::Sprite>("skeletonCtn");
    _panel->getItem("showBg")->setScaleX(mCurMode == MODE_IMAGE ? NARROW : 1);
    _panel->getItem("nullCtn")->setVisible(!_card);
    holder->setVisible(mCurMode != MODE_TEXT);
    _text->setVisible(mCurMode != MODE_IMAGE);

    if (_picture) std::exchange(_picture, nullptr)->removeFromParent(true);
    _text->setText({});
    if (!_card) return;
    if (holder->visible()) showPicture(*holder);
    if (_text->visible()) showWord();
}

void ShowPanel::showPicture(rt::Sprite& holder) {
    _picture = movieOf(_card->imagePath);
    if (!_picture) return;
    _picture->setTouchable(false);
    stretchInto(*_picture, PICTURE);
    holder.addChild(_picture);
    // Beside a word the picture's box shrinks to 431 * 0.6 = 258.6. Its top comes to 25 + 25 * 0.6
    // = 40 and its bottom to 298.6, above the text, which begins at 364.
    holder.setScale(mCurMode == MODE_ALL ? SMALL_PICTURE_SCALE : 1);
    holder.setY(mCurMode == MODE_ALL ? SMALL_PICTURE_Y : 0);
}

void ShowPanel::showWord() {
    const QRectF& box = mCurMode == MODE_ALL ? TEXT_UNDER_PICTURE : TEXT_ALONE;
    _text->setPosition(box.topLeft());
    _text->setHeight(box.height());
    // Starts from the full size again, as the word before may have been scaled down.
    _text->setFontSize(_textSize);
    _text->setText(createNormalText(_card->text));
    TextFieldUtil::autoScaleTextField(*_text);
}

// Needs a card, which the condition given to onRelease() in build() asks for. In MODE_IMAGE the
// colour changes unseen, while picture and sound still play.
void ShowPanel::sayWord() {
    _text->setText(createHighLightText(_card->text));
    // The step keeps its own pointer, because _picture can be replaced while the movie is playing.
    if (_picture) steps().watch(_picture).then([picture = _picture] { picture->stop(); }).run();
    oneSound().play(soundOf(_card->soundPath),
                    [this] { _text->setText(createNormalText(_card->text)); });
}

}  // namespace orvel::letUsLearn
