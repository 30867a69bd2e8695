/*
 * Copies a scene object with its components and children in steps that must keep their order.
 * CopyObject builds an inactive twin of the tree and pairs each original with its copy. CopyFields
 * goes through these pairs to fill the copies, then injection supplies the services, and Activate
 * takes over the active states from the originals.
 */
#include <unordered_map>

#include "engine/scene/scene.h"
#include "engine/scene/transform.h"

namespace engine {

/// Copies an object with all below it. It makes all copies first and then fills their fields, which may refer to any of
/// them.
class Cloner {
public:
    SceneObject& CopyObject(const SceneObject& from, SceneObject* parent) {
        SceneObject& copy = SceneObject::CreateInactive(from.Name(), parent);
        copy.SetTag(from.Tag());
        copy.SetLayer(from.Layer());
        if (from.GetRect()) {
            copy.MakeRect();
        }
        Pair(from, copy);
        for (const auto& component : from.Components()) {
            // A new object already has its transform, so that one is paired with the original's
            // instead of being added again.
            bool isPlace = component.get() == &from.GetTransform();
            Component& made = isPlace ? copy.GetTransform() : copy.AddComponent(component->Class());
            made.SetEnabled(component->IsEnabled());
            Pair(*component, made);
        }
        for (const SceneObject* child : from.Children()) {
            CopyObject(*child, &copy);
        }
        return copy;
    }

    void CopyFields() {
        for (auto [from, to] : m_pairs) {
            for (const ClassInfo* type = &from->Class(); type; type = type->base) {
                for (const FieldInfo& field : type->fields) {
                    // Injected fields are left to InjectBelow, and a field whose type has no copy
                    // function keeps the value it was constructed with.
                    if (!field.injected && field.valueType().copy) {
                        CopyField(field, *from, *to);
                    }
                }
            }
            to->OnAuthored();
            if (auto* place = dynamic_cast<Transform*>(to)) {
                place->CopyPlace(static_cast<const Transform&>(*from));
            }
        }
    }

    /// Switches the copies on at last. Until then the copy of the root is off, so that no creation hook runs before
    /// everything is in place.
    void Activate() {
        // The pairs list parents before their children, so going backwards reaches the root last,
        // when everything below it already has its own state.
        for (auto pair = m_pairs.rbegin(); pair != m_pairs.rend(); ++pair) {
            if (auto* from = dynamic_cast<SceneObject*>(pair->first)) {
                static_cast<SceneObject*>(pair->second)->SetActive(from->IsActiveSelf());
            }
        }
    }

private:
    void Pair(const Object& from, Object& to) {
        m_pairs.emplace_back(const_cast<Object*>(&from), &to);
        m_copies[&from] = &to;
    }

    void CopyField(const FieldInfo& field, Object& from, Object& to) {
        const ValueType& type = field.valueType();
        void* value = field.address(to, field.member);
        type.copy(value, field.address(from, field.member));
        type.VisitReferences(value, [this](const ValueType& reference, void* target) {
            // A reference to something inside the copied tree is turned to its copy; one to an
            // object elsewhere, or to nothing, isn't in the map and stays as it was copied.
            if (auto copy = m_copies.find(reference.target(target)); copy != m_copies.end()) {
                reference.assign(target, copy->second);
            }
        });
    }

    std::vector<std::pair<Object*, Object*>> m_pairs;
    std::unordered_map<const Object*, Object*> m_copies;
};

SceneObject& SceneObject::Clone(SceneObject* parent) const {
    Cloner cloner;
    SceneObject& copy = cloner.CopyObject(*this, parent);
    cloner.CopyFields();
    Scene::InjectBelow(copy);
    cloner.Activate();
    return copy;
}

}  // namespace engine
