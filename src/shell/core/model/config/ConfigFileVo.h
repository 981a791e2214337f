#pragma once

#include "runtime/base/Value.h"

#include <QDateTime>
#include <QString>

#include <memory>

/// What the app knows of one of the configuration files on the content hosts.
struct ConfigFileVo : rt::SharedObject {
    using Ptr = std::shared_ptr<ConfigFileVo>;

    // Keys of the files
    static inline const QString KEY_COURSE_CFG = "course_cfg";
    static inline const QString KEY_TEMPLATE_CFG = "template_cfg";
    static inline const QString KEY_MODULE_CFG = "module_cfg";
    static inline const QString KEY_EXERCISE_STYLE_CFG = "exercise_style_cfg";
    static inline const QString KEY_AB_TEST_CFG = "key_ab_test_cfg";

    /// The record made of the content: TemplateManager, ModuleCfgVo, ExerciseCfgVo, or an object
    /// with the ABTestCfgVo of each test. None until it came.
    rt::Value cfgData;
    QString version;        // last accepted
    QString remoteVersion;  // on the server, when it was last asked
    QDateTime lastUpdateTime;
    QString key;
    bool isUpdating = false;
};
