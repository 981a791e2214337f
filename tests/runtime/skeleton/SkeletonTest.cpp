/*
 * Builds armatures from short descriptions and from a packed owl, moves them by hand with
 * advanceTime() and compares bone matrices, events and pixels. The path is the same throughout:
 * XML becomes SkeletonData, a SkeletonFactory makes an Armature from it, and the armature's
 * animation sets bones and slots. The slider description serves the tests of time and events, as
 * its numbers are easy to follow. The owl adds pictures, an armature within an armature, and a ZIP
 * that holds description, atlas and picture.
 */
#include "runtime/base/Error.h"
#include "runtime/display/Image.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "testing/Testing.h"

#include <QBuffer>
#include <QFile>
#include <QPainter>

using namespace rt;
using testing_support::DrawingTest;
using testing_support::ScreenTest;

namespace {

QByteArray owlDescription() {
    QFile file(FIXTURES "/owl.xml");
    EXPECT_TRUE(file.open(QIODevice::ReadOnly));
    return file.readAll();
}

// The rectangles have to match the places where owlPicture() paints, or the parts are cut wrongly.
// They fit its 256 by 200 pixels, the furthest reaching 240 to the right and 200 down.
const QByteArray owlAtlas = R"(<TextureAtlas>
  <SubTexture name="body" x="0" y="0" width="120" height="120"/>
  <SubTexture name="head" x="120" y="0" width="120" height="100"/>
  <SubTexture name="wing" x="0" y="120" width="50" height="80"/>
  <SubTexture name="star" x="50" y="120" width="60" height="60"/>
  <SubTexture name="open" x="120" y="100" width="80" height="36"/>
  <SubTexture name="shut" x="120" y="142" width="80" height="36"/>
</TextureAtlas>)";

QImage owlPicture() {
    QImage picture(256, 200, QImage::Format_ARGB32_Premultiplied);
    // A new QImage holds undefined pixels; the space around the shapes must be clear for the parts
    // to lie over each other.
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    const QPen line(QColor(0x3D3560), 4);
    const QColor sky(0x8FD6F5);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(line);
    painter.setBrush(sky);
    painter.drawEllipse(QRectF(4, 4, 112, 112));
    painter.drawPolygon(
        QPolygonF({{128, 6}, {160, 16}, {200, 16}, {232, 6}, {230, 40}, {130, 40}}));
    painter.drawEllipse(QRectF(124, 14, 112, 82));
    painter.setBrush(QColor(0x4FB3E3));
    painter.drawEllipse(QRectF(4, 124, 42, 72));
    painter.setBrush(QColor(0xFFCF56));
    QPolygonF star;
    // Ten corners, 36 degrees apart, lie in turn 27 and 12 from the centre; the first points
    // straight up.
    for (int i = 0; i < 10; ++i) {
        const double angle = i * M_PI / 5;
        const double radius = i % 2 ? 12 : 27;
        star << QPointF(80 + radius * std::sin(angle), 150 - radius * std::cos(angle));
    }
    painter.drawPolygon(star);
    painter.setBrush(Qt::white);
    painter.drawEllipse(QRectF(124, 102, 32, 32));
    painter.drawEllipse(QRectF(164, 102, 32, 32));
    painter.setBrush(line.color());
    painter.drawEllipse(QRectF(137, 112, 12, 14));
    painter.drawEllipse(QRectF(171, 112, 12, 14));
    // Angles are in sixteenths of a degree and run counterclockwise from the right, so 180 to 360
    // degrees is the lower half: a closed lid.
    painter.drawArc(QRectF(124, 148, 32, 16), 180 * 16, 180 * 16);
    painter.drawArc(QRectF(164, 148, 32, 16), 180 * 16, 180 * 16);
    return picture;
}

QByteArray packedOwl() {
    QBuffer picture;
    owlPicture().save(&picture, "PNG");
    // The factory looks for these entry names; ADamagedPackedSkeletonIsRefused shows that it does
    // not do without the picture.
    return testing_support::zipOf({{"skeleton.xml", owlDescription()},
                                   {"texture.xml", owlAtlas},
                                   {"texture.png", picture.data()}});
}

