#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/text/TextField.h"
#include "shell/lists/WaitingTaps.h"

/// A tile whose label "txtName" lives in the page around it, so that it takes no part in the tile's
/// press effect. A subclass that overrides onCreateComplete() calls this one.
class NamedTile : public shellui::SUContainer {
public:
    void onCreateComplete() override;

    const rt::TextField::Ptr& txtName() const { return _txtName; }
    void setTxtNamePositionToParent();
    /// The tile and its label.
    void setShown(bool isShown);

private:
    rt::TextField::Ptr _txtName;
    QPointF _originText;
};

/// A page of named tiles in columns. The payload "indentRatio" is the share of the screen's width
/// beside the middle of the outer columns; the layout gives each tile its y.
///
///     void onCreateComplete() override {
///         _items = placeTiles<BookTile>("item", 6, 3);
///         for (const auto& item : _items) addTap(item, [this, tile = item.get()] { … });
///     }
class TilePage : public shellui::SUContainer {
public:
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }
    void removeRequireGestureToFail(const rt::Gesture::Ptr& pan) {
        _taps.removeRequireGestureToFail(pan);
    }
    void dispose() override;

protected:
    /// The items whose names end in 0, 1, 2 …, placed and hidden.
    template <std::derived_from<NamedTile> Tile>
    std::vector<std::shared_ptr<Tile>> placeTiles(const QString& prefix, int count, int columns) {
        std::vector<std::shared_ptr<Tile>> tiles;
        for (int i = 0; i < count; ++i) {
            tiles.push_back(getItem<Tile>(prefix + QString::number(i)));
            place(*tiles.back(), i % columns, columns);
        }
        return tiles;
    }
    /// Until the page is disposed.
    void addTap(const rt::DisplayObject::Ptr& target, std::function<void()> action) {
        _taps.add(target, std::move(action));
    }

private:
    void place(NamedTile& tile, int column, int columns);

    WaitingTaps _taps;
};
