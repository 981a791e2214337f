#pragma once

#include "runtime/base/Value.h"

namespace school {

/// Throws rt::Error for a page that the app doesn't know or that no pupil can finish.
void checkPage(const rt::Value& page);

/// Throws rt::Error when a pupil could not get to all pages of a book.
void checkWays(const rt::Value& pages);

}  // namespace school
