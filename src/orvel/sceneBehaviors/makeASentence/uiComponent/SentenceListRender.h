#pragma once

#include "plumo/Components.h"

namespace orvel::makeASentence {

/// A text of the sentence: one row of a wheel, or what a part shows.
class SentenceListRender : public plumo::SUSTextField {
public:
    using Ptr = std::shared_ptr<SentenceListRender>;

    static constexpr quint32 COLOR = 0x666666;

    SentenceListRender(const QString& font, double width, double height, double fontSize)
        : SUSTextField(width, height, {}, font, fontSize, COLOR, true) {
        setHAlign("center");
        setVAlign("center");
        setTouchable(false);
    }
};

}  // namespace orvel::makeASentence
