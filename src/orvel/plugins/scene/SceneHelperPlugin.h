#pragma once

#include "clientlib/sound/SoundObject.h"
#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"
#include "orvel/views/SceneCommonUIConst.h"
#include "plumo/Components.h"
#include "plumo/SUSButton.h"
#include "plumo/SUSkeletonMovie.h"

namespace orvel {

class LBReportPageWidget;

/// What all scenes share: the parts and sounds of the layout "SceneCommon", rewards, blocks, and
/// the requests for another scene. Whatever it creates is the caller's; what the theme lacks is
/// null.
class SceneHelperPlugin : public BehaviorPlugin {
public:
    using Names = SceneCommonUIConst;
    using Builder = plumo::Builder;
    using Call = std::function<void()>;
    using View = rt::DisplayObject::Ptr;
    using Image = std::shared_ptr<plumo::SUSImage>;
    using Button = plumo::SUSButton::Ptr;
    using Panel = std::shared_ptr<plumo::SUFScale9Image>;
    using Movie = plumo::SUSkeletonMovie::Ptr;
    using Textures = std::vector<rt::Texture::Ptr>;

    // Components, built as the class that is named:
    // createSceneCommonComponentSoundView<SoundView>().
    template <class T>
    std::shared_ptr<T> createSceneCommonComponentSoundView() {
        return component<T>(Names::CommonSpeakerUI);
    }
    template <class T>
    std::shared_ptr<T> createSceneCommonComponentSoundViewForLibrary() {
        return component<T>(Names::CommonSpeaker2UI);
    }
    template <class T>
    std::shared_ptr<T> createSceneCommonComponentPageIndictor() {
        return component<T>(Names::CommonPageIndicatorUI);
    }
    template <class T>
    std::shared_ptr<T> createSceneCommonComponentReportPage() {
        return component<T>(Names::CommonReportPageUI);
    }
    // These two stand at their places.
    template <class T>
    std::shared_ptr<T> createSceneCommonComponentRecordView() {
        return item<T>(Names::CommonRecordUI, false, plumo::Factory::builderOf<T>());
    }
    template <class T>
    std::shared_ptr<T> createSceneCommonComponentPlaybackView() {
        return item<T>(Names::CommonPlaybackUI, false, plumo::Factory::builderOf<T>());
    }

    // Items, at 0, 0 or at their places in the layout. The checkmarks are hidden.
    View createSceneCommonComponentItemByName(const QString& name, bool atOrigin = true,
                                              const Builder& as = {});
    Image createSceneCommonComponentItem_correct_img(bool atOrigin = true, const Builder& as = {}) {
        return item<plumo::SUSImage>(Names::correct_img, atOrigin, as);
    }
    Image createSceneCommonComponentItem_correct_small_img(bool atOrigin = true,
                                                           const Builder& as = {}) {
        return item<plumo::SUSImage>(Names::correct_small_img, atOrigin, as);
    }
    Button createSceneCommonComponentItem_reset_btn(bool atOrigin = true, const Builder& as = {}) {
        return item<plumo::SUSButton>(Names::reset_btn, atOrigin, as);
    }
    Button createSceneCommonComponentItem_submit_btn(bool atOrigin = true, const Builder& as = {}) {
        return item<plumo::SUSButton>(Names::submit_btn, atOrigin, as);
    }
    Button createSceneCommonComponentItem_show_answer_btn(bool atOrigin = true,
                                                          const Builder& as = {}) {
        return item<plumo::SUSButton>(Names::show_answer_btn, atOrigin, as);
    }
    Button createSceneCommonComponentItem_skip_btn(bool atOrigin = true, const Builder& as = {}) {
        return item<plumo::SUSButton>(Names::skip_btn, atOrigin, as);
    }
    Button createSceneCommonComponentItem_next_btn(bool atOrigin = true, const Builder& as = {}) {
        return item<plumo::SUSButton>(Names::next_btn, atOrigin, as);
    }
    Button createSceneCommonComponentItem_ok_btn(bool atOrigin = true, const Builder& as = {}) {
        return item<plumo::SUSButton>(Names::ok_btn, atOrigin, as);
    }
    Button createSceneCommonComponentItem_exit_book_module_btn(bool atOrigin = true,
                                                               const Builder& as = {}) {
        return item<plumo::SUSButton>(Names::exit_book_module_btn, atOrigin, as);
    }
    Panel createSceneCommonComponentItem_white_round_scale9_img(bool atOrigin = true,
                                                                const Builder& as = {}) {
        return item<plumo::SUFScale9Image>(Names::white_round_scale9_img, atOrigin, as);
    }
    Movie createSceneCommonComponentItem_checkmark_movie(bool atOrigin = true,
                                                         const Builder& as = {}) {
        return item<plumo::SUSkeletonMovie>(Names::checkmark_movie, atOrigin, as);
    }
    Movie createSceneCommonComponentItem_checkmark_big_movie(bool atOrigin = true,
                                                             const Builder& as = {}) {
        return item<plumo::SUSkeletonMovie>(Names::checkmark_big_movie, atOrigin, as);
    }
    Movie createSceneCommonComponentItem_reward_movie(bool atOrigin = true,
                                                      const Builder& as = {}) {
        return item<plumo::SUSkeletonMovie>(mRewardNamesArr.first(), atOrigin, as);
    }
    View createSceneCommonComponentItem_exit_panel(bool atOrigin = true, const Builder& as = {}) {
        return item<rt::DisplayObject>(Names::exit_panel, atOrigin, as);
    }

