/*
 * Drives a text field as a user would, with key presses, taps, drags, pastes and input-method
 * calls, and checks its text, selection, focus and events. The fixture puts one field on the stage
 * and records four of its event types in order. Keys go to the screen and not to the field, so
 * typed text is lost until a field holds the focus. Taps made without moving the clock on count as
 * a double tap, so tests that want single taps advance it in between.
 */
#include "runtime/controls/TextInput.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

#include <QClipboard>
#include <QGuiApplication>

using namespace rt;
using testing_support::ScreenTest;

namespace {

class TextInputTest : public ScreenTest {
protected:
    TextInputTest() {
        input->setPadding(5, 20, 5, 20);
        input->setWidth(300);
        input->setHeight(50);
        input->setPosition(100, 100);
        TextFormat format;
        format.size = 24;
        input->editor()->setFormat(format);
        for (const char* type : {"change", "focusIn", "focusOut", "enter"})
            input->on(type, life, [this, type] { events += type; });
        addToStage(input);
    }

    void press(int key, const QString& text = {}, bool shift = false) {
        screen.key(events::KEY_DOWN, key, text, shift);
    }
    void type(const QString& text) {
        // Sends one UTF-16 unit per key press, so an emoji would arrive in two halves; such a
        // character goes to press() as a whole.
        for (const QChar character : text)
            press(0, character);
    }
    void paste(const QString& text) {
        QGuiApplication::clipboard()->setText(text);
        // Ctrl+V arrives as the control character 0x16, that is 22, as V is the 22nd letter; cut,
        // copy and select all follow the same pattern.
        press(Qt::Key_V, "\x16");
    }
    /// The left edge of a character on the stage.
    QPointF placeOf(int character) {
        TextEditor& editor = *input->editor();
        // Moves the caret and drops the selection as a side effect, so places have to be taken
        // before the selection under test is made.
        editor.selectRange(character, character);
        return editor.caretArea().center();
    }
    QString selected() {
        const TextEditor& editor = *input->editor();
        return input->text().mid(editor.selectionBegin(),
                                 editor.selectionEnd() - editor.selectionBegin());
    }

    std::shared_ptr<TextInput> input = std::make_shared<TextInput>();
    QStringList events;
    // Declared last and so destroyed first, before the list that the listeners registered with it
    // write to.
    Lifetime life;
};

}  // namespace

TEST_F(TextInputTest, ATapTakesTheFocusAndOneOutsideTakesItAway) {
    type("lost");
    tap(QPointF(105, 105));  // in the padding
    type("cat");
    press(Qt::Key_Return, "\r");
    EXPECT_EQ(input->text(), "cat");
    tap(QPointF(500, 500));
    EXPECT_FALSE(input->hasFocus());
    type("lost");
    // One change for each letter of cat; Return adds enter but no change, and both attempts to
    // type without the focus leave no trace.
    EXPECT_EQ(events, QStringList({"focusIn", "change", "change", "change", "enter", "focusOut"}));

    input->setFocus();
    input->removeFromParent();
    EXPECT_EQ(screen.keyboardClient(), nullptr);
}

TEST_F(TextInputTest, ADoubleTapOnAnEmptyFieldCostsNoLetter) {
    tap(*input);
    tap(*input);
    type("cat");
    EXPECT_EQ(input->text(), "cat");
}

TEST_F(TextInputTest, KeysMoveSelectAndDelete) {
    input->setFocus();
    type("a big cat");
    press(Qt::Key_Home);
    press(Qt::Key_Delete, "\x7f");
    press(Qt::Key_End);
    press(Qt::Key_Left);
    press(Qt::Key_Backspace, "\b");
    EXPECT_EQ(input->text(), " big ct");
    // Backspace took the a of cat and left the caret before the t. This selects from there back to
    // the start, so h replaces " big c" and the next letter makes it hat.
    press(Qt::Key_Home, {}, true);
    type("ha");
    EXPECT_EQ(input->text(), "hat");

    input->setText("");
    press(0, "😀");
    EXPECT_EQ(input->text(), "😀");
    press(Qt::Key_Backspace, "\b");
    EXPECT_EQ(input->text(), "");
}

