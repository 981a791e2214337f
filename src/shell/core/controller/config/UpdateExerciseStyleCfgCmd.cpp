/*
 * Replaces the score styles with a newly fetched file. An unreadable one leaves the old styles in
 * use, and as the time is noted all the same, they count as fresh until CHECK_TIME_DELAY has
 * passed.
 */
#include "shell/core/controller/config/UpdateExerciseStyleCfgCmd.h"

#include "runtime/base/Clock.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/config/ExerciseCfgVo.h"

void UpdateExerciseStyleCfgCmd::update() {
    const QString base = facade().proxy<EnvProxy>()->staticDataBaseUrl();
    fetchText(base + AssetsConstant::CFG_EXERCISE_STYLE, [this](const QString& file) {
        record()->lastUpdateTime = rt::clock().now();
        if (const auto cfg = decode(file.toUtf8(), "cannot read the score styles: "))
            record()->cfgData = std::make_shared<ExerciseCfgVo>(*cfg);
        closeUpdate();
    });
}
