/*
 * Gives the rebus views their shared helpers for pictures, buttons and sounds. Sounds are stopped
 * by group, named after the scene's rid, so one view's call also silences what another has started
 * in that group.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/RebusView.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/plugins/sound/SoundManagerPlugin.h"

namespace orvel::rebus {

rt::Image::Ptr RebusView::imageOf(const QImage& picture, double width) {
    const auto image = std::make_shared<rt::Image>(rt::Texture::fromImage(picture));
    // A picture 360 wide asked for at 90 gets the scale 0.25, and its height shrinks in
    // proportion.
    image->setScale(width / picture.width());
    return image;
}

void RebusView::stopPageSounds() {
    mSoundManagerPlugin->stopSoundGroup(soundGroup());
}

QString RebusView::soundGroup() const {
    return entity->getPlugin<SceneBehavior>(BEHAVIOR_PLG)->sceneData->rid;
}

void RebusView::onTriggered(const QString& button, std::function<void()> call) {
    getItem(button)->on(rt::events::TRIGGERED, _life, std::move(call));
}

void RebusView::setEnabled(const QString& button, bool isEnabled) {
    shellui::setUsable(getItem(button), isEnabled);
}

}  // namespace orvel::rebus
