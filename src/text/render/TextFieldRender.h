#pragma once

#include "runtime/display/Touch.h"
#include "text/render/ITextRender.h"
#include "text/render/TextShapeRender.h"

namespace text {

/// A text that is typed into. One input block has the focus, at first the first; taps and keys move
/// it. However many updates a frame has, one "EVENT_VIEW_CHANGE" follows in the next.
class TextFieldRender : public ITextRender {
public:
    void update() override;
    void updateAllTextFormat() override;
    /// The first half of an update: markup, formats and the height of the field.
    virtual void updateText();
    /// Puts the cursor at the caret of the block, unless that is locked.
    void updateFocus(const LimitInputTextBlock::Ptr& block);
    void updateTextFormat(const rt::TextFormat& format, int begin, int end);
    /// For the whole text, and for what the styles of its blocks leave open.
    void setDefaultTextFormat(const rt::TextFormat& format);
    /// Gives every block that colour.
    void setMarked(quint32 color);
    void setTextHeight(double height) override;
    int numline() const { return nativeText().numLines(); }
    /// Without scaling, the lines around the picture move apart for it.
    void addDisplayObject(const rt::DisplayObject::Ptr& display, int index, bool isAfter = false,
                          bool scaleToFontSize = true, QPointF offset = {}) override;

    void mockClick(QPointF point) override;
    void keyDown(const QString& key) override;
    /// Of several texts, a real keyboard types into the one that asked last.
    void focus() override;
    void setEnable(bool isEnabled) override { _isEnabled = isEnabled; }

    const LimitInputTextBlock::Ptr& lastBlock() const { return _lastBlock; }
    void setLastBlock(const LimitInputTextBlock::Ptr& block) override;
    std::optional<QRectF> lastFrame() const override { return _lastFrame; }
    /// Throws "invalid block" unless the id is that of an input block.
    std::optional<QRectF> getBlockBounds(int blockId) const override;
    bool isShowCourser() const override { return _decorations->showCourser(); }
    void setShowCourser(bool isShown) override { _decorations->setShowCourser(isShown); }
    const TextShapeRender& decorations() const { return *_decorations; }
    void dispose() override;

protected:
    void setUp(Width width, bool removeKeyEvent) override;
    void onFrame() override;
    void formatBlock(TextBlock& block, int first) override;
    /// A key of a real keyboard.
    virtual void onKeyDown(const rt::KeyEvent& event);
    void updateTextHeight();
    /// How many lines the text had at first.
    int defaultMaxLine() const { return _defaultMaxLine; }

private:
    enum class Reach { SameGroup, AnyGroup };

    bool canType() const { return _lastBlock && !_lastBlock->isLock; }
    bool heedsKeyboard() const;
    void onStageKey(rt::KeyEvent& event);
    void onTouch(const rt::TouchEvent& event);
    void edit(const QString& key);
    void typeSpace();
    void moveCaret(int step);
    void focusNext(Reach reach);
    void focusPrevious(Reach reach);
    void makeRoomForPictures();

    std::shared_ptr<TextShapeRender> _decorations;
    LimitInputTextBlock::Ptr _lastBlock;
    std::optional<QRectF> _lastFrame;
    std::optional<double> _fixedHeight;
    TextBlock::List _tallPlaceholders;
    int _defaultMaxLine = 0;
    bool _isEnabled = true;
    bool _hasChanged = false;
};

/// The answer areas of a subjective essay.
class SubjectiveEssayRender : public TextFieldRender {
public:
    /// Leaves the field tighter than an update does.
    void updateText() override;
};

}  // namespace text
