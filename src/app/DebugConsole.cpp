/*
 * Collects log records as lines and shows the latest in an overlay on the native stage. The lines
 * gather while it is hidden too, so opening it shows what came before.
 */
#include "app/DebugConsole.h"

#include "runtime/display/Image.h"
#include "runtime/display/Touch.h"
#include "runtime/text/TextField.h"

namespace {

constexpr int lineCount = 30;

}  // namespace

DebugConsole::DebugConsole(rt::Screen& screen) : _screen(screen) {
    _target = rt::Logger::addTarget([this](const rt::LogRecord& record) { add(record); });
    screen.nativeStage()->on(rt::events::KEY_DOWN, _life, [this](const rt::Event& event) {
        if (dynamic_cast<const rt::KeyEvent&>(event).key == Qt::Key_F12) toggle();
    });
}

DebugConsole::~DebugConsole() {
    // The target holds a bare pointer to this console and must not outlive it.
    rt::Logger::removeTarget(_target);
    if (_view) toggle();
}

void DebugConsole::add(const rt::LogRecord& record) {
    _lines += (record.logger + ": " + record.message).split('\n');
    // A message may bring several lines; if they make 35, the oldest 5 go.
    if (_lines.size() > lineCount) _lines.remove(0, _lines.size() - lineCount);
    if (_text) _text->setText(_lines.join('\n'));
}

void DebugConsole::toggle() {
    if (_view) {
        _view->removeFromParent(true);
        _view = nullptr;
        _text = nullptr;
        return;
    }
    const QSize size = _screen.pixels();
    const auto shade = std::make_shared<rt::Quad>(size.width(), size.height(), 0);
    shade->setAlpha(0.8);
    // At a height of 1080 the letters measure 21.6, so 30 lines fill about 60 percent and leave
    // room for spacing and wrapped lines.
    _text = std::make_shared<rt::TextField>(size.width(), size.height(), _lines.join('\n'), "Arial",
                                            size.height() * 0.6 / lineCount, 0xFFFFFF);
    _text->setHAlign("left");
    _text->setVAlign("bottom");
    _view = std::make_shared<rt::Sprite>();
    // Lets touches through to the app below.
    _view->setTouchable(false);
    _view->addChild(shade);
    _view->addChild(_text);
    _screen.nativeStage()->addChild(_view);
}
