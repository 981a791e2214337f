/*
 * Gives the writing tests a common way to build exercises, type, check and measure. passage() and
 * with() make the data, start() plays it until the first exercise is ready, and type() and check()
 * act as the pupil does on keyboard and button, with the waits these need.
 */
#pragma once

#include "keyboard/VirtualKeyBoard.h"
#include "praxo/testing/PlayerTest.h"
#include "pupil/exercises/Writing.h"
#include "pupil/ways/Keyboard.h"
#include "text/render/ITextRender.h"

namespace testing_support {

class WritingTest : public PlayerTest {
protected:
    using Value = rt::Value;
    using Scores = std::vector<double>;

    struct Cell {
        QString text;
        /// "+" begins a key.
        QStringList components{};
        QString sound{};
        QString name{};
    };

    // Lets scripted::exerciseOf() build every cell as an exercise of its own and collects the data
    // entries in one. Ids count from 1 in the order of the cells, with or without a gap. Sounds
    // are added to "preload" once for each cell that has one, so a sound used twice is listed
    // twice.
    static Value passage(const QString& module, const std::vector<Cell>& cells) {
        Value data = Value::list(), preload = Value::list();
        for (const Cell& cell : cells) {
            const Value question = Value::object({{"text", cell.text}, {"sound", cell.sound}});
            Value made = scripted::exerciseOf(module, question, cell.components)["data"].at(0);
            made.set("id", data.size() + 1);
            made.set("name", cell.name);
            data.append(made);
            if (!cell.sound.isEmpty()) preload.append(cell.sound);
        }
        return with(with(scripted::exerciseOf(module, Value::object(), {}), "data", data),
                    "preload", preload);
    }
    static Value with(Value exercise, const QString& key, const Value& member) {
        exercise.set(key, member);
        return exercise;
    }

    void start(const std::vector<Value>& exercises, const QString& style = "kids") {
        run.start(exercises, style);
        ways::waitForExercise(pupil);
    }
    void type(const QString& keys) {
        // The keyboard has to finish sliding in before its keys are pressed.
        pupil.wait(ways::KEYBOARD_SLIDE);
        ways::typeOnKeyboard(pupil, keys);
    }
    void check() {
        // The keyboard is closed first, so that it does not stand in the way of the button.
        ways::closeKeyboard(pupil);
        pupil.tap("btnSubmit");
        pupil.wait(2000);
    }
    /// Of the first exercise.
    QStringList committedTexts() const {
        QStringList texts;
        for (const Value& cell : run.committed().at(0)["raw"].items())
            texts += cell["value"].toText();
        return texts;
    }
    QString shownText() { return pupil.waitFor<text::ITextRender>()->nativeText().text(); }

    /// The box, in the units of the stage, lies on the screen and above the keyboard.
    void expectInSight(const QRectF& box) {
        // The keyboard's position is divided by the scale to bring it into the units of the stage,
        // in which the box is given.
        const double scale = rt::Screen::current().contentScaleFactor();
        EXPECT_GE(box.top(), 0);
        EXPECT_LE(box.bottom(), keyboard::VirtualKeyBoard::getInstance().keyboard()->y() / scale);
    }
};

}  // namespace testing_support
