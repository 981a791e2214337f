#pragma once

#include "orvel/plugins/scene/SceneMiddlewareBehavior.h"

namespace orvel {

/// Commits the finished answers of the group that is being left, and fetches the link to works
/// that can be shared. When either fails, the pupil is told and stays on her page. When it fails
/// again as she leaves the activity, she may go without.
class LibraryCommitAnswerMiddleWareBehavior : public SceneMiddlewareBehavior {
protected:
    void onDoTask() override;

private:
    objutil::Promise share(int bookId);
    void commitDone();
    void commitFail(const rt::Value& reason);
    void askToLeave();
};

}  // namespace orvel
