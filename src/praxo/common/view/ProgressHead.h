#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "runtime/display/MovieClip.h"

namespace praxo {

/// The bar "finishProgress" with the pupil's "head" riding on it. Either may be missing.
class ProgressHead {
public:
    ProgressHead() = default;
    /// The head starts where it stands now.
    explicit ProgressHead(const shellui::ISUContainer& parts);

    /// 1 to 5; any other number shows the guest.
    void setHead(int avatar);
    void setProgress(int done, int total);

    const std::shared_ptr<shellui::SUMaskProgressBar>& bar() const { return _bar; }
    const rt::MovieClip::Ptr& head() const { return _head; }

private:
    std::shared_ptr<shellui::SUMaskProgressBar> _bar;
    rt::MovieClip::Ptr _head;
    double _startX = 0;
};

}  // namespace praxo
