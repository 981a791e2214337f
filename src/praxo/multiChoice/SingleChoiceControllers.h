/*
 * Fits the shared single-choice flow to each kind of option, mostly by registering the item
 * classes that a skin may name. Each override calls its parent first, so the registrations add up
 * along the inheritance: true or false has the word line as well as its own picture item.
 */
#pragma once

#include "praxo/multiChoice/MultiChoiceBaseController.h"
#include "praxo/multiChoice/WordHtmlItem.h"

// They differ in the kind of their options.
namespace praxo::multiChoice {

class MultiChoiceImgController : public MultiChoiceBaseController {
public:
    using MultiChoiceBaseController::MultiChoiceBaseController;
};

class MultiChoiceWordController : public MultiChoiceBaseController {
public:
    using MultiChoiceBaseController::MultiChoiceBaseController;

protected:
    void registerUiBuilder() override {
        MultiChoiceBaseController::registerUiBuilder();
        registerItem<WordItem>("WordItem");
    }
};

class MultiChoiceWordHtmlController : public MultiChoiceBaseController {
public:
    using MultiChoiceBaseController::MultiChoiceBaseController;

protected:
    void registerUiBuilder() override {
        MultiChoiceBaseController::registerUiBuilder();
        registerItem<WordHtmlItem>("WordHtmlItem");
    }
};

/// True or false: two pictures for the youngest, two lines for all others.
class TFController : public MultiChoiceWordController {
public:
    using MultiChoiceWordController::MultiChoiceWordController;

protected:
    void registerUiBuilder() override {
        MultiChoiceWordController::registerUiBuilder();
        registerItem<TFItem>("TFItem");
    }
    // The choice needs both the kids' app and a skin that has "container_word". If either is
    // absent, "container" is taken, so a skin with one container serves all ages.
    ItemContainer::Ptr getItemContainer() const override {
        const auto words = skinItem<ItemContainer>("container_word");
        const bool isKids = _app.appType() == LearningsMapping::TYPE_KIDS;
        return isKids && words ? words : skinItem<ItemContainer>("container");
    }
};

}  // namespace praxo::multiChoice
