#pragma once

#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/LADQuestionView.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::listenAndDrag {

/// Lets the pupil drag and tap pictures between their row and the answer slots.
class PictureMover {
public:
    /// A picture that is held lies beside the rows, directly below `cover`.
    PictureMover(LADQuestionView::Ptr pictures, LADQuestionView::Ptr answers,
                 rt::DisplayObject::Ptr cover);
    /// A picture that is still held returns to its slot.
    ~PictureMover();

    std::function<void()> onLifted, onPutDown;

private:
    using Grip = rt::FingerFollower::Grip;

    void lift(const Grip& grip);
    void follow(const Grip& grip);
    /// The open answer slot that the picture covers most, if it covers enough of one.
    OptionContainerView::Ptr slotUnder(const OptionView& picture) const;
    void highlight(const OptionContainerView::Ptr& hit);
    OptionContainerView& goalOf(const Grip& grip) const;
    void putInto(OptionContainerView& slot, OptionView& picture);

    LADQuestionView::Ptr _pictures, _answers;
    rt::DisplayObject::Ptr _cover;
    OptionContainerView::Ptr _takenFrom;
    /// In the picture.
    QPointF _heldAt;
    rt::FingerFollower _finger;
};

}  // namespace orvel::listenAndDrag
