/*
 * Drives a running school server over HTTP to check how the pages of a book are kept, shared,
 * turned into films and served as files. The book tests sign in as a pupil, commit pages, and read
 * the answers back through the book, the share link or the film. Films are made by errands in the
 * background, so their state means something only after those have ended. The last test speaks to
 * the file server through a plain socket.
 */
#include "SchoolTest.h"
#include "runtime/base/Errand.h"
#include "runtime/base/Pcm.h"

#include <QProcess>
#include <QTcpSocket>

using rt::Value;
using testing::HasSubstr;
using testing_support::waitUntil;

namespace school {
namespace {

const QString reading = "LB_QAP_ST_v2", rebus = "LB_QAP_RBS_v2";

class BooksTest : public SchoolTest {
protected:
    BooksTest() { signIn("20150001"); }

    Value about(const QString& module) const {
        return Value::object({{"book_id", book.id}, {"template_module", module}});
    }

    void commit(const QString& module, const Value& urls = {}) {
        Value record = Value::object({{"eid", book.pagesOf(module).at(0).id()}});
        // Without urls the key is left out altogether; such a commit must not erase recordings
        // sent earlier.
        if (urls.isObject()) record.set("ugc_urls", urls);
        // One page was replaced while she was in the book.
        const Value gone = Value::object({{"eid", 999}});
        // The unknown page comes first, so a server that gave up at it would lose the real record
        // behind it.
        post("/commit_library_result",
             Value::object({{"book_id", book.id}, {"results", Value::list({gone, record})}}));
    }

    /// Three seconds of her own, and two of the book.
    Value readingOf(const QString& passportId) {
        rt::Pcm take{{}, 16000};
        for (int i = 0; i < 3 * take.sampleRate; ++i)
            take.samples.push_back(qint16(9000 * std::sin(i * 0.2)));
        // The tests look for this path later; each call replaces it.
        recording = server.files().keepWork(passportId, take.toWav(), "wav");
        const Value own = book.pagesOf(reading).at(0).data["data"].at(0)["components"].at(0);
        const auto sound = [](const QString& url, int time) {
            return Value::object({{"url", url}, {"time", time}});
        };
        return Value::object(
            {{"img_urls", nullptr},
             {"mp3_urls", Value::list({sound(server.httpsUrl(recording), 3000), nullptr,
                                       sound("$$$" + own["sound"].text(), 2000)})}});
    }

    Value answerOf(const QString& module) {
        // The reply is read through a Book of its own, so pagesOf() finds the page that the pupil
        // receives and not the one in the curriculum.
        Book sent;
        sent.courseware = get("/library_book_json", about(module));
        return sent.pagesOf(module).at(0).data["user_answer"];
    }

    Value filmOf(const QString& module) {
        Value query = about(module);
        query.set("access_token", server.school().issueKey(*server.school().pupil("20150001")));
        // The state of a film still in the making would depend on timing, so the errands get up to
        // two minutes to end.
        EXPECT_TRUE(waitUntil([] { return rt::Errand::underWay().empty(); }, 120000));
        const QString url = server.httpsUrl("/library/preview_library_result");
        return Value::fromJson(fetch("GET", url, query).body)["info"];
    }

