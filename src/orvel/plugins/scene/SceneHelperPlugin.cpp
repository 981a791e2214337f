/*
 * Serves the scenes with shared parts, sounds, block textures and navigation requests. Parts and
 * sounds are looked up by name in the common assets bundle, and a sound's end listeners hang on a
 * lifetime kept under the same name, so that stopping it drops them. Block textures are drawn once
 * for each size and kind, then handed out from a cache that is disposed with the plugin. Requests
 * for another scene are just events on the app emitter; nothing here switches scenes.
 */
#include "orvel/plugins/scene/SceneHelperPlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/data/exercise/CourseStyleConst.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/utils/ArrayUtil.h"
#include "orvel/utils/CommonBlock.h"
#include "orvel/widgetBehaviors/LBReportPageWidget.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

namespace orvel {

using Helper = SceneHelperPlugin;

void Helper::onDestroy() {
    _plays.clear();
    // The map is emptied before the atlases are disposed, so it never holds a disposed one.
    // Textures handed out earlier must not be used after this.
    for (const auto& [key, atlas] : std::exchange(_blockAtlases, {}))
        atlas->dispose();
    BehaviorPlugin::onDestroy();
}

Helper::View Helper::createSceneCommonComponentItemByName(const QString& name, bool atOrigin,
                                                          const Builder& as) {
    return mSceneCommonViewAssetsBundlePlugin->createComponentItemByName(
        Names::COMMON_SCENE_UI_NAME, name, atOrigin, as);
}

SoundObject::Ptr Helper::soundNamed(const QString& name) const {
    const ViewAssetsBundlePlugin* theme = mSceneCommonViewAssetsBundlePlugin;
    return theme ? theme->getUIAssetData<SoundObject>(name) : nullptr;
}

void Helper::playSoundEffect(const QString& name, Call onEnd) {
    const SoundObject::Ptr sound = soundNamed(name);
    if (!sound) return;
    if (onEnd) {
        // The callback is moved out of the listener before it runs. It is therefore called once
        // even if the sound plays again, and it may stop this same sound, which drops the
        // listener, without destroying itself midway.
        sound->on(SoundObject::SOUND_END, _plays[name], [onEnd = std::move(onEnd)]() mutable {
            if (const Call once = std::exchange(onEnd, {})) once();
        });
    }
    sound->play();
}

void Helper::stopSoundEffect(const QString& name) {
    // The listeners go first, so an end event raised by stop() can't reach onEnd.
    _plays.erase(name);
    if (const SoundObject::Ptr sound = soundNamed(name)) sound->stop();
}

void Helper::stopAllSoundEffect() {
    for (const QString& name : {Names::CORRECT, Names::FINISHED, Names::HINT, Names::SELECT,
                                Names::DESELECT, Names::SHOW_CORRECT, Names::TRY_AGAIN,
                                Names::WRONG, Names::NEXT_QUESTION, Names::FLY_UP, Names::RESET})
        stopSoundEffect(name);
}

void Helper::shuffleRewardNamesVec() {
    // The first name is the current reward, "reward_sedo" until the first shuffle. A shuffle may
    // leave the same name in front.
    ArrayUtil::shuffle(mRewardNamesArr);
}

Helper::Movie Helper::createDynamicSUSkeletonMovie(const QString& path,
                                                   const ViewAssetsBundlePlugin* bundle,
                                                   const QString& armatureName,
                                                   const QString& smoothing) {
    if (!bundle) bundle = mSceneCommonViewAssetsBundlePlugin;
    const auto factory = bundle->getDynamicAssetData<rt::SkeletonFactory>(path);
    if (!factory) return nullptr;
    factory->displaySmoothing = smoothing;
    const rt::Armature::Ptr armature = factory->buildArmature(
        armatureName.isEmpty() ? plumo::SUSkeletonMovie::SK_NAME_PREFIX + "1" : armatureName);
    return armature ? std::make_shared<plumo::SUSkeletonMovie>(armature) : nullptr;
}

Helper::Textures Helper::blocks(double width, double height, const QString& kind,
                                const DrawBlocks& draw) {
    // Written as a negation so that NaN is caught along with zero and negative sizes. This comes
    // before the key is built, so 0 and -5 share the atlas of size 1.
    if (!(width > 0)) width = 1;
    if (!(height > 0)) height = 1;
    const bool isForTots = mAppConfigPlugin->sceneThemeName == CourseStyleConst::KJ_TOTS;
    // The radius is static state of CommonBlock, so it is set on each call before draw() can run.
    CommonBlock::mCornerRadius =
        isForTots ? CommonBlock::TOTS_CORNER_RADIUS : CommonBlock::DEFAULT_CORNER_RADIUS;

    // A white block of 120 by 80 has the key "120SEPARATOR80WHITE_BLOCK". The kind keeps apart
    // atlases of equal size, and the reference lets the drawing below fill the new slot.
    rt::TextureAtlas::Ptr& atlas =
        _blockAtlases[QString("%1SEPARATOR%2%3").arg(width).arg(height).arg(kind)];
    if (!atlas) atlas = draw(width, height);
    return atlas->getTextures({});
}

Helper::Textures Helper::createCommonBlockTextures(double width, double height,
                                                   bool hasBlueBorder) {
    return blocks(
        width, height, hasBlueBorder ? "COMMON_BLOCK_WITH_BLUE" : "COMMON_BLOCK_WITHOUT_BLUE",
        [=](double w, double h) { return CommonBlock::getBlockTextures(w, h, 1, hasBlueBorder); });
}

Helper::Textures Helper::createCommonBlockTexturesWithAllType(double width, double height) {
    return blocks(width, height, "COMMON_BLOCK_ALL_TYPE", [](double w, double h) {
        return CommonBlock::getBlockTexturesWithAllType(w, h, 1);
    });
}

rt::Texture::Ptr Helper::createWhiteBlockTextrue(double width, double height) {
    return blocks(
               width, height, "WHITE_BLOCK",
               [](double w, double h) { return CommonBlock::getWhiteBlockTextureAtlas(w, h, 1); })
        .front();
}

void Helper::playRightMovie(const rt::Image::Ptr& image, double duration, Call onComplete) {
    // Width and texture shrink together, so the picture is cut off rather than squeezed: at a
    // share of 0.25 the image is a quarter wide and its right corners, 1 and 3, sit at a quarter
    // of the texture. The scaleX ends at 1, whatever it was before.
    const auto reveal = [image = image.get()](double share) {
        image->setScaleX(share);
        image->setTextureCoordinates(1, {share, 0});
        image->setTextureCoordinates(3, {share, 1});
    };
    // Hides the image at once, so that it isn't seen whole before the tween's first step.
    reveal(0);
    const auto tween = std::make_shared<rt::Tween>(image, duration);
    // The tween is captured as a plain pointer, because a shared one inside its own callback would
    // keep it alive for good.
    tween->onUpdate = [reveal, tween = tween.get()] { reveal(tween->progress()); };
    tween->onComplete = std::move(onComplete);
    rt::Screen::current().juggler().add(tween);
}

LBReportPageWidget* Helper::createReportPageWidget(const rt::Value& data) {
    using Widget = LBReportPageWidget;
    // An earlier report is removed first, so a second call replaces it.
    mWidgetBehaviorModuleMgrPlugin->removeScheduleBehaviorModule(Widget::NAME, Widget::TYPE);
    mWidgetBehaviorModuleMgrPlugin->addWidgetBehaviorModule(
        std::make_shared<WidgetBehaviorModuleData>(
            Widget::NAME, Widget::TYPE, objutil::ClassRef<BehaviorPlugin>::of<Widget>(), data));
    // The widget belongs to the root entity; the caller gets a plain pointer that must not outlive
    // its removal.
    return mRootEntity->getPlugin<Widget>(Widget::NAME);
}

void Helper::requestGotoNextScene(const rt::Value& entryData) {
    mAppEventEmitterPlugin->emitEvent(REQUEST_GO_TO_NEXT_SCENE, entryData);
}

void Helper::requestGotoPreScene(const rt::Value& entryData) {
    mAppEventEmitterPlugin->emitEvent(REQUEST_GO_TO_PRE_SCENE, entryData);
}

void Helper::requestGotoTargetScene(int index, const rt::Value& entryData) {
    // The event carries a single value, so index 3 travels as the list [3, entryData], whereas the
    // next and previous requests send the entry data bare.
    mAppEventEmitterPlugin->emitEvent(REQUEST_GO_TO_TARGET_SCENE,
                                      rt::Value::list({index, entryData}));
}

}  // namespace orvel
