/*
 * Gives the makers of lessons one shared set of templates, word meanings and Media per folder,
 * with helpers for text widths and member names.
 */
#include "schoolserver/content/Studio.h"

#include "runtime/base/Error.h"
#include "schoolserver/courses/Records.h"

#include <algorithm>

namespace school {

double shrinkFor(const QString& text, int mostLetters) {
    // A width of 40 with room for 30 gives 0.75; short texts stay at 1, and the lower bound of 1
    // keeps an empty text from dividing by zero.
    return std::min(1.0, double(mostLetters) / std::max(widthInLetters(text), 1));
}

int widthInLetters(const QString& text) {
    constexpr char16_t firstWide = 0x2E80;
    return int(text.size() + std::ranges::count_if(text, [](QChar character) {
                   return character.unicode() >= firstWide;
               }));
}

void checkNames(const rt::Value& object, const QStringList& known) {
    for (const QString& name : object.names())
        if (!known.contains(name))
            throw rt::Error('"' + name + "\" is none of " + known.join(", "));
}

Studio::Studio(const QString& art, const QString& data)
    : _art(art), _data(data), _sources(art), _meanings(readJson(data + "/words.json")) {}

Media& Studio::mediaOf(const QString& folder, Media::Naming naming) {
    // The lesson's own folder comes first, so its files win over those of the school and the app.
    // References into the map stay valid as it grows, so callers may keep them.
    return _media.try_emplace(folder, _sources, QStringList{folder, _data, _art}, naming)
        .first->second;
}

QByteArray Studio::draw(const QString& name, const artc::Names& names) const {
    return _sources.fill(_data + "/templates/" + name + ".svg", names);
}

QString Studio::meaningOf(const QString& word) const {
    if (!_meanings.has(word)) throw rt::Error("words.json does not know \"" + word + '"');
    return _meanings[word].text();
}

}  // namespace school
