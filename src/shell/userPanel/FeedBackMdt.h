#pragma once

#include "runtime/controls/TextInput.h"
#include "shell/core/view/UIBaseMdt.h"

/// The pop-up in which somebody writes to the makers of the app.
class FeedBackMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "FeedBackMdt";
    static inline const QString MSG_SEND_FAIL = "发送失败了，请稍后再试吧~";

    FeedBackMdt();

protected:
    void initViewComponent() override;
    void afterShow() override;

private:
    std::shared_ptr<rt::TextInput> input() const;
    void place();
    void listenToInput();
    void send();

    double _restingY = 0;
};
