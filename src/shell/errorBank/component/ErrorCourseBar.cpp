/*
 * Keeps a fixed row of six course tiles and remembers the current one in _curtIndex. A tap only
 * dispatches EVT_CLICK_COURSE; the listener has to call setHighLight() to make that course
 * current. getCurtCourseData() then reads the data back from the tile.
 */
#include "shell/errorBank/component/ErrorCourseBar.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/utils/ButtonBehaviorDelegate.h"

void ErrorCourseBar::onCreateComplete() {
    for (int i = 0; i < SIZE; ++i) {
        _items.append(getItem<ErrorCourseItem>("course" + QString::number(i)));
        _items[i]->on(rt::events::TRIGGERED, _life,
                      [this, i] { dispatchEventWith(EVT_CLICK_COURSE, false, _items[i]); });
    }
}

void ErrorCourseBar::addBtnBehavior(ButtonBehaviorDelegate& behavior) {
    for (const auto& item : _items)
        behavior.addBtnBehavior(item);
}

void ErrorCourseBar::removeBtnBehavior(ButtonBehaviorDelegate& behavior) {
    for (const auto& item : _items)
        behavior.removeBtnBehavior(item);
}

void ErrorCourseBar::updateData(const std::vector<rt::Value>& courses, int highlighted) {
    const int count = std::min(int(courses.size()), SIZE);
    const int base = std::max(int(shellui::UIHelper::screenWidth), BASE_SCREEN_WIDTH);
    const int space = int(base * getPayload("spaceRatio").toDouble());
    const int barWidth = int(base * getPayload("screenWidthRatio").toDouble());
    const double step = _items[0]->width() + space;
    // Centres the filled tiles. For 3 tiles of width 100, a space of 20 and a bar of 900, step is
    // 120, the row is 3 * 120 - 20 = 340 wide, and the tiles stand at 280, 400 and 520.
    const int first = int((barWidth - (count * step - space)) / 2);
    for (int i = 0; i < SIZE; ++i) {
        _items[i]->updateData(i < count ? courses[i] : rt::Value());
        _items[i]->setX(first + i * step);
    }
    // Comes after the tiles are filled, because setHighLight() accepts only a visible one.
    setHighLight(highlighted);
}

void ErrorCourseBar::updateCovers(const CourseProxy::Covers& covers) {
    for (const auto& item : _items) {
        const auto cover = covers.find(item->courseId());
        item->updateCover(cover == covers.end() ? nullptr : cover->second);
    }
}

void ErrorCourseBar::setHighLight(int index) {
    for (int i = 0; i < _items.size(); ++i) {
        // An index of -1 or of a hidden tile highlights nothing and leaves _curtIndex as it was.
        const bool isChosen = i == index && _items[i]->visible();
        _items[i]->setHighLight(isChosen);
        if (isChosen) _curtIndex = i;
    }
}

rt::Value ErrorCourseBar::getCurtCourseData() const {
    return _items.isEmpty() ? nullptr : _items[_curtIndex]->data();
}

void ErrorCourseBar::dispose() {
    _life.end();
    _items.clear();
    SUContainer::dispose();
}
