#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "shell/exercise/homework/HomeworkRanking.h"
#include "shell/exercise/homework/HomeworkRows.h"
#include "shell/lists/WaitingTaps.h"

#include <optional>

/// One homework: its course, day and stars, its units, the pupils who were first, and a unit that
/// is recommended besides.
class HomeworkCardView : public shellui::SUContainer {
public:
    /// Data: the row.
    static inline const QString EVT_CLICK_ITEM = "EVT_CLICK_ITEM";
    /// Data: the record of the unit.
    static inline const QString EVT_GOLD_CLICK = "EVT_GOLD_CLICK";
    /// Data: what to tell the pupil.
    static inline const QString EVT_CLICK_HEAD = "EVT_CLICK_HEAD";
    /// Data: a copy of the recommended unit's record, with "course_id".
    static inline const QString EVT_CLICK_RECOMMEND = "EVT_CLICK_RECOMMEND";

    void onCreateComplete() override;
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }

    /// Without a record the card is hidden. The record that it has is shown anew only with `first`,
    /// and the current page then begins at the last unit.
    void updateData(const rt::Value& data, const QString& curtUserPid, bool isCurrentPage,
                    bool first);
    /// Null shows the picture that stands for any course.
    void updateCover(const rt::Texture::Ptr& cover);

    HomeworkRows& rows() { return *_rows; }
    const shellui::SUSkeletonMovie::Ptr& recommend() const { return _recommend; }
    bool hasRecommendation() const { return !isComingSoon() && !_data["recommend_unit"].isNone(); }
    int courseId() const { return _data["course_id"].toInt(); }
    /// The app's catalogue lacks the course.
    bool isComingSoon() const;

    /// The unit that was tapped last, counted from 0.
    int lastUnitIndex = 0;

private:
    void showFacts();
    void updateRecommend(bool isCurrentPage);
    void rowTapped(const HomeworkItemView::Ptr& row);
    void recommendTapped();

    rt::Value _data;
    /// Of the last record, also while there is none.
    rt::Value _homeworkId;
    rt::Image::Ptr _cover;
    rt::Texture::Ptr _defaultCover;
    shellui::SUSkeletonMovie::Ptr _recommend;
    HomeworkRanking _ranking{*this};
    std::optional<HomeworkRows> _rows;
    WaitingTaps _taps;
};
