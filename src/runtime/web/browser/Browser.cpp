#include "runtime/web/browser/Browser.h"

#include <QApplication>
#include <QBuffer>
#include <QMouseEvent>
#include <QWebEngineCertificateError>
#include <QWebEngineLoadingInfo>
#include <QWebEnginePage>
#include <QWebEngineScript>
#include <QWebEngineSettings>

#include <unistd.h>

namespace {

constexpr int reportDelay = 30;  // ms
constexpr int quickPng = 80;     // Qt's quality for little compression
/// Of a wheel, in eighths of a degree for each pixel.
constexpr int wheelAngle = 2;

const QString isEditing = R"(!!document.activeElement && document.activeElement.matches(
    'textarea, [contenteditable], input:not([type=button], [type=submit], [type=checkbox])'))";

}  // namespace

class Browser::Page : public QWebEnginePage {
public:
    using QWebEnginePage::QWebEnginePage;
    std::function<bool(const QUrl&)> mayOpen;

protected:
    bool acceptNavigationRequest(const QUrl& url, NavigationType, bool isMainFrame) override {
        return !isMainFrame || url.scheme() == "data" || mayOpen(url);
    }
    // A dialog that nobody sees would hold the page up for good.
    void javaScriptAlert(const QUrl&, const QString&) override {}
    bool javaScriptConfirm(const QUrl&, const QString&) override { return false; }
    bool javaScriptPrompt(const QUrl&, const QString&, const QString&, QString*) override {
        return false;
    }
    QStringList chooseFiles(FileSelectionMode, const QStringList&, const QStringList&) override {
        return {};
    }
};

Browser::Browser() : _line([this](const QJsonObject& order) { obey(order); }) {
    _profile.settings()->setAttribute(QWebEngineSettings::AutoLoadIconsForPage, false);
    _profile.settings()->setUnknownUrlSchemePolicy(QWebEngineSettings::DisallowUnknownUrlSchemes);
    _profile.setHttpAcceptLanguage("zh-CN");
    _report.setSingleShot(true);
    _report.callOnTimeout([this] { report(); });
    qApp->setQuitOnLastWindowClosed(false);
    qApp->installEventFilter(this);
}

void Browser::obey(const QJsonObject& order) {
    const QString what = order["do"].toString();
    const QPointF point(order["x"].toDouble(), order["y"].toDouble());
    _lastOrder = order["number"].toInt();
    reportSoon();
    if (what == "open") return open(order);
    if (!_view) return;
    if (what == "stop") _view->stop();
    if (what == "tap") tap(point);
    if (what == "scroll") scroll(point, {order["dx"].toInt(), order["dy"].toInt()});
    if (what == "key") key(order);
    if (what == "text") {
        QInputMethodEvent event;
        event.setCommitString(order["text"].toString());
        send(std::move(event));
    }
}

/// Each in a view of its own, so that nothing of the former page is seen or heard any more.
void Browser::open(const QJsonObject& order) {
    if (_view) _view->page()->disconnect(this);
    _view.reset();
    _shown = 0;
    _page = _lastOrder;
    const QString url = order["url"].toString(), text = order["text"].toString();
    if (url.isEmpty() && text.isEmpty()) return;

    _view = std::make_unique<QWebEngineView>();
    auto* page = new Page(&_profile, _view.get());
    listenTo(*page);
    _view->setPage(page);
    _view->setWindowFlag(Qt::FramelessWindowHint);
    _view->resize(order["width"].toInt(), order["height"].toInt());
    _view->setZoomFactor(order["zoom"].toDouble());
    _view->show();
    if (url.isEmpty())
        _view->setContent(text.toUtf8(), order["type"].toString() + ";charset=UTF-8");
    else
        _view->load(QUrl(url));
}

