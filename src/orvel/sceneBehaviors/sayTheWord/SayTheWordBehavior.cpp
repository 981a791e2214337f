/*
 * Builds a word from covered parts, side by side, and waits for them to be rubbed free. onReady()
 * creates horn, picture and parts before layOutWord() measures them; an uncovered part then
 * reports to onPartUncovered(), and the last one brings out picture, ground and horn. onReset()
 * hides ground and horn again and resets picture and parts.
 */
#include "orvel/sceneBehaviors/sayTheWord/SayTheWordBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::sayTheWord {
namespace {

using Page = SayTheWordBehavior;
using plumo::UIHelper;

constexpr double WORD_Y = 503, LETTER_BASE_GAP = 8.5, WORD_SHADOW = 3;
constexpr double SOUND_Y = 510, HORN_WIDTH = 50, HORN_GAP = 10;
constexpr double GROUND_BEFORE = 70, GROUND_AROUND = 145;
constexpr double MUTE_SECONDS = 1.5, MUTE_FADE_SECONDS = 0.5;
const QString QUESTION_VIEW = "QuestionView";

}  // namespace

ComponentBuilderMap Page::getComponentBuilderMap() {
    // addPicture() asks for its view by this name.
    return {{QUESTION_VIEW, CustomPlumoViewFactory<STWQuestionView>(mEntity)}};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    _muteMark = mModuleView->getItem("mute_img");
    _wordGround = mModuleView->getItem("word_bg");
    const QuestionVO& question = *exercise().questions.at(0);
    addHorn(*question.questionStem);
    addPicture(*question.questionStem);
    for (const QuestionComponentVO::Ptr& component : question.questionComponents)
        addPart(component);
    layOutWord();
    addResetButton();
    // Added after the parts so that it lies over them.
    mModuleView->addChild(_muteMark);
    _muteMark->setVisible(false);
    showWholeWord(false);
}

void Page::addHorn(const QuestionStemVO& stem) {
    const SoundView::Ptr view = makeSoundView();
    view->setWidth(HORN_WIDTH);
    // Takes over the scale that the width gave, so the horn keeps its proportions.
    view->setScaleY(view->scaleX());
    mModuleView->addChild(view);
    _horn.attach(view, {soundOf(stem.soundPath)}, &oneSound());
    _horn.onStoppedByTap = [this] { mSceneHelperPlugin->playSoundEffect_deselect(); };
}

void Page::addPicture(const QuestionStemVO& stem) {
    _picture = mViewAssetsBundlePlugin->createComponentByName<STWQuestionView>(QUESTION_VIEW);
    _picture->imagePath = stem.imagePath;
    mModuleView->addChild(adopted(_picture));
}

void Page::addPart(const QuestionComponentVO::Ptr& component) {
    const auto part = makeView<STWLetterView>(component);
    part->onUncovered = _life.bind([this] { onPartUncovered(); });
    part->onSilentTap = _life.bind([this, silent = part.get()] { showMuteMark(*silent); });
    mModuleView->addChild(_parts.emplace_back(part));
}

void Page::layOutWord() {
    // The horn is placed by the last part, so there must be one.
    if (_parts.empty()) return;
    // Starts one gap short, as n parts have n - 1 gaps between them: three of size 100 give 317.
    double width = -LETTER_BASE_GAP;
    for (const STWLetterView::Ptr& part : _parts)
        width += part->size() + LETTER_BASE_GAP;
    double x = UIHelper::half(mAppConfigPlugin->sceneContentWidth - width - WORD_SHADOW);
    _wordGround->setX(x - GROUND_BEFORE);
    // The ground starts 70 before the word and so ends 145 - 70 = 75 after it.
    _wordGround->setWidth(width + GROUND_AROUND);
    for (const STWLetterView::Ptr& part : _parts) {
        part->setPosition(x, WORD_Y);
        x += part->size() + LETTER_BASE_GAP;
    }
    _horn.view()->setPosition(_parts.back()->x() + _parts.back()->width() + HORN_GAP, SOUND_Y);
}

void Page::onPartUncovered() {
    // Until the last cover is gone, a freed part changes nothing here.
    if (std::ranges::any_of(_parts, &STWLetterView::isCovered)) return;
    mSceneHelperPlugin->playSoundEffect_show_correct();
    _picture->showImagge();
    showWholeWord(true);
}

void Page::showWholeWord(bool isShown) {
    _horn.view()->setVisible(isShown);
    _wordGround->setVisible(isShown);
}

void Page::showMuteMark(const STWLetterView& part) {
    // Ends the wait or fade of an earlier mark, which would go on to lower the alpha of this one.
    cancelSteps();
    _muteMark->setX(part.x() + UIHelper::half(part.width() - _muteMark->width()));
    // An earlier fade may have left it at 0.
    _muteMark->setAlpha(1);
    _muteMark->setVisible(true);
    steps().wait(MUTE_SECONDS).tween(_muteMark, MUTE_FADE_SECONDS, {{"alpha", 0}}).run();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _muteMark->setVisible(false);
    showWholeWord(false);
    _picture->reset();
    for (const STWLetterView::Ptr& part : _parts)
        part->reset();
}

}  // namespace orvel::sayTheWord
