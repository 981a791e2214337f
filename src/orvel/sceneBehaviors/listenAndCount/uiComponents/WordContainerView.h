#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"
#include "orvel/sceneBehaviors/listenAndCount/Syllables.h"

namespace orvel::listenAndCount {

/// A word with its speaker. It is small and black at first; once it is big, each syllable has its
/// colour and can be tapped.
class WordContainerView : public PageView {
public:
    using Ptr = std::shared_ptr<WordContainerView>;
    using Call = std::function<void()>;

    // Once it is initialised.
    /// With commas between the syllables.
    void setText(const QString& text);
    void setSoundPath(const QString& path);
    void setSoundGroupPaths(const QStringList& paths);

    void reset();
    void normalMode(const Call& onDone = {});
    /// Nothing while it is growing.
    void bigMode(Call onDone = {});

    /// It leaves the text as it is.
    void playSoundAtIndex(int index);
    void showPartColorfulText(int startIndex = -1, int endIndex = -1);
    void stopAllSounds();

    void onCreateComplete() override;
    void dispose() override;

protected:
    void onInit() override;

private:
    enum class Mode { Normal, Growing, Big };

    void layout();
    /// Which puts it into the middle of the page.
    double xAtScale(double scale) const;

    void onTextTouched(double x);
    int syllableAt(double x) const;
    void stopSyllable();
    void onSpeakerTouched();
    void stopWord();

    Syllables _syllables;
    rt::TextField::Ptr mTextField;
    rt::MovieClip::Ptr mSpeakerMC;
    rt::DisplayObject::Ptr mBg;
    Mode _mode = Mode::Normal;
    const SoundObjectGroup::Ptr _wordSound = std::make_shared<SoundObjectGroup>();
    const SoundObjectGroup::Ptr _syllableSounds = std::make_shared<SoundObjectGroup>();
};

}  // namespace orvel::listenAndCount
