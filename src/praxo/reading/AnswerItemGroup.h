#pragma once

#include "praxo/reading/AnswerItem.h"

namespace praxo::reading {

/// The options of one blank, shuffled and one under another.
class AnswerItemGroup : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<AnswerItemGroup>;
    static constexpr size_t MOST_OPTIONS = 10;

    AnswerItemGroup(int id, const learning::ExerciseCell& line, const rt::TextureAtlas& atlas);

    /// The number of its blank, and the id of its line.
    int id() const { return _id; }
    int qid() const { return _qid; }
    const std::vector<AnswerItem::Ptr>& items() const { return _items; }
    /// The text of the first key.
    QString correct() const;

    /// Null until she has chosen.
    const AnswerItem::Ptr& selectedItem() const { return _selectedItem; }
    void setSelectedItem(const AnswerItem::Ptr& item);
    /// At a point of the stage; null while the list is closed.
    AnswerItem::Ptr getAnseItemByPoint(QPointF global) const;

    bool isOpen() const { return parent() != nullptr; }
    /// A check has found it right.
    bool isRight() const { return _isRight; }
    bool checkRight() { return _isRight = _selectedItem && _selectedItem->isKey(); }

private:
    int _id;
    int _qid;
    std::vector<AnswerItem::Ptr> _items;
    AnswerItem::Ptr _selectedItem;
    bool _isRight = false;
};

}  // namespace praxo::reading
