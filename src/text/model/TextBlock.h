#pragma once

#include "text/model/TextStyle.h"

#include <QString>

#include <any>
#include <memory>
#include <vector>

namespace text {

class TextGroup;

/// What can be read of every block.
class IBlock {
public:
    virtual ~IBlock() = default;
    virtual const QString& text() const = 0;
    /// The text, or what a field shows, placeholders included.
    virtual QString output() const = 0;
    virtual int id() const = 0;
    /// How many characters it takes in the laid-out text. All offsets are sums of these.
    virtual int expectCharNum() const = 0;
};

/// A run of characters in one style. As it is: plain or marked-up text, or a given part of an
/// answer.
class TextBlock : public IBlock {
public:
    using Ptr = std::shared_ptr<TextBlock>;
    using List = std::vector<Ptr>;

    explicit TextBlock(QString text = {}, TextStyle style = {});
    TextBlock(const TextBlock&) = delete;

    /// Of an input block, the expected answer.
    const QString& text() const override { return _text; }
    virtual void setText(const QString& text) { _text = text; }
    QString output() const override { return _text; }
    int id() const override { return _id; }
    int expectCharNum() const override;

    /// What stands for it in the laid-out text.
    virtual QString characters() const { return _text; }
    /// Its markup, or else its characters, escaped.
    QString html() const;
    /// Markup that is drawn in place of the text, and reads as that text. Gaps and input blocks
    /// ignore it.
    void setHtml(const QString& html);
    bool hasMarkup() const { return takesMarkup() && !_html.isEmpty(); }

    /// What it adds to the typed text of its group.
    virtual QString realInput() const { return _text; }
    virtual bool isInputMatch() const { return true; }
    /// The input of an input block, the text of any other.
    virtual void setFinalInput(const QString& answer, bool changeCharNum = true);
    virtual void trim() {}

    /// Whether it is of this very class: neither gap, input nor anchor.
    bool isPlain() const;
    /// Null once neither a parser nor a BlockManager holds the group.
    std::shared_ptr<TextGroup> group() const { return _group.lock(); }
    /// A copy with a new id and a default style, in a copy of the group.
    Ptr clone() const;

    TextStyle style;
    /// Free for callers.
    std::any cusData;

protected:
    virtual bool takesMarkup() const { return true; }
    virtual Ptr copy() const;

private:
    friend class TextGroup;

    int _id;
    QString _text;
    QString _html;
    int _pNum = 0;  // ends of paragraphs that began in an earlier block
    std::weak_ptr<TextGroup> _group;
};

/// One character of room, such as keeps the place of a picture.
class EmptyBlock : public TextBlock {
public:
    explicit EmptyBlock(QString text = " ", TextStyle style = {})
        : TextBlock(std::move(text), std::move(style)) {}
};

/// A named place without characters, after which a caller puts a picture or a button.
class TagBlock : public TextBlock {
public:
    using TextBlock::TextBlock;

    QString tag;
};

/// A word of a read-and-match text that belongs in none of its blanks.
class ReadAndMatchErrorBlock : public TextBlock {
public:
    using TextBlock::TextBlock;
};

}  // namespace text
