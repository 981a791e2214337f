#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/ThumbnailColumn.h"
#include "runtime/display/Touch.h"

namespace orvel::languageStructure {

/// A square tile with a picture: that of the page, or in choose mode a thumbnail. Setting its size
/// scales it. It must be initialised before it is used.
class SkeletonContainerView : public Thumbnail {
public:
    using Ptr = std::shared_ptr<SkeletonContainerView>;

    /// In choose mode, when a finger that came down on it is lifted anywhere.
    std::function<void(int index)> onClickCallback;
    int index = -1;

    void setPath(const QString& path);
    void setChooseMode(bool isChooseMode);
    void setWidth(double width) override;
    void setHeight(double height) override;

    void play(int loop = 0);
    void stop(bool backToStart = true);
    void showNormal() override { show(false); }
    void showChosen() override { show(true); }

protected:
    void onInit() override;

private:
    void show(bool isChosen);
    void onTouch(const rt::Touch& touch);

    QString _path;
    bool _isChooseMode = false;
    plumo::SUSkeletonMovie::Ptr _movie;
};

}  // namespace orvel::languageStructure
