#pragma once

#include "objutil/Promise.h"
#include "orvel/core/OrvelPlugin.h"

#include <map>

namespace orvel {

/// One action on its way.
struct MessageInfo {
    QString actionName;
    rt::Value data;
    /// For the answer to callAsync(); both are empty for call().
    objutil::Promise::Settle resolve, reject;

    bool isAsync() const { return bool(resolve); }
};

/// One end of the line between the scenes ("insideMsgPLine") and their host ("outsideMsgPLine"):
/// what is called on one end reaches a receiver of the other at once, which may also throw.
/// HostActions.h lists the actions; one without a name throws Error.
class MessagePipelinePlugin : public OrvelPlugin {
public:
    /// What it answers is the result of call().
    using Receiver = std::function<rt::Value(const MessageInfo&)>;

    explicit MessagePipelinePlugin(std::map<QString, Receiver> receivers = {})
        : _receivers(std::move(receivers)) {}

    /// Undefined when nobody receives it.
    rt::Value call(const QString& actionName, const rt::Value& data = nullptr);
    /// With undefined it is fulfilled when there is no other end, and rejected when that has no
    /// receiver.
    objutil::Promise callAsync(const QString& actionName, const rt::Value& data = nullptr);

    /// An empty one takes the action's receiver away.
    void addCallback(const QString& actionName, Receiver receiver);
    /// For the actions without a receiver of their own.
    Receiver receiveMessageFn;

protected:
    void onInit() override;
    void onDestroy() override;

private:
    Receiver receiverOf(const QString& actionName) const;

    std::map<QString, Receiver> _receivers;
    std::weak_ptr<MessagePipelinePlugin> _partner;
};

using IMessagePipeline = MessagePipelinePlugin;

}  // namespace orvel
