/*
 * Drives AneVocet and its helpers against a fake extension that notes its calls and answers from a
 * table. A test calls the wrapper, then compares the noted calls, the JSON order sent along or the
 * log lines; a callback is played back by reporting to the key found in that order. Context,
 * configuration and the installed extension outlive a single test, so the fixture sets them before
 * each test and puts them back after it. The last tests do without the extension and check the
 * rules for server statuses, answers and the client name.
 */
#include "ane/AneVocet.h"
#include "ane/VocetUtils.h"
#include "runtime/base/Device.h"
#include "testing/Testing.h"

using namespace testing_support;
using rt::Value;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

const QString extensionId = "com.vantu.ane.anevocet";

/// Notes the calls, without the prefix of their names, and answers as it is told.
class Native : public ane::Extension {
public:
    Value call(const QString& function, const Arguments& arguments) override {
        // The keys of answers are these short names too: "ane_vantu_sas_free" is noted and looked
        // up as "free".
        calls += QString(function).remove("ane_vantu_sas_");
        // Belongs to the latest call alone, so an order has to be read before the next call
        // replaces it.
        first = arguments.empty() ? Value() : arguments[0];
        // A function that is not in the table answers 0, which the wrapper takes for success.
        return answers.value(calls.last(), 0);
    }
    Value order() const { return Value::fromJson(first.text().toUtf8()); }
    // The code carries the key of the callback, the level its arguments as a JSON list.
    void answer(const Value& key, const QString& json) {
        onReport("native_func_callback:" + key.text(), json);
    }

    QStringList calls;
    Value first;
    // Four tracks means the numbers 0 to 3 are valid.
    QHash<QString, Value> answers{{"get_max_track_count", 4}, {"error_string", "bad"}};
};

class AneVocetTest : public testing::Test {
protected:
    AneVocetTest() {
        AneVocetContext::reset();
        AneVocetConfig::setLogLevel(AneVocetConfig::LOG_LEVEL_ERROR);
        // Drops whatever the set-up noted, so that a test compares its own calls alone.
        native->calls.clear();
    }
    ~AneVocetTest() override {
        // A test may leave a step answering -1. With the table empty, terminate below gets 0 and
        // no error is raised inside a destructor.
        native->answers.clear();
        AneVocet::terminate();
        AneVocetConfig::setLogLevel(AneVocetConfig::LOG_LEVEL_ERROR);
        AneVocetConfig::setIsApiMock(false);
        AneVocetContext::reset();
        ane::Extension::install(extensionId, former);
    }

    // The quote inside the token makes escaping matter, and the two numbers let a test see them
    // turned into texts.
    static Value assessParams() {
        return Value::object({{"access_token", "se\"cret"},
                              {"passport_id", "20150001"},
                              {"app_name", "read_aloud"},
                              {"file_ext", "wav"},
                              {"exercise_id", 123},
                              {"question_id", 4}});
    }

    std::shared_ptr<Native> native = std::make_shared<Native>();
    // Declared after native, which the maker hands out, and keeps the maker installed before for
    // the destructor.
    ane::Extension::Maker former = ane::Extension::install(extensionId, [this] { return native; });
};

}  // namespace

TEST_F(AneVocetTest, InitialisesOnceUntilItIsTerminated) {
    AneVocet first;
    EXPECT_EQ(native->first.text(), " AneVocet/v1.1.14");
    first.destroy(false);
    // This destroy and the terminate after it add a single "terminate" between them; the third
    // object then has to initialise again.
    AneVocet().destroy();
    EXPECT_EQ(AneVocet::terminate(), 0);
    AneVocet third;
    EXPECT_EQ(native->calls.join(' '),
              "initialize new set_useragent free new set_useragent free terminate "
              "initialize new set_useragent");
}

TEST_F(AneVocetTest, AFatalStepRaisesItsCode) {
    for (const auto& [function, step] :
         {std::pair("initialize", "initialize"), std::pair("new", "new instance"),
          std::pair("set_useragent", "set user agent"), std::pair("set_assessor_uri", "assessUrl"),
          std::pair("free", "free instance")}) {
        // Replaces the whole table, so the step that failed in the round before succeeds again and
        // this round gets as far as its own.
        native->answers = {{function, -1}};
        try {
            AneVocet vocet;
            vocet.setAssessUrl("https://school");
            vocet.destroy();
            ADD_FAILURE() << function;
        } catch (const VocetError& error) {
            EXPECT_EQ(error.message(), QString("Vocet error when ") + step);
            EXPECT_EQ(error.code, -1);
        }
    }
}

