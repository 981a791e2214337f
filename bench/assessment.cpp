// How often the school's assessment is right, and how long it takes.

#include "schoolserver/assessment/Assessment.h"

#include "Figures.h"
#include "runtime/base/Directories.h"
#include "runtime/net/HttpClient.h"
#include "schoolserver/Takes.h"
#include "schoolserver/server/SchoolServer.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QEventLoop>

#include <array>
#include <cstdio>

using namespace school;

namespace {

// isSingledOut() splits these at the spaces, so a punctuation mark stays with its word.
const QStringList sentences{"Good morning, Miss Green.",      "There are three books on the desk.",
                            "My sister has long hair.",       "Can I have some orange juice?",
                            "We play football after school.", "The panda is black and white.",
                            "What time is it now?",           "He goes to the park on Sunday.",
                            "Do you like ice cream?",         "Put on your warm coat."};
const QStringList words{"banana", "tiger",  "mother", "blue",   "eight", "rabbit", "bread",
                        "window", "swim",   "doctor", "horse",  "nose",  "egg",    "computer",
                        "chair",  "flower", "bus",    "winter", "hand",  "juice"};
// None of these occurs in the sentences, so a word replaced by one of them is always a different
// word.
const QStringList strangers{"monkey", "jump", "happy", "river", "cake", "seven", "little"};

struct Speaker {
    const char* name;
    voice::Voice voice;
    double noise = 0;
    bool isCutShort = false;

    rt::Pcm say(const QString& text) const {
        const rt::Pcm take = takes::spoken(text, voice);
        // The cut comes before the noise, so the noise lies over the shortened take. A gain of 1
        // leaves the speech as loud as it was.
        return takes::changed(isCutShort ? takes::cutShort(take) : take, 1, noise);
    }
};

/// 20 dB below the speech.
constexpr double someNoise = 0.013;

struct Rate {
    int hits = 0;
    int count = 0;

