/*
 * Runs the probes strictly one after another and writes their outcome to a text area and to the
 * log. nextApiTest sends a request, the HTTP callbacks end in probeEnded, and that stores a result
 * line and calls nextApiTest again until testEnd. The number of stored results doubles as the
 * index of the current probe, so each probe must add exactly one line. After the last one the
 * button to the browser test appears. Closing during the run asks first and logs a cancellation.
 */
#include "shell/diagnosis/WebApiTestMdt.h"

#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"
#include "shell/constant/EmbedFontConfig.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/lists/Panels.h"
#include "shell/utils/DataUtil.h"

#include <QUrl>

using rt::events::TRIGGERED;
using shellui::UIHelper;

namespace {

constexpr int sessionLength = 16;
constexpr double textTop = 55;
constexpr double barWidth = 4;

rt::ScrollBar::Ptr makeBar(bool isHorizontal) {
    const auto bar = std::make_shared<rt::ScrollBar>(isHorizontal);
    bar->setTrack(std::make_shared<rt::Quad>(barWidth, barWidth, 0xCCCCCC));
    bar->setThumb(std::make_shared<rt::Quad>(barWidth, barWidth, 0xE19339));
    return bar;
}

}  // namespace

WebApiTestMdt::WebApiTestMdt()
    : UIBaseMdt(NAME,
                {.assetCachable = true,
                 .isPopup = true,
                 .isPermanentLifecycle = false,
                 .fullScreenLoading = false},
                "ui_cfg/web_api_test_cfg.xml", "webApiTestView", NAME) {
    // The body arrives in chunks and is judged as a whole on completion.
    _http.onData = [this](const QByteArray& chunk) { _body += chunk; };
    // A transport failure has no answer to judge, so its text serves as the fault.
    _http.onFail = [this](const rt::HttpFailure& failure) { probeEnded(failure.text); };
    _http.onComplete = [this](const rt::HttpResponse& response) {
        probeEnded(_probes[_results.size()].faultOf(response.status, _body));
    };
}

void WebApiTestMdt::onRegister() {
    // The same token goes into each log record and into the browser address, which lets both parts
    // of the test be matched.
    _session = DataUtil::generateRandomString(sessionLength);
    showComponent();
}

void WebApiTestMdt::onClose() {
    _isRunning = false;
    // Cancelled before the base class closes the view, since a late answer would write to the text
    // area.
    _http.cancel();
    MobileNativeInfo::systemIdleModeNormal();
    UIBaseMdt::onClose();
}

void WebApiTestMdt::initViewComponent() {
    _view->getItem("bg")->setWidth(payload("panel_w"));
    _view->getItem("bg")->setHeight(payload("panel_h"));
    _view->setPosition((UIHelper::screenWidth - payload("panel_w")) / 2,
                       (UIHelper::screenHeight - payload("panel_h")) / 2);
    addTextArea();
    // Hidden until testEnd, so the browser test cannot be started during the run.
    _view->getItem("confirmBtn")->setVisible(false);
    _listenerMgr.on(_view->getItem("confirmBtn"), TRIGGERED, [this] { jumpToWebBreviewTest(); });
    _listenerMgr.on(_view->getItem("btnClose"), TRIGGERED, [this] { askToClose(); });
    startApiTest();
}

void WebApiTestMdt::addTextArea() {
    rt::TextFormat format;
    format.font = EmbedFontConfig::font_StHeiti;
    format.size = 16;
    format.color = 0x333333;
    _textArea = std::make_shared<rt::ScrollText>();
    _textArea->setName("results");
    _textArea->setFormat(format);
    _textArea->setText("\n");
    _textArea->setPosition((payload("panel_w") - payload("text_w")) / 2, textTop);
    _textArea->setWidth(payload("text_w"));
    _textArea->setHeight(payload("text_h"));
    _textArea->horizontalPolicy = rt::Scroller::Policy::Off;
    _textArea->verticalPolicy = rt::Scroller::Policy::On;
    _textArea->setBarMode(rt::Scroller::BarMode::Fixed);
    _textArea->setBarMaker(makeBar);
    // Directly above the background, and so below whatever the layout places over it.
    _view->addChildAt(_textArea, _view->getChildIndex(_view->getItem("bg").get()) + 1);
}

