#pragma once

#include "orvel/sceneBehaviors/phonics/uiComponents/WordView.h"
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/Letter.h"
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/LetterBoard.h"
#include "pupil/pages/Pages.h"

/// What the pupil does on the pages on which words and sentences are built.
namespace ways::words {

using orvel::unscrambleTheWord::LetterBoard;

/// From the top.
std::vector<LetterBoard::Ptr> boards(const Pupil& pupil);
/// With a blank for an empty box.
QString lettersIn(const orvel::unscrambleTheWord::WordsContainer& row);
/// Taps these letters of the question row, one after another; blanks are passed over.
void spell(Pupil& pupil, const LetterBoard& board, const QString& letters);
/// The end of a line that stands for the question: a sentence, or a picture.
Thing linkItem(const orvel::QuestionVO::Ptr& question, bool isPicture);
/// From the switch to the answer rows. To be wrong she mixes up two pictures first.
void matchSentences(const Reading& page);

/// The card of a sentence with that text, in its slot or on the line.
Thing card(const QString& text, bool isOnLine = false);
void tapCards(Pupil& pupil, const QStringList& texts);

/// The first letter of a group of the segmented word, while it rests; `nth` of those alike.
orvel::segmentTheWord::Letter::Ptr letterOf(Pupil& pupil, const QString& group, int nth = 0);
/// That answer box.
QRectF boxAt(Pupil& pupil, int slot);
/// Drags the group's first letter there, and waits until it has landed.
void putGroup(Pupil& pupil, const QString& group, int slot, int nth = 0);

/// On the stage, the middle of the cloud with that text.
QPointF cloudAt(Pupil& pupil, const QString& text);
/// Drags the first part to the right until the word is whole.
void joinClouds(const Reading& page);
/// Begins a straight swipe down through a boundary, counted from 0; her finger stays down.
void swipeThrough(Pupil& pupil, int boundary, double aside = 0);

/// The phonics word that reads so, and the middle of one of its letters.
std::shared_ptr<orvel::phonics::WordView> phonicsWord(Pupil& pupil, const QString& word);
QPointF letterIn(const orvel::phonics::WordView& word, int index);

}  // namespace ways::words
