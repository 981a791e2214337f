/*
 * Turns the single tap of the word exercise into a selection that is checked by a button, with
 * several tries possible.
 */
#pragma once

#include "praxo/multiChoice/SingleChoiceControllers.h"

namespace praxo::multiChoice {

/// The pupil selects every right option of a list, and then checks them all.
class MultiChoiceMultiWordController : public MultiChoiceWordController {
public:
    using MultiChoiceWordController::MultiChoiceWordController;

protected:
    ItemContainer::Ptr getItemContainer() const override { return list(); }
    void itemClickHandler(OptionItem& option) override;
    void onLeaving() override;

    // Skips the limit of the single-choice base, where one tap decides, and takes the general one.
    int maxTries() const override { return CheckedExerciseController::maxTries(); }
    bool hasCheckButton() const override { return true; }
    bool isRight() override;
    void showVerdict(Verdict verdict) override;
    void resetAnswer() override;
    BaseAnswer::Ptr createNewRecord() override;

private:
    // The skin's "container" must be an ItemContainerMulti: leaving and the verdict both scroll it
    // to the top.
    std::shared_ptr<ItemContainerMulti> list() const {
        return skinItem<ItemContainerMulti>("container");
    }
};

}  // namespace praxo::multiChoice
