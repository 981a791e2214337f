/*
 * Turns a curriculum into a plan of output paths, each with the work that yields its content.
 * Courses, books and schools become pictures at every scale, packages and packs become one archive
 * per scale, and the catalogue becomes JSON. Drawings come from the Studio and its Media, are put
 * into a frame by framed and leave through addPicture; archives are gathered by membersOf and
 * leave through addZip. Media are fetched by folder, so the parts of one course or book share one
 * object and what it has noted.
 */
#include "schoolserver/content/Publisher.h"

#include "schoolserver/content/WordFilm.h"
#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFileInfo>

namespace school {

namespace {

constexpr int SCALES[] = {1, 2};

// Sizes in design units, that is pixels at scale 1.
const QSize courseCoverSize(140, 185);
const QSize unitCoverSize(280, 210);
const QSize bookCoverSize(233, 175);

// A framed book cover of 233 by 175 units thus comes to 932 by 700 pixels.
constexpr int COVER_IN_A_FILM = 4;
constexpr int LONGEST_SINGLE_LINE = 15;
/// More would reach what stands beside a school's sign in the lobby.
constexpr int LETTERS_A_SIGN = 30;

/// A long title is broken at the blank that lies nearest to its middle.
std::pair<QString, QString> inTwoLines(const QString& title) {
    // "The cat and the hat" has 19 letters, so the search starts at 9 and finds blanks at 7 and 11
    // in the same step; the left one wins and gives "The cat" and "and the hat". Since step stays
    // below middle, both places lie inside the title. A long title without a blank stays on one
    // line.
    const qsizetype middle = title.size() / 2;
    if (widthInLetters(title) > LONGEST_SINGLE_LINE)
        for (qsizetype step = 0; step < middle; ++step)
            for (const qsizetype at : {middle - step, middle + step})
                if (title[at] == ' ') return {title.left(at), title.mid(at + 1)};
    return {title, {}};
}

QString md5(const QByteArray& content) {
    return QCryptographicHash::hash(content, QCryptographicHash::Md5).toHex();
}

/// "dog.zip" lies in a package as "dog/1024x768/skeleton.zip", "sky.png.zip" as
/// "sky/1024x768/img.png".
QString memberName(const QString& name, int scale) {
    const QString folder = name.section('.', 0, 0) + '/' + scaleFolder(scale);
    // This must be asked before the plain ".zip", which such a name ends with too. Names without
    // ".zip" keep their place at every scale.
    if (name.endsWith(".png.zip")) return folder + "/img.png";
    return name.endsWith(".zip") ? folder + "/skeleton.zip" : name;
}

std::map<QString, artc::Work> membersOf(Media& media, const QStringList& names, int scale) {
    // The key is the place inside the archive, so of two names that lead to the same place the
    // later one wins.
    std::map<QString, artc::Work> members;
    for (const QString& name : names)
        members[memberName(name, scale)] = media.work(name, scale);
    return members;
}

/// The unit's own choice, else its first word that has a picture, else that of the course.
QString wordOnCover(const Course& course, const Unit& unit, const Media& media) {
    if (!unit.picture.isEmpty()) return unit.picture;
    for (const Package& package : unit.packages)
        for (const QString& file : package.files())
            if (const QString word = QFileInfo(file).baseName(); media.hasPicture(word))
                return word;
    return course.picture;
}

}  // namespace

void Publisher::publish(const Curriculum& curriculum) {
    publishFiles();
    for (const Course& course : curriculum.courses)
        artc::within(course.folder, [&] { publishCourse(course); });
    for (const Book& book : curriculum.books)
        artc::within(book.folder, [&] { publishBook(book); });
    publishSchools();
    publishCatalogue(curriculum);
}

void Publisher::publishFiles() {
    const QString folder = _studio.data() + "/files";
    _output.addFolder(folder);
    const QByteArray templates = artc::read(folder + "/global/v0/templates.txt");
    addJson("global/v0/md5.txt", rt::Value::object({{"templates.txt", md5(templates)}}));
}

void Publisher::publishCourse(const Course& course) {
    const Media& media = _studio.mediaOf(course.folder);
    const auto cover = [&](const QString& word, QSize size) {
        return framed("cover", size, media.drawingOf(word), {{"colour", course.color}});
    };
    const QString folder = "app/dorvi/course/" + QString::number(course.id);
    addPicture(folder, "cover", cover(course.picture, courseCoverSize));
    // The course at position 1 also lends its picture to its category.
    if (course.entry["position"].toInt() == 1)
        addPicture("app/dorvi/category/" + course.entry["category_id"].toText(), "cover",
                   cover(course.picture, courseCoverSize));
    for (const Unit& unit : course.units) {
        for (const Package& package : unit.packages)
            publishPackage(course, package);
        addPicture(folder, "unit_covers/" + QString::number(unit.id),
                   cover(wordOnCover(course, unit, media), unitCoverSize));
    }
    for (const Video& video : course.videos)
        publishVideo(course, video);
}

void Publisher::publishPackage(const Course& course, const Package& package) {
    const rt::Value about = rt::Value::object({{"id", package.id}, {"name", package.name}});
    for (const int scale : SCALES) {
        Members members = membersOf(_studio.mediaOf(course.folder), package.files(), scale);
        // Set after the media, so it replaces a member of the same name. Package 12 ends up in
        // "12_1x.zip" and "12_2x.zip".
        members["package.json"] = artc::finished(about.toJson());
        addZip(QString("resources/package-output/%1_%2x.zip").arg(package.id).arg(scale),
               package.id, members);
    }
}

void Publisher::publishVideo(const Course& course, const Video& video) {
    // Built even when the course brings its own mp4, because cover and icon are drawn from it. The
    // words of the video therefore need drawings in either case, while the film itself is planned
    // only when that mp4 is absent.
    const WordFilm film(_studio, course, video);
    const QString folder = "app/dorvi/course/" + QString::number(course.id) + "/mv";
    const QString own = course.folder + "/videos/" + video.key + ".mp4";
    _output.add(folder + "/" + video.key + ".mp4",
                QFile::exists(own) ? artc::finished(artc::read(own)) : film.work());
    addPicture(folder, video.key, film.cover());
    addPicture(folder + "/icon", video.key, film.icon());
}

void Publisher::publishBook(const Book& book) {
    Media& media = _studio.mediaOf(book.folder);
    const QByteArray cover = coverOf(book, media);
    addPicture("app/dorvi/library/" + QString::number(book.id), "cover", cover);
    publishStills(book, cover);
    for (const Pack& pack : book.packs)
        for (const int scale : SCALES) {
            Members members = membersOf(media, {pack.files.begin(), pack.files.end()}, scale);
            // The id is that of the pack but the name that of the book, so the packs of a book
            // differ here only in their id.
            members["package.json"] =
                artc::finished(rt::Value::object({{"id", pack.id}, {"name", book.name}}).toJson());
            addZip(QString("resources/library-package-output/%1_%2x.bin").arg(pack.id).arg(scale),
                   pack.id, members);
        }
}

QByteArray Publisher::coverOf(const Book& book, const Media& media) const {
    // A cover of its own is taken as it is, without frame or title.
    if (media.has("cover.svg")) return media.drawing("cover.svg");
    const auto [first, second] = inTwoLines(book.name);
    // The template gets the width of the wider line: "The cat" and "and the hat" give 7 and 11, so
    // length is 11 and lines is 2. The lines are escaped because they go into SVG, where a bare
    // "&" or "<" would break the markup.
    const int length = std::max(widthInLetters(first), widthInLetters(second));
    return framed("book-cover", bookCoverSize, media.drawingOf(book.picture),
                  {{"colour", book.color},
                   {"first", first.toHtmlEscaped()},
                   {"second", second.toHtmlEscaped()},
                   {"lines", second.isEmpty() ? "1" : "2"},
                   {"length", QString::number(length)}});
}

void Publisher::publishStills(const Book& book, const QByteArray& cover) {
    // Each page with works sets the cover again, and pages may share stills; the map keeps one
    // work per path, so that a path is added to the output once. A book without such pages gets no
    // stills, not even the cover.
    std::map<QString, artc::Work> stills;
    for (const QString& module : WORK_MODULES)
        for (const Page& page : book.pagesOf(module)) {
            stills[book.stillPath()] = artc::pictureWork(cover, COVER_IN_A_FILM);
            for (const QString& name : fromValue<std::vector<QString>>(page.data["stills"]))
                stills[book.stillPath(name)] = _studio.mediaOf(book.folder).work(name, 1);
        }
    for (const auto& [path, work] : stills)
        _output.add(path.mid(1), work);
}

void Publisher::publishSchools() {
    const rt::Value schools = readJson(_studio.data() + "/school.json")["schools"];
    for (const rt::Value& school : schools.items()) {
        const QString name = school["name"].text();
        // A name of 20 Chinese characters is 40 letters wide and gets 30 / 40 = 0.75; up to 30
        // letters it stays at 1. The length handed over below is the width before shrinking.
        const double shrink = shrinkFor(name, LETTERS_A_SIGN);
        addPicture("app/dorvi/third_party/" + school["ldname"].text(), "logo",
                   _studio.draw("logo", {{"name", name.toHtmlEscaped()},
                                         {"initial", name.left(1).toHtmlEscaped()},
                                         {"length", QString::number(widthInLetters(name))},
                                         {"shrink", QString::number(shrink)},
                                         {"colour", school["color"].text()}}));
    }
}

void Publisher::publishCatalogue(const Curriculum& curriculum) {
    rt::Value catalogue = rt::Value::object();
    rt::Value videos = rt::Value::object();
    for (const Course& course : curriculum.courses) {
        const QString id = QString::number(course.id);
        catalogue.set(id, course.entry);
        if (course.videos.empty()) continue;
        // These lists run in parallel: the same index in each means the same video, so every video
        // must append to all three.
        rt::Value keys = rt::Value::list(), names = rt::Value::list(), navi = rt::Value::list();
        for (const Video& video : course.videos) {
            keys.append(video.key);
            names.append(video.name);
            navi.append(video.naviKey);
        }
        videos.set(id, rt::Value::object({{"mv", keys},
                                          {"name", names},
                                          {"navi_key", navi},
                                          {"mode", course.videoMode},
                                          {"position", course.entry["category_position"]}}));
    }
    const QString folder = "app/dorvi/course/";
    addJson(folder + "vorizeviz_all_in_one.conf.json", catalogue);
    // The digest must match the file written above. Both use toJson() of the same value, so
    // nothing may be set in the catalogue between the two calls.
    addJson(folder + "vorizeviz_all_in_one.md5.json",
            rt::Value::object({{"courses", md5(catalogue.toJson())}}));
    addJson(folder + "vorizeviz.mv.conf", videos);
}

QByteArray Publisher::framed(const QString& frame, QSize size, const QByteArray& drawing,
                             artc::Names names) const {
    // The longer side lets the template fit drawings of any proportion: one of 300 by 200 gives
    // 300.
    const QSize own = artc::sizeOf(drawing);
    names.insert({{"width", QString::number(size.width())},
                  {"height", QString::number(size.height())},
                  {"picture", artc::shapesOf(drawing)},
                  {"pictureSide", QString::number(std::max(own.width(), own.height()))}});
    return _studio.draw(frame, names);
}

void Publisher::addPicture(const QString& folder, const QString& name, const QByteArray& drawing) {
    for (const int scale : SCALES) {
        // The name may hold a folder of its own, which then lies below the scale folder, as with
        // "unit_covers/12".
        const QString path = folder + "/" + scaleFolder(scale) + "/" + name + ".png";
        _output.add(path, blaming(path, artc::pictureWork(drawing, scale)));
    }
}

void Publisher::addJson(const QString& path, const rt::Value& content) {
    _output.add(path, artc::finished(content.toJson()));
}

void Publisher::addZip(const QString& path, int id, const Members& members) {
    // The key is derived from the name and key of each member, in the sorted order of the map, so
    // equal members give equal inputs whatever order they were added in. A change to a name or a
    // key changes the inputs.
    QByteArrayList inputs;
    for (const auto& [name, work] : members)
        inputs << name.toUtf8() << work.key;
    // The members are captured by value, because the caller's map is a local that ends with the
    // caller. Package 12 holds its files under "12/".
    _output.add(path, artc::derived(inputs, [id, members] {
                    artc::Members files;
                    for (const auto& [name, work] : members)
                        files.emplace_back(QString::number(id) + '/' + name, work.make());
                    return artc::zipped(files);
                }));
}

}  // namespace school
