#pragma once

#include "clientlib/shellui/SUContainer.h"

/// The row of a unit on a homework's card: its name, how far it is done, and its chest.
class HomeworkItemView : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<HomeworkItemView>;

    /// Without a record the row is hidden.
    void updateData(const rt::Value& unit);
    const rt::Value& data() const { return _data; }
    /// Whether the unit can be done on a tablet.
    bool unitMobileOn() const { return _data["unit_mobile_on"].toFlag(); }

private:
    rt::Value _data;
};
