#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/TouchLock.h"
#include "runtime/text/TextField.h"

/// How much is left to do, in a page's toolbar: the items "unfinishedBg", "txtUnfinished" and
/// "finished_one".
class UnfinishedCounter {
public:
    explicit UnfinishedCounter(shellui::SUContainer::Ptr page);

    /// A negative number leaves the plate empty.
    void show(int number);
    void hide();
    int number() const { return _number->text().toInt(); }
    /// A tick lands on it and the new number fades in; the page takes no touches meanwhile.
    void countDownTo(int number);

private:
    void setNumber(int number);
    void setVisible(bool isVisible);

    shellui::SUContainer::Ptr _page;
    rt::TextField::Ptr _number;
    rt::TouchLock _lock;
    rt::Lifetime _shown;
};
