#include "praxo/board/TileController.h"

namespace praxo::board {

TileMover::Listener TileController::listener() {
    return {.mayMove = [this] { return isAnswering(); },
            .onChange = [this](bool isComplete) { setAnswerComplete(isComplete); },
            .onFill = [this] { playEffectSnd(LearningsConst::SND_FILL); }};
}

QStringList TileController::placedContents() const {
    QStringList contents;
    for (const auto& tile : placedTiles())
        contents += tile ? tile->content() : QString();
    return contents;
}

void TileController::showVerdict(Verdict verdict) {
    if (verdict == Verdict::Wrong) btnCheck()->setVisible(false);
    BoardController::showVerdict(verdict);
}

void TileController::markAnswer() {
    const Cards placed = placedTiles();
    const Cards& targets = tileBoard().targets();
    for (int place = 0; place < std::ssize(placed); ++place) {
        if (!placed[place]) continue;
        const Look look = isRightAt(place) ? Look::Right : Look::Wrong;
        placed[place]->showLook(look);
        if (!targets.empty()) targets[place]->showLook(look);
    }
}

void TileController::wrongShow(int step) {
    for (const auto& tile : tileBoard().tiles())
        if (tile->look() == Look::Wrong) tile->WrongShow(step);
}

}  // namespace praxo::board
