#pragma once

#include "shell/ResourcesTest.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"

/// The parts of the shell that show and switch screens. Pages and pop-ups come to one layer in the
/// order in which they are shown.
class ShellTest : public ResourcesTest {
protected:
    ShellTest();

    void enter(const MdtClass& page) {
        send(NotificationName::PAGE_ENTER, MdtSwitchContext::buildInstance(page));
    }
    void popUp(const MdtClass& screen) {
        send(NotificationName::POPUP, MdtSwitchContext::buildInstance(screen));
    }

    const std::vector<rt::DisplayObject::Ptr>& shown() const { return layer->children(); }

    rt::Sprite::Ptr layer = std::make_shared<rt::Sprite>();
    QStringList alerts;
};
