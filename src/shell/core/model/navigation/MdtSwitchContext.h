#pragma once

#include "shell/core/model/navigation/IUIMdt.h"

#include <memory>

/// The body of the notifications that switch screens.
struct MdtSwitchContext : rt::SharedObject {
    using Ptr = std::shared_ptr<MdtSwitchContext>;

    explicit MdtSwitchContext(MdtClass destMdt = {}, bool createIfNotExist = true,
                              rt::Value payload = {}, MdtClass backMdt = {})
        : destMdt(std::move(destMdt)),
          createIfNotExist(createIfNotExist),
          payload(std::move(payload)),
          backMdt(std::move(backMdt)) {}

    static Ptr buildInstance(MdtClass destMdt = {}, bool createIfNotExist = true,
                             rt::Value payload = {}, MdtClass backMdt = {}) {
        return std::make_shared<MdtSwitchContext>(std::move(destMdt), createIfNotExist,
                                                  std::move(payload), std::move(backMdt));
    }

    MdtClass destMdt;
    bool createIfNotExist;
    rt::Value payload;
    /// Of a page: where a later way back leads, instead of the page that is left.
    MdtClass backMdt;
};