TEST_F(AneVocetTest, RefusesTracksAndParametersWithoutAskingTheExtension) {
    AneVocet vocet;
    // The limit of 4 comes from get_max_track_count, and going over it throws, while the wrong
    // track numbers below are answered with a code.
    EXPECT_THROW(vocet.prepare(5), rt::Error);
    EXPECT_EQ(vocet.prepare(4), 0);
    native->calls.clear();
    Value params = assessParams();
    EXPECT_EQ(vocet.startRecord(4), -6);
    EXPECT_EQ(vocet.uploadRecord({0, 4}), -6);
    EXPECT_EQ(vocet.assessAndUploadRecord(4, "Hi", {}, {}, params), -6);
    params.remove("file_ext");
    // Track 4 is still wrong, but the missing file_ext is what gets reported: parameters are
    // checked before the track.
    EXPECT_EQ(vocet.assessAndUploadRecord(4, "Hi", {}, {}, params), -65534);
    EXPECT_EQ(vocet.uploadRecord(4, {}, {}, params), -65534);
    EXPECT_THAT(native->calls, IsEmpty());

    // -1 is no refused track number here; it is passed on to the extension.
    vocet.startRecord(-1);
    vocet.uploadRecord(0);
    // The list overload uses upload_multi even for a single track.
    vocet.uploadRecord(QList{0});
    EXPECT_THAT(native->calls, ElementsAre("start_record", "upload_record", "upload_multi"));
}

TEST_F(AneVocetTest, SendsKnownParametersAsTextsAndKeepsTokensOutOfTheLog) {
    AneVocet vocet;
    AneVocetConfig::setLogLevel(AneVocetConfig::LOG_LEVEL_DEBUG);
    const LogCapture log;
    Value params = assessParams();
    // These three are not among the known parameters. The number stays a number, the object
    // becomes JSON text, and "sentence" loses to the argument "Hi".
    params.set("attempt", 2);
    params.set("sentence", "not this");
    params.set("more", Value::object({{"a", 1}}));
    vocet.onlyAssessRecord(0, "Hi", {}, {}, params);
    Value order = native->order();
    // Both hold generated callback keys, which a fixed text cannot be compared with.
    order.remove("onFinish");
    order.remove("onProgress");
    EXPECT_EQ(order.toJson(),
              R"({"index":0,"sentence":"Hi","upload":"false","recognize":"true","version":"1",)"
              R"("access_token":"se\"cret","passport_id":"20150001","app_name":"read_aloud",)"
              R"("file_ext":"wav","exercise_id":"123","question_id":"4","component_id":"",)"
              R"("display_text":"","attempt":2,"more":"{\"a\":1}"})");

    vocet.uploadRecord(
        0, {}, {}, Value::object({{"token", "secret"}, {"passport_id", 1}, {"game_name", "g"}}));
    // One line for the assessment and one for the upload: the parameter names stay readable, their
    // values do not.
    EXPECT_EQ(log.lines.filter("call native function").filter("token").size(), 2);
    // This fragment ends both tokens, so it would also betray a mask that stops at the escaped
    // quote.
    EXPECT_THAT(log.lines.filter("cret"), IsEmpty());
}

TEST_F(AneVocetTest, VolumesEndWithTheStopAndEveryCallbackWithAReset) {
    AneVocet other;
    AneVocet vocet;
    QList<double> heard;
    vocet.startRecord(
        0, [&](int code) { heard += code; },
        [&](double volume, double, double) { heard += volume; });
    // Read now, because stopRecord below replaces the first argument that order() reads.
    const Value order = native->order();
    native->answer(order["onVolume"], "[0.5,1,50]");
    vocet.stopRecord(0);
    // Comes after the stop, so 0.7 is missing from heard, while the finish after it still gets
    // through.
    native->answer(order["onVolume"], "[0.7,1,100]");
    native->answer(order["onFinish"], "[-20]");

    const LogCapture log;
    const QString key = order["onFinish"].text();
    native->answer(key, "no json");
    vocet.reset();
    // The key is forgotten after the reset, so this 0 is logged as not found and not heard.
    native->answer(key, "[0]");
    EXPECT_THAT(heard, ElementsAre(0.5, -20, VocetErrorCode::INTERNAL_ERROR));
    EXPECT_THAT(log.lines,
                ElementsAre("error: native_func_callback " + key + " incorrect params json.",
                            "error: callback not found: " + key));
}

