/*
 * Fills the gaps of a story by typing a name, choosing an option or drawing, records the first
 * sentence and goes on to the report. The helpers outside the unnamed namespace each do one step
 * and wait for what it needs, so makeStory only decides which step a gap calls for.
 */
#include "pupil/pages/families/Rebus.h"

#include "orvel/sceneBehaviors/rebus/uiComponents/StampView.h"
#include "pupil/ways/Keyboard.h"
#include "runtime/media/Recorder.h"

namespace ways::rebus {

constexpr int KEYBOARD_SLIDE_MS = 600;

void chooseOption(Pupil& pupil, int number) {
    pupil.tap(QString("OptionView_%1").arg(number));
}

void typeWord(Pupil& pupil, const QString& word) {
    pupil.waitFor(keyboardKey("a"));
    // The keys can be found while the keyboard is still sliding in, and a tap then would miss
    // them.
    pupil.wait(KEYBOARD_SLIDE_MS);
    typeOnKeyboard(pupil, word);
}

void takePen(Pupil& pupil, const QString& pen) {
    // The pens can be tapped only after penMic has opened the palette.
    pupil.tap("penMic");
    pupil.tap(pen);
}

// Turns a point measured on the board into one on the whole screen, so drawings keep their place
// wherever the board lies.
QPointF onBoard(Pupil& pupil, QPointF point) {
    return pupil.waitFor<rt::Sprite>("DrawScreen")->getChildByName("board")->localToGlobal(point);
}

// Needs at least one point; the first is pressed and the others are moved through, so a closed
// shape must repeat its first point.
void stroke(Pupil& pupil, const QList<QPointF>& points) {
    pupil.press(onBoard(pupil, points.first()));
    for (const QPointF point : points.mid(1))
        pupil.moveTo(onBoard(pupil, point), 200);
    pupil.lift();
}

void record(Pupil& pupil, const QString& sentence) {
    // The voice is prepared before recording starts, so that it is there when the microphone
    // opens.
    pupil.say(sentence);
    pupil.tap("recordBtn");
    pupil.waitUntil("the microphone is open", rt::Recorder::isMicrophoneOpen);
    pupil.waitToTouch("playbackBtn");
}

void goOn(Pupil& pupil) {
    // Which button leads on differs from page to page, so the one in sight is used.
    pupil.tap(pupil.sees("next_btn") ? "next_btn" : "ok_btn");
}

namespace {

const QString NAME = "Lily";

void drawHouse(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.tap("btnPics");
    pupil.tap("stamp");
    page.look("stamps");
    pupil.tap(Thing::of<orvel::rebus::StampView>());
    page.look("stamp");
    pupil.tap("btnDrawBack");
    pupil.tap("penMic");
    page.look("palette");
    pupil.tap("penBlue");
    stroke(pupil, {{130, 250}, {130, 470}, {410, 470}, {410, 250}});
    stroke(pupil, {{230, 470}, {230, 340}, {310, 340}, {310, 470}});
    takePen(pupil, "penRed");
    stroke(pupil, {{80, 250}, {270, 70}, {460, 250}, {80, 250}});
    page.look("drawing");
    pupil.tap("btnOk");
}

/// She draws the second answer that has options, and reads the first sentence aloud.
void makeStory(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto& questions = page.exercise().questions;
    int choices = 0;
    // The last question is not a gap to fill. Adding to i, rather than taking 1 from the unsigned
    // size, also keeps an empty list from looping.
    for (size_t i = 0; i + 1 < questions.size(); ++i) {
        const auto& options = questions[i]->questionComponents;
        const QString gap = QString::number(i + 1);
        if (options.empty())
            typeWord(pupil, NAME);
        else
            ++choices == 2 ? drawHouse(page) : chooseOption(pupil);
        page.look(gap + "-filled");
        pupil.tap("btnOK");
        if (i == 0) {
            QString sentence = questions[i]->questionStem->text;
            record(pupil, sentence.replace("___", options.empty() ? NAME : options[0]->text));
        }
        page.look(gap + "-recording");
        goOn(pupil);
    }
    page.feedback("story");
    pupil.tap("btnFinish");
    waitForPage(pupil, "LB_REPORT_PAGE");
    page.look("report");
}

const Playing storyMaker({"LB_QAP_RBS_v2"}, makeStory, {.canBeWrong = false});

}  // namespace

}  // namespace ways::rebus
