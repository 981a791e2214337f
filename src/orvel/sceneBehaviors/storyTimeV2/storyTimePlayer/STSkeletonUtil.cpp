/*
 * Turns the short codes in movement and bone names into numbers, list positions and touch
 * settings. The other functions lean on one reader of references such as "D2S1", where 0 means
 * that a part is not named. Bone tags take a separate path: the name is cut into parts first, and
 * the bone is attached only if a part was usable. Nothing is kept between calls.
 */
#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonUtil.h"

#include "orvel/utils/StringUtil.h"

#include <QRegularExpression>

namespace orvel::storyTimeV2 {
namespace {

using Util = STSkeletonUtil;

/// 0 for what it does not name.
struct Reference {
    int dialog = 0, sentence = 0;
};

int numberAt(const QString& chars, qsizetype index) {
    // The comparison also fails for NaN, so an unreadable or too large number ends up as 0, the
    // same as a part that is not named.
    const double number = StringUtil::parseCharsUintPartValue(chars, int(index));
    return number < std::numeric_limits<int>::max() ? int(number) : 0;
}

Reference readReference(const QString& chars) {
    if (!chars.startsWith(Util::DIALOG_CHAR)) return {};
    const qsizetype sentenceAt = chars.indexOf(Util::SENTENCE_CHAR);
    return {numberAt(chars, 1), sentenceAt < 0 ? 0 : numberAt(chars, sentenceAt + 1)};
}

}  // namespace

std::optional<STBoneMetaData> Util::buildSTBoneMetaData(rt::Bone* bone) {
    auto tag = bone ? readTag(bone->name()) : std::nullopt;
    if (tag) tag->bone = bone;
    return tag;
}

std::optional<STBoneMetaData> Util::readTag(const QString& boneName) {
    const qsizetype closing = boneName.lastIndexOf(']');
    // For "[V;T:D2]hand" the parts are "V" and "T:D2", and the touch parameter is "D2". A bare
    // "T:" has nothing to play and does not make the bone touchable.
    if (!boneName.startsWith('[') || closing < 0) return {};
    STBoneMetaData tag;
    for (const QString& part : boneName.mid(1, closing - 1).split(';')) {
        if (part.startsWith(V_CONTROLL_CHAR)) tag.visible = true;
        if (!part.startsWith(T_CONTROLL_CHAR) || part.size() <= 2) continue;
        tag.touchable = true;
        tag.touchableParams = part.mid(2);
    }
    if (!tag.visible && !tag.touchable) return {};
    return tag;
}

std::optional<Util::Range> Util::getDialogAndSentenceRange(const QString& chars,
                                                           const QStringList& animationList) {
    const auto [dialog, sentence] = readReference(chars);
    if (dialog == 0) return {};
    const QString prefix = DIALOG_CHAR + QString::number(dialog);
    Range range;
    // With the movements D1S1, snd1, D1S2, D2S1, "D1" gives 0 to 2, "D2" gives 3 and -1, and
    // "D2S1" gives 3 and 3.
    if (sentence > 0) {
        range.first = range.last =
            int(animationList.indexOf(prefix + SENTENCE_CHAR + QString::number(sentence)));
    } else {
        for (int i = 0; i < animationList.size(); ++i)
            if (animationList[i].startsWith(prefix))
                (range.first < 0 ? range.first : range.last) = i;
    }
    if (range.first < 0) return {};
    return range;
}

int Util::getNexDialogNum(int curIndex, const QStringList& animationList) {
    // Checked before the start case, so a list of one movement has nothing to follow even at index
    // 0.
    if (curIndex >= animationList.size() - 1) return -1;
    if (curIndex <= 0) return 1;
    const int dialog = readReference(animationList[curIndex]).dialog;
    return dialog == 0 ? -1 : dialog + 1;
}

bool Util::isFullValidDialogScentenceName(const QString& name) {
    // The anchors make the whole name count, as contains() would otherwise accept a match anywhere
    // inside it.
    static const QRegularExpression spoken("\\AD[1-9]S[1-9]\\z");
    return name.contains(spoken);
}

}  // namespace orvel::storyTimeV2
