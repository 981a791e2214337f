/*
 * Swaps the text of a scroller while it is hidden, and shows it once it has been measured and
 * scrolled back to the top.
 */
#include "praxo/common/view/ScrollTextRenderer.h"

#include "runtime/base/Clock.h"

namespace praxo {

void ScrollTextRenderer::onCreateComplete() {
    scrollContainer()->addChild(textRenderer());
}

void ScrollTextRenderer::updateText(const QString& str, std::function<void()> callbackFun) {
    textRenderer()->setVisible(false);
    textRenderer()->setText(str);
    rt::clock().after(SHOW_AFTER, _life, [this, callbackFun = std::move(callbackFun)] {
        const auto text = textRenderer();
        // One extra unit per line and the gutter above and below: ten lines with a text height of
        // 200 need 210 plus two gutters.
        text->setHeight(text->textHeight() + text->nativeText().numLines() +
                        2 * rt::NativeText::gutter);
        scrollContainer()->stopScrolling();
        scrollContainer()->scrollTo(0, 0);
        text->setVisible(true);
        if (callbackFun) callbackFun();
    });
}

}  // namespace praxo