void Browser::listenTo(Page& page) {
    page.mayOpen = [this](const QUrl& url) {
        _isRefused = !_line.ask(message("changing", {{"text", url.toString(QUrl::FullyEncoded)}}));
        return !_isRefused;
    };
    connect(&page, &Page::urlChanged, this, [this](const QUrl& url) {
        _line.tell(message("changed", {{"text", url.toString(QUrl::FullyEncoded)}}));
    });
    connect(&page, &Page::loadingChanged, this, &Browser::loadingChanged);
    connect(&page, &Page::renderProcessTerminated, this, [] { _exit(1); });
    // The app may know an authority that the system does not.
    connect(&page, &Page::certificateError, this, [this](QWebEngineCertificateError error) {
        QString chain;
        for (const QSslCertificate& certificate : error.certificateChain())
            chain += certificate.toPem();
        const bool isTrusted =
            error.type() == QWebEngineCertificateError::CertificateAuthorityInvalid &&
            _line.ask(message("certificate", {{"text", chain}, {"host", error.url().host()}}));
        isTrusted ? error.acceptCertificate() : error.rejectCertificate();
    });
}

void Browser::loadingChanged(const QWebEngineLoadingInfo& info) {
    using Info = QWebEngineLoadingInfo;
    if (info.status() == Info::LoadStartedStatus) return;
    if (info.status() == Info::LoadSucceededStatus)
        _line.tell(message("complete"));
    else if (info.status() == Info::LoadStoppedStatus || _isRefused)
        _line.tell(message("stopped"));
    else
        _line.tell(message("error", {{"text", info.errorString()}}));
    reportSoon();
}

// ---- Fingers and keys

void Browser::send(QEvent&& event) {
    if (QWidget* page = _view->focusProxy()) QCoreApplication::sendEvent(page, &event);
}

void Browser::tap(QPointF point) {
    _view->activateWindow();
    _view->setFocus();
    const QPointF global = _view->mapToGlobal(point);
    send(QMouseEvent(QEvent::MouseButtonPress, point, global, Qt::LeftButton, Qt::LeftButton, {}));
    send(QMouseEvent(QEvent::MouseButtonRelease, point, global, Qt::LeftButton, {}, {}));
}

void Browser::scroll(QPointF point, QPoint pixels) {
    send(QWheelEvent(point, _view->mapToGlobal(point), pixels, pixels * wheelAngle, {}, {},
                     Qt::NoScrollPhase, false));
}

void Browser::key(const QJsonObject& order) {
    const auto modifiers = order["shift"].toBool() ? Qt::ShiftModifier : Qt::NoModifier;
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease})
        send(QKeyEvent(type, order["key"].toInt(), modifiers, order["text"].toString()));
}

// ---- What the app hears

QJsonObject Browser::message(const QString& kind, QJsonObject fields) const {
    fields["is"] = kind;
    fields["page"] = _page;
    return fields;
}

bool Browser::eventFilter(QObject*, QEvent* event) {
    if (event->type() == QEvent::Paint && !_isGrabbing) reportSoon();
    return false;
}

void Browser::reportSoon() {
    if (!_report.isActive()) _report.start(reportDelay);
}

void Browser::report() {
    if (_view) {
        sendPicture();
        const auto answered = [this, page = _page](const QVariant& answer) {
            if (page == _page && answer.isValid())
                _line.tell(message("editing", {{"value", answer.toBool()}}));
        };
        _view->page()->runJavaScript(isEditing, QWebEngineScript::ApplicationWorld, answered);
    }
    _line.tell(message("done", {{"number", _lastOrder}}));
}

void Browser::sendPicture() {
    _isGrabbing = true;
    const QImage picture = _view->grab().toImage();
    _isGrabbing = false;
    const size_t shown = qHashBits(picture.constBits(), size_t(picture.sizeInBytes()));
    if (shown == std::exchange(_shown, shown)) return;
    QBuffer png;
    picture.save(&png, "PNG", quickPng);
    _line.tell(message("picture", {{"text", QString(png.data().toBase64())}}));
}
