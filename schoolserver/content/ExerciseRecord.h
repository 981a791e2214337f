#pragma once

#include "runtime/base/Value.h"

namespace school {

/// The record that the exercise player reads, of an entry in the general form. Its pictures and
/// sounds are still requests, which Media::resolve() answers. Throws rt::Error for an empty entry.
rt::Value exerciseRecord(const rt::Value& entry, int packageId, int id);

}  // namespace school