    void add(bool isHit) {
        hits += isHit;
        ++count;
    }
    // Needs at least one add(), as 0 of 0 is not a number.
    double percent() const { return 100.0 * hits / count; }
};

// The order is shared with goals and with the headings in measureVoices(), so a new column has to
// go into all three. ColumnCount stays last, because it gives the arrays their size.
enum Column { RightSentence, OtherSentence, RightWord, OtherWord, LeftOut, Replaced, ColumnCount };
using Row = std::array<Rate, ColumnCount>;
constexpr std::array<std::pair<const char*, double>, ColumnCount> goals{
    {{"the right sentence passes", 90},
     {"another sentence fails", 90},
     {"the right word passes", 90},
     {"another word fails", 90},
     {"a word that is left out scores lowest", 80},
     {"a word that is replaced scores lowest", 80}}};

// Each text is spoken once and assessed twice, against itself and against the text that lies shift
// places further on. The shift must not be a multiple of the number of texts, or both would be the
// same.
void tryTexts(const Speaker& speaker, const QStringList& texts, int shift, Rate& right,
              Rate& other) {
    for (int i = 0; i < texts.size(); ++i) {
        const rt::Pcm take = speaker.say(texts[i]);
        right.add(assess(take, texts[i]).passes());
        // Here a failed assessment is the hit. The index wraps around: of 10 sentences with a
        // shift of 2, the last is held against the second.
        other.add(!assess(take, texts[(i + shift) % texts.size()]).passes());
    }
}

/// Whether the word gets a lower score than every other, when the pupil says this in its place.
bool isSingledOut(const Speaker& speaker, const QString& sentence, int pick,
                  const QString& instead) {
    QStringList said = sentence.split(' ');
    // Any pick finds a word: 7 in a sentence of five words gives place 2, the third word.
    const int place = pick % int(said.size());
    said[place] = instead;
    const auto scored = assess(speaker.say(said.join(' ')), sentence).words;
    // The place among the spoken words is used for the scores too, which needs one score for each
    // word of the sentence, in the same order.
    const int score = scored[size_t(place)].score;
    // The word counts itself, so 1 means that no other is as low. A tie is no success: scores of
    // 40, 80 and 40 give 2 for the first word.
    return std::ranges::count_if(scored, [&](const auto& word) { return word.score <= score; }) ==
           1;
}

/// Every speaker gets other pairs of texts, and other words to get wrong.
Row measure(const Speaker& speaker, int number) {
    Row row;
    // The numbers run from 0 to 7, so the shifts are 1 to 8 and stay below the 10 sentences and 20
    // words.
    tryTexts(speaker, sentences, number + 1, row[RightSentence], row[OtherSentence]);
    tryTexts(speaker, words, number + 1, row[RightWord], row[OtherWord]);
    for (int i = 0; i < sentences.size(); ++i) {
        const QString& stranger = strangers[(i + number) % strangers.size()];
        row[LeftOut].add(isSingledOut(speaker, sentences[i], i + number, ""));
        // Two places further on than the word left out, which is another word in each of these
        // sentences, as they all have at least four.
        row[Replaced].add(isSingledOut(speaker, sentences[i], i + number + 2, stranger));
    }
    return row;
}

// These lines do not begin with "| ", unlike the figures. The flush shows each speaker's row as
// soon as it is measured, even through a pipe.
void print(const char* name, const Row& row) {
    std::printf("%-14s", name);
    for (const Rate& rate : row)
        std::printf("%8d/%-3d", rate.hits, rate.count);
    std::printf("\n");
    std::fflush(stdout);
}

void measureVoices() {
    const auto named = voice::Voice::named;
    const Speaker speakers[] = {{"woman", named("woman")},
                                {"man", named("man")},
                                {"grandpa", named("grandpa")},
                                {"girl", named("girl")},
                                {"boy", named("boy")},
                                {"woman, noise", named("woman"), someNoise},
                                {"girl, noise", named("girl"), someNoise},
                                {"boy, noise", named("boy"), someNoise}};
    std::printf("%14s%12s%12s%12s%12s%12s%12s\n", "", "sentence", "other one", "word", "other one",
                "left out", "replaced");
    std::printf("%14s%12s%12s%12s%12s%12s%12s\n", "", "passes", "fails", "passes", "fails",
                "is lowest", "is lowest");
    Row all;
    // Gives each speaker a number of its own, from which measure() derives the shifts and the
    // picks.
    int number = 0;
    for (const Speaker& speaker : speakers) {
        const Row row = measure(speaker, number++);
        print(speaker.name, row);
        // Adds up the tries instead of averaging percentages. The eight speakers make 80 tries
        // with sentences and 160 with words, so a goal of 90 % asks for 72 and 144 hits.
        for (size_t i = 0; i < ColumnCount; ++i)
            all[i] = {all[i].hits + row[i].hits, all[i].count + row[i].count};
    }
    print("all", all);
    // Only the sum over all speakers has to reach the goals; a single voice may fall below them.
    for (size_t i = 0; i < ColumnCount; ++i)
        figures::tell(goals[i].first, all[i].percent(), "%", figures::atLeast(goals[i].second));
}

/// A word that is cut in two may fail, but not the sentence that it ends.
void measureCutTakes() {
    Rate right, other, rightWord, otherWord;
    int shift = 1;
    for (const char* name : {"woman", "man", "girl", "boy"}) {
        const Speaker speaker{name, voice::Voice::named(name), 0, true};
        tryTexts(speaker, sentences, shift, right, other);
        // The shift grows only after both calls, so a voice has the same one for sentences and
        // words, and the next voice gets other pairs.
        tryTexts(speaker, words, shift++, rightWord, otherWord);
    }
    figures::tell("cut short, the right sentence passes", right.percent(), "%",
                  figures::atLeast(90));
    figures::tell("cut short, another sentence fails", other.percent(), "%", figures::atLeast(90));
    // Told without a limit, so a low share here does not change the exit code.
    figures::tell("cut short, the right word passes", rightWord.percent(), "%");
    figures::tell("cut short, another word fails", otherWord.percent(), "%", figures::atLeast(90));
}

void measurePoorTakes() {
    Rate soft, noisy, loud;
    for (const QString& text : sentences) {
        const rt::Pcm take = takes::spoken(text);
        // Failing is not enough: the assessment must also name the expected quality, so a take
        // that fails for another reason is no hit.
        const auto failsAs = [&](AudioQuality quality, double gain, double noise) {
            const Assessment result = assess(takes::changed(take, gain, noise), text);
            return !result.passes() && result.quality == quality;
        };
        // A gain of 0 removes the speech and leaves only faint noise.
        soft.add(failsAs(AudioQuality::Soft, 0, 0.001));
        // Both have to fail as noisy for one hit: noise without speech, and speech at its usual
        // loudness under stronger noise.
        noisy.add(failsAs(AudioQuality::Noisy, 0, 0.05) && failsAs(AudioQuality::Noisy, 1, 0.15));
        loud.add(failsAs(AudioQuality::Loud, 12, 0));
    }
    figures::tell("silence fails as soft", soft.percent(), "%", figures::atLeast(100));
    figures::tell("noise fails as noisy", noisy.percent(), "%", figures::atLeast(100));
    figures::tell("clipping fails as loud", loud.percent(), "%", figures::atLeast(100));
}

/// Over https, of a school that has not loaded its model yet, and with another call meanwhile.
void measureTime() {
    SchoolServer server;
    // Has to come before the https call, which relies on the server's own authority.
    rt::trustCertificates(server.authority());
    const QString text = sentences[1] + " " + sentences[7] + " " + sentences[8];
    const rt::Pcm take{voice::speak(text, voice::Voice::named("girl")).samples};
    const QString pupil = "20150001";
    const rt::Value fields = rt::Value::object(
        {{"access_token", server.school().issueKey(*server.school().pupil(pupil))},
         {"passport_id", pupil},
         {"sentence", text},
         {"upload", "true"},
         {"recordings", QStringList{take.toWav().toBase64()}}});

    QEventLoop loop;
    QElapsedTimer timer;
    rt::HttpClient assessment, other;
    // Stays -1 until the other call is answered.
    qint64 otherMs = -1;
    other.onComplete = [&](const rt::HttpResponse&) { otherMs = timer.elapsed(); };
    // The status becomes the result of loop.exec() below, and a call that fails gives 0, so one
    // comparison with 200 covers both.
    assessment.onComplete = [&](const rt::HttpResponse& answer) { loop.exit(answer.status); };
    assessment.onFail = [&](const rt::HttpFailure&) { loop.exit(0); };
    const QString path = "/qm/upload/process_audio";
    // A fault that spoils nothing tells when the take has come.
    server.setFault(path, {});
    // Sends the second call once the take has arrived, so that it meets a server with an
    // assessment to do.
    server.onFault = [&](const Request&, const Fault&) { other.send({server.httpUrl("/")}); };
    timer.start();
    assessment.send(
        {server.httpsUrl(path), "POST", fields.toJson(), {{"Content-Type", "application/json"}}});
    const int status = loop.exec();
    const QString name =
        QString("the answer to a take of %1 s").arg(take.length() / 1000, 0, 'f', 1);
    if (status != 200) return figures::fail(name, "did not come");
    figures::tell(name, double(timer.elapsed()), "ms", figures::under(1500));
    // The loop ends with the answer to the take, so -1 here means that the second call was not
    // answered before it. Its time runs from the sending of the take, not from its own start.
    if (otherMs < 0) return figures::fail("a call behind it", "had to wait");
    figures::tell("a call behind it", double(otherMs), "ms");
}

}  // namespace

int main(int argc, char** argv) {
    const QCoreApplication application(argc, argv);
    const QTemporaryDir folder;
    rt::setDirectories(folder.path(), folder.path());
    // Comes first because the others call assess() in this same process, and the server would then
    // no longer start without its model.
    measureTime();
    measureVoices();
    measureCutTakes();
    measurePoorTakes();
    return figures::exitCode;
}
