#pragma once

#include "shell/constant/Messages.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/view/UIBaseMdt.h"

#include <deque>

/// Shows the requests to tell the pupil something, one after the other in the order in which they
/// came. MessageVo lists the types of panels and the callbacks of their buttons.
class MsgPanelMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "msg_panel_mdt";
    static inline const QString uiCfgUrl = "ui_cfg/msg_panel_cfg.xml";

    // What callers ask before they use mobile data.
    static inline const QString MSG_DOWNLOAD_NO_WIFI = Messages::MSG_DOWNLOAD_NO_WIFI;
    static inline const QString MSG_PLAY_NO_WIFI = "没有连接Wifi，播放会产生流量，是否继续？";

    MsgPanelMdt();
    QStringList listNotificationInterests() const override;
    /// Throws rt::ArgumentError for a request of an unknown type; it is not shown.
    void handleNotification(const rt::Notification& notification) override;

    /// Takes the next request.
    void showComponent() override;
    void onClose() override;

protected:
    void initViewComponent() override;
    void refreshComponent() override;

private:
    struct Look;
    static const Look* lookOf(const QString& messageType);
    struct Answer {
        MessageVo::Callback callback;
        rt::Value argument;
    };
    using Choice = std::function<Answer(const MessageVo&)>;

    void enqueue(const MessageVo::Ptr& request);
    void closeAll();
    /// The button calls what it chooses from the request, and closes the panel.
    void answerWith(const rt::DisplayObject::Ptr& button, const Choice& choose);
    void answer(const Answer& answer);
    void toggleCheckBox();

    void logRequest() const;
    void showParts(const Look& look);
    void placeTexts(const Look& look);
    void placeButtons(const Look& look);

    /// A part of the panel, or of a group in it.
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> part(const QString& name, const QString& group = {}) const {
        const auto container = group.isNull() ? _view : _view->getItem<shellui::SUContainer>(group);
        return container->getItem<T>(name);
    }

    std::deque<MessageVo::Ptr> _msgList;
    MessageVo::Ptr _msgVo;
    bool _isClosing = false;
    double _okBtnBaseX = 84;
    double _textBaseY = 45;
    double _textBaseH = 110;
};
