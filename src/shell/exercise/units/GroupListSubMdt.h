#pragma once

#include "shell/exercise/ExerciseBaseSubMdt.h"
#include "shell/exercise/units/DownloadPanel.h"
#include "shell/exercise/units/GroupPageView.h"
#include "shell/exercise/units/GroupVideos.h"
#include "shell/exercise/units/NavigateBar.h"
#include "shell/lists/CoverCache.h"

/// The units of the current course for the pupil's own practice, a page for each group. Started
/// with the list state of a run, it goes straight on to the packages of that run's unit.
class GroupListSubMdt : public ExerciseBaseSubMdt, private IDownloadItem {
public:
    static inline const QString NAME = "group_list_sub_mdt";
    static inline const QString STR_TITLE = "自主练习";

    explicit GroupListSubMdt(ExerciseListMdt& mainMdt) : ExerciseBaseSubMdt(NAME, mainMdt) {}

    void start(const rt::Value& data) override;
    void onRemove() override;
    void destory() override;

protected:
    QString pageName() const override;

private:
    void fetchUnits();
    void unitsDone(const rt::Value& units);
    void returnFromRun(const rt::Value& state);
    void enterPractisedUnit(const rt::Value& units, const rt::Value& packageId);
    void checkUnitStatus();
    int groupOfLastUnit() const;

    void buildView();
    void setUpPager();
    void setUpPage(GroupPageView& page);
    void setUpCovers();
    void setUpNavigateBar();
    void showList();
    void updateGroupPage(GroupPageView& page, int index);
    void showCovers(GroupPageView& page, bool isMiddle);
    void showUnits(bool fadeinCover = false);
    void refreshCurtPage();
    GroupPageView& curtPage() const { return *_pager->middle<GroupPageView>(); }

    void openNavigateBar();
    void closeNavigateBar();
    void showDots(bool isShown);
    void jumpTo(int index);

    void enterUnit(UnitView& tile);
    void playVideo(UnitView& tile);
    void downloadTile(UnitView& tile);
    void downloadGroup(bool isUpdate);
    // The download of a group.
    void showDownloadUI() override;
    void updateDownloadProgress(double progress, const QString& files) override;
    void closeDownloadUI() override;

    std::vector<UnitGroup> _groups;
    int _lastUnitId = 0;
    /// The group that the pupil went into last.
    std::optional<int> _lastGroup;

    shellui::SUContainer::Ptr _view;
    Pager::Dots _dots;
    WaitingTaps _dotsTap;
    std::shared_ptr<NavigateBar> _navi;
    rt::TouchLock _naviLock;
    std::shared_ptr<DownloadPanel> _downloadPanel;
    // Without covers in the layout there are none.
    std::optional<CoverCache> _unitCovers;
    std::optional<CoverCache> _videoIcons;
    std::optional<GroupVideos> _videos;
};
