// The scripted player's way through the screens of a match, in whatever mode.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

/// Of the hand bar, and on the screen on which the cards are set; both from 0.
SceneObject& HandSlot(int slot);
SceneObject& RaceSlot(int race);

/// On the hand screen: drags the first cars of the garage into the empty slots, until the hand has so many.
void FillHand(Journey& journey, int cards = 5);
/// In the garage: the face of that card, once it is in view.
SceneObject& FaceInGarage(Journey& journey, const std::shared_ptr<CardRecord>& card);
/// On the hand screen: each of these that is missing takes the place of a card that isn't wanted.
void BuildHand(Journey& journey, const CardRecordList& wanted);
/// On the pick screen: the cards of the hand in that order. That starts the match.
void PlaceCards(Journey& journey, const CardRecordList& byRace);
/// On the pick screen: each card that is left in the hand against the first race that has none. That starts the match.
void PlaceCards(Journey& journey);
/// From the head to head, or the race, to its result.
void TapThroughRace(Journey& journey);
/// From the first race to the result of the match.
void SkipMatch(Journey& journey);
/// From the hand screen, with a full hand, to the result of the match.
void PlayMatch(Journey& journey);
/// On the prize board: turns one card, whose prize is then shown.
void PickPrize(Journey& journey);
/// On the prize board: turns cards until no pick is left.
void PickPrizes(Journey& journey);

}  // namespace gridlane
