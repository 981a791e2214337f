/*
 * Signs in on the tablet before each activity test and offers shortcuts into the JSON of a page,
 * which the tests use to edit questions, and a reset that stands for leaving it.
 */
#pragma once

#include "orvel/plugins/behavior/SceneBehavior.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "testing/AppTest.h"

using rt::Value;
using scripted::Thing;

class ActivityTest : public testing_support::AppTest {
protected:
    ActivityTest() { ways::signInAtOnce(tablet); }

    static Value stemOf(const Value& page) { return page["data"].at(0)["question"]; }
    static Value componentsOf(const Value& page, int question = 0) {
        return page["data"].at(question)["components"];
    }
    /// As when the page is left.
    static void resetPage() { ways::pageBehavior().reset(); }
};
