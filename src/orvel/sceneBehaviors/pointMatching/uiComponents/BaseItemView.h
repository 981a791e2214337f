#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::pointMatching {

/// A horn or a block, with the point at which its line ends. Of two partners, the one that made
/// the link shows the line.
class BaseItemView : public PageView {
public:
    using Ptr = std::shared_ptr<BaseItemView>;

    explicit BaseItemView(QuestionStemVO::Ptr stem) : mData(std::move(stem)) {}

    const QuestionStemVO& data() const { return *mData; }
    /// Its face only, without point and line.
    bool liesUnder(QPointF global) const {
        return mItem->getBounds().contains(globalToLocal(global));
    }

    virtual bool isSoundItem() const { return false; }
    virtual bool isPlaying() const { return false; }
    virtual void play() {}
    virtual void stop() {}

    BaseItemView* partner() const { return _partner; }
    bool checkIsRight() const {
        return _partner && mData->question->id == _partner->mData->question->id;
    }
    /// Follows a drag. Leaving the item ends its link.
    void connectMove(QPointF global);
    /// Both lose the partners that they had.
    void connectEnd(BaseItemView& hitTarget);
    /// No line and no partner is left. The partner shows normal; its own look stays.
    void clear();
    void lineBeThick();
    void showLine(bool isShown);

    virtual void showNormal();
    virtual void showSelected();
    /// It takes no more touches.
    virtual void showRight();
    virtual void showError();
    /// For the answers.
    virtual void hideBg();
    virtual void reset();

protected:
    void onInit() override;
    bool isMeasured(const rt::DisplayObject& child) const override { return &child != _line.get(); }
    /// The item's face, and the top left corner of its point.
    void setItem(const rt::DisplayObject::Ptr& item, QPointF pointPlace);

    rt::Image::Ptr mPointImage;

private:
    QPointF beginPoint() const { return mPointImage->getBounds().center(); }
    void updateLine(QPointF global);
    void createLine();

    QuestionStemVO::Ptr mData;
    rt::DisplayObject::Ptr mItem;
    std::shared_ptr<plumo::SUFScale9Image> _line;
    BaseItemView* _partner = nullptr;
};

}  // namespace orvel::pointMatching
