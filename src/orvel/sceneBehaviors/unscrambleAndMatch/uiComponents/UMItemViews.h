#pragma once

#include "orvel/sceneBehaviors/matching/uiComponents/MatchSentenceItemView.h"
#include "orvel/sceneBehaviors/matching/uiComponents/PictureItemView.h"

namespace orvel::unscrambleAndMatch {

/// The stem's text without its first pair of brackets.
QString sentenceOf(const QuestionVO& question);
QSizeF pictureSizeIn(double rowHeight);

/// The left end of a line.
class UMSentenceItemView : public matching::MatchSentenceItemView {
public:
    /// After init().
    void fitRow(double height);

protected:
    QString textOf(const QuestionVO& question) const override { return sentenceOf(question); }
};

/// The right end.
class UMImgItemView : public matching::PictureItemView {
public:
    /// After init().
    void fitRow(double height);
};

}  // namespace orvel::unscrambleAndMatch
