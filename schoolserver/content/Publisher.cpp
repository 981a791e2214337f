#include "schoolserver/content/Publisher.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "schoolserver/content/Drawing.h"

#include <QBuffer>
#include <QCryptographicHash>
#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>
#include <QProcess>
#include <QTemporaryDir>
#include <quazip/quazip.h>
#include <quazip/quazipfile.h>

namespace school {

namespace {

const char* const scaleFolders[] = {"", "1024x768", "2048x1536"};

// Sizes in design units, that is pixels at scale 1.
const QSize courseCoverSize(140, 185);
const QSize unitCoverSize(280, 210);
const QSize videoCoverSize(320, 240);
const QSize videoIconSize(160, 120);
const QSize bookCoverSize(233, 175);
const QSize logoSize(200, 56);
const QSize videoSize(640, 480);
const int secondsPerPage = 2;

QByteArray contentOf(const QString& path) {
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) throw rt::Error("cannot read " + path);
    return file.readAll();
}

QByteArray png(const QImage& image) {
    QBuffer buffer;
    buffer.open(QIODevice::WriteOnly);
    image.save(&buffer, "PNG");
    return buffer.data();
}

QString md5(const QByteArray& content) {
    return QCryptographicHash::hash(content, QCryptographicHash::Md5).toHex();
}

QStringList filesBelow(const QString& folder) {
    QStringList files;
    QDirIterator all(folder, QDir::Files, QDirIterator::Subdirectories);
    while (all.hasNext())
        files += QDir(folder).relativeFilePath(all.next());
    files.sort();
    return files;
}

/// An animation "dog.zip" lies in the package as "dog/1024x768/skeleton.zip".
QString fileOfScale(const QString& name, int scale) {
    if (!name.endsWith(".zip")) return name;
    return name.chopped(4) + "/" + scaleFolders[scale] + "/skeleton.zip";
}

void run(const QString& program, const QStringList& arguments) {
    QProcess process;
    process.start(program, arguments);
    const bool isDone = process.waitForFinished(60000) && process.exitCode() == 0;
    if (!isDone) throw rt::Error(program + " failed: " + process.readAllStandardError().right(500));
}

}  // namespace

Publisher::Publisher(QString data, QString output)
    : _data(std::move(data)), _output(std::move(output)), _curriculum(Curriculum::load(_data)) {}

void Publisher::publish() {
    copyFiles();
    for (const Course& course : _curriculum.courses)
        publishCourse(course);
    for (const Book& book : _curriculum.books)
        publishBook(book);
    publishSchools();
    publishCatalogue();
}

void Publisher::copyFiles() {
    const QString folder = _data + "/files";
    for (const QString& name : filesBelow(folder))
        write(name, contentOf(folder + "/" + name));
    writeJson("global/v0/md5.txt",
              rt::Value::object(
                  {{"templates.txt", md5(contentOf(folder + "/global/v0/templates.txt"))}}));
}

void Publisher::publishCourse(const Course& course) {
    const QString folder = "app/dorvi/course/" + QString::number(course.id);
    const auto cover = [&](const QString& word) {
        return [this, word, color = QColor(course.color)](QSize size) {
            return drawCover(pictureOf(word), color, size);
        };
    };
    publishPicture(folder, "cover", courseCoverSize, cover(course.picture));
    publishPicture("app/dorvi/category/" + course.entry["category_id"].toText(), "cover",
                   courseCoverSize, cover(course.picture));
    for (const Unit& unit : course.units) {
        for (const Package& package : unit.packages)
            publishPackage(course, package);
        publishPicture(folder, "unit_covers/" + QString::number(unit.id), unitCoverSize,
                       cover(wordOnCover(course, unit)));
    }
    for (const Video& video : course.videos)
        publishVideo(course, video);
}

QString Publisher::wordOnCover(const Course& course, const Unit& unit) const {
    for (const Package& package : unit.packages)
        for (const QString& file : package.files()) {
            const QString word = QFileInfo(file).baseName();
            if (QFile::exists(pictureOf(word))) return word;
        }
    return course.picture;
}

void Publisher::publishPackage(const Course& course, const Package& package) {
    const QString id = QString::number(package.id);
    const rt::Value about = rt::Value::object({{"id", package.id}, {"name", package.name}});
    for (int scale : {1, 2}) {
        Members members{{id + "/package.json", about.toJson()}};
        for (const QString& name : package.files()) {
            const QString file = fileOfScale(name, scale);
            members.emplace_back(id + "/" + file, fileOf(course.folder, file, scale));
        }
        writeZip(QString("resources/package-output/%1_%2x.zip").arg(id).arg(scale), members);
    }
}

void Publisher::publishVideo(const Course& course, const Video& video) {
    const QString folder = "app/dorvi/course/" + QString::number(course.id) + "/mv";
    const QString film = folder + "/" + video.key + ".mp4";
    const QString own = course.folder + "/videos/" + video.key + ".mp4";
    if (QFile::exists(own)) {
        write(film, contentOf(own));
    } else {
        std::vector<QImage> pages;
        for (const QString& word : video.words)
            pages.push_back(drawWordPage(pictureOf(word), word, videoSize));
        publishFilm(film, pages);
    }

    const QString word = video.words.empty() ? course.picture : video.words.front();
    const auto draw = [&](QSize size) { return drawWordPage(pictureOf(word), video.name, size); };
    publishPicture(folder, video.key, videoCoverSize, draw);
    publishPicture(folder + "/icon", video.key, videoIconSize, draw);
}

