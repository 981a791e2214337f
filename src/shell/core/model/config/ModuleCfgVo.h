#pragma once

#include "runtime/base/Clock.h"
#include "shell/core/model/config/CronTime.h"
#include "shell/core/model/navigation/MessageVo.h"

#include <QStringList>

#include <optional>
#include <set>
#include <vector>

/// What the servers set for the kinds of exercise, and who sees the library.
class ModuleCfgVo : public rt::SharedObject {
public:
    static inline const QString DSR_DISABLE_MSG = "该题型的语音系统维护中，请晚点再来吧~";

    void parseData(const rt::Value& cfg);

    /// Codes of the exercises that the servers know. The player gets the list, and shows others,
    /// too.
    const QStringList& modules() const { return _modules; }
    /// Settings by module code, for the exercise player.
    const rt::Value& moduleConfig() const { return _moduleConfig; }
    /// Codes of the classes that see the library.
    const std::vector<unsigned>& libraryClasses() const { return _libraryClasses; }

    /// When the speech service is there, and which templates have to do without it else.
    struct SpeechService {
        std::optional<CronTime> enableTime;
        std::set<int> limitedTemplates;
        QString disableMsg = DSR_DISABLE_MSG;
    };
    SpeechService speechService;
    bool isInDSREnableTime(const QDateTime& date = rt::clock().now()) const;
    bool isDSRLimitTemplate(int templateId) const;
    const MessageVo::Ptr& dsrDisableMsgVo();

private:
    QStringList _modules;
    rt::Value _moduleConfig;
    std::vector<unsigned> _libraryClasses;
    MessageVo::Ptr _dsrDisableMsgVo;
};
