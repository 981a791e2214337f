/*
 * Lays out the clouds of a word and moves them while they are joined and cut. Joining goes from
 * left to right: the first _joined clouds form a group, and pull() and release() bring it together
 * with the next one. Once all are joined, COMBINE_FINISHED goes out and pullApart() can cut at a
 * boundary, numbered after the cloud to its right. Every movement counts from _origins, the places
 * at rest, so these must be recorded anew whenever a movement is final.
 */
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/ApartCloudsContainerView.h"

#include "plumo/UIHelper.h"
#include "runtime/display/EachFrame.h"

#include <numbers>

namespace orvel::pullApartWords {

namespace {

using plumo::UIHelper;

constexpr double CLOUD_GAP = 36;
constexpr double OVERLAPPING_WIDTH = 34;
/// A drag joins when it is longer.
constexpr double JOIN_DISTANCE = 15;
// Half of 34 + 36, so 35 to each side turns an overlap of 34 into a gap of 36.
constexpr double CUT_MOVE = (OVERLAPPING_WIDTH + CLOUD_GAP) / 2;
constexpr double CUT_SECONDS = 0.8;
constexpr double BREATH_SECONDS = 1.3;
constexpr double BREATH_DEPTH = 0.05;

}  // namespace

void ApartCloudsContainerView::onInit() {
    PageView::onInit();
    for (const CloudView::Ptr& cloud : _clouds)
        addChild(cloud);
    reset();
    breathe();
}

void ApartCloudsContainerView::breathe() {
    rt::eachFrame(_life.token(), [this, breaths = 0.0](double seconds) mutable {
        breaths += seconds / BREATH_SECONDS;
        // Hidden clouds are left alone, but the callback stays in place and the count runs on.
        if (!stage() || !visible()) return true;
        for (int i = 0; i < count(); ++i) {
            // One breath is a full turn of the sine, and each cloud is an eighth of a turn ahead
            // of the one before it. The scale swings between 0.95 and 1.05.
            const double phase = std::numbers::pi * (2 * breaths + i / 4.0);
            _clouds[i]->setBgScaleY(1 + BREATH_DEPTH * std::sin(phase));
        }
        return true;
    });
}

void ApartCloudsContainerView::reset() {
    // The first cloud alone is already a group.
    _joined = 1;
    _cut.clear();
    double x = 0;
    for (const CloudView::Ptr& cloud : _clouds) {
        if (cloud != _clouds.back()) cloud->showArrow();
        cloud->setX(x);
        x += cloud->bgXAddWidth() + CLOUD_GAP;
    }
    recordOrigins();
}

void ApartCloudsContainerView::recordOrigins() {
    _origins.clear();
    for (const CloudView::Ptr& cloud : _clouds)
        _origins.push_back(int(cloud->x()));
}

void ApartCloudsContainerView::stopSound() {
    std::ranges::for_each(_clouds, &CloudView::stopSound);
}

bool ApartCloudsContainerView::isInJoinedGroup(const rt::DisplayObject::Ptr& cloud) const {
    // An object that is not among the clouds gives count(), which is never less than _joined.
    return std::ranges::find(_clouds, cloud) - _clouds.begin() < _joined;
}

double ApartCloudsContainerView::maxMove() const {
    // There must be a cloud left to join, or _origins[_joined] lies past the end.
    const double groupEnd = _origins[_joined - 1] + _clouds[_joined - 1]->bgXAddWidth();
    // Both sides go half the way: for the first join (36 + 34) / 2 = 35. Later gaps are wider,
    // since the cloud joined last has moved away to the left.
    return UIHelper::half(_origins[_joined] - groupEnd + OVERLAPPING_WIDTH);
}

void ApartCloudsContainerView::pull(double distance) {
    // Neither a drag the wrong way nor one that is too long takes the clouds past their rest or
    // their overlap.
    const double move = std::clamp(distance, 0.0, maxMove());
    for (int i = 0; i <= _joined; ++i)
        _clouds[i]->setX(_origins[i] + (i < _joined ? move : -move));
}

bool ApartCloudsContainerView::release(double distance) {
    const bool joins = distance > JOIN_DISTANCE;
    // Settles the clouds at one end or the other: a distance of exactly 15 still sends them back.
    pull(joins ? maxMove() : 0);
    if (!joins) return false;
    stopSound();
    // Has to follow pull(), whose result becomes the new rest.
    recordOrigins();
    ++_joined;
    if (!allowsJoining()) dispatchEventWith(COMBINE_FINISHED, true);
    return true;
}

void ApartCloudsContainerView::pullApart(int boundary) {
    // A boundary is cut once; later calls for it do nothing until reset().
    if (!_cut.insert(boundary).second) return;
    stopSound();
    const auto spread = [this, boundary](double progress) {
        // Cutting three clouds at boundary 1 moves cloud 0 by 35 to the left and clouds 1 and 2 by
        // 35 to the right, so the other gaps keep their width.
        for (int i = 0; i < count(); ++i)
            _clouds[i]->setX(_origins[i] + (i < boundary ? -CUT_MOVE : CUT_MOVE) * progress);
    };
    // The origins change only at the end, because each step of the animation is reckoned from
    // them.
    steps().lockScene().animate(CUT_SECONDS, spread).then([this] { recordOrigins(); }).run();
}

QPointF ApartCloudsContainerView::cutPoint(int boundary) const {
    // The middle of the overlap, seen from the right cloud's origin: with a bgX() of 6 it is (6 +
    // 34) / 2 = 20.
    const int inset = UIHelper::half(_clouds[boundary]->bgX() + OVERLAPPING_WIDTH);
    return localToGlobal(QPointF(_origins[boundary] + inset, 0));
}

QList<QPointF> ApartCloudsContainerView::cutablePoints() const {
    QList<QPointF> points;
    // Boundaries already cut are included, so entry i belongs to boundary i + 1.
    for (int boundary = 1; boundary < count(); ++boundary)
        points << cutPoint(boundary);
    return points;
}

std::optional<QPointF> ApartCloudsContainerView::firstCutablePoint() const {
    for (int boundary = 1; boundary < count(); ++boundary)
        if (!_cut.contains(boundary)) return cutPoint(boundary);
    return std::nullopt;
}

}  // namespace orvel::pullApartWords
