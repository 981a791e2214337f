/*
 * Lets a scripted pupil speak into the recorder, sends the takes over HTTPS to a school server
 * owned by the fixture, and checks what comes back. The fixture first makes the server's
 * certificate trusted, points the recorder at the server's two addresses and prepares two tracks.
 * A test then fills tracks with record() and passes an assess or upload call through finishOf(),
 * which turns the callback into a return value. Uploaded sound is compared with the recorder's own
 * copy.
 */
#include "ane/AneVocet.h"
#include "ane/VocetUtils.h"
#include "pupil/Pupil.h"
#include "runtime/net/HttpClient.h"
#include "schoolserver/server/SchoolServer.h"
#include "testing/Testing.h"

using rt::Value;

namespace {

/// From the pupil's voice to the school and back.
class SpeakingTest : public testing_support::ScreenTest {
protected:
    struct Finish {
        int code;
        int status;
        QString response;
    };

    SpeakingTest() {
        rt::trustCertificates(server.authority());
        vocet.setAssessUrl(server.httpsUrl("/qm/upload/process_audio?version=1&app_name=library"));
        vocet.setUploadUrl(server.httpsUrl("/qm/ugc/upload"));
        vocet.prepare(2);
    }

    // Returns only once the take has ended, because the callback writes to a local variable. An
    // empty text leaves the pupil silent, which still makes a take.
    void record(int track, const QString& text) {
        bool isOver = false;
        vocet.startRecord(track, [&](int) { isOver = true; });
        pupil.wait(300);
        if (!text.isEmpty()) pupil.say(text);
        pupil.waitUntil("the take ends", [&] { return isOver; });
    }
    // Runs `start` with a callback that fills `finish`, and waits until it has a value, so an
    // asynchronous call reads like a plain one.
    Finish finishOf(const std::function<void(const AneVocet::OnAnswer&)>& start) {
        std::optional<Finish> finish;
        start([&](int code, int status, const QString& text) { finish = {code, status, text}; });
        pupil.waitUntil("the school answers", [&] { return finish.has_value(); });
        return *finish;
    }
    Finish assess(const QString& sentence) {
        return finishOf([&](const auto& onFinish) {
            vocet.assessAndUploadRecord(0, sentence, onFinish, {}, params);
        });
    }
    DsrResult resultFor(const QString& sentence) {
        return VocetAnswer::read(assess(sentence).response).dsrResult.value();
    }
    QByteArray kept(const QString& address) {
        return server.files().read(QUrl(address).path()).value_or("");
    }

    // The order of these members matters: the key is issued by the server, and the params are
    // built from the key.
    school::SchoolServer server;
    scripted::Pupil pupil{clock};
    AneVocet vocet{"test"};
    QString key = server.school().issueKey(*server.school().pupil("20150001"));
    Value params = Value::object({{"access_token", key},
                                  {"token", key},
                                  {"passport_id", "20150001"},
                                  {"app_name", "read_aloud"},
                                  {"game_name", "dorvi_learnings"},
                                  {"file_ext", "wav"},
                                  {"exercise_id", 1},
                                  {"question_id", 2}});
};

}  // namespace

TEST_F(SpeakingTest, WhatThePupilSaysComesBackScored) {
    record(0, "I like apples and bananas.");
    const VocetAnswer answer = VocetAnswer::read(assess("I like apples and bananas.").response);
    EXPECT_EQ(answer.dsrResult.value().whole.passResult, "perfect");
    EXPECT_EQ(kept(answer.uploadResult), vocet.getRecord(0));
    EXPECT_EQ(resultFor("Where is my red ball?").whole.passResult, "failed");

    record(0, "");
    EXPECT_EQ(resultFor("Hello").audioQuality, "soft");

    // Only the access token is spoilt here, so the 401 comes from that and not from the recording.
    params.set("access_token", "old");
    const Finish refused = assess("Hello");
    EXPECT_EQ(refused.code, VocetErrorCode::POSTER_REQUEST_ERROR);
    EXPECT_EQ(refused.status, 401);
}

TEST_F(SpeakingTest, TracksAreUploadedAloneOrInTheOrderOfTheirList) {
    record(0, "Hello!");
    record(1, "Goodbye!");
    const Finish one = finishOf([&](const auto& done) { vocet.uploadRecord(0, done, {}, params); });
    EXPECT_EQ(kept(one.response), vocet.getRecord(0));

    // The list {1, 0} must give a JSON array in that same order, so address 0 belongs to track 1.
    // Address 1 equals the one from the single upload: the same take gets the same address again.
    const Finish both = finishOf([&](const auto& done) {
        vocet.uploadRecord({1, 0}, done, {}, params);
    });
    const Value addresses = Value::fromJson(both.response.toUtf8());
    EXPECT_EQ(kept(addresses.at(0).text()), vocet.getRecord(1));
    EXPECT_EQ(addresses.at(1).text(), one.response);
}
