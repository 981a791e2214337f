/*
 * Walks the registered groups, each on a new tablet, and saves what the pupil looks at as PNG
 * files with an index page. run chooses the groups by the wanted beginnings; walk makes this
 * object the pupil's camera, so her looks come back through covers, wants and take. Meanwhile
 * _group tells whose names count, and _saved which pictures are there already.
 */
#include "tour/Tour.h"

#include "pupil/tablet/Studio.h"
#include "runtime/base/Directories.h"

#include <QDir>
#include <QScopeGuard>

#include <cstdio>

using scripted::Studio;

namespace {

const char* const indexPage = R"(<!DOCTYPE html>
<meta charset="utf-8">
<title>A tour of Kidora</title>
<style>
  body { font-family: sans-serif; background: #fff9ec; color: #3d3560; margin: 24px }
  main { display: grid; grid-template-columns: repeat(auto-fill, minmax(400px, 1fr)); gap: 24px }
  a { color: inherit; text-align: center; text-decoration: none }
  img { width: 100%; border-radius: 12px }
</style>
<h1>A tour of Kidora</h1>
<main>
PICTURES</main>
)";

// A static inside a function, made at the first call: groups register from several files before
// main, and the order of such initialisation between files is not fixed.
std::vector<Tour::Group>& groups() {
    static std::vector<Tour::Group> all;
    return all;
}

bool beginsWithAny(const QString& name, const QStringList& beginnings) {
    return std::ranges::any_of(beginnings,
                               [&](const QString& one) { return name.startsWith(one); });
}

bool anyBeginsWith(const QStringList& names, const QString& beginning) {
    return std::ranges::any_of(names,
                               [&](const QString& one) { return one.startsWith(beginning); });
}

}  // namespace

// The result carries no news; it lets the TOUR macro register a group by initialising a constant.
bool Tour::add(const Group& group) {
    groups().push_back(group);
    return true;
}

// Every name begins with the empty string, so one empty beginning stands for a wish for
// everything.
Tour::Tour(QString folder, const QStringList& wanted, QSize pixels)
    : _folder(std::move(folder)),
      _wanted(wanted.isEmpty() ? QStringList{""} : wanted),
      _pixels(pixels) {}

bool Tour::run() {
    QDir().mkpath(_folder);
    bool isWhole = true;
    for (const Group& group : groups()) {
        const bool isWanted = std::ranges::any_of(
            group.beginnings, [this](const QString& one) { return wants(one); });
        // Unlike &&, this operator still walks the group when an earlier one has failed.
        if (isWanted) isWhole &= walk(group);
    }
    writeIndex();
    for (const QString& wanted : _wanted) {
        if (anyBeginsWith(_saved, wanted)) continue;
        std::fprintf(stderr, "No picture begins with \"%s\".\n", qPrintable(wanted));
        isWhole = false;
    }
    return isWhole && !_hasNeedlessFrames;
}

bool Tour::walk(const Group& group) {
    const QString stuck = "stuck-" + group.name;
    // A picture left by an earlier run would otherwise stay in the index though the group now gets
    // through.
    QFile::remove(_folder + "/" + stuck + ".png");
    _group = &group;
    Studio studio(_pixels);
    scripted::Tablet& tablet = studio.tablet();
    tablet.pupil.camera = this;
    const rt::Lifetime life;
    // Declared after the studio, so the frame watch ends before the screen it watches, whether the
    // walk succeeds or throws.
    const auto endWatch = qScopeGuard([this] { _frames.reset(); });
    if (checksFrames) watchFrames(tablet.pupil, life);
    try {
        group.walk(tablet, tablet.pupil);
        return true;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", qPrintable(group.name), error.what());
        save(stuck);
        return false;
    }
}

void Tour::watchFrames(const scripted::Pupil& pupil, const rt::Lifetime& life) {
    constexpr int tooMany = 15;
    rt::Screen& screen = rt::Screen::current();
    _frames.emplace(screen);
    screen.stage()->on(rt::events::ENTER_FRAME, life, [this, &pupil] {
        // Asks for exactly 15, so that a count that climbs further is not reported again.
        if (_frames->needlessFrames() != tooMany) return;
        _hasNeedlessFrames = true;
        std::fprintf(stderr, "%s: frames are asked for though nothing moves, after \"%s\"\n",
                     qPrintable(_group->name),
                     qPrintable(pupil.diary().value(pupil.diary().size() - 1)));
    });
}

/// She may pass a screen again; the first time counts.
bool Tour::covers(const QString& picture) const {
    return beginsWithAny(picture, _group->beginnings) && !_saved.contains(picture);
}

// Matches in both directions. For the group beginning "homework-", the wish "homework-gold" fits
// because it is longer, and the wish "home" because it is shorter.
bool Tour::wants(const QString& beginning) const {
    return beginsWithAny(beginning, _wanted) || anyBeginsWith(_wanted, beginning);
}

// A wanted group may pass unwanted pictures: with the wish "homework-gold", "homework-list" is
// skipped here.
void Tour::take(const QString& picture) {
    if (!beginsWithAny(picture, _wanted)) return;
    if (_frames && !_frames->stalePixels().isEmpty())
        throw rt::Error(picture + " has stale pixels");
    save(picture);
}

void Tour::save(const QString& picture) {
    constexpr int lightCompression = 80;
    const QString path = _folder + "/" + picture + ".png";
    if (!rt::Screen::current().snapshot().save(path, nullptr, lightCompression))
        throw rt::Error("cannot write " + path);
    std::printf("%s\n", qPrintable(path));
    // Noted after the file is written, so run does not count a picture that failed.
    _saved += picture;
}

/// Also with the pictures of earlier runs.
void Tour::writeIndex() const {
    QString pictures;
    // Both values go into one call of arg: an encoded name may contain "%20", which a second call
    // could take for a place to fill.
    for (const QFileInfo& file : QDir(_folder).entryInfoList({"*.png"}, QDir::Files, QDir::Name))
        pictures += QString("<a href=\"%1\"><img src=\"%1\" loading=\"lazy\" alt=\"\">%2</a>\n")
                        .arg(QUrl::toPercentEncoding(file.fileName()),
                             file.completeBaseName().toHtmlEscaped());
    const QByteArray page = QString(indexPage).replace("PICTURES", pictures).toUtf8();
    if (!rt::writeFile(_folder + "/index.html", page)) throw rt::Error("cannot write the index");
}
