/*
 * Runs the part of picture matching that does not depend on the kind of partner. The skin's
 * container for the number of cells becomes the board; updateItems() then gives pictures and
 * partners their cells, has the subclass fill the partners and returns both rows to the pair
 * controller. The joined pairs are later written into the answer, and releaseBoard() empties the
 * items and takes the container off the skin.
 */
#include "praxo/picMatching/PicMatchingBaseController.h"

#include "learning/answers/PairAnswers.h"

namespace praxo::picMatching {

namespace {

const board::BoardCourse COURSE{.skin = "picMatching_skin",
                                .slideDistance = 960,
                                .pace = {.nextAfterRight = 1000,
                                         .nextAfterWrong = 2200,
                                         .popAfter = 1200,
                                         .resetAfter = 1200,
                                         .unlockAfter = 2800},
                                .solutionAfter = 1200,
                                .stopsPromptAtBack = true};
constexpr double BAND_THRESHOLD = 4.1;
constexpr QPointF RIGHT_MARK{-80, -52};  // from the last picture's bottom right corner

}  // namespace

PicMatchingBaseController::PicMatchingBaseController(LearningBaseApp& app, double reachUp,
                                                     double reachDown)
    : PairController(app, COURSE, {{0, -1}, BAND_THRESHOLD, {reachUp, reachDown}}) {}

void PicMatchingBaseController::registerUiBuilder() {
    registerItem<ItemContainer>("ItemContainer");
    registerItem<PicItem>("PicItem");
    registerItem<SoundItem>("SoundItem");
    registerItem<WordItem>("WordItem");
}

std::shared_ptr<SlidingContainer> PicMatchingBaseController::findBoard() const {
    // The skin has a container for a given number of cells, such as "container4" for four. A null
    // result makes isPlayable() false.
    return skinItem<ItemContainer>("container" + QString::number(cellCount()));
}

shellui::SUContainer::Ptr PicMatchingBaseController::soundGroup() const {
    return skinItem<shellui::SUContainer>("sound");
}

PicMatchingBaseController::Sides PicMatchingBaseController::updateItems() {
    moduleSkin()->addChild(findBoard());
    // Shuffles the partners alone. With columns {2, 0, 1}, the picture of cell 0 stays in column 0
    // while its partner goes to column 2.
    const std::vector<int> columns = board::shuffledIndexes(cellCount());
    for (int cell = 0; cell < cellCount(); ++cell) {
        const QString& image = exercise().cell(cell).component(0).image;
        rows().pictures()[cell]->cell = cell;
        rows().pictures()[cell]->addImg(image, getSUSkeletonMovie(image));
        rows().partners()[columns[cell]]->cell = cell;
    }
    // Must follow the loop, because questionOf() reads the cell that was just stored in the
    // partner.
    fillPartners(rows().partners());
    setPromptSounds({exercise().cell(0).question.sound});
    return {rows().pictures(), rows().partners()};
}

void PicMatchingBaseController::onArrived() {
    // The pictures start to move after the base class has dealt with the arrival; a subclass can
    // opt out through animatesPictures().
    PairController::onArrived();
    if (!animatesPictures()) return;
    for (const auto& picture : rows().pictures())
        picture->playImg();
}

void PicMatchingBaseController::releaseBoard() {
    PairController::releaseBoard();
    for (const board::PairItems* row : {&rows().pictures(), &rows().partners()})
        for (const auto& item : *row)
            item->clearImg();
    // Undoes the addChild() in updateItems(), so the next exercise can put up a container of
    // another size.
    rows().removeFromParent();
}

void PicMatchingBaseController::placeRightMark(rt::DisplayObject& mark) {
    // Needs at least one picture. With its bottom right corner at (900, 500), the mark goes to
    // (820, 448).
    const QPointF place = rows().pictures().back()->area().bottomRight() + RIGHT_MARK;
    mark.setPosition(place);
}

BaseAnswer::Ptr PicMatchingBaseController::createNewRecord() {
    return std::make_shared<learning::PicMatchingAnswer>();
}

void PicMatchingBaseController::fillAnswer(BaseAnswer& answer) {
    learning::PicMatch match;
    for (const auto& [picture, partner] : pairs())
        match.value.push_back({partner.id, picture.component(0).cid()});
    answer.updateAnswerData(match);
}

}  // namespace praxo::picMatching
