#pragma once

#include <QPointF>
#include <QSizeF>

namespace orvel::makeAWord {

/// Where so many word cards stand below the tree.
class CardRows {
public:
    explicit CardRows(int count = 0)
        : _count(count), _inFirstRow(count % 2 == 0 && count % 3 != 0 ? 2 : 3) {}

    bool areSmall() const { return _inFirstRow == 3; }
    QPointF placeOf(int index, QSizeF card, QSizeF page) const;

private:
    int _count;
    int _inFirstRow;
};

}  // namespace orvel::makeAWord
