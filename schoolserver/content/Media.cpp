/*
 * Replaces the requests in a tree of values with file names, and makes the files behind these
 * names on demand. While resolve() walks the tree, publish() and the maps of utterances and films
 * note what each name stands for. From these notes work() finds a recording, a ready file or a
 * source to render, and keeps the result by name and scale. A name for filled, spoken or filmed
 * media has to be resolved first, since work() takes an unknown name for that of a file.
 */
#include "schoolserver/content/Media.h"

#include "schoolserver/content/Film.h"
#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"
#include "tools/artc/Sound.h"

#include <QCryptographicHash>
#include <QFileInfo>
#include <QRegularExpression>
#include <QTemporaryDir>

namespace school {

namespace {

constexpr int LONGEST_NAME = 60;
// Added to the length of a shot's sound: a sound of 2 seconds is shown for 2.75.
constexpr double SECONDS_AROUND_A_SOUND = 0.75;

QString pictureName(QString word) {
    return "pictures/" + word.replace(' ', '-');
}

/// "voices/what-s-this" or "voices/man/what-s-this".
QString stemOf(const artc::Utterance& utterance) {
    // Anything but a to z and digits separates words, accented letters included. The longest part
    // allowed is cut off, and soundName() tells such texts apart by a hash.
    static const QRegularExpression between("[^a-z0-9]+");
    QStringList path{utterance.isPhonemes ? "phonemes" : "voices", utterance.voice};
    path +=
        utterance.text.toLower().split(between, Qt::SkipEmptyParts).join('-').left(LONGEST_NAME);
    // Drops the level of an unnamed voice, so its sounds lie directly under "voices".
    path.removeAll(QString());
    return path.join('/');
}

QString shortHash(const QByteArray& text) {
    return QCryptographicHash::hash(text, QCryptographicHash::Md5).toHex().left(6);
}

/// Texts that differ only in their punctuation or at their end sound differently too.
QString soundName(const artc::Utterance& utterance) {
    const QString stem = stemOf(utterance);
    // "apple" is its own stem and becomes "voices/apple.mp3". "Apple" has the same stem but
    // differs from it, so its name gets a hash.
    if (stem.endsWith('/' + utterance.text)) return stem + ".mp3";
    return stem + '-' + shortHash(utterance.text.toUtf8()) + ".mp3";
}

// The length is cached under the sound's key, so the same sound need not be measured again. Output
// that is not a number counts as 0. The sound is captured by value, since the measuring may happen
// after this call.
double secondsOf(const artc::Work& sound) {
    const auto measure = [sound] {
        const QTemporaryDir folder;
        const QString file = folder.filePath("sound.mp3");
        artc::save(file, sound.make());
        return artc::runProgram(
            "ffprobe", {"-v", "error", "-show_entries", "format=duration", "-of", "csv=p=0", file});
    };
    return cached(artc::Craft::Sounds, {"length", sound.key}, measure).make().trimmed().toDouble();
}

}  // namespace

QString scaleFolder(int scale) {
    return scale == 2 ? "2048x1536" : "1024x768";
}

Media::Media(const artc::Template& sources, QStringList folders, Naming naming)
    : _sources(sources), _folders(std::move(folders)), _naming(naming) {}

rt::Value Media::resolve(const rt::Value& source) {
    QStringList used;
    return resolve(source, used);
}

// Adds to `used` the names of files that the value needs. The objects with "@file" and "@film" are
// requests themselves, so they are recognised before plain objects, whose members are resolved one
// by one.
rt::Value Media::resolve(const rt::Value& source, QStringList& used) {
    if (source.has("@file")) return used.emplace_back(nameOfFilled(source));
    if (source.has("@film")) return used.emplace_back(nameOfFilm(source));
    if (source.isObject()) return resolveObject(source, used);
    if (source.isList()) {
        rt::Value list = rt::Value::list();
        for (const rt::Value& item : source.items())
            list.append(resolve(item, used));
        return list;
    }
    if (!source.text().startsWith('@')) return source;
    const QString request = source.text().mid(1);
    // "@words:man Hello!" is read as the utterance "say:man Hello!" and answered with its word
    // times. No file name goes into `used`, as the answer is data. What does not parse falls
    // through to nameFor().
    if (request.startsWith("words"))
        if (const auto utterance = artc::Utterance::of("say" + request.mid(strlen("words"))))
            return timesOf(*utterance);
    // "@seconds say Hello" gives the length of the sound that "@say Hello" would name, again
    // without listing the file.
    if (request.startsWith("seconds ")) return secondsOf(work(nameFor(request.section(' ', 1)), 1));
    return used.emplace_back(nameFor(request));
}

// An object with a "preload" keeps the names found below it for its own list and does not pass
// them to the object around it. Without one they go up to the caller.
rt::Value Media::resolveObject(const rt::Value& source, QStringList& used) {
    QStringList own;
    const bool hasPreload = source.has("preload");
    rt::Value object = rt::Value::object();
    for (const auto& [key, member] : source.members())
        object.set(key, resolve(member, hasPreload ? own : used));
    if (!hasPreload) return object;

    const rt::Value listed = object["preload"];
    // Requests in the list were resolved above and are in `own` already; what remains are plain
    // file names, which still have to be published.
    for (const rt::Value& name : listed.items())
        if (!own.contains(name.text())) own += publish(name.text(), {name.text(), {}});
    own.removeDuplicates();
    // Prepares the works now, so that a missing source fails here, with the entry at hand, and not
    // when the file is asked for.
    for (const QString& name : own)
        work(name, 1);
    object.set("preload", own);
    return object;
}

QString Media::nameFor(const QString& request) {
    const QString kind = request.section(' ', 0, 0);
    QString file = request.section(' ', 1);
    if (kind == "picture") {
        file = pictureName(file) + ".zip";
    } else if (kind != "file") {
        const auto utterance = artc::Utterance::of(request);
        if (!utterance) throw rt::Error("\"@" + request + "\" asks for nothing that can be made");
        utterance->check();
        file = soundName(*utterance);
        // Kept under the name before publish() flattens it, because make() looks it up by the
        // origin's file.
        _utterances.try_emplace(file, *utterance);
    }
    return publish(file, {file, {}});
}

QString Media::nameOfFilled(const rt::Value& request) {
    Origin origin{request["@file"].text(), {}};
    // The values are put into sources such as SVG, so they are escaped; a "<" would otherwise be
    // read as markup. They may be requests too.
    for (const auto& [key, member] : request.members())
        if (key != "@file") origin.names[key] = resolve(member).toText().toHtmlEscaped();
    // Split at the first dot, so "card.png.zip" keeps "png.zip" as its kind and the hash goes in
    // after "card". The hash covers the whole request, so other values give another name.
    const QString stem = origin.file.section('.', 0, 0), kind = origin.file.section('.', 1);
    return publish(stem + '-' + shortHash(request.toJson()) + '.' + kind, origin);
}

QString Media::nameOfFilm(const rt::Value& request) {
    const auto soundOf = [this](const rt::Value& sound) -> std::optional<artc::Work> {
        if (sound.isNone()) return {};
        return work(resolve(sound).text(), 1);
    };
    Film film{{}, soundOf(request["music"])};
    const rt::Value shots = request["@film"];
    if (shots.size() == 0) throw rt::Error("a film needs pictures");
    for (const rt::Value& source : shots.items()) {
        Film::Shot shot{work(resolve(source["picture"]).text(), 1), soundOf(source["sound"])};
        if (shot.sound) shot.seconds = secondsOf(*shot.sound) + SECONDS_AROUND_A_SOUND;
        // A written length wins over that of the sound and may be a request such as "@seconds say
        // Hello". With neither, the shot keeps its default of 2 seconds.
        if (source.has("seconds")) shot.seconds = resolve(source["seconds"]).toNumber();
        film.shots.push_back(shot);
    }
    const QString name = "film-" + shortHash(request.toJson()) + ".mp4";
    // Films bypass publish() and have no origin, which is why work() looks for them before it
    // turns to the origins.
    _films[name] = film.work();
    return name;
}

// Publishing a name again from the same origin is fine. Flat naming turns "voices/man/hi.mp3" into
// "voices-man-hi.mp3", so two paths can fall together, which the comparison reports. The name
// returned is the key that work() expects.
QString Media::publish(QString name, const Origin& origin) {
    if (_naming == Naming::Flat) name.replace('/', '-');
    const Origin& known = _origins.try_emplace(name, origin).first->second;
    if (known != origin)
        throw rt::Error(known.file + " and " + origin.file + " would both be " + name);
    return name;
}

rt::Value Media::timesOf(const artc::Utterance& utterance) const {
    // A recording is taken to keep the proportions of the voice that it replaces.
    const QString recording = recordingOf(utterance);
    // If the voice takes 2 seconds and the recording 3, the stretch is 1.5, and a word at 0.4 is
    // placed at 0.6. Times are rounded to milliseconds.
    const double stretch = recording.isEmpty() ? 1
                                               : secondsOf(artc::finished(artc::read(recording))) /
                                                     utterance.spoken().seconds();
    const auto seconds = [stretch](double time) { return qRound(time * stretch * 1000) / 1000.0; };
    rt::Value times = rt::Value::list();
    for (const voice::TimedWord& word : utterance.words())
        times.append(rt::Value::object({{"word", word.word.toUpper()},
                                        {"start", seconds(word.start)},
                                        {"end", seconds(word.end)}}));
    return times;
}

// Looks for the stem without the hash, so one recording serves texts that differ in punctuation or
// capitals alone.
QString Media::recordingOf(const artc::Utterance& utterance) const {
    return find(stemOf(utterance) + ".mp3");
}

artc::Work Media::work(const QString& name, int scale) {
    const std::pair key(name, scale);
    const auto found = _works.find(key);
    if (found != _works.end()) return found->second;
    if (_films.contains(name)) return _films.at(name);
    const Origin origin = _origins.contains(name) ? _origins.at(name) : Origin{name, {}};
    // The right side is evaluated first, so a make() that throws leaves no empty work in the map.
    return _works[key] = blaming(origin.file, make(origin, scale));
}

// The order sets the precedence: for speech a recording comes before the synthetic voice, and
// otherwise a ready file comes before anything rendered from a source. The rest is chosen by what
// follows the first dot, and the scale matters to pictures and skeletons alone.
artc::Work Media::make(const Origin& origin, int scale) const {
    const QString& name = origin.file;
    if (const auto spoken = _utterances.find(name); spoken != _utterances.end()) {
        const QString recording = recordingOf(spoken->second);
        return recording.isEmpty() ? spoken->second.mp3() : artc::finished(artc::read(recording));
    }
    if (const QString file = find(name); !file.isEmpty()) return artc::finished(artc::read(file));

    const QString stem = name.section('.', 0, 0);
    const QString kind = name.section('.', 1);
    if (kind == "png" || kind == "png.zip")
        return artc::pictureWork(drawing(stem + ".svg", origin.names), scale);
    if (kind == "mp3")
        return artc::recipeWork(_sources.fill(require(stem + ".recipe"), origin.names),
                                artc::read(require("sound/instruments.txt")));
    if (kind == "zip") return skeletonWork(skeleton(stem, origin.names), scale);
    throw rt::Error("there is no " + name);
}

// A folder with a skeleton of its own is taken as it is. Otherwise the drawing becomes the one
// picture of a general template, which is filled with the drawing's size; the names go into the
// drawing, not the template.
artc::Skeleton Media::skeleton(const QString& name, const artc::Names& names) const {
    if (const QString own = find(name + "/skeleton.xml"); !own.isEmpty())
        return artc::Skeleton::ofFolder(_sources, QFileInfo(own).path(), names);
    const QByteArray picture = drawing(name + ".svg", names);
    const QSize size = artc::within(name, [&] { return artc::sizeOf(picture); });
    const artc::Names sides{{"width", QString::number(size.width())},
                            {"height", QString::number(size.height())}};
    return {_sources.fill(require("templates/picture.xml"), sides), {{"picture", picture}}, {}};
}

// Asks for the SVG alone, so a word that has just a skeleton folder or a ready archive gives
// false.
bool Media::hasPicture(const QString& word) const {
    return !find(pictureName(word) + ".svg").isEmpty();
}

QByteArray Media::drawing(const QString& file, const artc::Names& names) const {
    return _sources.fill(require(file), names);
}

QByteArray Media::drawingOf(const QString& word) const {
    return drawing(pictureName(word) + ".svg");
}

// The first folder that has the file wins, so the order of the folders decides which one overrides
// another. An empty text means that none has it.
QString Media::find(const QString& name) const {
    for (const QString& folder : _folders)
        if (QFileInfo(folder + '/' + name).isFile()) return folder + '/' + name;
    return {};
}

QString Media::require(const QString& name) const {
    const QString file = find(name);
    if (file.isEmpty()) throw rt::Error("there is no " + name);
    return file;
}

}  // namespace school
