#pragma once

#include "orvel/sceneBehaviors/letUsDraw/ColouringPage.h"

namespace orvel::letUsDraw {

/// The parts of a grey picture are coloured as they are called, and then the rest turns to colour.
class LetUsDraw2Behavior : public ColouringPage {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onRestart() override;

private:
    void addBackgrounds();
    void finish();
    void cheer();

    SoundView::Ptr _speaker;
    /// Over the grey one; null for a picture without a background.
    rt::Image::Ptr _coloured;
};

}  // namespace orvel::letUsDraw
