/*
 * Turns the short source of a book into its full record: one course unit with numbered pages, and
 * packs that list the files to preload. The writer checks the source, then expands entry after
 * entry into pages, which gather in one shared list with their file references resolved. The
 * checks across pages, the courseware and the packs all work on that list, so they have to come
 * after the last entry.
 */
#include "schoolserver/content/Books.h"

#include "schoolserver/content/ExerciseRecord.h"
#include "schoolserver/content/Form.h"
#include "schoolserver/content/PageChecks.h"
#include "schoolserver/courses/Course.h"
#include "tools/artc/Files.h"

namespace school {

namespace {

using rt::Value;

// The order matters: a book without a "color" gets the one at its id modulo 6, so id 8 has 8 % 6 =
// 2, "sun". Moving or adding a name recolours such books.
const QStringList colours{"sky", "leaf", "sun", "coral", "plum", "mint"};
const QStringList keysOfABook{"id",    "folder",     "name",  "picture",
                              "color", "background", "pages", "packs"};
/// What any page may have beside the keys of its form.
const QStringList keysOfAPage{"title", "background", "options", "stills", "preload"};

/// More would reach the page's buttons.
constexpr int LETTERS_A_TITLE = 38;

class BookWriter {
public:
    BookWriter(const Value& source, Studio& studio)
        : _source(source),
          _studio(studio),
          _media(studio.mediaOf(source["folder"].text(), Media::Naming::Flat)),
          _id(source["id"].toInt()),
          _colour(source["color"].text(colours[_id % colours.size()])) {}

    Value write() {
        check();
        const Value entries = _source["pages"];
        for (int i = 0; i < entries.size(); ++i)
            artc::within(QString("page %1 (%2)").arg(i + 1).arg(entries.at(i)["module"].text()),
                         [&] { writeEntry(entries.at(i)); });
        checkWays(_pages);
        // Resolved once and handed to both, so that the courseware and the first pack name the
        // same file.
        const Value common = _media.resolve(background(_source["background"].text("plain")));
        Value book = _source.clone();
        book.remove("pages");
        book.set("color", _colour);
        book.set("courseware", courseware(common));
        book.set("packs", packs(common));
        return book;
    }

private:
    void check() const {
        checkNames(_source, keysOfABook);
        if (!_source.has("name") || !_source.has("picture") || _source["pages"].size() == 0)
            throw rt::Error("a book needs a \"name\", a \"picture\" and \"pages\"");
        if (!colours.contains(_colour))
            throw rt::Error("its \"color\" is none of " + colours.join(", "));
    }

    // One entry can become several pages, so the page number in an error message counts entries of
    // the source, not pages of the book.
    void writeEntry(const Value& entry) {
        Value form = entry.clone();
        if (Form::isBare(form, keysOfAPage)) form.set("question", "");
        for (const Value& general : Form::expand(form, _studio, keysOfAPage))
            writePage(general, entry);
    }

    void writePage(const Value& general, const Value& entry) {
        if (_pages.size() + 1 >= IDS_OF_AN_OWNER) throw rt::Error("a book has 99 pages at most");
        // With 100 ids to an owner, as the limit of 99 pages implies, book 7 has the pages 701 to
        // 799.
        const int id = _id * IDS_OF_AN_OWNER + _pages.size() + 1;
        Value page = exerciseRecord(general, _id, id);
        page.remove("package_id");
        page.set("code", id);
        checkPage(page);
        // The keys of the entry are set after checkPage, which therefore does not see them, and
        // replace what the record holds under the same names.
        if (entry.has("preload")) page.set("preload", entry["preload"]);
        if (entry.has("title")) page.set("title_image", title(entry["title"].text()));
        if (entry.has("background"))
            page.set("exercise_bg", background(entry["background"].text()));
        if (entry.has("options"))
            page.set("explain", Value::object({{"text", QString(entry["options"].toJson())}}));
        // The stills stay at the school, so they must not get into the page's "preload".
        const Value stills = entry.has("stills") ? entry["stills"] : page["stills"];
        // Taken out before the page is resolved and put back resolved on their own. Stills of the
        // entry win over those of its form, and anything but a list is dropped.
        page.remove("stills");
        page = _media.resolve(page);
        if (stills.isList()) page.set("stills", _media.resolve(stills));
        _pages.append(page);
    }

    Value title(const QString& text) const {
        return Value::object({{"@file", "templates/title.zip"},
                              {"text", text},
                              {"length", widthInLetters(text)},
                              {"shrink", shrinkFor(text, LETTERS_A_TITLE)},
                              {"colour", _colour}});
    }

    Value background(const QString& name) const {
        return Value::object({{"@file", "backgrounds/" + name + ".png.zip"}, {"colour", _colour}});
    }

    Value courseware(const Value& commonBackground) const {
        const Value unit = Value::object({{"class_id", _id},
                                          {"class_name", _source["name"]},
                                          {"common_bg", commonBackground},
                                          {"pages", _pages}});
        return Value::object({{"data", Value::object({{"classes", Value::list({unit})}})}});
    }

    // The first pack bears the book's own id and holds the common background and the preloads of
    // the resolved pages, each file once even if pages share it. Further packs are numbered by how
    // many there are already: for book 7 the first of them gets 701, the next 702.
    Value packs(const Value& commonBackground) {
        QStringList files{commonBackground.text()};
        for (const Value& page : _pages.items())
            for (int i = 0; i < page["preload"].size(); ++i)
                files += page["preload"].at(i).text();
        files.removeDuplicates();
        Value packs = Value::list({Value::object({{"id", _id}, {"preload", files}})});
        const Value further = _source["packs"];
        for (const Value& names : further.items())
            packs.append(_media.resolve(
                Value::object({{"id", _id * IDS_OF_AN_OWNER + packs.size()}, {"preload", names}})));
        return packs;
    }

    Value _source;
    Studio& _studio;
    Media& _media;
    // Has to stay before _colour, whose default is computed from it: members are initialised in
    // the order of their declaration.
    int _id;
    QString _colour;
    Value _pages = Value::list();
};

}  // namespace

Value writeBook(const Value& source, Studio& studio) {
    return BookWriter(source, studio).write();
}

}  // namespace school
