/*
 * Holds a scene change until the answers of the group being left have been dealt with. onDoTask
 * commits them, share may then fetch a link, and commitDone lets the change go on. A failure of
 * either step lands in commitFail, which stops the change or has askToLeave put the choice to the
 * pupil. The flag in the group's extraData links one try to the next, since it outlasts a single
 * run of the task.
 */
#include "orvel/platform/library/LibraryCommitAnswerMiddleWareBehavior.h"

#include "clientlib/subapp/PlatformFailure.h"
#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/data/exercise/Parsers.h"
#include "orvel/platform/library/LibraryPlugins.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"

namespace orvel {

using rt::Value;
using Commit = LibraryCommitAnswerMiddleWareBehavior;
using Modules = SceneModuleNamesConst;

namespace {

const QString MSG_NETWORK_FAILED = "提交答案出错，请确认网络连接！";
const QString MSG_SERVER_FAILED = "提交答案出错，服务器端异常！";
const QString MSG_LEAVE_UNSENT = "答案还是没有提交成功，不提交就退出吗？";

/// Marks a group whose answers could not be committed at the last try.
const QString HAS_FAILED = "hasFailedToCommit";

}  // namespace

void Commit::onDoTask() {
    const Value answers =
        fromSceneData ? answersOfGroup(*fromSceneData, *mAnswerDataProviderPlugin) : nullptr;
    // With nothing to commit the change goes on at once, before the loading sign is shown.
    if (answers.isNone()) return doTaskComplete();

    mAppMessagePipelinePlugin->call(SHOW_LOADING);
    // The one handler at the end serves the commit and the share alike, so a failed share also
    // keeps the pupil on the page.
    mAppMessagePipelinePlugin->callAsync(COMMIT_ANSWER, answers)
        .then(_life, [this, bookId = answers["book_id"].toInt()] { return share(bookId); })
        .then(_life, [this] { commitDone(); })
        .caught(_life, [this](const Value& reason) { commitFail(reason); });
}

// Asks for a link for two modules only; for others it resolves at once, so the chain goes straight
// on to commitDone. The link is kept in the answer of the group's first scene, whichever page is
// being left.
objutil::Promise Commit::share(int bookId) {
    const QString& module = fromSceneData->tid;
    if (module != Modules::REBUS && module != Modules::STORY_TIME_RECORD)
        return objutil::Promise::resolve();
    const Value query = Value::object({{"book_id", bookId}, {"template_module", module}});
    return mAppMessagePipelinePlugin->callAsync(SHARE_WORKS, query)
        .then(_life, [this](const Value& reply) {
            if (LibraryAnswerVO* answer =
                    fromSceneData->sceneGroup->firstSceneData()->libraryAnswer())
                answer->shareUrl = textOf(reply["qrcode"]);
        });
}

void Commit::commitDone() {
    // Without this, the next failure would count as a repeated one.
    fromSceneData->sceneGroup->extraData.remove(HAS_FAILED);
    mAppMessagePipelinePlugin->call(CLOSE_LOADING);
    doTaskComplete();
}

void Commit::commitFail(const Value& reason) {
    mAppMessagePipelinePlugin->call(CLOSE_LOADING);
    // Sets the flag and reads what stood there before: false at the first failure, true at the
    // second.
    const bool isAgain = fromSceneData->sceneGroup->extraData.write(HAS_FAILED, true).toFlag();
    const bool isLeaving = toSceneData->index == 0 || toSceneData->tid == Modules::HOME;
    const bool isEnding = PlatformFailure::of(reason)->forceBackLobby;
    // Leaving for the home page, the first failure gives the alert and the second the question.
    // Between two other pages, or with forceBackLobby, it stays with the alert however often it
    // fails.
    if (isAgain && isLeaving && !isEnding) return askToLeave();

    const QString& text = isNetworkFailure(reason) ? MSG_NETWORK_FAILED : MSG_SERVER_FAILED;
    mAppMessagePipelinePlugin->callAsync(
        SHOW_ALERT_PANEL, std::make_shared<AlertPanelVO>(AlertPanelVO::CONFIRM_ALERT, text));
    // The task ends now, without waiting for the alert to be closed.
    doTaskError("commit error.");
}

void Commit::askToLeave() {
    const auto question =
        std::make_shared<AlertPanelVO>(AlertPanelVO::CONFIRM_CANCEL_ALERT, MSG_LEAVE_UNSENT);
    mAppMessagePipelinePlugin->callAsync(SHOW_ALERT_PANEL, question)
        .then(
            _life, [this] { doTaskComplete(); }, [this] { doTaskError("commit error."); });
}

}  // namespace orvel
