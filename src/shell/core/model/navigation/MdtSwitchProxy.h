#pragma once

#include "shell/core/model/navigation/MdtSwitchContext.h"

#include <vector>

/// Decides which screen closes and which one enters, and remembers the pages that led to the
/// present one. Pop-ups come and go without a trace here.
class MdtSwitchProxy : public rt::Proxy {
public:
    static inline const QString NAME = "mdt_switch_proxy";

    MdtSwitchProxy() : Proxy(NAME) {}

    /// PAGE_ENTER, POPUP, PAGE_BACK, CLOSE_POPUP or RESET, with an MdtSwitchContext.
    void execute(const rt::Notification& notification);

    /// Null before the first page.
    QString getCurtMdtName() const;
    /// The page that closed last; null when none did.
    const QString& getLastMdtName() const { return _lastMdtName; }
    /// The present page as the log names it, with what runs in it.
    QString getCurtMdtInfo() const;

private:
    void enter(const QString& request, const MdtSwitchContext& context);
    void goBack(const MdtSwitchContext& context);
    /// Closes the page. False when that led the pupil elsewhere than to the next one.
    bool leave(const MdtClass& page, const MdtClass& next);

    /// The registered screen, or a new one that is not registered yet. Null when there is none.
    std::shared_ptr<rt::Mediator> mdtCreate(const QString& request, const MdtClass& mdtClass,
                                            const MdtSwitchContext& context) const;
    void mdtenter(const std::shared_ptr<rt::Mediator>& mediator) const;
    void mdtClose(const MdtClass& mdtClass) const;
    void mdtReset(const MdtClass& mdtClass) const;

    std::vector<MdtClass> _pageStack;  // the last one is shown
    QString _lastMdtName;
};
