#pragma once

#include "praxo/common/view/ChoicePanel.h"

namespace praxo {

/// The result of a run: stars and rewards, or how much of a subjective package is done.
class ReportPanel : public ChoicePanel {
public:
    static inline const QString CHOICE_LIST = "choice_list";
    static inline const QString CHOICE_REG = "choice_reg";
    static inline const QString CHOICE_LOGIN = "choice_login";

    void onCreateComplete() override;
    /// Takes the server's answer to the commit; without one the layout stays as it is.
    void initData(const rt::Value& report, bool isSubjective, bool isTeens);
    /// For the read-aloud report, after initData(). The style "score" shows a number for the stars.
    void updateForRa(const QStringList& failedWords, const QString& panelStyle);

private:
    void showCompletion(const rt::Value& percent, bool isTeens);
    void showRewards(const rt::Value& report);
    void showResult(const rt::Value& percent);
    void showFailedWords(const QStringList& words);
    void askParentsToRegister();
    void moveDown(std::initializer_list<const char*> parts, double distance);

    bool _isGuest = false;
    bool _isSubjective = false;
};

}  // namespace praxo
