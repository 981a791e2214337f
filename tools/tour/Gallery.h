#pragma once

#include "Tour.h"

/// Every control and component type on one page.
void visitGallery(Tour& tour);
