#pragma once

#include "objutil/ClassRef.h"
#include "orvel/data/PropertyBag.h"
#include "orvel/data/answer/AnswerVO.h"

#include <functional>
#include <map>

namespace orvel {

class SceneBehavior;
class SceneData;

/// A row of the module table: how the pages of one kind are played.
///
///     std::make_shared<SceneModuleData>(ClassRef<SceneBehavior>::of<RebusBehavior>(),
///     "LB_QAP_RBS_v2")
struct SceneModuleData {
    using Ptr = std::shared_ptr<SceneModuleData>;

    explicit SceneModuleData(objutil::ClassRef<SceneBehavior> behavior = {}, QString layout = {},
                             objutil::ClassRef<AnswerVO> answer = {})
        : behaviorCls(behavior), uiName(std::move(layout)), answerCls(answer) {}

    /// Null without a layout.
    QString uiConfigFilePath() const { return uiName.isEmpty() ? QString() : layoutPathOf(uiName); }
    static QString layoutPathOf(const QString& name) { return name + "/" + name + ".xml"; }

    /// The module id, once it is registered.
    QString name;
    objutil::ClassRef<SceneBehavior> behaviorCls;
    /// Of the theme layout and its main component; empty for pages that build their own view.
    QString uiName;
    objutil::ClassRef<AnswerVO> answerCls;
    /// When set, it makes the behaviours in the place of the class.
    std::function<std::shared_ptr<SceneBehavior>(const SceneData&)> createSceneBehaviorFn;
    /// Shared by all scenes of the module.
    PropertyBag extraData;
};

/// By module id.
using SceneModuleMap = std::map<QString, SceneModuleData::Ptr>;

}  // namespace orvel
