#pragma once

#include "shell/constant/NotificationName.h"
#include "shell/constant/UMConst.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/lists/Waiting.h"
#include "shell/subapp/RunConst.h"

class ErrorPackItemView;

/// Every unit in which the pupil ever made a mistake, course by course. Its payload may be
/// [{"lastCourseId", "lastPageIndex"}].
class HistoryErrorBankMdt : public UIBaseMdt {
public:
    static inline const QString NAME = RunSource::HISTORY_ERRORBANK;
    static inline const QString MODE_HISTORY_ERRORBANK = RunMode::HISTORY_ERRORBANK;
    static inline const QString uiCfgUrl = "ui_cfg/history_errorbank_list_cfg.xml";
    static inline const QString componentName = "historyErrorbankList";
    static inline const QString DB_OPENED_HISTORY_ERROR_BANK = "opend_history_error_bank";
    static inline const QString EXE_TYPE_ALL = "all";
    static inline const QString EXE_TYPE_ERROR = "error";

    HistoryErrorBankMdt();
    ~HistoryErrorBankMdt() override;

    QStringList listNotificationInterests() const override {
        return {NotificationName::LOAD_USER_COURSE_COVER_COMPLETE};
    }
    void handleNotification(const rt::Notification&) override { updateCourseCovers(); }
    void onRegister() override { showComponent(); }
    void onClose() override;

protected:
    void parsePayload() override;
    void registerBuilder() override;
    void initViewComponent() override;
    void afterShow() override;
    QString pageName() const override { return UMConst::PAGE_ERRORBANK_LIST_HISTORY; }

private:
    struct Parts;
    /// Tiles are refilled as the pages turn, so the unit is kept instead of its tile.
    struct Unit {
        int id = 0;
        QString name;
    };

    void initPages();
    void initButtons();
    void showHistory(const rt::Value& courses);
    /// Marks those that the catalogue lacks, and answers the index of the one to show.
    int processCourseData(const rt::Value& courses) const;
    void refreshCoursePages();
    void updateCourseCovers();

    void checkFirstOpen();
    void clickBtnHelpHandler();
    void openPanel();
    void closePanel();

    void clickUnit(const ErrorPackItemView& tile);
    void practise(const QString& exerciseType);

    int _lastCourseId = -1;
    int _lastPageIndex = -1;
    Unit _curtUnit;
    Waiting _waiting;
    std::unique_ptr<Parts> _parts;
};
