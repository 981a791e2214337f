/*
 * Passes an action from one end of the line to a receiver on the other. call() returns what the
 * receiver answers, while callAsync() returns a promise that the receiver settles through the
 * MessageInfo. The two ends find each other by their plugin names at init and hold only weak
 * references, so neither keeps the other alive.
 */
#include "orvel/plugins/external/MessagePipelinePlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "runtime/base/Error.h"

namespace orvel {

using objutil::Promise;

namespace {

void checkName(const QString& actionName) {
    if (actionName.isEmpty()) throw rt::Error("ActionName is null!");
}

}  // namespace

rt::Value MessagePipelinePlugin::call(const QString& actionName, const rt::Value& data) {
    checkName(actionName);
    const auto partner = _partner.lock();
    // The receiver is a copy, so it may replace or remove its own entry while it runs.
    const Receiver receiver = partner ? partner->receiverOf(actionName) : nullptr;
    return receiver ? receiver({actionName, data, {}, {}}) : rt::Value();
}

Promise MessagePipelinePlugin::callAsync(const QString& actionName, const rt::Value& data) {
    checkName(actionName);
    const auto partner = _partner.lock();
    if (!partner) return Promise::resolve();
    const Receiver receiver = partner->receiverOf(actionName);
    if (!receiver) return Promise::reject();

    const objutil::Deferred answer = Promise::deferred();
    // The value that the receiver returns is ignored here: until it calls resolve or reject, the
    // promise stays pending.
    receiver({actionName, data, answer.resolve, answer.reject});
    return answer.promise;
}

void MessagePipelinePlugin::addCallback(const QString& actionName, Receiver receiver) {
    checkName(actionName);
    _receivers[actionName] = std::move(receiver);
}

MessagePipelinePlugin::Receiver MessagePipelinePlugin::receiverOf(const QString& actionName) const {
    const auto own = _receivers.find(actionName);
    // An entry that addCallback() emptied counts as none and falls back to receiveMessageFn.
    return own != _receivers.end() && own->second ? own->second : receiveMessageFn;
}

void MessagePipelinePlugin::onInit() {
    OrvelPlugin::onInit();
    if (!mRootEntity) return;
    MessagePipelinePlugin* partner = nullptr;
    if (name() == INSIDE_MESSAGE_PIPELINE_PLG.text)
        partner = mRootEntity->getPlugin(OUTSIDE_MESSAGE_PIPELINE_PLG);
    else if (name() == OUTSIDE_MESSAGE_PIPELINE_PLG.text)
        partner = mRootEntity->getPlugin(INSIDE_MESSAGE_PIPELINE_PLG);
    // This sets one direction only; the other end makes its own link in its own onInit().
    if (partner) _partner = rt::shared(partner);
}

void MessagePipelinePlugin::onDestroy() {
    _receivers.clear();
    receiveMessageFn = nullptr;
    _partner.reset();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
