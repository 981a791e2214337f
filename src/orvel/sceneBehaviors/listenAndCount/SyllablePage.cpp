/*
 * Sets up a page with a picture and a word, and leaves the way of counting to the derived class.
 * onReady() takes the word container from the layout, then adds the picture, calls initCounting()
 * and hands text and sounds to the container. onReset() returns the word to its small black form.
 */
#include "orvel/sceneBehaviors/listenAndCount/SyllablePage.h"

#include "orvel/sceneBehaviors/common/uiComponents/PictureBlock.h"

namespace orvel::listenAndCount {
namespace {

constexpr QRectF FRAME{392, 168, 240, 240};
constexpr QRectF IN_FRAME{7, 7, 226, 226};

}  // namespace

ComponentBuilderMap SyllablePage::getComponentBuilderMap() {
    return {{"WordContainerUI", plumo::Factory::builderOf<WordContainerView>()}};
}

void SyllablePage::onReady() {
    PageBehavior::onReady();
    showModuleView();
    addResetButton();
    mWordContainer = adopted(mModuleView->getItem<WordContainerView>("wordContainerUI"));

    // With no question, an empty one with a stem lets the steps below run without null checks.
    QuestionVO none;
    none.questionStem = std::make_shared<QuestionStemVO>();
    const QuestionVO& question =
        exercise().questions.empty() ? none : *exercise().questions.front();
    initImage(question.questionStem->imagePath);
    initCounting(question);
    mWordContainer->setText(question.questionStem->text);
    mWordContainer->setSoundPath(question.questionStem->soundPath);
    mWordContainer->setSoundGroupPaths(syllableSoundsOf(question));
}

void SyllablePage::initImage(const QString& path) {
    const auto picture = makeView<PictureBlock>(path, FRAME.width(), IN_FRAME);
    // A block that has no skeleton movie is left off the page.
    if (!picture->skeletonMovie()) return;
    picture->setPosition(FRAME.topLeft());
    mModuleView->addChild(picture);
}

void SyllablePage::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    mWordContainer->reset();
}

}  // namespace orvel::listenAndCount
