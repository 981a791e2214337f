/*
 * The common base of the board tests: it builds exercise data, opens it in the player and acts on
 * the board as a pupil does. A test makes its exercises first, passes them to one of the open
 * methods, which wait until the exercise is there, and then taps tiles or looks up cards.
 */
#pragma once

#include "praxo/board/Card.h"
#include "praxo/common/view/SlidingContainer.h"
#include "praxo/testing/PlayerTest.h"

namespace testing_support {

class BoardTest : public PlayerTest {
protected:
    using Card = praxo::board::Card;
    using Look = praxo::board::Look;
    using Value = rt::Value;

    /// A cell for each "question=answer", with ids from 1 for cells and components alike.
    static Value cellsOf(const QString& module, const QStringList& pairs) {
        // "big=small" as the first pair becomes cell 1 with the question "big" and one component
        // "small". Without text before or after the sign, that side is an empty string.
        Value cells = Value::list();
        for (const QString& pair : pairs) {
            const int id = cells.size() + 1;
            const Value answer =
                Value::object({{"id", QString::number(id)}, {"text", pair.section('=', 1)}});
            cells.append(
                Value::object({{"id", id},
                               {"question", Value::object({{"text", pair.section('=', 0, 0)}})},
                               {"components", Value::list({answer})}}));
        }
        return Value::object({{"params", Value::object({{"module", module}})}, {"data", cells}});
    }
    // Copies of a Value share their content, so the exercise passed in is changed too and the
    // result may be ignored. The side has to be a part of that exercise.
    static Value withSound(Value exercise, Value side, const QString& name) {
        side.set("sound", name);
        if (!exercise.has("preload")) exercise.set("preload", Value::list());
        exercise["preload"].append(name);
        return exercise;
    }
    static Value questionOf(const Value& exercise, int cell = 0) {
        return exercise["data"].at(cell)["question"];
    }
    static Value componentOf(const Value& exercise, int position = 0) {
        return exercise["data"].at(0)["components"].at(position);
    }

    void open(const std::vector<Value>& exercises, const QString& style = "kids") {
        run.start(exercises, style);
        ways::waitForExercise(pupil);
    }
    /// From an embedding page, with the button that skips an exercise.
    void openSkippable(const Value& exercise) {
        run.player->setRunAlone(true);
        run.player->setPlatformProxy(nullptr);
        // The player starts without exercises and gets them from outside afterwards. The exercise
        // is given twice, so one remains after the skip.
        run.start({});
        run.player->dataInitializeExternal(Value::object(
            {{"exe_data", Value::object({{"data", Value::list({exercise, exercise})}})}}));
        ways::waitForExercise(pupil);
    }
    double skipAndScore() {
        pupil.tap("btnForceNext");
        // Reads the answer from the player's own status, not from what was sent to the host.
        return run.player->status().getAnswerAt(0)->calculateScore();
    }
    /// Also one that is hidden.
    Card& card(const QString& name) {
        const auto board = pupil.waitFor<praxo::SlidingContainer>("container*");
        return dynamic_cast<Card&>(*board->layer()->getChildByName(name));
    }
    void tapTiles(const std::vector<int>& tiles) {
        for (const int tile : tiles)
            pupil.tap("tile_" + QString::number(tile));
    }
    void checkAndGoOn() {
        pupil.tap("btnSubmit");
        ways::goOn(pupil);
    }
};

}  // namespace testing_support
