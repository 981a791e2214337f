#pragma once

#include "orvel/sceneBehaviors/languageStructure/LanguageStructureBehavior.h"
#include "orvel/sceneBehaviors/languageStructure/uiComponents/SkeletonContainerView.h"

namespace orvel::languageStructure {

struct LanguageStructureExampleVO {
    /// The upper and the lower one.
    std::vector<BubbleVO> bubbleVOs;
    QString imagePath;
};

/// Examples of a structure, each a picture with two bubbles. The pupil says the sentences herself
/// before she reveals them.
class LanguageStructureExampleBehavior : public LanguageStructureBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void initLanguageVOs();
    SkeletonContainerView::Ptr makeTile(double side);
    void addThumbnails();
    void changePageToIndex(int index = 0);
    Bubbles bubblesFor(const LanguageStructureExampleVO& page) const;
    void setSentencesShown(bool areShown);

    std::vector<LanguageStructureExampleVO> _pages;
    SkeletonContainerView::Ptr _picture;
    ThumbnailColumn _thumbnails;
    rt::DisplayObject::Ptr _arrow, _showButton, _hideButton;
    bool _areSentencesShown = false;
};

}  // namespace orvel::languageStructure
