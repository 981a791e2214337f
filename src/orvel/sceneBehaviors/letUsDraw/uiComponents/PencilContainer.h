#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/EmptyPencil.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/Pencil.h"

namespace orvel::letUsDraw {

/// The tray of eight pencils. The one that is held follows the finger; above the tray a smaller
/// one stands in for it. A touch in the tray takes another pencil or puts the held one back.
class PencilContainer : public PageView {
public:
    static inline const QString INIT_COMPLETE_EVENT = "init complete event";
    /// Also after a swap; the data is the colour.
    static inline const QString PENCIL_PICKED_EVENT = "pencil picked event";
    static inline const QString PENCIL_DROPPED_EVENT = "pencil dropped event";
    static inline const QString HIDE_COMPLETE_EVENT = "hide complete event";

    /// Its pencils are copies of the item "pencil" of the page's layout.
    PencilContainer(QString colorNames, rt::DisplayObject::Ptr bg, rt::Texture::Ptr emptyBg,
                    plumo::SUSkeletonMovie::Ptr pencilInUse);

    // Neither tells that a pencil was put back.
    void reset();
    void hide();

    // Where the small pencil does not show: anywhere, over these, or beside and above that.
    void setShowPencil(bool mayShow);
    void setObjsToArraw(std::vector<rt::DisplayObject::Ptr> objects) {
        mShowArrowObjArr = std::move(objects);
    }
    void setRectToShowPencil(const QRectF& rect) { mRectToShowPencil = rect; }

protected:
    void onInit() override;

private:
    struct Slot {
        Pencil::Ptr pencil;
        std::shared_ptr<EmptyPencil> empty;
    };

    void addSlots();
    void onTouch(const rt::Touch& touch);
    void setPencilSelect(const Slot& slot);
    void putBack();
    const Slot* nearestOther() const;
    void moveTo(QPointF finger);
    bool showsPencilAt(QPointF finger) const;

    QString _colorNames;
    rt::DisplayObject::Ptr _background;
    rt::Texture::Ptr _emptyTexture;
    plumo::SUSkeletonMovie::Ptr _inUse;
    std::vector<Slot> _slots;
    const Slot* mPencilPicked = nullptr;
    bool mShowPencil = true;
    bool _isHidden = false;
    std::vector<rt::DisplayObject::Ptr> mShowArrowObjArr;
    std::optional<QRectF> mRectToShowPencil;
    rt::Lifetime _following;
};

}  // namespace orvel::letUsDraw
