#pragma once

#include "orvel/sceneBehaviors/cardMatching/CardMatchBehavior.h"

namespace orvel::cardMatching {

/// Each question has a card in each of three columns, which are shuffled apart.
class ThreeColumnBehavior : public CardMatchBehavior {
protected:
    using enum Column;

    struct Grid {
        std::array<double, 3> columnX;
        double startY, distance;
        /// Of the blocks, and how much higher a backing is.
        double height, bgBiggerHeight;
        double bgX, bgWidth;
    };

    using CardMatchBehavior::CardMatchBehavior;

    virtual Grid gridFor(size_t rows) const = 0;
    /// The question's three cards and its backing.
    virtual void addRow(int index, const QuestionVO& question) = 0;

    /// The block is square unless it is given a width.
    template <class Card>
    std::shared_ptr<Card> addToColumn(int index, std::optional<double> width = {}) {
        constexpr Column column = Card::COLUMN;
        const auto card = addCard<Card>("MatchCardUI", index, column,
                                        mSceneHelperPlugin->createCommonBlockTexturesWithAllType(
                                            width.value_or(mGrid.height), mGrid.height));
        card->keepPoints(column != LEFT, column != RIGHT);
        mColumns[column].push_back(card);
        return card;
    }
    rt::Sprite::Ptr addBand(int index, const SoundObject::Ptr& sound);
    /// Moves a card into the row of its question, so far to the right of its column.
    void moveToAnswer(BaseCardView& card, double shift) const;

    // The first of its "resources"; empty without one.
    static QString pictureOf(const QuestionContentVO& content);
    static QString soundPathOf(const QuestionContentVO& content);

    size_t initCards() override;

    Grid mGrid{};
    std::array<Cards, 3> mColumns;

private:
    double rowY(int row) const { return mGrid.startY + row * mGrid.distance; }
    void dealCards() override;
};

}  // namespace orvel::cardMatching
