#pragma once

#include "runtime/base/Errand.h"
#include "runtime/base/Value.h"
#include "runtime/display/Image.h"
#include "runtime/display/Screen.h"

#include <memory>
#include <optional>

namespace rt {

class BrowserProcess;

/// A web page on the native stage, where it covers the app and takes touches and keys. The browser
/// is a program of its own, which starts with the first page and ends with dispose().
class WebView : public Sprite, public KeyboardClient {
public:
    using Ptr = std::shared_ptr<WebView>;

    /// Before a navigation, also a redirect (data: the address). preventDefault() cancels it.
    static inline const QString LOCATION_CHANGING = "locationChanging";
    static inline const QString LOCATION_CHANGE = "locationChange";  // data: the address
    static inline const QString COMPLETE = events::COMPLETE;
    /// A page did not load, or the browser has died (data: why). The next load starts a new one.
    static inline const QString ERROR = "error";
    // A field of the page has the keyboard, or no longer.
    static inline const QString FOCUS_IN = "focusIn";
    static inline const QString FOCUS_OUT = "focusOut";

    WebView();
    ~WebView() override;

    /// In pixels. A page keeps the size that it was loaded with.
    void setViewPort(const QRect& area);
    const QRect& viewPort() const { return _area; }

    void loadUrl(const QString& url);
    /// The empty text shows nothing, and needs no browser.
    void loadString(const QString& text, const QString& mimeType = "text/html");
    void stop();
    const QString& location() const { return _location; }
    bool isLoading() const { return bool(_loading); }
    /// What the page looks like; null until it is drawn.
    QImage picture() const;

    void dispose() override;

    bool keyPressed(const KeyEvent& key) override;
    void textCommitted(const QString& text) override;
    void textComposed(const QString&) override {}
    QRectF caretArea() const override { return {_lastTap + _area.topLeft(), QSizeF(1, 1)}; }
    Qt::InputMethodHints inputHints() const override;
    void focusLost() override;

protected:
    void onStageChanged(bool isOnStage) override;

private:
    void open(Value content);
    void clear();
    void beginLoading(const QString& url);
    void order(const QString& what, const Value& fields = {});
    void onMessage(const Value& message);
    bool mayOpen(const QString& url);
    void show(const QImage& picture);
    void setEditing(bool isEditing);
    void onDeath();
    void onTouch(const TouchEvent& event);

    std::unique_ptr<BrowserProcess> _browser;
    int _page = 0;  // the order that opened it; what the browser says of others is old
    std::optional<Errand> _loading;
    QString _location;
    QRect _area;
    std::shared_ptr<Quad> _blank;
    Image::Ptr _image;
    QPointF _lastTap;
    bool _isScrolling = false;
};

}  // namespace rt
