#include "praxo/common/view/OptionItem.h"
#include "pupil/exercises/Exercises.h"
#include "runtime/controls/Scroller.h"

namespace ways {

namespace {

/// The options that are, or are not, keys and that she has not spoilt yet.
std::vector<rt::DisplayObject::Ptr> options(const Sitting& sitting, bool areKeys) {
    return sitting.pupil.all(
        Thing("item_*").where("as she wants it", [areKeys](const auto& object) {
            const auto* option = dynamic_cast<const praxo::OptionItem*>(&object);
            return option && option->touchable() && option->isKey() == areKeys;
        }));
}

void tapOne(const Sitting& sitting) {
    sitting.pupil.tap(options(sitting, sitting.isRight()).at(0));
}

/// To be wrong she takes an option too many, and leaves a key out.
void selectAll(const Sitting& sitting) {
    const auto list = sitting.controller.moduleSkin()->getItem<shellui::SUContainer>("container");
    bool owesExtra = !sitting.isRight();
    bool owesGap = !sitting.isRight();
    for (size_t i = 0; i < sitting.exercise.cell(0).components.size(); ++i) {
        const auto option = list->getItem<praxo::OptionItem>("item_" + QString::number(i));
        const bool takesIt =
            option->isKey() ? !std::exchange(owesGap, false) : std::exchange(owesExtra, false);
        if (!takesIt) continue;
        sitting.pupil.scrollTo(option, Thing::of<rt::Scroller>().in("container"));
        sitting.pupil.tap(option);
    }
}

const Answering single({"MultiChoiceImgController", "MultiChoiceWordController",
                        "MultiChoiceWordHtmlController", "TFController"},
                       tapOne, {.wrongAtMost = 0});
const Answering several({"MultiChoiceMultiWordController"}, selectAll, {.wrongAtMost = 0});

}  // namespace

}  // namespace ways
