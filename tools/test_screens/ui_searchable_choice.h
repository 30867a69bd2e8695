// Chooses one entry of a long table: from a list that a search narrows down, or at random.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/drop_down.h"
#include "engine/ui/text_field.h"

namespace gridlane {

/// Entries are known by their position in the whole table, whatever the list offers at the moment.
class UISearchableChoice : public Component {
    DESCRIBE(UISearchableChoice, Component, m_searchInputField, m_dropDown, ChooseAtRandom)
public:
    Signal<int> chosen;
    /// Returns entries that a search finds by something other than their text. They are listed after those that were
    /// found by it.
    std::function<std::vector<size_t>(const std::string& search)> alsoFound;

    /// Offers all entries, and chooses that one, or the first one if there is no such position.
    void Setup(std::vector<std::string> texts, size_t first);
    /// Chooses at random among the entries on offer.
    void ChooseAtRandom();
    /// Offers the entries that contain every word of the search field, or all entries if none does, and chooses the
    /// first of them.
    void Search();

private:
    void Offer(std::vector<size_t> entries, size_t position);
    void Choose(int position);

    Ref<TextField> m_searchInputField;
    Ref<DropDown> m_dropDown;

    std::vector<std::string> m_texts;
    std::vector<size_t> m_offered;
};

}  // namespace gridlane
