/*
 * Lists a pupil's classes, finds a class by its number, and lets the pupil join, leave or read
 * invitations. Membership is a list of class ids in the pupil; the classes are looked up in the
 * school, and ids it does not know are passed over. Joining also puts the course of the class on
 * the shelf, and leaving does not take it off.
 */
#include "schoolserver/server/calls/ClazzCalls.h"

#include "schoolserver/server/calls/CourseCalls.h"

namespace school {

namespace {

QString firstOfMonth(const QDateTime& now, int monthsFromNow) {
    // Dates move with today's month: 2 months from 31 January gives 1 March at midnight.
    const QDate month = now.date().addMonths(monthsFromNow);
    return QDate(month.year(), month.month(), 1).toString("yyyy-MM-dd") + " 00:00:00";
}

rt::Value clazzRecord(const School& school, const Clazz& clazz) {
    const rt::Value its = school.school(clazz.schoolId);
    rt::Value record = rt::Value::object(
        {{"id", clazz.id},
         {"code", clazz.code},
         {"is_public", clazz.isPublic},
         {"start_time", firstOfMonth(school.now(), clazz.firstMonth)},
         {"end_time", firstOfMonth(school.now(), clazz.lastMonth)},
         {"school",
          rt::Value::object({{"id", its["id"]}, {"name", its["name"]}, {"ldname", its["ldname"]}})},
         {"name", clazz.name},
         {"state", clazz.state},
         {"teachers", clazz.teachers}});
    // Course 0 means none, and the field is then left out.
    if (clazz.courseId) record.set("course", rt::Value::object({{"id", clazz.courseId}}));
    return record;
}

int countOf(const School& school, const Pupil& pupil, bool isPublic) {
    return int(std::ranges::count_if(pupil.clazzs, [&](int id) {
        const Clazz* clazz = school.clazz(id);
        return clazz && clazz->isPublic == isPublic;
    }));
}

}  // namespace

Answer clazzList(const Call& call, Pupil& pupil) {
    rt::Value list = rt::Value::list();
    for (int id : pupil.clazzs)
        if (const Clazz* clazz = call.school.clazz(id))
            list.append(clazzRecord(call.school, *clazz));
    return list;
}

Answer getClazzInfo(const Call& call, Pupil&) {
    const auto found = std::ranges::find(call.school.clazzs, call.number("code"), &Clazz::code);
    // An unknown number is answered with an empty text, not with a refusal.
    return found == call.school.clazzs.end() ? Answer("") : clazzRecord(call.school, *found);
}

Answer joinClazz(const Call& call, Pupil& pupil) {
    const Clazz* clazz = call.school.clazz(call.number("id"));
    if (!clazz) return Answer::refusal("no such clazz");
    const bool isMember = std::ranges::find(pupil.clazzs, clazz->id) != pupil.clazzs.end();
    // Comes before the checks below, so asking twice succeeds even if the class has ended since.
    if (isMember) return success;
    if (clazz->state == Clazz::Ended) return Answer::refusal("the clazz has ended");
    // Public and private classes are counted apart: one public class is the limit, and maxPrivate
    // is that of the others.
    const int already = countOf(call.school, pupil, clazz->isPublic);
    if (clazz->isPublic && already > 0) return Answer::refusal("too many public clazzs");
    if (!clazz->isPublic && already >= Clazz::maxPrivate) return Answer::refusal("too many clazzs");

    pupil.clazzs.push_back(clazz->id);
    putOnShelf(pupil, clazz->courseId);
    return success;
}

Answer quitClazz(const Call& call, Pupil& pupil) {
    std::erase(pupil.clazzs, call.number("id"));
    return success;
}

Answer getLastInviteMessage(const Call& call, Pupil& pupil) {
    // An invitation is told once; the pupil can still join by the number of the class.
    const auto count = int(pupil.invitations.size());
    Answer answer(rt::Value::object({{"message_count", count}}));
    if (count == 0) return answer;
    const int id = pupil.invitations.front();
    // The invitation goes once the answer has arrived, so a lost answer is told again. It goes by
    // id, as the list may have changed by then.
    answer.onArrival = [&pupil, id] { std::erase(pupil.invitations, id); };
    // Without such a class the count comes alone, yet the invitation is still removed and the next
    // one gets its turn.
    if (const Clazz* clazz = call.school.clazz(id))
        answer.info.set("message",
                        rt::Value::object({{"content", "老师邀请你加入“" + clazz->name + "”。"},
                                           {"clazz_id", clazz->id}}));
    return answer;
}

}  // namespace school
