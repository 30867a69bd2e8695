// The scripted player's way through the screens of a match, in whatever mode.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

/// A slot of the hand bar, and one on the screen on which cards are set against races; both are counted from 0.
SceneObject& HandSlot(int slot);
SceneObject& RaceSlot(int race);

/// On the hand screen: drags the first cars of the garage into the empty slots, until the hand has that many cards.
void FillHand(Journey& journey, int cards = 5);
/// In the garage: scrolls to the face of that card, and returns it.
SceneObject& FaceInGarage(Journey& journey, const std::shared_ptr<CardRecord>& card);
/// On the hand screen: puts the wanted cards into the hand, in place of cards that aren't wanted.
void BuildHand(Journey& journey, const CardRecordList& wanted);
/// On the pick screen: sets the cards of the hand against the races in that order, which starts the match.
void PlaceCards(Journey& journey, const CardRecordList& byRace);
/// On the pick screen: sets each card that is left against the first free race, which starts the match.
void PlaceCards(Journey& journey);
/// From the head to head, or from the race itself, to the result of the race.
void TapThroughRace(Journey& journey);
/// From the first race to the result of the match.
void SkipMatch(Journey& journey);
/// The same, but goes from each race to the next, up to the last one.
void WatchMatch(Journey& journey);
/// From the hand screen, with a full hand, to the result of the match. All of its races are seen.
void PlayMatch(Journey& journey);
/// On the prize board: turns over one card, whose prize is then shown.
void PickPrize(Journey& journey);
/// On the prize board: turns over cards until no pick is left.
void PickPrizes(Journey& journey);

}  // namespace gridlane
