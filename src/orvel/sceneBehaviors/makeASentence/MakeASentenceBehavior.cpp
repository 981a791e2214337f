/*
 * Lets the pupil turn one wheel for each component of the first question and then shows the
 * sentence. onReady() makes the buttons and the answer view, then measures the options to size and
 * place the parts. A touch on a part opens its wheel, and a touch beside the parts closes it.
 * Whenever a wheel has closed, the submit button is unlocked or locked by whether all parts are
 * complete. Submitting locks the parts and fades in the joined text.
 */
#include "orvel/sceneBehaviors/makeASentence/MakeASentenceBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/UIHelper.h"

namespace orvel::makeASentence {
namespace {

using Page = MakeASentenceBehavior;
using plumo::UIHelper;

// Matches the numbers of the option "line-style": 3 means several lines with buttons. A value
// outside 1 to 4 gives one line without buttons.
enum LineStyle { LINES = 1, ONE_LINE, LINES_WITH_BUTTONS, ONE_LINE_WITH_BUTTONS };

constexpr double STEM_BOTTOM = 365;
constexpr QSizeF MEASURING_BOX{1000, 100};
constexpr double ANSWER_FADE_SECONDS = 1;

}  // namespace

ComponentBuilderMap Page::getComponentBuilderMap() {
    return {{"QuestionListView", CustomPlumoViewFactory<ComponentListView>(mEntity)},
            {"AnswerView", CustomPlumoViewFactory<AnswerView>(mEntity)}};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    const double style = pageOptions()["line-style"].toNumber();
    addButtons(style == int(LINES_WITH_BUTTONS) || style == int(ONE_LINE_WITH_BUTTONS));
    mAnswerView = adopted(mModuleView->getItem<AnswerView>("answer_view"));
    listenToWholeScreen();
    // Without a question mQuestionView stays null, which onReset() allows for.
    if (exercise().questions.empty()) return;

    const QuestionVO& question = *exercise().questions.front();
    mQuestionView = makeView<common::QuestionView>(question.questionStem);
    mModuleView->addChild(mQuestionView);
    initQuestions(question, style == int(LINES) || style == int(LINES_WITH_BUTTONS));
}

void Page::addButtons(bool areShown) {
    // Made in every style, even if hidden, because initQuestions() takes the lower bound of the
    // parts from its y.
    mSubmitBtn = addSubmitButton([this] { showAnser(); });
    mSubmitBtn->setVisible(areShown);
    UIHelper::btnDisable(mSubmitBtn.get());
    addResetButton()->setVisible(areShown);
}

void Page::initQuestions(const QuestionVO& question, bool isMultiLine) {
    const bool hasStem =
        mQuestionView->hasText() || mQuestionView->hasImage() || mQuestionView->hasSound();
    // Reaches from under the stem, or from the top if there is none, down to the submit button.
    const QRectF area(QPointF(0, hasStem ? STEM_BOTTOM : 0),
                      QPointF(mAppConfigPlugin->sceneContentWidth, mSubmitBtn->y()));
    // The layout calls back with each font size it tries, since the widths change with it.
    const SentenceLayout layout = SentenceLayout::calculate(
        [&](int fontSize) { return textWidthsOf(question, fontSize); }, area, isMultiLine);
    for (size_t i = 0; i < layout.parts.size(); ++i)
        addPart(question.questionComponents[i], layout.parts[i], layout.fontSize);
}

std::vector<double> Page::textWidthsOf(const QuestionVO& question, int fontSize) const {
    SentenceListRender ruler(mAppConfigPlugin->sceneDefaultFontName, MEASURING_BOX.width(),
                             MEASURING_BOX.height(), fontSize);
    // Wrapping would break a long option at 1000 and report too small a width.
    ruler.setWordWrap(false);
    std::vector<double> widths;
    for (const QuestionComponentVO::Ptr& component : question.questionComponents) {
        // The widest option decides, so a part has room whichever is chosen. A component without
        // options yields 0. The reference holds only until the next emplace_back(), which may move
        // the elements.
        double& widest = widths.emplace_back(0);
        for (const QString& option : ComponentListView::optionsOf(*component)) {
            ruler.setText(option);
            widest = std::max(widest, std::ceil(ruler.textBounds().width()));
        }
    }
    return widths;
}

void Page::addPart(const QuestionComponentVO::Ptr& component, const QRectF& place, int fontSize) {
    const auto part =
        mViewAssetsBundlePlugin->createComponentByName<ComponentListView>("QuestionListView");
    part->componentData = component;
    part->componentMaxWidth = place.width();
    part->fontSize = fontSize;
    part->setPosition(place.topLeft());
    // The handler sits on the part itself, so it keeps a plain pointer and makes a shared one when
    // called; holding a shared one would be a cycle.
    onRelease(*part, _life,
              [this, part = part.get()] { onComponentViewTouchHandler(rt::shared(part)); });
    part->on(ComponentListView::HIDE_LIST_COMPLETE, _life,
             [this] { onComponentViewHideListCompleteHandler(); });
    mModuleView->addChild(adopted(part));
    mParts.push_back(part);
}

void Page::listenToWholeScreen() {
    // Unseen and behind all other children, so that touches on empty spots have something to land
    // on.
    const auto ground = std::make_shared<rt::Quad>(UIHelper::screenWidth, UIHelper::screenHeight);
    ground->setAlpha(0);
    spreadOverScreen(*ground);
    mModuleView->addChildAt(ground, 0);
    mModuleView->on(rt::events::TOUCH, _life,
                    [this](rt::TouchEvent& event) { onModuleViewTouchHandler(event); });
}

void Page::onComponentViewTouchHandler(const ComponentListView::Ptr& part) {
    // Parts are locked from showAnser() until a reset.
    if (!part->touchable()) return;
    // Keeps one wheel open at a time. Touching the same part again does not close it first.
    if (part != mCurrentPart) closeWheel();
    mCurrentPart = part;
    part->showList();
}

void Page::onModuleViewTouchHandler(const rt::TouchEvent& event) {
    for (const rt::Touch& touch : event.touchesOn(*mModuleView)) {
        // Touches on a part belong to its own handler.
        if (std::ranges::any_of(mParts, [&](const auto& part) { return touch.isOn(*part); }))
            continue;
        // Closing takes a touch that began beside the parts. A drag that starts on a wheel and is
        // let go beside it does not set this flag.
        if (touch.phase == rt::TouchPhase::Began) _hasTouchBegunOutside = true;
        if (touch.phase == rt::TouchPhase::Ended && std::exchange(_hasTouchBegunOutside, false))
            closeWheel();
    }
}

void Page::closeWheel() {
    if (mCurrentPart) mCurrentPart->hideList();
}

void Page::onComponentViewHideListCompleteHandler() {
    const bool isComplete = std::ranges::all_of(mParts, &ComponentListView::isComplete);
    shellui::setUsable(mSubmitBtn, isComplete);
}

void Page::showAnser() {
    closeWheel();
    QString sentence;
    for (const ComponentListView::Ptr& part : mParts) {
        sentence += (sentence.isEmpty() ? "" : " ") + part->componentAnswer();
        part->setTouchable(false);
    }
    mAnswerView->setAnswer(sentence);
    // Centred only after setAnswer(), so that the size is that of the view with its new text.
    mAnswerView->setPosition(
        UIHelper::half(mAppConfigPlugin->sceneContentWidth - mAnswerView->width()),
        UIHelper::half(mAppConfigPlugin->sceneContentHeight - mAnswerView->height()));
    mAnswerView->setAlpha(0);
    mAnswerView->setVisible(true);
    mModuleView->addChild(mAnswerView);
    cancelSteps();
    steps().tween(mAnswerView, ANSWER_FADE_SECONDS, {{"alpha", 1}}).run();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    for (const ComponentListView::Ptr& part : mParts)
        part->reset();
    // Forgotten, so that a later touch outside does not close a wheel from before the reset.
    mCurrentPart = nullptr;
    if (mQuestionView) mQuestionView->stopAll();
    UIHelper::btnDisable(mSubmitBtn.get());
    mAnswerView->setVisible(false);
}

}  // namespace orvel::makeASentence
