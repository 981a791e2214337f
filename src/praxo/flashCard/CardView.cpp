/*
 * Shows one exercise as a card with two sides, a picture and a microphone movie. A turn runs
 * through startOverTurn, middleOverTurn and endOverTurn in that order, and the side flag changes
 * only in the last step. The picture is kept apart from its holder, so a turn can take it out and
 * put it back. The derived cards replace what a side shows through showSide and leave the order of
 * the turn alone.
 */
#include "praxo/flashCard/CardView.h"

#include "runtime/display/Painter.h"
#include "runtime/text/TextField.h"

using shellui::SUSkeletonMovie;

namespace praxo::flashCard {

namespace {

constexpr double CLIPPED_FROM = 310;
constexpr double BG2_BIG_H = 390;
constexpr double BG2_SMALL_H = 320;

struct Caption {
    double size, height, y;
};
constexpr Caption BELOW_PICTURE{30, 55, 340};
constexpr Caption WITHOUT_PICTURE{70, 225, 137};

}  // namespace

void CardView::updateData(const Exercise& exercise) {
    clean();
    _curtExe = exercise;
    // "cat//gato" gives "cat" and "gato"; without the slashes the second text is empty.
    const QStringList texts = curtData().question.text.split("//");
    _txt_en = texts.value(0);
    _txt_cn = texts.value(1);
}

void CardView::takeImg(const SUSkeletonMovie::Ptr& movie, double scale) {
    _curtImg = movie;
    movie->setScale(scale);
    if (std::max(movie->width(), movie->height()) > CLIPPED_FROM)
        movie->setClipRect(QRectF(0, 0, BASE_W, BASE_W));
    // Centres a square of BASE_W on the holder's origin: scale 1 gives -150, scale 0.5 gives -75.
    movie->setPosition(-BASE_W * scale / 2, -BASE_W * scale / 2);
    movie->clearFadeInTime();
    movie->stop();
}

void CardView::updateImg(const SUSkeletonMovie::Ptr& movie) {
    if (!movie) return;
    takeImg(movie);
    imgContainer()->addChild(movie);
}

void CardView::clean() {
    _loopLife.restart();
    // The member is emptied as the picture is removed, which lets updateCard see that a new one is
    // needed.
    if (const auto movie = std::exchange(_curtImg, nullptr)) movie->removeFromParent(true);
    _curtExe = nullptr;
}

void CardView::setCurrent(bool isCurrent) {
    setTouchable(isCurrent);
    btnPlay()->setVisible(isCurrent);
    mcMic().mc()->setVisible(isCurrent);
}

void CardView::startOverTurn() {
    setTouchable(false);
    imgPlay(false);
}

void CardView::middleOverTurn() {
    imgContainer()->removeChildren();
    // The flag still tells the side being left, so true means that the card is on its way back to
    // the first side, where the picture belongs.
    if (_isTurnOver && _curtImg) imgContainer()->addChild(_curtImg);
}

void CardView::endOverTurn() {
    _isTurnOver = !_isTurnOver;
    setTouchable(true);
    imgPlay(true);
}

void CardView::recoverTurn() {
    // The swap reads the flag, so it has to come before the flag is cleared.
    if (_isTurnOver) middleOverTurn();
    _isTurnOver = false;
}

void CardView::imgPlay(bool isOn) {
    _loopLife.restart();
    if (!_curtImg || !_curtImg->armature()) return;
    if (!isOn) return _curtImg->stop();
    loop = true;
    _curtImg->play();
    _curtImg->armature()->on(rt::Armature::LOOP_COMPLETE, _loopLife, [this] {
        // Clearing `loop` doesn't cut the movement short; the picture stops when its present round
        // is complete.
        if (!loop) imgPlay(false);
    });
}

McMicMdt& CardView::mcMic() {
    if (!_mcMic) _mcMic.emplace(sampleContainer().getItem<rt::MovieClip>("mcMic"));
    return *_mcMic;
}

void CardView::render(rt::Painter& painter) {
    const auto ground = getItem<rt::Image>("card_bg");
    if (!fadesOnlyGround || !ground) return SUContainer::render(painter);
    const size_t depth = painter.depth();
    for (const auto& part : children()) {
        // Dividing by the card's alpha cancels it for everything but the ground: at 0.5 the other
        // parts get 2, and 0.5 times 2 is opaque again.
        painter.push({}, part == ground ? 1 : 1 / alpha(), rt::BlendMode::Inherit);
        part->draw(painter);
        painter.popTo(depth);
    }
}

void CardView::dispose() {
    clean();
    _mcMic.reset();
    SUContainer::dispose();
}

void CardView2::updateData(const Exercise& exercise) {
    // Turned back while the old picture is still held, before the base class cleans it away.
    recoverTurn();
    CardView::updateData(exercise);
    getItem<rt::TextField>("txtEn")->setText(_txt_en);
    getItem<rt::TextField>("txtCn")->setText(_txt_cn);
    const auto caption = getItem<rt::TextField>("txtEn2");
    const Caption& place = hasPicture() ? BELOW_PICTURE : WITHOUT_PICTURE;
    // With a picture the second language has its own field; without one both texts share this
    // larger field, a blank line between them.
    caption->setText(hasPicture() ? _txt_en : _txt_en + "\n\n" + _txt_cn);
    caption->setFontSize(place.size);
    caption->setHeight(place.height);
    caption->setY(place.y);
    showSide(false);
}

void CardView2::updateImg(const SUSkeletonMovie::Ptr& movie) {
    // Only kept here, since the first side has no picture; showSide(true) adds it.
    if (movie) takeImg(movie);
}

void CardView2::showSide(bool isSecond) {
    getItem("txtEn")->setVisible(!isSecond);
    getItem("txtEn2")->setVisible(isSecond);
    getItem("txtCn")->setVisible(isSecond && hasPicture());
    imgContainer()->removeChildren();
    if (isSecond && _curtImg) imgContainer()->addChild(_curtImg);
}

void CardView3::showSide(bool isSecond) {
    CardView2::showSide(isSecond);
    // The panel is shortened only when a picture is showing and the texts need the room below.
    getItem("card_bg2")->setHeight(isSecond && hasPicture() ? BG2_SMALL_H : BG2_BIG_H);
}

}  // namespace praxo::flashCard
