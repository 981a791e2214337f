#pragma once

#include "schoolserver/courses/Records.h"

#include <QDate>
#include <QString>

#include <map>
#include <vector>

namespace school {

/// How a pupil did one exercise.
struct Result {
    /// Of answers that a teacher marks.
    enum SubjectiveStatus { NotOpen = 1, Open = 2, Sent = 3, Marked = 4 };

    int bestScore = 0;
    /// How many runs have finished it.
    int times = 0;
    /// The last answer, and any answer before.
    bool isRight = false;
    bool wasRight = false;
    bool wasWrong = false;
    rt::Value lastAnswer;
    int subjectiveStatus = Open;
    rt::Value sentAnswer;
    QString sentAt;
    /// The report was opened after the teacher had marked it.
    bool isMarkSeen = false;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("best_score", self.bestScore);
        field("times", self.times);
        field("is_right", self.isRight);
        field("was_right", self.wasRight);
        field("was_wrong", self.wasWrong);
        field("last_answer", self.lastAnswer);
        field("subjective_status", self.subjectiveStatus);
        field("sent_answer", self.sentAnswer);
        field("sent_at", self.sentAt);
        field("is_mark_seen", self.isMarkSeen);
    }
};

/// How a pupil did one unit of a homework.
struct HomeworkResult {
    std::map<int, int> scores;  // by exercise id
    std::map<int, int> times;   // so often was each finished in this homework
    /// Until the homework was good: who goes on improving it keeps her place in the ranking.
    QString lastWorkedAt;
    /// What was in the reward chest; -1 while it is closed.
    int chestGold = -1;

    /// Older results lack the number.
    int timesOf(int exerciseId) const {
        const auto found = times.find(exerciseId);
        return found == times.end() ? int(scores.count(exerciseId)) : found->second;
    }

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("scores", self.scores);
        field("times", self.times);
        field("last_worked_at", self.lastWorkedAt);
        field("chest_gold", self.chestGold);
    }
};

/// Gold that a pupil earned with homework on one day.
struct Reward {
    enum Kind { RightAnswers = 120, Progress = 121 };

    QString day;
    int kind = RightAnswers;
    int gold = 0;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("day", self.day);
        field("kind", self.kind);
        field("gold", self.gold);
    }
};

struct Earned {
    int gold = 0;
    int experience = 0;
};

struct ShelfPlace {
    int courseId = 0;
    int position = 0;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("course_id", self.courseId);
        field("position", self.position);
    }
};

/// What a pupil has done in a book.
struct BookResult {
    /// By the id of each finished page: its "ugc_urls", or null.
    std::map<int, rt::Value> pages;
    /// By module: what a link must say to show her work.
    std::map<QString, QString> shareKeys;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("pages", self.pages);
        field("share_keys", self.shareKeys);
    }
};

struct Pupil {
    static constexpr const char* guest = "guest";
    static constexpr const char* guideFinished = "guide_finished";

    QString passportId;
    QString name;
    /// 1 to 5: one of the five characters; 0: not chosen yet.
    int type = 0;
    int mainColor = 0;
    int bodyColor = 0;
    int gold = 0;
    int experience = 0;
    QString state = guideFinished;
    QString passwordHash;
    QString phone;
    /// A guest belongs to a tablet.
    QString guestDevice;
    /// Per cent of right answers that the pupil gave before the server first started.
    int skill = 0;

    std::vector<int> clazzs;
    std::vector<ShelfPlace> courses;
    /// Classes that a teacher invited the pupil to and that the app has not asked about.
    std::vector<int> invitations;
    /// What the next heartbeat calls out of date: "homework", "errorbank", "clazz_message".
    std::vector<QString> outdated;
    std::map<int, Result> results;           // by exercise id
    std::map<int, HomeworkResult> homework;  // by homework unit id
    std::vector<Reward> rewards;             // oldest first
    std::map<int, int> lastUnits;            // by course id
    std::map<int, BookResult> bookResults;   // by book id
    /// What she has sent since she last fetched exercises. Not kept when the server ends.
    std::map<QByteArray, Earned> answersOfRun;
    /// When her lobby last asked for homework, in ms since 1970. Not kept either.
    qint64 homeworkAskedAt = 0;

    bool isGuest() const { return state == guest; }
    /// By the steps that the app's experience bar knows.
    int level() const {
        const auto endOf = [](int n) {
            return n <= 4 ? 15 * n * (n + 1) : 75 * n * (n + 1) - 1200;
        };
        int level = 1;
        while (experience >= endOf(level))
            ++level;
        return level;
    }

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("passport_id", self.passportId);
        field("name", self.name);
        field("type", self.type);
        field("main_color", self.mainColor);
        field("body_color", self.bodyColor);
        field("gold", self.gold);
        field("experience", self.experience);
        field("state", self.state);
        field("password_hash", self.passwordHash);
        field("phone", self.phone);
        field("guest_device", self.guestDevice);
        field("skill", self.skill);
        field("clazzs", self.clazzs);
        field("courses", self.courses);
        field("invitations", self.invitations);
        field("outdated", self.outdated);
        field("results", self.results);
        field("homework", self.homework);
        field("rewards", self.rewards);
        field("last_units", self.lastUnits);
        field("book_results", self.bookResults);
    }
};

struct Clazz {
    enum State { NotOpen = 0, Running = 1, Ended = 2 };
    static constexpr int maxPrivate = 5;

    int id = 0;
    /// The number that pupils type to find the class.
    int code = 0;
    bool isPublic = false;
    int schoolId = 0;
    QString name;
    int state = Running;
    /// Months from now in which the class begins and ends.
    int firstMonth = 0;
    int lastMonth = 0;
    rt::Value teachers;
    int courseId = 0;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("id", self.id);
        field("code", self.code);
        field("is_public", self.isPublic);
        field("school_id", self.schoolId);
        field("name", self.name);
        field("state", self.state);
        field("first_month", self.firstMonth);
        field("last_month", self.lastMonth);
        field("teachers", self.teachers);
        field("course_id", self.courseId);
    }
};

/// A parent signs in for a child, with a phone number or through another site's account.
struct Parent {
    QString phone;
    QString passwordHash;
    std::vector<QString> children;
    std::map<QString, QString> oauth;  // site ("qq", "weibo") → authorisation code

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("phone", self.phone);
        field("password_hash", self.passwordHash);
        field("children", self.children);
        field("oauth", self.oauth);
    }
};

}  // namespace school
