#pragma once

#include "orvel/plugins/scene/SceneMiddlewareBehavior.h"

namespace orvel {

/// Commits the finished answers of the group that is being left, and fetches the link to works
/// that can be shared. When either fails, the pupil is told and stays on her page.
class LibraryCommitAnswerMiddleWareBehavior : public SceneMiddlewareBehavior {
protected:
    void onDoTask() override;

private:
    objutil::Promise share(int bookId);
    void commitDone();
    void commitFail(const rt::Value& reason);
};

}  // namespace orvel
