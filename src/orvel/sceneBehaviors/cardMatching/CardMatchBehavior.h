#pragma once

#include "orvel/sceneBehaviors/cardMatching/CardLinker.h"
#include "orvel/sceneBehaviors/common/FeedbackRound.h"

namespace orvel::cardMatching {

/// A page of cards and lines. For the answers the cards dim, move onto white backings, and come
/// back.
class CardMatchBehavior : public FeedbackRound {
protected:
    using Cards = std::vector<BaseCardView::Ptr>;

    struct Style {
        /// The item of the layout that holds the cards.
        QString container;
        double dimAlpha = 0.2;
        /// Without one, the checkmark keeps that of the shared layout.
        std::optional<QPointF> checkmarkPlace{};
        /// A small one stays, dimmed, until the cards have moved.
        bool hasBigCheckmark = true;
        QString soundAfterRight = Effect::FINISHED;
        quint32 normalLineColor = LineView::BLACK;
    };

    explicit CardMatchBehavior(Style style) : _style(std::move(style)) {}

    /// Makes the cards and the backings, and says how many lines a submit needs.
    virtual size_t initCards() = 0;
    /// In a new order; after initCards() and every reset.
    virtual void dealCards() = 0;
    virtual void initAnswerCards() = 0;
    virtual void onCardClickedHandler(BaseCardView& card);

    template <class Card>
    std::shared_ptr<Card> addCard(const QString& component, int index, int column,
                                  const SceneHelperPlugin::Textures& block) {
        const auto card = makeComponentAs<Card>(component);
        card->index = index;
        card->column = column;
        card->setBg(block);
        mLinker.add(card);
        return card;
    }
    /// Hidden until the answers. A tap plays or stops the sound, if there is one.
    rt::Sprite::Ptr addAnswerBg(const QRectF& area, const SoundObject::Ptr& sound);

    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

    CardLinker mLinker;

private:
    void initLinker();
    void showAnswerBgs(bool areShown);

    bool judge() override { return mLinker.judge(); }
    void showWrong(bool isShown) override { mLinker.showWrongLines(isShown); }
    void takeBackWrong() override { mLinker.dropWrongLines(); }
    void showAnswer(bool isCorrect) override;

    Style _style;
    size_t _linesNeeded = 0;
    std::vector<rt::Sprite::Ptr> mAnswerBgs;
};

}  // namespace orvel::cardMatching
