#pragma once

#include "shell/userPanel/SubBaseMdt.h"

/// The account tab: another password, another pupil, logging out.
class SubLoginMdt : public SubBaseMdt {
public:
    using SubBaseMdt::SubBaseMdt;

protected:
    void initPanel() override;

private:
    void changePassword();
    void openPasswordPage(const QString& passportId, const QString& token);
    void switchUser();
    void logout();
};
