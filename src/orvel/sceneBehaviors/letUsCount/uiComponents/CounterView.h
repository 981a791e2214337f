#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::letUsCount {

/// Shows what is to be counted, and under a magnifier how many are left. A tap asks the question.
class CounterView : public PageView {
public:
    static inline const QString SOUND_START = "SOUND_START";

    void setQuestion(const QString& imagePath, const QString& soundPath);
    void setCount(int count) { _remaining->setText(QString::number(count)); }

    // The tip.
    void playAnimation() { _tip->play(); }
    void stopAnimation() { _tip->stop(); }

    void showMagnifier() { _magnifier->setVisible(true); }
    void hideMagnifier() { _magnifier->setVisible(false); }
    /// Picture and question.
    void stopAll() { _question.stop(); }
    void reset();

    void dispose() override;

protected:
    void onInit() override;

private:
    void addImage(const plumo::SUSkeletonMovie::Ptr& image);

    plumo::SUSkeletonMovie::Ptr _tip;
    plumo::SUContainer::Ptr _magnifier;
    rt::TextField::Ptr _remaining;
    VoicedPicture _question;
};

}  // namespace orvel::letUsCount
