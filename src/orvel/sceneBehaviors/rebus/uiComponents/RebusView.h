#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::rebus {

/// Disposes the view, if there is one, and forgets it.
template <class View>
void takeAway(std::shared_ptr<View>& view) {
    if (view) std::exchange(view, nullptr)->removeFromParent(true);
}

/// The base of the rebus page's views.
class RebusView : public PageView {
protected:
    /// Of a picture that the pupil has made or picked.
    static rt::Image::Ptr imageOf(const QImage& picture, double width);

    /// That of the courseware's sounds.
    QString soundGroup() const;
    void stopPageSounds();
    void onTriggered(const QString& button, std::function<void()> call);
    /// Or grey and untouchable.
    void setEnabled(const QString& button, bool isEnabled);
};

}  // namespace orvel::rebus
