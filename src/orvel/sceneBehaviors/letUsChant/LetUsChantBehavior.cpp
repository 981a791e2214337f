/*
 * Runs the chant page. onReady builds the title, buttons, lyrics and audio bar, and from then on
 * the position of the bar drives the words: its frame callback reaches onPlayingFrame, which
 * passes the time to the lyrics view or stops at the end of a single line. mIsPlaying tells the
 * two ways of playing apart: it is true for the whole song and false while a tapped line sounds
 * between mStartPosition and mEndPosition. Each pair of buttons shows one piece of state through
 * showEither.
 */
#include "orvel/sceneBehaviors/letUsChant/LetUsChantBehavior.h"

#include "orvel/utils/TextFieldUtil.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

namespace orvel::letUsChant {
namespace {

constexpr QRectF TITLE{200, 155, 624, 75};
constexpr int TITLE_SIZE = 44;
constexpr QPointF AUDIO_BAR{37, 710};
constexpr double KNOB_Y = -45;
constexpr int MORE_TOUCH_AREA = 100;

const rt::Logger log("LetUsChantBehavior");

}  // namespace

ComponentBuilderMap LetUsChantBehavior::getComponentBuilderMap() {
    return {{"LyricContainer", CustomPlumoViewFactory<LyricsView>(mEntity)},
            {"CountDownView", plumo::Factory::builderOf<CountDownView>()}};
}

void LetUsChantBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    const auto& questions = exercise().questions;
    // An exercise without questions gets an empty stem, so the steps below need no check of their
    // own.
    const QuestionStemVO stem = questions.empty() ? QuestionStemVO() : *questions[0]->questionStem;
    addTitle(stem.text);
    setUpButtons();
    setUpLyrics(stem.lyrics.value_or(QStringList()));
    addAudioBar(stem.resources.value_or(ResourcesVO()).soundPaths);
    // These calls come last because they need what was built above: showEither looks up its
    // buttons in _buttons, and chooseSong hands the bar a song that addAudioBar has made.
    showPlaying(false);
    setLoop(false);
    chooseSong(true);
}

void LetUsChantBehavior::addTitle(const QString& text) {
    const auto title = makeText(TITLE.width(), TITLE.height(), text, TITLE_SIZE);
    title->setHtml(true);
    title->setBold(true);
    TextFieldUtil::autoScaleTextField(*title);
    title->setPosition(TITLE.topLeft());
    mModuleView->addChild(title);
}

void LetUsChantBehavior::setUpButtons() {
    _buttons = mModuleView->getItem<plumo::SUContainer>("controlButtonCtn");
    const auto onTap = [this](const QString& button, Call call) {
        _buttons->getItem(button)->on(rt::events::TRIGGERED, _life, std::move(call));
    };
    onTap("playBtn", [this] { playOrPause(); });
    onTap("pauseBtn", [this] { playOrPause(); });
    onTap("unloopBtn", [this] { setLoop(true); });
    onTap("loopBtn", [this] { setLoop(false); });
    onTap("bgSongBtn", [this] { chooseSong(false); });
    onTap("fgSongBtn", [this] { chooseSong(true); });
    onTap("resetBtn", [this] { rewind(); });
}

void LetUsChantBehavior::setUpLyrics(const QStringList& lines) {
    mLyricsView = adopted(mModuleView->getItem<LyricsView>("lyricContainer"));
    mLyricsView->onSentenceClickedCallback =
        _life.bind([this](int start, int end) { playLine(start, end); });
    try {
        mLyricsView->setLyrics(lines);
    } catch (const rt::Error& error) {
        // One line that does not parse costs the page all its lyrics. The view then holds no lines
        // and ignores updateTime, so the song can do without them.
        log.warn("the lyrics are left out: {0}", {QString(error.what())});
    }
}

