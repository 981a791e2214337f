#pragma once

#include "orvel/sceneBehaviors/libraryBookHome/TempVO.h"
#include "orvel/views/CustomPlumoView.h"
#include "runtime/display/Filter.h"

namespace orvel::libraryBookHome {

/// The tile of an activity: its icon, its name with the finished mark, and for a work of the pupil
/// the ways to its video and its link.
class TemplateItem : public CustomPlumoView {
public:
    using Ptr = std::shared_ptr<TemplateItem>;

    /// To be set before it is shown.
    TempVO::Ptr tempVO;
    std::function<void()> iconClickCallback, shareClickCallback, ugcClickCallback;

    /// What cannot be used gets the filter and takes no touches.
    void refresh(const std::shared_ptr<rt::Filter>& grey);

protected:
    void onInit() override;

private:
    void placeLabel();
    void onTap(const QString& item, const std::function<void()>& call);
};

}  // namespace orvel::libraryBookHome
