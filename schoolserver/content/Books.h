#pragma once

#include "schoolserver/content/Studio.h"

namespace school {

/// Writes out a book as Book reads it, from the short form that the README tells; `source` has its
/// "id" and "folder" already. Throws rt::Error with the page of a mistake.
rt::Value writeBook(const rt::Value& source, Studio& studio);

}  // namespace school
