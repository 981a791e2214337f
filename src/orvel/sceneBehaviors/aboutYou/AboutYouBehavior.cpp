/*
 * Builds the page from the first question of the exercise: its first component becomes the
 * picture, its stem the question. onReady shows the module view, makes whichever of the two parts
 * has content, and lets layOut share the area between them. A part without content stays null, and
 * the later steps check for that.
 */
#include "orvel/sceneBehaviors/aboutYou/AboutYouBehavior.h"

namespace orvel::aboutYou {
namespace {

bool isBlank(const QString& text) {
    return text.trimmed().isEmpty();
}

}  // namespace

ComponentBuilderMap AboutYouBehavior::getComponentBuilderMap() {
    return {{"SoundView", plumo::Factory::builderOf<SoundView>()}};
}

void AboutYouBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // Both parts leave the module view here. QuestionContainer adds them again when it needs them,
    // so a page without a question shows neither an empty board nor a speaker.
    for (const char* part : {"soundView", "questionBg"})
        mModuleView->getItem(part)->removeFromParent();
    // From here on the children are placed in the coordinates of the area, as Arrangement gives
    // them.
    mContentContainer->setPosition(Arrangement::AREA.topLeft());
    mModuleView->addChild(mContentContainer);
    if (exercise().questions.empty()) return;

    addPicture(*exercise().questions.front());
    addQuestion(exercise().questions.front()->questionStem);
    layOut();
}

void AboutYouBehavior::addPicture(const QuestionVO& question) {
    const auto& components = question.questionComponents;
    if (components.empty() || isBlank(components.front()->imagePath)) return;
    mOptionContainer = makeView<OptionContainer>(components.front());
    mOptionContainer->on(OptionContainer::ON_PLAYING_SOUND, _life, [this] {
        // Runs before the picture's sound starts, and hands over the way to stop it.
        oneSound().take(_life, [this] { mOptionContainer->stopSound(); });
    });
    mContentContainer->addChild(mOptionContainer);
}

void AboutYouBehavior::addQuestion(const QuestionStemVO::Ptr& stem) {
    // A stem with only a sound still gets a container, and so does one with only text.
    if (isBlank(stem->text) && isBlank(stem->soundPath)) return;
    mQuestionContainer = makeView<QuestionContainer>(mModuleView->getItem<SoundView>("soundView"),
                                                     mModuleView->getItem("questionBg"), stem);
    mContentContainer->addChild(mQuestionContainer);
}

void AboutYouBehavior::layOut() {
    // A missing explain counts as an empty text, which gives the default arrangement.
    const auto arrangement = Arrangement::of(exercise().explain.value_or(ExplainVO()).text);
    std::optional<QSizeF> pictureBox;
    // The picture is sized first, because the question gets the room that its box leaves.
    if (mOptionContainer) pictureBox = mOptionContainer->initSize(arrangement);
    const auto [question, picture] = arrangement.place(bool(mQuestionContainer), pictureBox);

    if (mOptionContainer) mOptionContainer->setPosition(picture.topLeft());
    if (!mQuestionContainer) return;
    // Only a question stacked with a picture has its speaker beside the text, since its box is
    // wide and low.
    mQuestionContainer->initSize(question.size(), !arrangement.isStacked || !pictureBox);
    mQuestionContainer->setPosition(question.topLeft());
}

}  // namespace orvel::aboutYou