/// A skeleton without pictures, for its bones and events.
Armature::Ptr build(const QByteArray& armatures, const QString& name = "main") {
    // The factory ends with this function, so the armature must not need it afterwards.
    SkeletonFactory factory;
    factory.addSkeletonData(
        SkeletonData::parse(XmlElement::parse("<skeleton>" + armatures + "</skeleton>")));
    return factory.buildArmature(name);
}

/// Collects the events of an armature as "type text".
QStringList& record(Armature& armature, const Lifetime& life, QStringList& told) {
    // The list is captured by reference, so it has to stay in place as long as the armature can
    // send events.
    for (const QString& type :
         {Armature::MOVEMENT_CHANGE, Armature::START, Armature::COMPLETE, Armature::LOOP_COMPLETE,
          Armature::FRAME_EVENT, Armature::SOUND_EVENT})
        armature.on(type, life,
                    [&told](Event& event) { told += event.type() + " " + event.data.toText(); });
    return told;
}

// Key values are added to the resting place: the arm rests at x 10, so "slide" takes it from 10 to
// 110 within a second. "stay" names no duration and has one key at the start, which makes it a
// pose without length.
const QByteArray slider = R"(
  <armature name="main">
    <bone name="arm" x="10" rotation="90"/>
    <bone name="hand" parent="arm" x="20"/>
    <slot bone="hand"/>
    <movement name="slide" duration="1" fade="0.5">
      <key time="0.25" event="quarter"/>
      <move bone="arm"><key/><key time="1" x="100" sound="bump"/></move>
    </movement>
    <movement name="stay"><move bone="arm"><key x="50" event="here"/></move></movement>
  </armature>)";

}  // namespace

TEST_F(ScreenTest, BonesFollowTheKeysAndTheirParents) {
    const auto armature = build(slider);
    const Bone& hand = *armature->getBone("hand");
    // The parent is turned by 90 degrees, so the hand hangs 20 below it.
    EXPECT_NEAR(hand.matrix().tx, 10, 1e-9);
    EXPECT_NEAR(hand.matrix().ty, 20, 1e-9);

    // The 0 replaces the fade of 0.5 from the description; with a fade the value below would be a
    // blend.
    armature->animation().gotoAndPlay("slide", 0);
    armature->advanceTime(0.5);
    // Halfway the keys give 50, added to the resting 10.
    EXPECT_NEAR(hand.matrix().tx, 60, 1e-9);
    armature->getBone("arm")->offset.y = 7;
    // No time passes, but the matrices are worked out again, which brings the new offset to the
    // child bone and its slot: 20 + 7 = 27.
    armature->advanceTime(0);
    EXPECT_NEAR(hand.matrix().ty, 27, 1e-9);
    EXPECT_NEAR(armature->getSlot("hand")->display()->y(), 27, 1e-9);
}

TEST_F(ScreenTest, AMovementTellsWhatLiesOnItsWayAndItsEnd) {
    const auto armature = build(slider);
    Lifetime life;
    QStringList told;
    record(*armature, life, told);
    // The last argument asks for two plays. The 50 steps of 0.02 make up the first one, so
    // loopComplete has come but complete has not.
    armature->animation().gotoAndPlay("slide", 0, -1, 2);
    armature->advanceTime(0);
    EXPECT_EQ(told, QStringList());  // a still picture makes no sound
    for (int frame = 0; frame < 50; ++frame)
        armature->advanceTime(0.02);
    EXPECT_EQ(told, QStringList({"start slide", "frameEvent quarter", "soundEvent bump",
                                 "loopComplete slide"}));
    EXPECT_TRUE(armature->animation().isPlaying());

    told.clear();
    // One step now covers 20000 seconds, far beyond the play that is left. Each event of that play
    // must still be told once, in order, and not for thousands of plays.
    armature->animation().timeScale = 1e6;
    armature->advanceTime(0.02);
    EXPECT_EQ(told, QStringList({"frameEvent quarter", "soundEvent bump", "loopComplete slide",
                                 "complete slide"}));
    EXPECT_FALSE(armature->animation().isPlaying());
    EXPECT_NEAR(armature->getBone("arm")->matrix().tx, 110, 1e-9);  // rests at the end
}

