#pragma once

#include "praxo/cloze2/OptionItem.h"

namespace praxo::cloze2 {

/// The options of a gap in a random order: short ones in two columns, long ones in one.
class OptionContainer : public rt::Sprite {
public:
    static inline const QString INDEX_ARR = "ABCDEFGHIJKLMN";
    static constexpr int MAX_STRING_LENGTH = 20;
    static constexpr double ITEM_GAP = 9;
    static constexpr double LONG_OPTION_WIDTH = 874;
    static constexpr double SHORT_OPTION_WIDTH = 400;

    OptionContainer(const std::vector<learning::Component>& components,
                    const ClozeResources& resources);

    /// As they are shown.
    const std::vector<OptionItem::Ptr>& options() const { return _options; }

private:
    std::vector<OptionItem::Ptr> _options;
};

}  // namespace praxo::cloze2
