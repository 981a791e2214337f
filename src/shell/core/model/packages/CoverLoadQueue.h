#pragma once

#include "runtime/base/EventDispatcher.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>

class LocalStorageProxy;

/// Loads the covers that a screen shows, one at a time and the newest wish first. A target names
/// what is loaded together; two lists are the same target when they are the same object. This class
/// loads the covers of units, each target being the id of one.
class CoverLoadQueue : public rt::EventDispatcher {
public:
    /// A target was loaded (data: the target).
    static inline const QString EVT_LOAD_COMPLETE = "EVT_LOAD_COMPLETE";

    explicit CoverLoadQueue(QString group) : _group(std::move(group)) {}

    /// Gets a target whose load failed or was stopped.
    std::function<void(const rt::Value& target)> onFail;

    /// A target that waits already is moved.
    void loadTarget(const rt::Value& target);
    /// A list of targets, of which the first is loaded first.
    void loadTargetList(const rt::Value& targets);
    /// Forgets the targets that wait.
    void clean() { _waiting.clear(); }
    /// Ends the queue; nothing is reported any more.
    void destroy();

    bool isLoading() const { return _isLoading; }
    /// False: the oldest wish first, and lists from their end.
    bool useStackSort = true;

protected:
    /// Starts to load a target. It ends with exactly one call of complete() or fail().
    virtual void loadOneHandler(const rt::Value& target);

    const QString& group() const { return _group; }
    /// Null when there is none.
    static std::shared_ptr<LocalStorageProxy> storage();
    using Call = std::function<void()>;
    Call complete() {
        return _life.bind([this] { loadOneComplete(); });
    }
    Call fail() {
        return _life.bind([this] { loadOneFail(); });
    }
    void loadOneComplete();
    void loadOneFail();

private:
    void add(const rt::Value& target);
    void startNext();
    void finish();

    QString _group;
    /// The next one is at the back.
    std::deque<rt::Value> _waiting;
    std::optional<rt::Value> _current;
    bool _isLoading = false;
    bool _isDestroyed = false;
    rt::Lifetime _life;
};

/// Loads the covers of courses. A target is a list of course ids.
class CourseCoverLoadQueue : public CoverLoadQueue {
public:
    using CoverLoadQueue::CoverLoadQueue;

protected:
    void loadOneHandler(const rt::Value& target) override;
};

/// Loads the covers of categories. A target is a list of category ids.
class CategoryCoverLoadQueue : public CoverLoadQueue {
public:
    using CoverLoadQueue::CoverLoadQueue;

protected:
    void loadOneHandler(const rt::Value& target) override;
};

/// Loads the covers of library books. A target is the id of one.
class LibraryCoverLoadQueue : public CoverLoadQueue {
public:
    using CoverLoadQueue::CoverLoadQueue;

protected:
    void loadOneHandler(const rt::Value& target) override;
};

/// Loads the covers and icons of course videos, each kind into its own group. A target is [key,
/// course id, whether it is the icon].
class MvCoverLoadQueue : public CoverLoadQueue {
public:
    using CoverLoadQueue::CoverLoadQueue;

protected:
    void loadOneHandler(const rt::Value& target) override;
};
