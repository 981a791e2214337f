#pragma once

#include "shell/userPanel/SubBaseMdt.h"

/// The first tab of a guest, who may log in or register.
class SubGuestInfoMdt : public SubBaseMdt {
public:
    using SubBaseMdt::SubBaseMdt;

protected:
    void initPanel() override;
    void updatePanel() override;

private:
    std::shared_ptr<shellui::SUContainer> content() const;
    void login();
    void registration();
};