void Publisher::publishFilm(const QString& path, const std::vector<QImage>& pages) {
    const QTemporaryDir folder;
    int number = 0;
    for (const QImage& page : pages)
        page.save(folder.filePath(QString::number(++number) + ".png"));
    const QString film = folder.filePath("film.mp4");
    run("ffmpeg", {"-v", "error", "-framerate", "1/" + QString::number(secondsPerPage), "-i",
                   folder.filePath("%d.png"), "-r", "12", "-c:v", "libx264", "-pix_fmt", "yuv420p",
                   "-movflags", "+faststart", "-fflags", "+bitexact", film});
    write(path, contentOf(film));
}

void Publisher::publishBook(const Book& book) {
    const QString id = QString::number(book.id);
    publishPicture("app/dorvi/library/" + id, "cover", bookCoverSize, [&](QSize size) {
        return drawCover(pictureOf(book.picture), QColor(book.color), size);
    });
    const QString folder = book.folder + "/package";
    std::vector<QImage> pages;
    for (const QString& file : filesBelow(folder))
        if (file.endsWith(".svg")) pages.push_back(drawPicture(folder + "/" + file, 1));
    publishFilm("ugcasset/books/" + id + ".mp4", pages);
    for (int scale : {1, 2}) {
        Members members;
        for (QString file : filesBelow(folder)) {
            if (file.endsWith(".svg")) file.replace(file.size() - 4, 4, ".png");
            members.emplace_back(id + "/" + file, fileOf(folder, file, scale));
        }
        writeZip(QString("resources/library-package-output/%1_%2x.bin").arg(id).arg(scale),
                 members);
    }
}

void Publisher::publishSchools() {
    const rt::Value people = readJson(_data + "/school.json");
    for (const rt::Value& school : people["schools"].items())
        publishPicture(
            "app/dorvi/third_party/" + school["ldname"].text(), "logo", logoSize, [&](QSize size) {
                return drawLogo(school["name"].text(), QColor(school["color"].text()), size);
            });
}

void Publisher::publishCatalogue() {
    rt::Value catalogue = rt::Value::object();
    rt::Value videos = rt::Value::object();
    for (const Course& course : _curriculum.courses) {
        const QString id = QString::number(course.id);
        catalogue.set(id, course.entry);
        if (course.videos.empty()) continue;
        rt::Value keys = rt::Value::list(), names = rt::Value::list(), navi = rt::Value::list();
        for (const Video& video : course.videos) {
            keys.append(video.key);
            names.append(video.name);
            navi.append(video.naviKey);
        }
        videos.set(id, rt::Value::object({{"mv", keys},
                                          {"name", names},
                                          {"navi_key", navi},
                                          {"mode", 1},
                                          {"position", course.entry["category_position"]}}));
    }
    const QString folder = "app/dorvi/course/";
    writeJson(folder + "vorizeviz_all_in_one.conf.json", catalogue);
    writeJson(folder + "vorizeviz_all_in_one.md5.json",
              rt::Value::object({{"courses", md5(catalogue.toJson())}}));
    writeJson(folder + "vorizeviz.mv.conf", videos);
}

void Publisher::publishPicture(const QString& folder, const QString& name, QSize size,
                               const std::function<QImage(QSize)>& draw) {
    for (int scale : {1, 2})
        write(folder + "/" + scaleFolders[scale] + "/" + name + ".png", png(draw(size * scale)));
}

QByteArray Publisher::fileOf(const QString& folder, const QString& name, int scale) const {
    const QString drawing = name.endsWith(".png") ? name.chopped(4) + ".svg" : QString();
    for (const QString& place : {folder, _data}) {
        if (QFile::exists(place + "/" + name)) return contentOf(place + "/" + name);
        if (!drawing.isEmpty() && QFile::exists(place + "/" + drawing))
            return png(drawPicture(place + "/" + drawing, scale));
    }
    throw rt::Error("there is no file " + name + " for " + folder);
}

QString Publisher::pictureOf(const QString& word) const {
    return _data + "/pictures/" + word + ".svg";
}

void Publisher::write(const QString& path, const QByteArray& content) {
    if (!rt::writeFile(_output + "/" + path, content)) throw rt::Error("cannot write " + path);
}

void Publisher::writeJson(const QString& path, const rt::Value& content) {
    write(path, content.toJson());
}

void Publisher::writeZip(const QString& path, const Members& members) {
    QBuffer buffer;
    QuaZip zip(&buffer);
    zip.open(QuaZip::mdCreate);
    for (const auto& [name, content] : members) {
        QuaZipNewInfo info(name);
        // The same content must give the same file, or every build would be an update for the app.
        info.dateTime = QDateTime(QDate(2015, 9, 1), QTime(8, 0));
        QuaZipFile file(&zip);
        file.open(QIODevice::WriteOnly, info);
        file.write(content);
    }
    zip.close();
    if (zip.getZipError() != 0) throw rt::Error("cannot pack " + path);
    write(path, buffer.data());
}

}  // namespace school
