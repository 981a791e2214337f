#pragma once

#include "clientlib/shellui/texts/SUATextField.h"
#include "praxo/flashCard/CardView.h"

namespace praxo::dsrFlashCard {

/// A card with a sentence to read, the buttons for it, and what the word means.
class DsrCardView : public flashCard::CardView {
public:
    void onCreateComplete() override;
    void updateData(const Exercise& exercise) override;
    void updateImg(const shellui::SUSkeletonMovie::Ptr& movie) override;
    void setCurrent(bool isCurrent) override;

    shellui::SUATextField& txtQuestion() const { return *getItem<shellui::SUATextField>("txtEn"); }
    /// The meaning and the examples, as html.
    static QString definitionOf(const learning::ExerciseQueueCell& exercise);

protected:
    const SUContainer& sampleContainer() const override {
        return *getItem<SUContainer>("sampleMic");
    }

private:
    void layOut();
    void showDefinition();

    /// Of the parts that move to the middle on a card without a picture.
    std::map<QString, double> _skinX;
};

}  // namespace praxo::dsrFlashCard
