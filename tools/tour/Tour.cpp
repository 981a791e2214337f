#include "Tour.h"

#include "runtime/base/Error.h"
#include "runtime/controls/Button.h"

#include <QCoreApplication>
#include <QElapsedTimer>

#include <cstdio>

using rt::DisplayObject;
using rt::Screen;
using rt::Sprite;

namespace {

bool goesBy(const DisplayObject& object, const QString& name) {
    const auto* button = dynamic_cast<const rt::Button*>(&object);
    return object.name() == name || (button && button->caption() == name);
}

DisplayObject::Ptr findIn(const Sprite& sprite, const QString& name) {
    const auto& children = sprite.children();
    for (auto it = children.rbegin(); it != children.rend(); ++it) {
        const DisplayObject::Ptr& child = *it;
        if (!child->visible() || child->alpha() == 0) continue;
        if (goesBy(*child, name)) return child;
        if (const auto* inner = dynamic_cast<const Sprite*>(child.get()))
            if (DisplayObject::Ptr found = findIn(*inner, name)) return found;
    }
    return nullptr;
}

}  // namespace

DisplayObject::Ptr findVisible(const QString& name) {
    if (DisplayObject::Ptr found = findIn(*Screen::current().nativeStage(), name)) return found;
    return findIn(*Screen::current().stage(), name);
}

Tour::Tour(QString folder, QStringList wanted)
    : _folder(std::move(folder)), _wanted(std::move(wanted)) {}

bool Tour::goesOn() const {
    return _wanted.isEmpty() ||
           std::any_of(_wanted.begin(), _wanted.end(),
                       [&](const QString& name) { return !_saved.contains(name); });
}

void Tour::save(const QString& name) {
    if (isWanted(name)) rest(600);
    saveAtOnce(name);
}

void Tour::saveAtOnce(const QString& name) {
    if (!isWanted(name)) return;
    const QString path = _folder + "/" + name + ".png";
    if (!Screen::current().snapshot().save(path)) throw rt::Error("cannot write " + path);
    std::printf("%s\n", qPrintable(path));
    _saved += name;
}

void Tour::rest(int ms) {
    QElapsedTimer timer;
    timer.start();
    while (timer.elapsed() < ms)
        QCoreApplication::processEvents(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents, 20);
}

void Tour::waitUntil(const QString& what, const std::function<bool()>& condition, int seconds) {
    QElapsedTimer timer;
    timer.start();
    while (!condition()) {
        if (timer.elapsed() > seconds * 1000) throw rt::Error("this did not happen: " + what);
        rest(20);
    }
}

DisplayObject::Ptr Tour::waitFor(const QString& name, int seconds) {
    waitUntil(
        "'" + name + "' shows", [&] { return bool(findVisible(name)); }, seconds);
    return findVisible(name);
}

void Tour::waitUntilGone(const QString& name, int seconds) {
    waitUntil(
        "'" + name + "' goes", [&] { return !findVisible(name); }, seconds);
}

void Tour::tap(const QString& name) {
    tap(*waitFor(name));
}

void Tour::tap(const DisplayObject& object) {
    Screen& screen = Screen::current();
    const QPointF middle = object.getBounds(object.base()).center() * object.pixelScale();
    screen.touch(0, rt::TouchPhase::Began, middle);
    rest(80);
    screen.touch(0, rt::TouchPhase::Ended, middle);
    rest(40);
}

void Tour::swipe() {
    Screen& screen = Screen::current();
    const QPointF start(screen.pixels().width() * 0.3, screen.pixels().height() * 0.5);
    const QPointF way(screen.pixels().width() * 0.4, 0);
    screen.touch(0, rt::TouchPhase::Began, start);
    for (int step = 1; step <= 10; ++step) {
        rest(20);
        screen.touch(0, rt::TouchPhase::Moved, start + way * step / 10);
    }
    screen.touch(0, rt::TouchPhase::Ended, start + way);
    rest(40);
}

void Tour::type(const QString& text) {
    for (const QChar& character : text)
        Screen::current().key(rt::events::KEY_DOWN, character.toUpper().unicode(), character);
    rest(40);
}
