/*
 * Fills the tile of one activity and wires its parts to the callbacks its owner has set. Setup
 * runs once in onInit and reads tempVO and the callbacks, so both must be set by then. Later
 * changes of the activity reach the tile only through refresh.
 */
#include "orvel/sceneBehaviors/libraryBookHome/TemplateItem.h"

#include "clientlib/utils/StringUtils.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::libraryBookHome {

/// The finished mark and the name are centred together.
constexpr double MARK_WIDTH = 42;
/// What the sign leaves to the name.
constexpr double MOST_NAME_WIDTH = 155;

void TemplateItem::onInit() {
    CustomPlumoView::onInit();
    placeLabel();
    onTap("icon", iconClickCallback);
    onTap("imgShare", shareClickCallback);
    onTap("imgPlay", ugcClickCallback);
}

void TemplateItem::placeLabel() {
    const auto label = getItem<rt::TextField>("displayName");
    const rt::DisplayObject::Ptr icon = getItem("icon");
    label->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    label->setText(tempVO->name);
    label->setWidth(MOST_NAME_WIDTH);
    TextFieldUtil::autoScaleTextField(*label);
    // The mark and the text are centred as one. With the icon at 10, 200 wide, and a text of 100,
    // the label goes to 10 + (200 - 100 + 42) / 2 = 81 and the mark to 39; the pair ends at 181,
    // with its middle at 110 like the icon's.
    label->setX(icon->x() + (icon->width() - label->textBounds().width() + MARK_WIDTH) / 2);
    getItem("imgFoot")->setX(label->x() - MARK_WIDTH);
}

void TemplateItem::onTap(const QString& item, const std::function<void()>& call) {
    // A layout may lack a part, which then simply gets no handler.
    if (const rt::DisplayObject::Ptr part = getItem(item)) onRelease(*part, _life, call);
}

void TemplateItem::refresh(const std::shared_ptr<rt::Filter>& grey) {
    const auto show = [&](const QString& item, bool isNormal) {
        const rt::DisplayObject::Ptr part = getItem(item);
        if (!part) return;
        part->setFilter(isNormal ? nullptr : grey);
        part->setTouchable(isNormal);
    };
    const bool isOpen = !tempVO->isLock;
    // Each state builds on the one before: a locked activity shows as unfinished whatever its data
    // say, and an unfinished one never offers its link.
    const bool isFinished = isOpen && tempVO->isFinish();
    const bool isShared = isFinished && StringUtils::isNotEmpty(tempVO->shareUrl());
    setTouchable(isOpen);
    show("icon", isOpen);
    show("imgFoot", isFinished);
    show("imgPlay", isShared);
    show("imgShare", isShared);
}

}  // namespace orvel::libraryBookHome
