#pragma once

#include "shell/config/ConfigTest.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

/// A tablet that knows the school's courses, with a pupil signed in. Course 11 has eight packages
/// and two videos.
class PackagesTest : public ConfigTest {
protected:
    PackagesTest();

    /// The app ends and starts again.
    void restart(const rt::Value& shipped = rt::Value::object());
    void useEnvironment(const rt::Value& changes);

    /// Lets the servers answer and time pass until the condition holds.
    bool finish(const std::function<bool()>& condition, int patience = 3000);

    /// What the parts of the shell tell each other, as "NAME [body]".
    class Notes : public rt::Mediator {
    public:
        Notes() : Mediator("Notes") {}
        QStringList listNotificationInterests() const override;
        void handleNotification(const rt::Notification& notification) override;
        bool has(const QString& name) const;

        QStringList all;
        std::function<void()> onNote;
        std::shared_ptr<rt::SharedObject> lastBody;
    };

    static QString packageOf(int id) { return "dlc_zip/" + QString::number(id) + ".zip"; }
    static QString addressOf(int id) {
        return "/resources/package-output/" + QString::number(id) + "_1x.zip";
    }
    /// Whether the tablet has exactly what the server offers.
    bool isStored(int id) { return stored(packageOf(id)) == *server.files().read(addressOf(id)); }

    LocalStorageProxy& storage() const { return *facade.proxy<LocalStorageProxy>(); }

    std::shared_ptr<Notes> notes = std::make_shared<Notes>();
};
