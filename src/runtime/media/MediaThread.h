#pragma once

#include <QString>

class QObject;

namespace rt {

/// Moves the object to the running thread of that name, so that no slow frame interrupts its work
/// and no frame waits for it. The thread ends with the application, and what still lives in it too.
void moveToMediaThread(QObject& object, const QString& name);

}  // namespace rt
