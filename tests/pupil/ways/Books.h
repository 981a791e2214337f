#pragma once

#include "orvel/core/OrvelEntity.h"
#include "orvel/data/SceneData.h"
#include "pupil/ways/Ways.h"

/// Books without the library in front of them. Somebody is signed in (Runs.h).
namespace ways {

/// Downloads the book and answers its courseware, with what the pupil has finished.
rt::Value fetchBook(Tablet& tablet, int bookId);
/// Hands it to the host and lets no time pass. The first scene is an index, a module id or a tag.
void startBook(int bookId, const rt::Value& courseware, const rt::Value& firstScene = {});

/// Both, and waits for the page.
orvel::SceneData& openBookAtOnce(Tablet& tablet, int bookId, const rt::Value& firstScene = {});
/// The same at that page: curriculum.findPage(module).
orvel::SceneData& openPage(Tablet& tablet, const school::BookPlace& place);

/// The app of the book that is open, or null.
orvel::OrvelEntity* openedBook();
/// Null while a page is loading or turning, and without a book.
orvel::SceneData* pageOnShow();
/// Until a page rests and can be touched: any, or one of that module.
orvel::SceneData& waitForPage(Pupil& pupil, const QString& module = {});

/// Taps the close button, and says yes where the page asks. Ends on the book's first page; from
/// there it ends when the book has gone.
void closePage(Pupil& pupil);
/// From any page.
void closeBook(Pupil& pupil);

}  // namespace ways
