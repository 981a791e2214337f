#pragma once

#include "orvel/sceneBehaviors/letUsCount/uiComponents/ProgressView.h"

namespace orvel::letUsCount {

/// The row of ten or twenty numbers, on which an animal walks to the last one that was counted.
class ProgressContainerView : public PageView {
public:
    /// A number was tapped.
    static inline const QString SOUND_START = "SOUND_START";

    /// How many numbers the row has for counting so far.
    static int lengthFor(int total);

    /// Before the length. A list that is too short repeats.
    void setSoundObjects(std::vector<SoundObject::Ptr> sounds) { _sounds = std::move(sounds); }
    /// Builds the row; only the first call counts.
    void setLength(int total);
    void setCount(int count);
    /// 0 for none.
    void setHighLightNum(int number);

    void stopSound();
    /// With another animal and another look.
    void reset();

protected:
    void onInit() override;

private:
    void addNumber(const QString& component, int gap);
    void onNumberTapped(ProgressView& number);
    void resetAnimals();
    void showAnimal(int place);
    void walkTo(int place);
    PageSteps::Call switchingTo(const QString& movement) const;
    void letAnimalWait();
    double xOfPlace(int place) const;

    plumo::SUContainer::Ptr _container;
    std::vector<ProgressView::Ptr> _numbers;
    std::vector<SoundObject::Ptr> _sounds;
    plumo::SUSkeletonMovie::Ptr _animal;
    int _frontFrame = 0;
};

}  // namespace orvel::letUsCount
