#pragma once

#include "schoolserver/server/Call.h"

namespace school {

/// Letters and digits, and nothing that only the school's people may be called.
bool isGoodName(const QString& name);

Answer registerToken(const Call& call);
Answer registerCodeImage(const Call& call);
Answer registerPupil(const Call& call);
Answer verifyName(const Call& call);
Answer registerByGuest(const Call& call, Pupil& pupil);
Answer initAvatar(const Call& call, Pupil& pupil);

}  // namespace school
