/*
 * Lays out notices and dialogs and keeps them in order on the native stage. open() listens to the
 * stage, builds the content and then adds the notice; a resize builds it again, and a child added
 * to the stage makes the notice look for its place by rank(). A Dialog's build() can use
 * buildPanel(), which measures the parts before addPanel() places them.
 */
#include "runtime/app/Dialog.h"

#include "runtime/app/DialogParts.h"
#include "runtime/display/Screen.h"

namespace rt::dialogs {

double Notice::screenWidth() {
    return Screen::current().nativeStage()->stageWidth();
}

double Notice::screenHeight() {
    return Screen::current().nativeStage()->stageHeight();
}

void Notice::open() {
    const std::shared_ptr<Stage>& stage = Screen::current().nativeStage();
    stage->on(events::RESIZE, _life, [this] { rebuild(); });
    stage->on(events::ADDED, _life, [this](Event&) { stayInFront(); });
    rebuild();
    stage->addChild(shared(this));
}

void Notice::rebuild() {
    removeChildren(true);
    build();
}

void Notice::stayInFront() {
    Sprite* const stage = parent();
    if (!stage) return;
    const auto isInFront = [this](const DisplayObject::Ptr& other) {
        const auto* notice = dynamic_cast<const Notice*>(other.get());
        return notice && notice->rank() > rank();
    };
    const auto& all = stage->children();
    // The last place minus one for each notice of a higher rank: among five children with one such
    // notice it is 5 - 1 - 1 = 3. Notices of the same rank do not count.
    const int place = int(all.size()) - 1 - int(std::count_if(all.begin(), all.end(), isInFront));
    if (stage->getChildIndex(this) != place) stage->setChildIndex(shared(this), place);
}

Dialog::Dialog() {
    Screen& screen = Screen::current();
    screen.setKeyboardClient(nullptr);
    // Preventing a key does not hide it from other listeners on the stage, so a derived dialog can
    // still react to the back key.
    for (const QString& type : {events::KEY_DOWN, events::KEY_UP})
        screen.nativeStage()->on(type, _life, [](Event& event) { event.preventDefault(); });
}

double Dialog::innerWidth() {
    return std::min(units(520), screenWidth() * 0.8);
}

void Dialog::buildPanel(const QString& title, const QString& text, const DisplayObject::Ptr& other,
                        bool isTextLast) {
    const TextField::Ptr body = text.isEmpty() ? nullptr : makeBody(text, innerWidth());
    std::vector<DisplayObject::Ptr> parts;
    if (!title.isEmpty()) parts.push_back(makeTitle(title, innerWidth()));
    parts.push_back(other);
    // Gives title, other, text if the text is last, else title, text, other.
    if (body) parts.insert(isTextLast ? parts.end() : parts.end() - 1, body);

    // The loop adds a gap after each part, the last included, so one is taken off here. Parts of
    // 40 and 60 units give 72 - 26 + 66 + 86 = 198.
    double height = 2 * units(padding) - units(gap);
    for (const DisplayObject::Ptr& part : parts)
        height += part->height() + units(gap);
    const double excess = height - screenHeight() * 0.9;
    // Only the text gives way; without one the panel keeps its full height.
    if (body && excess > 0) {
        body->setHeight(body->height() - excess);
        body->setAutoSize("none");
        body->setAutoScale(true);
        height -= excess;
    }
    addPanel(parts, {innerWidth() + 2 * units(padding), height});
}

void Dialog::addPanel(const std::vector<DisplayObject::Ptr>& parts, QSizeF size) {
    auto shade = std::make_shared<Quad>(screenWidth(), screenHeight(), 0x3D3560);
    shade->setAlpha(0.5);
    addChild(shade);
    auto panel = std::make_shared<Sprite>();
    panel->addChild(makePanel(size));
    // Must use the same padding and gaps as the sum in buildPanel(), or the parts no longer fill
    // the panel evenly.
    double y = units(padding);
    for (const DisplayObject::Ptr& part : parts) {
        part->setPosition((size.width() - part->width()) / 2, y);
        panel->addChild(part);
        y += part->height() + units(gap);
    }
    panel->setPosition((screenWidth() - size.width()) / 2, (screenHeight() - size.height()) / 2);
    addChild(panel);
}

}  // namespace rt::dialogs
