#pragma once

#include "runtime/controls/Scroller.h"
#include "runtime/net/HttpClient.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/diagnosis/ApiProbe.h"

/// The network test: fetches an address of each server, one after the other, tells and logs how
/// that went, and leads on to the help page in the browser.
class WebApiTestMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::WEB_API_TEST;
    static constexpr qint64 TIME_OUT_VALUE = 14'000;  // ms
    static inline const QString INFO_TYPE_WEB_API_TEST = "web_api_test";
    static inline const QString MSG_EXIT = "正在进行测试中,要中断退出吗?";

    WebApiTestMdt();
    void onRegister() override;
    void onClose() override;

protected:
    void initViewComponent() override;

private:
    double payload(const QString& name) const { return _view->getPayload(name).toDouble(); }
    void addTextArea();
    void append(const QString& text);

    void startApiTest();
    void nextApiTest();
    void probeEnded(const std::optional<QString>& fault);
    void testEnd();
    QString counts() const;
    void doLog(const QString& type, const QString& data);
    void askToClose();
    void jumpToWebBreviewTest();

    std::shared_ptr<rt::ScrollText> _textArea;
    QString _session;
    std::vector<ApiProbe> _probes;
    /// A line for each probe that has ended.
    QStringList _results;
    int _successes = 0;
    bool _isRunning = false;

    // Of the probe that is under way.
    rt::HttpClient _http;
    QByteArray _body;
    qint64 _startTime = 0;
};
