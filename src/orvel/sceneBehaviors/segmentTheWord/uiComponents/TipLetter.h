/*
 * Draws a letter with the text setup of Letter, so that it lies where the real one will, but grey
 * and nearly transparent.
 */
#pragma once

#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/Letter.h"

namespace orvel::segmentTheWord {

/// The faint letter that the hint shows in a box.
class TipLetter : public PageView {
public:
    using Ptr = std::shared_ptr<TipLetter>;

    explicit TipLetter(QChar character) : letter(character) {}

    const QChar letter;

protected:
    void onInit() override {
        PageView::onInit();
        const auto field = makeText(Letter::SIZE, Letter::SIZE, letter, Letter::SIZE);
        Letter::setUpText(*field);
        field->setColor(0x333333);
        addChild(field);
        setAlpha(0.2);
        // Starts hidden, so whoever gives the hint has to make it visible.
        setVisible(false);
    }
};

}  // namespace orvel::segmentTheWord
