#pragma once

#include "praxo/common/view/ProgressHead.h"

namespace praxo {

/// The bar across the top with title, instruction and progress; it also holds the buttons that all
/// exercises share.
class ToolbarSkin : public shellui::SUContainer {
public:
    void onCreateComplete() override;

    void setFinishProgress(int finish, int total);
    void setHead(int avatar) { _progress.setHead(avatar); }
    /// Null in the skins for teens.
    const std::shared_ptr<shellui::SUMaskProgressBar>& finishProgress() const {
        return _progress.bar();
    }

private:
    void showProgressBar(bool isShown);

    ProgressHead _progress;
};

}  // namespace praxo
