/*
 * Shows a word on a panel with a speaker, and plays the word or its single syllables. In normal
 * mode the panel is small, the text black and only the speaker answers; bigMode() lets it grow,
 * colours the syllables and then lets them be touched. setText() also sizes the panel, since
 * layout() works from the width of the text. The word and the syllables have a sound group each,
 * and starting one stops the other, so stopWord() and stopSyllable() also put back the looks that
 * go with them.
 */
#include "orvel/sceneBehaviors/listenAndCount/uiComponents/WordContainerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/TTF.h"
#include "plumo/UIHelper.h"
#include "runtime/display/Screen.h"
#include "runtime/text/NativeText.h"

namespace orvel::listenAndCount {
namespace {

using Panel = WordContainerView;
using plumo::UIHelper;

constexpr double NORMAL_SCALE = 2.0 / 3;
constexpr double BIG_SCALE = 1;
constexpr double NORMAL_Y = 425;
constexpr double BIG_Y = 470;
constexpr double GROW_SECONDS = 1;

constexpr double SMALLEST_WIDTH = 600;
constexpr double SIDE_AREA_WIDTH = 95;
constexpr double SPEAKER_LESS_X = 88;
constexpr double WAVES_A_SECOND = 3.5;

constexpr double FONT_SIZE = 78;
constexpr double TEXT_Y = -10;
constexpr double ROOM_FOR_BOLD = 20;
constexpr QSizeF MEASURING_BOX{1200, 100};
/// A point further left that meets no character lies before the word.
constexpr QPointF IN_FIRST_CHARACTER{5, 10};

/// The text of the field on one line, from the left.
rt::NativeText measuringCopyOf(const rt::TextField& field) {
    rt::NativeText copy;
    copy.wordWrap = false;
    copy.setWidth(MEASURING_BOX.width());
    copy.setHeight(MEASURING_BOX.height());
    rt::TextFormat format = field.format();
    format.align = "left";
    copy.setDefaultFormat(format);
    // The markup goes along, so an emphasised syllable is measured in bold, as it is shown.
    copy.setHtml(field.text());
    return copy;
}

}  // namespace

void Panel::onCreateComplete() {
    mBg = getItem("bgScale9Img");
    mTextField = getItem<rt::TextField>("textField");
    mTextField->setHtml(true);
    // The text stays on one line at full size, or it would not match the measuring copy.
    mTextField->setAutoScale(false);
    mTextField->setWordWrap(false);
    mTextField->setFontSize(FONT_SIZE);
    mTextField->setHAlign("center");
    mTextField->setY(TEXT_Y);
    mSpeakerMC = getItem<rt::MovieClip>("speakerMC");
    mSpeakerMC->stop();
    mSpeakerMC->framesPerSecond = WAVES_A_SECOND;
}

void Panel::onInit() {
    PageView::onInit();
    mTextField->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    onRelease(*mSpeakerMC, _life, [this] { onSpeakerTouched(); });
    onRelease(*mTextField, _life,
              [this](const rt::Touch& touch) { onTextTouched(touch.location(*mTextField).x()); });
    _wordSound->on(SoundObjectGroup::SOUND_GROUP_END, _life, [this] { stopWord(); });
    _syllableSounds->on(SoundObjectGroup::SOUND_GROUP_SINGLE_SOUND_END, _life,
                        [this] { stopSyllable(); });
    normalMode();
}

void Panel::dispose() {
    stopAllSounds();
    PageView::dispose();
}

void Panel::setText(const QString& text) {
    _syllables = Syllables(text);
    mTextField->setText(_syllables.black());
    // Measured while all is black, hence the extra room for a syllable that turns bold later.
    mTextField->setWidth(measuringCopyOf(*mTextField).textWidth() + plumo::TTF::HORIZONTAL_GAPPING +
                         ROOM_FOR_BOLD);
    layout();
}

void Panel::setSoundPath(const QString& path) {
    stopWord();
    _wordSound->setSoundObjects({soundOf(path)});
}

void Panel::setSoundGroupPaths(const QStringList& paths) {
    _syllableSounds->setSoundObjects(soundsOf(paths));
}

void Panel::layout() {
    // A text 300 wide would need 490 and gets the minimum of 600; one of 500 gets 690.
    mBg->setWidth(std::max(SMALLEST_WIDTH, mTextField->width() + 2 * SIDE_AREA_WIDTH));
    mTextField->setX(UIHelper::half(mBg->width() - mTextField->width()));
    mSpeakerMC->setX(mBg->width() - SPEAKER_LESS_X);
    setX(xAtScale(scaleX()));
}

double Panel::xAtScale(double scale) const {
    return UIHelper::half(mAppConfigPlugin->sceneContentWidth - mBg->width() * scale);
}

void Panel::reset() {
    normalMode();
    stopAllSounds();
}

void Panel::normalMode(const Call& onDone) {
    // A growth under way must end here, or its last step would set the mode to Big again.
    cancelSteps();
    _mode = Mode::Normal;
    mTextField->setText(_syllables.black());
    mTextField->setTouchable(false);
    setScale(NORMAL_SCALE);
    setPosition(xAtScale(NORMAL_SCALE), NORMAL_Y);
    if (onDone) onDone();
}

void Panel::bigMode(Call onDone) {
    // A call during the growth is dropped, together with its onDone.
    if (_mode == Mode::Growing) return;
    _mode = Mode::Growing;
    mTextField->setText(_syllables.colourful());
    steps()
        .tween(rt::shared(this), GROW_SECONDS,
               {{"x", xAtScale(BIG_SCALE)},
                {"y", BIG_Y},
                {"scaleX", BIG_SCALE},
                {"scaleY", BIG_SCALE}})
        .then([this] {
            _mode = Mode::Big;
            mTextField->setTouchable(true);
        })
        .then(std::move(onDone))
        .run();
}

void Panel::showPartColorfulText(int startIndex, int endIndex) {
    mTextField->setText(_syllables.partlyColoured(startIndex, endIndex));
}

void Panel::onTextTouched(double x) {
    if (!mTextField->touchable()) return;
    const int index = syllableAt(x);
    // This takes the emphasis off, so it has to come before the new one is set.
    stopSyllable();
    mTextField->setText(_syllables.colourful(index));
    playSoundAtIndex(index);
}

int Panel::syllableAt(double x) const {
    const rt::NativeText copy = measuringCopyOf(*mTextField);
    // The text is centred in the field but starts at the left in the copy: 400 in a field of 440
    // starts at 20, so x 30 is 10 into the word, plus the gutter.
    const double shownFrom = (mTextField->width() - copy.textWidth()) / 2;
    const QPointF point(x - shownFrom + rt::NativeText::gutter, IN_FIRST_CHARACTER.y());
    if (const int character = copy.characterAt(point); character >= 0)
        return _syllables.indexOfCharacter(character);
    // Beside the text the nearer end counts: the last syllable on the right, the first on the
    // left.
    return point.x() > IN_FIRST_CHARACTER.x() ? _syllables.count() - 1 : 0;
}

void Panel::playSoundAtIndex(int index) {
    stopWord();
    _syllableSounds->playSoundAtIndex(index);
}

void Panel::stopSyllable() {
    _syllableSounds->stop();
    // In normal mode the word stays black, so reset() can set the mode first and then stop the
    // sounds.
    if (_mode != Mode::Normal) mTextField->setText(_syllables.colourful());
}

void Panel::onSpeakerTouched() {
    if (!_wordSound->hasSound()) return;
    if (_wordSound->isPlaying()) {
        stopWord();
        return playEffect(Effect::DESELECT);
    }
    stopSyllable();
    _wordSound->play();
    mSpeakerMC->play();
    rt::Screen::current().juggler().add(mSpeakerMC);
}

void Panel::stopWord() {
    _wordSound->stop();
    if (!mSpeakerMC->isPlaying()) return;
    mSpeakerMC->stop();
    // dispose() comes through here too, and the screen may be gone by then.
    if (rt::Screen::exists()) rt::Screen::current().juggler().remove(mSpeakerMC);
}

void Panel::stopAllSounds() {
    stopSyllable();
    stopWord();
}

}  // namespace orvel::listenAndCount
