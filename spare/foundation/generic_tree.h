#pragma once

#include <memory>
#include <vector>

namespace gridlane {

/// A value with an ordered list of children.
template <class T>
class GenericNode {
public:
    using Node = std::shared_ptr<GenericNode>;

    explicit GenericNode(T data) : m_data(std::move(data)) {}
    virtual ~GenericNode() = default;

    const T& Data() const { return m_data; }
    std::vector<Node>& Children() { return m_children; }

    void AddChild(T data) { m_children.push_back(std::make_shared<GenericNode>(std::move(data))); }
    void AddChild(Node node) { m_children.push_back(std::move(node)); }
    void AddChildren(const std::vector<Node>& nodes) {
        m_children.insert(m_children.end(), nodes.begin(), nodes.end());
    }
    /// The i-th child, counted from 1; null when there is no such child.
    Node GetChild(int i) const {
        return i < 1 || i > static_cast<int>(m_children.size()) ? nullptr : m_children[static_cast<size_t>(i - 1)];
    }

    /// Calls visitor(data) for the node, then for all below it, depth first.
    void Traverse(const auto& visitor) const {
        visitor(m_data);
        for (const Node& child : m_children) {
            child->Traverse(visitor);
        }
    }

private:
    T m_data;
    std::vector<Node> m_children;
};

/// Base of trees; `T` is both what the tree calls its root and what its nodes hold.
template <class T>
class GenericTree {
public:
    using Node = std::shared_ptr<GenericNode<T>>;

    explicit GenericTree(T root) : m_root(std::move(root)) {}
    virtual ~GenericTree() = default;

    void AddChild(const Node& node, T data) { node->AddChild(std::move(data)); }
    Node GetChild(const Node& node, int i) const { return node->GetChild(i); }
    /// Calls visitor(data) for the node and all below it. The node's own value is visited twice: once by itself, and
    /// once as the start of the walk.
    void Traverse(const Node& node, const auto& visitor) const {
        visitor(node->Data());
        node->Traverse(visitor);
    }

protected:
    const T& Root() const { return m_root; }

private:
    T m_root;
};

}  // namespace gridlane