TEST_F(ScreenTest, APoseWithoutLengthTellsItsEventOnceAndEndsOnlyWhenCounted) {
    const auto armature = build(slider);
    Lifetime life;
    QStringList told;
    record(*armature, life, told);
    // With a count of 0 the pose lasts without end, so no "complete" may follow; its key must not
    // tell its event again in each frame.
    armature->animation().gotoAndPlay("stay", 0, -1, 0);
    for (int frame = 0; frame < 5; ++frame)
        armature->advanceTime(0.02);
    EXPECT_EQ(told, QStringList({"movementChange stay", "start stay", "frameEvent here"}));
    // With a count of 1 the same pose is over at the first step.
    armature->animation().gotoAndPlay("stay", 0, -1, 1);
    armature->advanceTime(0.02);
    EXPECT_EQ(told.last(), "complete stay");
}

TEST_F(ScreenTest, AFadeLeadsFromWhatIsShownToTheNewMovement) {
    const auto armature = build(slider);
    const Bone& arm = *armature->getBone("arm");
    armature->animation().gotoAndStop("stay");
    EXPECT_NEAR(arm.matrix().tx, 60, 1e-9);
    // Without a second argument the fade of 0.5 from the description applies. "slide" already runs
    // during the fade, so the target moves as well: after 0.25 it stands at 25, and after 0.5 at
    // 50 with the fade over.
    armature->animation().gotoAndPlay("slide");
    armature->advanceTime(0.25);  // halfway from 50 to 25
    EXPECT_NEAR(arm.matrix().tx, 10 + 37.5, 1e-9);
    armature->advanceTime(0.25);
    EXPECT_NEAR(arm.matrix().tx, 60, 1e-9);

    // A still of the first frame is not a blend.
    armature->animation().gotoAndPlay("slide");
    armature->advanceTime(0);
    EXPECT_NEAR(arm.matrix().tx, 10, 1e-9);
}

TEST_F(ScreenTest, KeysJumpWithoutAutomaticTweeningUnlessTheyNameAnEasing) {
    const auto armature = build(R"(
      <armature name="main">
        <bone name="a"/><bone name="b"/>
        <movement name="go">
          <move bone="a"><key/><key time="1" x="100"/></move>
          <move bone="b" easing="linear"><key/><key time="1" x="100"/></move>
        </movement>
      </armature>)");
    // Switches off tweening for the whole movement after the build. Bone "a" then holds its first
    // key until the next one, while "b" names an easing and still reaches 50 halfway.
    armature->animation().movements().front().autoTween = false;
    armature->animation().gotoAndStop("go", 0.5);
    EXPECT_EQ(armature->getBone("a")->matrix().tx, 0);
    EXPECT_EQ(armature->getBone("b")->matrix().tx, 50);
}

TEST_F(ScreenTest, AnInnerArmatureGoesOnUntilAKeyNamesAnotherMovement) {
    const auto owl = SkeletonFactory::fromPacked(packedOwl())->buildArmature("owl");
    const Armature::Ptr wing = owl->getBone("wingLeft")->childArmature();
    ASSERT_TRUE(wing);
    EXPECT_EQ(wing->display()->name(), "wingLeft");
    EXPECT_EQ(wing->animation().movementId(), "rest");
    owl->animation().gotoAndPlay("cheer");
    owl->advanceTime(0.05);
    EXPECT_EQ(wing->animation().movementId(), "flap");
    // The matrix holds the cosine in a and the sine in b, so atan2(b, a) gives the turn of the
    // feather.
    EXPECT_NEAR(
        std::atan2(wing->getBone("feather")->matrix().b, wing->getBone("feather")->matrix().a) *
            180 / M_PI,
        45, 1e-6);
    // Stops the owl's own movement only. The next step must still reach the inner armature, whose
    // feather goes on from 45 to 80 degrees.
    owl->animation().stop();
    owl->advanceTime(0.05);
    EXPECT_NEAR(wing->getBone("feather")->matrix().a, std::cos(80 * M_PI / 180), 1e-6);
}

