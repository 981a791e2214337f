/*
 * Checks how recordings are scored against a text and how the server takes them in. The Assessment
 * tests call assess directly on takes from the speech synthesizer, without a server. The
 * SpeechTest ones post takes as base64 in JSON to two addresses: one scores a take and may keep
 * it, the other answers with the addresses of the kept files. Their requests start from order,
 * which fetches the tokens for the signed-in pupil.
 */
#include "SchoolTest.h"
#include "Takes.h"
#include "schoolserver/assessment/Assessment.h"
#include "schoolserver/assessment/Words.h"

namespace school {

using rt::Value;
using testing::ElementsAre;

namespace {

const QString processPath = "/qm/upload/process_audio";
const QString uploadPath = "/qm/ugc/upload";

/// The words that did not pass.
QStringList failedWords(const Assessment& assessment) {
    QStringList failed;
    for (const Assessment::Word& word : assessment.words)
        if (word.score < Assessment::passScore) failed += word.text;
    return failed;
}

// Signs in first, because order asks for its two tokens through get, which sends the request token
// along.
class SpeechTest : public SchoolTest {
protected:
    SpeechTest() { signIn("20150001"); }

    // Builds a complete request that asks for both keeping and scoring; tests change or remove
    // single fields to see what is refused. The recordings become base64 text, since JSON holds no
    // raw bytes.
    Value order(const QByteArrayList& files, const QString& sentence = "Hello") {
        Value recordings = Value::list();
        for (const QByteArray& file : files)
            recordings.append(QString(file.toBase64()));
        return Value::object({{"access_token", get("/get_access_token")["access_token"]},
                              {"token", get("/generate_upload_token")["upload_token"]},
                              {"passport_id", "20150001"},
                              {"game_name", "dorvi_learnings"},
                              {"sentence", sentence},
                              {"upload", "true"},
                              {"recognize", "true"},
                              {"recordings", recordings}});
    }
    Received postTo(const QString& path, const Value& fields) {
        return fetch("POST", server.httpsUrl(path), fields);
    }
};

}  // namespace

// Apostrophes, colons and hyphens inside a word stay, while quotes and marks around it go. A comma
// splits "Hi,Tom" even without a space, and the Chinese word is dropped.
TEST(Assessment, FindsTheWordsOfAText) {
    EXPECT_THAT(wordsOf("“Hi,Tom!” — it’s 7:30... 你好 (T-shirt) 'yes' 2."),
                ElementsAre("Hi", "Tom", "it’s", "7:30", "T-shirt", "yes", "2"));
    EXPECT_THAT(expectedWordsOf("Read").at(0).pronunciations, ElementsAre("R EH D", "R IY D"));
}

TEST(Assessment, PassesTheRightTextAndFailsAnother) {
    const struct {
        const char* voice;
        double noise;
        const char* text;
        const char* other;
    } cases[] = {{"girl", 0.013, "The cat is under the table.", "The dog is in the garden."},
                 {"man", 0, "Zibomo has 21 T-shirts.", "Kalira has 40 pencils."},
                 {"boy", 0, "apple", "orange"},
                 {"girl", 0, "horse", "monkey"}};
    // The noise of 0.013 has a spread of about 426 sample steps (0.013 * 32768) and must not spoil
    // the right text. The same take must fail for the other text, and a second run must give the
    // same JSON.
    for (const auto& [name, noise, text, other] : cases) {
        const rt::Pcm take =
            takes::changed(takes::spoken(text, voice::Voice::named(name)), 1, noise);
        const Assessment right = assess(take, text);
        EXPECT_TRUE(right.passes()) << text;
        EXPECT_FALSE(assess(take, other).passes()) << other;
        EXPECT_EQ(assess(take, text).toValue().toJson(), right.toValue().toJson());
    }
    EXPECT_TRUE(assess(takes::spoken("Good morning").resampled(44100), "Good morning").passes());
}

TEST(Assessment, MarksTheWordThatWasLeftOutOrReplaced) {
    // One missed word out of seven is marked but the sentence still passes, so pass_result alone
    // does not show that every word was said.
    for (const auto& [said, missed] : {std::pair("My father is a good doctor.", "very"),
                                       std::pair("My father is a very happy doctor.", "good")}) {
        const Assessment result = assess(takes::spoken(said), "My father is a very good doctor.");
        EXPECT_THAT(failedWords(result), ElementsAre(missed));
        EXPECT_EQ(result.toValue()["pass_result"].text(), "passed");
    }
}

TEST(Assessment, PassesASentenceWhoseTakeEndsInTheLastWord) {
    const QString text = "There are three books on the desk.";
    for (const char* name : {"woman", "girl"}) {
        // The take stops an eighth of a second before its last loud sample, so the final word is
        // incomplete and no silence follows it.
        const rt::Pcm take = takes::cutShort(takes::spoken(text, voice::Voice::named(name)));
        EXPECT_TRUE(assess(take, text).passes()) << name;
        EXPECT_FALSE(assess(take, "My sister has long hair.").passes()) << name;
    }
}

TEST(Assessment, PassesAWeakArticleAndStillMissesIt) {
    for (const char* name : {"boy", "girl", "woman"}) {
        const auto failedIn = [name](const QString& said, const QString& text) {
            return failedWords(assess(takes::spoken(said, voice::Voice::named(name)), text));
        };
        // The two checks belong together: a scorer that let the short word pass at all times would
        // satisfy the first but not the second.
        EXPECT_THAT(failedIn("I see a little rabbit.", "I see a little rabbit."), ElementsAre());
        EXPECT_THAT(failedIn("I have red pen.", "I have a red pen."), ElementsAre("a"));
    }
}

TEST(Assessment, ScoresTheBeginningOfALongText) {
    const QString text = "I like apples. " + QString("We go to school by bus. ").repeated(20);
    // Three words are said out of 3 + 20 * 6 = 123. The 120 unsaid ones fail, but they must not
    // drag the beginning down with them.
    const Assessment result = assess(takes::spoken("I like apples."), text);
    EXPECT_FALSE(result.passes());
    EXPECT_EQ(failedWords(result).size(), 120);
}

TEST(Assessment, FailsAPoorTakeWithTheReason) {
    const rt::Pcm take = takes::spoken("Good morning");
    // Silence, a tiny piece and a gain of 0.02 are too soft. A gain of 0 leaves the noise alone,
    // and a gain of 12 drives samples to the 16-bit limits, where changed clamps them.
    const std::pair<rt::Pcm, const char*> cases[] = {{takes::silence(2000), "soft"},
                                                     {take.part(600, 610), "soft"},
                                                     {takes::changed(take, 0.02), "soft"},
                                                     {takes::changed(take, 0, 0.05), "noisy"},
                                                     {takes::changed(take, 12), "loud"}};
    for (const auto& [poor, quality] : cases) {
        const Value result = assess(poor, "Good morning").toValue();
        EXPECT_EQ(result["audio_quality"].text(), quality);
        EXPECT_EQ(result["pass_result"].text(), "failed");
        EXPECT_EQ(result["frame_stats"].size(), 2);
    }
}

TEST_F(SpeechTest, ATakeIsKeptAndScoredAsAsked) {
    const QString sentence = " Hello, my friend! ";
    const rt::Pcm take = takes::spoken(sentence);
    Value fields = order({take.toWav()}, sentence);
    const Value answer = Value::fromJson(postTo(processPath, fields).body);
    EXPECT_EQ(fetch("GET", answer["upload_result"].text()).body, take.toWav());
    // The score is JSON text inside the JSON answer, so it is parsed a second time.
    const Value result = Value::fromJson(answer["dsr_result"].text().toUtf8());
    EXPECT_EQ(result["sentence"].text(), sentence);
    EXPECT_EQ(result["pass_result"].text(), "perfect");
    EXPECT_EQ(result["audio_quality"].text(), "ok");
    EXPECT_NEAR(result["frames"].toNumber(), take.length() / 1000, 0.001);
    EXPECT_EQ(result["frame_stats"].at(2)["word"].text(), "FRIEND");
    // The server's record of the request holds "1" in place of the one recording's base64 text.
    EXPECT_EQ(server.requests(processPath).at(0).fields["recordings"].toText(), "1");

    // The fields upload and recognize choose the parts of the answer independently; a part that is
    // switched off is missing, not empty.
    fields.set("recognize", "false");
    EXPECT_THAT(Value::fromJson(postTo(processPath, fields).body).names(),
                ElementsAre("upload_result"));
    fields.set("recognize", "true");
    fields.set("upload", "false");
    EXPECT_THAT(Value::fromJson(postTo(processPath, fields).body).names(),
                ElementsAre("dsr_result"));
}

TEST_F(SpeechTest, WithoutATokenATakeIsScoredOnlyForNobodyAndNeverKept) {
    const auto statusWithout = [&](std::initializer_list<const char*> names) {
        // The order has upload set to "true", so leaving it in asks for keeping, and that needs an
        // access token. A passport_id without that token is refused as well, even if nothing is to
        // be kept.
        Value fields = order({takes::silence(100).toWav()});
        for (const char* name : names)
            fields.remove(name);
        return postTo(processPath, fields).status;
    };
    EXPECT_EQ(statusWithout({"access_token", "passport_id", "upload"}), 200);
    EXPECT_EQ(statusWithout({"access_token", "passport_id"}), 401);
    EXPECT_EQ(statusWithout({"access_token", "upload"}), 401);
}

TEST_F(SpeechTest, OtherCallsAreAnsweredWhileATakeIsScored) {
    const QString text = "We go to school by bus every morning.";
    const Value fields = order({takes::spoken(text).toWav()}, text);
    QStringList steps;
    // Set only after order has fetched its tokens, since those answers would be noted as "scored"
    // too.
    server.onAnswer = [&](const Request&, int) { steps += "scored"; };
    // A fault that spoils nothing tells when the take has come.
    server.setFault(processPath, {});
    // The other work is queued when the take arrives. If scoring held up the event loop, "scored"
    // would be noted first.
    server.onFault = [&](const Request&, const Fault&) {
        rt::later([&] { steps += "other work"; });
    };
    EXPECT_EQ(postTo(processPath, fields).status, 200);
    EXPECT_THAT(steps, ElementsAre("other work", "scored"));
}

TEST_F(SpeechTest, RecordingsAreUploadedInTheirOrder) {
    const QByteArrayList files{takes::silence(100).toWav(), takes::silence(200).toWav()};
    Value fields = order(files);
    // The ending is a path here, and the address must still be a hexadecimal name with .wav.
    fields.set("file_ext", "../../x");
    const Value addresses = Value::fromJson(postTo(uploadPath, fields).body);
    ASSERT_EQ(addresses.size(), 2);
    for (int i = 0; i < 2; ++i) {
        EXPECT_THAT(addresses.at(i).text().toStdString(),
                    testing::ContainsRegex("/ugcasset/20150001/[0-9a-f]+\\.wav$"));
        EXPECT_EQ(fetch("GET", addresses.at(i).text()).body, files[i]);
    }
}

TEST_F(SpeechTest, RefusesStrangersAndWhatIsNoRecording) {
    const QByteArray wav = takes::silence(100).toWav();
    const auto with = [&](std::initializer_list<const char*> names, const char* text) {
        Value fields = order({wav});
        for (const char* name : names)
            fields.set(name, text);
        return fields;
    };
    // Wrong tokens or another pupil's id give 401. Empty texts, no recording, or one without
    // samples give 400. Bytes that are no sound, and two samples at a rate of 1, give 415. Both
    // addresses must agree.
    const std::pair<Value, int> cases[] = {{with({"token", "access_token"}, "stolen"), 401},
                                           {with({"passport_id"}, "20150002"), 401},
                                           {with({"sentence", "game_name"}, ""), 400},
                                           {order({}), 400},
                                           {order({""}), 400},
                                           {order({rt::Pcm().toWav()}), 400},
                                           {order({"no sound"}), 415},
                                           {order({rt::Pcm{{1, 2}, 1}.toWav()}), 415}};
    for (const auto& [fields, status] : cases)
        for (const QString& path : {processPath, uploadPath}) {
            const Received answer = postTo(path, fields);
            EXPECT_EQ(answer.status, status) << path << answer.body.data();
            EXPECT_TRUE(Value::fromJson(answer.body)["error"].isText());
        }
}

TEST_F(SpeechTest, RefusesARecordingThatIsTooLarge) {
    // Goes through send, because ten and a half minutes of sound may need a longer wait than the
    // default one in fetch.
    const auto reply =
        send("POST", server.httpUrl(processPath), order({takes::silence(630'000).toWav()}));
    ASSERT_TRUE(testing_support::waitUntil([&] { return reply->isFinished(); }, 120'000));
    EXPECT_EQ(reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt(), 413);
}

}  // namespace school
