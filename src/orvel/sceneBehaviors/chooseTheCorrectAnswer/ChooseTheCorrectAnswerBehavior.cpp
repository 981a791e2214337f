/*
 * Adapts the click-and-choose page to questions that bring their whole list of options and have
 * the choice box on a line of its own. optionsOf() and markupOf() feed the base while it builds a
 * sentence; when a box sends SHOW_ANSWER, showAnswer() adds the answer as a separate field with a
 * band behind it. No member records these two parts: onReset() finds them by their names.
 */
#include "orvel/sceneBehaviors/chooseTheCorrectAnswer/ChooseTheCorrectAnswerBehavior.h"

#include "orvel/sceneBehaviors/chooseTheCorrectAnswer/uiComponents/CCAClickBlockContainer.h"
#include "orvel/utils/TextFieldUtil.h"
#include "plumo/VantuTextField.h"

namespace orvel::chooseTheCorrectAnswer {

namespace {

using clickAndChoose::ClickAndChooseRender;
using clickAndChoose::Options;

const QString ANSWER_FIELD = "answerTextfield";
const QString ANSWER_BAND = "background";
constexpr int ANSWER_ROOM = 300;
constexpr double ANSWER_FONT_SIZE = 35;
constexpr double ANSWER_PADDING = 5;
/// Above the end of the question's text.
constexpr double ANSWER_RISE = 30;

rt::DisplayObject::Ptr bandBehind(const rt::TextField& field) {
    const rt::NativeText measured = TextFieldUtil::measured(field);
    std::vector<QRectF> boxes;
    // A character that has no box is skipped. The boxes are 35 + 5 = 40 high whatever was
    // measured, and lie in the field's own coordinates, so the band later takes the field's
    // position.
    for (int index = 0; index < field.text().size(); ++index)
        if (const auto box = measured.characterBox(index))
            boxes.emplace_back(box->x(), box->y(), box->width(), ANSWER_FONT_SIZE + ANSWER_PADDING);
    const auto band = std::make_shared<text::Band>();
    band->cover(boxes, ClickAndChooseRender::HIGHLIGHT);
    band->setName(ANSWER_BAND);
    band->setPosition(field.x(), field.y());
    return band;
}

}  // namespace

ComponentBuilderMap ChooseTheCorrectAnswerBehavior::getComponentBuilderMap() {
    return {{"block", CustomPlumoViewFactory<CCAClickBlockContainer>(mEntity)}};
}

Options ChooseTheCorrectAnswerBehavior::optionsOf(const QuestionVO& question) const {
    const Options& components = question.questionComponents;
    // An empty result makes the base show the question without a box.
    if (components.size() < 2 || components[1]->text.isEmpty()) return {};
    Options options;
    // The base wants the answer first. With B as the key, A, B, C becomes B, A, C.
    for (const QuestionComponentVO::Ptr& component : components)
        options.insert(component->isKey ? options.begin() : options.end(), component);
    return options;
}

QString ChooseTheCorrectAnswerBehavior::markupOf(const QuestionVO& question, bool hasGap) const {
    const QuestionStemVO& stem = *question.questionStem;
    // With a sound, the whole question becomes a link that holds its index and sound path. A
    // single arg() call fills all three places, so a "%1" inside the text is left alone.
    const QString asked =
        stem.soundPath.isEmpty()
            ? stem.text
            : QString(R"(<a href="event:%1:%2">%3</a>)")
                  .arg(QString::number(question.index), stem.soundPath.toHtmlEscaped(), stem.text);
    // Blanks of the question's own are masked first, which leaves the appended one as the only gap
    // for a box.
    return withoutGaps(asked) + (hasGap ? "<br/>___  " : "");
}

bool ChooseTheCorrectAnswerBehavior::maySound(const Sentence& sentence) const {
    // A link event that is still empty counts as the stem, so the hand cursor shows before the
    // first tap too.
    const bool isOnStem = !sentence.render->linkEvent.contains(ClickAndChooseRender::STATIC_KEY);
    return isOnStem || sentence.isComplete();
}

void ChooseTheCorrectAnswerBehavior::hushFor(const Sentence& sentence) {
    if (!oneSound().plays(stemSoundOf(sentence))) oneSound().stop();
}

void ChooseTheCorrectAnswerBehavior::onReady() {
    ClickAndChooseBehavior::onReady();
    mQuestionContainer->on(CCAClickBlockContainer::SHOW_ANSWER, _life,
                           [this](rt::Event& event) { showAnswer(senderOf(event)); });
}

void ChooseTheCorrectAnswerBehavior::showAnswer(const Sentence& sentence) {
    const auto field = std::make_shared<plumo::VantuTextField>(
        int(TEXT_WIDTH), ANSWER_ROOM, sentence.box->answerText(),
        mAppConfigPlugin->sceneDefaultFontName, ANSWER_FONT_SIZE);
    field->setName(ANSWER_FIELD);
    field->setHAlign("left");
    field->setVAlign("top");
    // The base lays out the column by the group's height, so the unused part of ANSWER_ROOM must
    // go.
    field->setHeight(field->textHeight() + ANSWER_PADDING);
    field->setPosition(sentence.textView->x(), sentence.textView->height() - ANSWER_RISE);
    sentence.group->addChild(field);
    // At index 0 the band lies under the texts. It copies the field's position, so that has to be
    // set by now.
    sentence.group->addChildAt(bandBehind(*field), 0);
}

void ChooseTheCorrectAnswerBehavior::onReset(const rt::Value& restoreData) {
    ClickAndChooseBehavior::onReset(restoreData);
    for (const Sentence& sentence : mSentences)
        for (const QString& name : {ANSWER_BAND, ANSWER_FIELD})
            if (const auto part = sentence.group->getChildByName(name))
                part->removeFromParent(true);
}

}  // namespace orvel::chooseTheCorrectAnswer
