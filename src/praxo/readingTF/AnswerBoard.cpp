/*
 * Fills the side panel with one item for each statement that has a text, stacked from the top, and
 * returns their icon pairs to the caller. The panel is cleared first, so it can be filled again
 * for the next exercise.
 */
#include "praxo/readingTF/AnswerBoard.h"

#include "praxo/readingTF/AnswerItem.h"
#include "praxo/readingTF/QuestionBoard.h"

namespace praxo::readingTF {

namespace {

constexpr QRectF KIDS_LIST(15, 8, 425, 510);
constexpr QRectF TEENS_LIST(25, 8, 425, 510);
constexpr double FIRST_Y = 5;

}  // namespace

std::map<int, listeningTF::TrueFalsePair::Ptr> AnswerBoard::createAnswerBoard(
    const std::vector<learning::Component>& statements, const rt::TextureAtlas& atlas,
    bool isTeens) {
    clear();
    _scrollContainer->setBox(isTeens ? TEENS_LIST : KIDS_LIST);
    _scrollContainer->setBarMode(rt::Scroller::BarMode::Fixed);
    std::map<int, listeningTF::TrueFalsePair::Ptr> pairs;
    double y = FIRST_Y;
    for (size_t i = 0; i < statements.size(); ++i) {
        if (statements[i].text.isEmpty()) continue;
        const auto item = std::make_shared<AnswerItem>(statements[i], atlas, fontSizeFor(isTeens));
        item->setY(y);
        // An item 80 high at 5 puts the next one at 5 + 80 + 25 = 110.
        y += item->height() + AnswerItem::TEXT_GAP;
        _scrollContainer->addChild(item);
        // The key is the position among all components: if the second of three has no text, the
        // keys are 0 and 2.
        pairs[int(i)] = item->pair();
    }
    return pairs;
}

}  // namespace praxo::readingTF
