/*
 * Runs a page on which taps in a picture are counted per group and each group's card then asks for
 * its number. A tapped armature's name yields the group, and count() passes it to the cards and
 * picks the sound. The cards report when all are answered, which leads to finish() and the reward.
 */
#include "orvel/sceneBehaviors/letUsCount2/LetUsCount2Behavior.h"

#include "orvel/views/SceneCommonUIConst.h"

namespace orvel::letUsCount2 {

int LetUsCount2Behavior::getIndexByArmatureName(const QString& name) {
    const QStringList parts = name.split('-');
    // Exactly three pieces are needed, so "mc-2" gives 0, as does a middle piece that is no
    // number.
    return parts.size() == 3 ? parts[1].toInt() : 0;
}

ComponentBuilderMap LetUsCount2Behavior::getComponentBuilderMap() {
    return {{"Count2MainUI", plumo::Factory::builderOf<Count2MainView>()},
            {"TextBtnUI", plumo::Factory::builderOf<TextBtnView>()},
            {"CountCheckUI", plumo::Factory::builderOf<Count2CheckView>()}};
}

void LetUsCount2Behavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    addResetButton([this] {
        reset();
        playEffect(Effect::RESET);
    });
    const QuestionVO& question = *exercise().questions.at(0);

    mCount2MainView = adopted(mModuleView->getItem<Count2MainView>("Count2MainUI_1"));
    mCount2MainView->setImagePath(question.questionStem->imagePath);
    mCount2MainView->on(Count2MainView::COUNT_ANIMATION_CLICKED, _life, [this](rt::Event& event) {
        count(getIndexByArmatureName(event.data.text()));
    });

    // Needs the main view to exist already, since the cards lock it during feedback.
    mCount2CheckContainer = makeView<Count2CheckContainer>(mCount2MainView);
    mCount2CheckContainer->setComponentsVOs(question.questionComponents);
    mCount2CheckContainer->on(Count2CheckContainer::CHECK_ALL_COMPLETE, _life,
                              [this] { finish(); });
    mModuleView->addChild(mCount2CheckContainer);
}

void LetUsCount2Behavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    mCount2CheckContainer->reset();
    mCount2MainView->reset();
}

void LetUsCount2Behavior::count(int group) {
    if (group == 0) return;
    // A group without a card only silences the current sound.
    if (group > mCount2CheckContainer->count()) return oneSound().stop();
    const bool isLast = mCount2CheckContainer->addAtIndex(group);
    // For group 2 this is find_02, or find_02_final when the tap completed the group.
    oneSound().play(effectNamed("find_0" + QString::number(group) + (isLast ? "_final" : "")));
}

void LetUsCount2Behavior::finish() {
    steps()
        .lockScene()
        .hear(Effect::FINISHED, PageSteps::WhenCut::GoOn)
        .unlock()
        .then([this] { reward().show(*mModuleView, Reward::Ends::WithSound); })
        .run();
}

}  // namespace orvel::letUsCount2
