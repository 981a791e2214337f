#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/TouchLock.h"
#include "runtime/text/TextField.h"

/// What the homework list adds to the top of its page: the number of homework that is still to be
/// done, and the way to the teacher's report.
class HomeworkToolbar {
public:
    /// Hidden at first.
    explicit HomeworkToolbar(shellui::SUContainer::Ptr page);

    void show(int unfinishedNum);
    void hide();
    /// Cheers, and then shows the lower number.
    void playFinishedOne(int unfinishedNum);

    /// Once the server has said so, it is not asked again.
    bool hasNewStudyReport = false;

private:
    void setNumber(int number);
    void showReportButton();
    void openReport();

    shellui::SUContainer::Ptr _page;
    rt::TextField::Ptr _number;
    rt::DisplayObject::Ptr _badge;
    rt::TouchLock _lock;
    rt::Lifetime _shown;
    rt::Lifetime _life;
};
