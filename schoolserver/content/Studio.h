#pragma once

#include "schoolserver/content/Media.h"

#include <map>

namespace school {

/// How much smaller a line is drawn that must not get wider than so many letters.
double shrinkFor(const QString& text, int mostLetters);
/// Chinese characters are twice as wide.
int widthInLetters(const QString& text);

/// Throws rt::Error for a member that is none of these, such as a misspelt one.
void checkNames(const rt::Value& object, const QStringList& known);

/// What lessons are made with: the school's data folder and the app's art.
class Studio {
public:
    Studio(const QString& art, const QString& data);

    const QString& data() const { return _data; }

    /// The media of the course or the book in that folder; the first call settles their naming.
    Media& mediaOf(const QString& folder, Media::Naming naming = Media::Naming::Paths);

    /// The drawing "templates/<name>.svg" with these names filled in.
    QByteArray draw(const QString& name, const artc::Names& names) const;

    /// The Chinese of a word. Throws rt::Error when "words.json" lacks it.
    QString meaningOf(const QString& word) const;

private:
    QString _art;
    QString _data;
    artc::Template _sources;
    rt::Value _meanings;
    std::map<QString, Media> _media;
};

}  // namespace school
