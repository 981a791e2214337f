#pragma once

#include "Tour.h"

/// The running app with its school: the start, panels, signing in, the lobby.
void visitApp(Tour& tour);
