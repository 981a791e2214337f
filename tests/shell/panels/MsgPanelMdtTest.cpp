/*
 * Tests the message panels that other parts of the shell ask for. A request is a message object
 * with callbacks: show() sends it and lets the panel open, press() taps a button, and the
 * callbacks write what they were given into told. One panel is visible at a time while the others
 * wait in the order of their requests. The message object also serves to name its panel when that
 * is to be closed.
 */
#include "PanelsTest.h"
#include "runtime/text/TextField.h"
#include "shell/core/view/MsgPanelMdt.h"
#include "shell/core/view/PopUpMdt.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class MsgPanelMdtTest : public PanelsTest {
protected:
    // Each callback writes its own label and its argument. The 7 reaches the yes and no answers,
    // as in "yes 7"; the other functions get no value and write "undefined".
    MessageVo::Ptr message(const QString& text, const QString& type = MessageVo::MSG_TYPE_CONFIRM) {
        const auto note = [this](const QString& what) {
            return [this, what](const rt::Value& argument) { told += what + argument.toText(); };
        };
        const auto vo =
            std::make_shared<MessageVo>(type, text, "title", false, note("yes "), note("no "));
        vo->callBackArg = 7;
        for (const QString& key :
             {MessageVo::FUN_KEY_BTN_LOGIN_BLUE, MessageVo::FUN_KEY_BTN_REGISTER,
              MessageVo::FUN_KEY_BTN_CLOSE, MessageVo::FUN_KEY_NOT_JOIN,
              MessageVo::FUN_KEY_CHECKBOX_CHANGED})
            vo->setOtherFun(key, note(key.section('_', 2) + " "));
        vo->setOtherFun(MessageVo::FUN_KEY_PANEL_CLOSE, note("closed "));
        return vo;
    }
    MessageVo::Ptr show(const QString& text, const QString& type = MessageVo::MSG_TYPE_CONFIRM) {
        return show(message(text, type));
    }
    MessageVo::Ptr show(const MessageVo::Ptr& vo) {
        send(NotificationName::SHOW_MSG_PANEL, vo);
        finishLoading();
        clock.advance(400);
        return vo;
    }
    /// The text that the pupil reads; null without a panel.
    QString shown() {
        const auto text = std::dynamic_pointer_cast<rt::TextField>(find("text", *layer));
        return text ? text->text() : QString();
    }
    // The pause after the tap keeps the next one from counting as the second half of a double tap.
    // A missing button ends only this helper, not the test that called it.
    void press(const QString& button) {
        const auto found = find(button, *layer);
        ASSERT_TRUE(found) << button;
        tap(*found);
        clock.advance(400);
    }
    QStringList toldNow() { return std::exchange(told, {}); }

    std::shared_ptr<PopUpMdt> popUps = registerMediator<PopUpMdt>();
    std::shared_ptr<MsgPanelMdt> panel = registerMediator<MsgPanelMdt>();
    QStringList told;
};

}  // namespace

TEST_F(MsgPanelMdtTest, EachTypeHasItsButtonsAndEachButtonItsAnswer) {
    const struct {
        QString type;
        QString button;
        QString answer;
    } cases[] = {
        {MessageVo::MSG_TYPE_CONFIRM, "confirmBtn", "yes 7"},
        {MessageVo::MSG_TYPE_BIG_COMFORM, "confirmBtn", "yes 7"},
        {MessageVo::MSG_TYPE_YES_NO, "okBtn", "yes 7"},
        {MessageVo::MSG_TYPE_YES_NO, "noBtn", "no 7"},
        {MessageVo::MSG_TYPE_NO_USE_WIFI, "noBtn", "no 7"},
        {MessageVo::MSG_TYPE_GUEST_MSG_NOLOGIN, "btnLoginBlue", "BTN_LOGIN_BLUE undefined"},
        {MessageVo::MSG_TYPE_GUEST_MSG_NOLOGIN, "btnRegister", "BTN_REGISTER undefined"},
        {MessageVo::MSG_TYPE_GUEST_MSG_NOLOGIN, "btnClose", "BTN_CLOSE undefined"},
        {MessageVo::MSG_TYPE_JOIN_CLASS_INVITE, "btnNotJoin", "NOT_JOIN undefined"},
        {MessageVo::MSG_TYPE_JOIN_CLASS_INVITE, "okBtn", "yes 7"},
    };
    for (const auto& [type, button, answer] : cases) {
        SCOPED_TRACE((type + " " + button).toStdString());
        show("text", type);
        press(button);
        EXPECT_THAT(toldNow(), ElementsAre(answer, "closed undefined"));
        EXPECT_THAT(layer->children(), IsEmpty());
    }

    const auto invitation = message("text", MessageVo::MSG_TYPE_JOIN_CLASS_INVITE);
    // An invitation has a close button only when the message asks for one. The same message object
    // can be shown again once it has been closed.
    show(invitation);
    EXPECT_FALSE(find("btnClose", *layer));
    send(NotificationName::CLOSE_MSG_PANEL, invitation);
    invitation->showCloseBtn = true;
    show(invitation);
    EXPECT_TRUE(find("btnClose", *layer));
}