TEST_F(AneVocetTest, LogsWhatItsLevelAsksFor) {
    AneVocet vocet;
    const LogCapture log(rt::LogLevel::Warn);
    native->onReport("LOGGING_ERROR", "it broke");
    // An unknown report like "odd:1" below, but at the level ERROR it leaves no line.
    native->onReport("quiet:1", "");
    // Is warned about although the level is still ERROR.
    AneVocetConfig::setLogLevel(5);
    AneVocetConfig::setLogLevel(AneVocetConfig::LOG_LEVEL_WARN);
    native->onReport("odd:1", "");
    native->answers["resume_playback"] = -14;
    vocet.resumePlayback(0);
    EXPECT_THAT(log.lines, ElementsAre("error: it broke", "warn: invalid log level",
                                       "warn: unknown status event: odd",
                                       "error: native error -14 on resumePlayback: bad"));
}

TEST_F(AneVocetTest, WorksWithoutAnExtensionOnlyAsAMock) {
    AneVocetContext::reset();
    // An empty maker means that there is no extension to open.
    ane::Extension::install(extensionId, {});
    EXPECT_THROW(AneVocet(), rt::Error);
    AneVocetConfig::setIsApiMock(true);
    AneVocet vocet;
    EXPECT_EQ(vocet.prepare(10), 0);
    EXPECT_EQ(vocet.startRecord(9), 0);
    EXPECT_EQ(AneVocet::version(), "1.0.0");
}

TEST(VocetUtils, ARefusedTokenIsRenewedTwiceUntilAnAnswerIsAccepted) {
    using enum VocetStatusCheck::Verdict;
    VocetStatusCheck check;
    std::vector<VocetStatusCheck::Verdict> verdicts;
    // Two renewals are used up by the first two 401. The status 0 gives none back, so the 401
    // after it is rejected; the accepted 503 does, and the next 401 renews again.
    for (const int status : {401, 401, 401, 0, 401, 503, 401, 404, 200})
        verdicts.push_back(check.judge(status, true));
    EXPECT_THAT(verdicts, ElementsAre(RenewToken, RenewToken, Reject, Reject, Reject, Accept,
                                      RenewToken, Reject, Accept));
    // With false, the same 503 that was accepted above is rejected.
    EXPECT_EQ(check.judge(503, false), Reject);
}

TEST(VocetUtils, ReadsAsMuchOfAnAnswerAsThereIs) {
    // The last response is valid JSON, but the text inside it, a lone brace, is not.
    for (const char* response :
         {"", "<html>", "{}", R"({"dsr_result":null})", R"({"dsr_result":"{"})"})
        EXPECT_FALSE(VocetAnswer::read(response).dsrResult) << response;

    // Travels as a text inside the outer JSON and is parsed a second time. The whole has no
    // display_score, so its score of 71 stands in; the word has one, and 20 wins over 9.
    const QString result =
        R"({"score":71,"frame_stats":[{"word":"HI","score":9,"display_score":20}]})";
    const VocetAnswer answer = VocetAnswer::read(
        Value::object({{"upload_result", "here"}, {"dsr_result", result}}).toJson());
    EXPECT_EQ(answer.uploadResult, "here");
    EXPECT_EQ(answer.dsrResult->whole.displayScore, 71);
    EXPECT_EQ(answer.dsrResult->frameStats.at(0).word, "HI");
    EXPECT_EQ(answer.dsrResult->frameStats.at(0).displayScore, 20);
}

TEST(VocetUtils, NamesThePupilOnlyWhenThereIsOne) {
    // Left without its closing bracket, since the pupil's number goes in before it.
    const QString machine = " (" + rt::device().os + "; " + rt::device().cpuArchitecture;
    EXPECT_TRUE(VocetUtils::getVocetName().endsWith(machine + ")"));
    EXPECT_TRUE(VocetUtils::getVocetName("7").endsWith(machine + "; passport_id:7)"));
}
