/*
 * Provides the built-in loaders as one class with exchangeable parse functions. The table maps
 * file types to a function, and each maker creates a fresh ParsingLoader around it, which passes
 * the parsed value on to complete().
 */
#include "runtime/preload/Loaders.h"

#include "runtime/base/Xml.h"
#include "runtime/display/Bitmap.h"
#include "runtime/media/Sound.h"

namespace rt {

namespace {

using Parse = Value (*)(const QByteArray& bytes);

class ParsingLoader : public AssetLoader {
public:
    explicit ParsingLoader(Parse parse) : _parse(parse) {}

protected:
    // A parser may throw or return a null pointer; either way the asset fails instead of
    // completing.
    void loaded(const QByteArray& bytes) override { complete(_parse(bytes)); }

private:
    Parse _parse;
};

Value parseText(const QByteArray& bytes) {
    // Invalid UTF-8 turns into replacement characters and raises no error.
    return QString::fromUtf8(bytes);
}

Value parseXml(const QByteArray& bytes) {
    return XmlElement::parse(bytes);
}

Value parsePicture(const QByteArray& bytes) {
    return Bitmap::decode(bytes);
}

Value parseSound(const QByteArray& bytes) {
    return std::make_shared<Sound>(bytes);
}

Value parseZip(const QByteArray& bytes) {
    return ZipArchive::fromBytes(bytes);
}

}  // namespace

std::map<QString, AssetLoader::Maker> commonLoaders() {
    const std::pair<Parse, QStringList> types[] = {
        {parseText, {"txt", "js", "html", "htm", "php", "asp", "aspx", "jsp", "cfm", "cfg"}},
        {Value::fromJson, {"json"}},
        {parseXml, {"xml"}},
        {parsePicture, {"png", "jpg", "jpeg", "gif"}},
        {parseSound, {"mp3"}},
        {parseZip, {"zip"}},
    };
    // Keys are lower case, like the extensions that Asset derives; a type given explicitly has to
    // match exactly. "jpeg", for example, leads to parsePicture.
    std::map<QString, AssetLoader::Maker> makers;
    for (const auto& [parse, names] : types)
        for (const QString& name : names)
            makers[name] = [parse = parse] { return std::make_shared<ParsingLoader>(parse); };
    return makers;
}

}  // namespace rt
