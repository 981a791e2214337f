#pragma once

#include "shell/exercise/ExerciseBaseSubMdt.h"
#include "shell/exercise/packages/PackagePageView.h"
#include "shell/utils/SimplePageUtil.h"

/// The packages of one unit, as homework or as the pupil's own practice. It is started with [the
/// unit's record, the id of the package whose page it opens on or nothing].
class PackageListSubMdt : public ExerciseBaseSubMdt {
public:
    static inline const QString NAME = "package_list_sub_mdt";

    explicit PackageListSubMdt(ExerciseListMdt& mainMdt) : ExerciseBaseSubMdt(NAME, mainMdt) {}

    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRemove() override;
    void start(const rt::Value& data) override;
    void btnBackTriggerHandler() override;

protected:
    QString pageName() const override;

private:
    void buildView();
    void setUpPage(PackagePageView& page);
    void showEmpty();

    void loadHomework();
    void homeworkDone(const rt::Value& unit);
    void checkHomeworkDone();
    void loadPractice();
    void practiceDone(const rt::Value& units);
    void showList(const std::vector<rt::Value>& packages, int courseId);
    int lastPackagePage() const;
    void showScore();

    void download(const PackageView::Ptr& tile);
    void startPackage(const rt::Value& package);
    void stepBack();

    shellui::SUContainer::Ptr _view;
    /// Null in the layouts for practice.
    rt::MovieClip::Ptr _goldMc;
    WaitingTaps _chestTap;

    /// As it was given; the homework list shows the same record.
    rt::Value _entryUnit;
    rt::Value _unitData;
    int _lastPackageId = 0;
    SimplePageUtil<rt::Value> _packages{PackagePageView::ITEM_NUM};
};
