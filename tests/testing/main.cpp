#include "runtime/base/Directories.h"
#include "testing/Testing.h"

#include <QGuiApplication>
#include <QTemporaryDir>
#include <gmock/gmock.h>

#ifdef KIDORA_SANITIZE
#include <sanitizer/lsan_interface.h>
#endif

int main(int argc, char** argv) {
    if (qEnvironmentVariableIsEmpty("DISPLAY")) qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    // What tests write is gone with them. The app has the files that a test gives it.
    const QTemporaryDir folder;
    rt::setDirectories(folder.path() + "/app", folder.path());
    testing::InitGoogleMock(&argc, argv);
    testing_support::failTestsThatLeaveErrors();
    const int result = RUN_ALL_TESTS();
#ifdef KIDORA_SANITIZE
    // While the graphics driver is still loaded: its own leaks have no names afterwards.
    __lsan_do_leak_check();
#endif
    return result;
}
