#pragma once

#include "runtime/web/browser/Line.h"

#include <QTimer>
#include <QWebEngineProfile>
#include <QWebEngineView>

#include <memory>

class QWebEngineLoadingInfo;

/// The program behind rt::WebView: one page that nobody sees, whose pictures go to the app. It
/// stores nothing on the disk.
///
/// The app orders ("do") open, stop, tap, scroll, key and text, each with a rising "number". The
/// browser tells ("is") changed, complete, error, stopped, editing, picture and done, and asks
/// changing and certificate. All of these name the "page": the number of the order that opened it.
class Browser : public QObject {
public:
    Browser();

protected:
    bool eventFilter(QObject* target, QEvent* event) override;

private:
    class Page;

    void obey(const QJsonObject& order);
    void open(const QJsonObject& order);
    void listenTo(Page& page);
    void loadingChanged(const QWebEngineLoadingInfo& info);
    void send(QEvent&& event);
    void tap(QPointF point);
    void scroll(QPointF point, QPoint pixels);
    void key(const QJsonObject& order);

    QJsonObject message(const QString& kind, QJsonObject fields = {}) const;
    void reportSoon();
    void report();
    void sendPicture();

    Line _line;
    QWebEngineProfile _profile;
    std::unique_ptr<QWebEngineView> _view;
    QTimer _report;
    size_t _shown = 0;  // what its last picture hashes to
    int _page = 0;
    int _lastOrder = 0;
    bool _isRefused = false;  // the app has cancelled the last navigation
    bool _isGrabbing = false;
};
