/*
 * Turns the courseware's JSON into the tree of records, from the root through course, units and
 * pages down to questions and their components. Each parser fills its own record and calls the
 * parsers of the level below, while childrenIn gives the children their index and owner. Missing
 * optional fields become empty values, but a structure of the wrong kind throws and ends the whole
 * parse. The specialisations stand with the inner records first, because each must be declared
 * before the use that would otherwise instantiate the general template.
 */
#include "orvel/data/exercise/Parsers.h"

#include "orvel/utils/PathUtil.h"
#include "orvel/utils/StringUtil.h"
#include "runtime/base/Error.h"
#include "runtime/base/LeadingNumber.h"

#include <cmath>

namespace orvel {

using rt::Value;

// Asks isNone first, so that a missing text stays a null QString and callers can tell it from a
// text that is there.
QString textOf(const Value& value) {
    return value.isNone() ? QString() : value.toText();
}

namespace {

// The page with this module becomes UnitVO::navigation and not an exercise; see UnitParser.
const QString navigationModule = "KJ_Q_NAV";

[[noreturn]] void refuse(const QString& what) {
    throw rt::Error("malformed courseware: " + what);
}

// For objects that must be there: a missing key is refused just like a value of another kind.
Value objectIn(const Value& json, const QString& key) {
    if (!json[key].isObject()) refuse('"' + key + "\" is no object");
    return json[key];
}

// An absent or null list is let through, and callers count on it giving no items. Only a value
// that is present and no list throws.
std::vector<Value> listIn(const Value& json, const QString& key) {
    const Value list = json[key];
    if (!list.isNone() && !list.isList()) refuse('"' + key + "\" is no list");
    return list.items();
}

// Checks the whole list before a single entry is parsed, so the parsers below can take for granted
// that they get an object.
std::vector<Value> objectsIn(const Value& json, const QString& key) {
    const std::vector<Value> objects = listIn(json, key);
    if (!std::ranges::all_of(objects, &Value::isObject))
        refuse('"' + key + "\" holds what is no object");
    return objects;
}

// Tells a missing number from a null one: without "score" a page gets NaN, which means unscored,
// but with "score": null it gets 0.
double realOf(const Value& value) {
    if (value.isUndefined()) return qQNaN();
    return value.isNone() ? 0 : value.toNumber(qQNaN());
}

quint32 colorOf(const Value& value) {
    return StringUtil::hexStrColorToColor(textOf(value));
}

QString baseNameOf(const Value& value) {
    return PathUtil::baseName(textOf(value));
}

// A null entry adds a null string and is not skipped, so the places in the list stay those of the
// courseware.
QStringList textsIn(const Value& json, const QString& key) {
    QStringList texts;
    for (const Value& item : listIn(json, key))
        texts += textOf(item);
    return texts;
}

/// Each with its place in the list, and with its link to the owner.
template <class Record, class Link, class Owner>
std::vector<std::shared_ptr<Record>> childrenIn(const Value& json, const QString& key, Link link,
                                                Owner* owner) {
    // The owner holds the children through shared pointers and they point back with a raw one,
    // which avoids a cycle. A child kept longer than its owner is left with a dangling link.
    std::vector<std::shared_ptr<Record>> children;
    for (const Value& object : objectsIn(json, key)) {
        const auto child = IParser<std::shared_ptr<Record>>::parse(object);
        // Taken before the push, so the first child gets 0.
        child->index = int(children.size());
        (*child).*link = owner;
        children.push_back(child);
    }
    return children;
}

// Needs the finished list of pages. The first page with the id wins, and an item without a match
// keeps its null pointer. Items below are linked in the same way at any depth.
void linkToPages(const std::vector<NavigationItemVO::Ptr>& items, const UnitVO& unit) {
    for (const NavigationItemVO::Ptr& item : items) {
        const auto page = std::ranges::find(unit.exercises, item->exerciseId, &ExerciseVO::id);
        if (page != unit.exercises.end()) item->exercise = page->get();
        linkToPages(item->subItems, unit);
    }
}

}  // namespace

QStringList ResourcesParser::getPaths(const std::vector<Value>& paths) {
    QStringList names;
    std::ranges::transform(paths, std::back_inserter(names), baseNameOf);
    return names;
}

template <>
ResourcesVO IParser<ResourcesVO>::parse(const Value& json) {
    return {.videoPaths = ResourcesParser::getPaths(listIn(json, "video")),
            .soundPaths = ResourcesParser::getPaths(listIn(json, "sound")),
            .imagePaths = ResourcesParser::getPaths(listIn(json, "image"))};
}

template <class Content>
static std::shared_ptr<Content> contentOf(const Value& json) {
    const auto content = std::make_shared<Content>();
    content->text = textOf(json["text"]);
    // With only "text": "cat" both fields read "cat". A "display_text" of "c_t" changes what is
    // shown and leaves text as "cat".
    content->display_text = textOf(json[json["display_text"].toFlag() ? "display_text" : "text"]);
    content->imagePath = baseNameOf(json["image"]);
    content->soundPath = baseNameOf(json["sound"]);
    content->videoPath = baseNameOf(json["video"]);
    if (json["resources"].toFlag()) content->resources = ResourcesParser::parse(json["resources"]);
    return content;
}

template <>
QuestionStemVO::Ptr QuestionStemParser::parse(const Value& json) {
    const auto stem = contentOf<QuestionStemVO>(json);
    stem->rawData = json;
    // Has to come before the loop, which writes through the optional. An empty list thus gives
    // lyrics without lines, while a missing one leaves the optional unset.
    if (!json["lyrics"].isNone()) stem->lyrics.emplace();
    for (const Value& line : objectsIn(json, "lyrics"))
        stem->lyrics->append(textOf(line["lyric"]));
    return stem;
}

template <>
QuestionComponentVO::Ptr QuestionComponentsParser::parse(const Value& json) {
    const auto component = contentOf<QuestionComponentVO>(json);
    // The component's index and its link to the question are not set here but by childrenIn, once
    // this returns.
    component->id = json["id"].toInt();
    component->isKey = json["is_key"].toFlag();
    component->post_template = textOf(json["post_template"]);
    component->premise_templates = textsIn(json, "premise_templates");
    return component;
}

template <>
QuestionVO::Ptr QuestionParser::parse(const Value& json) {
    const auto question = std::make_shared<QuestionVO>();
    question->rawData = json;
    question->id = json["id"].toInt();
    question->name = textOf(json["name"]);
    question->hint = textOf(json["hint"]);
    // Throws if the stem is missing, so code that gets a question from here may use questionStem
    // without a null check.
    question->questionStem = QuestionStemParser::parse(objectIn(json, "question"));
    question->questionStem->question = question.get();
    question->questionComponents = childrenIn<QuestionComponentVO>(
        json, "components", &QuestionComponentVO::question, question.get());
    return question;
}

template <>
TipVO TipParser::parse(const Value& json) {
    const Value display = json["display"];
    // Unlike other lists this one may not be missing. Its first flag is for the cn text and its
    // second for the en text: [true, false] shows only the former.
    if (!display.isList()) refuse("a tip has no \"display\"");
    return {textOf(json["cn"]), textOf(json["en"]), display.at(0).toFlag(), display.at(1).toFlag()};
}

template <>
ExplainVO ExplainParser::parse(const Value& json) {
    // Filled by position, so the order must follow the fields of ExplainVO. Both paths stay whole
    // here, where stems and components keep base names.
    return {textOf(json["text"]), textOf(json["sound"]), textOf(json["bg"])};
}

template <>
ExerciseVO::Ptr ExerciseParser::parse(const Value& json) {
    // Fetched first, so a page without "params" is refused before a record is made.
    const Value params = objectIn(json, "params");
    const auto page = std::make_shared<ExerciseVO>();
    page->rawData = json;
    page->id = json["code"].toInt();
    page->name = textOf(json["name"]);
    page->type = json["type"].toInt();
    page->module = textOf(params["module"]);
    page->isQuestionShuffle = params["OptionShuffle"].toFlag();
    page->bgColor = colorOf(params["bg_color"]);
    page->bgHoverColor = colorOf(params["bg_color_hover"]);
    page->bgImgPath = baseNameOf(json["exercise_bg"]);
    page->titleImgPath = baseNameOf(json["title_image"]);
    page->score = realOf(json["score"]);
    page->preloads = ResourcesParser::getPaths(listIn(json, "preload"));
    if (!json["tp"].isNone()) page->tip = TipParser::parse(json["tp"]);
    if (!json["explain"].isNone()) page->explain = ExplainParser::parse(json["explain"]);
    page->questions = childrenIn<QuestionVO>(json, "data", &QuestionVO::exercise, page.get());
    return page;
}

template <>
NavigationItemVO::Ptr NavigationItemParser::parse(const Value& json) {
    const auto item = std::make_shared<NavigationItemVO>();
    // The title comes from the "question" object if there is one, otherwise from the item itself.
    item->title = textOf((json["question"].isNone() ? json : json["question"])["text"]);
    item->exerciseId = json["match_id"].toInt();
    item->iconPath = textOf(json["icon"]);
    item->bgColor = colorOf(json["bg_color"]);
    item->bgHoverColor = colorOf(json["bg_color_hover"]);
    // Calls itself for the items below. The raw parent link stays valid as long as the parent item
    // lives, since that is on the heap and does not move when lists grow.
    for (const Value& below : objectsIn(json, "components"))
        item->subItems.emplace_back(parse(below))->parentItem = item.get();
    return item;
}

template <>
NavigationVO NavigationParser::parse(const Value& json) {
    NavigationVO navigation;
    // These names stay as written, whereas the preloads of an ordinary page are cut to base names.
    navigation.preloads = textsIn(json, "preload");
    navigation.bgColor = colorOf(json["params"]["bg_color"]);
    navigation.bgHoverColor = colorOf(json["params"]["bg_color_hover"]);
    for (const Value& item : objectsIn(json, "data"))
        navigation.navigationItems.push_back(NavigationItemParser::parse(item));
    return navigation;
}

template <>
UnitVO::Ptr UnitParser::parse(const Value& json) {
    const auto unit = std::make_shared<UnitVO>();
    unit->rawData = json;
    unit->id = json["class_id"].toInt();
    unit->className = textOf(json["class_name"]);
    unit->classDescription = textOf(json["class_description"]);
    unit->unitName = textOf(json["unit_name"]);
    unit->commonBgImgPath = baseNameOf(json["common_bg"]);
    for (const Value& page : objectsIn(json, "pages")) {
        // Only the first navigation page is taken out; a further one is parsed as an ordinary
        // page.
        if (!unit->navigation && page["params"]["module"].text() == navigationModule) {
            unit->navigation = NavigationParser::parse(page);
            unit->navigation->name = unit->className;
            continue;
        }
        const ExerciseVO::Ptr exercise = ExerciseParser::parse(page);
        // Counts exercises, not entries of "pages". With a page, the navigation and another page
        // in that order, the two pages get 0 and 1.
        exercise->index = int(unit->exercises.size());
        exercise->parent = unit.get();
        unit->exercises.push_back(exercise);
    }
    // Waits for the end of the loop, because the navigation may name pages that come after it.
    if (unit->navigation) linkToPages(unit->navigation->navigationItems, *unit);
    return unit;
}

template <>
CourseVO::Ptr CourseParser::parse(const Value& json) {
    const auto course = std::make_shared<CourseVO>();
    course->rawData = json;
    course->id = json["course_name"].toInt();
    course->categoryName = textOf(json["course_category_name"]);
    course->bgPath = textOf(json["bg"]);
    course->courseStyle = textOf(json["course_style_id"]);
    course->preloads = textsIn(json, "preload");
    course->units = childrenIn<UnitVO>(json, "classes", &UnitVO::parent, course.get());
    return course;
}

template <>
QuarnRootVO::Ptr QuarnRootParser::parse(const Value& json) {
    const auto root = std::make_shared<QuarnRootVO>();
    root->action = textOf(json["action"]);
    root->isDebug = json["is_debug"].toFlag();
    // The course gets no parent link to this record, so root() called on a unit or a page stops at
    // the course.
    root->course = CourseParser::parse(objectIn(json, "data"));
    return root;
}

}  // namespace orvel
