/*
 * Runs the page of a pupil's homework, from loading the list to entering a unit's packages.
 * start() either goes on after a run, loads the first page, fetches the current homework anew or
 * shows what it holds. fetch() brings the records, showList() turns them into cards or an empty
 * view, and the pager has fillCard() fill the cards. One pan gesture serves both directions: flat
 * pans turn pages, others may scroll the units. _homeworkNum is the service's total, so _homeworks
 * may be shorter until loadMore() extends it.
 */
#include "shell/exercise/homework/HomeworkSubMdt.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/shellui/GestureUtil.h"
#include "clientlib/utils/ResUtil.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/BackupDataProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/exercise/ExerciseListMdt.h"
#include "shell/exercise/RewardChest.h"
#include "shell/exercise/packages/PackageListSubMdt.h"
#include "shell/lists/Panels.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Card = HomeworkCardView;
using List = ExerciseListMdt;

namespace {

constexpr double turnSeconds = 1;
constexpr double HORIZONTAL_PAN_DIR_MAX_TAN = 0.4663076581549986;  // 25 degrees
const QString& profile = ProfileConst::HOMEWORKLIST_WAITING;

void countOnce(bool& wasCounted, const QString& event) {
    if (!std::exchange(wasCounted, true)) UMAnalyticsRunner::count(event);
}

}  // namespace

QString HomeworkSubMdt::pageName() const {
    return UMConst::PAGE_HOMEWORK_UNIT_LIST;
}

QStringList HomeworkSubMdt::listNotificationInterests() const {
    return {NotificationName::GET_GOLD_REFRESH};
}

void HomeworkSubMdt::handleNotification(const rt::Notification&) {
    // The rows read the same records again, so this relies on the record having been changed in
    // place. Before the cards are built there is nothing to redraw.
    if (_pager) curtCard().rows().refresh();
}

void HomeworkSubMdt::start(const Value& data) {
    // The toolbar must be there first, since restore() writes its report flag.
    if (!_toolbar) _toolbar.emplace(mainView());
    if (data[List::SUBAPP_RETURN].toFlag()) return returnFromRun(data);
    Panels::showWaiting();
    if (!_homeworks) {
        ProfileUtil::profileBegin(profile);
        return loadFirstPage();
    }
    // After a recommended run the && stops at the first flag: the list is shown as it is, and
    // _isSubappReturn stays set, so that the next start fetches the current homework.
    const bool isStale =
        !std::exchange(_isRecommendReturn, false) && std::exchange(_isSubappReturn, false);
    if (isStale)
        refreshCurrent();
    else
        showList();
}

void HomeworkSubMdt::onRemove() {
    _verticalPan.reset();
    _toolbar->hide();
    // The cards are only taken off and stay built for the next start; without them there is no
    // pager for curtCard().
    if (_cardsView) {
        curtCard().recommend()->stop();
        _cardsView->removeFromParent();
    }
    ExerciseBaseSubMdt::onRemove();
}

void HomeworkSubMdt::destory() {
    _covers.reset();
    _buttons.destroy();
}

// ---- Around a run

Value HomeworkSubMdt::createSaveData(const Value& unitData) const {
    // restore() reads the same keys, so both must change together. Where nothing was loaded no
    // list is saved, _homeworks stays unset after the return, and start() loads the first page.
    return Value::object({{"KEY_DATA_LIST", _homeworks ? Value::list(*_homeworks) : Value()},
                          {"KEY_CURT_INDEX", _curtIndex},
                          {"KEY_DATA_NUM", _homeworkNum},
                          {"KEY_UNFINISHED_NUM", _unfinishedNum},
                          {"KEY_LAST_UNIT_INDEX", _lastUnitIndex},
                          {"KEY_LAST_UDATA", unitData},
                          {"KEY_HAS_NEW_REPORT", _toolbar->hasNewStudyReport}});
}

