/*
 * Puts the blocks of a text on a test stage through a view and gathers the names of the events
 * which that view sends. A test calls show first, since typing and the boxes of characters use the
 * view it makes. The names pile up until events hands them out and empties the list.
 */
#pragma once

#include "Texts.h"
#include "runtime/display/Image.h"
#include "text/render/GTextFieldRender.h"

/// A text on the stage, which notes what it sends.
template <class Base = testing_support::ScreenTest>
class RenderTest : public Base {
protected:
    template <class Render = text::TextFieldRender>
    std::shared_ptr<Render> show(text::BlockManager::Ptr shown, double width = 800) {
        if (view) view->dispose();
        blocks = std::move(shown);
        view = std::make_shared<text::GTextFieldRender>();
        const auto render = view->init<Render>(blocks, styles, width);
        // The listeners are in place before the view joins the stage and the clock runs, so what
        // it sends from then on is noted.
        for (const QString type : {"READY", "RENDER_COMPLETE", "BLOCK_CHANGE", "BLOCK_END",
                                   "FOCUS_CHANGE", "CLICK_LINK"})
            view->on("EVENT_" + type, life, [this, type] { _events << type; });
        this->addToStage(view);
        this->clock.advance(100);
        return render;
    }

    /// What it has sent since the last call, and sends in the next frames.
    QString events() {
        this->clock.advance(60);
        return std::exchange(_events, {}).join(u' ');
    }

    /// Keys with blanks between them.
    void type(const QString& keys) {
        for (const QString& key : keys.split(u' '))
            view->keyDown(key);
    }

    QRectF box(int character) const {
        return view->textFieldRender()->nativeText().characterBox(character).value();
    }
    static rt::DisplayObject::Ptr picture(double width, double height) {
        return std::make_shared<rt::Quad>(width, height);
    }

    text::DefaultStyleFactory styles;
    text::BlockManager::Ptr blocks;
    text::GTextFieldRender::Ptr view;
    rt::Lifetime life;

private:
    QStringList _events;
};
