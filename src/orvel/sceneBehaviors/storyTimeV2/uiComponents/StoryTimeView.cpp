/*
 * Builds a story from an exercise and passes playback calls on to its player. The scene content is
 * scaled into the box inside a mask, and the skeleton and the easter eggs are added to that
 * content. The eggs share the player, so they are made after it and cleared before it. Player
 * events are sent on as the view's own events when the options ask for it. Setting the exercise
 * needs the content sprite that onInit() makes.
 */
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/StoryTimeView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"
#include "runtime/display/Image.h"

namespace orvel::storyTimeV2 {
namespace {

using Player = STSkeletonAnimaPlayer;

// A movement of four characters such as "D1S2" is listed, then its sound cues, whether or not the
// movement itself was listed. D1S1 with the cues snd1 and snd2 gives D1S1, snd1, snd2. "D10S1" has
// five characters and is left out.
QStringList sentencesAndSoundsOf(const rt::Armature& armature) {
    QStringList names;
    for (const auto& movement : armature.data()->movements) {
        const QString& name = movement.name;
        if (name.size() == 4 && name[0] == STSkeletonUtil::DIALOG_CHAR &&
            name[2] == STSkeletonUtil::SENTENCE_CHAR)
            names += name;
        for (const auto& cue : movement.cues)
            if (cue.event.startsWith(StoryTimeView::SOUND_FRAME_HEAD)) names += cue.event;
    }
    return names;
}

}  // namespace

StoryTimeView::StoryTimeView(double width, double height, rt::DisplayObject::Ptr mask,
                             Options options)
    : _box(width, height), _options(std::move(options)) {
    // Without a mask the container simply clips nothing.
    if (!mask) return;
    mask->setPosition(0, 0);
    _masked->setMask(std::move(mask));
}

void StoryTimeView::onInit() {
    PageView::onInit();
    _content = std::make_shared<BackgroundSprite>();
    _content->setSize(mAppConfigPlugin->sceneContentWidth, mAppConfigPlugin->sceneContentHeight);
    // The content keeps the size of a scene and is only scaled, so children can use scene
    // coordinates. The two factors are independent: a box with other proportions stretches the
    // picture.
    _content->setScaleX(_box.width() / _content->width());
    _content->setScaleY(_box.height() / _content->height());
    // The mask shows only as much as the bounds of its children, which a background has no part in.
    const auto extent = std::make_shared<rt::Quad>(_box.width(), _box.height());
    // It is there for its bounds alone, so it must neither be seen nor catch touches.
    extent->setAlpha(0);
    extent->setTouchable(false);
    _masked->addChild(extent);
    _masked->addChild(_content);
    addChild(_masked);
}

void StoryTimeView::dispose() {
    _eggs.clear();
    // The member is emptied before the player is disposed, so a query or a call that comes in
    // meanwhile finds no player.
    if (const Player::Ptr player = std::exchange(_player, nullptr)) player->dispose();
    _animationNames.clear();
    PageView::dispose();
}

void StoryTimeView::setExerciseVO(const ExerciseVO::Ptr& exercise) {
    _exercise = exercise;
    // The exercise is kept even if it has no questions, and exerciseVO() still returns it.
    if (!exercise || exercise->questions.empty()) return;
    initMainSkeAnima(*exercise->questions[0]);
    // Eggs are built around the player, so a story whose main skeleton is not found gets none.
    if (_player && exercise->questions.size() > 1) initEasterEggSkeAnima(*exercise->questions[1]);
}

void StoryTimeView::initMainSkeAnima(const QuestionVO& question) {
    const auto scene = MainArmature::of(*mViewAssetsBundlePlugin, question.questionStem->imagePath);
    const rt::Armature::Ptr& armature = scene.armature;
    if (!armature) return;
    _animationNames = sentencesAndSoundsOf(*armature);
    _player = makePlayer(armature, soundsOf(question, false), soundsOf(question, true));
    // Listening starts before the stop below, so a change that the stop reports is relayed too.
    if (_options.relaysEvents) relayEvents();
    _player->stop();
    scene.showBackgroundOn(*_content);
    _content->addChild(armature->display());
}

void StoryTimeView::initEasterEggSkeAnima(const QuestionVO& question) {
    for (const QuestionComponentVO::Ptr& component : question.questionComponents) {
        const auto egg = MainArmature::of(*mViewAssetsBundlePlugin, component->imagePath).armature;
        if (!egg) continue;
        // A deque builds the egg in place and does not move the earlier ones when it grows. A
        // component without a skeleton is skipped, and its sound with it.
        _eggs.emplace_back(egg, _player, soundOf(component->soundPath));
        _content->addChild(egg->display());
    }
}

// Components that are not keys give the dialog sounds and keys give the effects. Those without a
// path are left out, so a position in the result can differ from the position among the
// components.
Player::Sounds StoryTimeView::soundsOf(const QuestionVO& question, bool areKeys) const {
    Player::Sounds sounds;
    for (const QuestionComponentVO::Ptr& component : question.questionComponents)
        if (component->isKey == areKeys && !component->soundPath.isEmpty())
            sounds.push_back(soundOf(component->soundPath));
    return sounds;
}

void StoryTimeView::relayEvents() {
    _player->on(Player::PLAY_STATE_CHANGED, _life,
                [this] { dispatchEventWith(PLAY_STATE_CHANGED, true); });
    _player->on(Player::PLAY_INDEX_CHANGED, _life, [this] {
        // A spoken sentence silences the eggs before the event goes on, so listeners run after
        // that.
        if (isDialogAnimationPlaying())
            for (EasterEggSkeletonPlayer& egg : _eggs)
                egg.stopSound();
        dispatchEventWith(PLAY_INDEX_CHANGED, true);
    });
}

void StoryTimeView::play(int fromIndex, int toIndex) {
    if (_player) _player->play(fromIndex, toIndex);
}

void StoryTimeView::resumePlay() {
    if (_player) _player->resumePlay();
}

void StoryTimeView::resume() {
    if (_player) _player->resume();
}

void StoryTimeView::playNextDialog() {
    if (_player) _player->playNextDialog();
}

void StoryTimeView::updateAllVisibleControlBonesVisible(bool visible) {
    if (_player) _player->updateAllVisibleControlBonesVisible(visible);
}

// The eggs are put back and not paused, so resuming the story does not continue them.
void StoryTimeView::pause() {
    if (_player) _player->pause();
    resetEasterEgg();
}

void StoryTimeView::stop() {
    if (_player) _player->stop();
    resetEasterEgg();
}

void StoryTimeView::reset() {
    stop();
    updateAllVisibleControlBonesVisible(true);
}

void StoryTimeView::resetEasterEgg() {
    for (EasterEggSkeletonPlayer& egg : _eggs)
        egg.reset();
}

}  // namespace orvel::storyTimeV2
