#pragma once

#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudView.h"

#include <set>

namespace orvel::pullApartWords {

/// The parts of the word, each on a breathing cloud. They are joined from the left, one at a time,
/// and later cut apart again. Boundary k lies before cloud k.
class ApartCloudsContainerView : public PageView {
public:
    /// The last part has been joined; bubbles.
    static inline const QString COMBINE_FINISHED = "COMBINE_FINISHED";

    explicit ApartCloudsContainerView(std::vector<CloudView::Ptr> clouds)
        : _clouds(std::move(clouds)) {}

    const std::vector<CloudView::Ptr>& clouds() const { return _clouds; }
    void stopSound();
    /// All apart, with an arrow between each two.
    void reset();

    bool allowsJoining() const { return _joined < count(); }
    bool isInJoinedGroup(const rt::DisplayObject::Ptr& cloud) const;
    /// The joined group and the next cloud come towards each other as far as the finger has gone.
    void pull(double distance);
    /// They join when it has gone far enough, and answer so; else they spring back.
    bool release(double distance);

    /// Opens a gap, once for each boundary.
    void pullApart(int boundary);
    // On the stage.
    QList<QPointF> cutablePoints() const;
    /// Of the boundaries that are not cut yet.
    std::optional<QPointF> firstCutablePoint() const;

protected:
    void onInit() override;

private:
    int count() const { return int(_clouds.size()); }
    double maxMove() const;
    void recordOrigins();
    void breathe();
    QPointF cutPoint(int boundary) const;

    const std::vector<CloudView::Ptr> _clouds;
    /// Where the clouds stood when they last came to rest.
    std::vector<int> _origins;
    int _joined = 1;
    std::set<int> _cut;
};

}  // namespace orvel::pullApartWords
