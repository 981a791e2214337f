/*
 * Sorts a course's units into groups and shows one group as a page of tiles with a name, a cover
 * and a button for downloads. updateData() decides which tiles are in use and where they stand,
 * but showUnitView() is what puts them on the page, and hideUnitView() takes them off again for a
 * move. Taps leave as events, chosen by the flags in the tile's entry. A running animation is
 * finished before the parts it works on are changed.
 */
#include "shell/exercise/units/GroupPageView.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/core/model/courses/CourseVideosVo.h"

using rt::Value;
using shellui::UIHelper;

namespace {

const QString GROUP_TEST_KEY = "test";
/// Between the name and its button, as a share of the button's width.
constexpr double buttonGap = 0.2;

// These leave the page and come back together with the tiles.
const QStringList headParts = {"txtGroupName", "btnDownload", "btnUpdate"};

QString labelOf(const Value& unit) {
    const QString subName = unit["sub_name"].text();
    // "Unit 3: Animals" gives "Unit 3", a sub-name without a colon is used whole, and a blank one
    // gives way to the name.
    return subName.trimmed().isEmpty() ? unit["name"].toText() : subName.section(':', 0, 0);
}

UnitGroup groupBegunBy(const Value& unit) {
    const bool isTest = unit["navi_name"].text().contains(GROUP_TEST_KEY, Qt::CaseInsensitive);
    return {unit["unit_group"]["name"].text(),
            isTest ? UnitGroup::GROUP_TYPE_TEST : UnitGroup::GROUP_TYPE_NORMAL};
}

void addVideo(UnitGroup& group, const CourseVideosVo& videos) {
    // front() needs a group with entries. processGroupData() gives each new group its first unit
    // at once, so this holds.
    const QString naviName = group.entries.front()->unit["navi_name"].text();
    const QString key =
        videos.mv.value(naviName.isEmpty() ? -1 : videos.getMvIndexByNaviName(naviName));
    // An index with no video behind it gives an empty key, and the group stays as it is.
    if (key.isEmpty()) return;
    group.entries.push_back(
        std::make_shared<GroupEntry>(GroupEntry{.mv = key, .courseId = videos.courseId.toInt()}));
}

}  // namespace

std::vector<UnitGroup> GroupPageView::processGroupData(const std::vector<Value>& units,
                                                       const CourseVideosVo* videos) {
    std::vector<UnitGroup> groups;
    Value groupId;
    for (const Value& unit : units) {
        // A unit without a group is left out and doesn't break the run of the group around it.
        if (unit["unit_group"].isNone()) continue;
        const Value id = unit["unit_group"]["id"];
        // Neighbours with the same id share a group, so ids 3, 3, 5, 3 make three groups. The
        // exchange stands first so that it runs for the first unit too; otherwise the second would
        // be compared with an empty id and begin a group of its own.
        if (std::exchange(groupId, id) != id || groups.empty())
            groups.push_back(groupBegunBy(unit));
        groups.back().entries.push_back(
            std::make_shared<GroupEntry>(GroupEntry{unit, labelOf(unit)}));
    }
    // Done after the units, which makes the video the last entry; getMvUnitView() relies on that.
    if (videos)
        for (UnitGroup& group : groups)
            addVideo(group, *videos);
    return groups;
}

void GroupPageView::onCreateComplete() {
    collectTiles();
    _cover = getItem<rt::Image>("unitCover");
    // Kept for groups whose cover is missing or not yet loaded.
    _defaultCover = _cover->texture();
    for (const bool isUpdate : {false, true})
        _taps.add(getItem(isUpdate ? "btnUpdate" : "btnDownload"), [this, isUpdate] {
            dispatchEventWith(EVT_DOANLOAD_GROUP_PACKS, false, isUpdate);
        });
}

void GroupPageView::collectTiles() {
    setVisible(false);
    for (int i = 0; i < ITEM_NUM; ++i) {
        const auto tile = getItem<UnitView>("unit_" + QString::number(i));
        _tiles.push_back(tile);
        _taps.add(tile, [this, tile] { tileTapped(tile); });
    }
}

void GroupPageView::tileTapped(const UnitView::Ptr& tile) {
    const GroupEntry& entry = *tile->entry();
    if (entry.hasDownload)
        dispatchEventWith(entry.isMv() ? EVT_PLAY_VIDEO : EVT_ENTER_UNIT, false, tile);
    else
        dispatchEventWith(entry.isMv() ? EVT_DOWNLOAD_VIDEO : EVT_DOWNLOAD_UNIT_PACKS, false, tile);
}

