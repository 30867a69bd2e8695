/*
 * Reads the tags and files each under a bit position, so that a bit of a car's tag mask leads to
 * its tag. The sheet's bit values and the cars' tag texts share one hexadecimal parser, but only
 * the tag texts start with "&0x".
 */
#include "cards/tables/card_tags_list.h"

#include <bit>
#include <charconv>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/sheets/refusals.h"
#include "foundation/text/color_hex.h"

namespace gridlane {

DESCRIBED(CardTagsData)
DESCRIBED(CardTagsList)
static const bool s_sheet = RegisterSheet<CardTagsList>("CarTags");

namespace {

std::optional<uint64_t> ParseHexadecimal(std::string_view digits) {
    uint64_t number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number, 16);
    // from_chars stops at the first character that is no digit, so the end is checked too: "12"
    // gives 18, "1G" gives nothing. Empty digits count as 0, although from_chars reports an error
    // for them.
    bool isRead = digits.empty() || (error == std::errc() && end == digits.data() + digits.size());
    return isRead ? std::optional(number) : std::nullopt;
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
    // The show date belongs to the span, the hide date no longer does.
    return m_visible == visible && serverTime >= ShowDate() && serverTime < HideDate();
}

void CardTagsList::SetEntries(const Sheet& sheet) {
    m_cardTags = ReadRows<CardTagsData>(sheet);
    m_cardTagsDict = {};
    for (const CardTagsData& tag : m_cardTags) {
        std::optional<uint64_t> bits = ParseHexadecimal(tag.BitValue());
        if (!bits) {
            RefuseCell(sheet, static_cast<size_t>(&tag - m_cardTags.data()), "Bit Value",
                       fmt::format("'{}' is no hexadecimal number of up to 64 bits", tag.BitValue()));
        }
        // 0 has no bit to file the tag under: countr_zero would give 64, one past the array.
        if (*bits != 0) {
            // The lowest set bit counts: "10" is 16 and goes to slot 4. Of two tags with the same
            // bit, the later row stays.
            m_cardTagsDict[static_cast<size_t>(std::countr_zero(*bits))] = &tag;
        }
    }
}

const CardTagsData* CardTagsList::GetCardTag(int bit) const {
    return bit >= 0 && bit < 64 ? m_cardTagsDict[static_cast<size_t>(bit)] : nullptr;
}

}  // namespace gridlane
