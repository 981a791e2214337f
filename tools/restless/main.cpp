/*
 * Sends a restless pupil on outings, one for each seed and chosen place in this run's share. An
 * outing is a row of visits, each on a new tablet, until its steps are used up: she is brought to
 * the place, fidgets and finds her way back to the lobby. An exception ends the outing as failed,
 * and her diary goes to stderr with the arguments that repeat it. During a visit, running points
 * to its outing, so that the sanitizers' callback can tell the same.
 */
#include "pupil/tablet/Studio.h"
#include "restless/Place.h"
#include "restless/RestlessPupil.h"

#include <QCommandLineParser>
#include <QGuiApplication>
#include <QScopeGuard>

#include <cstdio>

#ifdef KIDORA_SANITIZE
#include <sanitizer/lsan_interface.h>
#endif

namespace {

// The place is held by reference, so the vector in main() has to outlive the outing. The pupil is
// null until visit() sets it in its own copy.
struct Outing {
    const Place& place;
    unsigned seed;
    int steps;
    QSize pixels;
    bool isTold;
    const scripted::Pupil* pupil = nullptr;
};

/// For the sanitizers' last words.
const Outing* running = nullptr;

void tellSteps(const scripted::Pupil& pupil) {
    std::fprintf(stderr, "Her steps:\n  %s\n", qPrintable(pupil.diary().join("\n  ")));
}

// Tells the whole outing's steps, not those left, because the seeds of later visits follow from
// how far the earlier ones got. Between visits there is nothing to tell.
void tellFailure() {
    if (!running) return;
    tellSteps(*running->pupil);
    std::fprintf(stderr, "FAILED; again with: %s --first %u --seeds 1 --steps %d --size %dx%d\n",
                 qPrintable(running->place.name), running->seed, running->steps,
                 running->pixels.width(), running->pixels.height());
}

/// On a new tablet. Answers the steps that she took; nothing when it went wrong.
std::optional<int> visit(Outing outing, int stepsLeft) {
    // Gives a later visit other ideas than the first. With seed 1 and 140 of 200 steps left, hers
    // is 1 + 1000003 * 60 = 60000181; the first visit keeps the plain seed.
    constexpr unsigned largePrime = 1'000'003;
    scripted::Studio studio(outing.pixels, outing.seed);
    scripted::Tablet& tablet = studio.tablet();
    outing.pupil = &tablet.pupil;
    running = &outing;
    // Declared after studio, so running is cleared before the pupil that it leads to is destroyed.
    const auto end = qScopeGuard([] { running = nullptr; });
    try {
        outing.place.goThere(tablet, tablet.pupil, outing.seed);
        RestlessPupil restless(tablet, outing.seed + largePrime * (outing.steps - stepsLeft));
        const int steps = restless.fidget(stepsLeft);
        restless.returnToLobby();
        tablet.close();
        tablet.pupil.wait(100);
        if (outing.isTold) tellSteps(tablet.pupil);
        return steps;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        tellFailure();
        return {};
    }
}

/// When she has strayed she is brought back, so that most of her steps are spent on the place.
bool survives(const Outing& outing) {
    for (int left = outing.steps; left > 0;) {
        const std::optional<int> steps = visit(outing, left);
        if (!steps) return false;
        left -= *steps;
    }
    return true;
}

std::vector<Place> placesLike(const QStringList& beginnings) {
    std::vector<Place> places = Place::all();
    std::erase_if(places, [&](const Place& place) {
        const auto begins = [&](const QString& one) { return place.name.startsWith(one); };
        return !beginnings.isEmpty() && std::ranges::none_of(beginnings, begins);
    });
    return places;
}

void readOptions(QCommandLineParser& options, const QCoreApplication& application) {
    QStringList names;
    for (const Place& place : Place::all())
        names += place.name;
    options.addOption({"seeds", "How many seeds for each place.", "N", "5"});
    options.addOption({"first", "The first seed.", "SEED", "1"});
    options.addOption({"steps", "How many steps for each seed.", "N", "200"});
    options.addOption({"size", "The screen's width and height in pixels.", "WxH", "1024x768"});
    options.addOption(
        {"share", "Only the K-th of every N outings, beside other runs.", "K/N", "1/1"});
    options.addOption({"tell", "Print her steps also when all is well."});
    options.addPositionalArgument(
        "places", "How their names begin; all when none: " + names.join(", "), "[PLACE…]");
    options.addHelpOption();
    options.process(application);
}

}  // namespace

int main(int argc, char** argv) {
    if (qEnvironmentVariableIsEmpty("KIDORA_LOG")) qputenv("KIDORA_LOG", "fatal");
    QGuiApplication application(argc, argv);
    QCommandLineParser options;
    readOptions(options, application);
    const std::vector<Place> places = placesLike(options.positionalArguments());
    const QSize size = scripted::Studio::sizeOf(options.value("size"));
    // showHelp() ends the program, here with exit code 2.
    if (places.empty() || size.isEmpty()) options.showHelp(2);
#ifdef KIDORA_SANITIZE
    __sanitizer_set_death_callback(tellFailure);
#endif

    const int share = options.value("share").section('/', 0, 0).toInt();
    // Of "2/3", share is 2 and shares is 3. A missing or zero N becomes 1, because it is a divisor
    // below.
    const int shares = std::max(1, options.value("share").section('/', 1).toInt());
    int outings = 0;
    int failures = 0;
    const unsigned first = options.value("first").toUInt();
    for (unsigned seed = first; seed < first + options.value("seeds").toUInt(); ++seed)
        for (const Place& place : places) {
            // Skipped outings are counted too, so runs with the same options and the shares 1/3,
            // 2/3 and 3/3 do not overlap: 2/3 takes the second, the fifth, the eighth.
            if (outings++ % shares + 1 != share) continue;
            const bool isWell = survives(
                {place, seed, options.value("steps").toInt(), size, options.isSet("tell")});
            std::printf("%s, seed %u: %s\n", qPrintable(place.name), seed,
                        isWell ? "ok" : "FAILED");
            std::fflush(stdout);
            failures += !isWell;
        }
#ifdef KIDORA_SANITIZE
    // While the graphics driver is still loaded: its own leaks have no names afterwards.
    __lsan_do_leak_check();
#endif
    return failures ? 1 : 0;
}