TEST_F(TextInputTest, TouchesSelectAndTheClipboardCopies) {
    input->setText("one two three");
    input->setFocus();
    const QPointF start = placeOf(4);
    const QPointF end = placeOf(9);
    drag(start, end);
    EXPECT_EQ(selected(), "two t");
    clock.advance(1000);
    const QPointF inWord = placeOf(5);
    tap(inWord);
    tap(inWord);
    EXPECT_EQ(selected(), "two");
    press(Qt::Key_X, "\x18");
    EXPECT_EQ(input->text(), "one  three");
    press(Qt::Key_End);
    press(Qt::Key_V, "\x16");
    EXPECT_EQ(input->text(), "one  threetwo");

    input->editor()->setPassword(true);
    press(Qt::Key_A, "\x01");
    press(Qt::Key_C, "\x03");
    EXPECT_EQ(QGuiApplication::clipboard()->text(), "two");
}

TEST_F(TextInputTest, NoTapPutsTheCaretInsideACharacter) {
    // Each is two UTF-16 units but one visible character, so the caret may stand at 0, 2 and 4 but
    // not at 1 or 3.
    const QString cat = "🐱", accented = u"e\u0301"_qs;
    input->setText(cat + accented);
    const double start = placeOf(0).x();
    const double end = placeOf(int(input->text().size())).x();
    std::set<int> places;
    for (double x = start; x < end + 5; x += 2) {
        tap(QPointF(x, 125));
        places.insert(input->editor()->selectionBegin());
        clock.advance(500);
    }
    EXPECT_THAT(places, testing::ElementsAre(0, 2, 4));
}

TEST_F(TextInputTest, WhateverComesInIsHeldToTheLimits) {
    struct Case {
        // Lists the characters let in, with ranges; those after ^ are kept out, a backslash makes
        // the next character literal, and an empty string sets no restriction.
        const char* restrict;
        int maxChars;
        const char* entered;
        const char* taken;
    };
    // The filter comes before the limit: x1y2z3 with 0-9 and 2 gives 12, where cutting first would
    // give 1. In a single line a line break turns into one space, and an emoji that needs two
    // units is dropped whole when only one is left.
    const Case cases[] = {
        {"0-9", 0, "a1b2-3", "123"},
        {"a-zA-Z\\-", 0, "A-b_c1", "A-bc"},
        {"^a-c", 0, "abcd e", "d e"},
        {"a-z^m", 0, "ham", "ha"},
        {"", 4, "elephant", "elep"},
        {"0-9", 2, "x1y2z3", "12"},
        {"", 0, "two\r\nlines\t", "two lines"},
        {"", 3, "ab😀", "ab"},
    };
    input->setFocus();
    for (const Case& one : cases) {
        input->editor()->restrict = one.restrict;
        input->editor()->maxChars = one.maxChars;
        input->setText("");
        paste(one.entered);
        EXPECT_EQ(input->text(), one.taken) << one.restrict;
        input->setText("");
        input->editor()->textCommitted(one.entered);
        EXPECT_EQ(input->text(), one.taken) << one.restrict;
    }
}

TEST_F(TextInputTest, AComposedTextStandsAtTheCaretUntilItIsCommitted) {
    input->setText("我猫");
    input->setFocus();
    press(Qt::Key_Left);
    TextEditor& editor = *input->editor();
    const double before = editor.caretArea().x();
    editor.textComposed("xihuan");
    // The composed letters are drawn and push the caret on, but text() does not have them until
    // the commit.
    EXPECT_GT(editor.caretArea().x(), before + 40);
    EXPECT_EQ(input->text(), "我猫");
    editor.textCommitted("喜欢");
    EXPECT_EQ(input->text(), "我喜欢猫");
    editor.textComposed("x");
    input->clearFocus();
    EXPECT_EQ(input->text(), "我喜欢猫");
}

TEST_F(TextInputTest, APasswordIsHiddenAlsoWhileItIsComposed) {
    TextEditor& editor = *input->editor();
    editor.setPassword(true);
    input->setFocus();
    type("iii");
    const double afterThreeDots = editor.caretArea().x();
    input->setText("");
    editor.textComposed("iii");
    EXPECT_EQ(editor.caretArea().x(), afterThreeDots);
}

