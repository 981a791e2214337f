/*
 * Fills the tab with the version text, moves its contents into a vertical scroller and connects
 * the two buttons. Rating opens a server redirect address in the browser, while feedback opens
 * another pop-up; both are counted first and both close the whole panel.
 */
#include "shell/userPanel/SubAboutMdt.h"

#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/controls/Scroller.h"
#include "runtime/text/TextField.h"
#include "shell/constant/AppConfig.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/userPanel/FeedBackMdt.h"
#include "shell/utils/UMAnalyticsRunner.h"

namespace {

// Added to the picture's width, so that the scroller is wider than its content by this much.
constexpr double roomForBar = 15;
/// From the picture's bottom right corner.
constexpr QPointF linkOffset(-125, -30);

}  // namespace

void SubAboutMdt::initPanel() {
    const QString version = QString(VERSION_STR)
                                .replace("{0}", AppConfig::APP_DISPLAY_NAME)
                                .replace("{1}", MobileNativeInfo::appInfo().versionCode());
    _view->getItem<rt::TextField>("version")->setText(version + " " + AppConfig::APP_ARCH);
    gatherInScroller();
    onClick(_view->getItem("btnScore"), [this] { rate(); });
    onClick(_view->getItem("btnFeedback"), [this] { feedback(); });
}

// Builds the scroller in the picture's place, with the height of the track from the layout. The
// track and the thumb are not added as content: the bar maker captures them and gives them to the
// vertical bar as its skins.
void SubAboutMdt::gatherInScroller() {
    const rt::DisplayObject::Ptr picture = _view->getItem("picture");
    const rt::DisplayObject::Ptr thumb = _view->getItem("bar");
    const rt::DisplayObject::Ptr track = _view->getItem("track");
    const auto scroller = std::make_shared<rt::ScrollContainer>();
    scroller->setName("aboutScroller");
    scroller->setPosition(picture->x(), picture->y());
    scroller->setWidth(picture->width() + roomForBar);
    scroller->setHeight(track->height());
    scroller->horizontalPolicy = rt::Scroller::Policy::Off;
    scroller->setBarMaker([=](bool isHorizontal) {
        const auto bar = std::make_shared<rt::ScrollBar>(isHorizontal);
        if (isHorizontal) return bar;
        bar->setTrack(track);
        bar->setThumb(thumb);
        return bar;
    });

    // The scroller has taken over the picture's old position, which therefore had to be read
    // before this reset. Inside the scroller the picture starts at its origin.
    picture->setPosition(0, 0);
    // Counted from the picture's size: with a picture of 400 by 600 the link stands at (275, 570).
    _view->getItem("link")->setPosition(picture->width() + linkOffset.x(),
                                        picture->height() + linkOffset.y());
    for (const char* part : {"picture", "version", "btnFeedback", "btnScore", "link"})
        scroller->addChild(_view->getItem(part));
    _view->addChild(scroller);
}

void SubAboutMdt::rate() {
    UMAnalyticsRunner::count(UMConst::KEY_CLICK_RATE);
    const QString url = ServiceProxy::TO_SERVER_REDIRECT_URL("comment");
    logger().info("navigate to rate app, url: {0}", {url});
    closeMeAndParent();
    navigateToBrowserURL(url);
}

void SubAboutMdt::feedback() {
    UMAnalyticsRunner::count(UMConst::KEY_CLICK_FEEDBACK);
    popUp(MdtClass::of<FeedBackMdt>());
    closeMeAndParent();
}
