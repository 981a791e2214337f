#pragma once

#include "orvel/sceneBehaviors/sayTheSound/CardPlaces.h"
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/OptionSkItem.h"

namespace orvel::sayTheSound {

/// The pictures of the words that have the sound.
class OptionContainer : public PageView {
public:
    OptionContainer(std::vector<QuestionComponentVO::Ptr> words, rt::Texture::Ptr background,
                    CardPlaces places);

    /// Before the tapped option answers, so that everything else can fall silent.
    std::function<void()> onTap;
    std::function<void()> onPlayEnd;

    /// They pop up one by one.
    void showUp(std::function<void()> onComplete);
    /// All but the one whose tap is being told.
    void stopOther();
    /// Hides them and gives them a new order.
    void reset();
    /// The first one on the page; null when all have their colours.
    OptionSkItem::Ptr unColoredItem() const;

protected:
    void onInit() override;

private:
    void addOption(const QuestionComponentVO& word);

    const std::vector<QuestionComponentVO::Ptr> _words;
    const rt::Texture::Ptr _background;
    const CardPlaces _places;
    std::vector<OptionSkItem::Ptr> _options;
    const OptionSkItem* _tapped = nullptr;
};

}  // namespace orvel::sayTheSound
