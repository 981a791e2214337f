/*
 * Exercises how descriptions, given as JSON or as values, become live objects, and how the
 * property bag and store treat missing, null and removed entries. The untyped cases go through a
 * class descriptor that logs each construction and member write as a name and an argument count,
 * so that a test compares one line of text. The typed cases build small local structs and look at
 * the results directly. A class name defined here outlives the test unless it is taken back, so
 * the order of define and undefine matters.
 */
#include "objutil/ClassRef.h"
#include "objutil/Description.h"
#include "objutil/PropertyBag.h"
#include "runtime/base/Error.h"
#include "testing/Testing.h"

using namespace objutil;
using rt::Value;

namespace {

struct Part : rt::SharedObject {
    // The default leaves data undefined and lets a Part be made without arguments, which Wheel and
    // the logging factory rely on.
    explicit Part(Value given = {}) : data(std::move(given)) {}
    Value data;
};
struct Wheel : Part {};

struct Cart : rt::SharedObject {
    Cart(int seats, std::shared_ptr<Part> body, std::vector<std::shared_ptr<Part>> parts)
        : seats(seats), body(std::move(body)), parts(std::move(parts)) {}
    int seats;
    std::shared_ptr<Part> body;
    std::vector<std::shared_ptr<Part>> parts;
};

/// A class that notes what is done to it.
class UntypedTest : public testing::Test {
protected:
    // The flag true makes a member take a list as separate arguments: [1,2] gives "move/2", while
    // the plain "color" receives the same list as one value and gives "color/1".
    UntypedTest() {
        type->members = {{"color", {note("color")}}, {"move", {note("move"), true}}};
        type->classMembers = {{"limit", {note("limit")}}};
    }
    // The returned function holds this fixture by pointer, so the descriptor that stores it must
    // not be used after the test ends.
    std::function<void(rt::SharedObject*, const Value::Arguments&)> note(const QString& name) {
        return [=, this](rt::SharedObject*, const Value::Arguments& with) {
            steps << name + "/" + QString::number(with.size());
        };
    }
    // Handing the class over through a callback avoids a lookup by name. The log is emptied first,
    // so each call reports only its own steps.
    QString stepsOf(const char* json) {
        steps.clear();
        Value description = Value::fromJson(json);
        description.set("clsType", Value::callback([this] { return type; }));
        EXPECT_TRUE(JsonObjectFactorUtil::createFromJsonConfig(description).as<Part>());
        return steps.join(' ');
    }

    QStringList steps;
    // The construction is logged with a null object because no Part exists yet at that moment.
    ClassDescriptor::Ptr type = std::make_shared<ClassDescriptor>([this](const auto& arguments) {
        note("new")(nullptr, arguments);
        return std::make_shared<Part>();
    });
};

}  // namespace

TEST(DescriptionTest, InnerObjectsAreBuiltFirstAndDataIsLeftAlone) {
    // This data looks like a description and a marked text on purpose: as a constructor argument
    // it has to arrive unresolved.
    const QByteArray json = R"x({"clsType":"(class)Unknown","text":"(int)7"})x";
    const Value courseware = Value::fromJson(json);
    const Value schema = Value::object(
        {{"cart", describe<Cart>(0, describe<Part>(courseware),
                                 Descriptions<Part>{describe<Wheel>(), describe<Part>()})}});

    // The built objects replace their descriptions inside schema, which is why the cart is read
    // from there and not from a returned value.
    JsonObjectFactorUtil::createFromObject(schema);
    const auto cart = schema["cart"].as<Cart>();
    ASSERT_TRUE(cart);
    EXPECT_EQ(cart->seats, 0);
    EXPECT_TRUE(cart->body->data == courseware);
    EXPECT_EQ(courseware.toJson(), json);
    ASSERT_EQ(cart->parts.size(), 2u);
    EXPECT_TRUE(std::dynamic_pointer_cast<Wheel>(cart->parts[0]));
}

TEST_F(UntypedTest, ArgumentsAndSettingsAreAppliedInOrder) {
    // A constructor parameter of 0 means no arguments, an object counts as one, and a list is
    // spread out. Class members are set before the object is made and its own members after; the
    // unknown name "none" is skipped. A value that is not a list calls "move" without arguments.
    const std::pair<const char*, QString> cases[] = {
        {R"({"ctorParams": 0})", "new/0"},
        {R"({"ctorParams": {"a": 1, "b": 2}})", "new/1"},
        {R"({"ctorParams": [1,2,3,4,5,6,7,8,9,10,11]})", "new/11"},
        {R"({"props": {"color": [1,2], "none": 1}, "clsProps": {"limit": 3}})",
         "limit/1 new/0 color/1"},
        {R"({"props": {"move": [1,2]}})", "new/0 move/2"},
        {R"({"props": {"move": 1}})", "new/0 move/0"},
    };
    for (const auto& [json, expected] : cases)
        EXPECT_EQ(stepsOf(json), expected) << json;
    // Eleven constructor arguments are the limit, so the twelfth throws.
    EXPECT_THROW(stepsOf(R"({"ctorParams": [1,2,3,4,5,6,7,8,9,10,11,12]})"), rt::ArgumentError);
}