Value HomeworkSubMdt::restore() {
    const Value saved = facade().proxy<BackupDataProxy>()->getBackupData(NAME);
    if (saved["KEY_DATA_LIST"].isList()) _homeworks = saved["KEY_DATA_LIST"].items();
    _curtIndex = saved["KEY_CURT_INDEX"].toInt();
    _homeworkNum = saved["KEY_DATA_NUM"].toInt();
    _unfinishedNum = saved["KEY_UNFINISHED_NUM"].toInt();
    _lastUnitIndex = saved["KEY_LAST_UNIT_INDEX"].toInt();
    _toolbar->hasNewStudyReport = saved["KEY_HAS_NEW_REPORT"].toFlag();
    return saved["KEY_LAST_UDATA"];
}

void HomeworkSubMdt::returnFromRun(const Value& state) {
    const Value lastUnit = restore();
    const Value packageId = state[List::PACKAGE_ID];
    _isSubappReturn = true;
    _isRecommendReturn = state[List::IS_HOMEWORK_RECOMMEND].toFlag();
    if (!_isRecommendReturn) {
        const Value unit = Value::object({{"id", state["id"]}, {"course_id", curtCourseId()}});
        return _mainMdt.enterMdt(PackageListSubMdt::NAME, Value::list({unit, packageId}));
    }
    const auto enter = [=, this](const Value&) {
        _mainMdt.enterHomeworkRecommend(Value::list({lastUnit, packageId}));
    };
    // This brings the answers that were kept up to date with the run.
    service().getUnitPackageInfo(curtCourseId(), state[List::UNIT_ID].toInt(), packageId.toInt(),
                                 _shown.bind(enter), dataFail());
}

// ---- The homework

void HomeworkSubMdt::fetch(int count, const Value& firstId, const OnHomework& onDone) {
    Value query = Value::object({{"page_size", count}});
    if (!firstId.isNone()) query.set("id", firstId);
    const auto done = [this, onDone](const Value& answer) {
        Homeworks homeworks = answer["homeworks"].items();
        // The records get their mark here, whichever caller asked, for the cards and fillCard()
        // rely on it.
        for (Value& homework : homeworks)
            homework.set(CourseProxy::KEY_IS_COMMING_SOON,
                         !storage().courseIdValidate(homework["course_id"].toInt()));
        onDone(homeworks, answer);
    };
    // Whoever passes onDone must see that the waiting panel closes: loadMore() does it itself, the
    // others go through showList().
    Panels::showWaiting();
    service().getAllHomeworkList(query, _shown.bind(done), dataFail());
}

void HomeworkSubMdt::loadFirstPage() {
    fetch(HOMEWORK_PAGE_SIZE, {}, [this](const Homeworks& homeworks, const Value& answer) {
        _homeworks = homeworks;
        _homeworkNum = answer["sum"].toInt();
        _unfinishedNum = answer["unfinished_count"].toInt();
        _curtIndex = 0;
        showList();
        endProfile(profile, 0);
    });
}

/// Before the pupil can swipe to the last one that is there.
void HomeworkSubMdt::loadMore() {
    const int count = int(_homeworks->size());
    // With 10 of 25 homeworks held this is due from index 8 on.
    const bool isDue = _curtIndex >= count - 2 && count < _homeworkNum;
    // The count is tested before back(), which an empty list does not allow. A last record that is
    // none has no id to go on from.
    if (!isDue || count == 0 || _homeworks->back().isNone()) return;
    fetch(HOMEWORK_PAGE_SIZE, _homeworks->back()["id"],
          [this](const Homeworks& more, const Value&) {
              // The answer begins with the one that it was asked by.
              if (!more.empty()) _homeworks->pop_back();
              // 10 held and 10 answered make 19; an empty answer leaves the last record in place.
              _homeworks->insert(_homeworks->end(), more.begin(), more.end());
              // Cards past the old end were filled without a record and stay hidden until now.
              _pager->refill();
              Panels::closeWaiting();
          });
}

