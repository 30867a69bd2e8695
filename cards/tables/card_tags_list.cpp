#include "cards/tables/card_tags_list.h"

#include <algorithm>
#include <bit>
#include <charconv>

#include "foundation/data_import_exception.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/color_hex.h"

namespace gridlane {

DESCRIBED(CardTagsData)
DESCRIBED(CardTagsList)

namespace {

std::optional<uint64_t> ParseHexadecimal(std::string_view digits) {
    uint64_t number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number, 16);
    bool isRead = digits.empty() || (error == std::errc() && end == digits.data() + digits.size());
    return isRead ? std::optional(number) : std::nullopt;
}

/// Raises FormatError for a text that isn't hexadecimal throughout.
uint64_t ReadHexadecimal(std::string_view digits) {
    std::optional<uint64_t> number = ParseHexadecimal(digits);
    if (!number) {
        throw FormatError("'" + std::string(digits) + "' is no hexadecimal number of up to 64 bits");
    }
    return *number;
}

}  // namespace

std::optional<int64_t> ParseTagBits(std::string_view tags) {
    if (tags.empty()) {
        return 0;
    }
    return tags.starts_with("&0x") ? ParseHexadecimal(tags.substr(3)) : std::nullopt;
}

Color CardTagsData::Color() const {
    return ColorHex(m_colorString);
}

bool CardTagsData::CanTagBeShown(DateTime serverTime, bool visible) const {
    return m_visible == visible && serverTime >= ShowDate() && serverTime < HideDate();
}

void CardTagsList::SetEntries(const Sheet& sheet) {
    m_cardTags = ReadRows<CardTagsData>(sheet);
    m_cardTagsDict = {};
    for (const CardTagsData& tag : m_cardTags) {
        if (uint64_t bits = ReadHexadecimal(tag.BitValue())) {
            m_cardTagsDict[static_cast<size_t>(std::countr_zero(bits))] = &tag;
        }
    }
}

const CardTagsData* CardTagsList::GetCardTag(int bit) const {
    return bit >= 0 && bit < 64 ? m_cardTagsDict[static_cast<size_t>(bit)] : nullptr;
}

std::vector<const CardTagsData*> CardDataUtils::GetAllCardTags(std::string_view tags) {
    std::vector<const CardTagsData*> found;
    auto* table = DesignTable<CardTagsList>();
    if (tags.empty() || !table) {
        return found;
    }
    if (!tags.starts_with("&0x")) {
        DebugUtils::LogErrorFromStatic(fmt::format("Invalid tag bitset! - {}", tags), "GetCardTags");
        return found;
    }
    uint64_t bits = ReadHexadecimal(tags.substr(3));
    for (int digit = 15; digit >= 0; --digit) {
        for (int bit = digit * 4; bit < digit * 4 + 4; ++bit) {
            const CardTagsData* tag = bits >> bit & 1 ? table->GetCardTag(bit) : nullptr;
            if (tag) {
                found.push_back(tag);
            }
        }
    }
    return found;
}

std::vector<const CardTagsData*> CardDataUtils::GetCardTags(std::string_view tags, bool visible, DateTime serverTime) {
    std::vector<const CardTagsData*> found = GetAllCardTags(tags);
    std::erase_if(found, [&](const CardTagsData* tag) { return !tag->CanTagBeShown(serverTime, visible); });
    return found;
}

std::vector<const CardTagsData*> CardDataUtils::GetPrioritisedCardTags(std::string_view tags, bool visible,
                                                                       DateTime serverTime) {
    std::vector<const CardTagsData*> found = GetCardTags(tags, visible, serverTime);
    std::erase_if(found, [](const CardTagsData* tag) { return tag->ShowPriority() < 0; });
    std::ranges::stable_sort(found, std::greater(), &CardTagsData::ShowPriority);
    return found;
}

}  // namespace gridlane
