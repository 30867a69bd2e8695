/*
 * Builds a query's tree in words, simplifies it and turns it into a line or into rows. MergeOrs
 * steps by two because it expects connectives to stand between the other children. Both
 * simplifications change the tree in place, and their order matters: CleanParenthesis counts
 * leaves, so a group that MergeOrs has already shrunk to one leaf loses its parentheses.
 */
#include "cards/query/filter_group_tree_node.h"

#include <algorithm>

namespace gridlane {

FilterGroupTreeNode& FilterGroupTreeNode::AddNode(FilterGroupNodeData data) {
    // Each node has its own allocation, so the returned reference and the children's m_parent stay
    // valid while m_nodes grows.
    FilterGroupTreeNode& child = *m_nodes.emplace_back(std::make_unique<FilterGroupTreeNode>());
    child.Data = std::move(data);
    child.m_parent = this;
    return child;
}

std::string FilterGroupTreeNode::GetFilterString() const {
    if (m_nodes.empty()) {
        return Data.ComposedNode;
    }
    std::string line = Data.OpenNode;
    for (const auto& child : m_nodes) {
        line += child->GetFilterString();
    }
    return line + Data.CloseNode;
}

std::vector<const FilterGroupTreeNode*> FilterGroupTreeNode::FlattenBranch() const {
    if (m_nodes.empty()) {
        return {this};
    }
    std::vector<const FilterGroupTreeNode*> leaves;
    for (const auto& child : m_nodes) {
        std::ranges::copy(child->FlattenBranch(), std::back_inserter(leaves));
    }
    return leaves;
}

std::vector<FilterGroupNodeData> FilterGroupTreeNode::Rows() const {
    std::vector<FilterGroupNodeData> rows;
    for (const FilterGroupTreeNode* leaf : FlattenBranch()) {
        if (!leaf->Data.IsComparerNode && !leaf->Data.ComposedNode.empty()) {
            rows.push_back(leaf->Data);
        }
    }
    return rows;
}

void FilterGroupTreeNode::CleanParenthesis() {
    // Leaves are counted through all levels: "((a))" loses both pairs, while "(a & b)" has three
    // leaves and keeps its pair.
    if (FlattenBranch().size() <= 1) {
        Data.OpenNode.clear();
        Data.CloseNode.clear();
    }
    for (const auto& child : m_nodes) {
        child->CleanParenthesis();
    }
}

void FilterGroupTreeNode::MergeOrs(std::string_view separator) {
    for (const auto& child : m_nodes) {
        child->MergeOrs(separator);
    }
    size_t last = 0;  // the last term that was merged
    // In "Year 1990 | Year 1991 | Country Japan", `last` stops at 2. With ", " as separator the
    // first term becomes "Year 1990, 1991", and the two nodes after it are erased once the loop no
    // longer needs their indexes.
    while (IsAlternativeToFirst(last + 2)) {
        last += 2;
        std::string more = std::string(separator) + m_nodes[last]->Data.FilterGroupValue;
        m_nodes[0]->Data.FilterGroupValue += more;
        m_nodes[0]->Data.ComposedNode += more;
    }
    if (last > 0) {
        m_nodes.erase(m_nodes.begin() + 1, m_nodes.begin() + 1 + static_cast<std::ptrdiff_t>(last));
    }
}

bool FilterGroupTreeNode::IsConnective(size_t child, std::string_view text) const {
    return child < m_nodes.size() && m_nodes[child]->Data.IsComparerNode && m_nodes[child]->Data.ComposedNode == text;
}

// `child` must be at least 1, or child - 1 wraps around; MergeOrs starts at 2.
bool FilterGroupTreeNode::IsAlternativeToFirst(size_t child) const {
    // In "a | b & c", b belongs to c: "a, b & c" would be another rule.
    if (child >= m_nodes.size() || !IsConnective(child - 1, " | ") || IsConnective(child + 1, " & ")) {
        return false;
    }
    const std::string& label = m_nodes[0]->Data.FilterGroupType;  // only terms have one
    return !label.empty() && m_nodes[child]->Data.FilterGroupType == label;
}

}  // namespace gridlane
