// One entry of a long table: chosen from a list that a search narrows down, or by chance.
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
    /// Entries that a search finds by something other than their text. They come behind those that it finds by it.
    std::function<std::vector<size_t>(const std::string& search)> alsoFound;

    /// Offers all, and chooses that one; the first where the table has no such position.
    void Setup(std::vector<std::string> texts, size_t first);
    /// Among those on offer.
    void ChooseAtRandom();
    /// Offers the entries that have every word of the search field in them, or all where none has, and chooses the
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
