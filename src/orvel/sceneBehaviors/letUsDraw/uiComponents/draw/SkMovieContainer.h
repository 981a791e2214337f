#pragma once

#include "orvel/sceneBehaviors/letUsDraw/uiComponents/ColouringBoard.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkDrawItem.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkShowItem.h"

namespace orvel::letUsDraw {

/// The drawing board with one thing on it, and the cards of all things beside it.
class SkMovieContainer : public ColouringBoard {
public:
    static inline const QString SHOW_PENCIL_EVENT = "show pencil event";
    static inline const QString HIDE_PENCIL_EVENT = "hide pencil event";
    static inline const QString DRAW_END_EVENT = "draw end event";

    SkMovieContainer(const QuestionVO& question, SkShowItem::Grounds grounds,
                     rt::DisplayObject::Ptr board, plumo::SUSkeletonMovie::Ptr shine);

    // The top left corner of a card: beside the board, and on it at the end.
    static QPointF placeInColumns(int index, int count);
    static QPointF placeInRows(int index, int count, const QRectF& board);

    std::vector<rt::DisplayObject::Ptr> showItems() const;
    QRectF rectToShowPencil() const { return mBboard->getBounds(); }

protected:
    void onInit() override;
    void restart() override;

private:
    struct Thing {
        SkDrawItem::Ptr item;
        SkShowItem::Ptr card;
    };

    void addThing(const QuestionComponentVO& component);
    const Thing& onDraw() const { return _things[mItemOnDraw]; }
    void setItemOnDraw(size_t index);
    void onCardTap(size_t index);
    void onPainted();
    void bringToLife();
    void sayWord(double hintSeconds);
    void hintAfter(double seconds);
    void gatherCards();

    SkShowItem::Grounds _grounds;
    rt::DisplayObject::Ptr mBboard;
    std::vector<Thing> _things;
    size_t mItemOnDraw = 0;
    bool _itemTakesTaps = false;
    bool mHasComplete = false;
};

}  // namespace orvel::letUsDraw
