#pragma once

#include "runtime/display/DisplayObject.h"
#include "shell/constant/NotificationName.h"

#include <memory>

/// The request for a window on the pop-up layer.
struct PopUpViewConfig : rt::SharedObject {
    using Ptr = std::shared_ptr<PopUpViewConfig>;

    rt::DisplayObject::Ptr window;
    bool modal = true;
    int sortKey = NotificationName::PRIORITY_NORMAL;
    bool isCenter = true;
    quint32 modalColor = 0;
    double modalAlpha = 0.4;
    bool needTween = true;
};
