/*
 * Turns resource names into paths for the present screen scale. Each kind of resource has a
 * pattern and the path resolved from it, both held in one shared Paths. The pattern setters only
 * store, setScaleFactor() resolves, and the getters join the resolved path with a name, so the
 * patterns have to be set before the scale.
 */
#include "clientlib/utils/ResUtil.h"

namespace {

struct BasePath {
    QString pattern;
    QString path;
};

struct Paths {
    int scaleFactor = 1;
    BasePath texture, font, skeleton, sound;
};

Paths& paths() {
    static Paths instance;
    return instance;
}

}  // namespace

void ResUtil::setTextureBaseUrlPattern(const QString& pattern) {
    paths().texture.pattern = pattern;
}
void ResUtil::setFontBaseUrlPattern(const QString& pattern) {
    paths().font.pattern = pattern;
}
void ResUtil::setSkeletonBaseUrlPattern(const QString& pattern) {
    paths().skeleton.pattern = pattern;
}
void ResUtil::setSoundBaseUrlPattern(const QString& pattern) {
    paths().sound.pattern = pattern;
}

int ResUtil::scaleFactor() {
    return paths().scaleFactor;
}

void ResUtil::setScaleFactor(int factor) {
    Paths& all = paths();
    // Stored before the loop, because convertUrl() reads the factor back through scaleFactor().
    all.scaleFactor = factor;
    for (BasePath* base : {&all.texture, &all.font, &all.skeleton, &all.sound})
        if (!base->pattern.isEmpty()) base->path = convertUrl(base->pattern);
}

QString ResUtil::getTextureUrl(const QString& path) {
    return paths().texture.path + "/" + path;
}
QString ResUtil::getFontUrl(const QString& path) {
    return paths().font.path + "/" + path;
}
QString ResUtil::getSkeletonUrl(const QString& path) {
    return paths().skeleton.path + "/" + path;
}
QString ResUtil::getSoundUrl(const QString& path) {
    return paths().sound.path + "/" + path + SOUND_SUFFIX;
}

QString ResUtil::convertUrl(const QString& path) {
    return replace(path, FACTOR_SCALE, QString::number(scaleFactor()) + "x");
}

QString ResUtil::convertDlcUrl(const QString& path) {
    // A factor other than 2 gives the small folder here, while convertUrl() writes whatever number
    // is set.
    return replace(path, FACTOR_SCALE, scaleFactor() == 2 ? "2048x1536" : "1024x768");
}

QString ResUtil::replace(const QString& text, const QString& name, const QString& value) {
    const QString placeholder = "{" + name + "}";
    const qsizetype at = text.indexOf(placeholder);
    // With the value 2x, "img/{scale}/a" becomes "img/2x/a".
    return at < 0 ? text : QString(text).replace(at, placeholder.size(), value);
}
