#pragma once

#include "schoolserver/server/Http.h"
#include "schoolserver/server/School.h"

#include <optional>

namespace school {

/// The pages that stand in for QQ's and Weibo's: a parent types her phone number and password, and
/// is sent back to the parents' site, which lies below `site`, with her code. Nothing for any other
/// request.
std::optional<Reply> authorizePage(const Request& request, const School& school,
                                   const QString& site);

}  // namespace school
