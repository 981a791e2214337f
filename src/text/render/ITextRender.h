#pragma once

#include "runtime/display/Sprite.h"
#include "text/model/BlockManager.h"
#include "text/model/DefaultStyleFactory.h"
#include "text/render/Bars.h"
#include "text/render/SpriteRender.h"
#include "text/render/TextRenderEvent.h"
#include "text/render/TextView.h"

namespace text {

/// The base of all renderers: lays the blocks of one text out in a field and keeps displays at
/// their characters. Points and boxes are in its own coordinates, which are those of the
/// GTextFieldRender around it too.
///
/// The first update and "EVENT_READY" come with the first frame after init(), on the stage or off
/// it. Whoever changes blocks or their styles calls update().
class ITextRender : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<ITextRender>;
    using Width = std::optional<double>;

    /// With removeKeyEvent, a real keyboard does not type into it.
    void init(BlockManager::Ptr blockManager, const IStyleFactory& styleFactory = {},
              Width width = {}, bool removeKeyEvent = false);
    virtual void update() = 0;
    /// Gives every block's characters its style.
    virtual void updateAllTextFormat() { formatBlocks(); }
    /// Makes room for a picture before or after the block at that position, and keeps it there.
    virtual void addDisplayObject(const rt::DisplayObject::Ptr& display, int index,
                                  bool isAfter = false, bool scaleToFontSize = true,
                                  QPointF offset = {}) = 0;

    const BlockManager::Ptr& blockManager() const { return _blockManager; }
    const IStyleFactory& styleFactory() const { return _styleFactory; }
    const rt::NativeText& nativeText() const { return _field->text(); }
    double textWidth() const { return nativeText().textWidth(); }
    double textHeight() const { return nativeText().textHeight(); }
    /// The width of the field, at which lines break.
    double width() const override { return nativeText().width() * scaleX(); }
    void setWidth(double width) override { _field->edit().setWidth(width); }

    /// -1 where there is no character.
    int getIndexByPoint(QPointF point) const { return nativeText().characterAt(point); }
    /// The gap or input block there, or null.
    TextBlock::Ptr getBlockOfTargetPoint(QPointF point) const;
    /// The boxes of its characters. Throws "invalid block" for a stranger.
    std::vector<QRectF> characterBoxes(const TextBlock::Ptr& block) const;

    // For renderers that are typed into; the others do nothing.
    virtual void mockClick(QPointF) {}
    /// A character, "{del}", "{space}" or "{return}".
    virtual void keyDown(const QString&) {}
    virtual void focus() {}
    /// Whether it heeds its own taps and a real keyboard.
    virtual void setEnable(bool) {}
    virtual bool isShowCourser() const { return false; }
    virtual void setShowCourser(bool) {}
    /// Puts the cursor at the end of what is typed into the block.
    virtual void setLastBlock(const LimitInputTextBlock::Ptr&) {}
    /// The box of the character at the cursor.
    virtual std::optional<QRectF> lastFrame() const { return {}; }
    /// Around what is typed into the input block with that id, and the character after it.
    virtual std::optional<QRectF> getBlockBounds(int) const { return {}; }
    /// The field keeps this height, whatever its text needs.
    virtual void setTextHeight(double) {}

    /// Outlines the field and every character, from the next update on.
    void setDebug(bool isOn) { _isDebug = isOn; }
    void dispose() override;

protected:
    ITextRender();

    /// What init() leaves to each renderer; blocks, styles and width are known by now.
    virtual void setUp(Width width, bool removeKeyEvent) = 0;
    /// In every frame after "EVENT_READY".
    virtual void onFrame() {}
    /// Inside a GTextFieldRender, which places it and hands it the taps.
    bool isHosted() const { return _isHosted; }

    TextView& field() { return *_field; }
    SpriteRender& placer() { return _placer; }
    /// Writes the markup of all blocks into the field.
    void setBlocksAsText();
    void formatBlocks();
    virtual void formatBlock(TextBlock& block, int first);
    /// Formats characters of a block in a colour of their own, with a link that names the block.
    void formatLinked(const TextBlock& block, quint32 color, int begin, int end);
    /// The target of the link at the point, without "event:".
    QString linkAt(QPointF point) const;
    /// Places the displays, at the end of an update.
    void placeDisplays();

    /// The first character of the line in which the text goes on after the block.
    int getFirstCharAtBlock(const TextBlock::Ptr& block) const;
    /// Sets the room below that line. Answers the line's first character.
    int setLeadingAfter(const TextBlock::Ptr& block, double leading);
    void setLeading(int character, double leading);
    /// The size of one line of characters in the field's font.
    QSizeF measure(const QString& characters, const rt::TextFormat& format = {}) const;

    void scaleToFont(rt::DisplayObject& display) const;
    /// Inserts a blank that is spaced as wide as the display, and keeps the display on it.
    TextBlock::Ptr insertPlaceholder(const rt::DisplayObject::Ptr& display, int index, bool isAfter,
                                     QPointF offset);

private:
    friend class GTextFieldRender;

    void nextFrame();
    bool areBlocksInPlace() const;

    BlockManager::Ptr _blockManager = std::make_shared<BlockManager>();
    IStyleFactory _styleFactory;
    std::shared_ptr<TextView> _field = std::make_shared<TextView>();
    std::shared_ptr<Bars> _outlines = std::make_shared<Bars>();
    SpriteRender _placer;
    bool _isReady = false;
    bool _isHosted = false;
    bool _isDebug = false;
};

/// Whether the object is on a stage and neither it nor anything around it is hidden.
bool isShown(const rt::DisplayObject& object);

}  // namespace text
