// A query in the player's words. It can be shown as one line, or as rows with a label and values.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

struct FilterGroupNodeData {
    std::string ComposedNode{};      // in the line: a term such as "Year 1990-1999", or " & " or " | "
    std::string FilterGroupType{};   // the label of a row: "Year"
    std::string FilterGroupValue{};  // the values of a row: "1990-1999"
    std::string OpenNode{};          // the opening parenthesis of a group
    std::string CloseNode{};
    std::string Token{};          // the term's keyword
    bool IsComparerNode = false;  // whether this is a connective
};

/// A node is the root, a group in parentheses, or a leaf: a term, or the connective between two of them.
class FilterGroupTreeNode {
public:
    FilterGroupNodeData Data;

    /// Returns the new child.
    FilterGroupTreeNode& AddNode(FilterGroupNodeData data);
    bool HasParent() const { return m_parent != nullptr; }
    FilterGroupTreeNode* Getparent() const { return m_parent; }

    /// The whole query as one line: "(Common, Uncommon) & Rear-wheel drive".
    std::string GetFilterString() const;
    /// All leaves from left to right. They belong to the root and go with it.
    std::vector<const FilterGroupTreeNode*> FlattenBranch() const;
    /// The rows that a panel lists: all terms that have words.
    std::vector<FilterGroupNodeData> Rows() const;

    /// Removes the parentheses around single terms.
    void CleanParenthesis();
    /// Joins alternatives about the same thing at the start of a group into one term with all their values.
    void MergeOrs(std::string_view separator);

private:
    bool IsConnective(size_t child, std::string_view text) const;
    bool IsAlternativeToFirst(size_t child) const;

    std::vector<std::unique_ptr<FilterGroupTreeNode>> m_nodes;
    FilterGroupTreeNode* m_parent = nullptr;
};

}  // namespace gridlane
