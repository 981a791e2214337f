/*
 * Opens the parent gate, reads from its text which way to swipe, and checks what the gate answers
 * to swipes that are turned or that run backwards. `ask` has to come before every swipe: it
 * empties `answers`, opens the gate and returns the direction, which `turned` then bends for
 * `swipe`.
 */
#include "testing/AppTest.h"

#include <cmath>
#include <numbers>

using testing::ElementsAre;

namespace {

class ParentConfirmTest : public testing_support::AppTest {
protected:
    ParentConfirmTest() { EXPECT_TRUE(startToFirstPage()); }

    /// Opens the gate and answers the way that it asks for.
    QPointF ask() {
        answers.clear();
        facade().sendNotification(
            NotificationName::SHOW_PARENT_CONFIRM,
            rt::Value::callback([this](const rt::Value& answer) { answers += answer.toText(); }));
        pupil.waitToTouch("touchArea");
        const QString text = pupil.read("parentConfirm");
        const std::pair<const char*, QPointF> words[] = {
            {"上", {0, -1}}, {"下", {0, 1}}, {"左", {-1, 0}}, {"右", {1, 0}}};
        for (const auto& [word, way] : words)
            if (text.contains(QString("向%1滑").arg(word))) return way;
        ADD_FAILURE() << text;
        return {};
    }

    // With y pointing down, positive degrees turn clockwise on the screen: right, (1, 0), turned
    // by 90 becomes (0, 1), which is down.
    static QPointF turned(QPointF way, double degrees) {
        const double angle = degrees * std::numbers::pi / 180;
        return {way.x() * std::cos(angle) - way.y() * std::sin(angle),
                way.x() * std::sin(angle) + way.y() * std::cos(angle)};
    }

    /// Moves the finger along these shares of 300 pixels.
    void swipe(QPointF way, const std::vector<double>& course) {
        const QPointF middle(512, 384);
        pupil.press(middle);
        for (const double share : course)
            pupil.moveTo(middle + way * 300 * share, 20);
        pupil.lift();
    }

    QStringList answers;
};

}  // namespace

TEST_F(ParentConfirmTest, OnlyTheSwipeThatTheTextAsksForOpensTheGate) {
    const std::vector<double> straight{0.2, 0.5, 1};
    // A swipe may be 20 degrees off, but not 30. It may also run back a little: from 0.9 to 0.5 is
    // 120 of the 300 pixels and passes, while from 0.9 to 0.4 is 150 and fails, although both
    // courses end at 1.
    const struct {
        double degrees;
        std::vector<double> course;
        const char* answer;
    } cases[] = {
        {0, straight, "true"},
        {20, straight, "true"},
        {-30, straight, "false"},
        {180, straight, "false"},
        {0, {0}, "false"},
        {0, {0.2, 0.9, 0.8, 0.7, 0.6, 0.5, 1}, "true"},
        {0, {0.2, 0.9, 0.8, 0.7, 0.6, 0.5, 0.4, 1}, "false"},
    };
    for (const auto& [degrees, course, answer] : cases) {
        swipe(turned(ask(), degrees), course);
        EXPECT_THAT(answers, ElementsAre(answer)) << degrees << " degrees";
        EXPECT_FALSE(pupil.sees("touchArea"));
    }
}
