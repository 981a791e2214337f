/*
 * Answers the calls about accounts: signing in, the pupil's own record, news and keys. The sign-in
 * calls find a pupil by id, phone, outside account or device and end in signIn(), which opens a
 * session for that pupil and device. By phone or outside account, one call lists the pupils and
 * another signs one of them in; nothing is kept between the two, so both do the same search. The
 * later calls are handed the pupil. A change that must wait until the answer has reached the app
 * goes into onArrival.
 */
#include "schoolserver/server/calls/AccountCalls.h"

#include "schoolserver/server/calls/ClazzCalls.h"
#include "schoolserver/server/calls/CourseCalls.h"
#include "schoolserver/server/calls/RegisterCalls.h"

namespace school {

namespace {

const char* const wrongPassword = "帐号或密码错误";
const qint64 accessTokenMs = 2 * 60 * 60 * 1000;

Answer signIn(const Call& call, const Pupil& pupil) {
    const Session& session = call.school.sessions.signIn(pupil.passportId, call.text("device_id"));
    return rt::Value::object({{"login_token", session.loginToken},
                              {"request_token", session.requestToken},
                              {"passport_id", pupil.passportId}});
}

bool hasPassword(const QString& hash, const Call& call) {
    // An account without a hash is opened by no password; otherwise a call that sends none would
    // match it.
    return !hash.isEmpty() && hash == call.text("password_hash");
}

rt::Value choiceList(const std::vector<const Pupil*>& pupils) {
    rt::Value list = rt::Value::list();
    for (const Pupil* pupil : pupils)
        list.append(rt::Value::object(
            {{"passport_id", pupil->passportId}, {"name", pupil->name}, {"type", pupil->type}}));
    return list;
}

std::vector<const Pupil*> childrenOf(const Call& call, const Parent& parent) {
    // Walks the school's pupils, not the parent's ids, so an id without a pupil drops out.
    return call.school.pupils([&](const Pupil& pupil) {
        return std::ranges::find(parent.children, pupil.passportId) != parent.children.end();
    });
}

/// The accounts that a phone number and password open; nothing when the password is wrong.
std::optional<std::vector<const Pupil*>> pupilsByMobile(const Call& call) {
    const QString phone = call.text("mobile_phone");
    if (call.text("account_type") == "Tpuser") {
        const Parent* parent = call.school.parent(phone);
        // An unknown phone gives an empty list, which is not the same as nothing: the list call
        // then answers with no pupils instead of refusing.
        if (!parent) return std::vector<const Pupil*>();
        if (!hasPassword(parent->passwordHash, call)) return {};
        return childrenOf(call, *parent);
    }
    // Pupils without a phone number must not match a call that sends none.
    const auto all = call.school.pupils(
        [&](const Pupil& pupil) { return !phone.isEmpty() && pupil.phone == phone; });
    std::vector<const Pupil*> opened;
    std::ranges::copy_if(all, std::back_inserter(opened), [&](const Pupil* pupil) {
        return hasPassword(pupil->passwordHash, call);
    });
    // With two pupils on one number, a password that fits one opens that one; if it fits neither,
    // the result is nothing.
    if (opened.empty() && !all.empty()) return {};
    return opened;
}

std::vector<const Pupil*> pupilsByOauth(const Call& call) {
    const QString code = call.text("code");
    for (const Parent& parent : call.school.parents) {
        const auto account = parent.oauth.find(call.text("from"));
        // The first parent with this account decides, even if none of the children is found.
        if (account != parent.oauth.end() && account->second == code)
            return childrenOf(call, parent);
    }
    return {};
}

Answer signInOneOf(const Call& call, const std::vector<const Pupil*>& pupils) {
    // The id must be among the pupils just opened, so an id alone signs nobody in.
    const auto chosen = std::ranges::find(pupils, call.text("passport_id"), &Pupil::passportId);
    return chosen == pupils.end() ? Answer::refusal(wrongPassword) : signIn(call, **chosen);
}

}  // namespace

rt::Value avatarRecord(const Pupil& pupil) {
    return rt::Value::object({{"alias", "Avatar"},
                              {"passport_id", pupil.passportId},
                              {"name", pupil.name},
                              {"type", pupil.type},
                              {"main_color", pupil.mainColor},
                              {"body_color", pupil.bodyColor},
                              {"level", pupil.level()},
                              {"gold", pupil.gold},
                              {"experience", pupil.experience},
                              {"state", pupil.state},
                              {"qrcode", "pupil/" + pupil.passportId}});
}

Answer login(const Call& call) {
    const Pupil* pupil = call.school.pupil(call.text("passport_id"));
    // An unknown id and a wrong password get the same refusal.
    const bool isRight = pupil && hasPassword(pupil->passwordHash, call);
    return isRight ? signIn(call, *pupil) : Answer::refusal(wrongPassword);
}

Answer loginByToken(const Call& call) {
    const QString id = call.text("passport_id");
    const Pupil* pupil = call.school.pupil(id);
    const bool isGood = pupil && call.school.sessions.withLoginToken(id, call.text("device_id"),
                                                                     call.text("login_token"));
    // A good token goes through signIn() too, so the app gets the same fields as after a password.
    return isGood ? signIn(call, *pupil) : Answer::refusal("invalid token");
}

Answer initGuest(const Call& call) {
    // A tablet that asks again, because the answer was lost, must find its guest's gold again.
    const QString device = call.text("device_id");
    const auto known = call.school.pupils(
        [&](const Pupil& pupil) { return pupil.isGuest() && pupil.guestDevice == device; });
    if (!known.empty()) return signIn(call, *known.front());

    Pupil& guest = call.school.enrol();
    guest.name = "游客";
    guest.state = Pupil::guest;
    // The search above finds the guest by this device on the next call.
    guest.guestDevice = device;
    return signIn(call, guest);
}

Answer getAvatarInfoByMobile(const Call& call) {
    const auto pupils = pupilsByMobile(call);
    return pupils ? Answer(choiceList(*pupils)) : Answer::refusal(wrongPassword);
}

Answer loginByMobile(const Call& call) {
    // A wrong password becomes an empty list here, and so ends in the same refusal as an id that
    // is not on the list.
    return signInOneOf(call, pupilsByMobile(call).value_or(std::vector<const Pupil*>()));
}

Answer getAvatarInfoByOauth(const Call& call) {
    return choiceList(pupilsByOauth(call));
}

Answer loginByOauth(const Call& call) {
    return signInOneOf(call, pupilsByOauth(call));
}

Answer loginInfoAllInOne(const Call& call, Pupil& pupil) {
    // Each part is the whole info of its own call, so the pupil's record lies at avatar.avatar.
    return rt::Value::object({{"avatar", avatar(call, pupil).info},
                              {"clazzs", clazzList(call, pupil).info},
                              {"courses", courseList(call, pupil).info},
                              {"ip2location", ipToLocation(call, pupil).info}});
}

Answer avatar(const Call&, Pupil& pupil) {
    return rt::Value::object({{"avatar", avatarRecord(pupil)}});
}

Answer avatarEdit(const Call& call, Pupil& pupil) {
    // The trimmed name is both judged and stored, so outer spaces neither spoil it nor get into
    // the record.
    const QString name = call.text("name").trimmed();
    if (!isGoodName(name)) return Answer::refusal("invalid name");
    pupil.name = name;
    return success;
}

Answer ipToLocation(const Call&, Pupil&) {
    return rt::Value::object({{"province", "江苏"}, {"city", "南京"}});
}

Answer holdOn(const Call& call, Pupil& pupil) {
    std::vector<QString> outdated = pupil.outdated;
    const std::vector<Homework> given = call.school.homeworkOf(pupil);
    // The first homework stands for all, so homeworkOf() has to give the latest first. This news
    // is repeated until homeworkAskedAt reaches the time it was given.
    const bool hasNewHomework =
        !given.empty() && given.front().givenAt.toMSecsSinceEpoch() > pupil.homeworkAskedAt;
    if (hasNewHomework) outdated.push_back("homework");
    Answer answer(rt::Value::object({{"outtime_list", toValue(outdated)}}));
    // The list is cleared once the answer has arrived, and only if it is still the one that was
    // told; if something was added meanwhile, all of it is told again. The homework news is not in
    // this copy, since it goes by time.
    answer.onArrival = [&pupil, told = pupil.outdated] {
        if (pupil.outdated == told) pupil.outdated.clear();
    };
    return answer;
}

Answer uploadClientId(const Call&, Pupil&) {
    return success;
}

Answer getLoginToken(const Call& call, Pupil& pupil) {
    return call.school.issueKey(pupil);
}

Answer getAccessToken(const Call& call, Pupil& pupil) {
    // Two hours from now: a key asked for at 12:00 is told to expire at 14:00.
    const qint64 expiry = call.school.now().toMSecsSinceEpoch() + accessTokenMs;
    return rt::Value::object(
        {{"access_token", call.school.issueKey(pupil)}, {"expired_at_to_ms", expiry}});
}

Answer generateReportToken(const Call& call, Pupil& pupil) {
    Answer answer(rt::Value::object({{"qm_logon_token", call.school.issueKey(pupil)}}));
    // Goes over all results: marked ones become seen and the others unseen, so a mark given later
    // is news again.
    answer.onArrival = [&pupil] {
        for (auto& [id, result] : pupil.results)
            result.isMarkSeen = result.subjectiveStatus == Result::Marked;
    };
    return answer;
}

Answer generateUploadToken(const Call& call, Pupil& pupil) {
    return rt::Value::object({{"upload_token", call.school.issueKey(pupil)}});
}

Answer customerFeedback(const Call&) {
    return success;
}

}  // namespace school
