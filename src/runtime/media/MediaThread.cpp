/*
 * Keeps one running thread for each name, started when first asked for, and ends them all together
 * with the application.
 */
#include "runtime/media/MediaThread.h"

#include <QCoreApplication>
#include <QThread>

#include <map>
#include <memory>

namespace rt {

namespace {

std::map<QString, std::unique_ptr<QThread>>& threads() {
    static std::map<QString, std::unique_ptr<QThread>> running;
    return running;
}

void endThreads() {
    // All are told to quit before the first wait, so that they wind down side by side. A QThread
    // must not be destroyed while it runs.
    for (const auto& [name, thread] : threads())
        thread->quit();
    for (const auto& [name, thread] : threads())
        thread->wait();
    threads().clear();
}

}  // namespace

void moveToMediaThread(QObject& object, const QString& name) {
    // The map is empty only before the first thread, so this registers once.
    if (threads().empty()) qAddPostRoutine(endThreads);
    std::unique_ptr<QThread>& thread = threads()[name];
    if (!thread) {
        thread = std::make_unique<QThread>();
        thread->setObjectName(name);
        thread->start();
    }
    object.moveToThread(thread.get());
    QObject::connect(thread.get(), &QThread::finished, &object, &QObject::deleteLater);
}

}  // namespace rt
