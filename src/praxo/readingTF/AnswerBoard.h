#pragma once

#include "praxo/listeningTF/TrueFalsePair.h"
#include "praxo/reading/ReadingEvent.h"
#include "praxo/reading/SidePanel.h"

namespace praxo::readingTF {

/// The panel tells what that of every reading exercise does.
using ReadingTFEvent = reading::ReadingEvent;

/// The statements beside the passage. They cannot be answered while the panel is aside.
class AnswerBoard : public reading::SidePanel {
public:
    static constexpr double MAX_X = 965;

    AnswerBoard() : SidePanel(MAX_X) {}

    /// Leaves out components without a text. Answers the icons by the positions of the others.
    std::map<int, listeningTF::TrueFalsePair::Ptr> createAnswerBoard(
        const std::vector<learning::Component>& statements, const rt::TextureAtlas& atlas,
        bool isTeens);

protected:
    void moveComplete() override { _scrollContainer->setTouchable(!isAside()); }
};

}  // namespace praxo::readingTF
