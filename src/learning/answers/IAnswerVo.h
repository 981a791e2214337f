#pragma once

#include "learning/answers/AnswerCell.h"

#include <QString>
#include <QStringList>

#include <optional>
#include <variant>
#include <vector>

// What the exercise types hand to their answer records.

namespace learning {

struct Cloze {
    static constexpr auto NAME = "Cloze";
    int id;   // position among the questions
    int ans;  // position of the chosen option; negative: none
};

struct ImageReorderNew {
    static constexpr auto NAME = "ImageReorderNew";
    std::vector<int> data;  // for each slot, the position of its picture's component; -1: empty
};

struct StringArray {
    static constexpr auto NAME = "StringArray";
    QStringList data;
};

struct ImageReordering {
    static constexpr auto NAME = "ImageReordering";
    std::vector<std::optional<int>> data;  // for each slot, the id of its picture's component
};

struct IntValue {
    static constexpr auto NAME = "IntValue";
    int value;
};

struct IntCidValue {
    static constexpr auto NAME = "IntCidValue";
    int value;  // id of the chosen component
    int idx;    // position in the answer; -1: nothing is chosen
    int qid;
};

struct Interpretation {
    static constexpr auto NAME = "Interpretation";
    int id;            // position
    QString audioURL;  // null: no recording
};

struct LetterRearrange {
    static constexpr auto NAME = "LetterRearrange";
    QString value;  // for each slot its text and a comma
};

struct ListenTF {
    static constexpr auto NAME = "ListenTF";
    int id;  // position of the statement
    int cid;
    int value;  // 1: true; -1: false; 0: not judged
};

struct Match {
    static constexpr auto NAME = "Match";
    struct Pair {
        int question;  // id of the cell that the left item comes from
        int target;    // and the right item
    };
    std::vector<Pair> data;
};

struct Paragraph {
    static constexpr auto NAME = "Paragraph";
    QStringList data;  // for each slot its text, or the empty one
};

struct PicMatch {
    static constexpr auto NAME = "PicMatch";
    struct Pair {
        int qid;
        int cid;
    };
    std::vector<Pair> value;
};

struct ReadAloudDialog {
    static constexpr auto NAME = "ReadAloudDialog";
    int id;     // position of the line
    int cid;    // -1 for a single text
    int value;  // 0: failed; 1: passed; 2: perfect
    double score;
    QString audioURL;
    rt::Value recognizeResult;
};

struct ReadAndMatch {
    static constexpr auto NAME = "ReadAndMatch";
    QStringList value;    // for each blank what was chosen
    QStringList correct;  // and what belongs there
};

struct StringValue {
    static constexpr auto NAME = "StringValue";
    QString data;
};

struct Typing {
    static constexpr auto NAME = "Typing";
    QString value;
    bool isCorrect;
};

using IAnswerVo =
    std::variant<AnswerCell, Cloze, ImageReorderNew, StringArray, ImageReordering, IntValue,
                 IntCidValue, Interpretation, LetterRearrange, ListenTF, Match, Paragraph, PicMatch,
                 ReadAloudDialog, ReadAndMatch, StringValue, Typing>;

}  // namespace learning
