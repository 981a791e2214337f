/*
 * Shows one of three figures, each a movie with a sound, and in upload mode a QR code beside the
 * best one. onCreateComplete() finds the parts and has to run before the mode is changed, because
 * showMode() uses them at once. The mode then decides which calls count: setScore() and setQrUrl()
 * do nothing outside their own. playAnimation() plays whichever figure showFigure() chose last.
 */
#include "orvel/views/LBReportPageView.h"

#include "clientlib/qrcode/QRCodeUtil.h"
#include "orvel/plugins/scene/SceneHelperPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel {
namespace {

constexpr double GOOD_FROM = 80;
constexpr double NORMAL_FROM = 40;
constexpr double FIGURE_X = 237;
constexpr double QR_SIZE = 175;
constexpr int QR_PIXELS = 250;
const QString NO_ADDRESS = "hello, world!";

}  // namespace

void LBReportPageView::onCreateComplete() {
    getItem("homePageBtn")->on(rt::events::TRIGGERED, _life, [this] {
        if (mSceneHelperPlugin) mSceneHelperPlugin->requestGotoTargetScene(0);
    });
    for (Figure& figure : _figures) {
        // The name serves twice: "good" finds the movie "goodDog" here and the sound "good" in
        // onInit().
        figure.movie = getItem<plumo::SUSkeletonMovie>(figure.name + "Dog");
        figure.movie->setTouchable(false);
    }
    _qrBox = getItem<rt::Sprite>("qrCtn");
    _qrBox->setTouchable(false);
    showMode();
}

void LBReportPageView::onInit() {
    CustomPlumoView::onInit();
    if (!mViewAssetsBundlePlugin) return;
    for (Figure& figure : _figures)
        figure.sound = mViewAssetsBundlePlugin->getUIAssetData<SoundObject>(figure.name);
}

void LBReportPageView::dispose() {
    // The sounds have to be stopped while the figures still point to them.
    stopAnimation();
    for (Figure& figure : _figures)
        figure.sound = nullptr;
    dropQrImage();
    CustomPlumoView::dispose();
}

void LBReportPageView::setMode(int mode) {
    if (std::exchange(_mode, mode) != mode) showMode();
}

void LBReportPageView::showMode() {
    // Score mode keeps the figure of before until setScore() picks one.
    if (_mode != MODE_SCORE) showFigure(GOOD);
    // Only the good figure moves, as it is the only one shown beside the code. Outside upload mode
    // it goes back to its usual place.
    _figures[GOOD].movie->setX(_mode == MODE_UPLOAD ? 0 : FIGURE_X);
    _qrBox->setVisible(_mode == MODE_UPLOAD);
}

void LBReportPageView::showFigure(Result result) {
    _shown = result;
    for (const Figure& figure : _figures)
        figure.movie->setVisible(&figure == &_figures[result]);
}

void LBReportPageView::setScore(double score) {
    if (_mode != MODE_SCORE) return;
    // The limits belong to the better figure: 80 is GOOD, 79.9 and 40 are NORMAL, 39.9 is BAD.
    showFigure(score >= GOOD_FROM ? GOOD : score >= NORMAL_FROM ? NORMAL : BAD);
}

void LBReportPageView::setQrUrl(const QString& url) {
    if (_mode != MODE_UPLOAD) return;
    // The old code goes first, so if no new one can be made the box stays empty and does not show
    // an outdated address.
    dropQrImage();
    const rt::Texture::Ptr code = QRCodeUtil::createQRCodeTexture(
        url.isEmpty() ? NO_ADDRESS : url,
        {.width = QR_PIXELS, .height = QR_PIXELS, .errorCorrectionLevel = QRCodeUtil::Level::H});
    if (!code) return;
    _qrImage = std::make_shared<plumo::SUSImage>(code);
    _qrImage->setName("qrImage");
    _qrImage->setWidth(QR_SIZE);
    _qrImage->setHeight(QR_SIZE);
    _qrImage->setX(plumo::UIHelper::half(_qrBox->width() - QR_SIZE));
    _qrBox->addChild(_qrImage);
}

void LBReportPageView::dropQrImage() {
    if (!_qrImage) return;
    // The texture was made for this image alone, so it is disposed of with it.
    _qrImage->texture()->dispose();
    std::exchange(_qrImage, nullptr)->removeFromParent(true);
}

void LBReportPageView::playAnimation() {
    const Figure& figure = _figures[_shown];
    figure.movie->play(1);
    if (figure.sound) figure.sound->play();
}

void LBReportPageView::stopAnimation() {
    for (const Figure& figure : _figures) {
        // Movies are null before onCreateComplete(), and sounds without an assets plugin.
        if (figure.movie) figure.movie->stop();
        if (figure.sound) figure.sound->stop();
    }
}

}  // namespace orvel
