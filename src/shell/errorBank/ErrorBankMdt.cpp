/*
 * Shows units with mistakes on the wheel and brings the pupil into a practice and back. afterShow
 * disables the view, waits for the exercise configuration if needed, and loadBook then fetches the
 * book or uses the one in the payload. initComplete fills the slots, an intro may play, and
 * moviePlayComplete reveals the monsters and enables the view. After a practice the wheel first
 * appears as it was left; only then does updateSpecificWheelComplete swap in the newly fetched
 * book and refill the practised slot. An empty book leads to the "beatAll" picture instead.
 */
#include "shell/errorBank/ErrorBankMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/display/Steps.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "shell/errorBank/ErrorBankConst.h"
#include "shell/errorBank/HistoryErrorBankMdt.h"
#include "shell/errorBank/PracticeLauncher.h"
#include "shell/errorBank/component/WheelListView.h"
#include "shell/lists/ListConfig.h"
#include "shell/lists/ListGroups.h"
#include "shell/lists/UnfinishedCounter.h"

using rt::Value;
using shellui::UIHelper;
using Names = NotificationName;

namespace {

constexpr int introMs = 5000;
constexpr double introExitSeconds = 1;
constexpr int revealMs = 1300;
constexpr int updateMs = 1100;

}  // namespace

// Holds what can only be built from the finished view. It is created in initViewComponent and
// dropped in onClose, so the methods that use it must run between the two.
struct ErrorBankMdt::Parts {
    explicit Parts(const shellui::SUContainer::Ptr& view)
        : wheel(view->getItem<WheelListView>("wheelList")),
          btnHistory(view->getItem("btnHistoryErrorBank")),
          counter(view),
          launcher(view, {.source = NAME,
                          .mode = MODE_ERRORBANK,
                          .descriptionPrefix = "errorBank",
                          .keepsOverlay = true}) {}

    std::shared_ptr<WheelListView> wheel;
    rt::DisplayObject::Ptr btnHistory;
    UnfinishedCounter counter;
    PracticeLauncher launcher;
};

ErrorBankMdt::ErrorBankMdt()
    : UIBaseMdt(NAME, listConfig(BackgroundDef::BG_ERRORBANK), uiCfgUrl, "errorbankList", NAME) {}

// Defined here because unique_ptr needs the complete type Parts to destroy it, and the header only
// declares it.
ErrorBankMdt::~ErrorBankMdt() = default;

void ErrorBankMdt::handleNotification(const rt::Notification&) {
    // The flag is taken down as it is read, so a completion that this page did not wait for, or a
    // repeated one, does not load the book again.
    if (std::exchange(_awaitsConfig, false)) loadBook();
}

// ---- Coming and going

void ErrorBankMdt::parsePayload() {
    // Without a list the defaults stand, which describe a first visit with no book.
    if (!_payload.isList()) return;
    _bookData = _payload.at(0);
    _wheelMsg = _payload.at(1);
    _cwheelMsg = _payload.at(2);
    // Clamped because it later indexes the slots directly: a 9 becomes the last slot, a negative
    // number slot 0.
    _cwheelId = std::clamp(_payload.at(3).toInt(), 0, WheelListView::SLOTS - 1);
    _cwheelUnitId = _payload.at(4).toInt();
    _firstLoad = _payload.at(5).toFlag();
}

void ErrorBankMdt::beforeEnterClean() {
    sendNotification(Names::CLEAR_RES_GROUP, groupsOfOtherLists(ScreenName::ERROR_BANK));
}

void ErrorBankMdt::registerBuilder() {
    _factory->registerComponentBuilder<WheelListView>("WheelView");
    _factory->registerComponentBuilder<WheelItem>("WheelItem");
}

void ErrorBankMdt::onLoadUIComplete(const rt::XmlElement::Ptr& layout, const Value& assets) {
    // The factory is shared by the wheel's items and is set before the base class goes on with the
    // layout.
    WheelListView::setMonsterFactory(assets["changeBody"].as<rt::SkeletonFactory>());
    UIBaseMdt::onLoadUIComplete(layout, assets);
}

