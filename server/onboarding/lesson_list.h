// The lessons of the driving school: which there are, which cars they lend, and what they pay.
#pragma once

#include <string>
#include <vector>

#include "cards/upgrade_data.h"
#include "contracts/cards/card_fwd.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

class ChallengeSetData;

/// The sheets write it as "Girandola 1957", or "Girandola 1957 engine 1.3" for an upgraded car. Commas separate several
/// cars.
struct LessonCar {
    const CardData* car = nullptr;
    UpgradeData engine{};
};

/// A row of the sheet "LessonPacks". Such a pack always has the same cars, which go straight into the garage.
struct LessonPack {
    GUID guid;
    std::string name;  // the key of its text is LESSON_PACK_<NAME>
    std::vector<LessonCar> cars;
    int cash = 0;
    int gold = 0;
    GUID item;
    std::string colour, background, logo, picture;  // layers of data/pictures/packs/layers

    const GUID& Guid() const { return guid; }
    void SetCars(std::string_view cell);
    void SetItem(std::string_view cell);

    COLUMNS(LessonPack, ("Pack GUID", guid), ("Name", name), ("Cars", SetCars), ("Cash", cash), ("Gold", gold),
            ("Item", SetItem), ("Colour", colour), ("Background", background), ("Logo", logo), ("Picture", picture))
};

class LessonPackList : public GuidTable<LessonPack> {
    DESCRIBE(LessonPackList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
};

/// A row of the sheet "Lessons".
struct LessonRow {
    std::string flag;           // the lesson's id, and the name by which the game finds its class
    std::string name;           // for the analytics; the keys of its texts are LESSON_<NAME> and LESSON_<NAME>_QUOTE
    bool isInCampaign = false;  // such lessons are taken in the order of the sheet, all others when their moment comes
    const ChallengeSetData* races = nullptr;
    std::vector<LessonCar> playerCards;  // one for each race; in a lesson without races, the cards that it is about
    std::vector<LessonCar> opponentCards;
    // The prizes. If there are several, the player chooses one.
    std::vector<const LessonPack*> prizePacks;
    std::vector<LessonCar> prizeCars;
    // The numbers of matches in the first campaign, counted from 0; -1 for none.
    int opensCampaignMatch = -1;
    int needsCampaignWin = -1;

    void SetKind(std::string_view cell);
    void SetRaces(std::string_view cell);
    void SetPlayerCards(std::string_view cell);
    void SetOpponentCards(std::string_view cell);
    void SetPrizePacks(std::string_view cell);
    void SetPrizeCars(std::string_view cell);

    COLUMNS(LessonRow, ("Flag", flag), ("Name", name), ("Kind", SetKind), ("Races", SetRaces),
            ("Player Cards", SetPlayerCards), ("Opponent Cards", SetOpponentCards), ("Prize Packs", SetPrizePacks),
            ("Prize Cars", SetPrizeCars), ("Opens Campaign Match", opensCampaignMatch),
            ("Needs Campaign Win", needsCampaignWin))
};

class LessonList : public Object, public IGoogleWorksheet {
    DESCRIBE(LessonList, Object)
public:
    void SetEntries(const Sheet& sheet) override;

    const std::vector<LessonRow>& Lessons() const { return m_lessons; }
    /// Null if there is no such lesson.
    const LessonRow* Find(std::string_view flag) const;

private:
    std::vector<LessonRow> m_lessons;
};

}  // namespace gridlane
