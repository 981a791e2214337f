#pragma once

#include "clientlib/shellui/texts/SUFTextInput.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

/// The input in which a pupil names her character, and the hint that tells what a name may be.
class NicknameField {
public:
    static inline const QString ERROR_TIP_MAX = "最多8个字哦~";
    static inline const QString ERROR_TIP_VALID = "只能输入中英文和数字哦~";
    static inline const QString MSG_REFUSED = "昵称不可包含非法字符哦！";

    /// The hint for a text that is no nickname; empty for one that is.
    static QString faultOf(const shellui::SUFTextInput& input);

    /// Of the items "account" and "note_str".
    NicknameField(const shellui::SUContainer& view, std::function<void()> onChange);

    const std::shared_ptr<shellui::SUFTextInput>& input() const { return _input; }
    bool isGood() const { return !_nameError; }

    struct Verdicts {
        std::function<void(const QString& name)> accepted;
        std::function<void()> refused;  // the pupil has been told
        OnFail failed;
    };
    /// Asks the server. One of the three is called, unless the field has gone by then.
    void verify(const Verdicts& verdicts);

private:
    void check();

    std::shared_ptr<shellui::SUFTextInput> _input;
    rt::TextField::Ptr _hint;
    std::function<void()> _onChange;
    bool _nameError = true;
    rt::Lifetime _life;
};
