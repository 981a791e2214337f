/*
 * Answers the requests of a library book, mostly by passing them on to ServiceProxy. Finished work
 * goes through commit() of the base class and so into KeptAnswers, which may send it more than
 * once; a drawing that still travels inside the answers is uploaded first and replaced by its
 * address. A drawing can also be uploaded by itself, outside that queue. Keys that the book shares
 * with other sub-apps for recording go to the base class.
 */
#include "shell/subapp/LibraryPlatformApiProxy.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/subapp/SubAppMessageConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/Shortcuts.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

using rt::Value;
using Keys = SubAppMessageConstant;

namespace {

const QString gameName = "library_book_learnings";

Value deviceInfo() {
    return Value::object({{"isAndroid", EnvUtil::isAndroid()},
                          {"device_model", EnvUtil::deviceModel()},
                          {"manufacturer", EnvUtil::manufacturer()},
                          {"os", EnvUtil::osFullName()}});
}

/// The addresses among which there is a picture that has none yet; undefined when all have.
Value unsentPictures(const Value& answers) {
    // Only the first address of a record is looked at. What comes back is the list inside the
    // answers, not a clone, and commitAnswers() relies on that to write the address into it.
    for (const Value& record : answers["results"].items())
        if (const Value pictures = record["ugc_urls"]["img_urls"];
            pictures.at(0).text().startsWith(Keys::UNSENT_PICTURE))
            return pictures;
    return {};
}

}  // namespace

// Replaces the table of the base class, so a key that is handled only there gets no answer here.
// The panel key takes its data in the order type, text, title, whereas the base class expects
// text, title, type.
void LibraryPlatformApiProxy::handle(const Request& request) {
    const auto& [key, data, callback, onFail] = request;
    if (key == Keys::A2P_LIBRARY_COMMIT_ANSWER)
        commitAnswers(request);
    else if (key == Keys::A2P_LIBRARY_PREVIEW_WORKS)
        service().previewLibraryResult(data, callback, request.failure());
    else if (key == Keys::A2P_LIBRARY_SHARE_WORKS)
        service().shareLibraryResult(data, callback, request.failure());
    else if (key == Keys::A2P_LIBRARY_GET_VIDEO_URL)
        getVideoUrl(request);
    else if (key == Keys::A2P_LIBRARY_UPLOAD_UGC)
        uploadDrawing(request);
    else if (key == Keys::A2P_LIBRARY_GET_DEVICE_INFO)
        request.answer(deviceInfo());
    else if (key == Keys::A2P_LEARN_PACK_ASSETS_ERROR)
        reportBrokenBook();
    else if (key == Keys::A2P_LEARN_SHOW_MSG_PANEL)
        showPanel(data.at(0).text(), data.at(1).text(), data.at(2).text(), callback, onFail);
    else
        handleRecordingKey(request, gameName);
}

Value LibraryPlatformApiProxy::message2platformSync(const QString& key, const Value& data) {
    if (key == Keys::A2P_LIBRARY_PLAY_VIDEO)
        send(NotificationName::POPUP,
             MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::WORK_VIDEO), true, data));
    return nullptr;
}

void LibraryPlatformApiProxy::reportBrokenBook() {
    const int packId = context().recoverData["dlc_id"].toInt();
    facade().proxy<LocalStorageProxy>()->libraryDelegate().checkStoredPack(packId);
    // The school may have changed the book since the list of books was fetched.
    service().dirtyLibraryBookList();
}

// The closure runs anew at each attempt. Once an upload has succeeded, the address stands in the
// answers, so a later attempt finds that picture sent and does not upload it again.
void LibraryPlatformApiProxy::commitAnswers(const Request& request) {
    const Value& answers = request.data;
    commit(request, answers, [answers](const OnSuccess& onSuccess, const OnFail& onFail) {
        const auto send = [=] { service().commitLibraryResult(answers, onSuccess, onFail); };
        const Value pictures = unsentPictures(answers);
        if (pictures.isNone()) return send();
        const auto enter = [=, pupil = service().session().passportId](const Value& url) {
            // The captured list is const, so a second handle to it is made for the change. Both
            // refer to the same list, and thus send() passes on the new address.
            Value(pictures).setAt(0, url);
            // Another one may have signed in meanwhile.
            if (service().session().passportId == pupil) return send();
            onFail(std::make_shared<KidoraErrorEvent>("not signed in"));
        };
        // Cuts off the marker and leaves the bare picture, which is what upload() expects.
        upload(pictures.at(0).text().mid(Keys::UNSENT_PICTURE.size()), enter, onFail);
    });
}

void LibraryPlatformApiProxy::getVideoUrl(const Request& request) {
    const auto ready = [request](const Value& video) { request.answer(video["resource_url"]); };
    service().getPreviewLibraryResult(request.data, ready, request.failure());
}

// Checked before the upload starts; when mayCommit() refuses, it has already reported the failure
// itself.
void LibraryPlatformApiProxy::uploadDrawing(const Request& request) {
    if (mayCommit(request)) upload(request.data.text(), request.callback, request.failure());
}

void LibraryPlatformApiProxy::upload(const QString& picture, const OnSuccess& onSuccess,
                                     const OnFail& onFail) {
    // The passport is noted before the token is asked for, so a change of user during that call
    // does not put the picture under another name.
    const auto send = [=, pupil = passportId()](const Value& answer) {
        const Value body = Value::object({{"validate_key", answer["upload_token"]},
                                          {"passport_id", pupil},
                                          {"game_name", gameName},
                                          {"image_content", picture},
                                          {"file_ext", "jpg"}});
        service().uploadUGC(body, onSuccess, onFail);
    };
    service().generateUploadToken(send, onFail);
}