void HomeworkSubMdt::refreshCurrent() {
    // The pager counts the whole total, so the page may lie beyond the records that are held.
    if (_curtIndex >= int(_homeworks->size())) return showList();
    const auto done = [this](const Homeworks& homeworks, const Value& answer) {
        (*_homeworks)[size_t(_curtIndex)] = homeworks.empty() ? Value() : homeworks.front();
        // showList() puts the old count on the toolbar first, and countFinished() then plays the
        // step to the new one.
        showList();
        countFinished(answer);
    };
    fetch(1, (*_homeworks)[size_t(_curtIndex)]["id"], done);
}

/// Homework that was given meanwhile is not in the list, and does not count.
void HomeworkSubMdt::countFinished(const Value& answer) {
    const int givenMeanwhile = std::max(0, answer["sum"].toInt() - _homeworkNum);
    // With 12 known and 5 unfinished, an answer of 14 and 6 means 2 given meanwhile and 4
    // unfinished, so one was finished. A smaller total counts as none given.
    const int unfinished = answer["unfinished_count"].toInt() - givenMeanwhile;
    if (unfinished >= _unfinishedNum) return;
    _unfinishedNum = unfinished;
    UMAnalyticsRunner::count(UMConst::KEY_HOMEWORK_DONE_ICON);
    _toolbar->playFinishedOne(unfinished);
}

// ---- The cards

void HomeworkSubMdt::showList() {
    _toolbar->show(_unfinishedNum);
    _mainMdt.setTitle(STR_TITLE);
    if (_homeworkNum > 0)
        showCards();
    else
        loadEmptyState();
}

void HomeworkSubMdt::showCards() {
    if (_emptyView) _emptyView->removeFromParent();
    if (!_cardsView) buildCards();
    _mainMdt.slideView()->addChild(_cardsView);
    // The flag holds only while show() fills the cards: each then shows its record anew, even an
    // unchanged one, and the current card returns to its last unit. Later fills skip a record that
    // is already shown.
    _isFirstFill = true;
    _pager->show(_homeworkNum, _curtIndex);
    _isFirstFill = false;
    followVerticalPans();
    finishWaiting();
}

void HomeworkSubMdt::buildCards() {
    _cardsView = createComponent("homeworkView");
    const auto dots = mainView()->getItem<shellui::SUPageIndexBar>("pageIndex");
    mainView()->addChild(dots);
    _mainMdt.panGesture()->shouldRecognizeSimultaneously =
        shellui::GestureUtil::gesturesShouldRecognizeSimultaneouslyCallback;

    _pager.emplace(_mainMdt.panGesture(), Pager::itemsOf(*_cardsView, "homeworkPage_"), dots,
                   Pager::Options{.seconds = turnSeconds,
                                  .isReversed = true,
                                  .limitsDrag = false,
                                  .movesSinglePage = true});
    _pager->fill = [this](const Pager::View& view, int index) {
        fillCard(static_cast<Card&>(*view), index);
    };
    _pager->takesPan = [this] { return isHorizontalPan(); };
    _pager->onMove = [this] { curtCard().rows().halt(); };
    // _curtIndex follows the pager at rest, and refreshCurrent(), loadMore() and the saved state
    // go by it.
    _pager->onRest = [this](bool isOtherPage) {
        _curtIndex = _pager->page();
        if (isOtherPage) loadMore();
    };
    for (const auto& card : _pager->views<Card>())
        setUpCard(*card);
    // This comes before the first fill, where a card without an earlier homework keeps the index,
    // so a return from a run can find its unit again.
    curtCard().lastUnitIndex = _lastUnitIndex;
    // fillCard() asks _covers, so they must be set up before the pager shows anything.
    setUpCovers();
    UMAnalyticsRunner::count(UMConst::KEY_ENTER_MY_TASK);
}

