#pragma once

#include <QPointF>
#include <QSizeF>

#include <vector>

namespace orvel::phonics {

/// Where the cards of a page stand.
struct PhonicsLayout {
    /// What a question's cards take of the row; its title is centred above.
    struct Span {
        double x, width;
    };

    /// One row; the questions have so many cards each, and stand further apart than those.
    static PhonicsLayout withQuestions(const std::vector<int>& counts, double y);
    /// One or two rows.
    static PhonicsLayout withoutQuestion(int count, QSizeF card, bool hasImage);

    static constexpr QSizeF PAGE{1024, 768};
    std::vector<QPointF> cards;
    std::vector<Span> questions;
};

}  // namespace orvel::phonics
