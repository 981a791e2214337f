#pragma once

#include <QCommandLineParser>

#include <functional>

namespace artc {

/// The main function of a tool that draws: reads the options, runs it and prints its complaint.
int runTool(int argc, char* argv[], QCommandLineParser& options, const std::function<void()>& run);

}  // namespace artc
