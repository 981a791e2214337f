#pragma once

#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseBlock.h"
#include "text/render/Band.h"
#include "text/render/ParagraphRender.h"

namespace orvel::clickAndChoose {

/// The text of one question. It tells of taps once it has a link event: a tap on a link gives it
/// one, and so does the highlight of its answer.
class ClickAndChooseRender : public text::ClozeRender {
public:
    using Ptr = std::shared_ptr<ClickAndChooseRender>;

    /// In the link event when the last tap was not on a link.
    static inline const QString STATIC_KEY = "ClickAndChooseBlock";
    static inline const QColor HIGHLIGHT{255, 255, 255, 128};

    /// Empty at first; nothing clears it.
    QString linkEvent;

    void mockClick(QPointF point) override;
    /// Highlights an answered gap. An unanswered one removes all highlights.
    void updateBG(const ClickAndChooseBlock::Ptr& gap, int questionIndex = -1);
    void addDisplayObject(const rt::DisplayObject::Ptr& display, int index, bool isAfter = true,
                          bool scaleToFontSize = false, QPointF offset = {}) override;

protected:
    void setUp(Width width, bool removeKeyEvent) override;

private:
    rt::Sprite::Ptr _highlights = std::make_shared<rt::Sprite>();
};

}  // namespace orvel::clickAndChoose
