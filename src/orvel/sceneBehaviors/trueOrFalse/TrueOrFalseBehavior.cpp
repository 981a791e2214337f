/*
 * Fills a list with one row per question and fits the rows to its height. First the letters shrink
 * while the rows overflow, then the height left over is shared out as gaps. Both steps measure
 * with getExcessHeight(), so the rows must be added before either runs. A reset scrolls back to
 * the top and reopens each row.
 */
#include "orvel/sceneBehaviors/trueOrFalse/TrueOrFalseBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/common/utils/StampHelper.h"

namespace orvel::trueOrFalse {

constexpr double V_GAP = 15;
constexpr double BELOW_LAST_ROW = 10;
constexpr double LIST_X = 80;
constexpr double LIST_MARGINS = 100;
constexpr size_t MOST_FITTED_ROWS = 5;
constexpr double SCROLL_BACK_SECONDS = 0.8;

void TrueOrFalseBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    onRelease(*mModuleView->getItem("imgReset"), _life, [this] { reset(); });
    initList();
    for (const QuestionVO::Ptr& question : exercise().questions)
        addRow(question);
    adjustChildrenFontSize();
    layoutChildren();
    StampHelper::addVersionStamp(*mModuleView);
}

void TrueOrFalseBehavior::initList() {
    sconQuestionItemsContainer =
        mModuleView->getItem<plumo::SUFScrollContainer>("sconQuestionItemsContainer");
    rt::Scroller& list = *sconQuestionItemsContainer;
    list.verticalPolicy = rt::Scroller::Policy::Off;
    list.setBarMode(rt::Scroller::BarMode::None);
    list.setWidth(mAppConfigPlugin->sceneContentWidth - LIST_MARGINS);
    list.setX(LIST_X);
}

void TrueOrFalseBehavior::addRow(const QuestionVO::Ptr& question) {
    using Row = TrueOrFalseItemView;
    const auto row = mViewAssetsBundlePlugin->createComponentByName<Row>(
        "TrueOrFalseItemView", plumo::Factory::builderOf<Row>());
    // Stored before setData(), so that size() gives the row's number, counted from 1.
    mTrueOrFalseItems.push_back(row);
    row->page = mModuleView;
    row->setData(question, int(mTrueOrFalseItems.size()), sconQuestionItemsContainer->width());
    sconQuestionItemsContainer->addChild(adopted(row));
}

// The height left when rows stand V_GAP apart, negative when they overflow. With a height of 400
// and three rows of text 45 high without overhang, it is 400 - 45 - 60 - 70 = 225. A single row
// counts as the first, not as the last.
double TrueOrFalseBehavior::getExcessHeight() const {
    double excess = sconQuestionItemsContainer->height();
    for (const auto& row : mTrueOrFalseItems) {
        const bool isFirst = row == mTrueOrFalseItems.front();
        const bool isLast = !isFirst && row == mTrueOrFalseItems.back();
        excess -=
            (isFirst ? 0 : V_GAP) + row->textHeight() + (isLast ? BELOW_LAST_ROW : row->overhang());
    }
    return excess;
}

void TrueOrFalseBehavior::adjustChildrenFontSize() {
    // With no rows, nothing in the loop below could ever end it.
    bool canShrink = !mTrueOrFalseItems.empty() && mTrueOrFalseItems.size() <= MOST_FITTED_ROWS;
    while (canShrink && getExcessHeight() < 0)
        for (const auto& row : mTrueOrFalseItems)
            canShrink = row->reduceFontSize();
}

void TrueOrFalseBehavior::layoutChildren() {
    const double rows = double(mTrueOrFalseItems.size());
    const double excess = std::max(getExcessHeight(), 0.0);
    const bool isSpread = excess > V_GAP * (rows - 1);
    // Ample room also leaves a gap above the first row: an excess of 225 with three rows gives (45
    // + 225) / 4 = 67.5. An excess of 20 is not above 30, so the first row stays at 0 and the gaps
    // become 15 + 20 / 2 = 25. The lower bound of 1 avoids dividing by zero for a single row.
    const double gap =
        isSpread ? (V_GAP * rows + excess) / (rows + 1) : V_GAP + excess / std::max(rows - 1, 1.0);
    double y = isSpread ? gap : 0;
    for (const auto& row : mTrueOrFalseItems) {
        row->setY(y);
        y += row->textHeight() + gap;
    }
}

void TrueOrFalseBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    sconQuestionItemsContainer->scrollTo(0, 0, SCROLL_BACK_SECONDS);
    for (const auto& row : mTrueOrFalseItems)
        row->resetProperties();
}

}  // namespace orvel::trueOrFalse