void HomeworkSubMdt::setUpCard(Card& card) {
    _buttons.addBtnBehavior(card.recommend());
    card.requireGestureToFail(_mainMdt.panGesture());
    const auto onTap = [&](const QString& type, const std::function<void(const Value&)>& act) {
        // The function is copied into the handler, which outlives onTap. Taps are dropped while a
        // page turns.
        card.on(type, _life, [this, act](const rt::Event& event) {
            if (!_pager->isMoving()) act(event.data);
        });
    };
    onTap(Card::EVT_CLICK_ITEM,
          [this](const Value& row) { enterUnit(*row.as<HomeworkItemView>()); });
    onTap(Card::EVT_CLICK_RECOMMEND, [this](const Value& unit) { enterRecommendation(unit); });
    onTap(Card::EVT_CLICK_HEAD, [](const Value& advice) { Panels::tell(advice.text()); });
    onTap(Card::EVT_GOLD_CLICK,
          [this](const Value& unit) { _mainMdt.chest().correctClickHandler(unit); });
}

void HomeworkSubMdt::setUpCovers() {
    const QString& group = AssetsConstant::GROUP_HOMEWORK_COVER;
    _covers.emplace(std::make_shared<CourseCoverLoadQueue>(group),
                    CoverCache::Options{.group = group, .asksAgain = true});
    _covers->onLoaded = [this](const QString& courseId, const rt::Texture::Ptr& cover) {
        // A cover may arrive when the cards have moved on to other homework, and several may share
        // a course, so each is asked for the course that it shows now.
        for (const auto& card : _pager->views<Card>())
            if (card->courseId() == courseId.toInt()) card->updateCover(cover);
    };
}

void HomeworkSubMdt::fillCard(Card& card, int index) {
    // With 25 homeworks and 10 held, index 10 is still empty; so is -1, before the first. Such a
    // card gets no record and hides itself.
    const bool isThere = index >= 0 && index < std::min(_homeworkNum, int(_homeworks->size()));
    const bool isCurrent = index == _pager->centre();
    card.updateData(isThere ? (*_homeworks)[size_t(index)] : Value(),
                    facade().proxy<DBProxy>()->currentUserPassportId(), isCurrent, _isFirstFill);
    if (!card.visible()) return;
    if (isCurrent && card.hasRecommendation())
        countOnce(sendedShowRecommnedLog, UMConst::KEY_HOMEWORK_RCD_SHOW);
    const int courseId = card.courseId();
    card.updateCover(card.isComingSoon()
                         ? nullptr
                         : _covers->get(QString::number(courseId), Value::list({courseId})));
}

bool HomeworkSubMdt::isHorizontalPan() const {
    const rt::PanGesture& pan = *_mainMdt.panGesture();
    // 100 across and 40 down give 0.4, a flat pan; 50 down gives 0.5 and is not. A pan with no way
    // across is never flat, and testing that first avoids dividing by zero.
    return pan.offsetX() != 0 &&
           std::abs(pan.offsetY() / pan.offsetX()) < HORIZONTAL_PAN_DIR_MAX_TAN;
}

/// They scroll the units of the card in the middle.
void HomeworkSubMdt::followVerticalPans() {
    const auto begin = [this] {
        Card& card = curtCard();
        const QPointF finger = card.globalToLocal(_mainMdt.panGesture()->location());
        const bool scrolls =
            !isHorizontalPan() && !_pager->isMoving() && card.rows().viewport().contains(finger);
        if (scrolls) card.rows().startDragMove();
        return scrolls;
    };
    _verticalPan.emplace(
        _mainMdt.panGesture(), Qt::Vertical,
        PanFollower::Handlers{.begin = begin,
                              .move = [this](double pixels) { curtCard().rows().dragMove(pixels); },
                              .release = [this] { curtCard().rows().stopDragMove(); }});
}

// ---- No homework