void WebApiTestMdt::append(const QString& text) {
    _textArea->setText(_textArea->text() + text);
    // Keeps the newest line in view.
    _textArea->scrollTo(0, _textArea->maxVerticalPosition());
}

void WebApiTestMdt::startApiTest() {
    // Undone in testEnd, or in onClose when the test is left early.
    MobileNativeInfo::systemIdleModeKeepWake();
    _probes = ApiProbe::listOf(*facade().proxy<EnvProxy>());
    _isRunning = true;
    append("开始应用内测试:\n");
    nextApiTest();
}

void WebApiTestMdt::nextApiTest() {
    // With 8 probes, 3 stored results mean that probe 3, counted from 0, is next; 8 results mean
    // the end.
    if (size_t(_results.size()) == _probes.size()) return testEnd();
    const ApiProbe& probe = _probes[_results.size()];
    append("\n" + probe.url_name + "...");
    // The buffer is shared by all probes, so it must be emptied before each request or the next
    // body would be appended to the last.
    _body.clear();
    _startTime = rt::clock().runTime();
    _http.send(
        {.url = probe.url, .method = probe.method.toUtf8(), .idleTimeoutMs = TIME_OUT_VALUE});
}

// An empty fault means success. The probe is looked up before its result is stored, because
// storing it moves the index on to the next one.
void WebApiTestMdt::probeEnded(const std::optional<QString>& fault) {
    const ApiProbe& probe = _probes[_results.size()];
    const QString time = QString::number(rt::clock().runTime() - _startTime) + "ms";
    append((fault ? "失败, " : "成功, ") + time);
    _results +=
        probe.url + "[" + probe.method + "]" +
        (fault ? QString("faild[%1|%2]").arg(time, *fault) : QString("success[%1]").arg(time));
    if (!fault) ++_successes;
    // A failed probe does not stop the run; the next one follows either way.
    nextApiTest();
}

void WebApiTestMdt::testEnd() {
    _isRunning = false;
    append("\n\n应用内测试完毕," + counts() + "\n下一步将跳转到浏览器中进行测试");
    doLog("test_end", _results.join('\n'));
    _view->getItem("confirmBtn")->setVisible(true);
    MobileNativeInfo::systemIdleModeNormal();
}

QString WebApiTestMdt::counts() const {
    // Failures are derived: 8 results with 6 successes give 6 and 2. During a run the sum covers
    // only the probes that have ended.
    return QString("成功：%1,失败：%2").arg(_successes).arg(_results.size() - _successes);
}

void WebApiTestMdt::doLog(const QString& type, const QString& data) {
    const auto record = rt::Value::object({{"event_type", type},
                                           {"event_data", data},
                                           {"test_result", counts()},
                                           {"test_session", _session}});
    facade().proxy<LogStashProxy>()->logInfo(INFO_TYPE_WEB_API_TEST, record, true);
}

void WebApiTestMdt::askToClose() {
    if (!_isRunning) return onClose();
    // The run goes on while the question is open. The log therefore holds the results stored by
    // the time the pupil agrees, joined with commas here and with line breaks in testEnd.
    Panels::ask(MSG_EXIT, _entry.bind([this] {
        doLog("test_cancel", _results.join(','));
        onClose();
    }));
}

void WebApiTestMdt::jumpToWebBreviewTest() {
    // Both ids are percent-encoded, so that characters such as & or # in them cannot break up the
    // query.
    const auto encoded = [](const QString& text) { return QString(QUrl::toPercentEncoding(text)); };
    navigateToBrowserURL(
        facade().proxy<EnvProxy>()->apiTestUrl() +
        "?deviceId=" + encoded(facade().proxy<ServiceProxy>()->deviceId()) + "&passportId=" +
        encoded(facade().proxy<DBProxy>()->currentUserPassportId()) + "&test_session=" + _session);
    onClose();
}
