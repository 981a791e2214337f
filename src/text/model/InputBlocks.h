#pragma once

#include "text/model/TextBlock.h"

namespace text {

/// A field with as many letter slots as its answer has characters, and the base of all that can be
/// typed into. Whoever types looks at the lock; the block itself does not.
class LimitInputTextBlock : public TextBlock {
public:
    using Ptr = std::shared_ptr<LimitInputTextBlock>;

    static constexpr char16_t SYMBOL = u'#';
    /// Why the caret may leave: something was typed or deleted, or an arrow key moved it.
    enum Mode { MODE_EDIT, MODE_MOVE };

    explicit LimitInputTextBlock(const QString& answer = {}, TextStyle style = {});

    void setText(const QString& text) override;
    /// The input, and a symbol for each place that is still free.
    QString characters() const override;
    QString output() const override { return characters(); }
    QString realInput() const override { return _input; }
    virtual QString finalInput() const { return _input; }
    virtual bool isFinished() const { return _input.size() >= _limitCharNum; }
    bool isInputMatch() const override;
    void setFinalInput(const QString& answer, bool changeCharNum = true) override;
    void trim() override { _input = _input.trimmed(); }

    /// Types at the caret, as much as there are free slots for.
    virtual void append(const QString& typed);
    void delOneCharAtFocus();
    void clearInput();

    /// The caret's place in the input. A move takes it one beyond either end, until needJumpToNext
    /// or needJumpToPre has been asked.
    int focusIndex() const { return _focusIndex; }
    void forwardFocus();
    void backwardFocus();
    void updateFocusIndex(int index);
    /// Puts the caret at the end of the input.
    void makeFocusCorrect() { _focusIndex = int(_input.size()); }
    bool needJumpToNext(Mode mode, bool changeIndex = true);
    bool needJumpToPre(Mode mode, bool changeIndex = true);

    bool isLock = false;

protected:
    bool takesMarkup() const override { return false; }
    TextBlock::Ptr copy() const override;
    /// Gives the block this one's input, caret and lock.
    TextBlock::Ptr filledAlike(const Ptr& block) const;
    virtual bool isFull() const { return isFinished(); }
    void insert(const QString& typed);
    /// The focus index inside the input, which trimming may have shortened.
    int caret() const;

private:
    QString _input;
    int _limitCharNum;
    int _focusIndex = 0;
};

/// A field that takes any number of characters.
class UnLimitInputTextBlock : public LimitInputTextBlock {
public:
    /// An empty field is five characters wide, or one.
    enum HintStyle { MULTI, SIGNAL };

    explicit UnLimitInputTextBlock(const QString& answer = {}, TextStyle style = {},
                                   HintStyle hintStyle = MULTI)
        : LimitInputTextBlock(answer, std::move(style)), _hintStyle(hintStyle) {}

    HintStyle hintStyle() const { return _hintStyle; }
    QString characters() const override;
    /// The input, with its placeholders unless it is locked.
    QString finalInput() const override;
    bool isFinished() const override { return !realInput().isEmpty(); }
    /// No blank follows a blank.
    void append(const QString& typed) override;

protected:
    TextBlock::Ptr copy() const override;
    bool isFull() const override { return false; }
    virtual int numPlaceholders() const { return _hintStyle == SIGNAL ? 1 : 5; }

private:
    HintStyle _hintStyle;
};

/// An area for an answer in the pupil's own words.
class SubjectiveInputTextBlock : public UnLimitInputTextBlock {
public:
    enum Type { SHORT, LONG };
    using UnLimitInputTextBlock::UnLimitInputTextBlock;

    Type type = SHORT;

protected:
    int numPlaceholders() const override { return type == LONG ? 15 : 3; }
};

}  // namespace text
