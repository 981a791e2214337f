#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/utils/CommonBlock.h"
#include "runtime/display/Touch.h"

namespace orvel::matching {

/// One end of a line that a Linker lets the pupil draw. Its component has "quadSize", which is its
/// size and its area, the point "imgWhiteCircle" and the bar "imgWhiteLine". Changes show with the
/// next frame, in the order of validate().
class SpiderObjectBaseView : public PageView {
public:
    using Ptr = std::shared_ptr<SpiderObjectBaseView>;

    /// The positive items are the left column or the top row, and hold the lines.
    enum Role { ROLE_POSITIVE, ROLE_NATIVE };
    enum class ConnectionStatus { Normal, DrawingLine, Connected, Wrong, Right };
    enum class TouchStatus { None, Touch };

    Role role = ROLE_POSITIVE;
    /// Whether lines run between columns or between rows. None is drawn backwards.
    bool isHorizontal = true;
    /// A background that lacks this frame shows its first.
    CommonBlock::State rightLook = CommonBlock::RIGHT;
    std::function<SpiderObjectBaseView*(SpiderObjectBaseView& seeker, QPointF global,
                                        bool needResult)>
        searchPartnerCallback;
    std::function<void()> connectWithPartnerSuccessCallback;

    const QuestionVO::Ptr& data() const { return mData; }
    void setData(const QuestionVO::Ptr& question);
    virtual void setBackground(const rt::MovieClip::Ptr& background);
    /// The same with the shared blocks of that size, once it is initialised.
    void setBlock(double width, double height, bool hasBlueBorder = true);

    TouchStatus touchStatus() const { return _touchStatus; }
    void setTouchStatus(TouchStatus status);
    ConnectionStatus connectionStatus() const { return _connectionStatus; }
    /// A judged item takes no touches. A wrong pair blinks, and comes apart after 2.6 s.
    void setConnectionStatus(ConnectionStatus status);
    void setSizeNeedZoomIn(bool zooms);
    void setSizeNeedZoomOut(bool zooms);

    SpiderObjectBaseView* partnerItemView() const { return _partner.lock().get(); }
    /// Both lose the partners that they had.
    void connectPartnerForPositiveRole(SpiderObjectBaseView& nativeRoleItem);
    void disconnectWidthPartner();
    virtual void resetStatus();

    double width() const override;
    /// With the zoom that is still to come.
    double height() const override;
    QPointF circleGlobalPosition() const;
    virtual bool containsPoint(QPointF localPoint, bool needUpdateLeftOrRightDownImage = false);
    bool liesUnder(QPointF global) { return containsPoint(globalToLocal(global)); }

    /// The finger, as its Linker follows it.
    virtual void onTouchHandler(rt::TouchPhase phase, QPointF global);
    /// Shows what has changed now, without waiting for the frame.
    virtual void validate();
    void onCreateComplete() override { onInitChildren(); }

protected:
    static constexpr double sizeZoomInDiff = 30;
    static constexpr double sizeZoomOutDiff = 20;

    /// validate() follows with the next frame.
    void validateSoon();

    virtual void onInitChildren();
    /// An item that zooms changes its size here, and then calls the base.
    virtual void measureSize();
    virtual void updateProperties() {}
    virtual void updateLayout() {}
    virtual void updateTouchStatus();
    virtual void updateConnectionStatus();
    virtual void updateLineStatus();
    virtual void drawRealTimeLine(QPointF globalEndPosition);

    std::shared_ptr<rt::Quad> quadSize;
    rt::Image::Ptr imgWhiteLine, imgWhiteCircle;
    rt::MovieClip::Ptr mcBackground;
    QuestionVO::Ptr mData;
    struct {
        bool data = false, touch = false, connection = false, line = false;
        bool zoomIn = false, zoomOut = false;
    } mChanged;

private:
    static constexpr double THIN_LINE_HEIGHT = 2;
    static constexpr double FAT_LINE_HEIGHT = 4;

    struct Line {
        QLineF way;
        double thickness = THIN_LINE_HEIGHT;
        quint32 color = 0xFFFFFF;
        bool isShown = false;
    };

    template <class T>
    void change(T& setting, const T& value, bool& mark);
    void showLook(CommonBlock::State look, quint32 circleColor);
    void drag(QPointF global);
    void drop(QPointF global);
    void blinkAndComeApart();

    std::weak_ptr<SpiderObjectBaseView> _partner;
    TouchStatus _touchStatus = TouchStatus::None;
    ConnectionStatus _connectionStatus = ConnectionStatus::Normal;
    Line _line;
    bool _zoomsIn = false, _zoomsOut = false;
    bool _awaitsFrame = false;
};

}  // namespace orvel::matching