void LetUsChantBehavior::addAudioBar(const QStringList& songs) {
    // The first path is the song with the voice, the second the one without. value() gives an
    // empty string when the list is too short, where an index would be out of range.
    mSoundObject = soundOf(songs.value(0));
    mBackSoundObject = soundOf(songs.value(1));
    const auto parts = mModuleView->getItem<plumo::SUContainer>("progressCtn");
    const rt::DisplayObject::Ptr knob = parts->getItem("soundImg");
    knob->setY(KNOB_Y);

    AudioProgressBar& bar = *mAudioProgressBar;
    bar.onPlayingFrameCallback = _life.bind([this] { onPlayingFrame(); });
    bar.on(AudioProgressBar::AUDIO_COMPLETE, _life, [this] { rewind(); });
    bar.setPosition(AUDIO_BAR);
    bar.setProgressBar(parts->getItem<plumo::SUMaskProgressBar>("soundProgressBar"));
    bar.setProgressPoint(knob);
    bar.setMoreTouchArea(MORE_TOUCH_AREA);
    mModuleView->addChild(mAudioProgressBar);
}

void LetUsChantBehavior::playOrPause() {
    AudioProgressBar& bar = *mAudioProgressBar;
    // playLine may have locked the bar, and this is also how a single line ends.
    bar.setTouchable(true);
    mIsPlaying = !bar.isPlaying();
    if (mIsPlaying) {
        // After a single line the bar is paused at its end, so the play button resumes from there,
        // now with mIsPlaying true: the rest of the song follows, not just that line.
        bar.isPaused() ? bar.resume() : bar.play();
    } else {
        bar.pause();
        mLyricsView->pause();
    }
    // Asks the bar again rather than trusting mIsPlaying, since without a song nothing starts.
    showPlaying(bar.isPlaying());
}

void LetUsChantBehavior::onPlayingFrame() {
    const double position = mAudioProgressBar->position();
    // A line may end with the song, which begins again when it loops.
    const bool hasBegunAgain = position < mStartPosition;
    // For a line from 1000 to 3000, position 3000 ends it, and so does 40, which can only come
    // after a new start. While the whole song plays neither bound counts. The bar is playing here,
    // so playOrPause pauses it.
    const bool isLineOver = !mIsPlaying && (position >= mEndPosition || hasBegunAgain);
    isLineOver ? playOrPause() : mLyricsView->updateTime(int(position));
}

void LetUsChantBehavior::playLine(int start, int end) {
    if (!mAudioProgressBar->soundObject()) return;
    // Only a bar at rest switches to single-line mode. During the whole song a tap just jumps to
    // the line and the song goes on past it; during another line the new bounds replace the old
    // ones.
    if (!mAudioProgressBar->isPlaying()) {
        mIsPlaying = false;
        showPlaying(true);
        mAudioProgressBar->setTouchable(false);
    }
    mStartPosition = start;
    mEndPosition = end;
    mAudioProgressBar->play(start);
}

// Also runs when the audio completes, so it must undo both ways of playing, including the bar lock
// set by playLine.
void LetUsChantBehavior::rewind() {
    mAudioProgressBar->setTouchable(true);
    mAudioProgressBar->reset();
    mLyricsView->reset();
    showPlaying(false);
    mIsPlaying = false;
}

void LetUsChantBehavior::setLoop(bool isLoop) {
    mAudioProgressBar->setLoop(isLoop);
    showEither(isLoop, "loopBtn", "unloopBtn");
}

void LetUsChantBehavior::chooseSong(bool hasVoice) {
    mAudioProgressBar->setSoundObject(hasVoice ? mSoundObject : mBackSoundObject);
    // The visible button offers the other choice: with the voice on, bgSongBtn is shown, and
    // tapping it takes the voice away.
    showEither(hasVoice, "bgSongBtn", "fgSongBtn");
    showPlaying(mAudioProgressBar->isPlaying());  // the song may be missing
}

void LetUsChantBehavior::showPlaying(bool isPlaying) {
    showEither(isPlaying, "pauseBtn", "playBtn");
}

void LetUsChantBehavior::showEither(bool isFirst, const QString& first, const QString& second) {
    _buttons->getItem(first)->setVisible(isFirst);
    _buttons->getItem(second)->setVisible(!isFirst);
}

void LetUsChantBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    rewind();
    setLoop(false);
    chooseSong(true);
}

void LetUsChantBehavior::onDestroy() {
    mAudioProgressBar->removeFromParent(true);
    PageBehavior::onDestroy();
}

}  // namespace orvel::letUsChant
