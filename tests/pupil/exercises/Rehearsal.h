#pragma once

#include "praxo/common/LearningBaseApp.h"
#include "praxo/common/NoPlatform.h"

#include <set>

namespace scripted {

/// A host that notes what the player asks, and answers as it is told.
class NotingHost : public praxo::NoPlatform {
public:
    struct Message {
        QString key;
        rt::Value data;
        Callback callback, onFail;
    };

    /// What was sent under that key, oldest first.
    std::vector<Message> sent(const QString& key) const;
    /// The steps of the run as they were logged.
    QStringList steps;
    /// The targets of the errors that were logged.
    QStringList errors;
    /// The records of the recorder.
    std::vector<rt::Value> speechLog;
    bool isWaiting = false;
    bool hasQuit = false;

    /// By key, for messages of both kinds. A message without an answer here stays open.
    std::map<QString, rt::Value> answers;
    /// These keys fail.
    std::set<QString> failing;
    std::optional<UserData> user = UserData{"guide_finished", 2};

    void quit() override { hasQuit = true; }
    void showWaiting() override { isWaiting = true; }
    void closeWaiting() override { isWaiting = false; }
    void message2platform(const QString& key, const rt::Value& data, Callback callback,
                          Callback onFail) override;
    rt::Value message2platformSync(const QString& key, const rt::Value&) override;
    QString toNativePath(const QString& path, int) const override;
    std::optional<UserData> userData() const override { return user; }
    void logstash(const QString& category, const rt::Value& record) override;

private:
    std::vector<Message> _messages;
};

/// The exercise player on the screen without shell and school, on exercises that are given to it.
/// The app's files must be in place.
class Rehearsal {
public:
    /// Its host accepts commits and confirms messages.
    Rehearsal();
    ~Rehearsal();

    /// Exercises without a "code" get 1, 2, 3 … Whatever they preload is put into their package,
    /// some sound or some picture, unless its name begins with "missing".
    void start(const std::vector<rt::Value>& exercises, const QString& style = "kids");
    /// The records of the last commit.
    rt::Value committed() const;
    /// Their scores.
    std::vector<double> scores() const;
    /// Whether a sound of the exercise or of the common skin plays.
    bool plays(const QString& sound) const;

    const std::shared_ptr<NotingHost> host = std::make_shared<NotingHost>();
    std::shared_ptr<LearningConfig> config = LearningConfig::templateCfgForExercise();
    /// Without "exes", one is made up for each exercise.
    rt::Value startData =
        rt::Value::object({{"unit_name", "Unit 3 Fruit"}, {"name", "Listen and choose"}});
    const std::shared_ptr<praxo::LearningBaseApp> player;
};

/// An exercise with one cell. Options that begin with "+" are keys; the ids count from 1. It
/// preloads the question's sound and image.
rt::Value exerciseOf(const QString& module, const rt::Value& question, const QStringList& options);

}  // namespace scripted
