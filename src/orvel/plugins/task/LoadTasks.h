#pragma once

#include "orvel/plugins/task/TaskBehavior.h"

namespace orvel {

/// Opens the book's zip and gives it to the scene loader.
class LoadLocalExerciseDLCZipDataTask : public TaskBehavior {
public:
    /// Where they are empty, the app's settings hold.
    QString fileName, assetGroup;

protected:
    void onInit() override;
    void onDoTask() override;

private:
    void handOver(const rt::Value& zip);
};

/// Loads a theme layout with its resources into a bundle plugin: the app's, unless another is set.
class LoadPlumoUITask : public TaskBehavior {
public:
    explicit LoadPlumoUITask(QString layoutPath = {}, QString group = {})
        : uiConfigPath(std::move(layoutPath)), assetGroup(std::move(group)) {}

    QString uiConfigPath, assetGroup;

protected:
    /// Where a file of the theme lies.
    virtual QString filterPath(const QString& path) const { return path; }
    void onInit() override;
    void onDoTask() override;

    ViewAssetsBundlePlugin* mViewAssetsBundlePlugin = nullptr;
};

/// The same for the theme that all scenes share.
class LoadSceneCommonUITask : public LoadPlumoUITask {
protected:
    QString filterPath(const QString& path) const override;
    void onInit() override;
};

}  // namespace orvel
