/*
 * Judges a nickname in two stages: here at each change of the input, and by the server when
 * verify() is called. The owner learns of the first through its callback and isGood(), of the
 * second through one of the three Verdicts.
 */
#include "shell/register/NicknameField.h"

#include "shell/core/KidoraFacade.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/Panels.h"

namespace {

constexpr quint32 warningColor = 0xFF4D00;

}  // namespace

// Length goes before characters, and an empty text gets the same hint as one that is too long.
QString NicknameField::faultOf(const shellui::SUFTextInput& input) {
    if (input.text().isEmpty() || !input.checkMaxChars()) return ERROR_TIP_MAX;
    return input.checkValid() ? QString() : ERROR_TIP_VALID;
}

NicknameField::NicknameField(const shellui::SUContainer& view, std::function<void()> onChange)
    : _input(view.getItem<shellui::SUFTextInput>("account")),
      _hint(view.getItem<rt::TextField>("note_str")),
      _onChange(std::move(onChange)) {
    _input->on(rt::events::CHANGE, _life, [this] { check(); });
    _input->on("focusIn", _life, [this] { _hint->setVisible(true); });
    // While the fault stands the hint outlasts the focus. An untouched field counts as faulty.
    _input->on("focusOut", _life, [this] { _hint->setVisible(_nameError); });
}

void NicknameField::check() {
    const QString fault = faultOf(*_input);
    _nameError = !fault.isEmpty();
    _hint->setColor(warningColor);
    if (_nameError) _hint->setText(fault);
    _onChange();
}

void NicknameField::verify(const Verdicts& verdicts) {
    const QString name = _input->text();
    // The name is captured, so accepted() gets the text the server judged even if the input has
    // changed since.
    const auto answered = [name, verdicts](const rt::Value& answer) {
        if (!answer.has("validated"))
            return verdicts.failed(std::make_shared<KidoraErrorEvent>("no verdict on the name"));
        if (answer["validated"].toFlag()) return verdicts.accepted(name);
        Panels::tell(MSG_REFUSED);
        verdicts.refused();
    };
    KidoraFacade::getInstance().proxy<ServiceProxy>()->getVerifyName(name, _life.bind(answered),
                                                                     _life.bind(verdicts.failed));
}
