/*
 * Leads a pupil from a class number to membership. search() asks for the class, found() checks the
 * answer and shows the join page, and join() is followed by loading the classes and then the
 * courses. _foundId carries the class from found() to join(). The waiting covers first the search,
 * then the whole chain from joining to the loaded courses, and each failure ends it too.
 */
#include "shell/joinclass/ClassFinder.h"

#include "runtime/base/Logger.h"
#include "runtime/text/TextField.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/joinclass/ClassOptionPanelMdt.h"

using rt::Value;
using rt::events::TRIGGERED;

namespace {

const rt::Logger logger("ClassFinder");

const QString WRONG_NUMBER = "您输入的不是正确的班级号！";
const QString JOINED_ALREADY = "您已经加入这个班级啦！";
const QString HAS_ENDED = "不能加入已经结束的班级哦！";

constexpr double keyboardLift = 20;

template <class Proxy>
Proxy& the() {
    return *KidoraFacade::getInstance().proxy<Proxy>();
}

}  // namespace

// The input is looked up through _parts, since the argument has been moved from by then; _parts
// must therefore be declared before _input. The listeners hang on _life because the parts can
// outlive a finder: GuidanceMdt builds a new one on the same parts at each refresh.
ClassFinder::ClassFinder(Parts parts, Rules rules, Progress progress, Waiting& waiting)
    : _parts(std::move(parts)),
      _rules(rules),
      _progress(std::move(progress)),
      _waiting(waiting),
      _input(_parts.searchPage->getItem<rt::TextInput>("classNoInput")) {
    _parts.searchButton->on(TRIGGERED, _life, [this] { search(); });
    _input->on("enter", _life, [this] { search(); });
    _parts.joinPage->getItem("joinBtn")->on(TRIGGERED, _life, [this] { join(); });
    _parts.joinPage->getItem("preBtn")->on(TRIGGERED, _life, [this] {
        Panels::playClick();
        showSearch();
    });
    _parts.popup->on("softKeyboardActivate", _life, [this] { liftForKeyboard(true); });
    _parts.popup->on("softKeyboardDeactivate", _life, [this] { liftForKeyboard(false); });
    showSearch();
}

// ---- The pages

void ClassFinder::hide() {
    // Null equals neither page, so both are hidden.
    showPage(nullptr);
}

void ClassFinder::showPage(const shellui::SUContainer::Ptr& page) {
    _input->clearFocus();
    for (const auto& other : {_parts.searchPage, _parts.joinPage})
        other->setVisible(other == page);
}

void ClassFinder::showSearch() {
    // An error from an earlier search must not greet the pupil who comes back from the join page.
    _parts.searchPage->getItem("txt_error_info")->setVisible(false);
    showPage(_parts.searchPage);
}

void ClassFinder::showError(const QString& text) {
    const auto line = _parts.searchPage->getItem<rt::TextField>("txt_error_info");
    line->setText(text);
    line->setVisible(true);
}

void ClassFinder::liftForKeyboard(bool isOpen) {
    // The resting place is noted once, at the first keyboard event, and later moves start from it.
    // With rest at 100, two openings in a row both give 80, and closing gives 100 again.
    if (!_restingY) _restingY = _parts.popup->y();
    _parts.popup->setY(*_restingY - (isOpen ? keyboardLift : 0));
}

bool ClassFinder::mayAsk() const {
    return !_rules.insistsOnNetwork || the<ServiceProxy>().checkWebConnected({}, true);
}

// ---- Searching

void ClassFinder::search() {
    Panels::playClick();
    if (!mayAsk()) return;
    _input->clearFocus();
    // 0 also for a number that is too large to be a class's.
    const unsigned number = _input->text().toUInt();
    // Empty text and text such as "12a" also give 0, as toUInt() does for whatever it cannot read.
    if (number == 0) return showError(WRONG_NUMBER);
    if (the<ClassesProxy>().checkExistByCode(number)) return showError(JOINED_ALREADY);
    _waiting.begin();
    // A failed request is passed on as an empty value without an id, so found() ends the waiting
    // and shows WRONG_NUMBER for it as well.
    the<ClassesProxy>().getClassInfo(
        number, _life.bind([this](const Value& json) { found(json); }),
        _life.bind([this](const KidoraErrorEvent::Ptr&) { found({}); }));
}

void ClassFinder::found(const Value& json) {
    _waiting.end();
    if (!json.has("id")) return showError(WRONG_NUMBER);
    const ClassesVo found(json);
    // With an objection the search page stays and _foundId keeps its former value.
    if (const QString objection = objectionTo(found); !objection.isEmpty())
        return showError(objection);
    _foundId = found.id;
    describe(found);
    showPage(_parts.joinPage);
}

// An empty answer means that the class may be joined. The state is judged before the limits, so an
// ended class gets HAS_ENDED even when the pupil could join no other. Public and private classes
// have limits of their own.
QString ClassFinder::objectionTo(const ClassesVo& found) const {
    const ClassesProxy& classes = the<ClassesProxy>();
    if (_rules.refusesUnopenedClass && found.state == ClassesVo::NOT_FOUND) return WRONG_NUMBER;
    if (found.state == ClassesVo::ENDED) return HAS_ENDED;
    if (found.isPublic) return classes.canJoinPublicClass() ? QString() : ONE_SCHOOL_CLASS;
    return classes.canJoinPrivateClass() ? QString() : TRAINING_CLASSES_FULL;
}

// The same two fields show the teachers of a public class or the dates of a private one, so the
// label is set anew each time along with its text.
void ClassFinder::describe(const ClassesVo& found) {
    const auto set = [this](const char* item, const QString& text) {
        _parts.joinPage->getItem<rt::TextField>(item)->setText(text);
    };
    set("txt_school", found.schoolName);
    set("txt_class", found.className);
    set("txt_class_type", found.isPublic ? "全日制学校" : "培训学校");
    set("label_opentime", found.isPublic ? "教        师：" : "开班时间：");
    set("txt_opentime", found.isPublic ? ClassOptionPanelMdt::getTeachersNameStr(found.teachers)
                                       : found.startTimeStr() + " 至 " + found.endTimeStr());
}

// ---- Joining

void ClassFinder::join() {
    Panels::playClick();
    if (!mayAsk()) return;
    // The waiting goes on here; reloadCourses() ends it once the course list has come.
    const auto joined = [this](const Value& answer) {
        logger.debug("join class {0} success! info: {1}", {_foundId, answer});
        if (_progress.joined) _progress.joined();
        reloadClasses();
    };
    // The join page and _foundId stay as they are, so the pupil can tap again.
    const auto failed = [this](const KidoraErrorEvent::Ptr&) {
        Panels::tell(MSG_FAILED);
        _waiting.end();
    };
    _waiting.begin();
    the<ClassesProxy>().joinClass(_foundId, _life.bind(joined), _life.bind(failed));
}

void ClassFinder::reloadClasses() {
    const auto loaded = [this] {
        // joined and classesLoaded may be left empty, but coursesLoaded is called without a check
        // and must be given.
        if (_progress.classesLoaded) _progress.classesLoaded();
        reloadCourses();
    };
    the<ClassesProxy>().getClasses(_life, loaded);
}

void ClassFinder::reloadCourses() {
    // The waiting ends first and done is a copy held by the callback, so no member of the finder
    // is needed once done() runs, even if that leads to the finder's end.
    the<CourseProxy>().getCourseList(_life.bind([this, done = _progress.coursesLoaded] {
        _waiting.end();
        done();
    }));
}
