/*
 * Checks that an error handed to rt::deliver fails the running test: the program starts itself
 * again with only the disabled test and searches its output for the failure line.
 */
#include "runtime/base/Error.h"
#include "testing/Testing.h"

#include <QCoreApplication>
#include <QProcess>

/// For the test below, in a program of its own.
TEST(LeftErrors, DISABLED_One) {
    rt::deliver([] { throw rt::Error("the moon fell down"); });
}

TEST(LeftErrors, FailTheirTest) {
    QProcess program;
    program.start(QCoreApplication::applicationFilePath(),
                  {"--gtest_also_run_disabled_tests", "--gtest_filter=LeftErrors.DISABLED_One"});
    ASSERT_TRUE(program.waitForFinished());
    EXPECT_TRUE(program.readAllStandardOutput().contains("[  FAILED  ] LeftErrors.DISABLED_One"));
}
