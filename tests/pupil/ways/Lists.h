#pragma once

#include "pupil/ways/Ways.h"

/// From the lobby through the exercise list to a package.
namespace ways {

/// Not on one of the pages beside the screen.
Thing onScreen(const Thing& thing);

/// Until the cards, or the page without any, stand.
void openHomework(Pupil& pupil);
/// The card in the middle of the screen.
Thing homeworkCard();
/// A row of that card, by its place among those that show.
Thing homeworkRow(const Pupil& pupil, int place);
void openHomeworkUnit(Pupil& pupil, int place = 0);

/// A course of her shelf, by its name there. One that is only recommended is added first.
void openCourse(Pupil& pupil, const QString& course = "你好英语");
/// Those of the page in the middle.
Thing unitTile(const QString& label);
Thing videoTile();
/// Downloads it first if it needs that.
void openUnit(Pupil& pupil, const QString& label);

/// A tile of the page in the middle, counted from 0.
Thing packageTile(int place);
/// Downloads it first if it needs that, and ends as the host begins to load the player.
void startPackage(Pupil& pupil, int place = 0);

/// Swipes and waits until the pages rest.
void turnPage(Pupil& pupil, Direction direction);
/// Presses a button of the message panel and waits until that has gone.
void answerPanel(Pupil& pupil, const QString& button = "confirmBtn");

}  // namespace ways
