#include "app/DebugConsole.h"

#include "runtime/display/Touch.h"

namespace {

constexpr int lineCount = 30;

}  // namespace

DebugConsole::DebugConsole(rt::Screen& screen) : _screen(screen) {
    _target = rt::Logger::addTarget([this](const rt::LogRecord& record) { add(record); });
    screen.nativeStage()->on(rt::events::KEY_DOWN, _life, [this](rt::Event& event) {
        if (dynamic_cast<const rt::KeyEvent&>(event).key == Qt::Key_F12) toggle();
    });
}

DebugConsole::~DebugConsole() {
    rt::Logger::removeTarget(_target);
    if (_text) toggle();
}

void DebugConsole::add(const rt::LogRecord& record) {
    _lines += record.logger + ": " + record.message;
    if (_lines.size() > lineCount) _lines.removeFirst();
    if (_text) _text->setText(_lines.join('\n'));
}

void DebugConsole::toggle() {
    if (_text) {
        _text->removeFromParent(true);
        _text = nullptr;
        return;
    }
    const QSize size = _screen.pixels();
    _text = std::make_shared<rt::TextField>(size.width(), size.height(), _lines.join('\n'),
                                            "monospace", size.height() / 2.0 / lineCount, 0xC02080);
    _text->setHAlign("left");
    _text->setVAlign("bottom");
    _text->setTouchable(false);
    _screen.nativeStage()->addChild(_text);
}
