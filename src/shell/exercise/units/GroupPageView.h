#pragma once

#include "shell/exercise/units/MvUnitView.h"
#include "shell/lists/PopIn.h"
#include "shell/lists/WaitingTaps.h"

class CourseVideosVo;

/// The page of a group of units: the cover of its first unit and, while the page is at rest, its
/// tiles, its name and a button that downloads or updates all of it.
class GroupPageView : public shellui::SUContainer {
public:
    /// Further entries of a group are not shown.
    static constexpr int ITEM_NUM = 6;

    // Data: the tile that was tapped.
    static inline const QString EVT_DOWNLOAD_UNIT_PACKS = "EVT_DOWNLOAD_UNIT_PACKS";
    static inline const QString EVT_DOWNLOAD_VIDEO = "EVT_DOWNLOAD_VIDEO";
    static inline const QString EVT_ENTER_UNIT = "EVT_ENTER_UNIT";
    static inline const QString EVT_PLAY_VIDEO = "EVT_PLAY_VIDEO";
    /// Data: whether it is an update.
    static inline const QString EVT_DOANLOAD_GROUP_PACKS = "EVT_DOANLOAD_GROUP_PACKS";
    static inline const QString EVT_TWEEN_END = "EVT_TWEEN_END";

    /// Units of one group that follow each other make a page, with the video that its first unit
    /// names. Units without a group are left out. The videos may be null.
    static std::vector<UnitGroup> processGroupData(const std::vector<rt::Value>& units,
                                                   const CourseVideosVo* videos);

    void onCreateComplete() override;
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }
    /// For one tile, for two and so on: their places, parted by ";".
    void setUnitPlaces(const QStringList& sets) { _placeSets = sets; }

    /// Null hides the page.
    virtual void updateData(const UnitGroup* group);
    /// Null shows the picture that stands for any unit.
    virtual void updateCover(const rt::Texture::Ptr& cover, bool fadesIn = false);
    /// EVT_TWEEN_END follows.
    virtual void showUnitView(bool fadeinCover = false);
    virtual void hideUnitView();

    /// 0 while the page is hidden.
    int coverUnitId() const { return _coverUnitId; }
    /// Null when no tile shows a video.
    std::shared_ptr<MvUnitView> getMvUnitView() const;

protected:
    void collectTiles();
    /// Answers the tiles that have an entry, and takes the others off.
    const std::vector<UnitView::Ptr>& fillTiles(const UnitGroup* group);

private:
    void tileTapped(const UnitView::Ptr& tile);
    void updateDownloadBtn();

    std::vector<UnitView::Ptr> _tiles;
    std::vector<UnitView::Ptr> _filled;
    QStringList _placeSets;
    int _coverUnitId = 0;
    rt::Image::Ptr _cover;
    rt::Texture::Ptr _defaultCover;
    WaitingTaps _taps;
    PopIn _popIn;
    PopIn _coverFade;
};
