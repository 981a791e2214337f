#pragma once

#include <QStringList>
#include <QUrlQuery>

namespace rt {
class Facade;
}

/// A link "scheme://name=value&name=value" that opens the app. Any page can send the pupil here, so
/// what it says is checked.
class AppLink {
public:
    /// Those that the app was opened with. Without a link among them it asks for nothing.
    explicit AppLink(const QStringList& arguments);

    void follow(rt::Facade& facade) const;

private:
    /// Null when the link names none.
    QString passportId() const;
    void passwordWasReset(rt::Facade& facade) const;

    QUrlQuery _wish;
};