    const Book& book = *server.school().curriculum.book(301);
    QString recording;
};

TEST_F(BooksTest, ABookIsKeptModuleByModuleAndOnlyAWorkIsShared) {
    commit("LB_QAP_MC_v2");
    EXPECT_TRUE(answerOf(reading)["share_url"].isNone());
    commit(reading, readingOf("20150001"));
    // The second reading brings no recordings, yet the shared page below still has to name the
    // file of the first.
    commit(reading);
    EXPECT_TRUE(answerOf("LB_QAP_MC_v2")["finished"].toFlag());
    EXPECT_FALSE(answerOf(rebus)["finished"].toFlag());
    EXPECT_NE(refusalOf(call("GET", "/share_library_result", about(rebus))), "");

    const Value link = get("/share_library_result", about(reading))["qrcode"];
    EXPECT_EQ(answerOf(reading)["share_url"], link);
    const Value list = get("/library_book_list");
    // The entries stand in the order of the curriculum, so the distance of `book` from the start
    // of the vector is its place in the list.
    const Value templates =
        list.at(int(&book - server.school().curriculum.books.data()))["library_template"];
    EXPECT_EQ(templates.at(0)["share_url"], link);
    EXPECT_TRUE(templates.at(1)["share_url"].isNone());
    EXPECT_EQ(post("/parse_qrcode", Value::object({{"qrcode", link}}))["book_ids"].at(0), book.id);
    EXPECT_TRUE(fetch("GET", link.text()).body.contains(recording.toUtf8()));
    EXPECT_FALSE(fetch("GET", link.text() + "x").body.contains(recording.toUtf8()));

    signIn("20150002");
    EXPECT_FALSE(answerOf(reading)["finished"].toFlag());
}

TEST_F(BooksTest, TheFilmOfAReadingHasHerVoiceAndNobodyElses) {
    const auto soundOf = [this](const Value& film) {
        // At 1000 samples a second, one 16-bit sample stands for one millisecond: an index is a
        // time, and half the byte count is the length.
        QProcess ffmpeg;
        ffmpeg.start("ffmpeg", {"-i", server.files().find(QUrl(film["resource_url"].text()).path()),
                                "-f", "s16le", "-ar", "1000", "-"});
        ffmpeg.waitForFinished(-1);
        return ffmpeg.readAllStandardOutput();
    };
    const auto isLoudAt = [](const QByteArray& sound, int ms) {
        const auto* samples = reinterpret_cast<const qint16*>(sound.constData());
        return *std::max_element(samples + ms, samples + ms + 500) > 300;
    };
    commit(reading, readingOf("20150001"));
    EXPECT_EQ(filmOf(rebus)["state"], 0);
    const Value hers = filmOf(reading);
    ASSERT_EQ(hers["state"], 2);
    const QByteArray sound = soundOf(hers);
    // isLoudAt() does not check the length, so a film that is too short must end the test here.
    // The look at 5600 needs 6100 samples, and 7400 are certain after this line.
    ASSERT_NEAR(sound.size() / 2, 7700, 300);
    EXPECT_FALSE(isLoudAt(sound, 500));
    EXPECT_TRUE(isLoudAt(sound, 3000));
    EXPECT_TRUE(isLoudAt(sound, 5600));

    // The recording is kept under another pupil's name but committed by the first one, so the film
    // must be silent where her voice was.
    commit(reading, readingOf("20150002"));
    const Value borrowed = filmOf(reading);
    EXPECT_NE(borrowed["resource_url"], hers["resource_url"]);
    EXPECT_FALSE(isLoudAt(soundOf(borrowed), 3000));
}

TEST_F(BooksTest, AFilmThatFailedIsTriedAgain) {
    const QByteArray path = qgetenv("PATH");
    qputenv("PATH", "/nowhere");
    commit(reading, readingOf("20150001"));
    // An EXPECT goes on after a failure, so PATH is restored in any case.
    EXPECT_EQ(filmOf(reading)["state"], 0);
    qputenv("PATH", path);
    // This call finds no film and sets off another attempt; the next one waits for that to end and
    // sees the result.
    filmOf(reading);
    EXPECT_EQ(filmOf(reading)["state"], 2);
}

TEST_F(BooksTest, AFileComesInRanges) {
    server.files().put("/digits.txt", "0123456789");
    // Each case holds the range, a piece of the head and the end of the reply. Of the 10 bytes,
    // 8-99 is cut at byte 9, -2 means the last two, 10- starts behind the end and gets no body,
    // and two ranges at once get the whole file. The newline before the digits shows that the body
    // starts with them.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"2-4", "bytes 2-4/10", "\n234"}, {"7-", "bytes 7-9/10", "\n789"},
        {"8-99", " 206 ", "\n89"},        {"-2", "bytes 8-9/10", "\n89"},
        {"10-", " 416 ", "\r\n"},         {"1-2,4-5", " 200 ", "\n0123456789"}};
    for (const auto& [range, head, end] : cases) {
        QTcpSocket socket;
        socket.connectToHost("127.0.0.1", server.httpPort());
        socket.write("GET /digits.txt HTTP/1.1\r\nHost: a\r\nRange: bytes=" + QByteArray(range) +
                     "\r\n\r\n");
        ASSERT_TRUE(waitUntil([&] { return socket.bytesAvailable() > 0; }));
        EXPECT_THAT(socket.readAll().toStdString(),
                    testing::AllOf(HasSubstr(head), testing::EndsWith(end)));
    }
}

}  // namespace
}  // namespace school
