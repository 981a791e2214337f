#pragma once

#include "orvel/views/CustomPlumoView.h"
#include "plumo/Components.h"
#include "runtime/base/Random.h"

namespace orvel::wordList {

/// A numbered card in any colour, to try the carousel out with. All cards have its size.
class TestCard : public CustomPlumoView {
public:
    static constexpr double WIDTH = 614;
    static constexpr double HEIGHT = 450;

    explicit TestCard(int index) : _index(index) {}

protected:
    void onInit() override {
        CustomPlumoView::onInit();
        addChild(std::make_shared<rt::Quad>(WIDTH, HEIGHT, quint32(rt::random() * 0xFFFFFF)));
        addChild(std::make_shared<plumo::SUSTextField>(WIDTH, HEIGHT, QString::number(_index),
                                                       "Arial", 40));
    }

private:
    int _index;
};

}  // namespace orvel::wordList
