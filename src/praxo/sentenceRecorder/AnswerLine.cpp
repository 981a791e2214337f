/*
 * Keeps the sentence as a list of tile numbers, _line, and derives every position from it. Taps
 * and drops change that list or send a word back, while carrying a word only moves the arrow. From
 * the list, refresh sets the height of the board, the state of the holes and the place of each
 * word that is not held. The same places serve the arrow and the drop, so a word goes in where the
 * arrow pointed.
 */
#include "praxo/sentenceRecorder/AnswerLine.h"

using praxo::board::Look;

namespace praxo::sentenceRecorder {

namespace {

constexpr board::Hold HOLD{.ceiling = 125};
constexpr double TAP_DISTANCE = 3;

constexpr double BOARD_HEIGHT = 77;
constexpr QPointF LINE_START{20, 5};
constexpr double ROOM_AT_LINE_END = 40;
constexpr double BUTTONS_TOP = 684;
constexpr double DROP_OVERLAP = 5;
constexpr double DROP_OVERLAP_ABOVE = 15;
constexpr QPointF ARROW_TIP{-17.5, 3};  // from the gap to its bottom left corner

constexpr double GLIDE_BACK = 0.1;  // seconds
constexpr double GLIDE_IN_POOL = 0.15;
constexpr qint64 GLIDE_LOCK = 150;  // ms
constexpr qint64 FILL_LOCK = 250;

}  // namespace

AnswerLine::AnswerLine(ItemContainer& pool, const shellui::SUContainer& skin, Listener listener)
    : TileMover(pool, std::move(listener), HOLD, TAP_DISTANCE),
      _pool(pool),
      _ground(skin.getItem("board")),
      _arrow(skin.getItem("arrow")) {
    // The line is still empty, so this puts every word into its hole and takes the arrow off the
    // screen.
    AnswerLine::refresh();
}

AnswerLine::~AnswerLine() {
    // The arrow may hang in the pool's layer, where onCarry puts it, and would stay there without
    // this.
    _arrow->removeFromParent();
}

// Needs at least one word, because the first one gives the height of a row.
bool AnswerLine::hasRoomFor(const board::Cards& words, const QRectF& ground) {
    double total = 0, widest = 0;
    for (const auto& word : words) {
        total += word->area().width();
        widest = std::max(widest, word->area().width());
    }
    // A row may end as early as the widest word does not fit into it any more.
    const double surelyFilled = ground.width() - LINE_START.x() - ROOM_AT_LINE_END - widest;
    // On a ground 900 wide with a widest word of 200, a row surely fills 900 - 20 - 40 - 200 =
    // 640. Words of 1500 in all then need three rows, two more than the board has at first.
    const double moreRows = std::ceil(total / surelyFilled) - 1;
    const double height = BOARD_HEIGHT + moreRows * words.front()->area().height();
    return ground.y() + height <= BUTTONS_TOP;
}

board::Cards AnswerLine::words() const {
    board::Cards words;
    for (const int tile : _line)
        words.push_back(_pool.tiles()[tile]);
    return words;
}

void AnswerLine::resetData() {
    _line.clear();
    changed();
}

QPointF AnswerLine::lineStart() const {
    return _ground->getBounds().topLeft() + LINE_START;
}

std::vector<QPointF> AnswerLine::places() const {
    const double right = _ground->getBounds().right() - ROOM_AT_LINE_END;
    std::vector<QPointF> places;
    QPointF next = lineStart();
    for (const int tile : _line) {
        const QSizeF size = tileAt(tile).area().size();
        // With a right edge at 900, a word 100 wide would end at 920 if it stood at 820, so it
        // starts the next row.
        if (next.x() + size.width() > right) next = {lineStart().x(), next.y() + size.height()};
        places.push_back(next);
        next.rx() += size.width();
    }
    return places;
}

void AnswerLine::refresh() {
    _arrow->removeFromParent();
    const std::vector<QPointF> inLine = places();
    // The first row is within BOARD_HEIGHT; only the distance from it to the last row is added.
    _ground->setHeight(BOARD_HEIGHT + (inLine.empty() ? 0 : inLine.back().y() - lineStart().y()));
    for (int tile = 0; tile < tileCount(); ++tile) {
        // For a word outside the line this is the length of the line, so it may serve as an index
        // only after isInLine.
        const auto position = std::ranges::find(_line, tile) - _line.begin();
        homeOf(tile).setCovered(!isInLine(tile) && !isHeld(tile));
        tileAt(tile).showLook(isHeld(tile) ? Look::Touched : Look::Normal);
        // A held word follows the finger and must not be pulled to a place.
        if (isHeld(tile)) continue;
        tileAt(tile).putAt(isInLine(tile) ? inLine[position] : homeOf(tile).corner());
    }
}

bool AnswerLine::isOverBoard(const QRectF& tile) const {
    const QRectF ground = _ground->getBounds();
    // Reaches higher than the board itself: with its top at 200 and a height of 77, the top of a
    // word may lie between 138 and 272.
    return tile.right() > ground.x() + DROP_OVERLAP && tile.x() < ground.right() - DROP_OVERLAP &&
           tile.y() > ground.y() - ground.height() + DROP_OVERLAP_ABOVE &&
           tile.y() < ground.bottom() - DROP_OVERLAP;
}

Insertion AnswerLine::insertionOf(int tile) const {
    std::vector<QRectF> line;
    // The size of the list so far is the number of the word to which this place belongs.
    for (const QPointF place : places())
        line.emplace_back(place, tileAt(_line[line.size()]).area().size());
    // It hangs above the finger, and she may aim with either.
    const QRectF word = tileAt(tile).area();
    return Insertion::of(word.translated(0, word.height() / 4), line);
}

void AnswerLine::onCarry(int tile) {
    if (!isOverBoard(tileAt(tile).area())) return;
    const QPointF corner = insertionOf(tile).gap.value_or(lineStart()) + ARROW_TIP;
    // The tip is given by the arrow's bottom corner, but the position is that of its top, hence
    // the height is taken off.
    _arrow->setPosition(corner.x(), corner.y() - _arrow->height());
    _pool.layer()->addChildAt(_arrow, _pool.layer()->getChildIndex(&tileAt(tile)));
}

void AnswerLine::onTap(int tile) {
    if (isInLine(tile)) return trimBack(tile);
    _line.push_back(tile);
    // The word is already in the line, so the last place is its own, even if it opens a new row.
    tileAt(tile).glideTo(places().back(), 0, FILL_LOCK);
    _listener.onFill();
}

void AnswerLine::onDrop(int tile, QPointF origin) {
    board::Card& word = tileAt(tile);
    // The pool is asked first and wins if a word touches both. A word from the line then leaves
    // it, one from the pool glides back to where it was. Dropped anywhere else than pool or board,
    // a word returns to its origin and the line stays unchanged.
    if (_pool.pool().intersects(word.area()))
        return isInLine(tile) ? trimBack(tile) : word.glideTo(origin, GLIDE_IN_POOL, GLIDE_LOCK);
    if (isOverBoard(word.area())) return trimFill(tile);
    word.glideTo(origin, GLIDE_BACK, GLIDE_LOCK);
}

void AnswerLine::trimFill(int tile) {
    int position = insertionOf(tile).position;
    if (std::ranges::find(_line, tile) - _line.begin() < position) --position;
    std::erase(_line, tile);
    _line.insert(_line.begin() + position, tile);
}

void AnswerLine::trimBack(int tile) {
    std::erase(_line, tile);
    tileAt(tile).glideTo(homeOf(tile).corner(), GLIDE_BACK, GLIDE_LOCK);
}

}  // namespace praxo::sentenceRecorder
