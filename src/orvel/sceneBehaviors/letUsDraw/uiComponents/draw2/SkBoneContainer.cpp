/*
 * Asks for the parts of one picture by sound, in shuffled order, and judges whichever canvas is
 * painted. A wrong part shakes, is wiped, and the same question comes again; a right one sparkles,
 * plays its animation and says its sound before the next question. After the last part the
 * container waits for the figures to stop, reports completion and lets taps replay them.
 * mShuffleArr holds indices into _parts, mCurrentIndex counts the questions answered, and _judged
 * keeps a second painting out while one is being dealt with.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw2/SkBoneContainer.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/BonePicture.h"
#include "orvel/views/SceneCommonUIConst.h"
#include "runtime/base/Error.h"
#include "runtime/base/Random.h"
#include "runtime/display/EachFrame.h"

namespace orvel::letUsDraw {
namespace {

constexpr double AFTER_REPLAY_SECONDS = 0.5, BEFORE_ASKING_SECONDS = 0.3;

}  // namespace

SkBoneContainer::SkBoneContainer(const QuestionVO& question, plumo::SUSkeletonMovie::Ptr shine,
                                 SoundView::Ptr speaker)
    : ColouringBoard(question, std::move(shine)), mSoundView(std::move(speaker)) {}

void SkBoneContainer::onInit() {
    ColouringBoard::onInit();
    mSkeletionMovie = pictureOf(*_question.questionStem);
    addChild(mSkeletionMovie);
    rt::Armature& main = *mSkeletionMovie->armature();
    // The backdrop is optional, so a picture without this bone is left as it is.
    if (const rt::Bone* backdrop = main.getBone("bj")) main.removeBone(backdrop);
    for (const QuestionComponentVO::Ptr& component : _question.questionComponents)
        addPart(*component);

    rt::eachFrame(_life.token(), [this](double seconds) {
        mSkeletionMovie->advanceTime(seconds);
        return true;
    });
    mSoundView->on(SoundView::SOUND_VIEW_CLICKED, _life, [this] {
        // Repeats the last sound without its follow-up. bringToLife closes the speaker while its
        // sound leads on to the next question, and ask opens it again.
        if (mSoundView->touchable()) say(mCurrentSoundToPlay);
    });
    onEveryReset(_life, [this] { mSoundView->stop(); });
}

// The component's text must name a bone that holds an armature of its own, since that figure is
// what gets animated and tapped later; anything else ends in an error.
void SkBoneContainer::addPart(const QuestionComponentVO& component) {
    const rt::Bone* bone = mSkeletionMovie->armature()->getBone(component.text);
    const rt::Armature::Ptr figure = bone ? bone->childArmature() : nullptr;
    if (!figure) throw rt::Error("the picture has no part " + component.text);
    const auto canvas = BonePicture::takenFrom(*figure, "draw", *mSkeletionMovie).canvas();
    pivotToCentre(*canvas);
    addChild(canvas);

    // The callbacks keep the index, because _parts is still growing and a push_back may move its
    // elements. References and pointers to a part are taken only once the callbacks run.
    const size_t index = _parts.size();
    addCanvas(canvas, [this, index] { judge(_parts[index]); });
    onRelease(
        *figure->display(), _life, [this, index] { replay(_parts[index]); },
        [this] { return mHasReward; });
    _parts.push_back({figure, canvas, component.soundPath});
    mShuffleArr.push_back(index);
}

void SkBoneContainer::restart() {
    for (const Part& part : _parts) {
        showFirstFrame(*part.figure, "start");
        part.canvas->reset();
        part.canvas->setVisible(true);
    }
    // Only the order of asking changes, while _parts stays as it is: with 2, 0, 1 the first
    // question is for _parts[2].
    rt::shuffle(mShuffleArr);
    mCurrentIndex = 0;
    mHasReward = false;
    // A restart may cut off a sparkle or a shake; a pointer left over from it would make judge
    // wipe every later painting.
    _judged = nullptr;
    if (!_parts.empty()) ask();
}

// Keeps the sound for the speaker to repeat, and lets the speaker run until the sound ends. The
// follow-up may be empty.
void SkBoneContainer::say(const QString& sound, std::function<void()> onEnd) {
    mCurrentSoundToPlay = sound;
    mSoundView->play();
    oneSound().play(soundOf(sound), [this, onEnd = std::move(onEnd)] {
        mSoundView->stop();
        if (onEnd) onEnd();
    });
}

void SkBoneContainer::silence() {
    oneSound().stop();
    mSoundView->stop();
}

void SkBoneContainer::ask() {
    proceed([this] {
        mSoundView->setTouchable(true);
        say(asked().sound, [this] { rest(); });
    });
}

void SkBoneContainer::judge(const Part& part) {
    // A second finger was painting when the page was locked.
    if (_judged) return part.canvas->reset();
    // Held until reject has wiped the canvas or bringToLife begins.
    _judged = &part;
    silence();
    mSoundView->setTouchable(true);
    // Sounds are compared, not parts. If two parts share one sound, either answers the first
    // question for it, and the one left over answers the second.
    if (part.sound != asked().sound) return reject(part);
    proceed([this, &part] {
        sparkle(steps().lockScene(), part.canvas).then([this, &part] { bringToLife(part); }).run();
    });
}

void SkBoneContainer::reject(const Part& part) {
    const auto wipe = [this, &part] {
        // Let go before asking again. mCurrentIndex has not moved, so ask repeats the same
        // question.
        _judged = nullptr;
        part.canvas->reset();
        ask();
    };
    proceed([this, &part, wipe] {
        steps().lockScene().play(Effect::WRONG).wiggle(part.canvas).then(wipe).run();
    });
}

void SkBoneContainer::bringToLife(const Part& part) {
    _judged = nullptr;
    // Counted before the sound is played, so its follow-up compares the new value: with three
    // parts the third makes it 3 and leads to finish. asked() then has nothing to point to until
    // restart, and so the sound below comes from the part itself.
    ++mCurrentIndex;
    part.canvas->setVisible(false);
    part.figure->animation().gotoAndPlay("animation", 0, -1, 1);
    proceed([this, &part] {
        mSoundView->setTouchable(false);
        say(part.sound, [this] { mCurrentIndex < _parts.size() ? askNext() : finish(); });
    });
}

void SkBoneContainer::askNext() {
    proceed([this] {
        steps()
            .wait(AFTER_REPLAY_SECONDS)
            .hear(Effect::NEXT_QUESTION, GO_ON)
            .wait(BEFORE_ASKING_SECONDS)
            .then([this] { ask(); })
            .run();
    });
}

// The figures may still be moving when the last sound ends, so completion waits for all of them.
// Only then does mHasReward let taps on the figures through.
void SkBoneContainer::finish() {
    const auto isMoving = [](const Part& part) { return part.figure->animation().isPlaying(); };
    const auto tell = [this] {
        rest();
        mHasReward = true;
        dispatchEventWith(DRAW_COMPLETE_EVENT);
    };
    proceed([=, this] {
        steps()
            .await(until([=, this] { return std::ranges::none_of(_parts, isMoving); }))
            .then(tell)
            .run();
    });
}

// Plays past say, so the speaker stays still and the sound it would repeat is unchanged.
void SkBoneContainer::replay(const Part& part) {
    part.figure->animation().gotoAndPlay("animation", 0, -1, 1);
    oneSound().play(soundOf(part.sound));
}

}  // namespace orvel::letUsDraw
