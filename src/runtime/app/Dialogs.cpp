/*
 * Shows alerts, the waiting dialog and toasts, at most one of each kind at a time. The show
 * functions make a new notice and give it to replace(), which closes the former one of that type,
 * remembers the new one in present() and opens it. openOne() is how the other functions find what
 * is still on the screen. By rank a toast lies over an alert, and an alert over the waiting
 * dialog.
 */
#include "runtime/app/Dialogs.h"

#include "runtime/app/Dialog.h"
#include "runtime/app/DialogParts.h"
#include "runtime/base/Clock.h"
#include "runtime/display/Screen.h"

#include <numbers>

namespace rt::dialogs {

namespace {

class Alert : public Dialog {
public:
    Alert(QString title, QString text, QStringList captions, std::function<void(int)> pressed,
          bool isCancelable)
        : _title(std::move(title)),
          _text(std::move(text)),
          _captions(std::move(captions)),
          _pressed(std::move(pressed)) {
        // Without this listener the back key does nothing, since Dialog prevents all keys.
        if (!isCancelable) return;
        Screen::current().nativeStage()->on(events::KEY_DOWN, _life, [this](const KeyEvent& event) {
            if (event.key == Qt::Key_Back) press(dismissed);
        });
    }

protected:
    int rank() const override { return 2; }

    void build() override { buildPanel(_title, _text, makeButtons(), false); }

private:
    Sprite::Ptr makeButtons() {
        // All buttons get the width of the widest caption, at least 180 units. With an inner width
        // of 520, two such buttons need 2 * 180 + 26 = 386 and stand in a row; three need 592 and
        // are stacked.
        double width = units(180);
        for (const QString& caption : _captions)
            width = std::max(width, captionWidth(caption) + units(48));
        const auto count = double(_captions.size());
        const bool fitsRow = count * width + (count - 1) * units(gap) <= innerWidth();
        const QSizeF size(std::min(width, innerWidth()), units(66));

        auto row = std::make_shared<Sprite>();
        for (int i = 0; i < int(_captions.size()); ++i) {
            // The last button gets the main colours.
            const bool isLast = i == int(_captions.size()) - 1;
            const auto button =
                makeButton(_captions[i], size, isLast ? ButtonKind::Main : ButtonKind::Other);
            button->setName(_captions[i]);
            if (fitsRow)
                button->setX(i * (size.width() + units(gap)));
            else
                button->setY(i * (size.height() + units(12)));
            button->on(events::TRIGGERED, _life, [this, i] { press(i); });
            row->addChild(button);
        }
        return row;
    }

    void press(int button) {
        // Taken out first because close() can destroy the alert; after it no member may be used.
        // As the alert is closed by then, the callback can show another one.
        const auto pressed = std::move(_pressed);
        close();
        if (pressed) pressed(button);
    }

    QString _title;
    QString _text;
    QStringList _captions;
    std::function<void(int)> _pressed;
};

/// A ring of dots that turns by one dot at a time.
class Spinner : public Sprite {
public:
    Spinner() {
        constexpr int dots = 8;
        constexpr double step = 2 * std::numbers::pi / dots;
        auto ring = std::make_shared<Shape>();
        for (int i = 0; i < dots; ++i) {
            const QPointF middle(std::cos(i * step) * units(24), std::sin(i * step) * units(24));
            // Size and opacity grow around the ring, from 3.5 units and 31 for the first dot to 7
            // units and 255 for the last, which looks like a tail.
            const double share = double(i + 1) / dots;
            ring->drawCircle(middle, units(3 + 4 * share),
                             QColor(0x4F, 0xB3, 0xE3, int(255 * share)));
        }
        ring->setPosition(units(32), units(32));
        addChild(ring);
        // A step is an eighth of a turn, so each dot lands where its neighbour was.
        clock().every(100, _life, [ring] { ring->setRotation(ring->rotation() + step); });
    }

    // Fixed, so that the turning ring does not change the layout. The largest dot reaches 24 + 7 =
    // 31 units from the middle and stays inside the 64.
    double width() const override { return units(64); }
    double height() const override { return units(64); }
};

class Waiting : public Dialog {
public:
    Waiting(QString title, QString text) : _title(std::move(title)), _text(std::move(text)) {}

    void setText(const QString& text) {
        _text = text;
        // The panel depends on the height of the text, so all of it is built again, with a new
        // spinner.
        rebuild();
    }

protected:
    int rank() const override { return 1; }

    void build() override { buildPanel(_title, _text, std::make_shared<Spinner>(), true); }

private:
    QString _title;
    QString _text;
};

class Toast : public Notice {
public:
    Toast(QString text, qint64 duration, ToastPlace place) : _text(std::move(text)), _place(place) {
        // Touches go through to what lies below.
        setTouchable(false);
        clock().after(duration, _life, [this] { close(); });
    }

protected:
    int rank() const override { return 3; }

    void build() override {
        const double widest = std::min(units(640), screenWidth() * 0.8);
        const auto text = makeText(_text, widest, 24, true, 0xFFFFFF);
        // The pill follows the widest line, while the field keeps the full width at which it
        // wraps.
        const QSizeF size(text->textBounds().width() + units(64), text->height() + units(28));
        addChild(makePill(size));
        // Negative when the field is wider than the pill: 600 in a pill of 164 gives -218, and
        // both have the same middle.
        text->setPosition((size.width() - text->width()) / 2, units(14));
        addChild(text);
        setPosition((screenWidth() - size.width()) / 2, top(size.height()));
    }

private:
    double top(double height) const {
        const double margin = units(72);
        if (_place == ToastPlace::Top) return margin;
        // On a screen 768 units high, a toast of 60 leaves 708: its top is at 354 in the center
        // and at 636 at the bottom.
        const double space = screenHeight() - height;
        return _place == ToastPlace::Center ? space / 2 : space - margin;
    }

    QString _text;
    ToastPlace _place;
};

/// What is open now. The stage holds it, so nothing is left when the screen ends.
template <class T>
std::weak_ptr<T>& present() {
    static std::weak_ptr<T> instance;
    return instance;
}

template <class T>
std::shared_ptr<T> openOne() {
    const std::shared_ptr<T> notice = present<T>().lock();
    // A closed notice can still be held by somebody for a moment, so a live pointer alone does not
    // mean that it is open.
    return notice && !notice->isDisposed() ? notice : nullptr;
}

template <class T>
void replace(const std::shared_ptr<T>& next) {
    // The former one goes without its callback being called. A null next only closes, as
    // closeWaiting() needs it.
    if (const auto former = openOne<T>()) former->close();
    present<T>() = next;
    if (next) next->open();
}

}  // namespace

void showAlert(const QString& title, const QString& text, const QStringList& buttons,
               std::function<void(int)> pressed, bool isCancelable) {
    replace(std::make_shared<Alert>(title, text, buttons, std::move(pressed), isCancelable));
}

bool isAlertOpen() {
    return bool(openOne<Alert>());
}

void showToast(const QString& text, bool isLong, ToastPlace place) {
    // An empty text also leaves an open toast alone.
    if (!text.isEmpty()) replace(std::make_shared<Toast>(text, isLong ? 3500 : 2000, place));
}

void showWaiting(const QString& title, const QString& text) {
    replace(std::make_shared<Waiting>(title, text));
}

void updateWaiting(const QString& text) {
    if (const auto waiting = openOne<Waiting>()) waiting->setText(text);
}

void closeWaiting() {
    replace<Waiting>(nullptr);
}

}  // namespace rt::dialogs
