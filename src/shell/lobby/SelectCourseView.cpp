/*
 * Lays out the band of courses along the lower edge of the screen and turns touches into events.
 * onCreateComplete reads the sizes, builds the fixed parts and ends with an empty updateData, so
 * the view is consistent before the lobby brings courses. Each updateData spreads the courses
 * evenly and then lets placeToys fill the gaps that are left. updateCover changes only the
 * pictures and leaves the layout alone.
 */
#include "shell/lobby/SelectCourseView.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/UIHelper.h"

using shellui::UIHelper;

namespace {

// Below the upper edge of the band
constexpr double configTop = 10;
constexpr double itemTop = 55;

constexpr int toyRoom = 150;

rt::Texture::Ptr coverOf(const UserCourseVo& course, const CourseProxy::Covers& covers) {
    const auto found = covers.find(course.courseId);
    return found == covers.end() ? nullptr : found->second;
}

}  // namespace

void SelectCourseView::onCreateComplete() {
    // Both sizes are read first, since the band, the height of the items and the gaps are computed
    // from them.
    _baseH = getPayload("baseH").toInt();
    _courseW = getPayload("courseW").toInt();
    createBand();
    for (size_t i = 0; i < _items.size(); ++i) {
        _items[i] = getItem<CourseCoverItem>("item_" + QString::number(i));
        createItem(_items[i]);
    }
    for (size_t i = 0; i < _toys.size(); ++i)
        _toys[i] = getItem("toy_" + QString::number(i));
    updateData({});
}

void SelectCourseView::createBand() {
    const double top = UIHelper::screenHeight - _baseH;
    const auto backdrop = getItem("touchBg");
    backdrop->setWidth(UIHelper::screenWidth);
    backdrop->setHeight(UIHelper::screenHeight);
    shellui::onTouch(*backdrop, rt::TouchPhase::Ended, _life,
                     [this] { dispatchEventWith(EVT_EXIT); });

    const auto band = std::make_shared<rt::Quad>(UIHelper::screenWidth, _baseH, 0);
    band->setAlpha(0.2);
    band->setY(top);
    addChildAt(band, 1);

    _btnConfig = getItem<rt::Button>("btnConfig");
    _btnConfig->setPosition(UIHelper::screenWidth - _btnConfig->width(), top + configTop);
    _btnConfig->on(rt::events::TRIGGERED, _life,
                   [this] { dispatchEventWith(EVT_ENTER_CHANGE_COURSE); });
}

void SelectCourseView::createItem(const CourseCoverItem::Ptr& item) {
    // The bare pointer keeps the handlers from owning the item they hang on. An item without a
    // course tells nothing.
    const auto tell = [this, item = item.get()](const QString& event) {
        if (item->data()) dispatchEventWith(event, false, item->data());
    };
    item->setY(UIHelper::screenHeight - _baseH + itemTop);
    _buttons.addBtnBehavior(item->touchContainer());
    item->touchContainer()->on(rt::events::TRIGGERED, _life, [=] { tell(EVT_ENTER_COURSE); });
    item->btnAdd()->on(rt::events::TRIGGERED, _life, [=] { tell(EVT_ADD_RECOMMEND_COURSE); });
}

void SelectCourseView::updateData(const CourseProxy::UserCourses& data,
                                  const CourseProxy::Covers& coverTexturesMap) {
    const int count = int(std::min(data.size(), _items.size()));
    const double width = std::max(UIHelper::screenWidth, double(BASE_SCREEN_WIDTH));
    // The gaps at the edges are as wide as those between courses. With a width of 1024 and 3
    // courses of 200 the gap is (1024 - 600) / 4 = 106, and the courses start at 106, 412 and 718.
    const int gap = int((width - _courseW * count) / (count + 1));
    for (int i = 0; i < int(_items.size()); ++i) {
        const CourseCoverItem::Ptr& item = _items[size_t(i)];
        const UserCourseVo::Ptr course = i < count ? data[size_t(i)] : nullptr;
        item->updateData(course, course ? coverOf(*course, coverTexturesMap) : nullptr);
        item->setVisible(bool(course));
        item->setX(gap + i * (_courseW + gap));
    }
    placeToys(count, gap);
}

void SelectCourseView::placeToys(int courses, int gap) {
    // Limited by room and by stock. One course makes 2 gaps, so 4 toys allow 2 in each, and a gap
    // of 320 has room for 320 / 150 = 2. From 4 courses on, 4 / 5 is 0 and no toy shows.
    const int inEachGap = std::min(gap / toyRoom, int(_toys.size()) / (courses + 1));
    for (int i = 0; i < int(_toys.size()); ++i) {
        rt::DisplayObject& toy = *_toys[size_t(i)];
        toy.setVisible(i < inEachGap * (courses + 1));
        // Also guards the divisions below: when inEachGap is 0, every toy is hidden and skipped
        // here.
        if (!toy.visible()) continue;
        const int gapStart = i / inEachGap * (_courseW + gap);
        // Two toys in a gap are centred at 1/3 and 2/3 of its width.
        const double share = double(i % inEachGap + 1) / (inEachGap + 1);
        toy.setX(std::round(gapStart + gap * share - toy.width() / 2));
    }
}

void SelectCourseView::updateCover(const CourseProxy::Covers& coverTexturesMap) {
    for (const CourseCoverItem::Ptr& item : _items)
        if (item->data()) item->updateCover(coverOf(*item->data(), coverTexturesMap));
}
