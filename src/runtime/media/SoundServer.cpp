/*
 * Holds a connection to the PulseAudio server, whose loop runs in a thread of its own, and makes a
 * new one when the old is no longer ready. connection() has to be called under lock(), because it
 * waits on the loop.
 */
#include "runtime/media/SoundServer.h"

#include <QCoreApplication>

#include <pulse/pulseaudio.h>

namespace rt {

SoundServer::SoundServer() : _loop(pa_threaded_mainloop_new()) {
    pa_threaded_mainloop_start(_loop);
}

SoundServer::~SoundServer() {
    // With the loop's thread ended first, disconnect() needs no lock.
    pa_threaded_mainloop_stop(_loop);
    disconnect();
    pa_threaded_mainloop_free(_loop);
}

void SoundServer::lock() {
    pa_threaded_mainloop_lock(_loop);
}

void SoundServer::unlock() {
    pa_threaded_mainloop_unlock(_loop);
}

void SoundServer::disconnect() {
    if (!_context) return;
    // Disconnecting changes the state, which should no longer signal the loop.
    pa_context_set_state_callback(_context, nullptr, nullptr);
    pa_context_disconnect(_context);
    pa_context_unref(_context);
    _context = nullptr;
}

pa_context* SoundServer::connection() {
    const auto state = [this] { return pa_context_get_state(_context); };
    if (_context && state() == PA_CONTEXT_READY) return _context;
    disconnect();

    const QByteArray name = QCoreApplication::applicationName().toUtf8();
    _context = pa_context_new(pa_threaded_mainloop_get_api(_loop), name);
    pa_context_set_state_callback(
        _context,
        [](pa_context*, void* loop) {
            pa_threaded_mainloop_signal(static_cast<pa_threaded_mainloop*>(loop), 0);
        },
        _loop);
    pa_context_connect(_context, nullptr, PA_CONTEXT_NOFLAGS, nullptr);
    // Waiting gives the lock free, so that the loop can work and signal. The state is asked again
    // after each signal, and a failed connection ends the wait too.
    while (PA_CONTEXT_IS_GOOD(state()) && state() != PA_CONTEXT_READY)
        pa_threaded_mainloop_wait(_loop);
    return state() == PA_CONTEXT_READY ? _context : nullptr;
}

}  // namespace rt
