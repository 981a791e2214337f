/*
 * Builds a page from a background picture, a text of separately touchable sentences and a set of
 * bubbles, all taken from the first question. A touch on the text is turned into a sentence
 * number, which selects both the sound to play and the block to colour. Sentences and bubbles
 * share the listener's ear: starting a sentence silences the current bubble, and a bubble that
 * answers a touch stops the sentence. mCurrentIndex and mCurrentbubbleItem remember what was last
 * marked and last touched. A touch on the picture closes the open bubbles.
 */
#include "orvel/sceneBehaviors/nonfiction/NonfictionBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/UIHelper.h"
#include "runtime/display/Shape.h"

namespace orvel::nonfiction {
namespace {

using Bubble = BubbleItemView;
using plumo::UIHelper;

const QString MAIN_ARMATRUE_NAME = MainArmature::NAME;

constexpr int LARGEST_FONT_SIZE = 40;
constexpr double TEXT_WIDTH = 920;
constexpr double TEXT_HEIGHT = 100;
// Where the text stands until it knows its height.
constexpr double TEXT_MIN_Y = 610;
constexpr double TEXT_MAX_HEIGHT = 115;

constexpr double PANEL_PADDING = 20;
constexpr double ABOVE_PANEL = 8;
constexpr double BELOW_PANEL = 15;
constexpr double PANEL_RADIUS = 15;

}  // namespace

// The order of the calls sets the layers: the picture goes to the bottom, the text above it, and
// the bubbles are added last and lie on top. The page needs at least one question.
void NonfictionBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    sceneData->answer->isFinished = true;

    const QuestionVO& question = *exercise().questions.at(0);
    addPicture(question.questionStem->imagePath);
    addText(question.questionStem->text);
    initSounds(*question.questionStem);
    addHomeButton();
    initBubbles(question);
}

void NonfictionBehavior::addPicture(const QString& path) {
    const auto picture = std::make_shared<plumo::SUSImage>(
        mViewAssetsBundlePlugin->getDynamicAssetData<rt::Texture>(path));
    picture->setName("picture");
    picture->setWidth(mSceneContentView->width());
    picture->setHeight(mSceneContentView->height());
    mModuleView->addChildAt(picture, 0);
    shellui::onTouch(*picture, rt::TouchPhase::Ended, _life, [this] { closeBubbles(); });
}

// Lays the text out at the largest size in a trial field, which is never added to the page, and
// takes the size to which autoscaling brings it. The fraction is cut off, so 31.8 gives 31 and the
// text does not outgrow the box.
int NonfictionBehavior::calFontSize(const QString& text) const {
    const auto field = makeText(TEXT_WIDTH, TEXT_HEIGHT, text, LARGEST_FONT_SIZE);
    field->setAutoScale(true);
    return int(field->fittedFontSize());
}

void NonfictionBehavior::addText(const QString& html) {
    NonfictionParser parser;
    parser.parse(
        html, NonficntionStyleFactory(mAppConfigPlugin->sceneDefaultFontName, calFontSize(html)));
    // Without a colour of its own a sentence takes the default of the style factory. markSentence
    // goes back to this same state when it removes the red.
    for (const text::TextBlock::Ptr& sentence : parser.blocks())
        sentence->style.setColor(std::nullopt);
    mBlockManager = std::make_shared<text::BlockManager>(parser.blocks());
    // Taken once, as the text does not change afterwards; only its colours do.
    mIndexArr = getIndexArr();

    const auto view = mQuestionTextRender = std::make_shared<text::GTextFieldRender>();
    view->init<NonfictionRender>(mBlockManager, parser.styleFactory(), TEXT_WIDTH);
    // Centres the text in the band of 115 below 610 for the time being: a view 75 high starts at
    // 630. layOutText sets the final y.
    view->setPosition(UIHelper::half(mSceneContentView->width() - TEXT_WIDTH),
                      TEXT_MIN_Y + (TEXT_MAX_HEIGHT - view->height()) / 2);
    // The panel and the home button depend on the real height, so they wait for the render to be
    // ready.
    view->on(text::GTextFieldRender::EVENT_READY, _life, [this] { layOutText(); });
    onRelease(*view, _life, [this](const rt::Touch& touch) { onQuestionTextTouchHandler(touch); });
    mModuleView->addChild(view);
}

