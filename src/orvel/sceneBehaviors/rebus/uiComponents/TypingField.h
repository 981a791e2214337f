#pragma once

#include "text/render/GTextFieldRender.h"

namespace orvel::rebus {

/// A sentence whose gap is typed into, with the on-screen keyboard or a real one. Sends "change"
/// when the answer may have changed.
class TypingField : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<TypingField>;

    /// "<=>" is the gap.
    explicit TypingField(const QString& markup);

    /// It raises the keyboard and heeds keys only while it is open.
    void open();
    void close();

    bool isFinished() const { return _blocks->isFinished(); }
    QString input() const;
    /// Around the input; nothing when that runs over several lines.
    std::optional<QRectF> inputBounds() const;

    void dispose() override;

private:
    void onKey(const QString& token);
    void onFocusChange();
    void setTyping(bool isTyping);

    text::BlockManager::Ptr _blocks;
    text::GTextFieldRender::Ptr _text = std::make_shared<text::GTextFieldRender>();
    bool mIsTyping = false;
    std::optional<rt::Lifetime> _open;
};

}  // namespace orvel::rebus
