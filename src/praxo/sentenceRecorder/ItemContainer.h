#pragma once

#include "praxo/board/TileContainer.h"

namespace praxo::sentenceRecorder {

class WordItem : public board::Card {
public:
    /// As wide as its word, within limits.
    void setSize();
};

/// The dashed hole that a word leaves in the pool.
class WordContainer : public board::Card {
public:
    void setSize(double length, bool isTeens);
};

/// Where the pool begins; that depends on what shares the screen with it.
struct PoolStart {
    /// Of the first row. The younger pupils' pool grows to both sides of it.
    double y;
    /// The width that is taken for a row when rows are counted, and below which one is centred.
    double limit;
    /// Of rows that are not centred.
    double x;
    bool isCentred = true;
    /// What lies above it ends here.
    double ceiling = 125;
};

/// The pool of words, in rows.
class ItemContainer : public board::TileContainer {
public:
    void createItems(Factory& factory, const QStringList& words, bool isTeens);
    void setPosOfItems(const PoolStart& start, double middleX, bool isTeens, double scale = 1);
    QRectF pool() const;
};

}  // namespace praxo::sentenceRecorder