TEST_F(UntypedTest, AClassIsFoundByNameAndItsObjectHandedToTheCallback) {
    ClassDescriptor::define("Part", type);
    Value made;
    const Value object = JsonObjectFactorUtil::createFromAny(
        Value::object({{"clsType", "(class)Part(class)"},
                       {"callback", Value::callback([&](const Value& it) { made = it; })}}));
    // The name is withdrawn before the checks, both because the descriptor points into this
    // fixture and because the lookup of "Part" below has to fail.
    ClassDescriptor::define("Part", nullptr);
    EXPECT_TRUE(object.as<Part>() && made == object);

    EXPECT_THROW(JsonObjectFactorUtil::createFromString("(class)Part"), rt::Error);
    EXPECT_THROW(JsonObjectFactorUtil::createFromJsonConfig(Value::object()), rt::Error);
    // An unknown name or a missing clsType throws, but a clsType of the wrong kind yields null.
    EXPECT_TRUE(JsonObjectFactorUtil::createFromAny(Value::object({{"clsType", 3}})) == nullptr);
}

TEST(DescriptionTest, MarkersTurnTextsIntoValues) {
    GlobalPropertyBag::instance().write("size", 12);
    // A marker counts only at the start, and "(null)" only as the whole text. Repeated markers and
    // blanks are skipped and the fraction is cut off, so "(int)(int) -7.9" gives -7; "(number)"
    // reads the leading digits of "2.5px".
    const std::pair<QString, Value> cases[] = {
        {"(null)", nullptr},      {"(null)x", "(null)x"},   {"(undefined)", {}},
        {"(int)0x1A", 26},        {"(int)(int) -7.9", -7},  {"(number)2.5px", 2.5},
        {"(boolean)TRUE", true},  {"(boolean)yes", false},  {"a (int)7", "a (int)7"},
        {"(globalProp)size", 12}, {"(globalProp)none", {}}, {"(stage)", nullptr},
    };
    for (const auto& [text, value] : cases)
        EXPECT_TRUE(JsonObjectFactorUtil::createFromString(text) == value) << text;
    // NaN equals nothing, itself included, so it cannot stand in the table above.
    EXPECT_TRUE(std::isnan(JsonObjectFactorUtil::createFromString("(number)px").toNumber()));
}

TEST(ClassRefTest, MakesItsClassOrNothing) {
    EXPECT_TRUE(std::dynamic_pointer_cast<Wheel>(ClassRef<Part>::of<Wheel>().create()));
    EXPECT_EQ((ClassRef<Part, int>::of<Part>().create(3)->data.toInt()), 3);
    EXPECT_FALSE(ClassRef<Part>().create());
}

TEST(PropertyBagTest, TellsOfChangesOnlyWhenAsked) {
    // A null value is a property that exists; an undefined one is dropped.
    PropertyBag bag(Value::object({{"kept", nullptr}, {"absent", Value()}}));
    EXPECT_TRUE(bag.has("kept"));
    EXPECT_FALSE(bag.has("absent"));

    QStringList heard;
    const rt::Lifetime life;
    const rt::Listener listener(life, [&](rt::Event& event) {
        heard << event.type() + QString::fromUtf8(event.data.toJson());
    });
    for (const char* type : {"write", "update", "update", "remove"})
        bag.addEventListener(type, listener);
    // Without the final true a change is silent. Updating the missing "b" neither creates it nor
    // raises an event, and update returns the previous value, here 1.
    bag.write("a", 1);
    bag.update("b", 2, true);
    EXPECT_EQ(bag.update("a", 2, true).toInt(), 1);
    bag.remove("a", true);
    bag.removeEventListener("write", listener);
    bag.write("c", 1, true);
    EXPECT_EQ(heard.join(' '),
              R"(update{"name":"a","lastValue":1,"value":2} remove{"name":"a","value":2})");
    EXPECT_FALSE(bag.has("a") || bag.has("b"));
}

TEST(PropertyBagTest, AVisitMayEmptyTheStore) {
    PropertyStore store(Value::object({{"a", 1}, {"b", nullptr}, {"absent", Value()}}));
    EXPECT_EQ(store.length(), 2);
    EXPECT_EQ(store.toString(), "key: a value: 1\nkey: b value: null\n");
    // Each visit removes the entry being visited, so forEach has to survive changes to the store
    // while it runs.
    store.forEach([&](const QString& name, const Value&) { store.remove(name); });
    EXPECT_EQ(store.length(), 0);
}
