#pragma once

#include "clientlib/subapp/SubAppConfig.h"
#include "orvel/core/OrvelAppWrapperView.h"

namespace orvel {

/// The default schema with what a book of the library needs.
struct LibraryAppJsonSchema {
    static rt::Value create(OrvelAppWrapperView& context, const OrvelConfig& startConfig,
                            const rt::Value& courseware);
};

}  // namespace orvel
