#include "runtime/base/Error.h"
#include "schoolserver/content/Publisher.h"

#include <QGuiApplication>

#include <cstdio>

/// school-content DATA OUTPUT
int main(int argc, char** argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QGuiApplication application(argc, argv);
    const QStringList arguments = application.arguments();
    if (arguments.size() != 3) {
        std::fputs("usage: school-content DATA OUTPUT\n", stderr);
        return 2;
    }
    try {
        school::Publisher(arguments[1], arguments[2]).publish();
        return 0;
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "%s\n", qPrintable(error.message()));
        return 1;
    }
}
