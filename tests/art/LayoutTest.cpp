/*
 * Checks that the pictures, figures and sounds named in the app's layout files exist. A Layout
 * first loads the resources that a file declares, then walks its elements and returns the names
 * that lead nowhere. A resource file that cannot be opened is reported at once by contentOf(),
 * while a wrong name inside a loaded resource ends up in the returned list. Loaded resources stay
 * in the object, and the tests use this to check skins on top of a common layout.
 */
#include "runtime/display/Texture.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "testing/Testing.h"

#include <QDir>
#include <QFile>

#include <map>

using namespace rt;

namespace {

// A file that does not open fails the test but does not stop it: the caller goes on with empty
// content, so one run can report several files.
QByteArray contentOf(const QString& path) {
    QFile file(APP_FILES "/" + path);
    EXPECT_TRUE(file.open(QIODevice::ReadOnly)) << path;
    return file.readAll();
}

// Keeps the first part of each path: "farm/sound/cow.mp3" gives "farm".
QStringList foldersOfResources(const QString& layout) {
    const XmlElement::Ptr root = XmlElement::parse(contentOf(layout));
    QStringList folders;
    for (const XmlElement::Ptr& resource : root->childrenNamed("resource"))
        folders += resource->attribute("path").section('/', 0, 0);
    return folders;
}

/// What a layout brings along and what its items ask for.
class Layout {
public:
    /// `base` is the folder that the paths of its resources start from.
    explicit Layout(QString base = {}) : _base(std::move(base)) {}

    /// Names in the file that lead nowhere. Its resources stay for the next files.
    QStringList lostIn(const QString& file) {
        // The resources must be loaded before the elements are searched, since a name can only be
        // found in an atlas or figure that is already there.
        const XmlElement::Ptr root = XmlElement::parse(contentOf(_base + file));
        for (const XmlElement::Ptr& resource : root->childrenNamed("resource"))
            load(resource->attribute("name"), resource->attribute("path"),
                 resource->attribute("type", "xml|atf"));
        // The homework list loads this one only when it is empty.
        for (const XmlElement::Ptr& component : root->childrenNamed("component"))
            for (const XmlElement::Ptr& payload : component->childrenNamed("payload"))
                if (payload->attribute("name") == "noHomeworkResPath")
                    load("noHomework", payload->attribute("dataStr"), "xml|png");
        return lostIn(*root);
    }

private:
    /// The layouts of scenes give whole paths.
    QByteArray resource(const QString& folder, QString path) const {
        // A path with "{scale}" already contains its folder, so only the scale is filled in. Any
        // other path gets `folder` in front: "farm/cow.png" becomes "textures/1x/farm/cow.png".
        const bool isWhole = path.contains("{scale}");
        return contentOf(_base + (isWhole ? path.replace("{scale}", "1x") : folder + path));
    }

    // Even for the type "xml|atf" the PNG next to the XML is read. Sounds are only opened to show
    // that they exist; nothing of them is kept.
    void load(const QString& name, const QString& path, const QString& type) {
        if (type.contains("skeleton"))
            _figures[name] = SkeletonFactory::fromPacked(resource("skeleton/1x/", path));
        else if (type.startsWith("xml"))
            _atlases[name] = std::make_shared<TextureAtlas>(
                Texture::fromImage(QImage::fromData(resource("textures/1x/", path + ".png"))),
                XmlElement::parse(resource("textures/1x/", path + ".xml")));
        else
            contentOf(_base + (path.endsWith(".mp3") ? path : "sound/" + path + ".mp3"));
    }

    QStringList lostIn(const XmlElement& element) const {
        QStringList lost;
        // These attributes hold lists such as "farm:cow,farm:pig". Before the first colon stands
        // the name of the resource, after it the name of the picture.
        for (const char* const attribute : {"texture_args", "texture_bar", "texture_track"})
            for (const QString& name : element.attribute(attribute).split(',', Qt::SkipEmptyParts))
                if (!hasPicture(name.section(':', 0, 0), name.section(':', 1))) lost += name;
        // Unlike the pictures this is a single entry, with the number of the figure after the
        // colon.
        const QString figure = element.attribute("skeleton_args");
        if (!figure.isEmpty() && !hasFigure(figure.section(':', 0, 0), figure.section(':', 1)))
            lost += figure;
        for (const XmlElement::Ptr& child : element.children)
            lost += lostIn(*child);
        return lost;
    }

    bool hasPicture(const QString& atlas, const QString& name) const {
        const auto found = _atlases.find(atlas);
        return found != _atlases.end() && found->second->getTexture(name);
    }

    bool hasFigure(const QString& figures, const QString& number) const {
        const auto found = _figures.find(figures);
        return found != _figures.end() &&
               found->second->buildArmature("armatures/skeleton_movie_" + number);
    }

    QString _base;
    // Keyed by the name that the layout gives the resource. The values are shared pointers, so
    // copying a Layout is cheap, and what the copy loads afterwards does not reach the original.
    std::map<QString, TextureAtlas::Ptr> _atlases;
    std::map<QString, SkeletonFactory::Ptr> _figures;
};

TEST(LayoutTest, EveryPictureAndFigureThatALayoutNamesIsThere) {
    const QStringList files = QDir(APP_FILES "/ui_cfg").entryList({"*.xml"});
    ASSERT_FALSE(files.isEmpty());
    // A new Layout for each file, so that no file can lean on the resources of another.
    for (const QString& file : files)
        EXPECT_EQ(Layout().lostIn("ui_cfg/" + file), QStringList()) << file;
}

TEST(LayoutTest, EverySkinOfTheExercisePlayerFindsItsPictures) {
    const QString base = "sub_app/mobile_learning/";
    const QStringList files = QDir(APP_FILES "/" + base + "cfg").entryList({"*.xml"});
    ASSERT_FALSE(files.isEmpty());
    Layout young(base), old(base);
    // Called only for the resources that it loads; the names it returns are not looked at here.
    young.lostIn("cfg/common_kids_cfg.xml");
    old.lostIn("cfg/common_teens_cfg.xml");
    for (const QString& file : files) {
        // The names of skins do not tell for which look they are.
        const QStringList lost = Layout(young).lostIn("cfg/" + file);
        // A skin passes if it is complete with either common layout. Each attempt works on a copy,
        // so one skin's resources do not help the next. The teens are tried only if something is
        // lost with the kids, and the message lists the kids' losses.
        EXPECT_TRUE(lost.isEmpty() || Layout(old).lostIn("cfg/" + file).isEmpty())
            << file << ": " << lost.join(' ');
    }
}

TEST(LayoutTest, EveryLayoutOfTheBooksFindsItsPicturesAndSounds) {
    const QString base = "sub_app/orvel_assets/exercise/theme/lb_kids/";
    const QStringList names =
        QDir(APP_FILES "/" + base).entryList(QDir::Dirs | QDir::NoDotAndDotDot);
    ASSERT_FALSE(names.isEmpty());
    // Both lists are filled for all folders first. A folder may be used by a layout that comes
    // later, so the check has to wait until the loop is over.
    QStringList withoutLayout, drawnOn;
    for (const QString& name : names) {
        const QString file = name + "/" + name + ".xml";
        if (!QFile::exists(APP_FILES "/" + base + file)) {
            withoutLayout += name;
            continue;
        }
        EXPECT_EQ(Layout(base).lostIn(file), QStringList()) << name;
        drawnOn += foldersOfResources(base + file);
    }
    // Only a folder that the layouts of others draw on needs none of its own.
    for (const QString& name : withoutLayout)
        EXPECT_TRUE(drawnOn.contains(name)) << name << " has no layout";
}

}  // namespace
