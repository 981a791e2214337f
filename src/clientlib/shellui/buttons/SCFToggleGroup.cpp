/*
 * Selects one toggle of a group and takes touches from that one alone.
 */
#include "clientlib/shellui/buttons/SCFToggleGroup.h"

#include "runtime/base/Error.h"

namespace shellui {

void SCFToggleGroup::setSelectedIndex(int index) {
    const int count = int(items().size());
    // -1 is valid and leaves every toggle touchable; a bad index throws before anything changes.
    if (index < -1 || index >= count)
        throw rt::ArgumentError(
            QString("Index %1 is out of range %2 for ToggleGroup.").arg(index).arg(count));
    for (int i = 0; i < count; ++i)
        items()[size_t(i)]->setTouchable(i != index);
    rt::ToggleGroup::setSelectedIndex(index);
}

}  // namespace shellui
