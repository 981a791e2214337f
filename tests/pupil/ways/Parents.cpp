/*
 * Takes the pupil through the parents' login on a web page. turnToParents passes the gate,
 * openAuthorizePage waits for a finished page, and authorize fills it in by tapping at fixed
 * shares of the view, since the page's fields are no display objects. Waits on the page run in
 * real time through waitInRealTime.
 */
#include "pupil/ways/Parents.h"

#include "pupil/ways/Lobby.h"
#include "runtime/web/WebView.h"

namespace ways {

namespace {

// On the school's pages
constexpr QPointF phoneField(0.5, 0.35);
constexpr QPointF passwordField(0.5, 0.51);
constexpr QPointF agreeButton(0.5, 0.72);

/// The first pictures of a page have only its background.
bool showsAnything(const QImage& picture) {
    // The copy is filled with the colour of the top left pixel, and any difference means that
    // something is drawn. Filling leaves the original untouched. A null picture equals its copy
    // and so shows nothing.
    QImage plain = picture;
    if (!plain.isNull()) plain.fill(picture.pixelColor(0, 0));
    return plain != picture;
}

/// A page does not say when it has done with a tap, so she waits in real time.
void waitInRealTime(Pupil& pupil, const QString& what, const std::function<bool()>& condition) {
    // The errand has to live as long as the wait, so it needs a name; a temporary would end at
    // once.
    const rt::Errand page(what, rt::Errand::Kind::Alongside);
    pupil.waitUntil(what, condition);
}

}  // namespace

void turnToParents(Pupil& pupil) {
    pupil.tap("btnParentLogin");
    passParentGate(pupil);
    pupil.waitToTouch("btnQQLogin");
}

void openAuthorizePage(Pupil& pupil, const QString& button) {
    pupil.tap(button);
    waitForWebPage(pupil, "/authorize");
}

void waitForWebPage(Pupil& pupil, const QString& address) {
    const auto view = pupil.waitFor<rt::WebView>();
    waitInRealTime(pupil, "the page " + address, [&] {
        // The address alone is not enough: it can be right while the page still loads or has drawn
        // just its background.
        return view->location().contains(address) && !view->isLoading() &&
               showsAnything(view->picture());
    });
}

void tapWebPage(Pupil& pupil, QPointF share) {
    const QRectF area = pupil.areaOf("webView");
    // With a view of 800 by 600 at (100, 50), the share (0.5, 0.35) becomes the point (500, 260).
    pupil.tap(area.topLeft() + QPointF(area.width() * share.x(), area.height() * share.y()));
}

void authorize(Pupil& pupil, const QString& phone) {
    tapWebPage(pupil, phoneField);
    // Typing needs a keyboard client, and the page takes a while to turn the tap into a focused
    // field.
    waitInRealTime(pupil, "the keyboard",
                   [] { return bool(rt::Screen::current().keyboardClient()); });
    pupil.type(phone);
    tapWebPage(pupil, passwordField);
    pupil.type(PARENT_PASSWORD);
    pupil.look("parents-authorize-filled");
    tapWebPage(pupil, agreeButton);
    waitInRealTime(pupil, "the way back", [&] { return !pupil.sees("webView"); });
}

}  // namespace ways
