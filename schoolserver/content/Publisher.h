#pragma once

#include "schoolserver/content/Studio.h"
#include "schoolserver/courses/Course.h"
#include "tools/artc/Output.h"

#include <QSize>

namespace school {

/// Plans the files that the content hosts offer, each in both scales where the app asks for two.
class Publisher {
public:
    Publisher(Studio& studio, artc::Output& output) : _studio(studio), _output(output) {}

    /// Throws Error when something is missing.
    void publish(const Curriculum& curriculum);

private:
    using Members = std::map<QString, artc::Work>;

    void publishFiles();
    void publishCourse(const Course& course);
    void publishPackage(const Course& course, const Package& package);
    void publishVideo(const Course& course, const Video& video);
    void publishBook(const Book& book);
    /// The pictures for the films of the pupils' works.
    void publishStills(const Book& book, const QByteArray& cover);
    void publishSchools();
    void publishCatalogue(const Curriculum& curriculum);

    QByteArray coverOf(const Book& book, const Media& media) const;
    /// A template of that size around the drawing of a word.
    QByteArray framed(const QString& frame, QSize size, const QByteArray& drawing,
                      artc::Names names) const;
    /// In both scales, as "<folder>/<scale folder>/<name>.png".
    void addPicture(const QString& folder, const QString& name, const QByteArray& drawing);
    void addJson(const QString& path, const rt::Value& content);
    /// The members lie in a folder that is named by the id.
    void addZip(const QString& path, int id, const Members& members);

    Studio& _studio;
    artc::Output& _output;
};

}  // namespace school
