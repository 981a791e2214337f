#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/data/SceneData.h"

namespace orvel {

/// Turns finished answers into the records that the host stores.
class AnswerDataProviderPlugin : public OrvelPlugin {
public:
    /// A list, in the order of the scenes.
    rt::Value createAnswerDatas(const std::vector<SceneData*>& sceneDatas) const;
    /// Of the whole book.
    rt::Value createAnswerDatas() const;

    /// Null for a scene that has nothing to commit.
    std::function<rt::Value(const SceneData&)> createAnswerDataFn = [this](const SceneData& scene) {
        return createAnswerData(scene);
    };

protected:
    virtual rt::Value createAnswerData(const SceneData& scene) const;
};

using IAnswerDataProvider = AnswerDataProviderPlugin;

}  // namespace orvel
