#pragma once

#include "runtime/display/Texture.h"
#include "shell/core/model/packages/CoverLoadQueue.h"

#include <QSet>

#include <map>

/// The covers of one kind that a screen shows, each loaded once when it is first wanted. They lie
/// in a group of the shell's asset store, which the screen clears when it closes.
///
///     _covers.onLoaded = [this](const QString& key, const rt::Texture::Ptr& cover) { … };
///     tile.updateCover(_covers.get(QString::number(id), id));
class CoverCache {
public:
    struct Options {
        QString group;
        /// Before the key in the name of the asset.
        QString prefix = {};
        /// A cover that failed is loaded again when it is next wanted.
        bool asksAgain = false;
    };

    CoverCache(std::shared_ptr<CoverLoadQueue> queue, Options options);
    ~CoverCache();

    /// A cover that get() did not have has come.
    std::function<void(const QString& key, const rt::Texture::Ptr& cover)> onLoaded;

    /// Null as long as it is not there; the target is what the queue loads it by.
    rt::Texture::Ptr get(const QString& key, const rt::Value& target);
    /// The same without loading.
    rt::Texture::Ptr find(const QString& key) const;

    /// How many were loaded and not freed since.
    int size() const { return int(_loaded.size()); }
    /// Frees all others; they are loaded again when they are wanted.
    void keepOnly(const QStringList& keys);
    /// Frees all, and forgets those that wait for their turn. What failed stays so.
    void clear();

private:
    void ended(const rt::Value& target);

    std::shared_ptr<CoverLoadQueue> _queue;
    Options _options;
    std::map<QString, rt::Value> _loading;  // their targets
    QSet<QString> _loaded;
    QSet<QString> _failed;
    rt::Lifetime _life;
};
