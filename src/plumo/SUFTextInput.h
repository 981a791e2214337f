#pragma once

#include "clientlib/shellui/texts/SUFTextInput.h"
#include "plumo/SUContainer.h"

namespace plumo {

/// The prompt looks like the typed text, and the inputs of scenes share a limit of their own.
class SUFTextInput : public shellui::SUFTextInput {
public:
    static inline int permitMaxChar = 0;  // 0: no limit

    static std::shared_ptr<SUFTextInput> build(const Item& item, Factory& factory);

protected:
    int& sharedLimit() const override { return permitMaxChar; }
};

}  // namespace plumo
