#include "schoolserver/content/Media.h"

#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"
#include "tools/artc/Sound.h"

#include <QCryptographicHash>
#include <QFileInfo>
#include <QRegularExpression>

namespace school {

namespace {

constexpr int LONGEST_NAME = 60;

QString pictureName(QString word) {
    return "pictures/" + word.replace(' ', '-');
}

/// "voices/what-s-this" or "voices/man/what-s-this".
QString stemOf(const artc::Utterance& utterance) {
    static const QRegularExpression between("[^a-z0-9]+");
    QStringList path{utterance.isPhonemes ? "phonemes" : "voices", utterance.voice};
    path +=
        utterance.text.toLower().split(between, Qt::SkipEmptyParts).join('-').left(LONGEST_NAME);
    path.removeAll(QString());
    return path.join('/');
}

/// Texts that differ only in their punctuation or at their end sound differently too.
QString soundName(const artc::Utterance& utterance) {
    const QString stem = stemOf(utterance);
    if (stem.endsWith('/' + utterance.text)) return stem + ".mp3";
    const auto hash = QCryptographicHash::hash(utterance.text.toUtf8(), QCryptographicHash::Md5);
    return stem + '-' + hash.toHex().left(6) + ".mp3";
}

double secondsOf(const QString& file) {
    const auto measure = [file] {
        return artc::runProgram(
            "ffprobe", {"-v", "error", "-show_entries", "format=duration", "-of", "csv=p=0", file});
    };
    const artc::Work length = cached(artc::Craft::Sounds, {"length", artc::read(file)}, measure);
    return length.make().trimmed().toDouble();
}

}  // namespace

QString scaleFolder(int scale) {
    return scale == 2 ? "2048x1536" : "1024x768";
}

Media::Media(const artc::Template& sources, QStringList folders)
    : _sources(sources), _folders(std::move(folders)) {}

rt::Value Media::resolve(const rt::Value& source) {
    QStringList used;
    return resolve(source, used);
}

rt::Value Media::resolve(const rt::Value& source, QStringList& used) {
    if (source.isObject()) return resolveObject(source, used);
    if (source.isList()) {
        rt::Value list = rt::Value::list();
        for (const rt::Value& item : source.items())
            list.append(resolve(item, used));
        return list;
    }
    if (!source.text().startsWith('@')) return source;
    const QString request = source.text().mid(1);
    if (request.startsWith("words"))
        if (const auto utterance = artc::Utterance::of("say" + request.mid(strlen("words"))))
            return timesOf(*utterance);
    used += nameFor(request);
    return used.last();
}

rt::Value Media::resolveObject(const rt::Value& source, QStringList& used) {
    QStringList own;
    const bool hasPreload = source.has("preload");
    rt::Value object = rt::Value::object();
    for (const auto& [key, member] : source.members())
        object.set(key, resolve(member, hasPreload ? own : used));
    if (!hasPreload) return object;

    const rt::Value listed = object["preload"];
    for (const rt::Value& name : listed.items())
        own += name.text();
    own.removeDuplicates();
    for (const QString& name : own)
        work(name, 1);
    object.set("preload", own);
    return object;
}

QString Media::nameFor(const QString& request) {
    const QString kind = request.section(' ', 0, 0);
    if (kind == "picture") return pictureName(request.section(' ', 1)) + ".zip";
    if (kind == "file") return request.section(' ', 1);
    const auto utterance = artc::Utterance::of(request);
    if (!utterance) throw rt::Error("\"@" + request + "\" asks for nothing that can be made");
    utterance->check();
    _utterances.try_emplace(soundName(*utterance), *utterance);
    return soundName(*utterance);
}

rt::Value Media::timesOf(const artc::Utterance& utterance) const {
    // A recording is taken to keep the proportions of the voice that it replaces.
    const QString recording = recordingOf(utterance);
    const double stretch =
        recording.isEmpty() ? 1 : secondsOf(recording) / utterance.spoken().seconds();
    const auto seconds = [stretch](double time) { return qRound(time * stretch * 1000) / 1000.0; };
    rt::Value times = rt::Value::list();
    for (const voice::TimedWord& word : utterance.words())
        times.append(rt::Value::object({{"word", word.word.toUpper()},
                                        {"start", seconds(word.start)},
                                        {"end", seconds(word.end)}}));
    return times;
}

QString Media::recordingOf(const artc::Utterance& utterance) const {
    return find(stemOf(utterance) + ".mp3");
}

artc::Work Media::work(const QString& name, int scale) {
    const std::pair key(name, scale);
    const auto found = _works.find(key);
    if (found != _works.end()) return found->second;
    return _works[key] = blaming(name, make(name, scale));
}

artc::Work Media::make(const QString& name, int scale) const {
    if (const auto spoken = _utterances.find(name); spoken != _utterances.end()) {
        const QString recording = recordingOf(spoken->second);
        return recording.isEmpty() ? spoken->second.mp3() : artc::finished(artc::read(recording));
    }
    if (const QString file = find(name); !file.isEmpty()) return artc::finished(artc::read(file));

    const QString stem = name.section('.', 0, 0);
    const QString kind = name.section('.', 1);
    if (kind == "png" || kind == "png.zip") return artc::pictureWork(drawing(stem + ".svg"), scale);
    if (kind == "mp3")
        return artc::recipeWork(_sources.fill(require(stem + ".recipe")),
                                artc::read(require("sound/instruments.txt")));
    if (kind == "zip") return skeletonWork(skeleton(stem), scale);
    throw rt::Error("there is no " + name);
}

artc::Skeleton Media::skeleton(const QString& name) const {
    if (const QString own = find(name + "/skeleton.xml"); !own.isEmpty())
        return artc::Skeleton::ofFolder(_sources, QFileInfo(own).path());
    const QByteArray picture = drawing(name + ".svg");
    const QSize size = artc::within(name, [&] { return artc::sizeOf(picture); });
    const artc::Names names{{"width", QString::number(size.width())},
                            {"height", QString::number(size.height())}};
    return {_sources.fill(require("templates/picture.xml"), names), {{"picture", picture}}, {}};
}

bool Media::hasPicture(const QString& word) const {
    return !find(pictureName(word) + ".svg").isEmpty();
}

QByteArray Media::drawing(const QString& file) const {
    return _sources.fill(require(file));
}

QByteArray Media::drawingOf(const QString& word) const {
    return drawing(pictureName(word) + ".svg");
}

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
