#pragma once

#include "praxo/board/TileContainer.h"

namespace praxo::pararecorder {

class ParaItem : public board::Card {};

/// The home of a strip, or a slot, whose number stays beside the strip that covers it.
class ParaContainer : public board::Card {
public:
    void setCovered(bool isCovered) override { frames()->setVisible(!isCovered); }
};

/// A column of strips beside a column of slots.
class ItemContainer : public board::TileContainer {
public:
    /// More than six rows share the room of six: they are as wide, but this much lower.
    static double scaleFor(qsizetype rows);

    /// `hasSerial`: the texts are the sentences of a paragraph, not words.
    void createItem(Factory& factory, const QStringList& texts, bool hasSerial, bool isTeens);
};

}  // namespace praxo::pararecorder
