#pragma once

#include "shell/userPanel/SubBaseMdt.h"

/// The tab for parents: what the app is, rating it, writing to its makers.
class SubAboutMdt : public SubBaseMdt {
public:
    using SubBaseMdt::SubBaseMdt;

    static inline const QString VERSION_STR = "{0} v{1}";

protected:
    void initPanel() override;

private:
    void gatherInScroller();
    void rate();
    void feedback();
};
