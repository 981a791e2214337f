#pragma once

#include "shell/lists/UnfinishedCounter.h"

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
    void showReportButton();
    void openReport();

    shellui::SUContainer::Ptr _page;
    UnfinishedCounter _counter;
    rt::DisplayObject::Ptr _badge;
    rt::Lifetime _shown;
    rt::Lifetime _life;
};
