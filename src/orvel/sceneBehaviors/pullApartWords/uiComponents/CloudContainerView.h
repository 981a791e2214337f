#pragma once

#include "orvel/sceneBehaviors/pullApartWords/uiComponents/ApartCloudsContainerView.h"
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CutableCloudView.h"
#include "runtime/gestures/FingerFollower.h"

#include <QLineF>

namespace orvel::pullApartWords {

/// Where the word is played with: its parts are dragged together into one cloud, and upright swipes
/// cut that apart again.
class CloudContainerView : public PageView {
public:
    /// The whole word is shown.
    static inline const QString CLOUD_ANIMATION_COMPLETE = "CLOUD_ANIMATION_COMPLETE";
    /// A part is about to sound.
    static inline const QString CLOUD_SOUND_START = "CLOUD_SOUND_START";
    /// The whole word has been tapped.
    static inline const QString PLAY_QUESTION_SOUND = "PLAY_QUESTION_SOUND";

    /// There is at least one part. `touchBg` catches the swipes beside the clouds.
    CloudContainerView(rt::DisplayObject::Ptr touchBg, std::vector<QuestionComponentVO::Ptr> parts)
        : _touchBg(std::move(touchBg)), _parts(std::move(parts)) {}

    /// The trail of a cutting swipe on the stage, downwards; nothing while there is none.
    std::function<void(std::optional<QLineF>)> onUpdateBrush;

    /// On the stage: of the whole word while that is shown, else of the row.
    QList<QPointF> cutablePoints() const;
    void reset();
    /// Once the word is joined, an arrow shows the next cut after a while.
    void startShowArrow();
    void stopShowArrow() { _hintTimer.restart(); }

    void dispose() override;

protected:
    void onInit() override;

private:
    using Grip = rt::FingerFollower::Grip;

    void addClouds();
    void fitRow();
    void centreRow();
    void onJoined();
    void showHint();

    void followFinger();
    bool isJoining(const Grip& grip) const;
    /// In the row's own measure.
    double pulledBy(const Grip& grip) const;
    void onMove(const Grip& grip);
    void onDrop(const Grip& grip);
    void onTap(const Grip& grip);
    /// Of a swipe through the points so far.
    std::optional<int> boundaryUnderSwipe(int fewestPoints) const;
    std::optional<QLineF> trail() const;
    void cut(int boundary);

    const rt::DisplayObject::Ptr _touchBg;
    const std::vector<QuestionComponentVO::Ptr> _parts;
    std::shared_ptr<ApartCloudsContainerView> _row;
    std::shared_ptr<CutableCloudView> _word;
    plumo::SUSkeletonMovie::Ptr _hintArrow;
    bool _isCombined = false;
    rt::Lifetime _hintTimer;

    rt::FingerFollower _finger;
    QList<QPointF> _points;
    bool _hasMoved = false;
};

}  // namespace orvel::pullApartWords