void NonfictionBehavior::layOutText() {
    const double height = mQuestionTextRender->height();
    // Leaves room below the text for the padding and the margin of the panel. On a page 700 high,
    // a text 75 high starts at 590, and its panel ends at 685, 15 above the edge.
    mQuestionTextRender->setY(mSceneContentView->height() - BELOW_PANEL - PANEL_PADDING - height);
    const QRectF text(mQuestionTextRender->x(), mQuestionTextRender->y(), TEXT_WIDTH, height);

    const auto panel = std::make_shared<rt::Shape>();
    panel->drawRoundRect(text + QMarginsF(1, 1, 1, 1) * PANEL_PADDING,
                         {PANEL_RADIUS, PANEL_RADIUS, PANEL_RADIUS, PANEL_RADIUS}, Qt::white);
    // Index 1 lies just above the picture, which holds index 0, and so behind the text.
    mModuleView->addChildAt(panel, 1);

    // In the corner it would cover the end of the last line.
    const rt::DisplayObject::Ptr home = mModuleView->getItem("home_btn");
    home->setY(text.top() - PANEL_PADDING - ABOVE_PANEL - home->height());
}

void NonfictionBehavior::initSounds(const QuestionStemVO& stem) {
    mSoundGroup->setSoundObjects(soundsOf(stem.resources.value_or(ResourcesVO()).soundPaths));
    // A sentence loses its red as soon as its own sound has ended.
    mSoundGroup->on(SoundObjectGroup::SOUND_GROUP_SINGLE_SOUND_END, _life,
                    [this] { markSentence(NONE); });
}

void NonfictionBehavior::addHomeButton() {
    mModuleView->getItem("home_btn")->on(rt::events::TRIGGERED, _life, [this] {
        mSceneHelperPlugin->requestGotoTargetScene(0);
    });
}

void NonfictionBehavior::initBubbles(const QuestionVO& question) {
    // Runs down to the smallest size that any bubble needs, since fittingTextSize gives back at
    // most what it is handed. If three bubbles fit at 40, 32 and 36, the result is 32 for all of
    // them.
    double bubbleTextSize = LARGEST_FONT_SIZE;
    for (const QuestionComponentVO::Ptr& component : question.questionComponents) {
        const auto movie = movieOf(component->imagePath, MAIN_ARMATRUE_NAME);
        // A component without a usable figure gets no bubble, so mBubbleItems can be shorter than
        // the list of components.
        if (!movie || !movie->armature()) continue;
        const auto bubble = mBubbleItems.emplace_back(makeView<Bubble>());
        bubble->addSkeletonMovieAndSound(movie, component);
        bubbleTextSize = bubble->fittingTextSize(bubbleTextSize);
        // The handler holds a plain pointer, because a shared one would make the bubble own itself
        // through its own listener.
        bubble->on(rt::events::TOUCH, _life, [this, touched = bubble.get()](rt::TouchEvent& event) {
            if (const auto touch = event.touch(*touched, rt::TouchPhase::Ended))
                onBubbleItemsTouchHandler(rt::shared(touched), *touch);
        });
        mModuleView->addChild(bubble);
    }
    // A second pass, as the common size is known only when the last bubble has been measured. It
    // has to come before the first opening, when a bubble makes its text field.
    for (const Bubble::Ptr& bubble : mBubbleItems)
        bubble->textSize = bubbleTextSize;
}

std::vector<int> NonfictionBehavior::getIndexArr() const {
    std::vector<int> offsets;
    for (const text::TextBlock::Ptr& sentence : mBlockManager->blocks())
        offsets.push_back(mBlockManager->getChatNumBeforeBlock(sentence));
    return offsets;
}

