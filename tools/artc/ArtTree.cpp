/*
 * Decides for each file below the art folder what it stands for and gives the output the works
 * that make the finished files. plan gathers the sources first and then runs their add methods in
 * parallel. Most of these fill a template once for each variant and hand the result to add, which
 * works out the target path. Atlases and skeletons are made from whole folders, and what depends
 * on scale ends up in a 1x or 2x folder.
 */
#include "tools/artc/ArtTree.h"

#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"
#include "tools/artc/Skeleton.h"
#include "tools/artc/Sound.h"

#include <QDir>
#include <QFileInfo>
#include <QRegularExpression>

namespace artc {

namespace {

constexpr int SCALES[] = {1, 2};
const QString VARIANTS = "variants.xml";

/// The folder below which the app looks for "1x" or "2x".
const QRegularExpression scaledFolder("(^|/)(textures?|skeleton)/");

QString folderOf(const QString& path) {
    return QFileInfo(path).path();
}

}  // namespace

ArtTree::ArtTree(const QString& folder, Output& output)
    : _folder(QDir(folder).absolutePath() + '/'), _sources(folder), _output(output) {}

void ArtTree::plan() {
    std::vector<Source> sources;
    for (const QString& file : filesBelow(_folder))
        if (const auto source = sourceOf(file); source && !std::ranges::count(sources, *source))
            sources.push_back(*source);
    // The add methods may run at the same time, so they must not change members of this class, and
    // the output has to bear calls from several threads.
    inParallel(sources.size(), [&](size_t i) { (this->*sources[i].add)(sources[i].path); });
}

std::optional<ArtTree::Source> ArtTree::sourceOf(const QString& file) const {
    const QString name = QFileInfo(file).fileName();
    const QString kind = scaledFolder.match(file).captured(2);
    // The order of these tests counts: skeleton.xml has to be caught before other .xml files, and
    // .png.svg before .svg, or a single picture would become part of an atlas.
    if (file.split('/').contains("components") || name == VARIANTS) return std::nullopt;
    if (name == "skeleton.xml") return Source{&ArtTree::addSkeleton, folderOf(file)};
    if (name.endsWith(SINGLE_PICTURE)) return Source{&ArtTree::addPicture, file};
    if (name.endsWith(".svg") && kind.startsWith("texture"))
        return Source{&ArtTree::addAtlas, folderOf(file)};
    if (name.endsWith(".recipe")) return Source{&ArtTree::addSound, file};
    if (name.endsWith(".xml")) return Source{&ArtTree::addLayout, file};
    if (name.endsWith(".mp3")) return Source{&ArtTree::addFile, file};
    return std::nullopt;
}

void ArtTree::addAtlas(const QString& path) {
    for (const Template::Variant& variant : variantsOfFolder(path)) {
        const Drawings drawings = drawingsOf(_sources, _folder + path, variant.names);
        for (const int scale : SCALES) {
            const AtlasWorks atlas = atlasWorks(drawings, scale);
            add(path, variant.name + ".png", atlas.png, scale);
            add(path, variant.name + ".xml", atlas.xml, scale);
        }
    }
}

void ArtTree::addSkeleton(const QString& path) {
    for (const Template::Variant& variant : variantsOfFolder(path)) {
        const Skeleton skeleton = Skeleton::ofFolder(_sources, _folder + path, variant.names);
        for (const int scale : SCALES)
            add(path, variant.name + ".zip", skeletonWork(skeleton, scale), scale);
    }
}

void ArtTree::addPicture(const QString& path) {
    for (const auto& [name, svg] : filled(path, SINGLE_PICTURE)) {
        // Outside the scaled folders there is one picture at scale 1, placed directly beside its
        // source.
        if (!path.contains(scaledFolder))
            add(path, name + ".png", pictureWork(svg, 1));
        else
            for (const int scale : SCALES)
                add(path, name + ".png", pictureWork(svg, scale), scale);
    }
}

void ArtTree::addSound(const QString& path) {
    const QByteArray instruments = read(_folder + "sound/instruments.txt");
    for (const auto& [name, recipe] : filled(path, ".recipe")) {
        // A recording of the same name takes the place of the recipe. It is added as a file of its
        // own, so both would claim one target.
        const bool isRecorded = QFile::exists(_folder + folderOf(path) + '/' + name + ".mp3");
        if (!isRecorded) add(path, name + ".mp3", recipeWork(recipe, instruments));
    }
}

void ArtTree::addLayout(const QString& path) {
    for (const auto& [name, layout] : filled(path, ".xml"))
        add(path, name + ".xml", finished(layout));
}

void ArtTree::addFile(const QString& path) {
    _output.add(path, finished(read(_folder + path)));
}

std::vector<Template::Variant> ArtTree::variantsOfFolder(const QString& path) const {
    return _sources.variants(_folder + path + '/' + VARIANTS, {QFileInfo(path).fileName(), {}});
}

std::vector<Template::Filled> ArtTree::filled(const QString& path, const QString& ending) const {
    const QString name = QFileInfo(path).fileName().chopped(ending.size());
    return _sources.fillVariants(_folder + path, {name, {}});
}

void ArtTree::add(const QString& path, const QString& name, const Work& work, int scale) {
    QString target = QDir::cleanPath(folderOf(path) + '/' + name);
    if (scale > 0) {
        const QRegularExpressionMatch folder = scaledFolder.match(target);
        // The folder is sought in the target, not in the source: the folder ui/textures/map gives
        // ui/textures/1x/map.png, but drawings directly in ui/textures aim at ui/textures.png,
        // which lies below no such folder.
        if (!folder.hasMatch()) throw rt::Error(path + " lies below no textures/ or skeleton/");
        target.insert(folder.capturedEnd(), QString::number(scale) + "x/");
    }
    _output.add(target, blaming(_folder + path, work));
}

}  // namespace artc
