#pragma once

#include "orvel/sceneBehaviors/sayTheSound/CardPlaces.h"
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/QuestionSkItem.h"

namespace orvel::sayTheSound {

/// The letters that spell the sound.
class QuestionContainer : public PageView {
public:
    static constexpr double RETURN_SECONDS = 0.5;

    QuestionContainer(ResourcesVO letters, rt::Texture::Ptr background, CardPlaces places);

    /// Before the tapped letter plays, so that everything else can fall silent.
    std::function<void()> onTap;
    /// Of a letter that was tapped.
    std::function<void()> onPlayEnd;

    /// The letters pop up in the middle of the page, and each plays before the next one comes.
    void play(std::function<void()> onComplete);
    /// They go to their places.
    void showNormalSize();
    void stopOther();
    /// Hides them, ready for play().
    void reset();

protected:
    void onInit() override;

private:
    void addLetter(int index);
    void centreOnPage();

    const ResourcesVO _resources;
    const rt::Texture::Ptr _background;
    const CardPlaces _places;
    std::vector<QuestionSkItem::Ptr> _letters;
};

}  // namespace orvel::sayTheSound
