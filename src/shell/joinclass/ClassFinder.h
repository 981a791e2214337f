#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/TextInput.h"
#include "shell/core/model/account/ClassesVo.h"
#include "shell/lists/Waiting.h"

/// The two pages on which a pupil types a class's number, sees the class and joins it. What it
/// waits for ends with it.
class ClassFinder {
public:
    static inline const QString MSG_FAILED = "出错了，无法操作哦！";
    static inline const QString ONE_SCHOOL_CLASS = "全日制学校班级只能加一个,不能再加了〜";
    static inline const QString TRAINING_CLASSES_FULL = "培训学校班级已满,不能再加了〜";

    struct Parts {
        shellui::SUContainer::Ptr popup;  // rises above the keyboard
        shellui::SUContainer::Ptr searchPage;
        shellui::SUContainer::Ptr joinPage;
        rt::DisplayObject::Ptr searchButton;
    };
    struct Rules {
        /// Without a network the pupil is warned at every try.
        bool insistsOnNetwork = false;
        bool refusesUnopenedClass = false;
    };
    /// One after the other; the first two may be empty.
    struct Progress {
        Panels::Call joined = {};
        Panels::Call classesLoaded = {};
        Panels::Call coursesLoaded;
    };

    /// Begins with the search page. The spinner is the owner's.
    ClassFinder(Parts parts, Rules rules, Progress progress, Waiting& waiting);
    void hide();

private:
    void showPage(const shellui::SUContainer::Ptr& page);
    void showSearch();
    void showError(const QString& text);
    void liftForKeyboard(bool isOpen);
    bool mayAsk() const;

    void search();
    void found(const rt::Value& json);
    QString objectionTo(const ClassesVo& found) const;
    void describe(const ClassesVo& found);

    void join();
    void reloadClasses();
    void reloadCourses();

    Parts _parts;
    Rules _rules;
    Progress _progress;
    Waiting& _waiting;
    std::shared_ptr<rt::TextInput> _input;
    unsigned _foundId = 0;
    std::optional<double> _restingY;
    rt::Lifetime _life;
};
