/*
 * Shows web pages that a separate browser process draws, as pictures in a sprite. Loading starts
 * the process when there is none and sends an "open" order, whose number then stands for the page.
 * Messages that carry another page's number are dropped, apart from questions, which are answered
 * because the browser waits for that. Touches, keys and text travel the other way as orders.
 * Events may run listeners that load another page or dispose of the view, so the state is settled
 * before they are sent and checked again where it is used afterwards.
 */
#include "runtime/web/WebView.h"

#include "runtime/base/Error.h"
#include "runtime/web/BrowserProcess.h"

#include <QSslCertificate>
#include <QSslError>
#include <QUrl>

namespace rt {

namespace {

/// Design units that a finger goes before it scrolls.
constexpr double scrollSlop = 12;

/// By the authorities that the app's own requests trust.
bool isTrusted(const QString& chain, const QString& host) {
    // The verification returns a list of errors, so an empty list means success. Without a host
    // name it would check the chain alone, which is why an empty one is refused.
    return !host.isEmpty() &&
           QSslCertificate::verify(QSslCertificate::fromData(chain.toLatin1()), host).isEmpty();
}

}  // namespace

WebView::WebView()
    : _blank(std::make_shared<Quad>(1, 1)), _image(std::make_shared<Image>(nullptr)) {
    setName("webView");
    addChild(_blank);
    addChild(_image);
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
}

WebView::~WebView() = default;

void WebView::dispose() {
    _browser.reset();
    clear();
    Sprite::dispose();
}

void WebView::setViewPort(const QRect& area) {
    _area = area;
    setPosition(area.topLeft());
    setClipRect(QRectF({}, area.size()));
    _blank->setWidth(area.width());
    _blank->setHeight(area.height());
}

// ---- Loading

void WebView::loadUrl(const QString& url) {
    if (url.isEmpty()) return loadString({});
    open(Value::object({{"url", url}}));
    // A disposed view opens nothing and has no browser, so no loading is begun for it.
    if (_browser) beginLoading(url);
}

void WebView::loadString(const QString& text, const QString& mimeType) {
    if (text.isEmpty()) {
        clear();
        // A running browser is told to open nothing. The order's number is not kept, so _page
        // stays 0 and what the browser says of it counts as old.
        return order("open");
    }
    open(Value::object({{"text", text}, {"type", mimeType}}));
    if (_browser) beginLoading("a text");
}

void WebView::stop() {
    // The loading ends here at once, without waiting for the browser's "stopped".
    _loading.reset();
    order("stop");
}

void WebView::open(Value content) {
    if (isDisposed()) return;
    clear();
    // The process is kept from page to page; a new one is started only for the first page or after
    // the last one died.
    if (!_browser)
        _browser = std::make_unique<BrowserProcess>(
            [this](const Value& message) { onMessage(message); }, [this] { onDeath(); });
    content.set("width", _area.width());
    content.set("height", _area.height());
    content.set("zoom", Screen::current().contentScaleFactor());
    // From here on, messages with this number belong to the current page. Until then _page is 0
    // from clear, which makes any message old.
    _page = _browser->order("open", content);
}

void WebView::clear() {
    _page = 0;
    _loading.reset();
    _location.clear();
    show({});
    setEditing(false);
}

void WebView::beginLoading(const QString& url) {
    _loading.emplace(QUrl(url).toString(QUrl::RemoveQuery | QUrl::RemoveFragment));
}

void WebView::order(const QString& what, const Value& fields) {
    if (_browser) _browser->order(what, fields);
}

// ---- What the browser says

void WebView::onMessage(const Value& message) {
    // Keeps the view alive while listeners run, even if they drop the last other reference to it.
    const auto self = shared_from_this();
    const QString kind = message["is"].text(), text = message["text"].text();
    const bool isOld = _page == 0 || message["page"].toInt() != _page;
    // This comes before the check for old pages, as the browser stands still until it has its
    // answer.
    if (kind == "certificate") return _browser->answer(isTrusted(text, message["host"].text()));
    if (kind == "changing") {
        // An old page is refused without asking the listeners. They may also dispose of the view,
        // so the browser is looked for again before the answer.
        const bool isAllowed = !isOld && mayOpen(text);
        if (_browser) _browser->answer(isAllowed);
    }
    if (isOld) return;
    if (kind == "picture") show(QImage::fromData(QByteArray::fromBase64(text.toLatin1())));
    if (kind == "editing") setEditing(message["value"].toFlag());
    // The location is stored before the event is sent, so listeners already read the new one.
    if (kind == "changed") dispatchEventWith(LOCATION_CHANGE, false, _location = text);
    // The loading must end before the events below: a listener that starts the next page on
    // COMPLETE would otherwise have its new loading ended here.
    if (kind == "complete" || kind == "error" || kind == "stopped") _loading.reset();
    if (kind == "complete") dispatchEventWith(COMPLETE);
    if (kind == "error") dispatchEventWith(ERROR, false, text);
}

bool WebView::mayOpen(const QString& url) {
    const int page = _page;
    Event event(LOCATION_CHANGING, false, url);
    // Starts as a refusal, which stands if the dispatch does not come to its end.
    bool isAllowed = false;
    deliver([&] { isAllowed = dispatchEvent(event); });
    // A listener that loaded something else or disposed of the view has changed _page, for example
    // from 3 to 4 or to 0. The old page may then not go on, and the new page's loading is left
    // alone.
    if (page != _page) return false;
    if (isAllowed)
        beginLoading(url);
    else
        _loading.reset();
    return isAllowed;
}

QImage WebView::picture() const {
    return _image->texture() ? _image->texture()->image() : QImage();
}

void WebView::show(const QImage& picture) {
    _image->setVisible(!picture.isNull());
    _image->setTexture(picture.isNull() ? nullptr : Texture::fromImage(picture));
    // Without a picture there is no texture, which the lines below need.
    if (picture.isNull()) return;
    _image->readjustSize();
    _image->texture()->moveToGpu();
}

void WebView::onDeath() {
    const auto self = shared_from_this();
    // With the dead process gone, the next open starts a fresh one. Listeners of the error may
    // therefore load a page again right away.
    _browser.reset();
    clear();
    dispatchEventWith(ERROR, false, "the browser has ended");
}

// ---- Fingers and keys

void WebView::onTouch(const TouchEvent& event) {
    const std::optional<Touch> touch = event.touch(*this);
    if (!touch) return;
    const QPointF point = touch->location(*this);
    Value fields = Value::object({{"x", point.x()}, {"y", point.y()}});
    if (touch->phase == TouchPhase::Began) {
        _lastTap = point;
        _isScrolling = false;
    } else if (touch->phase == TouchPhase::Moved) {
        const double slop = scrollSlop * Screen::current().contentScaleFactor();
        // Once set, this holds until the next touch begins, so a finger that returns to its start
        // does not tap. The distance adds both directions: at a scale factor of 1, 8 across and 5
        // down make 13 and scroll.
        _isScrolling |= (point - _lastTap).manhattanLength() > slop;
        const QPoint way = touch->movement(*this).toPoint();
        fields.set("dx", way.x());
        fields.set("dy", way.y());
        if (_isScrolling) order("scroll", fields);
    } else if (touch->phase == TouchPhase::Ended && !_isScrolling) {
        order("tap", fields);
    }
}

void WebView::setEditing(bool isEditing) {
    // The view may be cleared or disposed of when there is no screen any more.
    if (!Screen::exists()) return;
    Screen& screen = Screen::current();
    const bool hasKeyboard = screen.keyboardClient().get() == this;
    if (!isEditing && hasKeyboard) screen.setKeyboardClient(nullptr);
    // The keyboard is taken only on the stage, and FOCUS_IN is sent only when the view did not
    // have the keyboard yet.
    if (!isEditing || hasKeyboard || !stage()) return;
    screen.setKeyboardClient(std::dynamic_pointer_cast<WebView>(shared_from_this()));
    dispatchEventWith(FOCUS_IN);
}

void WebView::onStageChanged(bool isOnStage) {
    Sprite::onStageChanged(isOnStage);
    // A view that leaves the stage gives the keyboard back, even if the page is still editing.
    if (!isOnStage) setEditing(false);
}

void WebView::focusLost() {
    dispatchEventWith(FOCUS_OUT);
}

bool WebView::keyPressed(const KeyEvent& key) {
    // Back and Escape are reported as not handled and never reach the page. Other keys count as
    // handled, even when no browser is there to get them.
    if (key.key == Qt::Key_Back || key.key == Qt::Key_Escape) return false;
    order("key", Value::object({{"key", key.key}, {"text", key.text}, {"shift", key.shift}}));
    return true;
}

void WebView::textCommitted(const QString& text) {
    order("text", Value::object({{"text", text}}));
}

/// Any field may be one for a password.
Qt::InputMethodHints WebView::inputHints() const {
    return Qt::ImhSensitiveData | Qt::ImhNoPredictiveText | Qt::ImhNoAutoUppercase;
}

}  // namespace rt
