/*
 * Finds the QFont for a text format. A font name goes through a table of other names to a face,
 * and a standard face steps in when that is not installed. Both the faces found and the finished
 * fonts are kept in one table for the whole program. Registering a name, directly or by loading a
 * font file, empties these results so that later calls see the change.
 */
#include "runtime/text/Fonts.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/text/TextFormat.h"

#include <QFontDatabase>
#include <QHash>

#include <map>
#include <tuple>

namespace rt::fonts {

namespace {

const Logger logger("fonts");

const QString standardFace = "Andika";  // made for people who learn to read
const QString chineseFace = "Noto Sans CJK SC";

/// Qt has FreeType draw the Chinese face bolder at small sizes, but not the others. FreeType reads
/// this once, before the first font.
void keepWeightsEven() {
    // A value already set from outside is left alone.
    const char* const variable = "FREETYPE_PROPERTIES";
    if (qEnvironmentVariableIsEmpty(variable))
        qputenv(variable, "cff:darkening-parameters=500,0,1000,0,1500,0,2000,0");
}

struct Table {
    Table() { keepWeightsEven(); }

    // The keys must be in lower case, because lookups convert the name first; "SimHei" is found as
    // "simhei". registerName adds to these entries or replaces them.
    QHash<QString, QString> faces = {
        {u"黑体"_qs, chineseFace},
        {"heiti sc", chineseFace},
        {"heiti tc", chineseFace},
        {"stheiti", chineseFace},
        {"simhei", chineseFace},
        {"pingfang sc", chineseFace},
        {"microsoft yahei", chineseFace},
        {u"微软雅黑"_qs, chineseFace},
        {"droid sans fallback", chineseFace},
        {"arial", standardFace},
        {"verdana", standardFace},
        {"courier new", standardFace},
        {"courier bold", standardFace},
        {"_sans", standardFace},
        {"_serif", standardFace},
        {"_typewriter", standardFace},
        {"quicksand", "Quicksand"},
    };
    /// Faces that names led to, the replacements of missing ones included.
    QHash<QString, QString> resolved;

    using Look = std::tuple<QString, int, bool, bool, bool, bool, double>;
    // Must keep the order of values in fontFor and of names in makeFont. Four bools stand side by
    // side, so the compiler would not notice two of them swapped.
    std::map<Look, QFont> fonts;

    // Both go together: a finished font holds the face that was resolved for it, so clearing the
    // faces alone would keep old fonts in use.
    void forgetResults() {
        resolved.clear();
        fonts.clear();
    }
};

Table& table() {
    static Table instance;
    return instance;
}

// A name that is not in the table is tried as a face itself.
QString resolve(const QString& name) {
    if (name.isEmpty()) return standardFace;
    const QString face = table().faces.value(name.toLower(), name);
    if (QFontDatabase::hasFamily(face)) return face;
    logger.warn("there is no font \"{0}\"; \"{1}\" takes its place", {name, standardFace});
    return standardFace;
}

// Keeps the answer under the name as it was written. A missing font is therefore reported once for
// each spelling, until the results are forgotten, and not for each new size or style.
QString faceFor(const QString& name) {
    const auto known = table().resolved.constFind(name);
    if (known != table().resolved.constEnd()) return *known;
    return *table().resolved.insert(name, resolve(name));
}

QFont makeFont(const Table::Look& look) {
    const auto& [name, size, bold, italic, underline, kerning, letterSpacing] = look;
    QFont font;
    // The second family supplies characters that the first one lacks.
    font.setFamilies({faceFor(name), chineseFace});
    font.setPixelSize(size);
    font.setBold(bold);
    font.setItalic(italic);
    font.setUnderline(underline);
    font.setKerning(kerning);
    // Any spacing of its own keeps a face from joining letters ("fi"), which are read, coloured and
    // touched one by one.
    if (letterSpacing != 0)
        font.setLetterSpacing(QFont::AbsoluteSpacing, letterSpacing);
    else
        font.setLetterSpacing(QFont::PercentageSpacing, 100);
    // Even widths at every size, and pictures that any colour may lie below.
    font.setHintingPreference(QFont::PreferVerticalHinting);
    font.setStyleStrategy(
        QFont::StyleStrategy(QFont::PreferAntialias | QFont::NoSubpixelAntialias));
    return font;
}

}  // namespace

void load(const QString& name, const QByteArray& file) {
    // Qt gives the id -1 for data it cannot read, and that id has no families, so one check covers
    // both steps.
    const QStringList faces =
        QFontDatabase::applicationFontFamilies(QFontDatabase::addApplicationFontFromData(file));
    if (faces.isEmpty()) throw Error("no font that can be read: " + name);
    // Only the first family in the file is tied to the name. Others can still be reached by their
    // own names.
    registerName(name, faces.front());
}

void registerName(const QString& name, const QString& face) {
    // The face is not checked here but when a font first needs it.
    table().faces.insert(name.toLower(), face);
    table().forgetResults();
}

bool isRegistered(const QString& name) {
    // Looks at the table alone: an installed face without an entry gives false, and an entry whose
    // face is missing gives true.
    return table().faces.contains(name.toLower());
}

QFont fontFor(const TextFormat& format) {
    // Unset values get their defaults here, so a format that leaves the size out shares its font
    // with one that says 12. Sizes are rounded, so 11.6 and 12.4 share too, and kept at 1 or more,
    // because Qt refuses a pixel size of 0.
    const Table::Look look(format.font.value_or(QString()),
                           std::max(1, qRound(format.size.value_or(12))),
                           format.bold.value_or(false), format.italic.value_or(false),
                           format.underline.value_or(false), format.kerning.value_or(true),
                           format.letterSpacing.value_or(0));
    auto& fonts = table().fonts;
    const auto known = fonts.find(look);
    if (known != fonts.end()) return known->second;
    constexpr size_t limit = 1000;
    // A full cache is emptied as a whole. Callers hold copies, so their fonts are not affected.
    if (fonts.size() >= limit) fonts.clear();
    return fonts.emplace(look, makeFont(look)).first->second;
}

}  // namespace rt::fonts
