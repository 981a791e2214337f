#pragma once

#include "schoolserver/courses/Course.h"

#include <QColor>
#include <QImage>

#include <functional>
#include <utility>

namespace school {

/// Writes the files that the content hosts offer, each in both scales where the app asks for two.
class Publisher {
public:
    Publisher(QString data, QString output);

    /// Throws Error when something is missing or cannot be written.
    void publish();

private:
    using Members = std::vector<std::pair<QString, QByteArray>>;

    void copyFiles();
    void publishCourse(const Course& course);
    void publishPackage(const Course& course, const Package& package);
    void publishVideo(const Course& course, const Video& video);
    void publishBook(const Book& book);
    /// A silent film that shows the pages one after another.
    void publishFilm(const QString& path, const std::vector<QImage>& pages);
    void publishSchools();
    void publishCatalogue();

    /// Draws the picture in both scales below "<folder>/<scale folder>/<name>.png".
    void publishPicture(const QString& folder, const QString& name, QSize size,
                        const std::function<QImage(QSize)>& draw);
    /// The content of a file that a package names, from the folder of its course or book, or from
    /// the folder that all share. Pictures are drawn from SVG files.
    QByteArray fileOf(const QString& folder, const QString& name, int scale) const;
    QString pictureOf(const QString& word) const;
    /// The first word of the unit that has a picture, else that of the course.
    QString wordOnCover(const Course& course, const Unit& unit) const;
    void write(const QString& path, const QByteArray& content);
    void writeJson(const QString& path, const rt::Value& content);
    void writeZip(const QString& path, const Members& members);

    QString _data;
    QString _output;
    Curriculum _curriculum;
};

}  // namespace school
