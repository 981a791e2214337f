#pragma once

#include "pupil/ways/Ways.h"

/// The shelves of the library, a book's QR code and the videos of her works.
namespace ways {

inline const QString KITE_BOOK = "The Yellow Kite";
constexpr int KITE_BOOK_ID = 301;

/// From the lobby, until the shelves stand.
void openLibrary(Pupil& pupil);
/// On the page in the middle.
Thing bookTile(const QString& name);
/// Turns the pages onwards until the book is there, and downloads it if it needs that.
void downloadBook(Pupil& pupil, const QString& name);
/// The same, and ends as the host begins to load the book.
void openBookFromTile(Pupil& pupil, const QString& name);

/// As the scanner does for a code with these books; until the dialog knows them.
void showBookCode(Tablet& tablet, const std::vector<int>& bookIds);
/// Says yes to the dialog's questions, and ends as the host begins to load the book.
void agreeToOpenBook(Pupil& pupil);

/// The school has her reading of the kite book, or her rebus story, as if she had made it at home.
void haveWork(Tablet& tablet, const QString& module, const QString& account = "20150001");
/// Taps "mcRecord" or "mcRebus" of that book, and waits until the video shows.
void watchWork(Pupil& pupil, const QString& button = "mcRecord");
/// Brings the video's buttons up if they are hidden.
void pressVideoButton(Pupil& pupil, const QString& button);

/// The school has the kite book and copies of it, "Book 2" to "Book <count>", under the ids from 2.
void stockLibrary(Tablet& tablet, int count);

}  // namespace ways
