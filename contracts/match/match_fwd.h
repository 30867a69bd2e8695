// Declares the classes of matches and races, for code that only passes them on.
#pragma once

namespace gridlane {

class ChallengeData;
class ChallengeResult;
class ChallengeSetData;
class Hand;
class LocationData;
class MatchData;
class MatchEligibilityGroup;
class MatchPrizeRecord;
class MatchResolver;
class OpponentData;

/// The ladders and events that the player sees. A sync may replace one while a screen still holds it.
class EventGL;
class LadderGL;

}  // namespace gridlane
