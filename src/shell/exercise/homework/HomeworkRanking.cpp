/*
 * Fills three places from a list of ranks and picks the words that suit the pupil. show() goes
 * through the places, noting which one is the pupil's own, and hands that to showMessage(), which
 * sets both the text on the card and the advice for a tap on the heads. The parts are found by
 * name on the card at each call; only the advice is kept here.
 */
#include "shell/exercise/homework/HomeworkRanking.h"

#include "runtime/display/MovieClip.h"
#include "runtime/display/PixelMask.h"
#include "runtime/text/TextField.h"
#include "shell/utils/DataUtil.h"

using rt::Value;

namespace {

const QStringList places = {"一", "二", "三"};
constexpr int noPlace = -1;
constexpr double headSize = 59;
constexpr double nameWidth = 90;

}  // namespace

void HomeworkRanking::show(const Value& ranks, const QString& passportId) {
    int ownPlace = noPlace;
    for (int place = 0; place < places.size(); ++place) {
        for (const char* name : {"headBg", "head", "headFg", "tipNoHead", "txtUserName"})
            part(name, place)->setVisible(ranks.isList());
        if (!ranks.isList()) continue;
        const Value rank = ranks.at(place);
        // A place without a rank is never the pupil's own, even if passportId is empty.
        const bool isOwn = !rank.isNone() && rank["passport_id"].toText() == passportId;
        if (isOwn) ownPlace = place;
        showPlace(place, rank, isOwn);
    }
    _card.getItem("headTouchArea")->setTouchable(ranks.isList());
    showMessage(ownPlace, ranks.size() >= places.size());
}

void HomeworkRanking::showPlace(int place, const Value& rank, bool isOwn) {
    part<rt::MovieClip>("headBg", place)->setCurrentFrame(isOwn ? 1 : 0);
    part("tipNoHead", place)->setVisible(rank.isNone());
    part("head", place)->setVisible(!rank.isNone());
    if (!rank.isNone()) showHead(place, rank["type"].toInt());
    const auto name = part<rt::TextField>("txtUserName", place);
    name->setText(rank["name"].text());
    DataUtil::limitTextFieldWidth(*name, nameWidth);
}

void HomeworkRanking::showHead(int place, int type) {
    // The last frame is the guest.
    const auto heads = _card.getItem<rt::MovieClip>("mcHead");
    // With 5 frames the guest is frame 4: types 1 to 4 give frames 0 to 3, and 0 or 7 gives the
    // guest.
    const int guest = heads->numFrames() - 1;
    const rt::Texture::Ptr& texture =
        heads->frameTexture(type >= 1 && type <= guest ? type - 1 : guest);

    const auto mask = part<rt::PixelMask>("head", place);
    const auto picture = std::static_pointer_cast<rt::Image>(mask->getChildAt(0));
    // The same face again needs no new drawing of the mask.
    if (picture->texture() == texture) return;
    picture->setTexture(texture);
    picture->setWidth(headSize);
    picture->setHeight(headSize);
    // The mask is drawn once more, and then kept.
    mask->setAnimated(true);
    mask->setAnimated(false);
}

void HomeworkRanking::showMessage(int ownPlace, bool isFull) {
    const auto message = _card.getItem<rt::TextField>("txtMsg");
    if (ownPlace != noPlace) {
        message->setText(QString(MSG_RANK_GET).replace("{0}", places[ownPlace]));
        // An empty advice keeps the card from sending EVT_CLICK_HEAD.
        _advice.clear();
        return;
    }
    message->setText(isFull ? MSG_RANK_FULL : MSG_TO_DO);
    _advice = isFull ? MSG_HEAD_RANK_FULL : MSG_HEAD_TO_DO;
}
