/*
 * Offers the calls that sign a pupil in and those that then read or change the account.
 */
#pragma once

#include "schoolserver/server/Call.h"

namespace school {

/// A pupil as the app reads it.
rt::Value avatarRecord(const Pupil& pupil);

// No pupil is known yet here, so these work from the fields of the call.
Answer login(const Call& call);
Answer loginByToken(const Call& call);
Answer initGuest(const Call& call);
Answer getAvatarInfoByMobile(const Call& call);
Answer loginByMobile(const Call& call);
Answer getAvatarInfoByOauth(const Call& call);
Answer loginByOauth(const Call& call);

// The caller supplies the pupil, who must outlive the answer: some answers keep a reference until
// they have arrived.
Answer loginInfoAllInOne(const Call& call, Pupil& pupil);
Answer avatar(const Call& call, Pupil& pupil);
Answer avatarEdit(const Call& call, Pupil& pupil);
Answer ipToLocation(const Call& call, Pupil& pupil);
Answer holdOn(const Call& call, Pupil& pupil);
Answer uploadClientId(const Call& call, Pupil& pupil);

Answer getLoginToken(const Call& call, Pupil& pupil);
Answer getAccessToken(const Call& call, Pupil& pupil);
Answer generateReportToken(const Call& call, Pupil& pupil);
Answer generateUploadToken(const Call& call, Pupil& pupil);

Answer customerFeedback(const Call& call);

}  // namespace school
