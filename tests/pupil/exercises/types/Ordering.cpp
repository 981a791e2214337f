/*
 * Answers exercises whose tiles must be put in order or whose items must be joined in pairs, and
 * ties each way of answering to its controllers in an Answering constant. For ordering, the
 * expected contents come from the exercise data, are matched with the tiles on screen, and the
 * tiles then go one by one to numbered slots or to the end of a line. Pairs are found by their
 * cell number instead. A wrong answer is the right one with its first two entries swapped, so the
 * exercise needs at least two.
 */
#include "praxo/board/PairItem.h"
#include "pupil/exercises/Exercises.h"

// She drags and taps in turn.

namespace ways {

namespace {

using praxo::board::Card;
using praxo::board::PairItem;

/// What belongs into the answer, in its order.
QStringList keyOf(const learning::ExerciseData& exercise) {
    const QString& module = exercise.params.module;
    const learning::ExerciseCell& first = exercise.cell(0);
    const QString& text = first.component(0).text;
    // One entry for each character: "cat" gives c, a, t.
    if (module.startsWith("LR_")) return {text.begin(), text.end()};
    QStringList key;
    if (module.endsWith("_P")) {
        for (const learning::ExerciseCell& cell : exercise.exerciseCells)
            key += cell.component(0).text;
    } else if (module.contains("_IAP_")) {
        // Only IM4_IAP_IRO leaves out the pictures that are no keys; in the other modules of this
        // branch each picture belongs to the answer.
        for (const learning::Component& picture : first.components)
            if (picture.is_key || module != "IM4_IAP_IRO") key += picture.image;
    } else {
        // A component may hold several tiles: "a|b" followed by "c" gives a, b, c.
        for (const learning::Component& words : first.components)
            key += words.text.split('|');
    }
    return key;
}

/// The tiles in the order in which she takes them. To be wrong she begins with the second.
std::vector<rt::DisplayObject::Ptr> tilesInOrder(const Sitting& sitting) {
    QStringList wanted = keyOf(sitting.exercise);
    if (!sitting.isRight()) wanted.swapItemsAt(0, 1);
    auto left = sitting.pupil.all("tile_*");
    std::vector<rt::DisplayObject::Ptr> tiles;
    for (const QString& content : wanted) {
        const auto tile = std::ranges::find_if(
            left, [&](const auto& one) { return dynamic_cast<Card&>(*one).content() == content; });
        // The next line dereferences the tile, so giveUp must not return.
        if (tile == left.end()) sitting.pupil.giveUp("no tile shows " + content);
        tiles.push_back(*tile);
        // A tile is used once, so that a content that occurs twice, like the two l in "ball",
        // finds two different tiles.
        left.erase(tile);
    }
    return tiles;
}

/// The tour sees her first drag before she lets go.
void drag(const Sitting& sitting, const scripted::Spot& from, const scripted::Spot& to, int step) {
    sitting.pupil.press(from);
    sitting.pupil.moveTo(to, 100);
    // Step 0 does not come through here, so step 1 is her first drag.
    if (step == 1 && sitting.isRight()) sitting.look("dragging");
    sitting.pupil.lift();
}

void fillSlots(const Sitting& sitting) {
    int slot = 0;
    for (const auto& tile : tilesInOrder(sitting)) {
        const Thing target = "target_" + QString::number(slot) + "/bg";
        // Slots 0, 2, 4 go through bring, slots 1, 3, 5 through drag.
        slot % 2 == 0 ? sitting.pupil.bring(tile, target) : drag(sitting, tile, target, slot);
        ++slot;
    }
}

void buildSentence(const Sitting& sitting) {
    int position = 0;
    for (const auto& tile : tilesInOrder(sitting)) {
        // The word hangs above her finger.
        const QPointF corner = sitting.pupil.areaOf("board").bottomRight();
        // A box of 60 by 60 that begins 60 left of the board's corner and 32 above it: for a
        // corner at (500, 300) its centre is (470, 298). The board is measured again for each
        // word.
        const QRectF lineEnd(corner - QPointF(60, 32), QSizeF(60, 60));
        position % 2 == 0 ? sitting.pupil.bring(tile, lineEnd)
                          : drag(sitting, tile, lineEnd, position);
        ++position;
    }
}

Thing itemOf(int cell, bool carriesLine) {
    // Both items of a pair have the same cell number; only the one with a child "line" is the
    // starting side.
    const Thing item("the item of a cell", [=](const rt::DisplayObject& object) {
        const auto* pair = dynamic_cast<const PairItem*>(&object);
        return pair && pair->cell == cell && bool(pair->getItem("line")) == carriesLine;
    });
    return Thing("bg").in(item);
}

/// To be wrong she mixes up the first two pairs.
void joinPairs(const Sitting& sitting) {
    for (int cell = 0; cell < std::ssize(sitting.exercise.exerciseCells); ++cell) {
        const Thing one = itemOf(cell, true);
        // In a wrong sitting cell 0 meets the item of cell 1 and cell 1 that of cell 0; from cell
        // 2 on the pairs are right.
        const Thing other = itemOf(sitting.isRight() || cell > 1 ? cell : 1 - cell, false);
        // Three ways in turn: cell 0 taps both items, cell 1 drags from the line's side, cell 2
        // drags towards it.
        if (cell % 3 == 0) {
            sitting.pupil.tap(one);
            sitting.pupil.tap(other);
        } else {
            cell % 3 == 1 ? drag(sitting, one, other, cell) : drag(sitting, other, one, cell);
        }
    }
    // Only a wrong first try that is to be pictured, with quick feedback on, is submitted here.
    if (sitting.isRight() || sitting.pictures.isEmpty() || sitting.tryNumber > 1) return;
    // The solution will take the place of these marks.
    if (!sitting.controller.app().LearningCfg().quickFeedback) return;
    sitting.pupil.tap("btnSubmit");
    sitting.pupil.glance(sitting.pictures + "-marked");
}

const Answering withSlots({"ImageRecorderSoundController", "ParaRecorderBaseController",
                           "ParaRecorderSoundController", "ParaRecorderSoundController2",
                           "LetterRearrangeBaseController", "LetterRearangeSoundController",
                           "LetterRearrangeImageController", "LetterRearrangeByOrderController"},
                          fillSlots, {.wrongAtMost = 0});
const Answering sentences({"SentenceRecorderBaseController", "SentenceRecorderSoundController",
                           "SentenceRecorderImageController", "SentenceRecorderOrderController"},
                          buildSentence, {.wrongAtMost = 0});
// From the third pair on a wrong sitting is still right, so its limit cannot be 0 as above.
const Answering pairs({"MatchingBaseController", "PicMatchingPicController",
                       "PicMatchingWordController", "PicMatchingSoundController"},
                      joinPairs, {.wrongAtMost = 67});

}  // namespace

}  // namespace ways
