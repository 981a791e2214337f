/*
 * Builds a row of five video slots from the layout's payload and shows one course in it. The slots
 * are made once and then refilled: updateGroupView decides which are visible, updateCover sets
 * their pictures. A tap goes out as an event with the slot's index; raising the slot is left to
 * the listener.
 */
#include "shell/video/view/VideoGroupPageView.h"

#include "clientlib/shellui/UIHelper.h"

using shellui::UIHelper;

namespace {

constexpr double usualSmallScale = 0.9;

double fieldOf(const QString& text, int index) {
    return text.section(',', index, index).toDouble();
}

QRectF rectOf(const QString& text) {
    if (text.count(',') != 3) return {};
    return {fieldOf(text, 0), fieldOf(text, 1), fieldOf(text, 2), fieldOf(text, 3)};
}

}  // namespace

void VideoGroupPageView::onCreateComplete() {
    const VideoUnitView::Layout layout = readLayout();
    for (int index = 0; index < MAX_UNIT_NUM; ++index)
        addUnit(index, layout);
}

// Zero counts as absent: a payload of 0 or text that is no number gives the standard, so
// smallScale cannot be set to 0.
double VideoGroupPageView::number(const QString& payload, double standard) const {
    const double value = getPayload(payload).toDouble();
    return value != 0 ? value : standard;
}

VideoUnitView::Layout VideoGroupPageView::readLayout() const {
    const QString position = getPayload("coverContainerPosition");
    return {.rotation = number("rotation"),
            .allMoveUp = number("allMoveUp"),
            .coverContainerUp = number("coverContainerUp"),
            .smallScale = number("smallScale", usualSmallScale),
            .bigScale = number("bigScale", 1),
            .coverRect = rectOf(getPayload("coverRect")),
            .coverContainerPosition = {fieldOf(position, 0), fieldOf(position, 1)}};
}

void VideoGroupPageView::addUnit(int index, const VideoUnitView::Layout& layout) {
    const QString ordinal = QString::number(index + 1);
    const auto unit = std::make_shared<VideoUnitView>(
        index, getItem<rt::Image>("bg")->texture(), getItem<rt::Image>("fg")->texture(),
        getItem("unit_" + ordinal), getItem<rt::MovieClip>("unitName_" + ordinal), layout);
    place(*unit);
    addChild(unit);
    _units.push_back(unit);
    _taps.add(unit, [this, index] { dispatchEventWith(EVT_CLICK_UNIT, false, index); });
}

void VideoGroupPageView::place(VideoUnitView& unit) const {
    const double indent = number("unitIndent");
    // On a screen 1000 wide with unitIndent 50 and unitW 140, the step is (1000 - 100) / 5 = 180
    // and the gap 40, so slot 0 starts at 50 + 20 = 70 and slot 1 at 250, before unitOffsetX.
    const double step = (UIHelper::screenWidth - 2 * indent) / MAX_UNIT_NUM;
    const double gap = step - number("unitW");
    unit.setPosition(indent + number("unitOffsetX") + gap / 2 + step * unit.unitIndex(),
                     UIHelper::screenHeight + number("unitY"));
}

void VideoGroupPageView::updateGroupView(const Course& course) {
    _videosVo = course;
    setVisible(bool(course));
    if (!course) return;
    for (const auto& unit : _units) {
        unit->setUnitNameFrame(course->mode == 1 ? 0 : 1);
        unit->setVisible(unit->unitIndex() < course->mv.size());
    }
}

void VideoGroupPageView::updateCover(int index, const rt::Texture::Ptr& cover) {
    // The index may be -1, from a lookup that found nothing, or lie past the last slot.
    if (index >= 0 && index < std::ssize(_units)) _units[size_t(index)]->updateTexture(cover);
}

void VideoGroupPageView::bigOneUnitByIndex(int index) {
    if (index < 0) return;
    // Lowering first keeps at most one slot raised; an index past the last slot leaves all
    // lowered.
    smallAllUnits();
    if (index < std::ssize(_units)) _units[size_t(index)]->bigUnit();
}

void VideoGroupPageView::smallAllUnits() {
    for (const auto& unit : _units)
        unit->smallUnit();
}

void VideoGroupPageView::dispose() {
    // The tap handlers hold a bare pointer to this page, so they go first.
    _taps.clear();
    _units.clear();
    _videosVo.reset();
    SUContainer::dispose();
}
