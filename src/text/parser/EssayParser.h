#pragma once

#include "text/parser/Parser.h"

namespace text {

/// A text with fields to type into: "___" has letter slots, "<_>" takes free input, "<?>" free
/// input word by word. "$@name$@" is a tag. In an answer, "[words]" and the "b" of "b|ird" are
/// given.
class EssayParser : public Parser {
public:
    EssayParser();

    /// Builds the fields. Throws "data not match" unless there is one entry for each.
    void injectExtraData(const Answers& answers) override;

protected:
    using HintStyle = UnLimitInputTextBlock::HintStyle;
    struct Flags {
        QRegularExpression markers, letterSlots, freeInput;
    };
    explicit EssayParser(Flags flags) : _flags(std::move(flags)) {}

    QStringList cut(const QString& text) const override;
    TextGroup::Ptr createGroup(const QString& segment) const override;
    /// How wide the empty free inputs of the answer are.
    virtual HintStyle hintStyleOf(const QString& answer) const;

private:
    TextGroup::Ptr waitingField(TextGroup::Type type) const;
    void parseToBlock(TextGroup& field, const QString& answer, int index) const;

    Flags _flags;
};

/// The answer line of a typing exercise.
class TypingParser : public EssayParser {
public:
    TypingParser();

    /// A parser that holds the one field of the exercise, which accepts every component. The
    /// module, the question and the hint decide whether it has letter slots.
    static TypingParser getTypingParser(const QString& module, const QString& question,
                                        const QStringList& components, bool hint = false,
                                        const IStyleFactory& styleFactory = {});

protected:
    TextGroup::Ptr getGroup() const override { return std::make_shared<TypingTextGroup>(); }
    HintStyle hintStyleOf(const QString& answer) const override;
};

}  // namespace text
