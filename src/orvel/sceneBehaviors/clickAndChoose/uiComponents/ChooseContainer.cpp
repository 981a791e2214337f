/*
 * Makes one view per answer, places the views in shuffled order in columns, and judges the one on
 * which a finger is let go. The finger follower only changes an option's look on grab and cancel;
 * a drop reaches choose(), which asks _tries for the verdict and queues sounds, looks and a scene
 * lock on one chain of steps. A right choice, or a wrong one with no try left, ends that chain
 * with _showAnswer; any other wrong choice leaves the list in use.
 */
#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ChooseContainer.h"

#include "orvel/utils/ArrayUtil.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::clickAndChoose {

namespace {

using Grip = rt::FingerFollower::Grip;

struct Columns {
    int count;
    double width;
};
constexpr Columns SHORT{3, 260}, MIDDLE{2, 400}, LONG{1, 805};
constexpr double WORD_SPACE = 35;
constexpr double OPTION_HEIGHT = 46;
constexpr double ITEM_GAP = 9;
constexpr double COLUMN_GAP = 10;
constexpr double CHECKMARK_SCALE = 0.75;
/// From the option's lower right corner.
constexpr QPointF CHECKMARK{-100, -65};
constexpr double REVEAL_SECONDS = 1;

}  // namespace

void ChooseContainer::onInit() {
    PageView::onInit();
    _finger.carries = false;
    _finger.onGrab = [](const Grip& grip) { grip.as<ChooseItem>()->showSelected(); };
    _finger.onCancel = [](const Grip& grip) { grip.as<ChooseItem>()->showNormal(); };
    _finger.onDrop = [this](const Grip& grip) { choose(*grip.as<ChooseItem>()); };
    addOptions();
    layoutOptions();

    _checkmark = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_movie();
    _checkmark->includeInLayout = false;
    _checkmark->setScale(CHECKMARK_SCALE);
    // Added after the options, so that it is drawn above them.
    addChild(_checkmark);
}

void ChooseContainer::addOptions() {
    std::vector<rt::TextField::Ptr> texts;
    for (const QuestionComponentVO::Ptr& datum : _answerData) {
        const auto option = makeComponentAs<ChooseItem>("answerItem");
        option->setAnswerData(datum);
        _finger.watch(option);
        addChild(option);
        _options.push_back(option);
        texts.push_back(option->optionText());
    }
    TextFieldUtil::shareSmallestSize(texts);
    // Only the views change places. _answerData keeps its order, and so does the owner's list,
    // whose first entry is the answer.
    ArrayUtil::shuffle(_options);
}

void ChooseContainer::layoutOptions() {
    // An odd count prefers three columns of 260, an even one two of 400. One text wider than the
    // column less WORD_SPACE, that is above 225 or 365, is enough to put all options into a single
    // column of 805.
    const Columns preferred = _options.size() % 2 ? SHORT : MIDDLE;
    const bool areLong = std::ranges::any_of(_options, [&](const ChooseItem::Ptr& option) {
        return option->textWidth() > preferred.width - WORD_SPACE;
    });
    const Columns columns = areLong ? LONG : preferred;
    for (int place = 0; const ChooseItem::Ptr& option : _options) {
        const auto [line, column] = std::div(place++, columns.count);
        option->setOptionWidth(columns.width);
        option->setPosition(column * (columns.width + COLUMN_GAP),
                            ITEM_GAP + line * (OPTION_HEIGHT + ITEM_GAP));
    }
}

void ChooseContainer::choose(ChooseItem& option) {
    const Tries::Verdict verdict = _tries.judge(option.isKey());
    PageSteps feedback = steps();
    feedback.lockScene().play(Effect::SELECT);
    if (verdict == Tries::Verdict::Right) {
        // The scene lock opens when the steps end; this stays, so no second choice can follow a
        // right one.
        setTouchable(false);
        option.showRight();
        showCheckmarkOn(option);
        feedback.play(Effect::CORRECT);
    } else {
        option.showWrong();
        // GoOn, because a sound stopped from elsewhere would otherwise drop the rest of the chain,
        // and with it the keys and _showAnswer.
        feedback.hear(Effect::WRONG, PageSteps::WhenCut::GoOn);
        if (verdict == Tries::Verdict::TryAgain) return feedback.play(Effect::TRY_AGAIN).run();
        feedback.then([this] { showKeys(); });
    }
    feedback.wait(REVEAL_SECONDS).play(Effect::SHOW_CORRECT).then(_showAnswer).run();
}

void ChooseContainer::showCheckmarkOn(const ChooseItem& option) {
    // The bounds are asked for in this container's coordinates, since the checkmark is its child.
    // An option with its right edge at 260 gets the checkmark at x = 160.
    const QPointF place = option.getBounds(this).bottomRight() + CHECKMARK;
    _checkmark->setPosition(place);
    // A chain of its own, so that the feedback does not wait for the movie.
    steps().watch(_checkmark).run();
}

void ChooseContainer::showKeys() {
    for (const ChooseItem::Ptr& option : _options)
        if (option->isKey()) option->showRight();
}

}  // namespace orvel::clickAndChoose
