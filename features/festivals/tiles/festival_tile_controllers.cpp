/*
 * Translates sheet data and the player's progress into calls on the tiles' setters, and taps into
 * requests to the FestivalController, a popup or a message. The controllers hold references to the
 * sheet entries and the progress instead of copies, so a refresh reads the current figures, and
 * both must outlive them. The match's controller does the most: it also weighs the player's cards
 * against the match's terms, and the balance of passes against its cost.
 */
#include "features/festivals/tiles/festival_tile_controllers.h"

#include "cards/card_record.h"
#include "cards/packs/card_pack_data.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/format.h"
#include "features/campaign/race_picture.h"
#include "features/card_care/information/card_info_controllers.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/festivals/festival_controller.h"
#include "foundation/dependency_injector.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/match_utils.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(FestivalLevelSelectTileController)

namespace {

/// The match's prizes. Empty if the match or its prizes are missing in the sheets.
const FestivalPrizeData& PrizesOf(const FestivalMatchData* match) {
    // Static because a reference to it is returned, and the match's controller keeps that
    // reference for its whole life.
    static const FestivalPrizeData kNone;
    return match && match->GetPrizeData() ? *match->GetPrizeData() : kNone;
}

// A card goes before a pack, and a prize with neither has no picture.
std::string PictureOf(const FestivalPrizeData::PrizeEntryData& prize) {
    return prize.Card()       ? prize.Card()->GetCardImagePath()
           : prize.CardPack() ? prize.CardPack()->GetPackImagePathForPanel()
                              : "";
}

}  // namespace

// ---- A festival

FestivalOverviewTileController::FestivalOverviewTileController(const FestivalData& festival,
                                                               FestivalController& controller)
    : m_data(festival), m_festivalController(controller) {}

void FestivalOverviewTileController::RefreshUI(UIFestivalOverviewTile& tile) {
    tile.SetNameLabelText(m_data.Name());
    tile.LoadFestivalImage(m_data.m_imageLink);
}

void FestivalOverviewTileController::OnButtonClicked() {
    if (m_festivalController) {
        m_festivalController->RequestShowFestivalAreasScreen(&m_data);
    }
}

// ---- An area

FestivalAreaTileController::FestivalAreaTileController(const FestivalAreaData& area,
                                                       const FestivalAreaPlayerData& progress,
                                                       FestivalController& controller)
    : m_areaData(area), m_areaPlayerData(progress), m_controller(controller) {}

void FestivalAreaTileController::RefreshUI(UIFestivalAreaTile& tile, UIFestivalTileProgression& progression) {
    // back() needs a list that isn't empty. An area without matches looks up GUID::Invalid
    // instead, and PrizesOf accepts a null entry.
    GUID lastMatch = m_areaData.m_matchGuids.empty() ? GUID::Invalid : m_areaData.m_matchGuids.back();
    const FestivalPrizeData& prizes = PrizesOf(DesignTable<FestivalMatchDataList>()->GetEntryByGuid(lastMatch));
    // Opacity is the share of stars still to be won: 6 of 15 stars give 1 - 0.4 = 0.6, and with
    // all stars the prize has faded out.
    float alpha = 1 - m_areaPlayerData.AreaStarsCompleteRatio();
    tile.SetName(m_areaData.Name());
    tile.SetBackgroundImage(m_areaData.GetLocationImagePath());
    tile.PrizeDisplay().SetPrizeImage(PictureOf(prizes.m_initialPrizeData), alpha);
    tile.PrizeDisplay().SetPrizeParticlesImageAlpha(alpha);
    progression.SetProgress(m_areaPlayerData.PlayerEarnedStarsForArea(), m_areaPlayerData.MaxPossibleStarsForArea());
}

void FestivalAreaTileController::OnButtonClick() {
    m_controller->RequestShowLevelSelectScreen(&m_areaData);
}

// ---- The boss

