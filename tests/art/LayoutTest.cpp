#include "runtime/display/Texture.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "testing/Testing.h"

#include <QDir>
#include <QFile>

#include <map>

using namespace rt;

namespace {

QByteArray contentOf(const QString& path) {
    QFile file(APP_FILES "/" + path);
    EXPECT_TRUE(file.open(QIODevice::ReadOnly)) << path;
    return file.readAll();
}

/// What a layout brings along and what its items ask for.
class Layout {
public:
    explicit Layout(const QString& file) : _root(XmlElement::parse(contentOf(file))) {
        for (const XmlElement::Ptr& resource : _root->childrenNamed("resource"))
            load(resource->attribute("name"), resource->attribute("path"),
                 resource->attribute("type", "xml|atf"));
    }

    /// Names that lead nowhere.
    QStringList lost() const { return lostIn(*_root); }

private:
    void load(const QString& name, const QString& path, const QString& type) {
        if (type.contains("skeleton"))
            _figures[name] = SkeletonFactory::fromPacked(contentOf("skeleton/1x/" + path));
        else if (type.startsWith("xml"))
            _atlases[name] = std::make_shared<TextureAtlas>(
                Texture::fromImage(QImage::fromData(contentOf("textures/1x/" + path + ".png"))),
                XmlElement::parse(contentOf("textures/1x/" + path + ".xml")));
        else
            contentOf("sound/" + path + ".mp3");
    }

    QStringList lostIn(const XmlElement& element) const {
        QStringList lost;
        for (const char* const attribute : {"texture_args", "texture_bar", "texture_track"})
            for (const QString& name : element.attribute(attribute).split(',', Qt::SkipEmptyParts))
                if (!hasPicture(name.section(':', 0, 0), name.section(':', 1))) lost += name;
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

    XmlElement::Ptr _root;
    std::map<QString, TextureAtlas::Ptr> _atlases;
    std::map<QString, SkeletonFactory::Ptr> _figures;
};

TEST(LayoutTest, EveryPictureAndFigureThatALayoutNamesIsThere) {
    const QStringList files = QDir(APP_FILES "/ui_cfg").entryList({"*.xml"});
    ASSERT_FALSE(files.isEmpty());
    for (const QString& file : files)
        EXPECT_EQ(Layout("ui_cfg/" + file).lost(), QStringList()) << file;
}

}  // namespace
