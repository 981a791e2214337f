#pragma once

#include "runtime/base/Value.h"
#include "schoolserver/content/Studio.h"

#include <QRegularExpression>

namespace school {

/// A short way to write exercises down: it rewrites an entry of a lesson into entries of the
/// general form, which the README tells. Each family of exercises defines its forms as constants in
/// a file of its own in forms/, where they are found by themselves.
class Form {
public:
    using Entries = std::vector<rt::Value>;
    /// What it leaves out of "module", "params", "explain" and "record" is taken from the short
    /// entry. Throws rt::Error for a mistake; the file and the entry are added to its message.
    using Rewrite = Entries (*)(const rt::Value& entry, const Studio& studio);

    /// Serves the entries whose whole module code matches the pattern and that have the first of
    /// the keys. The other keys may be there.
    Form(const QString& modules, QStringList keys, Rewrite rewrite);
    Form(const Form&) = delete;

    /// The general entries that an entry of any form stands for. What it may have besides is left
    /// to the caller.
    static Entries expand(const rt::Value& entry, const Studio& studio,
                          const QStringList& besides = {});

    /// Whether the entry has only what every form may have, and something of `besides`.
    static bool isBare(const rt::Value& entry, const QStringList& besides);
    /// Of a statement. Throws for anything but true or false, as for "false" in quotes.
    static bool verdictOf(const rt::Value& statement);
    /// The question that an entry's "question", "picture", "say" and "voice" stand for.
    static rt::Value questionOf(const rt::Value& entry);

private:
    bool serves(const rt::Value& entry) const;

    QRegularExpression _modules;
    QStringList _keys;
    Rewrite _rewrite;
};

}  // namespace school