TEST_F(ScreenTest, ListenersMayChangeTheArmatureUnderIt) {
    Lifetime life;
    auto armature = build(slider);
    // The next movement takes over at once: the former one's "complete" is not told any more.
    armature->on(Armature::LOOP_COMPLETE, life, [&](Event& event) {
        if (event.data.toText() == "slide") armature->animation().gotoAndPlay("stay");
    });
    armature->on(Armature::COMPLETE, life, [&](Event& event) {
        EXPECT_EQ(event.data.toText(), "stay");
        // Takes away the bone, then the armature itself, while its own advanceTime() is still
        // running. That call must not touch either of them afterwards.
        armature->removeBone(armature->getBone("arm"));
        armature->dispose();
        armature.reset();
    });
    armature->animation().gotoAndPlay("slide");
    // The listener clears the pointer, so it has to be tested before each step; 100 steps are two
    // seconds, ample for the one second of "slide".
    for (int frame = 0; armature && frame < 100; ++frame)
        armature->advanceTime(0.02);
    EXPECT_FALSE(armature);
}

TEST_F(ScreenTest, CodeCanReplaceHideAndRemoveParts) {
    const auto factory = SkeletonFactory::fromPacked(packedOwl());
    const auto owl = factory->buildArmature("owl");
    owl->animation().gotoAndPlay("cheer", 0);
    Slot& star = *owl->getSlot("star");
    const int place = owl->display()->getChildIndex(star.display().get());

    auto quad = std::make_shared<Quad>(10, 10);
    // The pivot in the middle makes the centre of the bounds the point where the bone stands,
    // whatever the scale.
    quad->setPivotX(5);
    quad->setPivotY(5);
    star.setDisplay(quad);
    owl->advanceTime(0.5);
    EXPECT_EQ(owl->display()->getChildIndex(quad.get()), place + 1);
    EXPECT_NEAR(quad->getBounds().center().x(), 150, 1e-6);
    EXPECT_NEAR(quad->scaleX(), 1.2, 1e-6);
    // What code hides stays hidden, even when the movement reaches a time at which it shows the
    // star.
    star.setVisible(false);
    owl->animation().gotoAndStop("cheer", 0.75);
    EXPECT_FALSE(quad->visible());
    // Passing null does not empty the slot but brings back the picture from the skeleton and lets
    // go of the quad.
    star.setDisplay(nullptr);
    star.setVisible(true);
    EXPECT_FALSE(quad->parent());
    EXPECT_TRUE(std::dynamic_pointer_cast<Image>(star.display()));

    // Held here because the bone goes away with its parent, and the check needs the display after
    // that.
    const DisplayObject::Ptr eyes = owl->getBone("eyes")->display();
    owl->removeBone(owl->getBone("head"));
    EXPECT_FALSE(owl->getBone("eyes"));
    EXPECT_FALSE(eyes->parent());
    // The movement must get along without the bones that were removed.
    owl->advanceTime(0.1);
}

TEST_F(ScreenTest, HiddenPartsDoNotCountInTheSize) {
    const auto owl = SkeletonFactory::fromPacked(packedOwl())->buildArmature("owl");
    const double height = owl->display()->height();  // idle hides the star
    owl->animation().gotoAndStop("cheer", 0.75);
    // At this time the star stands above the owl, so once it is shown it has to add more than 20
    // to the height.
    EXPECT_GT(owl->display()->height(), height + 20);
}

