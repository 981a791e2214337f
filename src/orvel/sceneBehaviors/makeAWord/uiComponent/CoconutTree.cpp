/*
 * Hangs coconuts with texts in the bones of a skeleton movie and lets them fall one after another.
 * onInit first swaps the pictures for coconuts, then gives each a word. A tap on a coconut plays
 * its sound once, while a tap elsewhere on the tree shakes it. The last entry of _hanging is the
 * next to fall; letGoOfNext takes it from the armature, adds it to the tree's parent and hands it
 * to onFallen. The handlers must be set before the first touch.
 */
#include "orvel/sceneBehaviors/makeAWord/uiComponent/CoconutTree.h"

#include "clientlib/utils/ResUtil.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/BracketedText.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "runtime/base/Random.h"

namespace orvel::makeAWord {
namespace {

constexpr double FONT_SIZE = 30;
constexpr quint32 TEXT_COLOR = 0x666666;
constexpr QPointF TEXT_PLACE{5, 20};
constexpr QSizeF BEYOND_PLACEHOLDER{0, 5};

}  // namespace

void CoconutTree::onInit() {
    PageView::onInit();
    _movie = copyOfItem<plumo::SUSkeletonMovie>("tree");
    _movie->setChildArmatureLoop(0);
    _movie->setVisible(true);
    addChild(_movie);
    replaceCoconut();
    coconutAddQuestion();
    onRelease(*this, _life, [this](const rt::Touch& touch) {
        if (touchable()) onTreeTouchHandler(touch);
    });
}

void CoconutTree::replaceCoconut() {
    rt::Armature& armature = *_movie->armature();
    const rt::Bone* placeholder = armature.getBone("text_0");
    const QSizeF textBox = placeholder->display()->getBounds(this).size() + BEYOND_PLACEHOLDER;
    armature.removeBone(placeholder);
    for (int number = 0; number < MOST_COCONUTS; ++number) {
        rt::Bone* bone = armature.getBone(QString("coconut_%1").arg(number));
        _hanging.push_back({bone, hangOn(*bone, textBox, number)});
    }
    // Lets chance decide which coconuts go when there are fewer words.
    rt::shuffle(_hanging);
}

/// Inside an armature lengths are pixels of its pictures.
CoconutContainer::Ptr CoconutTree::hangOn(rt::Bone& bone, QSizeF textBox, int number) {
    // At a factor of 2 the font is 60 here; letGoOfNext divides the scale by 2 when the coconut
    // leaves the armature.
    const int scale = ResUtil::scaleFactor();
    const auto text = std::make_shared<plumo::SUATextField>(
        int(textBox.width() * scale), int(textBox.height() * scale), QString(),
        mAppConfigPlugin->sceneDefaultFontName, FONT_SIZE * scale, TEXT_COLOR, true);
    text->setPosition(TEXT_PLACE.x() * scale, TEXT_PLACE.y() * scale);
    text->setTouchable(false);

    const auto picture = std::dynamic_pointer_cast<rt::Image>(bone.display());
    const auto coconut = std::make_shared<CoconutContainer>(
        std::make_shared<rt::Image>(picture->texture()), text, QString("fall_%1").arg(number));
    // With the same pivot it hangs from the bone just as the picture did.
    coconut->setPivotX(picture->pivotX());
    coconut->setPivotY(picture->pivotY());
    bone.slot()->setDisplay(coconut);
    return coconut;
}

void CoconutTree::coconutAddQuestion() {
    for (; _hanging.size() > _words.size(); _hanging.pop_back())
        _movie->armature()->removeBone(_hanging.back().bone);
    for (size_t i = 0; i < _hanging.size(); ++i) {
        CoconutContainer& coconut = *_hanging[i].coconut;
        coconut.setWordText(BracketedText(_words[i]->text).groupsOnly());
        coconut.setQuestionSound(soundOf(_words[i]->question->questionStem->soundPath));
    }
    // The words were dealt out in order, so without this they would fall from last to first.
    rt::shuffle(_hanging);
}

void CoconutTree::onTreeTouchHandler(const rt::Touch& touch) {
    CoconutContainer::Ptr tapped;
    // All are silenced, so the loop doesn't stop at the one that is hit.
    for (const Hanging& one : _hanging) {
        one.coconut->stopQuestionSound();
        if (touch.isOn(*one.coconut)) tapped = one.coconut;
    }
    if (!tapped) return shake();
    tapped->playQuestionSound(false);
    onCoconutTapped();
}

void CoconutTree::shake() {
    if (_hanging.empty()) return;
    const CoconutContainer::Ptr next = _hanging.back().coconut;
    // The tree doesn't undo this itself. With no second shake, next is still the last entry when
    // letGoOfNext runs.
    setTouchable(false);
    onShaken();
    _movie->setCurtMovement("shake");
    steps()
        .watch(_movie)
        .then([this, next] {
            _movie->setCurtMovement(next->animationName);
            next->playQuestionSound();
        })
        .watch(_movie)
        .then([this] { letGoOfNext(); })
        .run();
}

void CoconutTree::letGoOfNext() {
    // A copy, so the coconut lives on when its entry and its bone are gone.
    const auto [bone, coconut] = _hanging.back();
    _hanging.pop_back();
    _movie->stop(false);
    coconut->stopQuestionSound();
    // Read while the armature still places it; with the pivot set to 0 below, this corner becomes
    // its position.
    const QPointF place = coconut->getBounds(parent()).topLeft();
    _movie->armature()->removeBone(bone);

    coconut->setPivotX(0);
    coconut->setPivotY(0);
    coconut->setScale(coconut->scaleX() / ResUtil::scaleFactor());
    coconut->setPosition(place);
    parent()->addChild(coconut);
    onFallen(coconut);
}

}  // namespace orvel::makeAWord