TEST_F(MsgPanelMdtTest, ShowsOneAfterTheOtherAndTellsWhetherItIsAnError) {
    const auto error = message("error");
    const auto waiting = message("waiting");
    send(NotificationName::SHOW_WARN_MSG_PANEL, message("warning"));
    send(NotificationName::SHOW_ERROR_MSG_PANEL, error, "getCourse");
    send(NotificationName::SHOW_MSG_PANEL, waiting);
    send(NotificationName::SHOW_MSG_PANEL);
    finishLoading();
    EXPECT_EQ(shown(), "warning");
    // The error is still waiting, and the flag follows the visible panel, not the queue.
    EXPECT_FALSE(ErrorMsgStatus::error_msg_is_popup);

    press("confirmBtn");
    EXPECT_EQ(shown(), "error");
    EXPECT_TRUE(ErrorMsgStatus::error_msg_is_popup);
    EXPECT_EQ(error->otherInfo, "getCourse");
    // Closing a waiting message does not remove it either: it takes its turn after the error.
    send(NotificationName::CLOSE_MSG_PANEL, waiting);
    EXPECT_EQ(shown(), "error") << "only the shown request can be closed";

    press("confirmBtn");
    EXPECT_EQ(shown(), "waiting");
    EXPECT_FALSE(ErrorMsgStatus::error_msg_is_popup);
    press("confirmBtn");
    // In Qt a null string equals an empty one, so this comparison alone would also hold without a
    // panel. The press that follows needs a button and thereby shows that there is one.
    EXPECT_EQ(shown(), "") << "a body of another kind becomes an empty panel";
    press("confirmBtn");
    EXPECT_TRUE(shown().isNull());
}

TEST_F(MsgPanelMdtTest, DropsAllWaitingPanelsWithoutAWord) {
    for (const QString& closing :
         {NotificationName::CLOSE_ALL_MSG_PANEL, NotificationName::REMOVE_COMMONPOPS}) {
        show("first");
        show("second");
        send(closing);
        // The visible panel reports its closing once; the waiting second is dropped without a
        // call.
        EXPECT_THAT(toldNow(), ElementsAre("closed undefined"));
        EXPECT_TRUE(shown().isNull());
    }
    show("later");
    EXPECT_EQ(shown(), "later");
}

TEST_F(MsgPanelMdtTest, AnAnswerNeverClosesAPanelThatNobodyHasRead) {
    const auto first = message("first");
    // The callback queues a third message and closes the first itself, although the press closes
    // it as well. The doubled closing must not hit the second panel, which is next in line.
    // Capturing by reference keeps the message from owning itself through its callback.
    first->conformCallback = [&](const rt::Value&) {
        send(NotificationName::SHOW_MSG_PANEL, message("third"));
        send(NotificationName::CLOSE_MSG_PANEL, first);
    };
    show(first);
    show("second");
    press("confirmBtn");
    EXPECT_EQ(shown(), "second");
    press("confirmBtn");
    EXPECT_EQ(shown(), "third");
}

TEST_F(MsgPanelMdtTest, ALongTextEndsAboveTheButton) {
    // These are 156 characters without a space, so the text has to break between them and grow in
    // height.
    show(QString("服务器今晚八点到十点维护。").repeated(12));
    const auto text = std::dynamic_pointer_cast<rt::TextField>(find("text", *layer));
    EXPECT_LE(text->y() + text->textBounds().bottom(), find("confirmBtn", *layer)->y());
}

TEST_F(MsgPanelMdtTest, AnUnknownTypeIsAnErrorOfItsSenderOnly) {
    show("first");
    // The error comes while the first panel is still open, so the type is checked on request and
    // not when its turn comes. The broken message does not join the queue.
    EXPECT_THROW(show("broken", "MSG_TYPE_NEW"), rt::Error);
    show("second");
    press("confirmBtn");
    EXPECT_EQ(shown(), "second");
}

TEST_F(MsgPanelMdtTest, TheCheckBoxTellsItsStateAndBeginsUnchecked) {
    for (int i = 0; i < 2; ++i) {
        show("wifi", MessageVo::MSG_TYPE_NO_USE_WIFI);
        // Each round taps twice without a pause, which must count as one change: three rounds give
        // 1, 0, 1. The panel is closed while checked, and the next one must begin with 1 again.
        for (int count = 0; count < 3; ++count) {
            tap(*find("btnCheckBox", *layer));
            press("btnCheckBox");  // the second half of a double tap
        }
        EXPECT_THAT(toldNow(),
                    ElementsAre("CHECKBOX_CHANGED 1", "CHECKBOX_CHANGED 0", "CHECKBOX_CHANGED 1"));
        press("okBtn");
        toldNow();
    }
}

TEST_F(MsgPanelMdtTest, ClosedBeforeItsFirstAppearanceItStaysAway) {
    const auto early = message("early");
    send(NotificationName::SHOW_MSG_PANEL, early);
    send(NotificationName::SHOW_MSG_PANEL, message("next"));
    // The early message is already the current one although nothing is visible yet, so closing it
    // works, unlike closing one that waits behind another.
    send(NotificationName::CLOSE_MSG_PANEL, early);
    finishLoading();
    EXPECT_EQ(shown(), "next");
    press("confirmBtn");
    EXPECT_TRUE(shown().isNull());
}
