#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"

/// The first step of the registration: the nickname and the agreement to the code of conduct.
class SelectAvatarView : public shellui::SUContainer {
public:
    void onCreateComplete() override;

    bool read() const { return getItem("signin_right")->visible(); }
    void setRead(bool isRead) { getItem("signin_right")->setVisible(isRead); }
};

/// The second step: the password twice, and the code of a picture.
class SetPasswordView : public shellui::SUContainer {
public:
    static constexpr int PASSWORD_LENGTH_MIN = 5;
    static constexpr int CODE_LENGTH = 4;

    /// Marks what is wrong as it is typed, and lets the pupil go on once nothing is.
    void onCreateComplete() override;

    QString password() const { return textOf("password0"); }
    QString code() const { return textOf("identify_code"); }
    void clear();
    bool checkPasswordSuccess();
    void showWrongCode() { show("note_id", true); }

    bool hasCodePicture() const;
    void setCodePicture(const QImage& picture);

private:
    QString textOf(const QString& input) const;
    void show(const QString& item, bool isShown) { getItem(item)->setVisible(isShown); }
    bool checkPassword(int field);

    rt::Image::Ptr _codePicture;
};

/// The last step: the new account number beside the password.
class GetAccountView : public shellui::SUContainer {
public:
    void showAccount(const QString& passportId, const QString& password);
};

/// The code of conduct.
class BuddyRuleView : public shellui::SUContainer {
public:
    /// It opens at its top.
    void setShown(bool isShown);
};
