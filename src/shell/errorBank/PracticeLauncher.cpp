/*
 * Takes a practice from the button to the exercise player in three steps: start() runs the query,
 * download() makes the course current and fetches the packages, and launch() sends the command
 * that runs the player. A failure at each step ends in giveUp(), after which another practice can
 * start. _practice is filled for as long as a run is being prepared, and so doubles as the busy
 * flag. The callbacks are bound to _life, which the destructor ends.
 */
#include "shell/errorBank/PracticeLauncher.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/display/Image.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/Shortcuts.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/subapp/LearningsStart.h"
#include "shell/subapp/RunConst.h"

using rt::Value;
using shellui::UIHelper;

namespace {

constexpr quint32 veilColor = 0x999999;
constexpr double veilAlpha = 0.4;

/// Each once, in the order in which they first appear.
std::vector<int> packagesOf(const Value& exercises) {
    // Package ids 5, 3, 5 give [5, 3].
    std::vector<int> ids;
    for (const Value& exercise : exercises["data"].items())
        if (const int id = exercise["package_id"].toInt(); std::ranges::count(ids, id) == 0)
            ids.push_back(id);
    return ids;
}

}  // namespace

PracticeLauncher::PracticeLauncher(shellui::SUContainer::Ptr page, Options options)
    : _page(std::move(page)),
      _overlay(_page->getItem<rt::Sprite>("downloadOverlay")),
      _options(std::move(options)) {
    // Goes in at index 0, beneath the overlay's own items, so that it dims the page but not them.
    const auto veil =
        std::make_shared<rt::Quad>(UIHelper::screenWidth, UIHelper::screenHeight, veilColor);
    veil->setAlpha(veilAlpha);
    _overlay->addChildAt(veil, 0);
}

PracticeLauncher::~PracticeLauncher() {
    // Ended before the download is interrupted, so that no callback calls giveUp() on a launcher
    // being destroyed.
    _life.end();
    _waiting.end();
    // What it downloads would hold up the next download.
    const auto storage = facade().proxy<LocalStorageProxy>();
    // Only a run still in preparation has a download to stop; launch() clears _practice before the
    // screen closes.
    if (_practice && storage) storage->interruptByExit();
}

bool PracticeLauncher::chooseCourse(int courseId) {
    const auto courses = facade().proxy<CourseProxy>();
    if (courses->setCurtCourseById(courseId)) return true;
    courses->showComminSoonMsg();
    return false;
}

void PracticeLauncher::start(const Practice& practice) {
    if (_practice) return;
    // A copy, because the later steps read it after the caller's object may have gone.
    _practice = practice;
    _waiting.begin();
    _page->addChild(_overlay);
    // Called through the argument and not through _practice: a query that fails at once makes
    // giveUp() reset _practice, which would destroy the function while it runs.
    practice.query(_life.bind([this](const Value& exercises) { download(exercises); }),
                   _life.bind([this](const KidoraErrorEvent::Ptr&) { giveUp(); }));
}

void PracticeLauncher::download(const Value& exercises) {
    // chooseCourse() has already shown its message, so this only has to clear up.
    if (!chooseCourse(_practice->courseId)) return giveUp();
    const Ids ids = packagesOf(exercises);
    facade().proxy<LocalStorageProxy>()->downloadErrorSrc(
        _practice->courseId, ids, {}, _life.bind([=, this](qint64) { launch(exercises, ids); }),
        _life.bind([this](const auto&) { giveUp(); }));
}

void PracticeLauncher::launch(const Value& exercises, const Ids& packageIds) {
    // The connection may have been lost during the download.
    if (!facade().proxy<ServiceProxy>()->checkWebConnected()) return giveUp();
    _waiting.end();
    if (!_options.keepsOverlay) _overlay->removeFromParent();
    // Built before the reset, since contextOf() reads _practice. The reset in turn precedes the
    // command, so that the destructor does not take the run for an unfinished one. Nothing may
    // touch a member after the command.
    const SubAppContext::Ptr context = contextOf(exercises, packageIds);
    _practice.reset();
    // This closes the screen, and the launcher with it.
    facade().sendNotification(NotificationName::COMMAND_RUN_SUBAPP,
                              Value::list({SubAppName::LEARNINGS, context}));
}

SubAppContext::Ptr PracticeLauncher::contextOf(const Value& exercises,
                                               const Ids& packageIds) const {
    const Value ids = Value::list(std::vector<Value>(packageIds.begin(), packageIds.end()));
    const auto context =
        learningsContext(exercises, _practice->unitName, _options.source, _options.mode);
    context->startData.set("exes", context->startData["data"]);
    context->startData.set("packageIds", ids);
    context->recoverData.set("oldData", _practice->oldData);
    // The arg() with several arguments replaces all markers in one pass, so a "%1" inside a unit
    // name stays as it is.
    context->description =
        QString("%1, courseId:%2, unitName:%3, packageIds:[%4]")
            .arg(_options.descriptionPrefix, QString::number(_practice->courseId),
                 _practice->unitName, ids.toText());
    return context;
}

void PracticeLauncher::giveUp() {
    // Cleared before onGiveUp is called, so that the handler may start another practice.
    _practice.reset();
    _overlay->removeFromParent();
    _waiting.end();
    if (onGiveUp) onGiveUp();
}
