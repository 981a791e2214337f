#pragma once

#include "runtime/facade/Facade.h"

class SoundProxy;

/// Plays and stops sounds for the notifications that ask for it.
class SoundCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;

private:
    void playMusic(const SoundProxy& sounds) const;
};
