/*
 * Runs the play with one word, shown either as a row of part clouds or as one whole cloud, never
 * both. One finger follower serves the clouds and the background: a grab starts _points anew,
 * moves add to it, and the drop decides between a join, a tap and a cut. The row's
 * COMBINE_FINISHED puts the whole word in its place and sets _isCombined; the first cut brings the
 * row back with a gap in it. Cuts count only while _isCombined holds.
 */
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudContainerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/pullApartWords/TouchPointAnalysts.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Clock.h"
#include "runtime/gestures/Gesture.h"

namespace orvel::pullApartWords {

namespace {

using plumo::UIHelper;

/// Of a swipe that begins on a cloud, and of the trail.
constexpr int MIN_POINTS_NUM = 7;
/// A swipe cuts a boundary that is nearer.
constexpr double TOUCH_HALF_WIDTH = 23;
constexpr int HINT_DELAY_MS = 5000;
constexpr double TRAIL_DROP = 5;
constexpr double SHORTEST_TRAIL = 30;
constexpr double LONGEST_TRAIL = 150;

}  // namespace

// The background goes in first and so lies beneath the clouds. These must exist before
// followFinger watches them, and reset comes last as it touches all the views.
void CloudContainerView::onInit() {
    PageView::onInit();
    addChild(_touchBg);
    addClouds();
    _hintArrow = copyOfItem<plumo::SUSkeletonMovie>("arrowDown");
    addChild(looping(_hintArrow));
    on(ApartCloudsContainerView::COMBINE_FINISHED, _life, [this] { onJoined(); });
    followFinger();
    reset();
}

void CloudContainerView::addClouds() {
    std::vector<CloudView::Ptr> clouds;
    QStringList texts;
    for (const auto& part : _parts) {
        clouds.push_back(makeView<CloudView>(part->text, part->soundPath));
        texts << part->text;
    }
    _row = makeView<ApartCloudsContainerView>(clouds);
    _word = makeView<CutableCloudView>(texts);
    _word->setX(UIHelper::half(mAppConfigPlugin->sceneContentWidth - _word->bgWidth()) -
                _word->bgX());
    addChild(_row);
    addChild(_word);
}

/// The clouds of a long word shrink, since the joining begins with the first.
void CloudContainerView::fitRow() {
    // Measured in the row's own space, so an earlier scale does not count. At a content width of
    // 1000 a row of 1250 gets 0.8, and a centre at y 100 is kept by moving the row to 20, as 20 +
    // 100 * 0.8 = 100.
    const QRectF row = _row->getBounds(_row.get());
    const double scale = std::min(mAppConfigPlugin->sceneContentWidth / row.width(), 1.0);
    _row->setScale(scale);
    _row->setY(row.center().y() * (1 - scale));
}

void CloudContainerView::centreRow() {
    const CloudView& first = *_row->clouds().front();
    _row->setX(UIHelper::half(mAppConfigPlugin->sceneContentWidth - _row->width()) -
               (first.x() + first.bgX()) * _row->scaleX());
}

void CloudContainerView::reset() {
    _finger.letGo();
    _isCombined = false;
    stopShowArrow();
    _row->reset();
    _row->setVisible(true);
    fitRow();
    centreRow();
    _word->setVisible(false);
    _touchBg->setTouchable(false);
    _hintArrow->setVisible(false);
}

void CloudContainerView::onJoined() {
    _isCombined = true;
    _row->setVisible(false);
    // The arrows go before centreRow so that they do not count in the width. The row is placed
    // now, while hidden, for the first cut to show.
    std::ranges::for_each(_row->clouds(), &CloudView::hideArrow);
    centreRow();
    _word->setVisible(true);
    _touchBg->setTouchable(true);
    dispatchEventWith(CLOUD_ANIMATION_COMPLETE);
}

void CloudContainerView::followFinger() {
    _finger.carries = false;
    // Every point counts, and the join has a distance of its own.
    _finger.slop = 0;
    _finger.onGrab = [this](const Grip& grip) {
        _points = {grip.global};
        _hasMoved = false;
    };
    _finger.onMove = [this](const Grip& grip) { onMove(grip); };
    _finger.onDrop = [this](const Grip& grip) { onDrop(grip); };
    _finger.onCancel = [this](const Grip& grip) {
        onUpdateBrush({});
        if (isJoining(grip)) _row->release(0);
    };
    _finger.watch(_touchBg);
    _finger.watch(_word);
    for (const CloudView::Ptr& cloud : _row->clouds())
        _finger.watch(cloud);
}

bool CloudContainerView::isJoining(const Grip& grip) const {
    return _row->allowsJoining() && _row->isInJoinedGroup(grip.object);
}

double CloudContainerView::pulledBy(const Grip& grip) const {
    return (grip.global.x() - grip.start.x()) / _row->scaleX();
}

void CloudContainerView::onMove(const Grip& grip) {
    _points << grip.global;
    // Stays true once set, so a finger that wanders off and returns is no tap.
    _hasMoved |= QLineF(grip.start, grip.global).length() > rt::fingerSlop() / pixelScale();
    if (isJoining(grip)) _row->pull(pulledBy(grip));
    if (_isCombined) onUpdateBrush(trail());
}

void CloudContainerView::onDrop(const Grip& grip) {
    onUpdateBrush({});
    // A join that fails falls through, so a tap on a cloud that could be pulled still plays its
    // sound.
    if (isJoining(grip) && _row->release(pulledBy(grip))) return;
    if (!_hasMoved) return onTap(grip);
    if (!_isCombined) return;
    if (const auto boundary = boundaryUnderSwipe(grip.object == _touchBg ? 0 : MIN_POINTS_NUM))
        cut(*boundary);
}

void CloudContainerView::onTap(const Grip& grip) {
    if (grip.object == _touchBg) return;
    if (grip.object == _word) {
        dispatchEventWith(PLAY_QUESTION_SOUND);
        return;
    }
    dispatchEventWith(CLOUD_SOUND_START);
    grip.as<CloudView>()->playSound();
}

QList<QPointF> CloudContainerView::cutablePoints() const {
    return _word->visible() ? _word->cutablePoints() : _row->cutablePoints();
}

std::optional<int> CloudContainerView::boundaryUnderSwipe(int fewestPoints) const {
    if (_points.size() < fewestPoints || !TouchPointAnalysts::checkIsVerticalLine(_points))
        return std::nullopt;
    const int middle = UIHelper::half(_points.front().x() + _points.back().x());
    // Counted from 1, as boundary 1 lies before the second part. A swipe from x 400 to 410 has its
    // middle at 405; with points at 300 and 420 it misses the first by 105 and cuts the second, 15
    // away.
    for (int boundary = 1; const QPointF point : cutablePoints()) {
        if (std::abs(point.x() - middle) < TOUCH_HALF_WIDTH) return boundary;
        ++boundary;
    }
    return std::nullopt;
}

std::optional<QLineF> CloudContainerView::trail() const {
    if (!boundaryUnderSwipe(MIN_POINTS_NUM)) return std::nullopt;
    // The check above has made sure of at least seven points, so the index is not negative.
    const QPointF from = _points[_points.size() - MIN_POINTS_NUM], to = _points.back();
    if (to.y() <= from.y()) return std::nullopt;
    const double top = from.y() + TRAIL_DROP;
    // From y 200 to 210 the trail starts at 205 and takes the least length, 30.
    const double length = std::clamp(to.y() - from.y(), SHORTEST_TRAIL, LONGEST_TRAIL);
    return QLineF(to.x(), top, to.x(), top + length);
}

void CloudContainerView::cut(int boundary) {
    _row->setVisible(true);
    _word->setVisible(false);
    _hintArrow->setVisible(false);
    _row->pullApart(boundary);
    startShowArrow();
}

void CloudContainerView::startShowArrow() {
    // Ends a wait that is still running, so that each cut starts the five seconds afresh.
    stopShowArrow();
    if (_isCombined) rt::clock().after(HINT_DELAY_MS, _hintTimer, [this] { showHint(); });
}

void CloudContainerView::showHint() {
    // The letters of the whole word stand closer than the hidden row's.
    const std::optional<QPointF> point =
        _word->visible() ? _word->cutablePoints().front() : _row->firstCutablePoint();
    if (!point) return;
    _hintArrow->setX(globalToLocal(*point).x());
    _hintArrow->setVisible(true);
}

void CloudContainerView::dispose() {
    // A hint still waiting must not reach a view that is gone.
    _hintTimer.end();
    PageView::dispose();
}

}  // namespace orvel::pullApartWords