TEST_F(TextInputTest, TabLeadsRoundTheFieldsThatAFingerCouldReach) {
    const auto add = [&](double y) {
        auto field = std::make_shared<TextInput>();
        field->setPosition(100, y);
        field->setText("old");
        addToStage(field);
        return field;
    };
    const auto second = add(200);
    const auto covered = add(300);
    const auto hidden = add(400);
    hidden->setVisible(false);
    const auto last = add(500);
    const auto mask = std::make_shared<Quad>(1024, 100);
    mask->setY(290);
    addToStage(mask);

    press(Qt::Key_Tab, "\t");
    EXPECT_TRUE(input->hasFocus());
    press(Qt::Key_Tab, "\t");
    // Tab has selected the old text, so typing replaces it.
    type("new");
    EXPECT_EQ(second->text(), "new");
    press(Qt::Key_Tab, "\t");
    EXPECT_TRUE(last->hasFocus());
    press(Qt::Key_Tab, "\t");
    EXPECT_TRUE(input->hasFocus());
    press(Qt::Key_Backtab, "\t", true);
    EXPECT_TRUE(last->hasFocus());
    // Now the mask covers all the fields, so Tab finds no other one to go to and the focus stays.
    mask->setY(0);
    mask->setHeight(768);
    press(Qt::Key_Tab, "\t");
    EXPECT_TRUE(last->hasFocus());
}

TEST_F(TextInputTest, TheSoftKeyboardIsUpForOneFieldAtATime) {
    const auto other = std::make_shared<TextInput>();
    addToStage(other);
    for (const char* type : {"softKeyboardActivate", "softKeyboardDeactivate"})
        screen.stage()->on(type, life, [this, type](const Event& event) {
            const bool isFirst = event.target() == input->editor();
            events += QString(type).mid(12) + (isFirst ? " first" : " other");
        });
    screen.setSoftKeyboard(true);
    events.clear();
    other->setFocus();
    input->setFocus();
    screen.setSoftKeyboard(false);
    input->clearFocus();
    EXPECT_EQ(events, QStringList({"Activate other", "Deactivate other", "Activate first",
                                   "focusIn", "Deactivate first", "focusOut"}));
}

TEST_F(TextInputTest, TheCaretStaysInSightAndBlinksOnlyWithTheFocus) {
    input->setFocus();
    type(QString(60, u'm'));
    // Begins after the left padding of 20; the width is the 260 of the text area and 2 more for a
    // caret at its right end.
    const QRectF field(120, 100, 262, 50);
    EXPECT_TRUE(field.contains(input->editor()->caretArea()));
    press(Qt::Key_Home);
    EXPECT_TRUE(field.contains(input->editor()->caretArea()));

    // Lets the redraws caused by the keys pass; after that, four frames in 2000 ms mean one blink
    // step every 500 ms.
    framesDuring(100);
    EXPECT_EQ(framesDuring(2000), 4);
    input->clearFocus();
    framesDuring(100);
    EXPECT_EQ(framesDuring(2000), 0);
}

TEST_F(TextInputTest, SeveralLinesAreWalkedThrough) {
    input->editor()->isMultiline = true;
    input->setHeight(200);
    input->setFocus();
    paste("first\nsecond");
    press(Qt::Key_Return, "\r");
    press(Qt::Key_Up);
    press(Qt::Key_End);
    type("!");
    press(Qt::Key_Up);
    press(Qt::Key_Home);
    type("?");
    EXPECT_EQ(input->text(), "?first\nsecond!\n");
}

TEST_F(TextInputTest, EachStateShowsItsSkin) {
    const auto normal = std::make_shared<Quad>(10, 10);
    const auto focused = std::make_shared<Quad>(10, 10);
    const auto disabled = std::make_shared<Quad>(10, 10);
    input->setSkin(TextInput::Skin::Normal, normal);
    input->setSkin(TextInput::Skin::Focused, focused);
    const auto shown = [&] {
        input->validate();
        return std::vector<bool>{normal->visible(), focused->visible(), disabled->visible()};
    };
    using testing::ElementsAre;
    // The disabled quad is not a skin yet, so nothing hides it and its flag stays true until it is
    // set below.
    EXPECT_THAT(shown(), ElementsAre(true, false, true));
    EXPECT_EQ(focused->width(), 300);
    input->setFocus();
    EXPECT_THAT(shown(), ElementsAre(false, true, true));
    input->setEnabled(false);
    // Without a skin of its own the disabled state falls back to the normal one, even though the
    // field had the focus.
    EXPECT_THAT(shown(), ElementsAre(true, false, true));
    input->setSkin(TextInput::Skin::Disabled, disabled);
    EXPECT_THAT(shown(), ElementsAre(false, false, true));
}
