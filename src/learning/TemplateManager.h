#pragma once

#include "runtime/base/Value.h"

#include <QString>
#include <QStringList>

#include <map>
#include <vector>

/// What the server says of one kind of exercise.
struct Template {
    /// Throws rt::Error when the value is no object or its media types are no list.
    explicit Template(const rt::Value& data);

    int id;
    QString parameter;  // the module code of the exercises
    QStringList media_types;
    QString instruction_cn;
    QString instruction_en;
};

/// The server's instructions for exercises. It does not change once it is made; the shell and the
/// exercise player share it.
class TemplateManager : public rt::SharedObject {
public:
    /// Takes the decoded template file; one that is no list gives no templates. Throws rt::Error
    /// when one of its templates is damaged.
    explicit TemplateManager(const rt::Value& data);

    // The text for a module code; empty when there is none.
    QString getInstructionEn(const QString& module) const;
    QString getInstructionCn(const QString& module) const;

    // Whether the template with this id is of that medium.
    bool isFlashCard(int templateId) const { return isOfType("flashcard", templateId); }
    bool isReadaloud(int templateId) const { return isOfType("readaloud", templateId); }
    bool isExerVideo(int templateId) const { return isOfType("video", templateId); }
    bool isSubjunctive(int templateId) const { return isOfType("subjective", templateId); }
    bool isStoryTime(int templateId) const { return isOfType("storytime", templateId); }
    bool isSubjectiveOral(int templateId) const { return isOfType("subjective_oral", templateId); }

private:
    bool isOfType(const QString& mediaType, int templateId) const;

    std::map<QString, Template> _byModule;
    std::map<QString, std::vector<int>> _idsByMediaType;
};
