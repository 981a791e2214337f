/*
 * Runs the row of pictures from touch to verdict. The finger follower reports a grab, cancel or
 * drop; a drop on the grabbed option is judged until the answer is shown, and plays the option
 * afterwards. judge() leads to reveal() once the round is decided, at once or after a delay. The
 * handlers branch on _isAnswerShown, and reset() clears it along with the tries and deals out the
 * places, for the first round too.
 */
#include "orvel/sceneBehaviors/chooseThePicture/uiComponents/SkeletonsContainerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/utils/ArrayUtil.h"
#include "plumo/UIHelper.h"

namespace orvel::chooseThePicture {

namespace {

using plumo::UIHelper;

struct Row {
    double size, gap;
};
/// For two to five options.
constexpr std::array<Row, 4> ROWS{{{225, 200}, {225, 80}, {190, 50}, {160, 30}}};
constexpr double BAND_Y = 365;
constexpr double BAND_HEIGHT = 310;
constexpr double REVEAL_DELAY_SECONDS = 0.5;
constexpr double GROW_SECONDS = 0.5;
// In a row of five, 160 grows to 192, which is 16 on each side and stays within the gap of 30.
constexpr double GROWN_SCALE = 1.2;

/// More than five share the room of five.
Row rowFor(size_t count) {
    // Ten options use the row of five at a share of 5 / 10, so a size of 80 and a gap of 15. A
    // single option gets the row of two.
    const size_t listed = std::clamp<size_t>(count, 2, 5);
    const Row row = ROWS[listed - 2];
    const double share = count > listed ? double(listed) / double(count) : 1;
    return {std::floor(row.size * share), std::floor(row.gap * share)};
}

}  // namespace

void SkeletonsContainerView::onInit() {
    PageView::onInit();
    setY(BAND_Y);
    for (const QuestionComponentVO::Ptr& component : _chooseVos) {
        _options.push_back(makeView<SkeletonItemView>(component, rowFor(_chooseVos.size()).size));
        addChild(_options.back());
        _finger.watch(_options.back());
    }
    followFinger();
    reset();
}

void SkeletonsContainerView::followFinger() {
    using Grip = rt::FingerFollower::Grip;
    _finger.carries = false;
    _finger.onGrab = [this](const Grip& grip) {
        // From here on the marks for right and wrong must stay, so neither a grab nor a cancel
        // changes the look.
        if (_isAnswerShown) return;
        playEffect(Effect::SELECT);
        grip.as<SkeletonItemView>()->showChosen();
    };
    _finger.onCancel = [this](const Grip& grip) {
        if (!_isAnswerShown) grip.as<SkeletonItemView>()->showNormal();
    };
    _finger.onDrop = [this](const Grip& grip) {
        const auto option = grip.as<SkeletonItemView>();
        if (option->liesUnder(grip.global)) onReleased(*option);
    };
}

void SkeletonsContainerView::onReleased(SkeletonItemView& option) {
    // Also ends a picture that is still playing from an earlier tap.
    oneSound().stop();
    _isAnswerShown ? option.playSkeletonMovieAndSound() : judge(option);
}

void SkeletonsContainerView::judge(SkeletonItemView& option) {
    // The "try again" of the try before would come too late.
    cancelSteps();
    const Tries::Verdict verdict = _tries.judge(option.isKey);
    // Both a right choice and the end of the tries close the round.
    _isAnswerShown = verdict != Tries::Verdict::TryAgain;
    if (verdict == Tries::Verdict::Right) {
        playEffect(Effect::CORRECT);
        return reveal(true);
    }
    option.showWrong();
    // The same wrong picture can't use up another try; freeOptions() or reset() makes it touchable
    // again.
    option.setTouchable(false);
    // No lock here: another picture may be tried while these sounds still play.
    if (!_isAnswerShown) return steps().hear(Effect::WRONG).play(Effect::TRY_AGAIN).run();
    steps()
        .lock(rt::shared(this))
        .play(Effect::WRONG)
        .wait(REVEAL_DELAY_SECONDS)
        .then([this] { reveal(false); })
        .run();
}

void SkeletonsContainerView::reveal(bool wasRight) {
    const auto found = std::ranges::find_if(_options, &SkeletonItemView::isKey);
    // With no key there is nothing to grow, but the wrong pictures must still become touchable for
    // playing.
    if (found == _options.end()) return freeOptions();
    const SkeletonItemView::Ptr key = *found;
    setChildIndex(key, numChildren() - 1);
    // Has to come before the tween, or the picture would grow from its corner.
    key->changePivot();
    key->showRight(wasRight);
    steps()
        .lock(rt::shared(this))
        .tween(key, GROW_SECONDS, {{"scaleX", GROWN_SCALE}, {"scaleY", GROWN_SCALE}}, "easeInOut")
        .then([this, wasRight] {
            freeOptions();
            if (!wasRight) playEffect(Effect::SHOW_CORRECT);
        })
        .run();
}

void SkeletonsContainerView::freeOptions() {
    for (const SkeletonItemView::Ptr& option : _options)
        option->setTouchable(true);
}

void SkeletonsContainerView::reset() {
    _finger.letGo();
    _tries.reset();
    _isAnswerShown = false;
    const auto [size, gap] = rowFor(_options.size());
    // There is one gap fewer than pictures: three take 3 * (225 + 80) - 80 = 835.
    const double width = double(_options.size()) * (size + gap) - gap;
    double x = UIHelper::half(mAppConfigPlugin->sceneContentWidth - width);
    for (const SkeletonItemView::Ptr& option : ArrayUtil::shuffle(_options)) {
        // Clears the pivot that changePivot() set; the position it moved is then overwritten on
        // the next line.
        option->reset();
        option->setPosition(x, UIHelper::half(BAND_HEIGHT - size));
        x += size + gap;
    }
}

}  // namespace orvel::chooseThePicture
