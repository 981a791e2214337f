/*
 * Sends account calls to a running test server: ways to sign in, guests who register, tokens that
 * go bad, news that is told once, and joining classes. The helpers share one token: signIn leaves
 * it there, and later requests are made with it. refusalOf gives the reason of a refusal, or an
 * empty text if the call was granted. The server keeps its state between calls, so the steps
 * within a test depend on their order.
 */
#include "SchoolTest.h"

using rt::Value;

namespace school {

class AccountTest : public SchoolTest {
protected:
    // Writes into the value it gets, so a caller that needs the same fields again passes a clone.
    Value withPassword(Value fields, const QString& typed = password) {
        fields.set("password_hash", server.school().hashPassword(typed));
        fields.set("device_id", "tablet");
        return fields;
    }
    QString pupilOfToken(const Value& login) {
        // Asks the server whose token it is instead of relying on the login answer. The token is
        // cleared afterwards so that the next way in starts signed out.
        token = login["info"]["request_token"].text();
        const Value avatar = get("/avatar")["avatar"];
        token.clear();
        return avatar["passport_id"].text();
    }
};

TEST_F(AccountTest, EveryWayInSignsInThatPupil) {
    const Value oauth = Value::object(
        {{"code", "qq-li"}, {"from", "qq"}, {"passport_id", "20150003"}, {"device_id", "tablet"}});
    const Value phone =
        Value::object({{"mobile_phone", "13800000004"}, {"passport_id", "20150006"}});
    // A parent has a phone number and a password of their own, but names the pupil to sign in as.
    const Value parent = Value::object(
        {{"mobile_phone", "13900000002"}, {"account_type", "Tpuser"}, {"passport_id", "20150002"}});
    const Value own = Value::object({{"passport_id", "20150001"}});

    const Value login = call("POST", "/login", withPassword(own.clone()));
    EXPECT_EQ(pupilOfToken(login), "20150001");
    EXPECT_EQ(pupilOfToken(call("POST", "/login_by_mobile", withPassword(phone))), "20150006");
    EXPECT_EQ(pupilOfToken(call("POST", "/login_by_mobile", withPassword(parent, "parent123"))),
              "20150002");
    EXPECT_EQ(pupilOfToken(call("POST", "/login_by_zel_oauth", oauth)), "20150003");

    Value byToken = own.clone();
    byToken.set("device_id", "tablet");
    byToken.set("login_token", login["info"]["login_token"]);
    EXPECT_EQ(pupilOfToken(call("GET", "/login_by_token", byToken)), "20150001");
    // The token was given to another pupil, so it must not open this account.
    byToken.set("passport_id", "20150002");
    EXPECT_EQ(refusalOf(call("GET", "/login_by_token", byToken)), "invalid token");
    EXPECT_EQ(refusalOf(call("POST", "/login", withPassword(own.clone(), "hello124"))),
              "帐号或密码错误");
}

TEST_F(AccountTest, APhoneNumberNamesItsPupils) {
    // The number beside each phone is how many pupils it belongs to.
    const std::pair<const char*, int> phones[] = {
        {"13800000000", 0}, {"13800000001", 1}, {"13800000002", 2}, {"13800000004", 4}};
    for (const auto& [phone, count] : phones)
        EXPECT_EQ(post("/get_avatar_info_by_mobile",
                       withPassword(Value::object({{"mobile_phone", phone}})))
                      .size(),
                  count)
            << phone;
    EXPECT_EQ(refusalOf(call("POST", "/get_avatar_info_by_mobile",
                             withPassword(Value::object({{"mobile_phone", "13800000002"}}), "no"))),
              "帐号或密码错误");
}

TEST_F(AccountTest, ATabletKeepsItsGuestWhoCanBecomeAPupil) {
    const Value device = Value::object({{"device_id", "new tablet"}});
    const Value guest = get("/init_guest", device);
    EXPECT_EQ(get("/init_guest", device)["passport_id"].text(), guest["passport_id"].text());
    token = guest["request_token"].text();
    EXPECT_EQ(get("/avatar")["avatar"]["state"].text(), "guest");

    get("/register_token");
    const Received picture =
        fetch("GET", server.httpUrl("/apis/dorvihub_student/register_code_image"));
    EXPECT_FALSE(QImage::fromData(picture.body).isNull());

    Value form = Value::object(
        {{"name", "小明"}, {"password", password}, {"avatar_type", "3"}, {"image_token", "wrong"}});
    EXPECT_EQ(refusalOf(call("POST", "/register_by_guest", form)), "invalid image token");
    // The code is taken from the server, as the test cannot read it from the picture. It is still
    // there because the wrong attempt did not use it up.
    form.set("image_token", server.school().registrations.begin()->second.code);
    // Sent twice, as when an answer got lost and she has typed another password.
    for (const char* typed : {"first1", password}) {
        // Both tries must name the guest's own account, so that a repeat makes no second pupil.
        form.set("password", typed);
        EXPECT_EQ(post("/register_by_guest", form)["passport_id"].text(),
                  guest["passport_id"].text());
    }
    const Value registered = get("/avatar")["avatar"];
    EXPECT_EQ(registered["type"].toInt(), 3);
    EXPECT_NE(registered["state"].text(), "guest");
    EXPECT_TRUE(signIn(guest["passport_id"].text()).has("login_token"));

    const auto rename = [&](const char* name) {
        return refusalOf(call("POST", "/avatar_edit", Value::object({{"name", name}})));
    };
    EXPECT_EQ(rename("王老师"), "invalid name");
    EXPECT_EQ(rename("小红"), "");
}

TEST_F(AccountTest, TokensThatAreNoLongerGoodGetTheirCentralCode) {
    // No token and an expired one both give 002, and an unknown call gives 004. A token replaced
    // by a sign-in on another tablet gives 003.
    EXPECT_EQ(refusalOf(call("GET", "/avatar")), "002");
    signIn("20150001", "first tablet");
    const QString first = token;
    signIn("20150001", "second tablet");
    EXPECT_EQ(refusalOf(call("GET", "/avatar")), "");
    server.school().sessions.expire("20150001");
    EXPECT_EQ(refusalOf(call("GET", "/avatar")), "002");
    EXPECT_EQ(refusalOf(call("GET", "/no_such_call")), "004");

    signIn("20150002", "first tablet");
    const QString other = token;
    signIn("20150002", "second tablet");
    token = other;
    EXPECT_EQ(refusalOf(call("GET", "/avatar")), "003");
}

TEST_F(AccountTest, WhatIsToldOnceIsKeptUntilATabletHasHeardIt) {
    signIn("20150007");
    server.school().pupil("20150007")->outdated = {"errorbank"};
    // The slow request goes out through send, so the token is put in by hand.
    const Value ticket = Value::object({{"request_token", token}});
    const std::pair<const char*, const char*> news[] = {{"/get_last_invite_message", "自然拼读班"},
                                                        {"/hold_on", "errorbank"}};
    for (const auto& [path, told] : news) {
        server.setFault(path, Fault::delay(20'000).once());
        const auto slow = send("GET", server.httpsUrl("/apis/dorvihub_student") + path, ticket);
        // Aborting before the request arrives would prove nothing, as the server would not yet
        // have handed out the news.
        ASSERT_TRUE(testing_support::waitUntil([&] { return !server.requests(path).empty(); }));
        slow->abort();
        get("/avatar");
        // Lets the held answer fall due with no one left to hear it. The news must then come once
        // more, and after that full answer no longer.
        clock.advance(20'000);
        EXPECT_TRUE(get(path).toJson().contains(told)) << path;
        EXPECT_FALSE(get(path).toJson().contains(told)) << path;
    }
}

TEST_F(AccountTest, ClassesCanBeJoinedUpToTheirLimits) {
    signIn("20150007");
    const auto join = [&](int id) {
        return refusalOf(call("POST", "/join_clazz", Value::object({{"id", id}})));
    };
    EXPECT_EQ(get("/get_clazz_info", Value::object({{"code", 10030201}}))["id"].toInt(), 1);
    EXPECT_EQ(get("/get_clazz_info", Value::object({{"code", 1}})).text("none"), "");
    EXPECT_EQ(get("/get_last_invite_message")["message_count"].toInt(), 2);
    EXPECT_EQ(get("/get_last_invite_message")["message"]["clazz_id"].toInt(), 5);

    EXPECT_EQ(join(1), "");
    // Joining the same class again is granted and takes no further place.
    EXPECT_EQ(join(1), "");
    // Class 1 already takes the one place for a public class.
    EXPECT_EQ(join(2), "too many public clazzs");
    for (int id : {3, 4, 5, 6, 7})
        EXPECT_EQ(join(id), "");
    // Six are joined by now: 1 and 3 to 7.
    EXPECT_EQ(join(8), "too many clazzs");
    // An ended class is refused as such even when no place is left.
    EXPECT_EQ(join(9), "the clazz has ended");
    post("/quit_clazz", Value::object({{"id", 3}}));
    EXPECT_EQ(join(8), "");

    const Value all = get("/login_info_all_in_one");
    EXPECT_EQ(all["clazzs"].size(), 6);
    EXPECT_EQ(all["clazzs"].at(0)["school"]["ldname"].text(), "sunshine");
    EXPECT_EQ(all["courses"].at(0)["course_id"].toInt(), 11);
}

}  // namespace school
