#include "shell/exercise/homework/HomeworkToolbar.h"

#include "runtime/display/Steps.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/exercise/PageEffect.h"
#include "shell/lists/Panels.h"
#include "shell/subapp/StudyReport.h"

namespace {

/// From the left of its plate.
constexpr double numberShift = 70;
constexpr double fadeSeconds = 0.5;

}  // namespace

HomeworkToolbar::HomeworkToolbar(shellui::SUContainer::Ptr page)
    : _page(std::move(page)),
      _number(_page->getItem<rt::TextField>("txtUnfinished")),
      _badge(_page->getItem("tipNew")) {
    _number->setX(_page->getItem("unfinishedBg")->x() + numberShift);
    _page->getItem("btnTeacherCorrect")->on(rt::events::TRIGGERED, _life, [this] {
        Panels::askParent(_shown.bind([this] { openReport(); }));
    });
    hide();
}

void HomeworkToolbar::show(int unfinishedNum) {
    setNumber(unfinishedNum);
    _number->setAlpha(1);
    _number->setVisible(true);
    _page->getItem("unfinishedBg")->setVisible(true);
    const User::Ptr user = KidoraFacade::getInstance().proxy<DBProxy>()->currentUser();
    if (user && !user->isGuest()) showReportButton();
}

void HomeworkToolbar::hide() {
    _shown.restart();
    _lock.release();
    for (const char* name : {"unfinishedBg", "txtUnfinished", "btnTeacherCorrect", "tipNew"})
        _page->getItem(name)->setVisible(false);
}

void HomeworkToolbar::setNumber(int number) {
    _number->setText(number < 0 ? "" : QString::number(number));
}

void HomeworkToolbar::playFinishedOne(int unfinishedNum) {
    if (_number->text().toInt() == 0) return;
    _lock = rt::TouchLock(_page);
    rt::Steps(_shown)
        .await(
            [this](const rt::Steps::Done& done) { playPageEffect(*_page, "finished_one", done); })
        .then([=, this] {
            _number->setAlpha(0);
            setNumber(unfinishedNum);
        })
        .tween(_number, fadeSeconds, {{"alpha", 1}})
        .then([this] { _lock.release(); })
        .run();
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
    hasNewStudyReport = false;
    _badge->setVisible(false);
    Panels::showWaiting();
    openStudyReport(KidoraFacade::getInstance(), Panels::closeWaiting,
                    [](const KidoraErrorEvent::Ptr&) { Panels::closeWaiting(); });
}