TEST_F(ScreenTest, ABrokenDescriptionGivesOneClearError) {
    // Every description built here has a bone "b" already, which is why a second one counts as a
    // duplicate.
    const auto armature = [](const QByteArray& content) {
        return "<skeleton><armature name=\"a\"><bone name=\"b\"/>" + content +
               "</armature></skeleton>";
    };
    // The slot holds a single picture "p" and the movement lasts 1, so a key that shows "q" or
    // lies at 2 breaks just one rule.
    const auto move = [&](const QByteArray& keys) {
        return armature(
            "<slot bone=\"b\"><picture name=\"p\"/></slot>"
            "<movement name=\"m\" duration=\"1\"><move bone=\"b\">" +
            keys + "</move></movement>");
    };
    const std::pair<QByteArray, QString> cases[] = {
        {"<bones/>", "no skeleton description"},
        {armature("<bone name=\"c\" parent=\"d\"/>"), "\"c\" hangs on \"d\", which is not there"},
        {armature("<bone name=\"c\" parent=\"d\"/><bone name=\"d\" parent=\"c\"/>"), "in turn"},
        {armature("<bone name=\"b\"/>"), "<bone name=\"b\"> is there twice"},
        {armature("<bone name=\"c\" rotaton=\"3\"/>"), "no attribute \"rotaton\""},
        {armature("<bone name=\"c\" x=\"3px\"/>"), "x=\"3px\" is no number"},
        {armature("<slot bone=\"c\"/>"), "belongs to no bone"},
        {armature("<slot bone=\"b\"><armature name=\"c\"/></slot>"), "\"c\", which is not there"},
        {armature("<slot bone=\"b\"><armature name=\"a\"/></slot>"), "holds itself"},
        {armature("<movement name=\"m\" duration=\"-1\"/>"), "duration is below 0"},
        {move("<key/><key time=\"0.5\"/><key time=\"0.2\"/>"),
         "<movement name=\"m\">: <key time=\"0.2\"> does not come after"},
        {move("<key time=\"2\"/>"), "behind the end"},
        {move("<key show=\"q\"/>"), "does not have"},
        {move("<key easing=\"wild\"/>"), "unknown easing"},
        {move("<key movement=\"n\"/>"), "has no movement \"n\""},
        {move(""), "has no keys"},
    };
    for (const auto& [description, message] : cases) {
        try {
            // All of these faults must be found while parsing, before a factory or an armature
            // exists.
            SkeletonData::parse(XmlElement::parse(description));
            ADD_FAILURE() << "accepted: " << description.constData();
        } catch (const Error& error) {
            EXPECT_TRUE(error.message().contains(message)) << error.message();
        }
    }
}

TEST_F(ScreenTest, ADamagedPackedSkeletonIsRefused) {
    const QByteArray whole = packedOwl();
    // A ZIP keeps its directory at the end, so half of the file has lost it.
    EXPECT_THROW(SkeletonFactory::fromPacked(whole.left(whole.size() / 2)), Error);
    EXPECT_THROW(SkeletonFactory::fromPacked(testing_support::zipOf(
                     {{"skeleton.xml", owlDescription()}, {"texture.xml", owlAtlas}})),
                 Error);
    EXPECT_THROW(
        SkeletonFactory::fromPacked(testing_support::zipOf({{"skeleton.xml", owlDescription()},
                                                            {"texture.xml", owlAtlas},
                                                            {"texture.png", "no picture"}})),
        Error);
}

TEST_F(DrawingTest, TheOwlStandsTogetherAndKeepsItsPicturesWithoutItsFactory) {
    const auto factory = SkeletonFactory::fromPacked(packedOwl());
    const auto owl = factory->buildArmature("owl");
    addToStage(owl->display());
    // The pictures on the stage must outlive the factory that made them, while a new armature can
    // no longer be built.
    factory->dispose();
    EXPECT_FALSE(factory->buildArmature("owl"));
    // The same colour that owlPicture() uses for body and head, so a match shows that the right
    // part was cut out and put in its place.
    const quint32 sky = 0x8FD6F5;
    EXPECT_EQ(colorAt(150, 215), sky);       // body
    EXPECT_EQ(colorAt(150, 118), sky);       // head, above the body
    EXPECT_EQ(colorAt(150, 20), 0xFFFFFFU);  // no star yet
    owl->animation().gotoAndStop("cheer", 0.75);
    EXPECT_EQ(colorAt(150, 20), 0xFFCF56U);
}
