#pragma once

#include "praxo/common/ExercisesManager.h"
#include "praxo/common/LearningsMapping.h"
#include "runtime/base/Lifetime.h"
#include "runtime/base/Xml.h"
#include "runtime/preload/Asset.h"

#include <set>

namespace praxo {

class LearningBaseApp;

/// How many exercises before and after the one asked for are loaded with it: before it is shown
/// (curt…), and in the background (next…). What lies outside the second window is dropped.
struct LoadWindows {
    int curtLoadPre = 0;
    int curtLoadNext = 0;
    int nextLoadPre = 1;
    int nextLoadNext = 0;
};

/// A layout with the resources that it names, all in the store.
struct LoadedSkin {
    rt::XmlElement::Ptr layout;
    std::vector<rt::Asset::Ptr> resources;
};

/// Loads skins, and keeps the resources of the exercises around the current one. When something
/// cannot be loaded, the pupil is told, the run ends, and the callback is never called.
class LearningsLoader {
public:
    using Callback = std::function<void()>;
    using SkinCallback = std::function<void(const LoadedSkin&)>;

    LearningsLoader(LearningBaseApp& app, ExercisesManager& status) : _app(app), _status(status) {}

    /// The layout of that name in "cfg", then its resources, into the group. Sounds that are
    /// missing are left out where `needsSounds` is false. Any other failure calls onError.
    void loadLayout(const QString& name, const QString& group, bool needsSounds,
                    const SkinCallback& callback, const Callback& onError);

    /// Shows the waiting indicator; the caller closes it.
    void loadSkin(const ModuleVo& module, Callback callback);
    void registerUIRes();
    void unRegisterUIRes();
    const std::optional<ModuleVo>& curtModuleVo() const { return _curtModuleVo; }
    QString curtResGroup() const { return _curtModuleVo ? _curtModuleVo->wrapper : QString(); }
    /// Drops the skins of the current module's group.
    void cleanRes();

    void setLoadIndex(const LoadWindows& windows) { _windows = windows; }
    /// The window of an exercise, by default the current one. It waits for a background load, and
    /// is ignored while another caller does.
    void loadAndCleanExeRes(Callback callback, int loadIndex = -1);
    /// By default around the next exercise. Ignored while another one runs.
    void backgroundLoad(int index = -1);
    /// The same, and the skin of the next exercise.
    void backgroundLoadNext();
    bool doingBackgroundLod() const { return _doingBackgroundLod; }
    /// Shows the waiting indicator until the background load ends, and calls then.
    void waitForBackgroundLoad(Callback callback);
    void clearLoadPendingCallback() { _loadPendingCallback = nullptr; }

    /// Drops all that the current exercise does not use.
    void clearPreExerciseRes() { cleanOldExeRes({_status.curtExeIndex()}); }
    void clearHasLoadResIndexList() { cleanOldExeRes({}); }
    const std::set<int>& hasLoadResIndexList() const { return _loaded; }

private:
    void loadModuleSkin(const ModuleVo& module, const SkinCallback& callback);
    void preloadNextSkin();
    std::set<int> window(int index, int before, int after) const;
    void loadNearbyExeRes(const std::set<int>& indices, const Callback& callback);
    void loadAndCleanNextComplete();
    void cleanOldExeRes(const std::set<int>& kept);
    void assetsErrorHandler();

    LearningBaseApp& _app;
    ExercisesManager& _status;
    std::optional<ModuleVo> _curtModuleVo;
    LoadedSkin _skin;
    bool _doingSkinLoad = false;
    Callback _afterSkinPreload;
    LoadWindows _windows;
    std::set<int> _loaded;
    bool _doingBackgroundLod = false;
    Callback _loadPendingCallback;
    bool _hasFailed = false;
};

}  // namespace praxo
