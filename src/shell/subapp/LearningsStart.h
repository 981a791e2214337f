#pragma once

#include "clientlib/subapp/SubAppContext.h"

/// What every run of the exercise player is told, whichever screen starts it. The start data are a
/// copy of `record`; the caller adds its own keys and the description.
SubAppContext::Ptr learningsContext(const rt::Value& record, const rt::Value& unitName,
                                    const QString& source, const QString& mode);
