/*
 * Fills one slot of the class list: with a class it shows the class's texts, without one the add
 * button that suits the kind of slot.
 */
#include "shell/joinclass/ClassItemView.h"

#include "runtime/text/TextField.h"

namespace {

constexpr quint32 emptyTint = 0xB3CAD3;
constexpr quint32 noTint = 0xFFFFFF;

}  // namespace

void ClassItemView::refresh(const ClassesVo::Ptr& record, bool isPrivate) {
    const auto filled = getItem<SUContainer>("hasClass");
    setVisible(true);
    filled->setVisible(bool(record));
    getItem("addClass")->setVisible(!record);
    getItem<rt::Image>("bg")->setColor(record ? noTint : emptyTint);
    btnAddPrivate()->setVisible(isPrivate);
    btnAddPublic()->setVisible(!isPrivate);
    // An empty slot keeps the id of its last class, so classId() means something only while
    // "hasClass" is visible.
    if (!record) return;
    _classId = record->id;
    filled->getItem<rt::TextField>("schoolName")->setText(record->schoolName);
    filled->getItem<rt::TextField>("className")->setText(record->className);
    filled->getItem<rt::TextField>("classCode")->setText(QString::number(record->code));
}
