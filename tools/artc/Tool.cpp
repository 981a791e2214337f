#include "tools/artc/Tool.h"

#include "runtime/base/Error.h"
#include "tools/artc/Work.h"

#include <QGuiApplication>

#include <cstdio>

namespace artc {

int runTool(int argc, char* argv[], QCommandLineParser& options, const std::function<void()>& run) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    // What Qt has to say of the machine's sessions does not matter here.
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString&) {});
    const QGuiApplication application(argc, argv);
    options.addHelpOption();
    options.process(application);
    try {
        run();
        trimCache();
        return 0;
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "%s\n", qPrintable(error.message()));
        return 1;
    }
}

}  // namespace artc