// ---- What it shows

const std::vector<UnitView::Ptr>& GroupPageView::fillTiles(const UnitGroup* group) {
    setVisible(group);
    _coverUnitId = group ? group->coverUnitId() : 0;
    getItem<rt::TextField>("txtGroupName")->setText(group ? group->name : "");
    _filled.clear();
    for (size_t i = 0; i < _tiles.size(); ++i) {
        // A filled tile isn't added to the page here; that waits for showUnitView(). Entries
        // beyond the last tile aren't shown.
        if (group && i < group->entries.size())
            _filled.emplace_back(_tiles[i])->updateData(group->entries[i]);
        else
            _tiles[i]->removeFromParent();
    }
    return _filled;
}

void GroupPageView::updateData(const UnitGroup* group) {
    // The pop-in works on these same tiles, so it has to end before they get new data and places.
    _popIn.finish();
    if (fillTiles(group).empty()) return;
    // Four tiles read set 3, whose places are separated by semicolons, one for each tile in order.
    const QStringList places = _placeSets.value(int(_filled.size()) - 1).split(';');
    for (size_t i = 0; i < _filled.size(); ++i)
        _filled[i]->setUnitPos(places.value(int(i)));
    updateDownloadBtn();
}

void GroupPageView::updateDownloadBtn() {
    const auto any = [this](const auto& test) {
        return std::ranges::any_of(_filled, [&](const auto& tile) { return test(*tile->entry()); });
    };
    const bool lacksSome = any([](const GroupEntry& entry) { return !entry.hasDownload; });
    const bool hasOld = any([](const GroupEntry& entry) { return entry.needUpdate; });
    const auto download = getItem("btnDownload");
    const auto update = getItem("btnUpdate");
    download->setVisible(lacksSome);
    // The two buttons share one spot, so an update is offered just when nothing is left to
    // download.
    update->setVisible(!lacksSome && hasOld);

    const auto name = getItem<rt::TextField>("txtGroupName");
    const double nameWidth =
        std::min<double>(UIHelper::getStringLength(name->text(), name->format()), name->width());
    // The name is centred on the screen. With a screen of 1000, a name of 200 and a button of 50,
    // the name ends at 600 and the button starts at 610. A name too long for its field counts as
    // wide as the field.
    download->setX((UIHelper::screenWidth + nameWidth) / 2 + buttonGap * download->width());
    update->setX(download->x());
}

void GroupPageView::updateCover(const rt::Texture::Ptr& cover, bool fadesIn) {
    _coverFade.finish();
    // Compared before the texture is set, since afterwards the two would be equal. A cover that is
    // already there, or the default one, doesn't fade in.
    const bool isNew = cover && cover != _cover->texture();
    _cover->setTexture(cover ? cover : _defaultCover);
    if (isNew && fadesIn) _coverFade.start({.tiles = {}, .fading = {_cover}}, [] {});
}

std::shared_ptr<MvUnitView> GroupPageView::getMvUnitView() const {
    const bool hasVideo = !_filled.empty() && _filled.back()->entry()->isMv();
    return hasVideo ? std::dynamic_pointer_cast<MvUnitView>(_filled.back()) : nullptr;
}

// ---- At rest and on the move

void GroupPageView::showUnitView(bool fadeinCover) {
    PopIn::Parts parts;
    for (const UnitView::Ptr& tile : _filled) {
        // The centre of the touch area goes along as the tile's point for the pop-in.
        addChild(tile);
        parts.tiles.push_back({tile, tile->getItem("touchArea")->getBounds().center()});
    }
    for (const QString& name : headParts)
        addChild(parts.fading.emplace_back(getItem(name)));
    // The cover normally stays in place; after a jump it fades in with the rest.
    if (fadeinCover) parts.fading.insert(parts.fading.end(), {_cover, getItem("coverFg")});
    _popIn.start(parts, [this] { dispatchEventWith(EVT_TWEEN_END); });
}

void GroupPageView::hideUnitView() {
    _popIn.finish();
    // Goes through _tiles and leaves _filled alone, so showUnitView() can bring the same tiles
    // back without new data.
    for (const UnitView::Ptr& tile : _tiles)
        tile->removeFromParent();
    for (const QString& name : headParts)
        getItem(name)->removeFromParent();
}
