/*
 * Gives each column a card type of its own; the three share the picture card and differ only in
 * their second base.
 */
#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/ImageCardView.h"

namespace orvel::listenAndMatchOne {

class LeftCardView : public cardMatching::ImageCardView, public cardMatching::ILeftCardView {};
class CenterCardView : public cardMatching::ImageCardView, public cardMatching::ICenterCardView {};
class RightCardView : public cardMatching::ImageCardView, public cardMatching::IRightCardView {};

}  // namespace orvel::listenAndMatchOne
