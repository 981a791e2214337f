/*
 * Shows the chant in a scroll container and keeps it in step with the song. setLyrics renders the
 * text and measures its rows; updateTime then finds the current place, repaints when it has
 * changed and scrolls when a new line begins. A tap goes the other way, from row to line to
 * onSentenceClickedCallback. _current is where the song is, _shown what the text was last painted
 * for.
 */
#include "orvel/sceneBehaviors/letUsChant/uiComponents/LyricsView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/UIHelper.h"
#include "runtime/display/Image.h"

namespace orvel::letUsChant {
namespace {

constexpr int FONT_SIZE = 40;
constexpr double LYRICS_X = 237;
constexpr double LYRICS_Y = 200;
constexpr double LYRICS_WIDTH = 550;
const QString EMPTY_LINE_TEXT = "\n";

constexpr int COUNT_DOWN_LEAD_MS = 50;
constexpr double SCROLL_SPEED = 240;
constexpr double LONGEST_SCROLL_SECONDS = 0.4;

}  // namespace

void LyricsView::onCreateComplete() {
    mScrollContainer = getItem<plumo::SUFScrollContainer>("scrollContainer");
    mCountDownView = mScrollContainer->getItem<CountDownView>("countDownView");
    mTextRenderer = std::make_shared<plumo::SUFTextFieldTextRenderer>();
    mTextRenderer->setName("lyrics");
    mTextRenderer->setWordWrap(true);
    mTextRenderer->setHtml(true);
    mTextRenderer->setPosition(LYRICS_X, LYRICS_Y);
    mTextRenderer->setWidth(LYRICS_WIDTH);
    mScrollContainer->addChild(mTextRenderer);
    addFiller();
}

void LyricsView::addFiller() {
    _filler = std::make_shared<rt::Quad>(mScrollContainer->width(),
                                         plumo::UIHelper::half(mScrollContainer->height()));
    _filler->setVisible(false);
    mScrollContainer->addChild(_filler);
}

void LyricsView::onInit() {
    PageView::onInit();
    rt::TextFormat format;
    format.font = mAppConfigPlugin->sceneDefaultFontName;
    format.size = FONT_SIZE;
    format.align = "center";
    format.leading = 0;
    mTextRenderer->setFormat(format);
    onRelease(*mTextRenderer, _life, [this](const rt::Touch& touch) {
        // A finger that drags the text is lifted too, and must not start a line.
        if (!mScrollContainer->isScrolling()) onTap(touch);
    });
}

void LyricsView::setLyrics(const QStringList& lines) {
    mLyrics = Lyrics(lines);
    mTextRenderer->setText(mLyrics.html());
    // Rows can be measured only once the text is set, and the filler needs the text's height.
    measureRows();
    _filler->setY(LYRICS_Y + mTextRenderer->height());
    mScrollContainer->scrollTo(0, 0);
    _current = {};
    _shown.reset();
}

// Long lines wrap, so rows cannot be counted from line numbers. Instead the empty rows between
// lines are collected: a line of two rows followed by one of a single row gives {2, 4}.
void LyricsView::measureRows() {
    _separatorRows.clear();
    if (mLyrics.count() == 0) return;
    const rt::NativeText& text = mTextRenderer->nativeText();
    for (int row = 0; row < text.numLines(); ++row) {
        const rt::LineMetrics metrics = text.lineMetrics(row);
        if (text.text().mid(metrics.firstCharacter, metrics.length) == EMPTY_LINE_TEXT)
            _separatorRows.push_back(row);
    }
    const QRectF first = text.lineMetrics(0).box;
    mLineHeightWithLeading = int(first.height());
    mCountDownView->setPosition(LYRICS_X + first.left(),
                                LYRICS_Y + plumo::UIHelper::half(first.height()));
}

void LyricsView::updateTime(int curTime) {
    if (mLyrics.count() == 0) return;
    const Lyrics::Place former = std::exchange(_current, mLyrics.placeAt(curTime, _current.line));
    updateCountDown(curTime);
    // After the last line the text stays as it was. An unchanged place is skipped, so the text is
    // not set anew on each frame.
    if (_current.line == mLyrics.count() || _current == _shown) return;
    _shown = _current;
    mTextRenderer->setText(mLyrics.html(_current, false));
    if (_current.line != former.line && !mScrollContainer->isScrolling()) centreCurrentLine();
}

void LyricsView::updateCountDown(int time) {
    // Computed in 64 bits so that the subtraction cannot overflow.
    const qint64 left = qint64(mLyrics.lines().front().start) - time;
    const bool counts = _current.line == 0 && left > COUNT_DOWN_LEAD_MS;
    mCountDownView->setVisible(counts);
    // Whole seconds stay blue: with 2500 ms left two points are blue and one is red, and below
    // 1000 ms all are red.
    if (counts) mCountDownView->setCurCountDown(int(left / 1000));
}

void LyricsView::onTap(const rt::Touch& touch) {
    // Without separator rows the line height may still be 0, so this must come before the
    // division.
    if (_separatorRows.empty() || !onSentenceClickedCallback) return;
    const int row = int(std::floor(touch.location(*mTextRenderer).y() / mLineHeightWithLeading));
    const auto closing = std::ranges::lower_bound(_separatorRows, row);
    const int index = int(closing - _separatorRows.begin());
    const bool isOnLine = row >= 0 && closing != _separatorRows.end() && *closing != row;
    if (!isOnLine || index >= mLyrics.count()) return;

    // Set before the callback, so that the next updateTime begins its search at this line.
    _current.line = index;
    const Lyrics::Line& line = mLyrics.lines()[size_t(index)];
    onSentenceClickedCallback(line.start, line.end);
    centreCurrentLine();
}

void LyricsView::centreCurrentLine() {
    // The cast makes the initial line -1 a huge number, so this one test covers both ends.
    if (size_t(_current.line) >= _separatorRows.size()) return;
    setToPosition(mLineHeightWithLeading * _separatorRows[size_t(_current.line)]);
}

void LyricsView::setToPosition(double target) {
    // An earlier scroll still under way would pull against the new one.
    cancelSteps();
    const double start = std::trunc(mScrollContainer->verticalPosition());
    if (start == target) return;
    // A distance of 60 takes 0.25 s; from 96 on the time stays at 0.4 s and the scroll gets faster
    // instead.
    const double seconds =
        std::min(std::abs(target - start) / SCROLL_SPEED, LONGEST_SCROLL_SECONDS);
    const auto scroll = [=, this](double progress) {
        mScrollContainer->scrollTo(0, std::lerp(start, target, progress));
    };
    steps().lockScene().animate(seconds, scroll).run();
}

void LyricsView::pause() {
    if (_shown) mTextRenderer->setText(mLyrics.html(*_shown, true));
}

void LyricsView::reset() {
    mTextRenderer->setText(mLyrics.html());
    setToPosition(0);
    _current = {};
    _shown.reset();
    mCountDownView->setVisible(false);
}

}  // namespace orvel::letUsChant
