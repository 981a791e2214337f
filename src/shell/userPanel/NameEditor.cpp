#include "shell/userPanel/NameEditor.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"
#include "shell/register/NicknameField.h"

using shellui::UIHelper;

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
    _input->clearFocus();
    _input->setText("");
    _label->setText(name);
    _label->setVisible(true);
    saved(name);
}

void NameEditor::beginEditing() {
    if (_label->visible()) _input->setText(_name);
    _label->setVisible(false);
    _tip->setText(NicknameField::ERROR_TIP_MAX);
    _tip->setVisible(true);
    _button->setVisible(true);
    check();
    // The tap that brought the focus is about to place the caret.
    rt::clock().after(0, _life, [this] {
        const int end = int(_input->text().size());
        _input->editor()->selectRange(end, end);
    });
}

void NameEditor::check() {
    const QString fault =
        _input->text() == _name ? NicknameField::ERROR_TIP_MAX : NicknameField::faultOf(*_input);
    _maySave = fault.isEmpty();
    if (_maySave) return UIHelper::btnEnable(_button.get());
    _tip->setText(fault);
    UIHelper::btnDisable(_button.get());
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
