/*
 * Runs a page on which cards are joined by lines: it builds the page, opens submit when enough
 * lines lie, and turns the page into its answers and back. A subclass makes the cards and places
 * them, while the linker keeps the lines and reports clicks. Each click compares the line count
 * with the number that initCards() returned. The answers replace the lines between two fades, and
 * a reset deals the cards anew.
 */
#include "orvel/sceneBehaviors/cardMatching/CardMatchBehavior.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::cardMatching {

void CardMatchBehavior::onReady() {
    FeedbackRound::onReady();
    showModuleView();
    addSubmitAndShowAnswer();
    addResetButton();
    addCheckmark(*mModuleView, _style.hasBigCheckmark);
    if (_style.checkmarkPlace) mCheckmarkMovie->setPosition(*_style.checkmarkPlace);
    // Goes before initCards(), because addAnswerBg() puts its backings into the container that is
    // set here.
    initLinker();
    _linesNeeded = initCards();
    dealCards();
}

void CardMatchBehavior::initLinker() {
    mLinker.container = mModuleView->getItem<rt::Sprite>(_style.container);
    mLinker.makeLine = [this] {
        const auto line = mViewAssetsBundlePlugin->createComponentByName<LineView>(
            "LineView", plumo::Factory::builderOf<LineView>());
        line->normalColor = _style.normalLineColor;
        return line;
    };
    mLinker.playEffect = [this](const QString& name) { playEffect(name); };
    mLinker.onCardClicked = [this](BaseCardView& card) { onCardClickedHandler(card); };
}

void CardMatchBehavior::onCardClickedHandler(BaseCardView&) {
    // A page that needs no lines keeps submit shut, though 0 == 0 would open it. The test is made
    // anew at each click, so a lost line shuts the button again.
    enableSubmit(_linesNeeded > 0 && mLinker.lineCount() == _linesNeeded);
}

rt::Sprite::Ptr CardMatchBehavior::addAnswerBg(const QRectF& area, const SoundObject::Ptr& sound) {
    const auto panel = mSceneHelperPlugin->createSceneCommonComponentItem_white_round_scale9_img();
    panel->setWidth(area.width());
    panel->setHeight(area.height());
    const auto backing = mAnswerBgs.emplace_back(std::make_shared<rt::Sprite>());
    // The backing is already in the list here, so the first one sees a size of 1 and is named
    // answer_0.
    backing->setName(QString("answer_%1").arg(mAnswerBgs.size() - 1));
    backing->addChild(panel);
    backing->setPosition(area.topLeft());
    backing->setVisible(false);
    backing->setTouchable(bool(sound));
    onRelease(*backing, _life, [this, sound] { oneSound().toggle(sound); });
    // Index 0 puts the backing under the cards and lines.
    mLinker.container->addChildAt(backing, 0);
    return backing;
}

void CardMatchBehavior::showAnswerBgs(bool areShown) {
    for (const rt::Sprite::Ptr& backing : mAnswerBgs)
        backing->setVisible(areShown);
}

void CardMatchBehavior::showAnswer(bool isCorrect) {
    // Runs between the two tweens, while the container is at dimAlpha, so the jump from lines to
    // answers is hardly seen.
    const auto layOut = [this] {
        mCheckmarkMovie->setVisible(false);
        mLinker.retire();
        initAnswerCards();
        showAnswerBgs(true);
    };
    // A big checkmark vanishes at once; a small one stays at dimAlpha until layOut hides it.
    mCheckmarkMovie->setAlpha(_style.hasBigCheckmark ? 0 : _style.dimAlpha);
    steps()
        .lockApp()
        .play(isCorrect ? _style.soundAfterRight : Effect::SHOW_CORRECT)
        .tween(mLinker.container, FADE_SECONDS, {{"alpha", _style.dimAlpha}})
        .then(layOut)
        .tween(mLinker.container, FADE_SECONDS, {{"alpha", 1}})
        .run();
}

void CardMatchBehavior::onReset(const rt::Value& restoreData) {
    FeedbackRound::onReset(restoreData);
    mLinker.container->setAlpha(1);
    mLinker.reset();
    showAnswerBgs(false);
    // Last, since the answers may have moved the cards out of their dealt places.
    dealCards();
}

}  // namespace orvel::cardMatching
