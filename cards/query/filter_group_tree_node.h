// A query in the player's words: as one line, or as rows of a label and its values.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

struct FilterGroupNodeData {
    std::string ComposedNode{};      // a term as the line has it: "Year 1990-1999"; of a connective " & " or " | "
    std::string FilterGroupType{};   // a row's label: "Year"
    std::string FilterGroupValue{};  // its values: "1990-1999"
    std::string OpenNode{};          // the parentheses of a group
    std::string CloseNode{};
    std::string Token{};          // the term's keyword
    bool IsComparerNode = false;  // a connective
};

/// The root, a group in parentheses, or a leaf: a term, or the connective between two.
class FilterGroupTreeNode {
public:
    FilterGroupNodeData Data;

    /// Gives the new child.
    FilterGroupTreeNode& AddNode(FilterGroupNodeData data);
    bool HasParent() const { return m_parent != nullptr; }
    FilterGroupTreeNode* Getparent() const { return m_parent; }

    /// The line: "(Common, Uncommon) & Rear-wheel drive".
    std::string GetFilterString() const;
    /// The leaves from left to right. They live as long as the root does.
    std::vector<const FilterGroupTreeNode*> FlattenBranch() const;
    /// Of these, what a panel lists: the terms that have words.
    std::vector<FilterGroupNodeData> Rows() const;

    /// A single term needs no parentheses.
    void CleanParenthesis();
    /// Alternatives about the same thing at the start of a group become one term with all their values.
    void MergeOrs(std::string_view separator);

private:
    bool IsConnective(size_t child, std::string_view text) const;
    bool IsAlternativeToFirst(size_t child) const;

    std::vector<std::unique_ptr<FilterGroupTreeNode>> m_nodes;
    FilterGroupTreeNode* m_parent = nullptr;
};

}  // namespace gridlane
