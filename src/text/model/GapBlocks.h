#pragma once

#include "text/model/TextBlock.h"

#include <QPointF>
#include <QSizeF>

namespace text {

/// A gap that is filled by choosing. Its characters only take room.
class ParagraphBlock : public EmptyBlock {
public:
    using Ptr = std::shared_ptr<ParagraphBlock>;

    static constexpr char16_t SYMBOL = u'x';
    /// The width of one symbol, as the last paragraph renderer measured it.
    static inline int ONE_SYMBOL_SIZE = 10;

    /// It begins with the text "www".
    explicit ParagraphBlock(TextStyle style = {}) : ParagraphBlock(std::move(style), "www") {}

    QString characters() const override;
    /// Gives it back the text that it began with.
    void clear() { setText(_defaultEmptyString); }

    /// As a renderer measured it.
    QSizeF size() const { return _size; }
    void setSize(QSizeF size) { _size = size; }

protected:
    ParagraphBlock(TextStyle style, const QString& emptyText)
        : EmptyBlock(emptyText, std::move(style)), _defaultEmptyString(emptyText) {}

    bool takesMarkup() const override { return false; }

private:
    QString _defaultEmptyString;
    QSizeF _size{0, 0};
};

/// A gap as wide as its text, which no line break parts.
class ClozeBlock : public ParagraphBlock {
public:
    using Ptr = std::shared_ptr<ClozeBlock>;
    using ParagraphBlock::ParagraphBlock;

    QString characters() const override;

    /// Its x is further room after the text.
    QPointF extraSize;
};

/// A blank that shows the word that was put into it.
class ReadAndMatchBlock : public ParagraphBlock {
public:
    using Ptr = std::shared_ptr<ReadAndMatchBlock>;

    explicit ReadAndMatchBlock(QString correct = {}, TextStyle style = {})
        : ParagraphBlock(std::move(style)), correct(std::move(correct)) {}

    QString characters() const override { return isEmpty ? "#####" : text(); }

    QString correct;
    bool isEmpty = true;
};

}  // namespace text
