/*
 * Offers the calls by which a pupil lists, finds, joins and leaves classes and reads invitations.
 */
#pragma once

#include "schoolserver/server/Call.h"

namespace school {

Answer clazzList(const Call& call, Pupil& pupil);
Answer getClazzInfo(const Call& call, Pupil& pupil);
Answer joinClazz(const Call& call, Pupil& pupil);
Answer quitClazz(const Call& call, Pupil& pupil);
Answer getLastInviteMessage(const Call& call, Pupil& pupil);

}  // namespace school
