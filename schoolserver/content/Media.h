#pragma once

#include "runtime/base/Value.h"
#include "tools/artc/Skeleton.h"
#include "tools/artc/Speech.h"

#include <map>

namespace school {

/// The pictures and sounds of one course or book, by the names under which the players know them.
/// Everything throws rt::Error for what is not there.
class Media {
public:
    /// The scene engine forgets the folders of a name, so "pictures/cat.zip" of a book is
    /// "pictures-cat.zip".
    enum class Naming { Paths, Flat };

    /// Files are looked for in the folders in their order.
    Media(const artc::Template& sources, QStringList folders, Naming naming);

    /// A copy in which "@picture cat", "@say Hello", "@phonemes sh" and "@file sounds/bell.mp3"
    /// have become names, and "@words Hello" the times of the words; the README tells the
    /// other requests. Each list "preload" gains the names inside its object.
    rt::Value resolve(const rt::Value& source);

    /// What a package of that scale holds for the name.
    artc::Work work(const QString& name, int scale);

    bool has(const QString& file) const { return !find(file).isEmpty(); }
    bool hasPicture(const QString& word) const;
    /// The finished SVG of a file, and of a word.
    QByteArray drawing(const QString& file, const artc::Names& names = {}) const;
    QByteArray drawingOf(const QString& word) const;

private:
    /// A source, and the names that its template is given.
    struct Origin {
        QString file;
        artc::Names names;
        bool operator==(const Origin&) const = default;
    };

    rt::Value resolve(const rt::Value& source, QStringList& used);
    rt::Value resolveObject(const rt::Value& source, QStringList& used);
    QString nameFor(const QString& request);
    QString nameOfFilled(const rt::Value& request);
    QString nameOfFilm(const rt::Value& request);
    /// Notes where the name comes from, and answers it as the player will know it.
    QString publish(QString name, const Origin& origin);
    rt::Value timesOf(const artc::Utterance& utterance) const;
    QString recordingOf(const artc::Utterance& utterance) const;
    artc::Work make(const Origin& origin, int scale) const;
    artc::Skeleton skeleton(const QString& name, const artc::Names& names) const;
    /// Empty when no folder has it.
    QString find(const QString& name) const;
    QString require(const QString& name) const;

    const artc::Template& _sources;
    QStringList _folders;
    Naming _naming;
    std::map<QString, Origin> _origins;
    std::map<QString, artc::Work> _films;
    std::map<QString, artc::Utterance> _utterances;
    std::map<std::pair<QString, int>, artc::Work> _works;
};

/// The folder for the pictures of a scale, inside packages and on the content hosts.
QString scaleFolder(int scale);

}  // namespace school
