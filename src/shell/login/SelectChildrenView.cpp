/*
 * Shows pupils page by page on three fixed tiles and remembers the one chosen. onCreateComplete
 * fetches the tiles, so it has to run before refreshData, which starts a new choice. After that,
 * taps and page buttons change the state and leave the drawing to refreshList.
 */
#include "shell/login/SelectChildrenView.h"

#include "clientlib/shellui/UIHelper.h"

using rt::events::TRIGGERED;
using shellui::UIHelper;

void SelectChildrenView::onCreateComplete() {
    _pages.setSwitchBtn(btnPre(), btnNext(), false);
    btnPre()->on(TRIGGERED, _life, [this] { btnPreClickHandler(); });
    btnNext()->on(TRIGGERED, _life, [this] { btnNextClickHandler(); });
    for (size_t i = 0; i < _tiles.size(); ++i) {
        const ChildItem::Ptr tile = getItem<ChildItem>("child_" + QString::number(i));
        tile->setAvatarSize(getPayload("avatar_w").toInt(), getPayload("avatar_h").toInt());
        _buttons.addBtnBehavior(tile);
        tile->on(TRIGGERED, _life, [this, i] { select(*_tiles[i]); });
        _tiles[i] = tile;
    }
}

void SelectChildrenView::refreshData(const LoginData& loginData,
                                     const std::vector<AvatarEntry>& avatars) {
    _loginData = loginData;
    _selectedUser.reset();
    UIHelper::btnDisable(btnLogin().get());
    setPosition(avatars.size());
    _pages.refreshData(avatars);
    // About the password that the pupils share.
    txtMsg()->setVisible(!loginData.isZel);
    refreshList();
}

void SelectChildrenView::setPosition(size_t count) {
    // The count is that of all pupils, not of one page: with five, the second page has two but
    // keeps the places of pos_1. A tile without a place stays out of the view.
    const QList<QPointF> places = getPayloadPoints(count == 2 ? "pos_0" : "pos_1");
    for (qsizetype i = 0; i < ITEM_NUM; ++i) {
        const ChildItem::Ptr& tile = _tiles[size_t(i)];
        tile->removeFromParent();
        if (i >= places.size()) continue;
        tile->setPosition(places[i]);
        addChild(tile);
    }
}

void SelectChildrenView::refreshList() {
    const std::vector<AvatarEntry> page = _pages.curtPageData();
    for (size_t i = 0; i < _tiles.size(); ++i) {
        ChildItem& tile = *_tiles[i];
        // On a page that is not full, the tiles left over lose their entry; they are hidden, and
        // select ignores them.
        tile.data = i < page.size() ? std::optional(page[i]) : std::nullopt;
        tile.setVisible(tile.data.has_value());
        if (!tile.data) continue;
        tile.tipSelected()->setVisible(tile.data == _selectedUser);
        tile.txtName()->setText(tile.data->name);
    }
    // Sent after the loop, when each tile already carries the entry of the new page.
    dispatchEventWith(EVT_NEED_UPDATE_AVATAR_TEXTURE, false,
                      rt::Value::list(std::vector<rt::Value>(_tiles.begin(), _tiles.end())));
    // The choice outlasts a change of page, so the button stays usable even when the chosen pupil
    // is not on the page in view.
    if (_selectedUser) UIHelper::btnEnable(btnLogin().get());
}

void SelectChildrenView::select(const ChildItem& tile) {
    if (!tile.data || tile.data == _selectedUser) return;
    _selectedUser = tile.data;
    refreshList();
}

void SelectChildrenView::btnPreClickHandler() {
    _pages.prePage();
    _pages.checkChangePage();
    refreshList();
}

void SelectChildrenView::btnNextClickHandler() {
    _pages.nextPage();
    _pages.checkChangePage();
    refreshList();
}
