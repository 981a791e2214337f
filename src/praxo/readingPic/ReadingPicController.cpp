/*
 * Replaces the plain passage board by one with a picture, taken from the first passage cell that
 * names an image.
 */
#include "praxo/readingPic/ReadingPicController.h"

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "praxo/readingPic/QuestionPicBoard.h"

namespace praxo::readingPic {

void ReadingPicController::registerPassageBoard() {
    // Keeps the name that the base class registers, but with another type; showPassage asks for
    // that type, so the two must change together.
    registerItem<QuestionPicBoard>("QuestionBoard");
}

void ReadingPicController::showPassage(const reading::Cells& cells) {
    const auto pictured = std::ranges::find_if(
        cells, [](const auto& cell) { return !cell.question.image.isEmpty(); });
    skinItem<QuestionPicBoard>("questionBoard")
        ->create(cells,
                 pictured == cells.end() ? nullptr : getSUSkeletonMovie(pictured->question.image));
}

}  // namespace praxo::readingPic
