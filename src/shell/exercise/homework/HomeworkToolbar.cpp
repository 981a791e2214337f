/*
 * Drives the top of the homework page: the count of unfinished homework, the button to the
 * teacher's report and the badge that calls the report new. show() and hide() switch them as a
 * group. Callbacks that belong to one showing are bound to _shown, which hide() and openReport()
 * restart, while the tap on the button is tied to _life.
 */
#include "shell/exercise/homework/HomeworkToolbar.h"

#include "shell/core/KidoraFacade.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/Panels.h"
#include "shell/subapp/StudyReport.h"

HomeworkToolbar::HomeworkToolbar(shellui::SUContainer::Ptr page)
    : _page(std::move(page)), _counter(_page), _badge(_page->getItem("tipNew")) {
    _page->getItem("btnTeacherCorrect")->on(rt::events::TRIGGERED, _life, [this] {
        // The parent's check may end after the list has gone; bound to _shown, it then opens
        // nothing.
        Panels::askParent(_shown.bind([this] { openReport(); }));
    });
    hide();
}

void HomeworkToolbar::show(int unfinishedNum) {
    _counter.show(unfinishedNum);
    if (KidoraFacade::getInstance().proxy<DBProxy>()->isPupilCurrent()) showReportButton();
}

void HomeworkToolbar::hide() {
    _shown.restart();
    _counter.hide();
    for (const char* name : {"btnTeacherCorrect", "tipNew"})
        _page->getItem(name)->setVisible(false);
}

void HomeworkToolbar::playFinishedOne(int unfinishedNum) {
    // With the counter at 0 there is nothing to count down from, so the call does nothing.
    if (_counter.number() != 0) _counter.countDownTo(unfinishedNum);
}

void HomeworkToolbar::showReportButton() {
    _page->getItem("btnTeacherCorrect")->setVisible(true);
    _badge->setVisible(hasNewStudyReport);
    if (hasNewStudyReport) return;
    KidoraFacade::getInstance().proxy<ServiceProxy>()->checkNewStudyReport(
        _shown.bind([this](const rt::Value& answer) {
            hasNewStudyReport = answer["new"].toFlag();
            _badge->setVisible(hasNewStudyReport);
        }));
}

void HomeworkToolbar::openReport() {
    // An answer on its way to showReportButton() would call the report new again.
    _shown.restart();
    hasNewStudyReport = false;
    _badge->setVisible(false);
    openStudyReport(KidoraFacade::getInstance());
}