FestivalAreaBossTileController::FestivalAreaBossTileController(const FestivalPlayerData& festival,
                                                               const FestivalAreaData& area,
                                                               const FestivalAreaPlayerData& progress,
                                                               FestivalController& controller)
    : m_festivalPlayerData(festival), m_areaData(area), m_areaPlayerData(progress), m_controller(controller) {}

void FestivalAreaBossTileController::RefreshUI(UIFestivalAreaBossTile& tile,
                                               UIFestivalAreaBossTileProgression& progression) {
    tile.SetNameWithLocKey(m_areaData.m_bossFullName);
    tile.SetBossImage(m_areaData.GetLocationImagePath());
    // The boss is open once the stars of the other areas are complete. The state is set only here,
    // so the tile must be refreshed after progress changes it.
    tile.SetInteractableButton(IsOpen());
    tile.GreyOutBossImage(!IsOpen());
    progression.SetProgress(m_areaPlayerData.PlayerEarnedStarsForArea(), m_areaPlayerData.MaxPossibleStarsForArea());
    progression.SetAreasCompleted(m_festivalPlayerData.AreasCompletedCount(),
                                  m_festivalPlayerData.TotalAreasCount() - 1);
}

void FestivalAreaBossTileController::OnButtonClick() {
    m_controller->RequestShowLevelSelectScreen(&m_areaData);
}

// ---- A match

FestivalLevelSelectTileController::FestivalLevelSelectTileController(const FestivalMatchData& match,
                                                                     const FestivalAreaPlayerData& area,
                                                                     const FestivalMatchPlayerData& progress,
                                                                     FestivalController& controller)
    : m_matchData(match),
      m_prizeData(PrizesOf(&match)),
      m_areaPlayerData(area),
      m_matchPlayerData(progress),
      m_festivalController(controller) {}

void FestivalLevelSelectTileController::RefreshUI(UIFestivalLevelSelectTile& tile) {
    if (!m_festivalController) {
        return;  // the grid may keep its tiles for longer
    }
    // The picture comes with a fallback, and the tile gets both.
    RacePicture picture = RacePicture::Of(m_matchData.GetChallengeSetData());
    tile.LoadMatchImage(picture.path, picture.fallback);
    // The index counts from 0, the number on the tile from 1.
    tile.SetMatchNumber(m_matchPlayerData.m_index + 1);
    tile.SetStarsIndicator(m_matchPlayerData.m_starsWon);
    tile.SetCost(m_matchData.m_cost);
    // Two separate facts: whether the match is open, and whether it was won at least once. With 3
    // matches unlocked, index 2 is open and index 3 isn't.
    tile.SetHasUnlocked(m_areaPlayerData.IsMatchOpen(m_matchPlayerData.m_index), m_matchPlayerData.m_wins > 0);
    tile.SetSurfaceLabelText(MatchUtils::DetermineSurfaceLabelForMatch(m_matchData));
    tile.SetWeather(m_matchData.GetWeatherType());
    ShowPrizes(tile);
    ShowTerms(tile);
}

void FestivalLevelSelectTileController::ShowPrizes(UIFestivalLevelSelectTile& tile) const {
    UIFestivalLevelSelectTileFirstPrize& first = tile.UIFirstPrizeTile();
    // The first prize counts as collected after an attempt that left at least one star. This is
    // worked out from the progress, as no flag for it is stored there.
    first.SetHasBeenCollected(m_matchPlayerData.m_attempts > 0 && m_matchPlayerData.m_starsWon > 0);
    // A card goes before a pack here too, in line with PictureOf. A prize with neither leaves the
    // tile's contents alone.
    if (const CardData* car = m_prizeData.m_initialPrizeData.Card()) {
        first.SetCardInfo(*car);
        first.SetName(car->Name());
    } else if (std::shared_ptr<CardPackData> pack = m_prizeData.m_initialPrizeData.CardPack()) {
        first.SetActiveCarDisplayObjects(false);
        first.SetImage(pack->GetPackImagePathForPanel());
        // The pack's name is itself a key, so it is localised first and then put into the
        // surrounding text.
        first.SetName(Localisation::LocaliseFormat("FESTIVAL_PACK_PRIZE", Localisation::Localise(pack->Name())));
    }

    const auto& chances = m_prizeData.m_prizeEntries;
    // Goes over the tile's slots and hides those without a car: with 3 slots and 2 entries, the
    // third is switched off. The index also moves on past hidden slots, so slot and entry numbers
    // stay equal, and OnSecondPrizeButtonClick can use the slot's number for m_prizeEntries.
    for (size_t index = 0; const auto& slot : tile.UISecondPrizeTiles()) {
        const CardData* car = index < chances.size() ? chances[index].Card() : nullptr;
        slot->Owner().SetActive(car != nullptr);
        if (car) {
            slot->SetCardInfo(*car);
            slot->SetChance(chances[index].m_chance);
        }
        ++index;
    }
}

