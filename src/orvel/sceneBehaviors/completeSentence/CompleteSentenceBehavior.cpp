/*
 * Builds two lists from the same questions, one with covered answers and one with coloured ones,
 * and swaps them in a scroll container. Both are made once in onReady; the button and a reset only
 * choose which one is shown. The list not shown has no parent, so onDestroy disposes of both
 * itself.
 */
#include "orvel/sceneBehaviors/completeSentence/CompleteSentenceBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/completeSentence/uiComponents/SentenceBox.h"

namespace orvel::completeSentence {
namespace {

constexpr double BOX_GAP = 40;
const QString BOX = "sentenceBox";

}  // namespace

void CompleteSentenceBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    _scroller = mModuleView->getItem<plumo::SUFScrollContainer>("questionContainer");
    _scroller->setBarMode(rt::Scroller::BarMode::Fixed);
    _toggle = mModuleView->getItem<plumo::SUFCheck>("hideAndShowBtn");
    _toggle->on(rt::events::TRIGGERED, _life, [this] { onToggle(); });

    // makeList creates its boxes by this name, so the builder has to be registered first.
    mViewAssetsBundlePlugin->registerComponentBuilder(BOX,
                                                      plumo::Factory::builderOf<SentenceBox>());
    _questions = makeList(true);
    _answers = makeList(false);
    show(_questions);
}

rt::Sprite::Ptr CompleteSentenceBehavior::makeList(bool isQuestion) {
    const auto list = std::make_shared<rt::Sprite>();
    double y = 0;
    for (const QuestionVO::Ptr& question : exercise().questions) {
        const auto box = mViewAssetsBundlePlugin->createComponentByName<SentenceBox>(BOX);
        box->setData({list->numChildren() + 1, question->questionStem->text, isQuestion});
        box->setFontName(mAppConfigPlugin->sceneDefaultFontName);
        // Reads the data and font set above and settles the height that the next lines need: a box
        // 60 high puts its follower 100 lower.
        box->active();
        box->setY(y);
        y += box->height() + BOX_GAP;
        list->addChild(box);
    }
    return list;
}

void CompleteSentenceBehavior::onToggle() {
    const bool showsAnswers = !_toggle->isSelected();  // it turns over afterwards
    if (showsAnswers) playEffect(Effect::SHOW_CORRECT);
    show(showsAnswers ? _answers : _questions);
}

void CompleteSentenceBehavior::show(const rt::Sprite::Ptr& list) {
    const rt::DisplayObject::Ptr former = _scroller->getItemAt(0);
    // Without this, the list already shown would be added and then removed again.
    if (former == list) return;
    _scroller->addChild(list);
    if (former) former->removeFromParent();
}

void CompleteSentenceBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    show(_questions);
    _toggle->setSelected(false);
}

void CompleteSentenceBehavior::onDestroy() {
    for (const rt::Sprite::Ptr& list : {_questions, _answers})
        if (list) list->removeFromParent(true);
    PageBehavior::onDestroy();
}

}  // namespace orvel::completeSentence
