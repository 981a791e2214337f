/*
 * Shows one half of a question's text on an item that can be linked. The text field is fetched
 * when the children are made; the role then decides both which half is shown and on which side the
 * circle lies.
 */
#include "orvel/sceneBehaviors/matching/uiComponents/MatchSentenceItemView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::matching {

namespace {

using plumo::UIHelper;

constexpr double SHADOW = 4;

}  // namespace

void MatchSentenceItemView::onInitChildren() {
    SpiderObjectBaseView::onInitChildren();
    tfText = getItem<rt::TextField>("tfText");
    tfText->setColor(0x000000);
    tfText->setBorder(false);
}

void MatchSentenceItemView::onInit() {
    SpiderObjectBaseView::onInit();
    setFontName(mAppConfigPlugin->sceneDefaultFontName);
}

void MatchSentenceItemView::measureSize() {
    if (height() > quadSize->height()) {
        quadSize->setHeight(quadSize->height() + sizeZoomInDiff);
        mcBackground->setHeight(mcBackground->height() + sizeZoomInDiff);
        imgWhiteCircle->setY(UIHelper::half(quadSize->height()));
        tfText->setY(imgWhiteCircle->y());
    }
    SpiderObjectBaseView::measureSize();
}

QString MatchSentenceItemView::textOf(const QuestionVO& question) const {
    // "sun|moon" gives "sun" to a positive item and "moon" to a native one; without a bar the
    // native item gets an empty text.
    return question.questionStem->text.split('|').value(role == ROLE_POSITIVE ? 0 : 1);
}

void MatchSentenceItemView::updateProperties() {
    tfText->setText(textOf(*mData));
}

void MatchSentenceItemView::updateLayout() {
    if (role == ROLE_NATIVE) {
        imgWhiteCircle->setX(UIHelper::half(imgWhiteCircle->width()));
        mcBackground->setX(quadSize->width() - mcBackground->width());
    }
    // The shadow does not count as part of the block: a width of 104 puts the text 50 from its
    // edge, not 52.
    tfText->setPosition(mcBackground->x() + UIHelper::half(mcBackground->width() - SHADOW),
                        mcBackground->y() + UIHelper::half(mcBackground->height() - SHADOW));
}

}  // namespace orvel::matching
