#pragma once

#include "praxo/reading/ReadingStyle.h"
#include "text/parser/Parser.h"
#include "text/render/GTextFieldRender.h"
#include "text/render/MatchRender.h"

namespace praxo::reading {

/// A text with blanks, which are numbered through all of it. It is cut into two renders, so that a
/// change lays out only half of a long text.
class BlankText : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<BlankText>;
    static constexpr int CUT_NUM = 2;
    static constexpr int NONE = -1;

    /// The pieces follow each other with nothing between them.
    BlankText(const QStringList& pieces, text::IParser&& parser,
              const text::DefaultStyleFactory& style, double width);

    int count() const { return int(_blanks.size()); }
    const text::ReadAndMatchBlock& blank(int number) const { return *at(number).block; }
    /// Of its characters, in the coordinates of this text.
    std::vector<QRectF> boxesOf(int number) const;
    /// At a point of the stage.
    int blankAt(QPointF global) const;

    void fill(int number, const QString& word);
    void empty(int number);
    /// Makes room for the view under the line of the blank.
    void hang(int number, const rt::DisplayObject::Ptr& view);
    void takeDown(int number, const rt::DisplayObject::Ptr& view);
    /// That blank alone, until the text changes.
    void highlight(int number);

    /// The word turns blue, and the tick follows it.
    void showRight(int number, const rt::DisplayObject::Ptr& tick);
    /// The word turns grey, and the key follows it in blue.
    void showKey(int number, const QString& key);

private:
    struct Part {
        text::GTextFieldRender::Ptr view;
        std::shared_ptr<text::MatchRender> render;
    };
    struct Blank : Part {
        text::ReadAndMatchBlock::Ptr block;
    };

    const Blank& at(int number) const { return _blanks.at(size_t(number)); }
    void addPart(const text::IParser& parser, double width);
    void stack();

    text::TextStyle _normal;
    std::vector<Part> _parts;
    std::vector<Blank> _blanks;
    int _highlighted = NONE;
};

}  // namespace praxo::reading
