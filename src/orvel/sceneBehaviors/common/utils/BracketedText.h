#pragma once

#include <QStringList>

#include <vector>

namespace orvel {

/// A text in which square brackets mark letters or an answer: "b[a]n[a]na", "I [have] a cat."
/// Brackets that are empty, open, or hold a line break are plain text.
class BracketedText {
public:
    /// Where a group stands once the brackets are gone, up to and not including `end`.
    struct Group {
        QString text;
        int begin;
        int end;
    };

    explicit BracketedText(const QString& text);

    /// "banana"
    const QString& plain() const { return _plain; }
    const std::vector<Group>& groups() const { return _groups; }
    /// Empty without a group.
    QString firstGroup() const { return _groups.empty() ? QString() : _groups.front().text; }
    /// What stands before each group and behind the last, empty or not: "b", "n", "na".
    QStringList between() const;
    /// With "___": "b___n___na".
    QString withGroupsReplaced(const QString& gap) const { return between().join(gap); }
    /// From the first group to the last, with a "_" for each letter between them: "a_a".
    QString groupsOnly() const;

private:
    QString _plain;
    std::vector<Group> _groups;
};

}  // namespace orvel
