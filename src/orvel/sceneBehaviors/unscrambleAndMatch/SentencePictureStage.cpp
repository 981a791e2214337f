/*
 * Fills the matching stage with sentences on the left and pictures on the right, one pair per
 * question. The answer rows have two uses: beside the first stage they are strips at stripX, and
 * at the end they show the answer in the middle. On the switch the strips shrink and slide left
 * while the pictures slide in, and then the linkable sentences take the strips' place. Positions
 * are set in reset(), so onInit() ends with it.
 */
#include "orvel/sceneBehaviors/unscrambleAndMatch/SentencePictureStage.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/UMItemViews.h"
#include "orvel/utils/ArrayUtil.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::unscrambleAndMatch {

namespace {

using Item = matching::Linker::Item;

constexpr double SWITCH_SECONDS = 2;
const QString SWITCH_EASE = "easeInOut";
constexpr double SHRUNK_STRIP_SCALE = 0.72;
/// Of the strip's width.
constexpr double SENTENCE_SHIFT = 0.125;
constexpr double STRIPS_SHIFT = 45;
constexpr double PICTURES_SHIFT = 150;

}  // namespace

void SentencePictureStage::onInit() {
    MatchingStage::onInit();
    // Both layers start at the same height, so that strips and sentences with the same row number
    // line up.
    mAnswerSprite->setY(_settings.rows.topPadding);
    mMatchSprite->setY(_settings.rows.topPadding);
    initAnswerItems();
    initMatchSentenceItems();
    reset();
}

void SentencePictureStage::initAnswerItems() {
    std::vector<rt::TextField::Ptr> fields;
    for (const QuestionVO::Ptr& question : _questions) {
        const auto row = makeComponentAs<AnswerItem>("UMAnswerItemView");
        row->build(question, _settings.rows.itemHeight, _settings.stripWidth);
        // The count before push_back is the row's index, so the first row is 0.
        row->setY(_settings.rows.rowY(int(_rows.size())));
        mAnswerSprite->addChildAt(row, 0);
        _rows.push_back(row);
        mAnswerItems.push_back(row);
        fields.push_back(row->textField());
    }
    // Waits until all rows are built, because the fields are sized as one set.
    TextFieldUtil::shareSmallestSize(fields, _settings.largestFontSize);
}

void SentencePictureStage::initMatchSentenceItems() {
    std::vector<rt::TextField::Ptr> fields;
    const auto add = [&](const auto& item, Item::Role role, const QuestionVO::Ptr& question) {
        item->fitRow(_settings.rows.itemHeight);
        mLinker.add(item, role, question);
        item->validate();
        mMatchSprite->addChild(item);
    };
    // Each question adds one item to each column, so the columns are equally long. Both follow
    // question order here; only the layout mixes the pictures.
    for (const QuestionVO::Ptr& question : _questions) {
        const auto sentence = makeComponentAs<UMSentenceItemView>("MatchSentenceItemView");
        add(sentence, Item::ROLE_POSITIVE, question);
        add(makeComponentAs<UMImgItemView>("MatchImgItemView"), Item::ROLE_NATIVE, question);
        fields.push_back(sentence->textField());
    }
    TextFieldUtil::shareSmallestSize(fields, _settings.largestFontSize);
}

void SentencePictureStage::layoutMatchSentenceItems() {
    const UMSceneLayoutHelper& rows = _settings.rows;
    for (int row = 0; const Item::Ptr& sentence : mLinker.positives())
        sentence->setPosition(rows.horizontalPadding, rows.rowY(row++));
    // A copy, so the shuffle leaves the linker's own order alone.
    matching::Linker::Items pictures = mLinker.negatives();
    const double right = rows.horizontalPadding + rows.width;
    // Lines up the right edges: with padding 20 and width 900, a picture 160 wide stands at 920 -
    // 160 = 760.
    for (int row = 0; const Item::Ptr& picture : ArrayUtil::shuffle(pictures))
        picture->setPosition(right - picture->width(), rows.rowY(row++));
}

void SentencePictureStage::showSentences(bool areShown) {
    for (const Item::Ptr& sentence : mLinker.positives())
        sentence->setVisible(areShown);
}

void SentencePictureStage::switchPage() {
    MatchingStage::switchPage();
    for (const AnswerItem::Ptr& row : _rows)
        shrinkStrip(*row);
    // The layer starts 150 to the right and slides to 0. Its sentences are still hidden, so only
    // the pictures are seen to move.
    mMatchSprite->setX(PICTURES_SHIFT);
    steps()
        .lockScene()
        .startTween(mAnswerSprite, SWITCH_SECONDS, {{"x", -STRIPS_SHIFT}}, SWITCH_EASE)
        .tween(mMatchSprite, SWITCH_SECONDS, {{"x", 0}}, SWITCH_EASE)
        .then([this] { finishSwitch(); })
        .run();
}

void SentencePictureStage::shrinkStrip(const AnswerItem& row) {
    const rt::TextField::Ptr& sentence = row.textField();
    // A strip 800 wide moves its sentence 100 to the left, which keeps it on the shrinking strip.
    const double x = sentence->x() - row.imgWhiteBG()->width() * SENTENCE_SHIFT;
    sentence->setVisible(true);
    steps()
        .startTween(row.imgWhiteBG(), SWITCH_SECONDS, {{"scaleX", SHRUNK_STRIP_SCALE}}, SWITCH_EASE)
        .startTween(sentence, SWITCH_SECONDS, {{"x", x}}, SWITCH_EASE)
        .run();
}

void SentencePictureStage::finishSwitch() {
    // The linkable sentences appear as the strips' layer goes, so the column does not stand empty.
    showSentences(true);
    mAnswerSprite->setVisible(false);
    // Needed when firstStageHasCheck is false, as reset() then hides the button for the first
    // stage.
    mPage.checkButton->setVisible(true);
}

void SentencePictureStage::showAnswerItems() {
    MatchingStage::showAnswerItems();
    // Takes back the slide to -45 from the switch, which would put the centred rows off the
    // middle.
    mAnswerSprite->setX(0);
    // With a content width of 1024 and rows of 800, each row stands at 112.
    for (const AnswerItem::Ptr& row : _rows)
        row->setX((mAppConfigPlugin->sceneContentWidth - _settings.rows.answerItemWidth) / 2);
}

void SentencePictureStage::reset() {
    MatchingStage::reset();
    // Runs after the base reset, which leaves this button's visibility as it was.
    mPage.checkButton->setVisible(_settings.firstStageHasCheck);
    mAnswerSprite->setX(0);
    // The strips are part of the answer layer, so it has to be visible during the first stage too.
    mAnswerSprite->setVisible(true);
    for (const AnswerItem::Ptr& row : _rows)
        row->setX(_settings.stripX);
    showSentences(false);
    // Shuffles again, so the pictures may stand in another order after each reset.
    layoutMatchSentenceItems();
}

}  // namespace orvel::unscrambleAndMatch
