#pragma once

#include "clientlib/shellui/SUContainer.h"

/// The corner of a homework's card with the first three pupils who did it well, and a word for the
/// one who looks at it.
class HomeworkRanking {
public:
    static inline const QString MSG_TO_DO = "快快加油做作业吧！";
    static inline const QString MSG_RANK_FULL = "做的又快又好就可以进入排行榜啦！";
    static inline const QString MSG_RANK_GET = "太棒了~ 这次拿到了第{0}名！";
    static inline const QString MSG_HEAD_TO_DO = "赶紧完成作业，最先拿到四颗星就能进入前三名啦";
    static inline const QString MSG_HEAD_RANK_FULL =
        "这次来晚啦～记得一定要第一时间做作业最先拿到四颗星才行哦。";

    explicit HomeworkRanking(const shellui::ISUContainer& card) : _card(card) {}

    /// Without a list there are no heads.
    void show(const rt::Value& ranks, const QString& passportId);
    /// How to get a place; empty for a pupil who has one.
    const QString& advice() const { return _advice; }

private:
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> part(const QString& name, int place) const {
        return _card.getItem<T>(name + "_" + QString::number(place));
    }
    void showPlace(int place, const rt::Value& rank, bool isOwn);
    void showHead(int place, int type);
    void showMessage(int ownPlace, bool isFull);

    const shellui::ISUContainer& _card;
    QString _advice;
};
