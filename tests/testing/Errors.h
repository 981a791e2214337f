#pragma once

#include <QStringList>

/// Exceptions that have reached rt::deliver. The app goes on after each of them, but a test that
/// leaves one fails.
namespace testing_support {

bool hasErrors();
/// A test that causes them on purpose takes them.
QStringList takeErrors();

}  // namespace testing_support
