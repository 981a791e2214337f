#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/lists/Pager.h"
#include "shell/subapp/RunConst.h"

class ExerciseBaseSubMdt;
class ExerciseDownloads;
class RewardChest;

/// The page on which a pupil chooses what to do: a unit of a homework or of the current course, and
/// then one of its packages. It shows one of three lists at a time, and does for them what they
/// have in common.
///
/// The payload is [list state or null, mode]. The list state is written when a run starts, and
/// leads back to the same packages afterwards.
class ExerciseListMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::EXERCISE_LIST;
    static inline const QString MODE_HOMEWORK = RunMode::HOMEWORK;
    static inline const QString MODE_PR_EXERCISE = RunMode::PR_EXERCISE;
    static inline const QString uiCfgUrl = "ui_cfg/exercise_list_cfg.xml";
    static inline const QString uiExCfgUrl = "ui_cfg/exercise_list_ex_cfg.xml";

    // Keys of the list state
    static inline const QString INIT_INDEX = "init_index";
    static inline const QString PACKAGE_ID = "package_id";
    static inline const QString UNIT_ID = "unit_id";
    static inline const QString SUBAPP_RETURN = "subApp_return";
    static inline const QString MODE = "exe_mode";
    static inline const QString IS_HOMEWORK_RECOMMEND = "is_homework_recommend";

    ExerciseListMdt();
    ~ExerciseListMdt() override;
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override { showComponent(); }
    void onClose() override;

    // ---- For the lists

    /// The packages, for their list's name; else the units of the mode.
    void enterMdt(const QString& name, const rt::Value& data = nullptr);
    /// The packages of a unit that a homework recommends, to be done as the pupil's own practice.
    void enterHomeworkRecommend(const rt::Value& data);
    void exitHomeworkRecommend();
    /// Goes back, by the callback or out of the page, once a running download may be stopped.
    void checkExit(const std::function<void()>& callback = {}, const QString& msg = {});
    static void getDataFail(const KidoraErrorEvent::Ptr& failure);
    void startExer(const rt::Value& packData, const rt::Value& unitData);

    ExerciseDownloads& downloads() const;
    RewardChest& chest() const;
    const Pager::Pan& panGesture() const;
    rt::Sprite::Ptr slideView() const { return _view->getItem<rt::Sprite>("slideView"); }
    void setTitle(const QString& title);
    void enableBack(bool isEnabled);

    bool isHomeworkMode() const { return _curtMode == MODE_HOMEWORK; }
    bool isHomeworkRecommend() const { return _isHomeworkRecommend; }
    bool useExGroup() const { return _view->getPayload("useExGroup") == "true"; }
    /// The list state; an empty one before the first run.
    rt::Value& initData() { return _initData; }

protected:
    void parsePayload() override;
    void beforeEnterClean() override;
    void registerBuilder() override;
    void initViewComponent() override;
    void afterShow() override;
    QString runtimeMdtName() const override;

private:
    QString chooseLayout() const;
    void startFirstList();
    void switchTo(const std::shared_ptr<ExerciseBaseSubMdt>& list, const rt::Value& data);
    void leaveList();
    void realStartExer();

    static inline QString _lastUiCfgUrl;
    QString _curtMode;
    bool _isHomeworkRecommend = false;
    rt::Value _initData;

    struct Parts;
    /// Null until the view is built. They outlast the close, which any of them may cause.
    std::unique_ptr<Parts> _parts;
};
