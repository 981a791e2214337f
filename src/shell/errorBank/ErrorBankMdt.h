#pragma once

#include "shell/constant/NotificationName.h"
#include "shell/constant/UMConst.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/lists/Waiting.h"
#include "shell/subapp/RunConst.h"

class WheelItem;

/// The units in which the pupil has mistakes, as monsters on a wheel. The payload is [the error
/// book, the seven slots' units, the practised unit, its slot, its id, whether it is a first
/// visit].
class ErrorBankMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::ERROR_BANK;
    static inline const QString MODE_ERRORBANK = RunMode::ERRORBANK;
    static inline const QString uiCfgUrl = "ui_cfg/errorbank_list_cfg.xml";

    ErrorBankMdt();
    ~ErrorBankMdt() override;

    QStringList listNotificationInterests() const override {
        return {NotificationName::COMPLETE_MACRO_UPDATE_EXERCISE_CFG};
    }
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override { showComponent(); }
    void onClose() override;

protected:
    void parsePayload() override;
    void beforeEnterClean() override;
    void registerBuilder() override;
    void onLoadUIComplete(const rt::XmlElement::Ptr& layout, const rt::Value& assets) override;
    void initViewComponent() override;
    void afterShow() override;
    QString pageName() const override { return UMConst::PAGE_ERRORBANK_LIST; }

private:
    struct Parts;

    void listen();
    void loadBook();
    void fetchBook(rt::Value& book, void (ErrorBankMdt::*next)());
    void initComplete();
    void introOrReveal();
    void moviePlay();
    void moviePlayComplete();
    void showBeatAll();

    void monsterClickHandler(const WheelItem& slot);
    rt::Value returnState(const WheelItem& slot) const;

    bool isBackFromPractice() const { return !_cwheelMsg.isNone(); }
    void updateSpecificWheelComplete();
    /// What takes the practised slot; none leaves it empty.
    rt::Value successor() const;
    void playFinishedOneEffect();

    rt::Value _bookData;
    rt::Value _newErrorBook;
    rt::Value _wheelMsg;
    rt::Value _cwheelMsg;
    int _cwheelId = 0;
    int _cwheelUnitId = 0;
    bool _firstLoad = true;
    bool _backFromHistoryErrorBank = false;
    bool _awaitsConfig = false;
    Waiting _waiting;
    std::unique_ptr<Parts> _parts;
};
