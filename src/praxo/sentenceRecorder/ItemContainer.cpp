/*
 * Makes the word tiles with their dashed holes and lays the holes out in rows. The sizes must be
 * set by createItems before setPosOfItems can add them up. Only the holes get a position here; the
 * words are put onto them by the answer line.
 */
#include "praxo/sentenceRecorder/ItemContainer.h"

#include "runtime/display/Shape.h"

namespace praxo::sentenceRecorder {

namespace {

constexpr double TILE_PADDING = 30;
constexpr double NARROWEST_TILE = 70;
constexpr double WIDEST_TILE = 400;
constexpr double ROW_PITCH = 66;
constexpr double POOL_RIGHT = 1000;

struct Dashes {
    double topY, bottomY;
    quint32 color;
    double startX, endMargin;
};
constexpr Dashes KIDS{4.5, 59.6, 0x999999, 18, 26};
constexpr Dashes TEENS{4.6, 58, 0xCACACA, 12, 15};
constexpr double DASH_PITCH = 12;
constexpr QRectF DASH{0, -1, 8, 2};
constexpr double BOTTOM_SHIFT = 2;

}  // namespace

void WordItem::setSize() {
    // A text 52.7 wide gives a tile of 52 + 30 = 82, one 20 wide is raised from 50 to the least
    // width of 70.
    const double width = std::floor(textField()->textBounds().width()) + TILE_PADDING;
    resize(std::clamp(width, NARROWEST_TILE, WIDEST_TILE));
}

void WordContainer::setSize(double length, bool isTeens) {
    resize(length);
    const Dashes& dashes = isTeens ? TEENS : KIDS;
    const auto lines = std::make_shared<rt::Shape>();
    // A younger pupils' hole 100 wide has its end limit at 74, which leaves room for six dashes,
    // the last at 18 + 60 = 78.
    for (double i = 0; i + DASH_PITCH < length - dashes.endMargin; i += DASH_PITCH) {
        const double x = dashes.startX + i;
        for (const QPointF start : {QPointF(x, dashes.topY), {x + BOTTOM_SHIFT, dashes.bottomY}})
            lines->drawRect(DASH.translated(start), rt::colorOf(dashes.color));
    }
    addChild(lines);
}

void ItemContainer::createItems(Factory& factory, const QStringList& words, bool isTeens) {
    for (const QString& word : words) {
        auto& tile = dynamic_cast<WordItem&>(addTile(factory, {}));
        tile.setText(word);
        // Comes after the text, which it measures, and before the hole, which takes over the
        // resulting width.
        tile.setSize();
        dynamic_cast<WordContainer&>(*homes().back()).setSize(tile.area().width(), isTeens);
    }
}

void ItemContainer::setPosOfItems(const PoolStart& start, double middleX, bool isTeens,
                                  double scale) {
    double total = 0;
    // The scale is set before the widths are added, since it also applies to the row pitch below.
    for (size_t i = 0; i < homes().size(); ++i) {
        homes()[i]->setScale(scale);
        tiles()[i]->setScale(scale);
        total += homes()[i]->area().width();
    }
    const bool isCentred = start.isCentred && total < start.limit;
    // Words of 900 in all around a middle of 512 begin at 62.
    const double left = isCentred ? std::floor(middleX - total / 2) : start.x;
    const double pitch = ROW_PITCH * scale;
    // With a total of 1500 and a limit of 925, two rows are counted, and at scale 1 the younger
    // pupils' pool begins 66 higher.
    const double lift = isTeens ? 0 : pitch / 2 * std::ceil(total / start.limit);

    QPointF next(left, start.y - lift);
    for (const auto& home : homes()) {
        // Rows really break at POOL_RIGHT, not at the limit, so the number of rows counted above
        // is an estimate.
        if (next.x() + home->area().width() > POOL_RIGHT) next = {left, next.y() + pitch};
        home->putAt(next);
        next.rx() += home->area().width();
    }
}

QRectF ItemContainer::pool() const {
    // A null rectangle adds nothing to a union, so the origin is not drawn in; without holes the
    // result stays null.
    QRectF pool;
    for (const auto& home : homes())
        pool |= home->area();
    return pool;
}

}  // namespace praxo::sentenceRecorder
