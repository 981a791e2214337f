/*
 * Runs a page in two stages on the same picture slots. Each question gets a slot, two halves, a
 * hidden name and an answer row; once these are laid out, the jigsaw begins and the linker is kept
 * from taking touches. When the jigsaw reports that all slots are full, the pool fades away, the
 * names appear and the linker takes over. A reset leads back to the first stage.
 */
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/CompletePuzzlesAndMatchBehavior.h"

#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleTextItemView.h"
#include "orvel/utils/TextFieldUtil.h"
#include "runtime/base/Random.h"

namespace orvel::completePuzzlesAndMatch {

namespace {

/// Up to so many questions have the roomy margins.
constexpr size_t QUESTION_LENGTH_MIN_THRESHOLD = 3;
struct Margins {
    QMarginsF roomy, tight;
};
// QMarginsF takes left, top, right and bottom, so just the second and the fourth number count
// here.
constexpr Margins COLUMNS{{0, 50, 0, 140}, {0, 0, 0, 90}};
constexpr Margins ANSWERS{{0, 40, 0, 130}, {0, 0, 0, 70}};
constexpr double SIDE_MARGIN = 180;
constexpr double POOL_Y = 40;
constexpr double CIRCLE_ROOM = 25;
constexpr QPointF CHECKMARK{240, 90};
constexpr double PAUSE_SECONDS = 1;

// The rows share what the margins leave of the room and are then moved down by the top margin.
// Three rows of COLUMNS in a room of 768 share 768 - 50 - 140 = 578 and start from 50.
double rowY(size_t row, size_t rows, double height, double room, const Margins& table) {
    const QMarginsF margins = rows > QUESTION_LENGTH_MIN_THRESHOLD ? table.tight : table.roomy;
    return margins.top() +
           matching::spread(row, rows, height, room - margins.top() - margins.bottom());
}

}  // namespace

CompletePuzzlesAndMatchBehavior::CompletePuzzlesAndMatchBehavior() {
    mQuestionStageName = "conPuzzle";
    mHasBigCheckmark = true;
}

ComponentBuilderMap CompletePuzzlesAndMatchBehavior::getComponentBuilderMap() {
    return {{"PuzzleItemView", plumo::Factory::builderOf<PuzzleItemView>()},
            {"PuzzleAnswerItemView", plumo::Factory::builderOf<PuzzleAnswerItemView>()}};
}

void CompletePuzzlesAndMatchBehavior::onInitChildren() {
    _jigsaw.pool = conQuestion->getItem("simgPuzzlePoolBG");
    _jigsaw.playEffect = [this](const QString& name) { playEffect(name); };
    _jigsaw.onComplete = [this] { onPuzzleComplete(); };
    std::vector<rt::TextField::Ptr> names, answers;
    for (const QuestionVO::Ptr& question : exercise().questions) {
        initPuzzleItems(question);
        names.push_back(initPuzzleTextItem(question));
        answers.push_back(initPuzzleAnswerItem(question));
    }
    // Has to wait until the loop is over, since the smallest size is known only when all texts of
    // a column exist.
    TextFieldUtil::shareSmallestSize(names);
    TextFieldUtil::shareSmallestSize(answers);
}

void CompletePuzzlesAndMatchBehavior::initPuzzleItems(const QuestionVO::Ptr& question) {
    // The slot is given no question, because a joined pair goes into whichever slot is empty.
    const auto slot =
        addItem<PuzzleImageItemView>("PuzzleImageItemView", Item::ROLE_POSITIVE, nullptr);
    giveBlock(*slot);
    _jigsaw.pictureSlots.push_back(slot);
    for (const Side side : {LEFT, RIGHT}) {
        const auto half = makeComponent<PuzzleItemView>("PuzzleItemView");
        half->build(side, question);
        // The half has no parent yet; scatter() adds it to the parent of the pool.
        _jigsaw.add(half);
    }
}

rt::TextField::Ptr CompletePuzzlesAndMatchBehavior::initPuzzleTextItem(
    const QuestionVO::Ptr& question) {
    const auto item =
        addItem<PuzzleTextItemView>("PuzzleTextItemView", Item::ROLE_NATIVE, question);
    giveBlock(*item);
    item->setVisible(false);
    // Validated before the field is handed back, as the caller goes on to compare its font size
    // with the others.
    item->validate();
    return item->textField();
}

rt::TextField::Ptr CompletePuzzlesAndMatchBehavior::initPuzzleAnswerItem(
    const QuestionVO::Ptr& question) {
    const auto row = makeComponent<PuzzleAnswerItemView>("PuzzleAnswerItemView");
    row->build(question);
    // Index 0 puts the row behind all that conAnswer already holds, the earlier rows included.
    conAnswer->addChildAt(row, 0);
    mPuzzleAnswerItems.push_back(row);
    return row->textField();
}

void CompletePuzzlesAndMatchBehavior::giveBlock(Item& item) {
    // The block is narrower than the item by CIRCLE_ROOM, so an item 300 wide gets a block of 275.
    item.setBackground(
        std::make_shared<rt::MovieClip>(mSceneHelperPlugin->createCommonBlockTexturesWithAllType(
            item.width() - CIRCLE_ROOM, item.height())));
}

void CompletePuzzlesAndMatchBehavior::updateChildrenLayout() {
    // The pool must stand in its place before showPuzzleStage(), because scatter() takes the room
    // for the halves from the pool's bounds.
    _jigsaw.pool->setPosition(conQuestion->width() - SIDE_MARGIN - _jigsaw.pool->width(), POOL_Y);
    mCheckmarkMovie->setPosition(CHECKMARK);
    layoutPuzzleImageAndTextItems();
    layoutPuzzleAnswerItems();
    showPuzzleStage();
}

void CompletePuzzlesAndMatchBehavior::layoutPuzzleImageAndTextItems() {
    const size_t rows = _jigsaw.pictureSlots.size();
    // Only the names are shuffled while the slots keep their order, so a name's row tells nothing
    // about its picture. Both columns use the y of the name, and there must be a slot for each
    // name.
    for (size_t row = 0; const Item::Ptr& name : rt::shuffled(mLinker.negatives())) {
        const double y = rowY(row, rows, name->height(), conQuestion->height(), COLUMNS);
        name->setPosition(conQuestion->width() - SIDE_MARGIN - name->width(), y);
        _jigsaw.pictureSlots[row++]->setPosition(SIDE_MARGIN, y);
    }
}

void CompletePuzzlesAndMatchBehavior::layoutPuzzleAnswerItems() {
    const size_t rows = mPuzzleAnswerItems.size();
    // Both halves are cut to whole numbers, so x is whole too: widths of 1025 and 300 give 512 -
    // 150 = 362.
    for (size_t row = 0; const PuzzleAnswerItemView::Ptr& answer : mPuzzleAnswerItems)
        answer->setPosition(int(conAnswer->width() / 2) - int(answer->width() / 2),
                            rowY(row++, rows, answer->height(), conQuestion->height(), ANSWERS));
}

void CompletePuzzlesAndMatchBehavior::showPuzzleStage() {
    mLinker.setTakesTouches(false);
    mSubmitBtn->setVisible(false);
    _jigsaw.pool->setVisible(true);
    // The fade at the end of the first stage leaves the pool hidden with an alpha of 0, so both
    // are set back here.
    _jigsaw.pool->setAlpha(1);
    _jigsaw.scatter();
}

void CompletePuzzlesAndMatchBehavior::onPuzzleComplete() {
    steps()
        .lock(mModuleView)
        .wait(PAUSE_SECONDS)
        .play(Effect::SHOW_CORRECT)
        .then([this] { tweenToConnectLineStage(); })
        .tween(_jigsaw.pool, FADE_SECONDS, {{"alpha", 0}})
        .then([this] { _jigsaw.pool->setVisible(false); })
        .run();
}

void CompletePuzzlesAndMatchBehavior::tweenToConnectLineStage() {
    // Draws a new order for the names before they are faded in, so the one from the first layout
    // is not kept.
    layoutPuzzleImageAndTextItems();
    mLinker.setTakesTouches(true);
    for (const PuzzleImageItemView::Ptr& slot : _jigsaw.pictureSlots)
        slot->enterMatchingStage(FADE_SECONDS);
    for (const Item::Ptr& name : mLinker.negatives())
        fadeIn(name);
    fadeIn(mSubmitBtn);
}

void CompletePuzzlesAndMatchBehavior::fadeIn(const rt::DisplayObject::Ptr& view) {
    // Alpha goes to 0 before the view is made visible, or it could flash up at full strength.
    // Every call runs steps of its own, so several views fade at the same time.
    view->setAlpha(0);
    view->setVisible(true);
    steps().tween(view, FADE_SECONDS, {{"alpha", 1}}).run();
}

void CompletePuzzlesAndMatchBehavior::resetAllToInitStatus() {
    // The base class goes first: scatter() counts on empty slots, and showPuzzleStage() must have
    // the last word on touches and the submit button.
    ConnectionLineBehavior::resetAllToInitStatus();
    showPuzzleStage();
}

}  // namespace orvel::completePuzzlesAndMatch
