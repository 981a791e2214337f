/*
 * Turns a nickname from plain text into an edit field, and passes a name to the owner's callback
 * only once a check has accepted it. Focus starts the editing, changes made while focused repeat
 * the check, and the button hands over the text. The owner answers with saved, which makes the
 * name current, or notSaved, which puts the old one back.
 */
#include "shell/userPanel/NameEditor.h"

#include "clientlib/shellui/Controls.h"
#include "runtime/base/Clock.h"
#include "shell/register/NicknameField.h"

NameEditor::NameEditor(const shellui::SUContainer& tab, std::function<void(const QString&)> onSave)
    : _input(tab.getItem<shellui::SUFTextInput>("nameInput")),
      _label(tab.getItem<rt::TextField>("nameTxt")),
      _tip(tab.getItem<rt::TextField>("nameTip")),
      _button(tab.getItem("btnSave")),
      _onSave(std::move(onSave)) {
    _input->on("focusIn", _life, [this] { beginEditing(); });
    _input->on(rt::events::CHANGE, _life, [this] {
        if (_input->hasFocus()) check();
    });
    _button->on(rt::events::TRIGGERED, _life, [this] { save(); });
}

void NameEditor::show(const QString& name) {
    // Focus goes first, so that the CHANGE listener ignores the emptying of the field below.
    _input->clearFocus();
    _input->setText("");
    _label->setText(name);
    _label->setVisible(true);
    saved(name);
}

void NameEditor::beginEditing() {
    // The label is visible only until the first editing after show, so a later focus keeps what
    // was typed.
    if (_label->visible()) _input->setText(_name);
    _label->setVisible(false);
    _tip->setText(NicknameField::ERROR_TIP_MAX);
    _tip->setVisible(true);
    _button->setVisible(true);
    check();
    shellui::moveCaretToEnd(*_input, _life);
}

// The unchanged name counts as a fault too, so the button works only for a different, valid one.
void NameEditor::check() {
    const QString fault =
        _input->text() == _name ? NicknameField::ERROR_TIP_MAX : NicknameField::faultOf(*_input);
    _maySave = fault.isEmpty();
    shellui::setUsable(_button, _maySave);
    if (!_maySave) _tip->setText(fault);
}

void NameEditor::save() {
    if (!_maySave) return;
    _input->clearFocus();
    _onSave(_input->text());
}

void NameEditor::saved(const QString& name) {
    _name = name;
    _maySave = false;
    _tip->setVisible(false);
    _button->setVisible(false);
}

void NameEditor::notSaved() {
    _input->setText(_name);
}
