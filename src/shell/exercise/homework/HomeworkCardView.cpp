/*
 * Fills one homework's card from its record and turns taps on its parts into events.
 * onCreateComplete() must come first, for it finds the parts and builds the rows that updateData()
 * fills. Each updateData() stores the record and sets touch, visibility and the recommendation's
 * movie, while the rows, the ranking and the facts are redone only for a changed record or with
 * `first`.
 */
#include "shell/exercise/homework/HomeworkCardView.h"

#include "clientlib/shellui/bars/SUIconBar.h"
#include "clientlib/utils/StringUtils.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/courses/CourseProxy.h"

using rt::Value;

namespace {

constexpr int allDone = 100;

QString dayOf(const QString& time) {
    const std::optional<QDateTime> date = StringUtils::dateParse(time.trimmed());
    return date ? date->date().toString("MM月dd日") : "";
}

}  // namespace

void HomeworkCardView::onCreateComplete() {
    _cover = getItem<rt::Image>("cover");
    _defaultCover = _cover->texture();
    _recommend = getItem<shellui::SUSkeletonMovie>("recommend");
    _rows.emplace(*this);

    // The rows are used again for other units, so a handler takes row->data() at the time of the
    // tap.
    for (const HomeworkItemView::Ptr& row : _rows->rows()) {
        _taps.add(row->getItem("progressBar"), [this, row] { rowTapped(row); });
        _taps.add(row->getItem("goldMc"),
                  [this, row] { dispatchEventWith(EVT_GOLD_CLICK, false, row->data()); });
    }
    _taps.add(_recommend, [this] { recommendTapped(); });
    _taps.add(getItem("headTouchArea"), [this] {
        if (!_ranking.advice().isEmpty())
            dispatchEventWith(EVT_CLICK_HEAD, false, _ranking.advice());
    });
}

bool HomeworkCardView::isComingSoon() const {
    return _data[CourseProxy::KEY_IS_COMMING_SOON].toFlag();
}

void HomeworkCardView::updateData(const Value& data, const QString& curtUserPid, bool isCurrentPage,
                                  bool first) {
    // The record is stored before anything else, since updateRecommend() and showFacts() read it
    // from _data.
    const bool isNews = std::exchange(_data, data) != data || first;
    setTouchable(isCurrentPage);
    setVisible(!data.isNone());
    updateRecommend(isCurrentPage);
    if (!isNews || data.isNone()) return;

    const Value before = std::exchange(_homeworkId, data["id"]);
    // Another homework begins at its top. A card that had none before keeps its index, so one set
    // from outside ahead of the first record survives.
    if (!before.isNone() && before != _homeworkId) lastUnitIndex = 0;
    _rows->show(data["homework_units"], first && isCurrentPage ? lastUnitIndex : 0);
    _ranking.show(data["rank"], curtUserPid);
    showFacts();
}

void HomeworkCardView::showFacts() {
    getItem<shellui::SUIconBar>("starBar")->setRatio(_data["score"].toNumber() / 100);
    getItem<rt::TextField>("txtDate")->setText(dayOf(_data["created_at"].text()));
    getItem<rt::TextField>("txtCourseName")->setText(_data["course_name"].text());
    getItem<rt::TextField>("txtClassName")->setText(_data["clazz"].text());
    getItem<rt::MovieClip>("tipFinished")
        ->setCurrentFrame(_data["finish_rate"].toInt() == allDone ? 1 : 0);
    getItem("tipComingSoon")->setVisible(isComingSoon());
}

void HomeworkCardView::updateRecommend(bool isCurrentPage) {
    _recommend->setVisible(hasRecommendation());
    const bool moves = hasRecommendation() && isCurrentPage;
    // play() and stop() are called only on a change, not at each update.
    if (moves == _recommend->isPlaying()) return;
    if (moves)
        _recommend->play();
    else
        _recommend->stop();
}

void HomeworkCardView::updateCover(const rt::Texture::Ptr& cover) {
    _cover->setTexture(cover ? cover : _defaultCover);
}

void HomeworkCardView::rowTapped(const HomeworkItemView::Ptr& row) {
    const Value units = _data["homework_units"];
    // A record that is not found would give the number of units, which HomeworkRows::show() brings
    // back into range.
    lastUnitIndex = int(std::ranges::find(units.items(), row->data()) - units.items().begin());
    dispatchEventWith(EVT_CLICK_ITEM, false, row);
}

void HomeworkCardView::recommendTapped() {
    // The copy takes the course's id, so the homework's own record stays as it came.
    Value unit = _data["recommend_unit"].clone();
    unit.set("course_id", courseId());
    dispatchEventWith(EVT_CLICK_RECOMMEND, false, unit);
}