void HomeworkSubMdt::loadEmptyState() {
    const QString path = mainView()->getPayload("noHomeworkResPath");
    const QString& group = AssetsConstant::GROUP_NO_HOMEWORK;
    const auto loader = facade().proxy<LoadProxy>();
    const auto show = [=, this, store = loader->assetManager()] {
        // This also runs after a load, and if that brought no atlas the view is left out while the
        // waiting still ends.
        if (store->isAvailable(path, group)) showEmptyState(store->getTextureAtlas(path, group));
        finishWaiting();
    };
    if (loader->assetManager()->isAvailable(path, group)) return show();
    loader->loadRes(AssetFactory::buildAsset(ResUtil::getTextureUrl(path), path,
                                             AssetType::TEXTURE_GROUP_PX, group),
                    _shown.bind(show));
}

void HomeworkSubMdt::showEmptyState(const rt::TextureAtlas::Ptr& art) {
    if (!_emptyView) {
        // The atlas is registered before the view that is made from it. Both are done once; later
        // calls only choose parts.
        _mainMdt.factory()->registerTextureAtlas("noHomework", art);
        _emptyView = createComponent("noHomeworkView");
        const auto guestPanel = _emptyView->getItem<shellui::SUContainer>("guestPanel");
        _newcomerButtons.emplace(
            NewcomerButtons::Buttons{.joinClass = _emptyView->getItem("btnJoinClass"),
                                     .login = guestPanel->getItem("btnToLogin"),
                                     .registration = guestPanel->getItem("btnToRegister")},
            _shown.bind([this] { loadFirstPage(); }));
    }
    // A pupil without a class may join one, anyone else gets the guest panel, and a pupil with a
    // class is told that there is no homework.
    QStringList parts = {"bg", "noClassMsg", "noClass", "btnJoinClass"};
    if (!facade().proxy<DBProxy>()->isPupilCurrent())
        parts = QStringList{"bg", "guestPanel"};
    else if (facade().proxy<ClassesProxy>()->numOfAllCla() > 0)
        parts = QStringList{"bg", "noHomework", "noHomeworkMsg"};

    // The parts are added in the order of the list, so "bg" lies at the bottom. getItem() has to
    // find them by name even while they are off the view.
    _emptyView->removeChildren();
    for (const QString& name : parts)
        if (const auto part = _emptyView->getItem(name)) _emptyView->addChild(part);
    _mainMdt.slideView()->addChild(_emptyView);
}

// ---- Going on to packages

bool HomeworkSubMdt::chooseCourseOf(const Value& unit) {
    const CourseVo::Ptr course = storage().getCourseVoById(unit["course_id"].toInt());
    if (!course) return false;
    facade().proxy<CourseProxy>()->setCurtCourse(course);
    // createSaveData() stores this index, so it must be taken from the card before the page is
    // left.
    _lastUnitIndex = curtCard().lastUnitIndex;
    return true;
}

void HomeworkSubMdt::enterUnit(const HomeworkItemView& row) {
    const auto courses = facade().proxy<CourseProxy>();
    // Both tests come before chooseCourseOf(), so a unit that cannot be entered leaves the current
    // course as it was; its result needs no second test here.
    const bool hasCourse = bool(storage().getCourseVoById(row.data()["course_id"].toInt()));
    if (!hasCourse) return courses->showComminSoonMsg();
    if (!row.unitMobileOn()) return courses->showComminSoonMsg(CourseProxy::MSG_COMMING_SOON_UNIT);
    chooseCourseOf(row.data());
    _mainMdt.enterMdt(PackageListSubMdt::NAME, Value::list({row.data()}));
}

void HomeworkSubMdt::enterRecommendation(const Value& unit) {
    // The card put "course_id" into this copy; without such a course nothing is entered and
    // nothing counted.
    if (!chooseCourseOf(unit)) return;
    countOnce(sendedClickRecommendLog, UMConst::KEY_HOMEWORK_RCD_GO);
    _mainMdt.enterHomeworkRecommend(Value::list({unit}));
}
