#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"
#include "orvel/sceneBehaviors/common/uiComponents/ThumbnailColumn.h"

namespace orvel::alphabet {

/// One letter at a time on a large panel. A tap plays it and then says it; thumbnails offer the
/// others.
class AlphabetBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    /// Letters are told apart by their pictures.
    struct Letter {
        QString imagePath, soundPath;
    };

    void addThumbnail(size_t index);
    /// On its last frame; null when it is not loaded.
    plumo::SUSkeletonMovie::Ptr getSkeletonAnimation(const QString& path) const;
    void onThumbnailTapped(size_t index);
    void showFirstLetter();
    void updateResources(const Letter& letter);
    void playLetter();

    std::vector<Letter> mResources;
    rt::Sprite::Ptr mBg;
    ThumbnailColumn _thumbnails;
    VoicedPicture _letter{VoicedPicture::Manner::SoundAfterwards};
};

}  // namespace orvel::alphabet
