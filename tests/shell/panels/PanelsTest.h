#pragma once

#include "shell/ResourcesTest.h"

/// Layers that the tested parts bring are put on the stage.
class PanelsTest : public ResourcesTest {
protected:
    PanelsTest();

    /// The last layer that was shown; null once it is hidden.
    rt::Sprite::Ptr layer;
};
