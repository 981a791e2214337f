#pragma once

#include "schoolserver/server/Http.h"
#include "schoolserver/server/School.h"

namespace school {

class WorkFilms;

bool isSharePage(const Request& request);

/// "/share/book/301?work=<key>" shows and plays a pupil's work to whoever has her link; without a
/// key that fits, only the book.
Reply sharePage(const Request& request, School& school, WorkFilms& films);

}  // namespace school
