#pragma once

#include "text/render/TextFieldRender.h"

namespace orvel::rebus {

/// Rules the finished story evenly, with room for a card in every line. In a story that is too long
/// for that, only the lines around a card move apart.
class StoryRender : public text::TextFieldRender {
public:
    static constexpr double LINE_PITCH = 98;
    static constexpr int MOST_LINES = 6;

    void updateAllTextFormat() override {
        TextFieldRender::updateAllTextFormat();
        if (numline() > MOST_LINES) return;
        rt::TextFormat ruled;
        ruled.leading = LINE_PITCH - nativeText().lineMetrics(0).box.height();
        updateTextFormat(ruled, 0, int(nativeText().text().size()));
    }
};

}  // namespace orvel::rebus
