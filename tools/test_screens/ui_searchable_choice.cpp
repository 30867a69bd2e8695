/*
 * Filters a table of texts and reports the chosen entry by its position in the whole table.
 * m_offered translates between the two: its element at a row of the drop-down is the entry's
 * position in the table. Setup, a search and a choice in the list all end in Choose, which raises
 * the signal.
 */
#include "tools/test_screens/ui_searchable_choice.h"

#include <numeric>

#include "engine/program/random.h"
#include "foundation/text/compare.h"
#include "foundation/text/split.h"

namespace gridlane {

DESCRIBED(UISearchableChoice)

void UISearchableChoice::Setup(std::vector<std::string> texts, size_t first) {
    m_texts = std::move(texts);
    m_searchInputField->changed.Add(this, &UISearchableChoice::Search);
    m_dropDown->changed.Add(this, &UISearchableChoice::Choose);
    // An empty list makes Offer take all entries, so here the row equals the position in the
    // table.
    Offer({}, first < m_texts.size() ? first : 0);
}

void UISearchableChoice::ChooseAtRandom() {
    Choose(Random::Range(0, static_cast<int>(m_offered.size())));
}

void UISearchableChoice::Search() {
    const std::string& search = m_searchInputField->Text();
    const std::vector<std::string> words = Split(search, ' ');
    std::vector<size_t> found;
    for (size_t entry = 0; entry < m_texts.size(); ++entry) {
        if (std::ranges::all_of(words, [&](const auto& word) { return ContainsIgnoreCase(m_texts[entry], word); })) {
            found.push_back(entry);
        }
    }
    if (alsoFound) {
        std::ranges::copy(alsoFound(search), std::back_inserter(found));
    }
    Offer(std::move(found), 0);
}

void UISearchableChoice::Offer(std::vector<size_t> entries, size_t position) {
    m_offered = std::move(entries);
    if (m_offered.empty()) {
        m_offered.resize(m_texts.size());
        std::iota(m_offered.begin(), m_offered.end(), 0);
    }
    std::vector<std::string> options;
    for (size_t entry : m_offered) {
        options.push_back(m_texts[entry]);
    }
    m_dropDown->ClearOptions();
    m_dropDown->AddOptions(options);
    Choose(static_cast<int>(position));
}

void UISearchableChoice::Choose(int position) {
    // Silently, because `changed` would call this method again. If entries 4 and 9 are on offer,
    // row 1 raises 9.
    m_dropDown->SetValueSilently(position);
    chosen.Raise(static_cast<int>(m_offered.at(position)));
}

}  // namespace gridlane