void ErrorBankMdt::initViewComponent() {
    _parts = std::make_unique<Parts>(_view);
    // Stays hidden until the wheel or the "beatAll" picture is shown.
    _parts->btnHistory->setVisible(false);
    if (const User::Ptr user = facade().proxy<DBProxy>()->currentUser())
        _parts->wheel->showAvatar(
            facade().proxy<AvatarLogoProxy>()->fetchImage(user->getAvatarType(), true));
    listen();
}

void ErrorBankMdt::listen() {
    _view->getItem("btnBack")->on(rt::events::TRIGGERED, _entry, [this] {
        playClickSnd();
        sendNotification(Names::PAGE_BACK);
    });
    _parts->btnHistory->on(rt::events::TRIGGERED, _entry, [this] {
        playClickSnd();
        sendNotification(Names::PAGE_ENTER,
                         MdtSwitchContext::buildInstance(MdtClass::of<HistoryErrorBankMdt>()));
    });
    for (const WheelItem::Ptr& slot : _parts->wheel->wheels()) {
        slot->on(ErrorBankConst::DISPOSE_MONSTER, _entry,
                 [this, &tapped = *slot] { monsterClickHandler(tapped); });
        slot->on(ErrorBankConst::CHANGE_MONSTER, _entry, [this] { playFinishedOneEffect(); });
    }
    // monsterClickHandler stops all monsters before a practice starts; if that is given up, they
    // must move again.
    _parts->launcher.onGiveUp = [this] {
        std::ranges::for_each(_parts->wheel->wheels(), &WheelItem::monsterPlay);
    };
}

void ErrorBankMdt::afterShow() {
    _backFromHistoryErrorBank =
        facade().proxy<MdtSwitchProxy>()->getLastMdtName() == HistoryErrorBankMdt::NAME;
    // Stays disabled through loading, intro and reveal. Each way out of that chain, a failed fetch
    // included, has to call enableView.
    disableView();
    if (facade().proxy<UpdateConfigProxy>()->exerciseCfgUpdated()) return loadBook();
    // Set before the command is sent, so that a completion arriving during the send is not missed.
    _awaitsConfig = true;
    _waiting.begin();
    sendNotification(Names::CMD_MACRO_UPDATE_EXERCISE_CFG);
}

void ErrorBankMdt::onClose() {
    _waiting.end();
    // The view may never have been built, hence the check. The items are closed while the parts
    // still hold them.
    if (_parts) std::ranges::for_each(_parts->wheel->wheels(), &WheelItem::close);
    _parts.reset();
    UIBaseMdt::onClose();
}

// ---- Until the wheel stands

void ErrorBankMdt::loadBook() {
    // Only a first visit without a book fetches one. fetchBook's callbacks end the waiting
    // themselves; the other path has to end it here.
    if (_firstLoad && _bookData.isNone()) return fetchBook(_bookData, &ErrorBankMdt::initComplete);
    _waiting.end();
    initComplete();
}

// Stores the answer in the given member, then calls next. An answer that is not a list counts as
// an empty book. On failure next is not called and the view is just enabled. The reference
// outlives this call, so book must be a member, not a local.
void ErrorBankMdt::fetchBook(Value& book, void (ErrorBankMdt::*next)()) {
    const auto take = [this, &book, next](const Value& answer) {
        book = answer.isList() ? answer : Value::list();
        _waiting.end();
        (this->*next)();
    };
    const auto fail = [this](const KidoraErrorEvent::Ptr&) {
        _waiting.end();
        enableView();
    };
    _waiting.begin();
    facade().proxy<ServiceProxy>()->getAllErrorbankData(_entry.bind(take), _entry.bind(fail));
}

void ErrorBankMdt::initComplete() {
    _parts->counter.show(_bookData.size());
    if (_bookData.size() == 0) return showBeatAll();
    // On a return the slots take the units they had before, not the start of the book, so each
    // monster is back in its place.
    const Value& units = _wheelMsg.isNone() ? _bookData : _wheelMsg;
    for (const WheelItem::Ptr& slot : _parts->wheel->wheels())
        slot->initData(units.at(slot->getNum()), true);
    // The fresh book goes into _newErrorBook, while _bookData keeps the old one. Wheel and counter
    // can thus show the old state first and then change visibly.
    if (isBackFromPractice()) return fetchBook(_newErrorBook, &ErrorBankMdt::introOrReveal);
    introOrReveal();
}

