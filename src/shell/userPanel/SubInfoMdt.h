#pragma once

#include "shell/userPanel/NameEditor.h"
#include "shell/userPanel/SubBaseMdt.h"

/// The first tab of a pupil: who she is, how far she has come, and her first class.
class SubInfoMdt : public SubBaseMdt {
public:
    using SubBaseMdt::SubBaseMdt;

    /// The experience with which the next level begins.
    static int calculateMaxExp(int level);
    /// How far the bar is filled; it is full only when the level is.
    static double levelProgress(int level, int experience);

protected:
    void initPanel() override;
    void updatePanel() override;

private:
    std::shared_ptr<shellui::SUContainer> classView() const;
    void showNumbers(const User& user);
    void setClassInfo(const User& user);
    void rename(const QString& name);
    void signInAgain();
    void joinClass();
    void showClasses();
    void showQrCode();

    int _avatarType = 0;  // drawn last
    std::optional<NameEditor> _name;
};
