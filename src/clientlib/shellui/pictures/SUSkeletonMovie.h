#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/skeleton/SkeletonFactory.h"

#include <QStringList>

#include <optional>
#include <vector>

namespace shellui {

/// "SkeletonMovie": an animated figure. At first it stands at the beginning of its first movement.
class SUSkeletonMovie : public rt::Sprite, public ILayoutItem {
public:
    using Ptr = std::shared_ptr<SUSkeletonMovie>;
    static inline const QString SK_NAME_PREFIX = "armatures/skeleton_movie_";

    /// Without an armature there is nothing to see.
    explicit SUSkeletonMovie(rt::Armature::Ptr armature);
    static Ptr build(const rt::XmlElement::Ptr& item, SUComponentFactory& factory);
    /// The figure of that number; null when there is none.
    static Ptr createSkeletonMovie(rt::SkeletonFactory* factory, int index = 1);

    /// From the beginning; 0 repeats without end.
    void play(int playTimes = 0);
    /// Stands still at the beginning, or in the pose of the moment.
    void stop(bool backStart = true);
    /// Until stop(), also when a movement that plays once is over.
    virtual bool isPlaying() const { return _playing.has_value(); }
    /// 0 only puts every part in its place.
    void advanceTime(double seconds);

    const rt::Armature::Ptr& armature() const { return _armature; }
    const QStringList& movementList() const { return _movementList; }
    const QString& curtMovement() const { return _curtMovement; }
    /// Stands at its beginning; an unknown name changes nothing.
    void setCurtMovement(const QString& movement);
    double timeScale() const;
    void setTimeScale(double scale);

    /// The figures inside this one.
    const std::vector<rt::Armature::Ptr>& childArmatureList() const { return _childArmatureList; }
    /// Its movements and theirs follow each other without blending.
    void clearFadeInTime();
    void setChildArmatureLoop(int playTimes);

    void dispose() override;

protected:
    static rt::Armature::Ptr armatureOf(const rt::XmlElement& item,
                                        const SUComponentFactory& factory);
    static rt::Armature::Ptr armatureOf(rt::SkeletonFactory* factory, int index);

private:
    rt::Armature::Ptr _armature;
    QStringList _movementList;
    QString _curtMovement;
    std::vector<rt::Armature::Ptr> _childArmatureList;
    std::optional<rt::Lifetime> _playing;
};

}  // namespace shellui
