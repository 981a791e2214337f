#pragma once

#include "schoolserver/server/SchoolServer.h"
#include "shell/core/KidoraFacade.h"
#include "testing/Testing.h"

#include <QTemporaryDir>

/// A tablet with an empty storage and the parts of the shell that fetch and keep files of the
/// content hosts, which a school server stands in for.
class ConfigTest : public testing::Test {
protected:
    ConfigTest();
    ~ConfigTest() override;

    /// What the app finds in its storage; null when there is no such file.
    QByteArray stored(const QString& path) const;
    void store(const QString& path, const QByteArray& content) const;
    /// Waits until nothing is loaded in the background any more.
    void finishLoading();

    rt::ManualClock clock{QDateTime(QDate(2015, 9, 16), QTime(12, 0)).toMSecsSinceEpoch()};
    QTemporaryDir folder;
    school::SchoolServer server;
    KidoraFacade& facade;
};
