#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/libraryBookHome/TemplateItem.h"

namespace orvel::libraryBookHome {

/// The first page of a book: a map with a tile for each activity, which opens once its premises
/// are finished.
class LBHomeBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnter() override;

private:
    struct Station {
        TemplateItem::Ptr tile;
        /// The way that leads to it; the first and the last have none.
        rt::DisplayObject::Ptr track;
    };

    void addTile(const TempVO::Ptr& activity);
    void open(const TempVO& activity);
    void openReport(const TempVO& activity);
    void askForVideo(const TempVO& activity);
    void playVideo(const TempVO& activity, const QString& url);
    void forgetCachedScenes();

    std::vector<Station> _stations;
    /// The module of the tile that was opened last.
    QString mLastEnterScene;
};

}  // namespace orvel::libraryBookHome
