/*
 * Rebuilds typed objects from JSON and checks the fields they end up with. Each object's alias
 * picks the registered type, whose Qt properties are then filled by name, for Pet through a map
 * from property to JSON name; objects nested in lists or other objects are built the same way.
 * What does not fit is logged, so two tests compare the log too.
 */
#include "clientlib/net/SimpleObjectUtils.h"
#include "testing/Testing.h"

#include <QObject>

using rt::Value;

// The map leaves out secret, so JSON cannot reach it. The starting values of age and isTame are
// neither zero nor false, which lets a test tell a written zero from an untouched field.
class Pet : public rt::SharedObject {
    Q_GADGET
    Q_PROPERTY(QString petName MEMBER petName)
    Q_PROPERTY(int age MEMBER age)
    Q_PROPERTY(double weight MEMBER weight)
    Q_PROPERTY(bool isTame MEMBER isTame)
    Q_PROPERTY(rt::Value friends MEMBER friends)
    Q_PROPERTY(QString secret MEMBER secret)

public:
    static const std::map<QString, QString>& ALIAS_MAP() {
        static const std::map<QString, QString> map = {{"petName", "name"},
                                                       {"age", "age"},
                                                       {"weight", "weight_kg"},
                                                       {"isTame", "tame"},
                                                       {"friends", "friends"}};
        return map;
    }
    QString petName;
    int age = 5;
    double weight = 0;
    bool isTame = true;
    Value friends;
    QString secret = "untouched";
};

// It has no map, so JSON names are matched with the property names directly.
class Toy : public rt::SharedObject {
    Q_GADGET
    Q_PROPERTY(QString color MEMBER color)

public:
    QString color;
};

namespace {

Value rebuilt(const char* json) {
    SimpleObjectUtils::registerObjectType<Pet>("Pet");
    SimpleObjectUtils::registerObjectType<Toy>("Toy");
    return SimpleObjectUtils::getInstane(Value::fromJson(json));
}

}  // namespace

TEST(SimpleObjectUtils, FillsARecordThroughItsMap) {
    const auto pet = rebuilt(R"({"alias": "Pet", "name": "Umo", "age": "3", "weight_kg": 2.5,
        "tame": 0, "secret": "x", "friends": [{"alias": "Toy", "color": "red"}, null]})")
                         .as<Pet>();
    ASSERT_TRUE(pet);
    EXPECT_EQ(pet->petName, "Umo");
    EXPECT_EQ(pet->age, 3);
    EXPECT_EQ(pet->weight, 2.5);
    EXPECT_FALSE(pet->isTame);
    EXPECT_EQ(pet->secret, "untouched");
    EXPECT_EQ(pet->friends.at(0).as<Toy>()->color, "red");
    EXPECT_EQ(pet->friends.at(1), Value(nullptr));
}

TEST(SimpleObjectUtils, ATextMayBeNullButNotAbsent) {
    const auto pet =
        rebuilt(R"({"alias": "Pet", "name": null, "age": null, "friends": 7})").as<Pet>();
    ASSERT_TRUE(pet);
    EXPECT_TRUE(pet->petName.isNull());
    EXPECT_EQ(pet->age, 0);
    // The JSON has no tame here, and the field becomes false rather than keeping its starting
    // value true.
    EXPECT_FALSE(pet->isTame);

    testing_support::LogCapture log(rt::LogLevel::Error);
    // Without a name the whole Pet fails, but its place in the list is kept by a null.
    EXPECT_EQ(rebuilt(R"([{"alias": "Pet", "friends": 7}])").at(0), Value(nullptr));
    EXPECT_EQ(log.lines, QStringList("error: instance initialize failed with alias[Pet]"));
}

TEST(SimpleObjectUtils, AValueOfTheWrongKindIsLeftOut) {
    testing_support::LogCapture log(rt::LogLevel::Error);
    const auto pet =
        rebuilt(R"({"alias": "Pet", "name": ["Umo"], "age": "old", "friends": 7})").as<Pet>();
    ASSERT_TRUE(pet);
    EXPECT_TRUE(pet->petName.isNull());
    EXPECT_EQ(pet->age, 0);
    EXPECT_TRUE(rebuilt(R"({"alias": "Toy", "color": "red", "size": 3})").as<Toy>());
    // The errors follow the sorted keys of the map, hence age before petName.
    EXPECT_EQ(log.lines, QStringList({"error: error on set property[age] on vo[Pet]",
                                      "error: error on set property[petName] on vo[Pet]",
                                      "error: there is no property size on vo[Toy]"}));
}

TEST(SimpleObjectUtils, OtherObjectsKeepAllButTheirAlias) {
    const Value value = rebuilt(R"([{"alias": "Car", "b": null, "a": {"alias": "Toy", "color": ""}},
                                   3, "text", null])");
    // Car is not registered, so it stays a plain object with its members in order and the null
    // kept; only the alias goes.
    EXPECT_EQ(value.at(0).names(), QStringList({"b", "a"}));
    EXPECT_TRUE(value.at(0)["a"].as<Toy>());
    EXPECT_EQ(value.at(2), Value("text"));
    EXPECT_EQ(value.at(3), Value(nullptr));
}

#include "SimpleObjectUtilsTest.moc"
