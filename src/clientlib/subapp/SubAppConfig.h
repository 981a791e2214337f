/*
 * Holds the settings that a sub-app is started with, as plain fields whose initialisers are the
 * defaults. The factory functions return shared pointers that can be handed to ISubApp::start() as
 * a BaseConfig, and the caller can still adjust the fields before that.
 */
#pragma once

#include "runtime/base/Value.h"

#include <QString>

#include <functional>
#include <memory>

/// The start configuration of a sub-app; each takes its own kind.
struct BaseConfig {
    // Makes the type polymorphic, so that a receiver of the base pointer can find the real kind
    // with dynamic_pointer_cast.
    virtual ~BaseConfig() = default;
};

/// For the exercise player.
struct LearningConfig : BaseConfig {
    static inline const QString EXERCISE = "EXERCISE";
    static inline const QString ERRORBANK = "ERRORBANK";
    static inline const QString FOROVINA = "FOROVINA";

    bool useZipResource = true;
    bool useATFTexture = false;
    QString skeletonZipType;  // null: "atf_skeleton_zip"
    QString assetsUrlBase;
    QString dlcAssetsUrlBase;
    // One of the three constants above. It is plain text, so the compiler does not notice a
    // misspelt mode.
    QString curtMode = EXERCISE;
    int maxTries = 2;
    bool startFromHead = false;
    bool quickFeedback = true;
    bool needTimer = false;
    bool needExplain = true;
    bool submitRecordWithdraw = true;
    bool needResultPanel = true;
    bool needRecoverAnswer = false;
    bool needLoadBgSkin = true;
    rt::Value score_style = nullptr;
    // Empty unless templateCfgForOvina() or the caller sets it; calling an empty std::function
    // throws, so test it first.
    std::function<QString(const rt::Value&)> titleFunction;

    static std::shared_ptr<LearningConfig> defaultCfg();
    static std::shared_ptr<LearningConfig> templateCfgForExercise();
    static std::shared_ptr<LearningConfig> templateCfgForErrorBank();
    static std::shared_ptr<LearningConfig> templateCfgForOvina();
};

/// For the scene engine.
struct OrvelConfig : BaseConfig {
    rt::Value appFirstSceneInitData = nullptr;
    QString appPathPrefix;
    QString appSceneUIPathPrefix;
    QString appSceneDLCZipName;
    QString appSceneDLCPathPrefix;
    bool appSceneDLCUseZip = false;
    bool appSceneDLCUseATF = false;

    static std::shared_ptr<OrvelConfig> templateCfgForLibrary();
    rt::Value toJson() const;
};
