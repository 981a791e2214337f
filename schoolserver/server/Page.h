#pragma once

#include "schoolserver/server/Http.h"

namespace school {

/// A web page in the school's look. The title is plain text, the body HTML.
Reply pageOf(const QString& title, const QString& body);

}  // namespace school
