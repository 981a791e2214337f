#pragma once

#include "pupil/pages/Pages.h"

/// The steps of the rebus page, for tests that go their own way.
namespace ways::rebus {

void chooseOption(Pupil& pupil, int number = 1);
void typeWord(Pupil& pupil, const QString& word);

/// On the drawing board. Points count from its top left corner.
void takePen(Pupil& pupil, const QString& pen);
QPointF onBoard(Pupil& pupil, QPointF point);
void stroke(Pupil& pupil, const QList<QPointF>& points);

/// Ends when the upload is over.
void record(Pupil& pupil, const QString& sentence);
void goOn(Pupil& pupil);

}  // namespace ways::rebus
