#pragma once

#include "pupil/pages/Words.h"
#include "pupil/ways/Runs.h"
#include "runtime/base/Random.h"
#include "testing/AppTest.h"

namespace words = ways::words;
using rt::Value;
using scripted::Thing;

/// On these pages no shuffle changes an order.
class WordPageTest : public testing_support::AppTest {
protected:
    WordPageTest() { ways::signInAtOnce(tablet); }

    static Value questionOf(const Value& page) { return page["data"].at(0); }
    static Value componentOf(const Value& page) { return questionOf(page)["components"].at(0); }

    /// As on a wide screen, where the page does not begin at the edge of the stage.
    void shiftPage() { pupil.waitFor("SceneContentView")->setX(-60); }
    /// As a finger does that rested on the button before the page was locked.
    void trigger(const QString& button) {
        pupil.waitFor(button)->dispatchEventWith(rt::events::TRIGGERED, true);
    }

private:
    const rt::FixedRandom _order{[] { return 0.0; }};
};