void NonfictionBehavior::onQuestionTextTouchHandler(const rt::Touch& touch) {
    const auto render = mQuestionTextRender->textFieldRender();
    const int character = render->getIndexByPoint(touch.location(*render));
    if (character < 0) return;
    // Finds the first sentence that starts after the character; the one before it was touched.
    // With starts 0, 12 and 30, character 12 leads to index 2 and so to sentence 1, and character
    // 35 leads to the end and so to sentence 2.
    const auto following = std::ranges::upper_bound(mIndexArr, character);
    setQuestionColorAndPlaySound(int(following - mIndexArr.begin()) - 1);
}

void NonfictionBehavior::setQuestionColorAndPlaySound(int sentence) {
    if (mCurrentbubbleItem) mCurrentbubbleItem->silence();
    mSoundGroup->stop();
    // There may be fewer sounds than sentences. A sentence without one is still marked.
    if (mSoundGroup->getSoundAtIndex(sentence)) mSoundGroup->playSoundAtIndex(sentence);
    markSentence(sentence);
}

// Takes the red from the former sentence and gives it to the new one, where NONE stands for no
// sentence on either side. Blocks are found by number, so their order must stay that of mIndexArr.
// The render is redrawn only if the mark has moved.
void NonfictionBehavior::markSentence(int sentence) {
    const int before = std::exchange(mCurrentIndex, sentence);
    if (before == sentence) return;
    const text::TextBlock::List sentences = mBlockManager->blocks();
    if (before != NONE) sentences[before]->style.setColor(std::nullopt);
    if (sentence != NONE)
        sentences[sentence]->style.setColor(NonficntionStyleFactory::SELECT_COLOR);
    mQuestionTextRender->textFieldRender()->update();
}

void NonfictionBehavior::stopQuestionSound() {
    if (!mSoundGroup->isPlaying()) return;
    mSoundGroup->stop();
    markSentence(NONE);
}

void NonfictionBehavior::onBubbleItemsTouchHandler(const Bubble::Ptr& bubble,
                                                   const rt::Touch& touch) {
    // Brings the bubble to the front, so that its neighbours do not cover it when it opens.
    mModuleView->setChildIndex(bubble, mModuleView->numChildren() - 1);
    const Bubble::Ptr former = mCurrentbubbleItem;
    if (former && former != bubble && former->state == Bubble::BUBBLE_APPEARED_STATE)
        former->silence();

    // While a bubble is opening or closing it matches neither case, so a second tap cannot start
    // its animation again.
    if (bubble->state == Bubble::FLASH_STATE) {
        mCurrentbubbleItem = bubble;
        stopQuestionSound();
        bubble->playSkeleton(Bubble::BUB_APPEAR, 1);
    } else if (bubble->state == Bubble::BUBBLE_APPEARED_STATE) {
        mCurrentbubbleItem = bubble;
        onOpenBubbleTouched(*bubble, bubble->partOf(*touch.target));
    }
}

void NonfictionBehavior::onOpenBubbleTouched(Bubble& bubble, Bubble::Part part) {
    // A part that has nothing to do, such as a text without a sound, leaves the sentence playing.
    if (!bubble.answersAt(part)) return;
    stopQuestionSound();
    if (part == Bubble::Part::Point) bubble.playSkeleton(Bubble::BUB_DISAPPEAR, 1);
    if (part == Bubble::Part::Text) bubble.playTextSound();
    if (part == Bubble::Part::Picture) bubble.playBubbleSound();
}

void NonfictionBehavior::closeBubbles() {
    // Only fully open bubbles are closed. One that is flashing or already closing is left as it
    // is.
    for (const Bubble::Ptr& bubble : mBubbleItems)
        if (bubble->state == Bubble::BUBBLE_APPEARED_STATE)
            bubble->playSkeleton(Bubble::BUB_DISAPPEAR, 1);
}

void NonfictionBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    stopQuestionSound();
    closeBubbles();
    for (const Bubble::Ptr& bubble : mBubbleItems)
        bubble->stopAllSound();  // of one that is still opening
    mCurrentbubbleItem = nullptr;
}

void NonfictionBehavior::onDestroy() {
    mSoundGroup->dispose();
    PageBehavior::onDestroy();
}

}  // namespace orvel::nonfiction
