/*
 * Expands a short entry into general ones through the one form that serves it. Forms enter a
 * shared list as they are constructed; expand() filters that list, checks the keys, calls the
 * rewrite and fills in the members common to all forms. An entry that no form serves is taken as a
 * general one already and returned unchanged.
 */
#include "schoolserver/content/Form.h"

#include "tools/artc/Files.h"

namespace school {

namespace {

const QStringList keysOfEveryForm{"module", "params", "explain", "record"};
const QStringList keysOfTheGeneralForm{"cells", "question", "components", "mix"};

// The list lives inside a function because forms are constants in other files, whose constructors
// may run before the variables of this file are set up.
std::vector<const Form*>& allForms() {
    static std::vector<const Form*> forms;
    return forms;
}

void checkKeys(const rt::Value& entry, const QStringList& keys) {
    artc::within("it is of no known form", [&] { checkNames(entry, keysOfEveryForm + keys); });
}

}  // namespace

Form::Form(const QString& modules, QStringList keys, Rewrite rewrite)
    : _modules(QRegularExpression::anchoredPattern(modules)),
      _keys(std::move(keys)),
      _rewrite(rewrite) {
    allForms().push_back(this);
}

// Needs at least one key, as the first one decides.
bool Form::serves(const rt::Value& entry) const {
    return entry.has(_keys.first()) && _modules.match(entry["module"].text()).hasMatch();
}

bool Form::isBare(const rt::Value& entry, const QStringList& besides) {
    return std::ranges::all_of(entry.names(), [&](const QString& key) {
        return keysOfEveryForm.contains(key) || besides.contains(key);
    });
}

Form::Entries Form::expand(const rt::Value& entry, const Studio& studio,
                           const QStringList& besides) {
    if (entry["module"].text().isEmpty()) throw rt::Error("it names no \"module\"");
    std::vector<const Form*> forms = allForms();
    std::erase_if(forms, [&](const Form* form) { return !form->serves(entry); });
    // The order of the list depends on the order in which files are initialised, so taking the
    // first form would be arbitrary.
    if (forms.size() > 1) throw rt::Error("more than one form fits it");
    checkKeys(entry, (forms.empty() ? keysOfTheGeneralForm : forms[0]->_keys) + besides);
    if (forms.empty()) return {entry};

    Entries entries = forms[0]->_rewrite(entry, studio);
    if (entries.empty()) throw rt::Error("it holds no exercise");
    // A member is taken over whole or not at all: if the rewrite sets "params", those of the short
    // entry are not merged into it. The keys in `besides` are not allowed here, so a rewrite must
    // not pass them on.
    for (rt::Value& general : entries) {
        for (const QString& key : keysOfEveryForm)
            if (entry.has(key) && !general.has(key)) general.set(key, entry[key]);
        checkKeys(general, keysOfTheGeneralForm);
    }
    return entries;
}

bool Form::verdictOf(const rt::Value& statement) {
    if (statement.kind() != rt::Value::Kind::Flag)
        throw rt::Error("a statement is true or false, without quotes");
    return statement.toFlag();
}

rt::Value Form::questionOf(const rt::Value& entry) {
    rt::Value question = rt::Value::object({{"text", entry["question"].text()}});
    for (const char* key : {"picture", "say", "voice"})
        if (entry.has(key)) question.set(key, entry[key]);
    return question;
}

}  // namespace school
