/*
 * Deals the pictures of an exercise onto shuffled tiles and, for the solution, lays the right ones
 * out in a row on a board of their own. refreshUI collects the right pictures in _key, in the
 * order of the answer, and showSolution reads them from there, so it has to run later. The size of
 * the solution board follows from the number of pictures and the age group. The pictures added for
 * it are kept in a list until releaseBoard removes them.
 */
#include "praxo/imagerecorder/ImageRecorderBaseController.h"

namespace praxo::imagerecorder {

namespace {

const board::BoardCourse COURSE{.skin = "ImageRecorder_skin",
                                .slideDistance = 1100,
                                .pace = {.nextAfterRight = 800,
                                         .nextAfterWrong = 1000,
                                         .popAfter = 1200,
                                         .resetAfter = 2600,
                                         .unlockAfter = 2600,
                                         .pop = {0.4, 1000, 0.4}}};
constexpr board::SlotRules RULES{.hold = {.shareAbove = 0.75, .ceiling = 125}, .overlap = {11, 11}};
constexpr QPointF RIGHT_MARK{-74, -52};  // from the last slot's bottom right corner

/// The board of the solution and the pictures on it.
struct AnswerLayout {
    double widthShare, heightShare;  // of the board's full size
    double marginY, side, spare;
};
// For up to 3 pictures, then for 4 to 8.
constexpr AnswerLayout KIDS_ANSWERS[] = {{1, 1, 20, 170, 0},        {1, 1, 20, 160, 15},
                                         {1, 0.8, 10, 136, 15},     {1.2, 0.8, 15, 128, 15},
                                         {1.2, 0.8, 18, 116.8, 15}, {1.2, 0.7, 18, 100.8, 15}};
constexpr AnswerLayout TEENS_ANSWERS[] = {{1, 1, 20, 155, 0},       {1, 1, 15, 143.45, 5},
                                          {1.1, 0.8, 10, 120.8, 5}, {1.2, 0.8, 10, 120.8, 5},
                                          {1.4, 0.8, 10, 120.8, 5}, {1.5, 0.8, 10, 113.25, 5}};
constexpr QSizeF KIDS_BOARD{786, 200};
constexpr QSizeF TEENS_BOARD{660, 176};
constexpr QPointF BOARD_TOP{512, 270};
constexpr double MARGIN_X = 20;
constexpr int FEW = 3, MANY = 8;

/// More than many pictures share the board of so many.
AnswerLayout answerLayout(int count, bool isTeens) {
    // Counts below 3 use the first row and counts above 8 the last. There the side shrinks so that
    // the pictures together stay as wide as 8: for 10 in the kids' layout, 100.8 loses 20.16 and
    // becomes 80.64. The margins take up the loss, so the height stays at 136.8. The count must be
    // at least 1, since it divides.
    AnswerLayout layout =
        (isTeens ? TEENS_ANSWERS : KIDS_ANSWERS)[std::clamp(count, FEW, MANY) - FEW];
    const double shrinkage = layout.side * std::max(count - MANY, 0) / count;
    layout.side -= shrinkage;
    layout.marginY += shrinkage / 2;
    return layout;
}

QRectF answerBoardArea(const AnswerLayout& layout, QSizeF full, int count) {
    QSizeF size(full.width() * layout.widthShare, full.height() * layout.heightShare);
    // Centres a lower board in the full height: the kids' board for 5 pictures is 160 high and
    // starts at 290 instead of 270.
    const double top = BOARD_TOP.y() + (full.height() - size.height()) / 2;
    // A few pictures get a board cut to fit: 3 of side 170 need 190 * 3 + 20 = 590 in width and
    // 210 in height. The top has been worked out already and stays as it is.
    if (count <= FEW)
        size = {(layout.side + MARGIN_X) * count + MARGIN_X, layout.side + 2 * layout.marginY};
    return {{BOARD_TOP.x() - size.width() / 2, top}, size};
}

}  // namespace

ImageRecorderBaseController::ImageRecorderBaseController(LearningBaseApp& app)
    : SlotController(app, COURSE, RULES) {}

void ImageRecorderBaseController::registerUiBuilder() {
    registerItem<PicItem>("PicItem");
    registerItem<PicContainer>("PicContainer");
    registerItem<ItemContainer>("ItemContainer");
}

void ImageRecorderBaseController::refreshUI() {
    _key.clear();
    for (const int component : rightComponents())
        _key += components()[component].image;
    const std::vector<int> order = board::shuffledIndexes(int(components().size()));
    board<ItemContainer>().createItem(_app.uiFactory(), int(order.size()), int(_key.size()),
                                      _app.isTeens());
    for (size_t i = 0; i < order.size(); ++i) {
        // Throws if the board holds another kind of tile.
        auto& tile = dynamic_cast<PicItem&>(*tileBoard().tiles()[i]);
        const QString& image = components()[order[i]].image;
        // The tile remembers its component, since its place on the shuffled board says nothing
        // about it.
        tile.component = order[i];
        tile.addImg(image, getSUSkeletonMovie(image));
        tile.playImg();
    }
}

void ImageRecorderBaseController::placeRightMark(rt::DisplayObject& mark) {
    const QPointF place = tileBoard().targets().back()->area().bottomRight() + RIGHT_MARK;
    // Near the edge the mark is moved left, so that its whole width stays on the screen.
    mark.setPosition(std::min(place.x(), _app.screen_w - mark.width()), place.y());
}

void ImageRecorderBaseController::showSolution(Verdict) {
    const int count = int(_key.size());
    const AnswerLayout layout = answerLayout(count, _app.isTeens());
    const QRectF area = answerBoardArea(layout, _app.isTeens() ? TEENS_BOARD : KIDS_BOARD, count);
    tileBoard().hideHomes();
    const auto ground = showAnswerLayer().getItem("answerBoard");
    ground->setPosition(area.topLeft());
    ground->setWidth(area.width());
    ground->setHeight(area.height());

    // Distance from one left edge to the next. Four pictures for kids give (786 - 40 - 15 - 160) /
    // 3, about 190.3, so the last one ends at 751 and leaves the margin and the spare 15 on the
    // right. For a single picture the divisor is held at 1, and the step is not used.
    const double step =
        (area.width() - 2 * MARGIN_X - layout.spare - layout.side) / std::max(count - 1, 1);
    for (int i = 0; i < count; ++i)
        addAnswerPicture(_key[i], area.topLeft() + QPointF(MARGIN_X + step * i, layout.marginY),
                         layout.side);
}

void ImageRecorderBaseController::addAnswerPicture(const QString& name, QPointF place,
                                                   double side) {
    const auto picture = _app.uiFactory().createComponetByName<board::Card>("answerPicture");
    // Brings the picture to the wanted width: 200 wide and a side of 170 give a scale of 0.85.
    picture->setScale(side / picture->area().width());
    picture->putAt(place);
    picture->addImg(name, getSUSkeletonMovie(name));
    picture->playImg();
    skinItem<rt::Sprite>("answer")->addChild(picture);
    _answerPictures.push_back(picture);
}

void ImageRecorderBaseController::releaseBoard() {
    // The list is emptied as it is read, so a second release removes nothing twice.
    for (const auto& picture : std::exchange(_answerPictures, {}))
        picture->removeFromParent(true);
    SlotController::releaseBoard();
}

}  // namespace praxo::imagerecorder
