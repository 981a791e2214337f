#pragma once

#include "clientlib/shellui/texts/SUFTextInput.h"
#include "runtime/text/TextField.h"

/// The nickname on the info tab: a text until it is touched, then a field with a hint and a button
/// that takes a new, valid name.
class NameEditor {
public:
    NameEditor(const shellui::SUContainer& tab, std::function<void(const QString& name)> onSave);

    void show(const QString& name);
    void saved(const QString& name);
    /// The field goes back to the name that she had.
    void notSaved();

private:
    void beginEditing();
    void check();
    void save();

    std::shared_ptr<shellui::SUFTextInput> _input;
    rt::TextField::Ptr _label, _tip;
    rt::DisplayObject::Ptr _button;
    std::function<void(const QString&)> _onSave;
    QString _name;
    bool _maySave = false;
    rt::Lifetime _life;
};
