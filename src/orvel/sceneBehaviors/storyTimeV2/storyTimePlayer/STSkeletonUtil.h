#pragma once

#include "runtime/skeleton/Armature.h"

#include <optional>

namespace orvel::storyTimeV2 {

/// What the tag in a bone's name says: "[V;T:D2]hand".
struct STBoneMetaData {
    rt::Bone* bone = nullptr;
    /// It is a tip, which the tip toggle hides.
    bool visible = false;
    bool touchable = false;
    /// What a touch plays: "D2" or "D2S1".
    QString touchableParams;
};

/// Reads the script that a story carries in the names of its movements and bones.
struct STSkeletonUtil {
    static constexpr QChar V_CONTROLL_CHAR = u'V', T_CONTROLL_CHAR = u'T';
    static constexpr QChar DIALOG_CHAR = u'D', SENTENCE_CHAR = u'S';

    /// Places in a list of movements; `last` is -1 for a dialog of a single movement.
    struct Range {
        int first = -1, last = -1;
        bool operator==(const Range&) const = default;
    };

    /// None for a bone without a usable tag.
    static std::optional<STBoneMetaData> buildSTBoneMetaData(rt::Bone* bone);
    static std::optional<STBoneMetaData> readTag(const QString& boneName);

    static std::optional<Range> getDialogAndSentenceRange(const QString& chars,
                                                          const QStringList& animationList);
    /// -1 when nothing follows.
    static int getNexDialogNum(int curIndex, const QStringList& animationList);
    /// "D1S1" to "D9S9": the movements that are spoken.
    static bool isFullValidDialogScentenceName(const QString& name);
};

}  // namespace orvel::storyTimeV2
