/*
 * Puts the exercise player on the stage with a host that notes its messages and replies from a
 * table. The constructor makes the player and fills in the usual replies; start then completes the
 * exercises, places the files they preload and hands everything to the player. Results are read
 * back from the noted messages. Configuration, start data and replies can be changed between
 * construction and start, though start sets some of them itself.
 */
#include "pupil/exercises/Rehearsal.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/subapp/PlatformFailure.h"
#include "clientlib/subapp/SubAppMessageConstant.h"
#include "clientlib/utils/ResUtil.h"
#include "praxo/allInOne/LearningsImporter.h"
#include "runtime/base/Directories.h"

#include <QDir>
#include <QFile>

using rt::Value;
using Key = LearningMessageConst;

namespace scripted {

namespace {

void setUpScreen() {
    ResUtil::setTextureBaseUrlPattern("textures/{scale}");
    ResUtil::setSkeletonBaseUrlPattern("skeleton/{scale}");
    ResUtil::setSoundBaseUrlPattern("sound");
    ResUtil::setScaleFactor(1);
    rt::Screen& screen = rt::Screen::current();
    shellui::UIHelper::screenHeight = 768;
    // The stage is 768 high and takes its width from the shape of the screen: 1920 by 1080 pixels
    // give 768 * 1920 / 1080 = 1365.3, rounded to 1365.
    shellui::UIHelper::screenWidth =
        std::round(768.0 * screen.pixels().width() / screen.pixels().height());
    screen.setStageSize(shellui::UIHelper::screenWidth, shellui::UIHelper::screenHeight);
}

// The screen is set up first, so that the resource paths and the stage size are there when the
// player is created.
std::shared_ptr<praxo::LearningBaseApp> newPlayer() {
    setUpScreen();
    return std::dynamic_pointer_cast<praxo::LearningBaseApp>(praxo::LearningsImporter::create());
}

void putIntoPackage(const QString& name, const praxo::PackageFiles& package) {
    // A name that begins with "missing" gets no file, so the player can be shown a preload that is
    // not there.
    if (name.isEmpty() || name.startsWith("missing")) return;
    const bool isSound = name.endsWith(".mp3");
    const QString file = package.convertPreloadResUrl(0, name, !isSound);
    QDir().mkpath(QFileInfo(file).path());
    // QFile::copy makes no directories, hence the mkpath before it, and it does not overwrite: a
    // file left from an earlier start stays.
    QFile::copy(rt::localFile(isSound ? "sub_app/mobile_learning/sound/snd_complete.mp3"
                                      : "skeleton/1x/icon.zip"),
                file);
}

}  // namespace

std::vector<NotingHost::Message> NotingHost::sent(const QString& key) const {
    std::vector<Message> found;
    std::ranges::copy_if(_messages, std::back_inserter(found),
                         [&](const Message& message) { return message.key == key; });
    return found;
}

void NotingHost::message2platform(const QString& key, const Value& data, Callback callback,
                                  Callback onFail) {
    // The message is noted before anything is decided, so sent() also finds those that fail or
    // stay open.
    _messages.push_back({key, data, callback, onFail});
    // She says no.
    if (data.at(2) == LearningMessageConst::MSG_TYPE_YES_NO) return;
    // Failure goes before an answer: a key that stands in both tables fails. Replies are put off
    // with rt::later, and take the answer that is in the table at the time of asking.
    if (failing.contains(key)) {
        if (onFail) rt::later([onFail] { onFail(std::make_shared<PlatformFailure>("refused")); });
    } else if (callback && answers.contains(key)) {
        rt::later([callback, answer = answers.at(key)] { callback(answer); });
    }
}

// Questions of this kind are not noted and do not look at the failing keys. Without an answer the
// result is a null value.
Value NotingHost::message2platformSync(const QString& key, const Value&) {
    return answers.contains(key) ? answers.at(key) : Value(nullptr);
}

QString NotingHost::toNativePath(const QString& path, int) const {
    return rt::directoryPath(rt::Directory::ApplicationStorage) + "/" + path;
}

void NotingHost::logstash(const QString& category, const Value& record) {
    // The three checks do not exclude each other; one record can enter several of the lists.
    if (category == "vocet") speechLog.push_back(record);
    if (record.has("step")) steps += record["step"].text();
    if (record.has("error_target")) errors += record["error_target"].text();
}

Rehearsal::Rehearsal() : player(newPlayer()) {
    // The replies are in place before the player gets its host.
    host->answers = {
        {Key::A2P_LEARN_SHOW_MSG_PANEL, true},
        {Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE, Value::object()},
        {Key::A2P_LEARN_FINISH_EXERCISE,
         Value::object({{"correct_rate", 95}, {"gold", 12}, {"experience", 30}})},
    };
    player->setRunAlone(false);
    player->setPlatformProxy(host);
}

Rehearsal::~Rehearsal() {
    player->destroy();
    player->removeFromParent(true);
}

void Rehearsal::start(const std::vector<Value>& exercises, const QString& style) {
    config->assetsUrlBase = "sub_app";
    config->useZipResource = false;
    config->skeletonZipType = "skeleton_zip";
    // The list is cloned because codes are written into its exercises, which would otherwise reach
    // the caller's values.
    Value list = Value::list(exercises).clone();
    Value summaries = Value::list();
    for (Value exercise : list.items()) {
        // The code is the position in the list, not the next free number: three exercises of which
        // the second has code 7 get 1, 7 and 3.
        if (!exercise.has("code")) exercise.set("code", summaries.size() + 1);
        summaries.append(Value::object({{"id", exercise["code"]},
                                        {"is_subjective", exercise["is_subjective"]},
                                        {"subjective_status", exercise["subjective_status"]}}));
        const Value preload = exercise["preload"];
        for (const Value& name : preload.items())
            putIntoPackage(name.text(), {*config, *host, false});
    }
    // The error bank gets the whole exercises, the other modes get summaries. Start data that
    // already has "exes" is left alone, so a list can be given by hand.
    if (!startData.has("exes"))
        startData.set("exes", config->curtMode == LearningConfig::ERRORBANK ? list : summaries);
    if (config->curtMode == LearningConfig::FOROVINA) startData.set("data", list);
    // Both replies must be set before the player starts, since it may ask for them from then on.
    // They replace whatever stood under these keys.
    host->answers[Key::A2P_LEARN_GET_EXECISE_DATA] = list;
    host->answers[Key::A2P_LEARN_GET_APP_TYPE] = style;
    player->start(config, startData);
    rt::Screen::current().stage()->addChild(player);
}

Value Rehearsal::committed() const {
    const auto commits = host->sent(Key::A2P_LEARN_FINISH_EXERCISE);
    // An empty value means that nothing has been committed yet.
    return commits.empty() ? Value() : commits.back().data;
}

std::vector<double> Rehearsal::scores() const {
    const Value records = committed();
    std::vector<double> scores;
    for (const Value& record : records.items())
        scores.push_back(record["score"].toNumber());
    return scores;
}

bool Rehearsal::plays(const QString& sound) const {
    const auto state =
        player->soundManager()->checkSoundState(sound, VantuAssetManager::GROUP_DEFAULT);
    // A sound without a state counts as not playing.
    return state && state->isPlaying;
}

Value exerciseOf(const QString& module, const Value& question, const QStringList& options) {
    Value components = Value::list();
    for (const QString& option : options) {
        const bool isKey = option.startsWith('+');
        // The flag also serves as the number of characters to skip: "+cat" becomes the key "cat"
        // with id "1", and "dog" after it stays "dog" with id "2".
        components.append(Value::object({{"id", QString::number(components.size() + 1)},
                                         {"is_key", isKey},
                                         {"text", option.mid(isKey)}}));
    }
    // A plain text is wrapped as an object, so that sound and image can be asked of either form.
    const Value asked = question.isText() ? Value::object({{"text", question}}) : question;
    return Value::object({
        {"params", Value::object({{"module", module}})},
        {"preload", Value::list({asked["sound"].text(), asked["image"].text()})},
        {"data", Value::list({Value::object(
                     {{"id", 1}, {"question", asked}, {"components", components}})})},
    });
}

}  // namespace scripted
