#pragma once

#include "orvel/plugins/behavior/SceneBehavior.h"

namespace orvel {

/// A greeting and a button at random places, for trying the engine. It has no way out, so it
/// belongs in no pupil's book.
class DebugTestSceneBehavior : public SceneBehavior {
public:
    static inline const QString MODULE_ID = "KJ_NEW_PT";

protected:
    void onInit() override;

private:
    void scatter(const rt::DisplayObject::Ptr& view);
};

}  // namespace orvel
