/*
 * Drives a Facade with small mediators and commands that write what reaches them into the shared
 * list heard, so that a case can compare the exact order of events. A notification goes to the
 * command registered for its name and then to the interested mediators. The commands cover one
 * that unregisters itself, one that waits for an outside call, and macros that nest them. Since
 * heard and the statics of Waiting outlive a case, the fixture empties heard before its cases run.
 */
#include "runtime/base/Error.h"
#include "runtime/facade/Facade.h"
#include "testing/Testing.h"

using namespace rt;
using testing::ElementsAre;
using testing_support::waitUntil;

namespace {

std::vector<std::string> heard;

/// Notes what it hears, and then does what the test tells it.
class Listening : public Mediator {
public:
    using Act = std::function<void(Listening&)>;
    Listening(const QString& name, QStringList interests, Act act = {})
        : Mediator(name), _interests(std::move(interests)), _act(std::move(act)) {}

    QStringList listNotificationInterests() const override { return _interests; }
    void handleNotification(const Notification& notification) override {
        const QString what = mediatorName() + ":" + notification.name;
        // An entry is mediator, colon, notification name, body and type without gaps: z hearing go
        // with body ! and type ? gives z:go!?.
        heard.push_back((what + notification.body.text() + notification.type).toStdString());
        if (_act) _act(*this);
    }
    void onRegister() override { sendNotification("born", mediatorName()); }
    void onRemove() override { sendNotification("gone", mediatorName()); }
    using Notifier::facade;

private:
    QStringList _interests;
    Act _act;
};

/// Takes its own registration away, as the checks do that run once.
class Once : public Command {
public:
    void execute(const Notification& notification) override {
        // Must come before the sending below, which would otherwise run this command again without
        // end.
        facade().removeCommand(notification.name);
        heard.push_back("once");
        sendNotification(notification.name, "again");
    }
};

class Step : public Command {
public:
    void execute(const Notification&) override { heard.push_back("step"); }
};

/// Is done when the test says so.
class Waiting : public AsyncCommand {
public:
    ~Waiting() override { --alive; }
    void execute(const Notification& notification) override {
        heard.push_back("wait" + notification.body.text().toStdString());
        // Bound to _life, so a call after the command is gone does nothing. The word is read from
        // the member after commandComplete, which works only if the command outlives its own
        // completion.
        finish = _life.bind([this] {
            commandComplete();
            heard.push_back(_word);
        });
    }
    static inline std::function<void()> finish;
    static inline int alive = 0;

private:
    int _counted = ++alive;
    std::string _word = "a word long enough to lie on the heap";
    Lifetime _life;
};

class Chain : public AsyncMacroCommand {
    void initializeAsyncMacroCommand() override {
        addSubCommand<Step>();
        addSubCommand<Waiting>();
        addSubCommand<Waiting>();
        addSubCommand<Step>();
    }
};

class Outer : public MacroCommand {
    void initializeMacroCommand() override {
        addSubCommand<Chain>();
        addSubCommand<Once>();
    }
};

class FacadeTest : public testing::Test {
protected:
    FacadeTest() { heard.clear(); }
    void add(const QString& name, const QStringList& interests, Listening::Act act = {}) {
        facade.registerMediator(std::make_shared<Listening>(name, interests, std::move(act)));
    }
    Facade facade;
};

}  // namespace

TEST_F(FacadeTest, TheCommandRunsBeforeTheMediatorsInTheirOrder) {
    add("z", {"go", "born", "go"});
    add("a", {"go"});
    // A second mediator of a name already taken is ignored: no born is sent, and a still hears go
    // once. Likewise z, which lists go twice, hears it once.
    add("a", {"go"});
    facade.registerCommand<Step>("go");
    facade.sendNotification("go", "!", "?");
    facade.removeMediator("z");
    facade.sendNotification("go");
    EXPECT_THAT(heard,
                ElementsAre("z:bornz", "z:borna", "step", "z:go!?", "a:go!?", "step", "a:go"));
}

TEST_F(FacadeTest, MediatorsMayComeAndGoWhileANotificationIsDelivered) {
    add("first", {"go"}, [this](Listening& self) {
        self.facade().removeMediator("second");
        self.facade().removeMediator("first");
        // late joins during the delivery of go and hears it from the next one on, while second,
        // removed before its turn, is passed over.
        add("late", {"go"});
        self.sendNotification("nested");
        heard.push_back(self.mediatorName().toStdString() + " still works");
    });
    add("second", {"go"});
    add("third", {"go", "nested", "gone"});
    facade.sendNotification("go");
    EXPECT_THAT(heard, ElementsAre("first:go", "third:gonesecond", "third:gonefirst",
                                   "third:nested", "first still works", "third:go"));
    heard.clear();
    facade.sendNotification("go");
    EXPECT_THAT(heard, ElementsAre("third:go", "late:go"));
}

TEST_F(FacadeTest, ACommandMayRemoveItselfAndSendItsNotificationAgain) {
    facade.registerCommand<Once>("check");
    add("view", {"check"});
    facade.sendNotification("check");
    EXPECT_THAT(heard, ElementsAre("once", "view:checkagain", "view:check"));
}

TEST_F(FacadeTest, AsynchronousCommandsLiveUntilTheyCompleteAndRunOneAfterTheOther) {
    facade.registerCommand<Outer>("update");
    facade.sendNotification("update", "!");
    // Chain stops at its first Waiting, but Outer, a plain macro, does not wait for it and goes on
    // to Once.
    EXPECT_THAT(heard, ElementsAre("step", "wait!", "once"));
    heard.clear();
    // Taken out before the call, because completing starts the next Waiting, which assigns finish
    // while the old function still runs.
    std::exchange(Waiting::finish, {})();
    std::exchange(Waiting::finish, {})();
    const std::string word = "a word long enough to lie on the heap";
    EXPECT_THAT(heard, ElementsAre("wait!", word, "step", word));
    EXPECT_TRUE(waitUntil([] { return Waiting::alive == 0; }));
}

TEST(Facade, WhatWaitsEndsWithIt) {
    auto facade = std::make_unique<Facade>();
    const auto mediator = std::make_shared<Listening>("view", QStringList());
    EXPECT_THROW(mediator->sendNotification("early"), Error);
    facade->registerMediator(mediator);
    facade->registerCommand<Chain>("update");
    facade->sendNotification("update");
    facade.reset();
    EXPECT_EQ(Waiting::alive, 0);
    // The facade took the waiting command along, so the bound function has nothing left to do. The
    // mediator may still send, unheard, but asking for its facade throws.
    Waiting::finish();
    mediator->sendNotification("late");
    EXPECT_THROW(mediator->facade(), Error);
}
