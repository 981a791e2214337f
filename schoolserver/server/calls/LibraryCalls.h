/*
 * Calls for listing and reading library books, keeping finished pages, sharing the works made in
 * them, and the upload service with its films and pictures.
 */
#pragma once

#include "schoolserver/server/Call.h"

namespace school {

Answer libraryBookList(const Call& call, Pupil& pupil);
Answer libraryBookJson(const Call& call, Pupil& pupil);
Answer commitLibraryResult(const Call& call, Pupil& pupil);
Answer previewLibraryResult(const Call& call, Pupil& pupil);
Answer shareLibraryResult(const Call& call, Pupil& pupil);
Answer parseQrcode(const Call& call, Pupil& pupil);

/// The upload service.
Answer previewVideo(const Call& call);
Answer uploadWork(const Call& call);

}  // namespace school
