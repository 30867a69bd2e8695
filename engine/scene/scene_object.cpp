/*
 * Keeps the object tree consistent while objects are made, moved, switched and searched. An object
 * stands in one list, its parent's children or its scene's roots, which Siblings picks from
 * m_parent and m_scene, so moves take the object out before changing either field and put it back
 * afterwards. Activity flows down the tree: UpdateActive collects the objects whose state flipped,
 * then injects, creates and runs their components.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/scene/frame_hooks.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"

namespace engine {

namespace {

// Shared by all objects and raised by each completed SetParent, even when the parent stays the
// same.
uint32_t s_parentChanges = 0;

}  // namespace

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    // The constructor has already put the object into its sibling list, which owns it from then
    // on.
    return *new SceneObject(std::move(name), parent, true);
}

SceneObject& SceneObject::CreateInactive(std::string name, SceneObject* parent) {
    return *new SceneObject(std::move(name), parent, false);
}

SceneObject::SceneObject(std::string name, SceneObject* parent, bool active)
    : m_name(std::move(name)), m_activeSelf(active), m_parent(parent) {
    m_scene = parent ? parent->m_scene : &Scene::Active();
    // Must be settled before the first component is added, because Attach reads it to decide
    // whether to create the component right away.
    m_activeInHierarchy = active && (!parent || parent->m_activeInHierarchy);
    Siblings().push_back(this);
    if (parent && parent->GetRect()) {
        MakeRect();
    } else {
        m_transform = &AddComponent<Transform>();
    }
    // Attach couldn't note the first Transform, as m_transform was still null then.
    m_transform->NoteChange();
}

SceneObject::~SceneObject() {
    // A dying child doesn't take itself out of m_children, so the loop stays valid. Whoever
    // deletes an object must remove it from its sibling list.
    for (SceneObject* child : m_children) {
        delete child;
    }
}

std::vector<SceneObject*>& SceneObject::Siblings() const {
    return m_parent ? m_parent->m_children : m_scene->m_roots;
}

void SceneObject::SetActive(bool active) {
    m_activeSelf = active;
    UpdateActive();
}

// Lists the flipped objects, parents before children. If a parent is switched on whose child A is
// on and child B is off, the list is parent, A.
void SceneObject::CollectActivityChanges(std::vector<SceneObject*>& changed) {
    bool active = m_activeSelf && !m_destroying && (!m_parent || m_parent->m_activeInHierarchy);
    // Activity depends only on an object's own flags and its parent's state, so if this one stays
    // as it was, nothing below it can have flipped.
    if (active == m_activeInHierarchy) {
        return;
    }
    m_activeInHierarchy = active;
    changed.push_back(this);
    for (SceneObject* child : m_children) {
        child->CollectActivityChanges(changed);
    }
}

void SceneObject::UpdateActive() {
    std::vector<SceneObject*> changed;
    CollectActivityChanges(changed);
    if (changed.empty()) {
        return;
    }
    m_transform->NoteChange();
    // All collected objects flipped in the same direction, so looking at this one is enough.
    // Injection is finished for all of them before the first creation hook runs, so a hook can use
    // its neighbours' components.
    if (m_activeInHierarchy) {
        for (SceneObject* object : changed) {
            Scene::Inject(*object);
        }
        for (SceneObject* object : changed) {
            object->CreateComponents();
        }
    }
    // Hooks may switch objects again or add components, so each component checks its present state.
    for (SceneObject* object : changed) {
        // An index stays valid when a hook adds a component and the vector reallocates.
        for (size_t i = 0; i < object->m_components.size(); ++i) {
            object->m_components[i]->UpdateRunning();
            if (!object->m_activeInHierarchy) {
                object->m_components[i]->StopAllRoutines();
            }
        }
    }
}

void SceneObject::CreateComponents() {
    // A hook may switch the object off, which ends the loop. The next activation goes through all
    // components again and reaches the rest.
    for (size_t i = 0; i < m_components.size() && m_activeInHierarchy; ++i) {
        m_components[i]->CreateOnce();
    }
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    // Checked before anything changes, so a throw leaves the tree as it was. IsBelow doesn't count
    // the object itself, hence the separate comparison.
    if (parent && (parent == this || parent->IsBelow(*this))) {
        throw std::invalid_argument(Path() + " can't become a child of what lies below it");
    }
    // World values depend on the old parent, so they are read before the object is unlinked.
    bool world = keep == Keep::World;
    glm::vec3 position = world ? m_transform->Position() : glm::vec3();
    glm::quat rotation = world ? m_transform->Rotation() : glm::quat();
    glm::vec3 scale = world ? m_transform->Scale() : glm::vec3();
    // Tells the old parents, which can't be reached from here later. MarkMoved below tells the new
    // ones.
    m_transform->NoteChange();
    std::erase(Siblings(), this);
    m_parent = parent;
    ++s_parentChanges;
    SetScene(parent ? *parent->m_scene : *m_scene);
    Siblings().push_back(this);
    m_transform->MarkMoved();
    if (world) {
        // Divides out the new parent's scale: a world scale of 2 below a parent of scale 4 becomes
        // a local 0.5.
        m_transform->SetLocalScale(parent ? scale / parent->m_transform->Scale() : scale);
        m_transform->SetRotation(rotation);
        m_transform->SetPosition(position);
    }
    // Comes last, so that hooks find the object at its final place below its new parent.
    UpdateActive();
}

// Changes only the scene pointers of the whole subtree. The caller moves the object between the
// root lists.
void SceneObject::SetScene(Scene& scene) {
    m_scene = &scene;
    for (SceneObject* child : m_children) {
        child->SetScene(scene);
    }
}

uint32_t SceneObject::ParentChanges() {
    return s_parentChanges;
}

int SceneObject::SiblingIndex() const {
    const std::vector<SceneObject*>& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    std::vector<SceneObject*>& siblings = Siblings();
    std::erase(siblings, this);
    // The index counts without this object, which is already taken out. Moving A in A, B, C to
    // index 5 clamps to 2 and gives B, C, A; a negative index gives the first place.
    siblings.insert(siblings.begin() + std::clamp<ptrdiff_t>(index, 0, std::ssize(siblings)), this);
    m_transform->NoteChange();
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    const SceneObject* parent = m_parent;
    while (parent && parent != &other) {
        parent = parent->m_parent;
    }
    return parent != nullptr;
}

std::string SceneObject::Path() const {
    return m_parent ? m_parent->Path() + "/" + m_name : m_name;
}

Ref<RectTransform> SceneObject::GetRect() const {
    return m_transform->As<RectTransform>();
}

RectTransform& SceneObject::MakeRect() {
    if (auto* present = m_transform ? m_transform->As<RectTransform>() : nullptr) {
        return *present;
    }
    std::unique_ptr<Component> before;
    if (m_transform) {
        // Has to happen on the old Transform: the new one starts out as moved, so its own
        // MarkMoved wouldn't go on to the children, whose places would stay outdated.
        m_transform->MarkMoved();
        // The Transform is always the first component. It is kept alive here until its place has
        // been copied.
        before = std::move(m_components.front());
        m_components.erase(m_components.begin());
    }
    auto rect = std::make_unique<RectTransform>();
    RectTransform& made = *rect;
    made.m_class = &made.Class();
    made.m_owner = this;
    m_transform = &made;
    m_components.insert(m_components.begin(), std::move(rect));
    if (before) {
        made.CopyPlace(static_cast<Transform&>(*before));
    }
    return made;
}

Component& SceneObject::AddComponent(const ClassInfo& type) {
    std::unique_ptr<Object> made = type.create ? type.create() : nullptr;
    auto* component = dynamic_cast<Component*>(made.get());
    if (!component) {
        throw std::invalid_argument(std::string(type.name) + " is no component");
    }
    // Ownership is given up only after the cast has succeeded; before that, a throw still frees
    // the object.
    made.release();
    Attach(std::unique_ptr<Component>(component));
    return *component;
}

// On an active object the component is injected, created and run before this returns. On an
// inactive one that waits for UpdateActive.
void SceneObject::Attach(std::unique_ptr<Component> component) {
    Component& added = *component;
    added.m_class = &component->Class();
    added.m_owner = this;
    m_components.push_back(std::move(component));
    if (m_activeInHierarchy) {
        Scene::Inject(*this);
        added.CreateOnce();
        added.UpdateRunning();
    }
    // Null only while the constructor adds the Transform itself.
    if (m_transform) {
        m_transform->NoteChange();
    }
}

bool SceneObject::VisitBelow(Inactive inactive, Visitor visit, void* result) const {
    // Whatever lies below an inactive object is inactive too, so the whole branch can be left out.
    if (inactive == Inactive::Skip && !m_activeInHierarchy) {
        return false;
    }
    for (const auto& component : m_components) {
        if (visit(*component, result)) {
            return true;
        }
    }
    // The first true result ends the search at every level above as well.
    return std::ranges::any_of(m_children,
                               [&](const SceneObject* child) { return child->VisitBelow(inactive, visit, result); });
}

Ref<SceneObject> SceneObject::FindChild(std::string_view path) const {
    size_t slash = path.find('/');
    for (SceneObject* child : m_children) {
        // The first child with a matching name decides. For "A/B" with two children named A, only
        // the first is searched for B.
        if (child->m_name == path.substr(0, slash)) {
            return slash == std::string_view::npos ? Ref(child) : child->FindChild(path.substr(slash + 1));
        }
    }
    return nullptr;
}

// Depth first: a match deep below the first child wins over a later child of that name. The object
// itself isn't considered.
Ref<SceneObject> SceneObject::FindDescendant(std::string_view name, Inactive inactive) const {
    for (SceneObject* child : m_children) {
        if (inactive == Inactive::Skip && !child->m_activeInHierarchy) {
            continue;
        }
        if (child->m_name == name) {
            return child;
        }
        if (Ref<SceneObject> found = child->FindDescendant(name, inactive)) {
            return found;
        }
    }
    return nullptr;
}

Ref<Component> SceneObject::FindOperationAbove(std::string_view operation) const {
    for (const SceneObject* object = this; object; object = object->m_parent) {
        for (const auto& component : object->m_components) {
            if (component->Class().FindOperation(operation)) {
                return component.get();
            }
        }
    }
    return nullptr;
}

void SceneObject::Broadcast(std::string_view operation, const Param& param, Inactive inactive) {
    // The list is complete before the first call, so components added by an operation aren't
    // called in this round.
    for (const Ref<Component>& component : FindAllBelow<Component>(inactive)) {
        if (const OperationInfo* found = component->Class().FindOperation(operation)) {
            found->call(*component, param);
        }
    }
}

void SceneObject::Destroy() {
    FrameHooks::Queue(*this);
}

void SceneObject::KeepAcrossLoads() {
    SceneObject* root = this;
    while (root->m_parent) {
        root = root->m_parent;
    }
    // A child shares its parent's scene, so the whole tree has to move.
    root->MoveTo(Scene::Kept());
}

// First becomes a root of its present scene, keeping its local values, and then changes root
// lists. Siblings depends on m_scene, so the removal must precede SetScene.
void SceneObject::MoveTo(Scene& scene) {
    SetParent(nullptr, Keep::Local);
    std::erase(Siblings(), this);
    SetScene(scene);
    Siblings().push_back(this);
}

// Goes through the whole subtree, children before their parents and components before their
// object.
void SceneObject::EndAllWatches() {
    for (SceneObject* child : m_children) {
        child->EndAllWatches();
    }
    for (const auto& component : m_components) {
        Watch::End(*component);
    }
    Watch::End(*this);
}

}  // namespace engine
