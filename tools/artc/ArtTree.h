#pragma once

#include "tools/artc/Output.h"
#include "tools/artc/Template.h"

#include <optional>

namespace artc {

/// Finds what the sources below the art folder stand for; art/README.md tells the rules.
class ArtTree {
public:
    ArtTree(const QString& folder, Output& output);

    /// Gives the output its works. Throws rt::Error with all sources that cannot be filled.
    void plan();

private:
    /// A file or a folder, as seen from the art folder.
    struct Source {
        void (ArtTree::*add)(const QString& path);
        QString path;

        bool operator==(const Source&) const = default;
    };

    std::optional<Source> sourceOf(const QString& file) const;
    void addAtlas(const QString& path);
    void addSkeleton(const QString& path);
    void addPicture(const QString& path);
    void addSound(const QString& path);
    void addLayout(const QString& path);
    void addFile(const QString& path);

    std::vector<Template::Variant> variantsOfFolder(const QString& path) const;
    std::vector<Template::Filled> filled(const QString& path, const QString& ending) const;
    /// Puts what is made of the source at `path` beside it, at that scale if there is one.
    void add(const QString& path, const QString& name, const Work& work, int scale = 0);

    QString _folder;
    Template _sources;
    Output& _output;
};

}  // namespace artc