    /// From its start. `onEnd` is never called for a sound that is missing or is stopped here; bind
    /// it to a lifetime. A page that waits for a sound has PageSteps::hear().
    void playSoundEffect(const QString& name, Call onEnd = {});
    void playSoundEffect_correct(Call onEnd = {}) { playSoundEffect(Names::CORRECT, onEnd); }
    void playSoundEffect_finished(Call onEnd = {}) { playSoundEffect(Names::FINISHED, onEnd); }
    void playSoundEffect_hint(Call onEnd = {}) { playSoundEffect(Names::HINT, onEnd); }
    void playSoundEffect_select(Call onEnd = {}) { playSoundEffect(Names::SELECT, onEnd); }
    void playSoundEffect_deselect(Call onEnd = {}) { playSoundEffect(Names::DESELECT, onEnd); }
    void playSoundEffect_show_correct(Call onEnd = {}) {
        playSoundEffect(Names::SHOW_CORRECT, onEnd);
    }
    void playSoundEffect_fly_up(Call onEnd = {}) { playSoundEffect(Names::FLY_UP, onEnd); }
    void playSoundEffect_next_question(Call onEnd = {}) {
        playSoundEffect(Names::NEXT_QUESTION, onEnd);
    }
    void playSoundEffect_reset(Call onEnd = {}) { playSoundEffect(Names::RESET, onEnd); }
    void playSoundEffect_try_again(Call onEnd = {}) { playSoundEffect(Names::TRY_AGAIN, onEnd); }
    void playSoundEffect_wrong(Call onEnd = {}) { playSoundEffect(Names::WRONG, onEnd); }
    void stopSoundEffect(const QString& name);
    /// All but the rewards'.
    void stopAllSoundEffect();

    /// Draws another reward; its movie and its sound belong together until the next draw.
    void shuffleRewardNamesVec();
    SoundObject::Ptr getRewardSound() const { return soundNamed(mRewardNamesArr.first()); }

    /// A picture of the courseware, at rest. Without a name, the armature is the first movie.
    Movie createDynamicSUSkeletonMovie(const QString& path,
                                       const ViewAssetsBundlePlugin* bundle = nullptr,
                                       const QString& armatureName = {},
                                       const QString& smoothing = "bilinear");

    // In the order of CommonBlock::State. They stay the helper's: do not dispose them.
    Textures createCommonBlockTextures(double width, double height, bool hasBlueBorder);
    Textures createCommonBlockTexturesWithAllType(double width, double height);
    rt::Texture::Ptr createWhiteBlockTextrue(double width, double height);

    /// Reveals the image from left to right.
    void playRightMovie(const rt::Image::Ptr& image, double duration = 0.6, Call onComplete = {});

    /// Lays the report {mode, score} over the scene, until the next switch.
    LBReportPageWidget* createReportPageWidget(const rt::Value& data = nullptr);

    // Ignored during a switch.
    void requestGotoNextScene(const rt::Value& entryData = nullptr);
    void requestGotoPreScene(const rt::Value& entryData = nullptr);
    void requestGotoTargetScene(int index, const rt::Value& entryData = nullptr);

protected:
    void onDestroy() override;

private:
    using DrawBlocks = std::function<rt::TextureAtlas::Ptr(double width, double height)>;

    template <class T>
    std::shared_ptr<T> component(const QString& name) {
        return mSceneCommonViewAssetsBundlePlugin->createComponentByName<T>(
            name, plumo::Factory::builderOf<T>());
    }
    template <class T>
    std::shared_ptr<T> item(const QString& name, bool atOrigin, const Builder& as) {
        return std::dynamic_pointer_cast<T>(
            createSceneCommonComponentItemByName(name, atOrigin, as));
    }
    SoundObject::Ptr soundNamed(const QString& name) const;
    Textures blocks(double width, double height, const QString& kind, const DrawBlocks& draw);

    QStringList mRewardNamesArr{"reward_sedo",        "reward_rivi",       "reward_poku",
                                "reward_pokuAndWanu", "reward_umo",        "reward_umoAndRivi",
                                "reward_wanu",        "reward_wanuAndSedo"};
    std::map<QString, rt::TextureAtlas::Ptr> _blockAtlases;
    /// By sound name, up to the next stop.
    std::map<QString, rt::Lifetime> _plays;
};

}  // namespace orvel