void FestivalLevelSelectTileController::ShowTerms(UIFestivalLevelSelectTile& tile) const {
    const std::vector<Ref<UIMatchEligibility>>& rows = tile.UIMatchEligibilitiesList();
    bool meetsAll = true;
    // The last row is kept for the RQ: of 4 rows, 0 to 2 take requirements. Written as row + 1 so
    // that no unsigned subtraction can wrap around. The list must have at least one row for back()
    // below.
    for (size_t row = 0; row + 1 < rows.size(); ++row) {
        std::shared_ptr<MatchEligibility> requirement =
            m_matchData.EligibilityGroup()->GetEligiblity(static_cast<int>(row));
        rows[row]->Owner().SetActive(requirement != nullptr);
        if (requirement) {
            rows[row]->SetDisplayText(requirement->FullDisplayName());
            // Each requirement is tested on its own against the player's kept cards, not against a
            // chosen hand.
            rows[row]->SetIsEligible(requirement->IsEligible(m_playerDeckService->KeptCards()).isEligible);
            // No early exit after a failure, since the remaining rows need their text and state as
            // well. A match without requirements stays eligible.
            meetsAll &= rows[row]->IsEligible();
        }
    }
    rows.back()->SetDisplayText(Format("RQ {0}", m_matchData.HandRQ()));
    // The RQ is shown for information: its row is marked as met and has no part in meetsAll.
    rows.back()->SetIsEligible(true);
    tile.SetIsEligible(meetsAll);
}

void FestivalLevelSelectTileController::OnButtonClicked() {
    // A balance equal to the cost is enough: 2 passes pay for a cost of 2. Nothing is deducted
    // here; the tap only leads on to picking a hand.
    if (m_currencyService->GetBalance(CurrencyType::FestivalPasses) < m_matchData.m_cost) {
        m_screenManager->ShowMessage(Localisation::Localise("FESTIVAL_LEVEL_SELECT_NOT_ENOUGH_PASSES"));
        SendFestivalPopupAnalytic("Go to events");
    } else if (m_festivalController) {
        m_festivalController->GotoPickPlayerDeckScreenForMatch(&m_matchData);
    }
}

void FestivalLevelSelectTileController::OnFirstPrizeButtonClick() {
    // If the first prize is a pack, Card() gives null and the tap opens nothing.
    ShowCar(m_prizeData.m_initialPrizeData.Card());
}

void FestivalLevelSelectTileController::OnSecondPrizeButtonClick(size_t prizeIndex) {
    // The index is that of the slot, which ShowPrizes keeps equal to the entry's. at() throws if
    // it lies outside the list.
    ShowCar(m_prizeData.m_prizeEntries.at(prizeIndex).Card());
}

void FestivalLevelSelectTileController::ShowCar(const CardData* car) const {
    if (car) {
        // The popup gets a new record made from the car's sheet data, so it previews the car as a
        // prize and not a card from the player's deck.
        m_screenManager->Open<UICardInfoPopup>(
            std::make_shared<CardPopupPreviewController>(std::make_shared<CardRecord>(*car), *m_dependencyInjector));
    }
}

}  // namespace gridlane
