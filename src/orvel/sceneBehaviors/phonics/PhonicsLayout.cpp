/*
 * Works out where the cards stand, as left edges centred across PAGE. One way keeps a single row
 * grouped by question and also returns each group's span, the other fills one or two rows. Cards
 * are added from left to right, the upper row first.
 */
#include "orvel/sceneBehaviors/phonics/PhonicsLayout.h"

#include "plumo/UIHelper.h"

#include <numeric>

namespace orvel::phonics {

namespace {

using plumo::UIHelper;

constexpr double OPTIN_BASE_WIDTH = 185;
/// For none to five cards; more have none.
constexpr std::array BASE_GAPS{0, 0, 200, 80, 50, 15};
/// In gaps between cards.
constexpr int QUESTION_GAP = 4;

constexpr double WITHOUT_QUESTION_BASE_GAP = 135;
constexpr std::array WITHOUT_QUESTION_LINE_Y{150, 430};
constexpr std::array WITHOUT_QUESTION_AND_IMG_LINE_Y{170, 330};

}  // namespace

// The row is as wide as with even gaps, but a break between questions takes four shares of the
// room. For {2, 2} the room is 50 * 3 = 150 and the gap 150 / (3 + 3) = 25, so the cards start at
// 67, 277, 562 and 772. More than five cards get no room and touch.
PhonicsLayout PhonicsLayout::withQuestions(const std::vector<int>& counts, double y) {
    const int total = std::accumulate(counts.begin(), counts.end(), 0);
    const int breaks = int(counts.size()) - 1;
    const double room = total < std::ssize(BASE_GAPS) ? BASE_GAPS[total] * (total - 1) : 0;
    const double gap = room / std::max(1, total - 1 + (QUESTION_GAP - 1) * breaks);

    PhonicsLayout layout;
    double start = UIHelper::half(PAGE.width() - room - OPTIN_BASE_WIDTH * total);
    for (const int count : counts) {
        for (int i = 0; i < count; ++i)
            layout.cards.emplace_back(start + (OPTIN_BASE_WIDTH + gap) * i, y);
        layout.questions.push_back({start, (OPTIN_BASE_WIDTH + gap) * count - gap});
        start += layout.questions.back().width + QUESTION_GAP * gap;
    }
    return layout;
}

PhonicsLayout PhonicsLayout::withoutQuestion(int count, QSizeF card, bool hasImage) {
    // Four cards stand 2 + 2, five 3 + 2 and six 3 + 3. Up to three fill one row, and the second
    // addRow then adds nothing.
    const int first = std::min(count, count % 2 == 0 && count % 3 != 0 ? 2 : 3);
    const double pitch = card.width() + WITHOUT_QUESTION_BASE_GAP;
    PhonicsLayout layout;
    const auto addRow = [&](int length, double y) {
        const int start = UIHelper::half(PAGE.width() - pitch * length + WITHOUT_QUESTION_BASE_GAP);
        for (int i = 0; i < length; ++i)
            layout.cards.emplace_back(start + pitch * i, y);
    };
    const auto [upper, lower] =
        hasImage ? WITHOUT_QUESTION_LINE_Y : WITHOUT_QUESTION_AND_IMG_LINE_Y;
    addRow(first, first == count ? UIHelper::half(PAGE.height() - card.height()) : upper);
    addRow(count - first, lower);
    return layout;
}

}  // namespace orvel::phonics