void ErrorBankMdt::introOrReveal() {
    // Coming back from the history page skips the intro even on a first load.
    if (_firstLoad && !_backFromHistoryErrorBank) return moviePlay();
    moviePlayComplete();
}

void ErrorBankMdt::moviePlay() {
    const auto movie = _view->getItem<shellui::SUSkeletonMovie>("approach");
    showAndAdd(movie);
    movie->play(1);
    // The movie runs for 5 s, stops, slides out to the left within 1 s, and only then is the wheel
    // shown.
    rt::Steps(_entry)
        .wait(introMs)
        .then([movie] { movie->stop(); })
        .tween(movie, introExitSeconds, {{"x", -UIHelper::screenWidth}})
        .then([this, movie] {
            hideAndRemove(movie);
            moviePlayComplete();
        })
        .run();
}

void ErrorBankMdt::moviePlayComplete() {
    _parts->btnHistory->setVisible(true);
    showAndAdd(_parts->wheel);
    for (const WheelItem::Ptr& slot : _parts->wheel->wheels())
        slot->showMonster();
    // Gives the monsters 1.3 s to appear before the view is enabled or, after a practice, the
    // practised slot changes.
    rt::Steps(_entry)
        .wait(revealMs)
        .then([this] { isBackFromPractice() ? updateSpecificWheelComplete() : enableView(); })
        .run();
}

void ErrorBankMdt::showBeatAll() {
    hideAndRemove(_parts->wheel);
    showAndAdd(_view->getItem("beatAll"));
    _parts->btnHistory->setVisible(true);
    enableView();
}

// ---- Into a practice

void ErrorBankMdt::monsterClickHandler(const WheelItem& slot) {
    const Value unit = slot.unitData();
    const int courseId = unit["course_id"].toInt();
    // The order matters: without a network the course is not chosen at all, and if choosing fails
    // the monsters keep moving.
    if (!Panels::checkNetwork() || !PracticeLauncher::chooseCourse(courseId)) return;
    std::ranges::for_each(_parts->wheel->wheels(), &WheelItem::monsterStop);
    _parts->launcher.start(
        {.courseId = courseId,
         .unitName = unit["course_unit_name"].toText(),
         .oldData = returnState(slot),
         .query = [this, id = slot.unitId()](const OnSuccess& onSuccess, const OnFail& onFail) {
             facade().proxy<ServiceProxy>()->getErrorbankUnitData(id, onSuccess, onFail);
         }});
}

Value ErrorBankMdt::returnState(const WheelItem& slot) const {
    Value units = Value::list();
    // The units are read from the slots because a refilled slot no longer matches the order of the
    // book.
    for (const WheelItem::Ptr& each : _parts->wheel->wheels())
        units.append(each->unitData());
    return Value::object({{"bookdata", _bookData},
                          {"wheelMsg", units},
                          {"cwheelMsg", slot.unitData()},
                          {"cwheelId", slot.getNum()},
                          {"unit_id", slot.unitId()},
                          {"firstLoad", false}});
}

// ---- Back from it

void ErrorBankMdt::updateSpecificWheelComplete() {
    // The new book must be in place first, as successor searches _bookData.
    _bookData = _newErrorBook;
    _parts->wheel->wheels()[_cwheelId]->updateData(successor());
    rt::Steps(_entry)
        .wait(updateMs)
        .then([this] { _bookData.size() == 0 ? showBeatAll() : enableView(); })
        .run();
}

Value ErrorBankMdt::successor() const {
    const std::vector<Value>& book = _bookData.items();
    // A unit that still has mistakes stays in its slot with its new data. Otherwise the first unit
    // not yet on the wheel moves in: with units 1 to 7 shown, 3 finished and 8 and 9 left in the
    // book, that is 8.
    auto unit = std::ranges::find(book, _cwheelUnitId, &WheelItem::idOf);
    if (unit == book.end())
        unit = std::ranges::find_if(
            book, [this](const Value& other) { return !_parts->wheel->holds(other); });
    return unit == book.end() ? Value() : *unit;
}

void ErrorBankMdt::playFinishedOneEffect() {
    // Counts down only when the book has shrunk: a shown 9 goes to 8 once a unit is finished, but
    // stays if the unit still has mistakes.
    if (_parts->counter.number() > _bookData.size()) _parts->counter.countDownTo(_bookData.size());
}
