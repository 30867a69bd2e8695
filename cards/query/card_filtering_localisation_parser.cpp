/*
 * Turns the tokens of a query into a tree of described groups, and that tree into text.
 * ToFilterGroup goes through the tokens once: operators and parentheses shape the tree, and a
 * quotation mark starts a term, which ReadTerm reads, InWords simplifies and Describe puts into
 * words. Describe finds the keyword in the table of WordingOf, whose kind decides where the text
 * of the value comes from. Nothing is stored between calls, and a term that can't be read or has
 * no wording becomes a node without text instead of an error.
 */
#include "cards/query/card_filtering_localisation_parser.h"

#include <fmt/format.h>

#include <map>

#include "cards/car_type_texts.h"
#include "cards/card_data_utils.h"
#include "cards/card_list.h"
#include "cards/query/card_filtering_command_comparer.h"
#include "cards/query/card_filtering_parser.h"
#include "contracts/platform/i_localisation_service.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/replace.h"

namespace gridlane {

namespace {

using enum TokenType;

/// How the value of a term is put into words.
enum class Kind {
    Indexed,  // a text for each value: "Rear-wheel drive"
    Tyre,     // the same, but the keys of the texts differ from the values' names
    Ranged,   // label and figure: "Year 1990-1999"
    Boolean,  // the label, or its denial
    Manufacturer,
    Model,
    Tags
};

/// The last part of the key of a tyre's text, for tyres whose key differs from their name.
std::string TyreKeyName(const std::string& tyre) {
    static const std::map<std::string, std::string> names = {
        {"SLICKS", "SLICK"}, {"HIPERFORMANCE", "HIPERF"}, {"ALL-SURFACE", "ALLSURFACE"}, {"ALL", "ALLSURFACE"}};
    // This has to happen before LocalisedIndexedToken, which takes a hyphen for a range:
    // "all-surface" becomes "ALLSURFACE" here instead of being looked up as "ALL" and "SURFACE". A
    // name that isn't listed comes back as it was.
    auto name = names.find(ToUpper(tyre));
    return name == names.end() ? tyre : name->second;
}

/// The term as the player reads it: with the first value of a list, and without a sign that says nothing.
CardFilteringTerm InWords(CardFilteringTerm term) {
    // The table in WordingOf has lower-case keys and is searched for an exact match.
    term.keyword = ToLower(term.keyword);
    // "1990,1995" becomes "1990". Without a comma, find returns npos and the whole value stays.
    term.value = term.value.substr(0, term.value.find(','));
    std::string& sign = term.comparison;
    bool isSilent = sign == "=" || term.keyword == "fuse";  // "fuse" means "at least" with every sign
    // "<" and ">" stay as they are. An empty sign tells Describe to show the value alone.
    sign = isSilent ? "" : sign == "<=" ? "≤" : sign == ">=" ? "≥" : sign;
    return term;
}

// Unlike the function of this name in the parser, it doesn't stop at an opening parenthesis: the
// term runs on past it, and ReadTerm skips it because no standard rule allows it.
bool EndsTerm(const CardFilteringToken& token) {
    return token.Type == AND || token.Type == OR || token.Type == CLOSE_PARENTHESIS ||
           token.Type == SEQUENCE_TERMINATOR;
}

}  // namespace

// One row of the table in WordingOf. Most rows are filled by position, so the order of the fields
// must not change.
struct CardFilteringLocalisationParser::Wording {
    Kind kind;
    // For Boolean, this is also the text shown when the value is true.
    std::string labelKey;
    std::string valueKey{};  // for Indexed, the start of the key; for Boolean, the key of the denial
    // With a type, a value is replaced by the type's own name for it before its text is looked up.
    // Null means that the value itself completes the key, as for tiers and tyres.
    const EnumType* values = nullptr;
    // Added to the figure of a Ranged keyword only: "fuse"="2" is shown as the label and "2+".
    std::string suffix{};
};

// Returns null for a keyword without a wording. The table is built on the first call and lives
// until the program ends, so the pointer stays valid.
const CardFilteringLocalisationParser::Wording* CardFilteringLocalisationParser::WordingOf(const std::string& keyword) {
    using enum Kind;
    // clang-format off
    static const std::map<std::string, Wording> wordings = {
        {"tier", {Indexed, "FLEXIBLE_CRITERIA_TYPE_TIER", "RARITY_VALUE_"}},
        {"country", {Indexed, "FLEXIBLE_CRITERIA_TYPE_COUNTRYTYPE", "COUNTRYTYPE_", &TypeOf<CountryType>()}},
        {"drivetype", {Indexed, "FLEXIBLE_CRITERIA_TYPE_DRIVETYPE",
                       "FLEXIBLE_CRITERIA_DRIVETYPE_", &TypeOf<DriveType>()}},
        {"engineposition", {Indexed, "FLEXIBLE_CRITERIA_TYPE_ENGINEPOSITION",
                            "FLEXIBLE_CRITERIA_ENGINEPOSITIONTYPE_", &TypeOf<EnginePositionType>()}},
        {"bodystyle", {Indexed, "FLEXIBLE_CRITERIA_TYPE_BODYSTYLE",
                       "FLEXIBLE_CRITERIA_BODYSTYLETYPE_", &TypeOf<BodyStyleType>()}},
        {"secondarybodystyle", {Indexed, "FLEXIBLE_CRITERIA_TYPE_SECONDARYBODYSTYLE",
                                "FLEXIBLE_CRITERIA_BODYSTYLETYPE_", &TypeOf<BodyStyleType>()}},
        {"fuel", {Indexed, "FLEXIBLE_CRITERIA_TYPE_FUEL", "FLEXIBLE_CRITERIA_FUEL_", &TypeOf<FuelType>()}},
        {"groundclearancetype", {Indexed, "FLEXIBLE_CRITERIA_TYPE_GROUNDCLEARANCETYPE",
                                 "FLEXIBLE_CRITERIA_GROUNDCLEARANCETYPE_", &TypeOf<GroundClearanceType>()}},
        {"tyretype", {Tyre, "FLEXIBLE_CRITERIA_TYPE_TYRETYPE", "CARD_FILTER_ARGUMENTS_TYRETYPE_"}},

        {"rq", {Ranged, "FLEXIBLE_CRITERIA_TYPE_RQ"}},
        {"year", {Ranged, "FLEXIBLE_CRITERIA_TYPE_YEAR"}},
        {"seats", {Ranged, "FLEXIBLE_CRITERIA_TYPE_SEATS"}},
        {"topspeed", {Ranged, "FLEXIBLE_CRITERIA_TYPE_TOPSPEED"}},
        {"handling", {Ranged, "FLEXIBLE_CRITERIA_TYPE_HANDLING"}},
        {"mass", {Ranged, "FLEXIBLE_CRITERIA_TYPE_MASS"}},
        {"height", {Ranged, "FLEXIBLE_CRITERIA_TYPE_HEIGHT"}},
        {"zeroto60time", {.kind = Ranged, .labelKey = "CARD_ZERO_TO_SIXTY_TIME", .suffix = "s"}},
        {"fuse", {.kind = Ranged, .labelKey = "FLEXIBLE_CRITERIA_TYPE_FUSE", .suffix = "+"}},

        {"isprizecar", {Boolean, "FLEXIBLE_CRITERIA_TYPE_ISPRIZECAR", "CARD_FILTER_ARGUMENTS_NON_PRIZE_CARS"}},
        {"isopentopbody", {Boolean, "FLEXIBLE_CRITERIA_OPEN_TOP_BODY", "FLEXIBLE_CRITERIA_CLOSED_BODY"}},
        {"isupgraded", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_UPGRADED_CARS",
                        "CARD_FILTER_ARGUMENTS_STATUS_NOT_UPGRADED_CARS"}},
        {"isfullyupgraded", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_FULLY_UPGRADED_CARS",
                             "CARD_FILTER_ARGUMENTS_STATUS_NOT_FULLY_UPGRADED_CARS"}},
        {"islocked", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_LOCKED_CARS"}},
        {"canbeupgraded", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_CAN_BE_UPGRADED"}},
        {"canbefused", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_CAN_BE_FUSED"}},
        {"canberetuned", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_CAN_BE_RETUNED"}},
        {"isfusing", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_CURRENTLY_FUSING"}},
        {"fusecompleted", {Boolean, "CARD_FILTER_ARGUMENTS_STATUS_FUSE_COMPLETED"}},

        {"manufacturerguid", {Manufacturer, "FLEXIBLE_CRITERIA_TYPE_MANUFACTURER"}},
        {"model", {Model, "FLEXIBLE_CRITERIA_TYPE_MODEL"}},
        {"tags", {Tags, "FLEXIBLE_CRITERIA_TYPE_CARTAG"}},
    };
    // clang-format on
    auto wording = wordings.find(keyword);
    return wording == wordings.end() ? nullptr : &wording->second;
}

std::string CardFilteringLocalisationParser::ToLocalisedString(const CardFilteringTokenizer& tokenizer,
                                                               Parentheses parentheses) const {
    // ToFilterGroup makes a root for every query, even an empty one, so there is no null to check.
    return ToFilterGroup(tokenizer, parentheses)->GetFilterString();
}

std::shared_ptr<FilterGroupTreeNode> CardFilteringLocalisationParser::ToFilterGroup(
    const CardFilteringTokenizer& tokenizer, Parentheses parentheses) const {
    const CardFilteringTokens& tokens = tokenizer.OutputData();
    // Groups become nodes even when parentheses are left out; only their signs are empty then.
    bool isWritten = parentheses == Parentheses::Written;
    auto root = std::make_shared<FilterGroupTreeNode>();
    FilterGroupTreeNode* group = root.get();
    int depth = 0;
    // The parser's limit is applied again because this walk also takes queries that the parser has
    // not accepted. The group at depth 201 is still added, then the loop ends and the rest stays
    // undescribed.
    for (auto token = tokens.begin(); token != tokens.end() && depth <= kMaxQueryDepth; ++token) {
        if (token->Type == AND || token->Type == OR) {
            group->AddNode({.ComposedNode = " " + token->Value + " ", .IsComparerNode = true});
        } else if (token->Type == OPEN_PARENTHESIS) {
            // The new node becomes the current group, so whatever follows lands inside it until
            // its parenthesis closes.
            group = &group->AddNode({.OpenNode = isWritten ? "(" : ""});
            ++depth;
        } else if (token->Type == CLOSE_PARENTHESIS && group->HasParent()) {
            // The root has no parent, so a surplus closing parenthesis doesn't get here and
            // `group` can't become null.
            group->Data.CloseNode = isWritten ? ")" : "";
            group = group->Getparent();
            --depth;
        } else if (token->Type == QUOTATION_MARK) {
            auto end = std::find_if(token, tokens.end(), EndsTerm);
            // A term that can't be read is replaced by an empty one, for which Describe returns a
            // node without text, so the operators around it still have a neighbour.
            group->AddNode(Describe(InWords(ReadTerm({token, end}).value_or(CardFilteringTerm()))));
            // The loop's own step then lands on the token that ended the term, so an operator or
            // parenthesis there is still handled. The opening mark doesn't end a term, so `end` is
            // at least one further and this can't step back.
            token = end - 1;
        }
    }
    root->CleanParenthesis();
    root->MergeOrs(", ");
    return root;
}

FilterGroupNodeData CardFilteringLocalisationParser::Describe(const CardFilteringTerm& term) const {
    const Wording* wording = WordingOf(term.keyword);
    // Only the keyword is filled in, so a caller can still tell which term has no description.
    if (!wording || term.value.empty()) {
        return {.Token = term.keyword};
    }
    // On other screens the label of fuses is shown with a number in it.
    std::string label = ReplaceAll(m_localisationService.Localise(wording->labelKey), " {0}", "");
    std::string value = LocalisedValue(*wording, term);
    // "year">="1990" gives "≥ 1990", while "year"="1990" gives just "1990".
    std::string signedValue = term.comparison.empty() ? value : term.comparison + " " + value;
    // A bare figure would say too little, so the text has the label in front: "Year ≥ 1990".
    // FilterGroupValue goes without it, because FilterGroupType has it already.
    if (wording->kind == Kind::Ranged) {
        return {.ComposedNode = label + " " + signedValue,
                .FilterGroupType = label,
                .FilterGroupValue = signedValue,
                .Token = term.keyword};
    }
    // A named value explains itself and gets its label only with a sign, as in "tier">="3".
    // FilterGroupValue then holds the label too. The kinds that are left show no sign.
    if (!term.comparison.empty() && (wording->kind == Kind::Indexed || wording->kind == Kind::Tyre)) {
        value = label + " " + signedValue;
    }
    return {.ComposedNode = value, .FilterGroupType = label, .FilterGroupValue = value, .Token = term.keyword};
}

std::string CardFilteringLocalisationParser::LocalisedValue(const Wording& wording,
                                                            const CardFilteringTerm& term) const {
    switch (wording.kind) {
        case Kind::Indexed:
            return LocalisedIndexedToken(wording, term.value);
        case Kind::Tyre:
            return LocalisedIndexedToken(wording, TyreKeyName(term.value));
        case Kind::Ranged:
            return term.value + wording.suffix;
        case Kind::Boolean:
            return LocalisedBooleanToken(wording, term);
        case Kind::Manufacturer:
            return LocalisedCarManufacturer(term);
        case Kind::Model:
            return LocalisedCarModel(term);
        case Kind::Tags:
            return LocalisedCarTags(term);
    }
    // Reached by none of the kinds above; it gives the function a result on every path.
    return "";
}

std::string CardFilteringLocalisationParser::LocalisedIndexedToken(const Wording& wording,
                                                                   const std::string& value) const {
    // "rwd" with the start "FLEXIBLE_CRITERIA_DRIVETYPE_" gives the key
    // "FLEXIBLE_CRITERIA_DRIVETYPE_RWD", however the query writes its letters.
    auto textOf = [&](std::string_view name) {
        return m_localisationService.Localise(wording.valueKey + ToUpper(name));
    };
    if (wording.values) {
        std::vector<int> numbers = GetCommandValuesEnum(*wording.values, value);
        // A value that yields no number completes the key as it was written. Of several numbers
        // only the first is named.
        return textOf(numbers.empty() ? value : wording.values->NameOf(numbers.front()));
    }
    size_t hyphen = value.find('-');  // a range of tiers
    // "1-3" looks up "RARITY_VALUE_1" and "RARITY_VALUE_3" and puts the hyphen back between the
    // two texts.
    return hyphen == std::string::npos ? textOf(value)
                                       : textOf(value.substr(0, hyphen)) + "-" + textOf(value.substr(hyphen + 1));
}

std::string CardFilteringLocalisationParser::LocalisedBooleanToken(const Wording& wording,
                                                                   const CardFilteringTerm& term) const {
    // True means exactly one value, and that one true. Anything else is worded as the denial, even
    // a value that can't be read. The sign of the term plays no part.
    bool isTrue = GetCommandValuesBool(term.value) == std::vector{true};
    const std::string& key = isTrue ? wording.labelKey : wording.valueKey;
    // "islocked"="false" has no text for its denial, so the keyword itself is shown.
    return key.empty() ? term.keyword : m_localisationService.Localise(key);
}

std::string CardFilteringLocalisationParser::LocalisedCarManufacturer(const CardFilteringTerm& term) const {
    std::vector<GUID> makers = GetCommandValuesGUID(term.value);
    // Without an identifier in the value the text is empty, though Describe still fills in the
    // label.
    return makers.empty() ? "" : m_cardList.GetManufacturerNameForGuid(makers.front());
}

std::string CardFilteringLocalisationParser::LocalisedCarModel(const CardFilteringTerm& term) const {
    std::vector<GUID> cars = GetCommandValuesGUID(term.value);
    // Null if the value holds no identifier or the card list has no entry for it; both end in an
    // empty text.
    const CardData* car = cars.empty() ? nullptr : m_cardList.GetEntryByGuid(cars.front());
    return car ? car->FullDisplayNameYearInBrackets() : "";
}

std::string CardFilteringLocalisationParser::LocalisedCarTags(const CardFilteringTerm& term) const {
    std::string names;
    // GetAllCardTags takes text, so each mask is written out again, 6 as "&0x6". The cast gives
    // fmt a plain unsigned number. The names from all masks go into one list, which stays empty if
    // no tag is found.
    for (TagMask mask : GetCommandValuesHex(term.value)) {
        for (const CardTagsData* tag :
             CardDataUtils::GetAllCardTags(fmt::format("&0x{:x}", static_cast<uint64_t>(mask)))) {
            names += (names.empty() ? "" : ", ") + m_localisationService.Localise(CarTagTextKey(*tag));
        }
    }
    return names;
}

}  // namespace gridlane
