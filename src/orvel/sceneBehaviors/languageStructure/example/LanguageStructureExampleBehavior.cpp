/*
 * Shows one example at a time, a picture above two bubbles, with thumbnails to change it and two
 * buttons to open or cover the sentences. onReady() builds the pages and views, and
 * changePageToIndex() then fills the views, as the four bubbles are shared by all pages.
 * _areSentencesShown holds the choice made with the buttons, which carries over from page to page
 * until a reset.
 */
#include "orvel/sceneBehaviors/languageStructure/example/LanguageStructureExampleBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::languageStructure {
namespace {

using Page = LanguageStructureExampleBehavior;

constexpr double VIEW_BASE_Y = 420;
constexpr double TOTAL_HEIGHT = 260;
constexpr double TEXT_FIELD_HEIGHT = 160;
constexpr QRectF PICTURE{386, 160, 220, 220};
constexpr double THUMBNAIL_SIDE = 77;
constexpr double SKELETON_LIST_ALPHA = 0.5;
constexpr int ANIMATION_BASE_DELAY = 800;

const QString TILE = "SkeletonContainer";

// Places in mBubbles, in the order in which onReady() creates them: two left ones, then two right
// ones. Change both together.
enum Bubble { LEFT, SECOND_LEFT, RIGHT, SECOND_RIGHT };

}  // namespace

ComponentBuilderMap Page::getComponentBuilderMap() {
    ComponentBuilderMap builders = LanguageStructureBehavior::getComponentBuilderMap();
    builders[TILE] = plumo::Factory::builderOf<SkeletonContainerView>();
    return builders;
}

void Page::onReady() {
    LanguageStructureBehavior::onReady();
    initLanguageVOs();
    for (const bool isLeft : {true, true, false, false})
        createBubbleView(isLeft)->setVisible(false);
    // The event bubbles up from the bubble that is being read, so one listener on the container
    // serves all four.
    mBubbleContainer->on(BubbleView::BUBBLE_CLICKED, _life, [this] { _picture->play(1); });

    _showButton = mModuleView->getItem("lockBtn");
    _hideButton = mModuleView->getItem("unlockBtn");
    _showButton->on(rt::events::TRIGGERED, _life, [this] { setSentencesShown(true); });
    _hideButton->on(rt::events::TRIGGERED, _life, [this] { setSentencesShown(false); });
    setSentencesShown(false);

    _picture = makeTile(PICTURE.width());
    _picture->setPosition(PICTURE.topLeft());
    mModuleView->addChild(_picture);
    _arrow = mModuleView->getItem<plumo::SUContainer>("bgContainer")->getItem("arrowImg");
    _arrow->setVisible(_pages.size() > 1);
    if (_pages.size() > 1) addThumbnails();
    changePageToIndex();
}

void Page::initLanguageVOs() {
    for (const QuestionVO::Ptr& question : exercise().questions) {
        LanguageStructureExampleVO& page = _pages.emplace_back();
        for (const QuestionComponentVO::Ptr& component : question->questionComponents)
            page.bubbleVOs.push_back(BubbleVO::of(*component));
        // bubblesFor() reads places 0 and 1 unchecked. A missing sentence becomes a null one,
        // whose bubble stays hidden, and a third or later one is dropped.
        page.bubbleVOs.resize(2);
        fitFont(page.bubbleVOs, mAppConfigPlugin->sceneDefaultFontName, TEXT_FIELD_HEIGHT);
        if (const auto& resources = question->questionStem->resources)
            page.imagePath = resources->imagePaths.value(0);
    }
}

SkeletonContainerView::Ptr Page::makeTile(double side) {
    const auto tile = makeComponent<SkeletonContainerView>(TILE);
    tile->setWidth(side);
    tile->setHeight(side);
    return tile;
}

void Page::addThumbnails() {
    for (size_t i = 0; i < _pages.size(); ++i) {
        const SkeletonContainerView::Ptr tile = makeTile(THUMBNAIL_SIDE);
        // The place in _pages, which a click hands back to changePageToIndex().
        tile->index = int(i);
        tile->setPath(_pages[i].imagePath);
        tile->setChooseMode(true);
        tile->onClickCallback = _life.bind([this](int index) { changePageToIndex(index); });
        _thumbnails.add(*mModuleView, tile);
    }
}

void Page::changePageToIndex(int index) {
    if (_pages.empty()) return;
    const size_t place = size_t(index);
    LanguageStructureExampleVO& page = _pages[place];
    // An arrow 37 high goes (77 - 37) / 2 = 20 below yOf(), level with the middle of the
    // thumbnail.
    _arrow->setY(ThumbnailColumn::yOf(place) +
                 plumo::UIHelper::half(THUMBNAIL_SIDE - _arrow->height()));
    _thumbnails.choose(place, SKELETON_LIST_ALPHA);
    _picture->setPath(page.imagePath);

    stopReading();
    for (const BubbleView::Ptr& bubble : mBubbles)
        bubble->setVisible(false);
    const Bubbles bubbles = bubblesFor(page);
    // autoShow has to be set before setBubbleVO(), which copies the sentence and opens or covers
    // the board by it. stack() must wait until after the loop, since the text decides the height
    // of a bubble.
    for (size_t i = 0; i < bubbles.size(); ++i) {
        page.bubbleVOs[i].autoShow = _areSentencesShown;
        bubbles[i]->setBubbleVO(page.bubbleVOs[i]);
        bubbles[i]->setVisible(!page.bubbleVOs[i].isNull);
    }
    stack(bubbles, VIEW_BASE_Y, TOTAL_HEIGHT);
    if (_areSentencesShown) flyIn(bubbles, ANIMATION_BASE_DELAY);
}

Page::Bubbles Page::bubblesFor(const LanguageStructureExampleVO& page) const {
    // Two sentences on one side need two different bubbles: left and left give places 0 and 1,
    // left and right give 0 and 2.
    const Bubble upper = page.bubbleVOs[0].isOnLeftSide ? LEFT : RIGHT;
    const Bubble lower = page.bubbleVOs[1].isOnLeftSide ? LEFT : RIGHT;
    const Bubble second = upper == LEFT ? SECOND_LEFT : SECOND_RIGHT;
    return {mBubbles[upper], mBubbles[lower == upper ? second : lower]};
}

void Page::setSentencesShown(bool areShown) {
    _areSentencesShown = areShown;
    _showButton->setVisible(!areShown);
    _hideButton->setVisible(areShown);
    // Hidden bubbles are skipped, as changePageToIndex() hands them the current choice when it
    // next uses them.
    for (const BubbleView::Ptr& bubble : mBubbles)
        if (bubble->visible()) areShown ? bubble->showSentence() : bubble->hideSentence();
}

void Page::onReset(const rt::Value& restoreData) {
    LanguageStructureBehavior::onReset(restoreData);
    // Comes first, so that the first page is then laid out covered and without a flight.
    setSentencesShown(false);
    changePageToIndex();
}

}  // namespace orvel::languageStructure
