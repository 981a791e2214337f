#include "shell/account/StorageTest.h"
#include "shell/constant/GuidanceConst.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/guidance/GuidanceProxy.h"

using Guidance = GuidanceConst;

class GuidanceProxyTest : public StorageTest {
protected:
    static inline const QString ANNA = "20150001", BEN = "20150002";

    struct Step : rt::Command {
        void execute(const rt::Notification&) override { ++shown; }
        static inline int shown = 0;
    };

    GuidanceProxyTest() {
        facade.registerProxy(config());
        facade.registerProxy(db);
        facade.registerProxy(classes);
        facade.registerProxy(guidance);
        facade.registerCommand<Step>(Guidance::STEP_JOIN_CLASS);
        Step::shown = 0;
    }
    void signIn(const QString& passportId) {
        const auto user = std::make_shared<User>();
        user->passportId = passportId;
        db->exchangeUser(user);
    }
    int stepsShownByCheck() {
        const int before = Step::shown;
        guidance->checkStartGuidance();
        return Step::shown - before;
    }
    QString stored(const QString& passportId) {
        return db->getKeychainValue("guidance_" + passportId);
    }

    std::shared_ptr<DBProxy> db = std::make_shared<DBProxy>(shippedMigrations());
    std::shared_ptr<ClassesProxy> classes = std::make_shared<ClassesProxy>();
    std::shared_ptr<GuidanceProxy> guidance = std::make_shared<GuidanceProxy>();
    rt::Facade facade;
};

TEST_F(GuidanceProxyTest, ANewPupilIsGuidedUntilTheStepEnds) {
    signIn(BEN);
    guidance->setNewGuidanceUserStatus("");
    guidance->setNewGuidanceUserStatus(ANNA);
    EXPECT_TRUE(guidance->isComplete());
    EXPECT_EQ(stepsShownByCheck(), 0);

    signIn(ANNA);
    EXPECT_FALSE(guidance->isComplete());
    EXPECT_EQ(stepsShownByCheck(), 1);
    guidance->stepStart(Guidance::STEP_JOIN_CLASS);
    EXPECT_EQ(stepsShownByCheck(), 0);

    // The app ended meanwhile.
    signIn(ANNA);
    EXPECT_FALSE(guidance->isComplete());
    EXPECT_EQ(stepsShownByCheck(), 1);
    guidance->stepEnd("another step");
    EXPECT_FALSE(guidance->isComplete());
    guidance->stepEnd(Guidance::STEP_JOIN_CLASS);
    EXPECT_TRUE(guidance->isComplete());
    EXPECT_TRUE(guidance->isRunning());
    guidance->completeGuidance();
    EXPECT_FALSE(guidance->isRunning());
    EXPECT_EQ(stored(ANNA), "STATUS_JOIN_CLASS_END");
    EXPECT_EQ(stored(BEN), QString());
}

TEST_F(GuidanceProxyTest, WhoHasAClassNeedsNoGuidance) {
    signIn(ANNA);
    guidance->setNewGuidanceUserStatus(ANNA);
    classes->getClasses_successHandler(rt::Value::fromJson(R"([{"id": 1, "code": 10030201}])"));
    ASSERT_EQ(classes->numOfAllCla(), 1);
    EXPECT_EQ(stepsShownByCheck(), 0);
    EXPECT_TRUE(guidance->isComplete());
    EXPECT_EQ(stored(ANNA), "STATUS_JOIN_CLASS_END");
}

TEST_F(GuidanceProxyTest, WithoutAPupilNothingIsStored) {
    EXPECT_TRUE(guidance->isComplete());
    guidance->clean();
    guidance->stepStart(Guidance::STEP_JOIN_CLASS);
    EXPECT_FALSE(guidance->isComplete());
    signIn(ANNA);
    EXPECT_TRUE(guidance->isComplete());
    EXPECT_EQ(stored(ANNA), QString());
}
