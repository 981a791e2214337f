/*
 * Shows one part of a sentence as a block with a text over it and, unless the part is fixed, a
 * wheel that fades in above them. showList and hideList lead through Closed, Opening, Open and
 * Closing, and a call that doesn't suit the state does nothing. hideList copies the wheel's
 * selection into the text, which is itself the stored answer. A fixed part makes no wheel, so
 * mList and mWindow stay null.
 */
#include "orvel/sceneBehaviors/makeASentence/uiComponent/ComponentListView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/makeASentence/SentenceLayout.h"
#include "orvel/utils/CommonBlock.h"
#include "plumo/UIHelper.h"

namespace orvel::makeASentence {
namespace {

using Part = ComponentListView;
using plumo::UIHelper;

constexpr double HEIGHT = SentenceLayout::PART_HEIGHT;
constexpr double FADE_SECONDS = 0.5;
constexpr double BACKING_ALPHA = 0.7;

}  // namespace

QStringList Part::optionsOf(const QuestionComponentVO& part) {
    // A key text stays whole; otherwise "a|b" gives the two options a and b.
    return part.isKey ? QStringList{part.text} : part.text.split('|');
}

void Part::onInit() {
    PageView::onInit();
    mListBg = getItem("list_bg");
    mListMaskBg = getItem("list_mask_bg");
    mQuestionMark = getItem("question_mark");
    mListBg->setVisible(false);
    mListMaskBg->setVisible(!isFixed());
    addBlock();
    if (!isFixed()) initList();
    // Comes last, as it writes to the text made by addBlock and hides the wheel made by initList.
    reset();
}

void Part::addBlock() {
    const auto blocks =
        mSceneHelperPlugin->createCommonBlockTexturesWithAllType(componentMaxWidth, HEIGHT);
    addChildAt(std::make_shared<plumo::SUSImage>(
                   blocks[isFixed() ? CommonBlock::PLAIN : CommonBlock::NORMAL]),
               0);
    mQuestionMark->setPosition(UIHelper::half(componentMaxWidth - mQuestionMark->width()),
                               UIHelper::half(HEIGHT - mQuestionMark->height()));
    mTextField = std::make_shared<SentenceListRender>(mAppConfigPlugin->sceneDefaultFontName,
                                                      componentMaxWidth, HEIGHT, fontSize);
    addChild(mTextField);
}

void Part::initList() {
    mList = std::make_shared<SentenceList>(optionsOf(*componentData),
                                           mAppConfigPlugin->sceneDefaultFontName,
                                           componentMaxWidth, fontSize);
    mList->onEntryTapped = [this] { hideList(); };
    for (const rt::DisplayObject::Ptr& sheet : {mListBg, mListMaskBg}) {
        sheet->setWidth(componentMaxWidth);
        sheet->setHeight(mList->windowHeight());
    }
    // Centres the window on the block: three rows are 150 high, so half of 50 - 150 puts it at -50
    // and the middle row covers the block.
    mListBg->setY(UIHelper::half(HEIGHT - mList->windowHeight()));
    addChild(mListBg);

    mWindow = std::make_shared<plumo::SUPixelMaskDisplayObejct>();
    mListMaskBg->removeFromParent();
    mWindow->setMask(mListMaskBg);
    mWindow->addChild(mList);
    mWindow->setY(mListBg->y());
    addChild(mWindow);
}

void Part::showWheel(bool isShown) {
    for (const auto& view : {mListBg, rt::DisplayObject::Ptr(mWindow)}) {
        view->setVisible(isShown);
        view->setAlpha(0);
    }
}

PageSteps Part::fadeTo(double wheelAlpha) {
    // A hideList during Opening must drop the step that would still set Open.
    cancelSteps();
    return steps()
        .lockScene()
        .startTween(mQuestionMark, FADE_SECONDS, {{"alpha", 1 - wheelAlpha}})
        .startTween(mTextField, FADE_SECONDS, {{"alpha", 1 - wheelAlpha}})
        .startTween(mListBg, FADE_SECONDS, {{"alpha", BACKING_ALPHA * wheelAlpha}})
        .tween(mWindow, FADE_SECONDS, {{"alpha", wheelAlpha}});
}

void Part::showList() {
    if (!mList || _state != State::Closed) return;
    _state = State::Opening;
    // Moves it in front of its siblings, which might otherwise cover the wheel.
    parent()->addChild(rt::shared(this));
    mQuestionMark->setVisible(false);
    showWheel(true);
    fadeTo(1).then([this] { _state = State::Open; }).run();
}

void Part::hideList() {
    if (_state != State::Open && _state != State::Opening) return;
    _state = State::Closing;
    mList->stopScrolling();
    // A blank middle row selects nothing, and the former answer stays.
    mTextField->setText(mList->selection().value_or(componentAnswer()));
    mQuestionMark->setVisible(!isComplete());
    fadeTo(0)
        .then([this] {
            // Closed comes before the event, so a listener finds the list gone and may open it
            // again.
            _state = State::Closed;
            showWheel(false);
            dispatchEventWith(HIDE_LIST_COMPLETE);
        })
        .run();
}

void Part::reset() {
    cancelSteps();
    _state = State::Closed;
    setTouchable(!isFixed());
    mQuestionMark->setVisible(!isFixed());
    mQuestionMark->setAlpha(1);
    mTextField->setText(isFixed() ? componentData->text : QString());
    mTextField->setAlpha(1);
    if (!mList) return;
    // Stands after the return above, as a fixed part has no window to hide.
    showWheel(false);
    mList->reset();
}

}  // namespace orvel::makeASentence
