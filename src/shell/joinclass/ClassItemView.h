#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "shell/core/model/account/ClassesVo.h"

/// A slot in the list of a pupil's classes: a class that she can leave, or room for another.
class ClassItemView : public shellui::SUContainer {
public:
    /// Without a class it offers to join one of a training school, or of her own school.
    void refresh(const ClassesVo::Ptr& record, bool isPrivate = true);
    unsigned classId() const { return _classId; }

    rt::DisplayObject::Ptr btnQuit() const { return part("hasClass", "btnQuitClass"); }
    rt::DisplayObject::Ptr btnAddPublic() const { return part("addClass", "btnAddPublicClass"); }
    rt::DisplayObject::Ptr btnAddPrivate() const { return part("addClass", "btnAddPrivateClass"); }

private:
    rt::DisplayObject::Ptr part(const QString& group, const QString& name) const {
        return getItem<SUContainer>(group)->getItem(name);
    }

    unsigned _classId = 0;
};
