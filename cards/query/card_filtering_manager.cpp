/*
 * Filters cards and cars by a query, and describes queries for the player. Query data is first
 * written as text, so both forms take the same path through the pipeline, which is given the
 * current wish list before each run. Descriptions don't touch the pipeline: they cut the query
 * with a tokenizer of their own.
 */
#include "cards/query/card_filtering_manager.h"

#include <fmt/format.h>

#include "cards/card_list.h"
#include "cards/query/card_filtering_localisation_parser.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/module_table.h"
#include "foundation/sheets/design_table.h"
#include "platform/languages/corvex_core_localisation_system.h"

namespace gridlane {

DESCRIBED(CardFilteringManager)

namespace {
// Registers the class while static variables are initialised; the constant only gives the call a
// place.
const bool s_registered = ModuleTable::Register<CardFilteringManager>();
}

CardFilteringManager::CardFilteringManager()
    : m_localisationService(std::make_shared<CorvexCoreLocalisationSystem>()) {}

std::optional<CardRecordList> CardFilteringManager::ApplyQueryCardRecordList(const QueryData& queryData,
                                                                             const CardRecordList& unfilteredCards) {
    return ApplyQueryCardRecordList(CreateQueryStringFromData(queryData), unfilteredCards);
}

std::optional<CardRecordList> CardFilteringManager::ApplyQueryCardRecordList(const std::string& query,
                                                                             const CardRecordList& unfilteredCards) {
    // This must come before the query is parsed, because the parser hands the wish list to the
    // leaves it creates.
    m_pipeline.SetWishlistService(m_wishlistService.Get());
    // An empty query means no filter. It has to be caught here, since the pipeline returns nothing
    // for it.
    return query.empty() ? unfilteredCards : m_pipeline.ApplyFilterForCardRecord(query, unfilteredCards);
}

std::optional<CardDataList> CardFilteringManager::ApplyQueryCardDataList(const std::string& query,
                                                                         const CardDataList& unfilteredCars) {
    m_pipeline.SetWishlistService(m_wishlistService.Get());
    return query.empty() ? unfilteredCars : m_pipeline.ApplyFilterForCardData(query, unfilteredCars);
}

std::string CardFilteringManager::GetLocalisedTokenString(const std::string& query) {
    std::shared_ptr<FilterGroupTreeNode> groups = GetLocalisedFilterGroups(query);
    return groups ? groups->GetFilterString() : "";
}

std::shared_ptr<FilterGroupTreeNode> CardFilteringManager::GetLocalisedFilterGroups(const std::string& query) {
    CardFilteringTokenizer tokenizer;
    if (!tokenizer.ProcessData(query)) {
        return nullptr;
    }
    // Only the tokenizer has checked the query, so one that the parser would refuse can still get
    // a description.
    return CardFilteringLocalisationParser(*m_localisationService, *DesignTable<CardList>())
        .ToFilterGroup(tokenizer, Parentheses::Written);
}

std::string CardFilteringManager::CreateQueryStringFromData(const QueryData& queryData) {
    std::string query;
    for (const auto& [keyword, values] : queryData) {
        bool isSearch = keyword == kSearchKeyword;
        std::string terms;
        for (const std::string& given : values) {
            // Other values are written as given, so that lists and ranges in them keep their
            // meaning.
            std::string value = isSearch ? WithoutReservedCharacters(given) : given;
            if (!isSearch || !value.empty()) {
                terms += fmt::format(R"({}"{}"="{}")", terms.empty() ? "" : "|", keyword, value);
            }
        }
        // Any other keyword without values still writes "()", which the parser refuses, so the
        // result is nothing rather than all cards.
        if (!isSearch || !terms.empty()) {
            query += fmt::format("{}({})", query.empty() ? "" : "&", terms);
        }
    }
    return query;
}

}  // namespace gridlane
