/*
 * Builds a picture, a word and an answer row for each question and moves the pictures and words
 * from their waiting columns to the matching columns. Both kinds of item go into mLinker, which
 * pairs them by text. reset puts the columns at their start and hides the words and the check
 * button; switchPage shows the words, slides both columns inwards and then brings the button back.
 */
#include "orvel/sceneBehaviors/findAndMatch/PictureWordStage.h"

#include "orvel/utils/ArrayUtil.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::findAndMatch {

namespace {

using Item = matching::Linker::Item;

struct FMSceneLayoutHelper {
    double topPicPadding = 148;
    double topWordPadding = 170;
    // The rows of a column lie this far apart: four pictures stand at y 148, 286, 424 and 562.
    double verticalGap = 138;
    double leftPicPaddingOne = 69;
    double leftWordPaddingOne = 716;
    // Each column moves inwards by this much: pictures from x 69 to 224, words from 716 to 561.
    double horizontalDisplace = 155;
};
constexpr FMSceneLayoutHelper PLACES;
constexpr QPointF FIRST_ANSWER{262, 140};
constexpr double ANSWER_STEP = 143;
constexpr double SWITCH_SECONDS = 2;

}  // namespace

void PictureWordStage::onInit() {
    MatchingStage::onInit();
    // Two items with the same word cannot be told apart.
    mLinker.belongTogether = [](const QuestionVO& one, const QuestionVO& other) {
        return one.questionStem->text == other.questionStem->text;
    };
    initMatchSentenceItems();
    initAnswerItems();
    // Comes last, because it lays out the items made above.
    reset();
}

void PictureWordStage::initMatchSentenceItems() {
    std::vector<rt::TextField::Ptr> fields;
    for (const QuestionVO::Ptr& question : _questions) {
        const auto word = makeComponent<FindAndMatchWordItemView>("MatchSentenceItemView");
        const auto picture = makeComponent<FindAndMatchImgItemView>("MatchImgItemView");
        mLinker.add(word, Item::ROLE_NATIVE, question);
        mLinker.add(picture, Item::ROLE_POSITIVE, question);
        mMatchSprite->addChild(word);
        mMatchSprite->addChild(picture);
        mLeftImageItems.push_back(picture);
        word->validate();
        fields.push_back(word->textField());
    }
    // Done after the loop, since the smallest size is known only when every word is there.
    TextFieldUtil::shareSmallestSize(fields);
}

void PictureWordStage::initAnswerItems() {
    for (int k = 0; const QuestionVO::Ptr& question : _questions) {
        const auto row = makeComponent<FindAndMatchAnswerItemView>("AnswerItemView");
        row->build(question);
        row->setPosition(FIRST_ANSWER.x(), FIRST_ANSWER.y() + ANSWER_STEP * k++);
        // Index 0 puts each row beneath the earlier ones.
        mAnswerSprite->addChildAt(row, 0);
        mAnswerItems.push_back(row);
    }
}

void PictureWordStage::layoutMatchSentenceItems() {
    for (int k = 0; const auto& picture : ArrayUtil::shuffle(mLeftImageItems)) {
        picture->setPosition(PLACES.leftPicPaddingOne,
                             PLACES.topPicPadding + PLACES.verticalGap * k++);
        picture->setStatic();
    }
    for (int k = 0; const Item::Ptr& word : mLinker.negatives()) {
        word->setPosition(PLACES.leftWordPaddingOne,
                          PLACES.topWordPadding + PLACES.verticalGap * k++);
        word->setVisible(false);
    }
}

void PictureWordStage::switchPage() {
    MatchingStage::switchPage();
    // Puts the items at their starting columns, with the pictures shuffled anew, before move adds
    // its distance to their current x.
    layoutMatchSentenceItems();
    PageSteps slide = steps();
    const auto move = [&](const Item::Ptr& item, double distance) {
        slide.startTween(item, SWITCH_SECONDS, {{"x", item->x() + distance}}, "easeInOut");
    };
    for (const auto& picture : mLeftImageItems) {
        picture->setNormal();
        move(picture, PLACES.horizontalDisplace);
    }
    for (const Item::Ptr& word : mLinker.negatives()) {
        word->setVisible(true);
        move(word, -PLACES.horizontalDisplace);
    }
    // startTween does not hold up the steps, so a wait of the same length keeps the button hidden
    // until the slide ends.
    slide.lockScene()
        .wait(SWITCH_SECONDS)
        .then([this] { mPage.checkButton->setVisible(true); })
        .run();
}

void PictureWordStage::reset() {
    MatchingStage::reset();
    mPage.checkButton->setVisible(false);
    mAnswerSprite->setVisible(false);
    mMatchSprite->setVisible(true);
    layoutMatchSentenceItems();
}

}  // namespace orvel::findAndMatch
