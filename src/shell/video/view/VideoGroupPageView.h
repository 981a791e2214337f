#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "shell/core/model/courses/CourseVideosVo.h"
#include "shell/lists/WaitingTaps.h"
#include "shell/video/view/VideoUnitView.h"

/// The videos of one course, in a row along the bottom of the screen.
class VideoGroupPageView : public shellui::SUContainer {
public:
    using Course = std::shared_ptr<CourseVideosVo>;

    /// A slot that is not raised was tapped (data: its index).
    static inline const QString EVT_CLICK_UNIT = "EVT_CLICK_UNIT";
    static constexpr int MAX_UNIT_NUM = 5;

    void onCreateComplete() override;
    void dispose() override;

    /// Null hides the page. A course with fewer videos leaves slots out.
    void updateGroupView(const Course& course);
    const Course& videosVo() const { return _videosVo; }
    void updateCover(int index, const rt::Texture::Ptr& cover);

    /// Lowers all others. A negative index changes nothing.
    void bigOneUnitByIndex(int index);
    void smallAllUnits();
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }

private:
    double number(const QString& payload, double standard = 0) const;
    VideoUnitView::Layout readLayout() const;
    void addUnit(int index, const VideoUnitView::Layout& layout);
    void place(VideoUnitView& unit) const;

    std::vector<std::shared_ptr<VideoUnitView>> _units;
    Course _videosVo;
    WaitingTaps _taps;
};
