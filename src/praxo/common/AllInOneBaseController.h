#pragma once

#include "praxo/common/LearningBaseController.h"
#include "runtime/display/Steps.h"

namespace shellui {
class SUSkeletonMovie;
}

namespace praxo {

/// The times of the "try again" badge.
struct PopTimes {
    double grow = 0.8;     // seconds
    qint64 turnAt = 1200;  // ms from the start
    double shrink = 0.6;   // seconds
};

/// A controller with a module skin. A module is a row of exercises with one code; modules of the
/// same controller class that follow each other run on one object.
///
/// Back, Next and Finish are bound here. Most types derive from ExerciseController instead.
class AllInOneBaseController : public LearningBaseController {
public:
    using LearningBaseController::LearningBaseController;

    /// Cleans the former module, loads the skin and announces the new one.
    void initModule(const ModuleVo& module);
    const std::optional<ModuleVo>& curtModuleVo() const { return _curtModuleVo; }
    /// Null between modules.
    const shellui::SUContainer::Ptr& moduleSkin() const { return _moduleSkin; }
    void destroy() override;

protected:
    /// Calls registerItem() for the views of the type.
    virtual void registerUiBuilder() {}
    /// Calls createModuleSkin(), and sets up what stays for the whole module.
    virtual void initModuleUI() {}
    /// The module ends: lets go of all that initModuleUI() made. The skin is disposed afterwards.
    virtual void releaseModuleUI() {}
    virtual LoadWindows loadWindows() const { return {}; }
    virtual int maxTries() const { return _app.LearningCfg().maxTries; }

    void beforeDoExercise(const ExerciseQueueCell::Ptr& cell) override;
    void doExercise(const ExerciseQueueCell::Ptr& cell) override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

    /// Items of that type in the skin are built as View, until the module ends.
    template <class View>
    void registerItem(const QString& type) {
        _app.uiFactory().registerComponentBuilder<View>(type);
        _itemTypes += type;
    }
    /// Builds the component into the base layer. Throws rt::Error when the skin has none.
    void createModuleSkin(const QString& component);
    template <class View = rt::DisplayObject>
    std::shared_ptr<View> skinItem(const QString& name) const {
        return _moduleSkin->getItem<View>(name);
    }

    // Resources.
    void loadAndCleanExeRes(std::function<void()> callback);
    void backgroundLoadNext() { _app.learningsLoader().backgroundLoadNext(); }
    void backgroundLoad(int index) { _app.learningsLoader().backgroundLoad(index); }
    QString curtResGroup() const { return _app.learningsLoader().curtResGroup(); }
    /// What is missing is logged, and null.
    rt::Value getPreLoadAsset(const QString& name, const QString& group = {}) const;
    rt::Value getMoudleAsset(const QString& name) const {
        return getPreLoadAsset(name, curtResGroup());
    }
    /// An atlas that the skin names. Throws rt::Error when it is missing.
    rt::TextureAtlas::Ptr moduleAtlas(const QString& name) const;
    /// A picture of the exercise.
    std::shared_ptr<shellui::SUSkeletonMovie> getSUSkeletonMovie(const QString& name,
                                                                 int index = 1) const;

    /// Ends the module. Its skin's files stay in the store unless they are to be destroyed.
    void clean(bool destroyRes = false);
    void showProgress();
    /// Keeps all touches from the player for as long as the lock is held.
    rt::TouchLock lockPlayer() const { return rt::TouchLock(rt::shared(&_app)); }
    /// Pops the badge up and away again; `done` follows unless the exercise is left before.
    void popTryAgain(const PopTimes& times = {}, std::function<void()> done = {});

    /// Until the module ends.
    rt::Lifetime _moduleLife;

private:
    void loadSkinComplete();
    void bindButtons();
    void placeTryAgain();
    QString instruction() const;

    std::optional<ModuleVo> _curtModuleVo;
    shellui::SUContainer::Ptr _moduleSkin;
    QStringList _itemTypes;
};

}  // namespace praxo
