#include "schoolserver/server/Grades.h"

#include <algorithm>
#include <optional>

namespace school {

namespace {

const int allRight = 100;
const int goldPerExercise = 1;
const int experiencePerExercise = 2;
const int chestScore = 80;
const int rankedScore = 80;
const int markingSeconds = 600;
const int teachersScore = 90;

/// Adds up scores; nothing stands for an exercise that was not done.
class Sum {
public:
    void add(const std::optional<int>& score) {
        ++_count;
        if (!score) return;
        ++_done;
        _score += *score;
    }
    Progress ofDone() const { return {percent(_done, _count), _done ? _score / _done : 0}; }
    Progress ofAll() const { return {percent(_done, _count), _count ? _score / _count : 0}; }

private:
    static int percent(int part, int whole) { return whole ? part * 100 / whole : 0; }

    int _count = 0;
    int _done = 0;
    int _score = 0;
};

void addPractice(Sum& sum, const Pupil& pupil, const Package& package) {
    for (const Exercise& exercise : package.exercises) {
        const auto found = pupil.results.find(exercise.id);
        sum.add(found == pupil.results.end() ? std::nullopt
                                             : std::optional(found->second.bestScore));
    }
}

void addHomework(Sum& sum, const Pupil& pupil, const HomeworkUnit& unit, const Package& package) {
    const auto result = pupil.homework.find(unit.id);
    for (const Exercise& exercise : package.exercises) {
        std::optional<int> score;
        if (result != pupil.homework.end()) {
            const auto found = result->second.scores.find(exercise.id);
            if (found != result->second.scores.end()) score = found->second;
        }
        sum.add(score);
    }
}

void addHomework(Sum& sum, const Pupil& pupil, const HomeworkUnit& unit) {
    for (const Package& package : unit.unit->packages)
        addHomework(sum, pupil, unit, package);
}

/// Answers whether these are the exercise's first points in that homework.
bool writeHomeworkScore(Pupil& pupil, int exerciseId, int score, const GradedFor& work) {
    HomeworkResult& homework = pupil.homework[work.homeworkUnitId];
    homework.times[exerciseId] = homework.timesOf(exerciseId) + 1;
    int& best = homework.scores[exerciseId];
    const bool isFirst = best == 0 && score > 0;
    best = std::max(best, score);
    homework.lastWorkedAt = work.at.toString(Qt::ISODate);
    return isFirst;
}

void addReward(Pupil& pupil, Reward::Kind kind, int gold, const QDateTime& at) {
    pupil.rewards.push_back({at.toString("yyyy-MM-dd"), kind, gold});
}

}  // namespace

Earned grade(Pupil& pupil, const Exercise& exercise, Mark mark, const rt::Value& answer,
             const GradedFor& work) {
    Result& result = pupil.results[exercise.id];
    // Once a teacher has marked it, that counts and not the tablet's score.
    if (result.subjectiveStatus == Result::Marked) mark.score = result.bestScore;
    // What a teacher marks is no mistake. The tablet may rate it 0, which would keep it in the
    // error bank for ever.
    result.isRight = mark.correct >= allRight || exercise.isSubjective();
    const bool isFirstTimeRight = result.isRight && !result.wasRight;
    const bool isProgress = isFirstTimeRight && result.wasWrong;
    result.wasRight |= result.isRight;
    result.wasWrong |= !result.isRight;
    result.bestScore = std::max(result.bestScore, mark.score);
    result.lastAnswer = answer;
    if (!work.isErrorBank) ++result.times;

    const bool isHomework = work.homeworkUnitId > 0;
    const bool isNewInHomework =
        isHomework && writeHomeworkScore(pupil, exercise.id, mark.score, work);
    if (!isFirstTimeRight && !(result.isRight && isNewInHomework)) return {};

    pupil.gold += goldPerExercise;
    pupil.experience += experiencePerExercise;
    if (isHomework)
        addReward(pupil, isProgress ? Reward::Progress : Reward::RightAnswers, goldPerExercise,
                  work.at);
    return {goldPerExercise, experiencePerExercise};
}

void markSentAnswers(Pupil& pupil, const QDateTime& now) {
    for (auto& [id, result] : pupil.results) {
        if (result.subjectiveStatus != Result::Sent) continue;
        if (QDateTime::fromString(result.sentAt, Qt::ISODate).secsTo(now) < markingSeconds)
            continue;
        result.subjectiveStatus = Result::Marked;
        result.bestScore = teachersScore;
        for (auto& [unitId, homework] : pupil.homework)
            if (const auto score = homework.scores.find(id); score != homework.scores.end())
                score->second = teachersScore;
    }
}

int openChest(Pupil& pupil, const HomeworkUnit& unit, const QDateTime& at) {
    const int score = progressOf(pupil, unit).score;
    if (score < chestScore) return -1;
    HomeworkResult& result = pupil.homework[unit.id];
    if (result.chestGold < 0) {
        result.chestGold = maxChestGold * score / 100;
        pupil.gold += result.chestGold;
        addReward(pupil, Reward::RightAnswers, result.chestGold, at);
    }
    return result.chestGold;
}

Progress progressOf(const Pupil& pupil, const Package& package) {
    Sum sum;
    addPractice(sum, pupil, package);
    return sum.ofDone();
}

Progress progressOf(const Pupil& pupil, const Unit& unit) {
    Sum sum;
    for (const Package& package : unit.packages)
        addPractice(sum, pupil, package);
    return sum.ofDone();
}

Progress progressOf(const Pupil& pupil, const HomeworkUnit& unit) {
    Sum sum;
    addHomework(sum, pupil, unit);
    return sum.ofAll();
}

Progress progressOf(const Pupil& pupil, const HomeworkUnit& unit, const Package& package) {
    Sum sum;
    addHomework(sum, pupil, unit, package);
    return sum.ofAll();
}

Progress progressOf(const Pupil& pupil, const Homework& homework) {
    Sum sum;
    for (const HomeworkUnit& unit : homework.units)
        addHomework(sum, pupil, unit);
    return sum.ofAll();
}

bool isGood(const Pupil& pupil, const Homework& homework) {
    return progressOf(pupil, homework).score >= rankedScore;
}

void makeMistakes(Pupil& pupil, const Unit& unit, int stillWrong, int fixed) {
    int made = 0;
    for (const Package& package : unit.packages)
        for (const Exercise& exercise : package.exercises) {
            if (made == stillWrong + fixed) return;
            Result& result = pupil.results[exercise.id];
            result.isRight = result.wasRight = made++ >= stillWrong;
            result.wasWrong = true;
            result.times = result.isRight ? 2 : 1;
            result.bestScore = result.isRight ? 100 : 0;
        }
}

}  // namespace school
