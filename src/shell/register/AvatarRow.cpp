/*
 * Lays out five pictures in a row and remembers which one was tapped. A tap redraws the row and
 * then tells the owner, who can read type() by that time. Types count from 1 and the arrays from
 * 0, while type 0 stands for no choice.
 */
#include "shell/register/AvatarRow.h"

#include "clientlib/shellui/Controls.h"

AvatarRow::AvatarRow(shellui::SUContainer::Ptr box, const Places& places,
                     std::function<void()> onChosen)
    : _box(std::move(box)), _places(places), _onChosen(std::move(onChosen)) {
    for (int type = 1; type <= COUNT; ++type)
        shellui::onTouch(*pictureOf(type), rt::TouchPhase::Ended, _life,
                         [this, type] { choose(type); });
    showAll();
}

rt::DisplayObject::Ptr AvatarRow::pictureOf(int type) const {
    return _box->getItem(LUMO_NAME_ARR[size_t(type - 1)]);
}

void AvatarRow::place(int type, double centre, Stand stand) {
    const auto picture = pictureOf(type);
    // The scale goes first because the width and height read below depend on it. A picture 200
    // wide at scale 0.5 measures 100, so a centre of 250 puts its x at 200.
    picture->setScale(stand.scale);
    picture->setPosition(centre - picture->width() / 2, stand.bottom - picture->height());
}

void AvatarRow::showAll() {
    _box->setVisible(true);
    _box->setTouchable(true);
    for (int type = 1; type <= COUNT; ++type) {
        pictureOf(type)->setVisible(true);
        place(type, _places.centres[size_t(type - 1)],
              type == _type ? _places.chosen : _places.waiting);
    }
    // The last child is drawn on top, so the enlarged picture covers its neighbours and not the
    // reverse.
    if (_type) _box->setChildIndex(pictureOf(_type), _box->numChildren() - 1);
}

void AvatarRow::showAlone(QPointF feet) {
    _box->setVisible(true);
    _box->setTouchable(false);
    for (int type = 1; type <= COUNT; ++type)
        pictureOf(type)->setVisible(type == _type);
    if (_type) place(_type, feet.x(), {feet.y(), _places.chosen.scale});
}

void AvatarRow::choose(int type) {
    // A second tap on the same picture changes nothing, and the owner is not told.
    if (std::exchange(_type, type) == type) return;
    showAll();
    _onChosen();
}
