/*
 * Runs a passage whose gaps each have a list of options, inside a scrolling area. initSkin() sets
 * up what lasts for the module: the area and the listeners for the events that bubble up from the
 * gaps. buildExercise() parses the passage, renders it and pairs its cloze blocks with the
 * exercise's cells by position. From then on _gaps is the shared state: completion, verdict,
 * feedback and the recorded answer are read from it. Opening a list can move the scroll position,
 * and touches on the area are locked while it glides.
 */
#include "praxo/cloze2/ClozeBaseController2.h"

#include "learning/answers/ChoiceAnswers.h"
#include "praxo/cloze2/ClozeStyleFactory.h"
#include "praxo/writing/Keys.h"
#include "text/parser/ParagraphParser.h"

namespace praxo::cloze2 {

namespace {

using Gap = ClozeAnswerContainer;

const Course COURSE{.skin = "cloze_skin"};
// Adds no delay before Next. The other times keep their defaults, so after a wrong try the area
// unlocks when the badge has gone.
constexpr Pace PACE{.nextAfterRight = 0, .nextAfterWrong = 0};
// The width of 874 leaves 42 units beside the passage's 830 and the left padding of 2.
constexpr QRectF AREA(75, 150, 874, 468);
constexpr double PADDING_LEFT = 2;
constexpr double ROOM_BELOW_LIST = 5;
constexpr double GLIDE_SPEED = 500;  // units a second

}  // namespace

ClozeBaseController2::ClozeBaseController2(LearningBaseApp& app)
    : CheckedExerciseController(app, COURSE, PACE) {}

void ClozeBaseController2::initSkin() {
    _area = std::make_shared<ScrollArea>(AREA, skinItem("scrollThumb"), skinItem("scrollTrack"));
    _area->setPadding(0, 0, 0, PADDING_LEFT);
    moduleSkin()->addChild(_area);
    moduleSkin()->on(Gap::CLICK_OPTION, _moduleLife, [this] { updateCompletion(); });
    moduleSkin()->on(Gap::SHOW_LIST, _moduleLife, [this](const rt::Event& event) {
        showList(dynamic_cast<Gap&>(*event.target()));
    });
    // Closing a list can shorten the content, so the position may lie past the new end. With a
    // position of 300 and a new maximum of 240 it glides back by 60.
    moduleSkin()->on(Gap::HIDE_LIST, _moduleLife, [this] {
        if (_area->verticalPosition() > _area->maxVerticalPosition())
            glideTo(_area->maxVerticalPosition());
    });
}

// The steps depend on each other: gaps need the initialised render, recovery needs the gaps, and
// completion is counted last so that recovered gaps count as filled.
void ClozeBaseController2::buildExercise() {
    text::ClozeParser parser;
    parser.parse(questionTexts(exercise().exerciseCells).join(' ') + ' ', ClozeStyleFactory());
    _blocks = std::make_shared<text::BlockManager>(parser.blocks());
    _passage = std::make_shared<text::GTextFieldRender>();
    _passage->init<text::ClozeRender>(_blocks, parser.styleFactory(), CONTAINER_WIDTH);
    _area->addChild(_passage);
    addGaps();
    if (_app.LearningCfg().needRecoverAnswer) recoverRightGaps();
    _area->scrollToTop();
    updateCompletion();
}

ClozeResources ClozeBaseController2::resources() const {
    const auto texture = [this](const char* name) {
        return _app.uiFactory().getTextureFromAtlas("cloze", name);
    };
    return {texture("calloutButtonDown"), texture("calloutButtonUp"), texture("calloutButtonRight"),
            texture("right"), texture("calloutItem"), texture("calloutItemTouched"),
            _app.soundManager()};
}

// Cells with an empty component(1) get no gap. The rest must match the blocks in number, since
// they are paired by index: five cells with two empty ones need three blocks, otherwise it throws.
void ClozeBaseController2::addGaps() {
    std::vector<learning::ExerciseCell> cells = exercise().exerciseCells;
    std::erase_if(cells, [](const auto& cell) { return cell.component(1).text.isEmpty(); });
    const auto blocks = _blocks->getBlocksByType<text::ClozeBlock>();
    if (blocks.size() != cells.size()) throw rt::Error("its gaps and options do not match");

    const auto render = _passage->textFieldRender<text::ClozeRender>();
    for (size_t i = 0; i < blocks.size(); ++i) {
        const auto gap =
            std::make_shared<Gap>(blocks[i], *_passage, cells[i].components, resources());
        render->updateParagraphBlockSize(*blocks[i]);
        gap->refreshSize();
        _passage->addDisplay(gap);
        render->addOverlayDisplayObject(gap, blocks[i]);
        _gaps.push_back(gap);
    }
}

// Restores the gaps that were right last time and leaves the others open. A record that is right
// throughout, or empty, restores nothing, so the pupil starts afresh. The shorter of record and
// gaps sets the limit.
void ClozeBaseController2::recoverRightGaps() {
    const std::vector<rt::Value>& last = exercise().last_answer;
    const auto wasRight = [](const rt::Value& entry) { return entry["isCorrect"].toFlag(); };
    if (std::ranges::all_of(last, wasRight)) return;
    for (size_t i = 0; i < std::min(last.size(), _gaps.size()); ++i)
        if (wasRight(last[i])) _gaps[i]->showRightInErrorback();
}

// The lock is released here without waiting for the glide's timer. The passage goes after the
// gaps, because each gap keeps a plain reference to it.
void ClozeBaseController2::releaseExercise() {
    _glideLock.release();
    _gaps.clear();
    _area->removeItems(true);
    _passage = nullptr;
    _blocks = nullptr;
}

void ClozeBaseController2::stopSounds() {
    for (const auto& gap : _gaps)
        gap->stopSound();
}

// An index of -1 means nothing is chosen yet. A passage without gaps counts as complete.
void ClozeBaseController2::updateCompletion() {
    setAnswerComplete(
        std::ranges::all_of(_gaps, [](const auto& gap) { return gap->selectedIndex() >= 0; }));
}

// SHOW_LIST arrives after a redraw, so the gap may have been closed meanwhile. With a height of
// 468, a position of 100 and a list ending at 700, the visible part ends at 568, so it glides to
// 700 + 5 - 468 = 237.
void ClozeBaseController2::showList(const Gap& gap) {
    if (!gap.isOpen()) return;
    for (const auto& other : _gaps)
        if (other.get() != &gap) other->close();
    const double bottom = gap.optionContainer()->getBounds().bottom();
    if (bottom > _area->verticalPosition() + _area->height())
        glideTo(bottom + ROOM_BELOW_LIST - _area->height());
}

// The speed is constant, so the time follows from the distance: 250 units take 0.5 seconds, and
// the lock is held for 500 ms.
void ClozeBaseController2::glideTo(double position) {
    const double seconds = std::abs(position - _area->verticalPosition()) / GLIDE_SPEED;
    _area->scrollTo(0, position, seconds);
    _glideLock = rt::TouchLock(_area);
    after(qRound(seconds * 1000), [this] { _glideLock.release(); });
}

bool ClozeBaseController2::isRight() {
    return std::ranges::all_of(_gaps, &Gap::selectRight);
}

// Right gaps are locked even when another try follows. Wrong ones keep their choice until the last
// verdict, which writes the key.
void ClozeBaseController2::showVerdict(Verdict verdict) {
    for (const auto& gap : _gaps) {
        gap->close();
        if (gap->selectRight())
            gap->showRight();
        else if (verdict == Verdict::Wrong)
            gap->showAnswer(*_blocks, ClozeStyleFactory());
    }
}

BaseAnswer::Ptr ClozeBaseController2::createNewRecord() {
    return std::make_shared<learning::ClozeAnswer>();
}

// The index is the option's position in its cell, not its place in the shuffled list.
void ClozeBaseController2::fillAnswer(BaseAnswer& answer) {
    for (int i = 0; i < std::ssize(_gaps); ++i)
        answer.updateAnswerData(learning::Cloze{i, _gaps[i]->selectedIndex()});
}

}  // namespace praxo::cloze2
