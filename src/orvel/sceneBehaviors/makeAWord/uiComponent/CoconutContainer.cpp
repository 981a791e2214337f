/*
 * Puts a text on a picture and plays a sound, by default in a loop with half a second between
 * rounds, until it is stopped. dispose stops it as well, so that it doesn't outlive the coconut.
 */
#include "orvel/sceneBehaviors/makeAWord/uiComponent/CoconutContainer.h"

namespace orvel::makeAWord {
namespace {

constexpr double REPEAT_GAP_SECONDS = 0.5;

}  // namespace

CoconutContainer::CoconutContainer(const rt::Image::Ptr& image, plumo::SUATextField::Ptr textField,
                                   QString fall)
    : animationName(std::move(fall)), mTextField(std::move(textField)) {
    addChild(image);
    addChild(mTextField);
    _sound->setGapTime(REPEAT_GAP_SECONDS);
}

void CoconutContainer::setWordText(const QString& text) {
    rt::TextFormat thin;
    thin.bold = false;
    std::vector<plumo::TextRange> gaps;
    // In "_a_" the ranges are 0 to 1 and 2 to 3, the end being left out.
    for (int i = 0; i < text.size(); ++i)
        if (text[i] == '_') gaps.push_back({thin, i, i + 1});
    mTextField->setText(text);
    mTextField->setTextColorByArray(gaps);
}

void CoconutContainer::playQuestionSound(bool repeats) {
    _sound->isLoop = repeats;
    _sound->play();
}

void CoconutContainer::dispose() {
    stopQuestionSound();
    SUContainer::dispose();
}

}  // namespace orvel::makeAWord
