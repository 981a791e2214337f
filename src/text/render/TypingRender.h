#pragma once

#include "text/render/TextFieldRender.h"

namespace text {

/// An answer on one line. When that is full it takes no more keys or, if it is adaptive, its font
/// shrinks.
class TypingRender : public TextFieldRender {
public:
    void keyDown(const QString& key) override;
    void updateAllTextFormat() override;

    /// Without a width, that of the field.
    void setMaxWidth(Width width);
    void setAdaptive(bool isAdaptive) { _isAdaptive = isAdaptive; }
    int currentSize() const { return _isAdaptive ? _sizeFitWidth : _defaultFontSize; }

    /// Where an adaptive text ends below, unless a GTextFieldRender places it.
    double adaptiveY = 0;

protected:
    void setUp(Width width, bool removeKeyEvent) override;
    void onKeyDown(const rt::KeyEvent& event) override;

private:
    /// Centres the letters in slots of one width, so that the line stands still as it fills.
    void evenSlots(int fontSize);
    void withinWidth(bool deletes, const std::function<void()>& type);
    bool isTooWide() const { return textWidth() > _maxWidth; }
    /// Finds and shows the largest of these sizes that fits, or else the least.
    void textSizeFitWidth(int least, int most);

    int _defaultFontSize = 32;
    int _sizeFitWidth = 32;
    double _maxWidth = 0;
    bool _isAdaptive = false;
};

}  // namespace text
