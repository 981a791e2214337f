/*
 * Pairs a card look with the interface of its column: pictures on the left, texts in the centre
 * and on the right, with nothing added.
 */
#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/ImageCardView.h"
#include "orvel/sceneBehaviors/cardMatching/cards/TextCardView.h"

namespace orvel::matchTheSentencesAndPictures {

class LeftCardView : public cardMatching::ImageCardView, public cardMatching::ILeftCardView {};
class CenterCardView : public cardMatching::TextCardView, public cardMatching::ICenterCardView {};
class RightCardView : public cardMatching::TextCardView, public cardMatching::IRightCardView {};

}  // namespace orvel::matchTheSentencesAndPictures
