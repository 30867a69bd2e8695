/*
 * Turns template files into trees of nodes, and those trees into scene objects. TemplateReader
 * resolves class names, base templates and short forms into nodes, which an ObjectTemplate then
 * keeps unchanged for its instances. TemplateBuilder walks the nodes twice, first to make objects
 * and components, then to fill their fields and find something for the references left out. The
 * second walk finds components by counting, so both must take parts and children in the same
 * order. Injection comes after both walks, and activation last. Widgets for missing references
 * come from one shared FallbackWidgets, if one is set.
 */
#include "engine/assets/object_template.h"

#include "engine/assets/assets.h"
#include "engine/assets/authored.h"
#include "engine/assets/rect_shorthand.h"
#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/core/signal.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"
#include "engine/ui/label.h"

namespace engine {

DESCRIBED(ObjectTemplate)

/// An object as its file describes it, with classes and fields looked up once.
struct ObjectTemplate::Node {
    /// Templates that start from another share its values: copying and freeing them took whole frames.
    using Field = std::pair<const FieldInfo*, std::shared_ptr<const Json>>;

    // One component of a node. The values stay JSON until an instance is built, because paths and
    // operations can be resolved only against the objects of that instance.
    struct Part {
        const ClassInfo* type;
        std::vector<Field> fields{};
        bool isInherited = false;  // comes from the template that this one starts from
        bool Names(const FieldInfo& field) const {
            return std::ranges::find(fields, &field, &Field::first) != fields.end();
        }
    };
    std::string name;
    bool active = true;
    std::string tag{};
    std::optional<int> layer{};  // none: its parent's layer
    std::vector<Part> parts{};
    std::vector<Node> children{};
};

/// Turns a file into nodes.
class TemplateReader {
public:
    explicit TemplateReader(std::string file) : m_errors(std::move(file)) {}

    static std::shared_ptr<ObjectTemplate> Make(ObjectTemplate::Node root) {
        auto made = std::make_shared<ObjectTemplate>();
        made->m_root = std::make_unique<const ObjectTemplate::Node>(std::move(root));
        return made;
    }

    ObjectTemplate::Node Read(const std::string& name, const Json& json) {
        ObjectTemplate::Node node{.name = name};
        if (!json.is_object()) {
            m_errors.Complain(name, "expected an object, not " + JsonText(json));
            return node;
        }
        if (auto base = json.find("template"); base != json.end()) {
            auto other = Assets::Get<ObjectTemplate>(base->get<std::string>());
            if (other && other->m_root) {
                // Copies the base's nodes but only the pointers to its JSON values. This comes
                // before ReadKeys, so that the file's own keys win over what the base says.
                node = *other->m_root;
                node.name = name;
                for (ObjectTemplate::Node::Part& part : node.parts) {
                    // Lets ReadPart replace this component by one of a derived class.
                    part.isInherited = true;
                }
            } else {
                m_errors.Complain(name, "there is no template " + base->dump());
            }
        }
        ReadKeys(node, json);
        return node;
    }

private:
    void ReadKeys(ObjectTemplate::Node& node, const Json& json) {
        for (const auto& [key, value] : json.items()) {
            try {
                // std::isupper is undefined for negative values, hence the cast. An empty key
                // gives '\0' here and goes on to ReadProperty.
                if (std::isupper(static_cast<unsigned char>(key[0]))) {
                    ReadPart(node, key, value);
                } else {
                    ReadProperty(node, key, value);
                }
            } catch (const std::exception& error) {
                m_errors.Complain(node.name + "/" + key, error.what());
            }
        }
        // The caption comes last, because its label may come with any of the other keys.
        if (json.contains("caption") && !SetCaption(node, json["caption"])) {
            m_errors.Complain(node.name, "there is no Label for the caption");
        }
    }

    // Looks at the node's own parts first. After that a child named "Text" is the only one
    // searched, even if it has no Label and a sibling has; without such a child the children are
    // searched in order, each with all below it, until one takes the caption.
    bool SetCaption(ObjectTemplate::Node& node, const Json& text) {
        for (const ObjectTemplate::Node::Part& part : node.parts) {
            if (part.type->IsA(Label::StaticClass())) {
                // The part's own class name is used, so that a class derived from Label is changed
                // and no second Label is added.
                ReadPart(node, std::string(part.type->name), {{"text", text}});
                return true;
            }
        }
        auto set = [&](ObjectTemplate::Node& child) { return SetCaption(child, text); };
        auto named = std::ranges::find(node.children, "Text", &ObjectTemplate::Node::name);
        return named != node.children.end() ? set(*named) : std::ranges::any_of(node.children, set);
    }

    void ReadProperty(ObjectTemplate::Node& node, const std::string& key, const Json& value) {
        if (key == "active") {
            node.active = value.get<bool>();
        } else if (key == "tag") {
            node.tag = value.get<std::string>();
        } else if (key == "layer") {
            node.layer = value.get<int>();
        } else if (key == "children") {
            for (const auto& [name, child] : value.items()) {
                ReadChild(node, name, child);
            }
        } else if (Json fields = ExpandRectShorthand(key, value); !fields.is_null()) {
            // Short forms go through ReadPart like a written RectTransform, so "at" and "size" add
            // to the same part, and of two keys that set the same field the one read later wins.
            ReadPart(node, "RectTransform", fields);
        } else if (key != "template" && key != "caption") {
            m_errors.Complain(node.name, "an object has no " + key);
        }
    }

    /// Reads a child. A child that the base template has already is changed in its place.
    void ReadChild(ObjectTemplate::Node& node, const std::string& name, const Json& json) {
        auto present = std::ranges::find(node.children, name, &ObjectTemplate::Node::name);
        if (present == node.children.end()) {
            node.children.push_back(Read(name, json));
        } else {
            // The child keeps its parts and children, and takes just the keys given here on top of
            // them.
            ReadKeys(*present, json);
        }
    }

    void ReadPart(ObjectTemplate::Node& node, const std::string& className, const Json& fields) {
        const ClassInfo* type = ClassInfo::Find(className);
        if (!type || !type->IsA(Component::StaticClass())) {
            m_errors.Complain(node.name, "there is no component class " + className);
            return;
        }
        // An inherited Button gives way to a class derived from Button and passes its fields on.
        // The test for isInherited keeps this to base templates: a file that itself lists both a
        // class and a derived one can have two components.
        auto part = std::ranges::find_if(node.parts, [&](const ObjectTemplate::Node::Part& present) {
            return present.type == type || (present.isInherited && type->IsA(*present.type));
        });
        if (part == node.parts.end()) {
            part = node.parts.insert(part, {.type = type});
        }
        part->type = type;
        for (const auto& [key, value] : fields.items()) {
            const FieldInfo* field = type->FindField(key);
            if (!field || field->injected) {
                m_errors.Complain(node.name + "/" + className, "there is no field " + key);
                continue;
            }
            auto present = std::ranges::find(part->fields, field, &ObjectTemplate::Node::Field::first);
            if (present == part->fields.end()) {
                part->fields.emplace_back(field, std::make_shared<const Json>(value));
            } else {
                // The pointer is replaced, not the JSON behind it, because the base template and
                // other nodes may share the old value.
                present->second = std::make_shared<const Json>(value);
            }
        }
    }

    AuthoredReader m_errors;
};

namespace {

Assets::Maker ReadFile(const std::filesystem::path& file, const std::string& name) {
    auto json = std::make_shared<const Json>(ParseJson(File::Read(file).value_or("")));
    // The file is parsed once, outside the maker. Resolving waits until the maker runs, because
    // reading a node can ask Assets for its base template. The root takes its name from the file:
    // "ShopScreen.json" gives "ShopScreen".
    return [json, file, name] {
        return TemplateReader::Make(TemplateReader(file.string()).Read(file.stem().string(), *json));
    };
}

bool HasFile(std::string_view name) {
    // Names may contain folders, so the part behind the last slash is compared. Without a slash,
    // npos + 1 wraps to 0 and the whole name is compared.
    return std::ranges::any_of(Assets::Names<ObjectTemplate>(),
                               [&](std::string_view file) { return file.substr(file.rfind('/') + 1) == name; });
}

/// Makes the template of a component class without a file: an object with that component, which starts from the
/// template of its nearest base that has one.
std::shared_ptr<Object> MakeFromClass(const std::string& name) {
    const ClassInfo* type = ClassInfo::Find(name);
    if (!type || !type->create || !type->IsA(Component::StaticClass())) {
        return nullptr;
    }
    Json json = {{name, Json::object()}};
    // Starts above the class itself and stops at the first base with a file. Read copies that
    // template before it reads the component's key, so ReadPart then puts this class in the place
    // of the base's component.
    for (const ClassInfo* base = type->base; base && !json.contains("template"); base = base->base) {
        if (HasFile(base->name)) {
            json["template"] = base->name;
        }
    }
    return TemplateReader::Make(TemplateReader(name).Read(name, json));
}

const bool s_loadable = Assets::Register<ObjectTemplate>({"templates", {".json"}, &ReadFile, &MakeFromClass});

// A local static exists from its first use on, whatever the order in which other statics are set
// up. It is empty until FallbackWidgets::Use sets it.
std::shared_ptr<FallbackWidgets>& Widgets() {
    static std::shared_ptr<FallbackWidgets> widgets;
    return widgets;
}

/// "m_buyButton" and "buyButton" belong to the object "BuyButton".
std::string ObjectNameOf(std::string_view field) {
    field.remove_prefix(field.starts_with("m_") ? 2 : 0);
    std::string name(field);
    if (!name.empty()) {
        name[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(name[0])));
    }
    return name;
}

}  // namespace

/// Builds one instance: first all objects with their components, then their fields, which may name any of them.
class TemplateBuilder : AuthoredReader {
public:
    explicit TemplateBuilder(const std::string& name) : AuthoredReader(name) {}

    SceneObject& Build(const ObjectTemplate::Node& node, SceneObject* parent) {
        SceneObject& root = SceneObject::CreateInactive(node.name, parent);
        m_root = &root;
        try {
            MakeComponents(node, root);
            FillFields(node, root);
        } catch (...) {
            // Wrong fields don't lead here, since ReadField logs them; this is for errors raised
            // while objects are made.
            root.Destroy();  // nothing stays half built
            throw;
        }
        return root;
    }

private:
    void MakeComponents(const ObjectTemplate::Node& node, SceneObject& object) {
        object.SetTag(node.tag);
        // A parent gets its layer before its children are made, so a layer passes down through
        // nodes that name none. Without a parent it is 0.
        object.SetLayer(node.layer.value_or(object.Parent() ? object.Parent()->Layer() : 0));
        for (const ObjectTemplate::Node::Part& part : node.parts) {
            // An object has its transform from the start, so this one is converted or left alone,
            // not added. Such parts stay out of m_made, and FillFields must leave them out of its
            // count as well.
            if (part.type == &RectTransform::StaticClass()) {
                object.MakeRect();
            } else if (part.type != &Transform::StaticClass()) {
                m_made.push_back(&object.AddComponent(*part.type));
            }
        }
        for (const ObjectTemplate::Node& child : node.children) {
            MakeComponents(child, child.active ? SceneObject::Create(child.name, &object)
                                               : SceneObject::CreateInactive(child.name, &object));
        }
    }

    void FillFields(const ObjectTemplate::Node& node, SceneObject& object) {
        for (const ObjectTemplate::Node::Part& part : node.parts) {
            bool isPlace = part.type->IsA(Transform::StaticClass());
            Component& component = isPlace ? object.GetTransform() : *m_made[m_filled++];
            // Paths in the fields read next start from this component's object.
            m_component = &component;
            for (const auto& [field, value] : part.fields) {
                ReadField(component, *field, *value);
            }
            // Comes after the file's own values, so that references already set are kept, and
            // before Finish, so that OnAuthored finds the built ones too.
            BuildMissing(component, &part);
            Finish(component);
        }
        size_t children = node.children.size();  // fallbacks are added behind these
        for (size_t i = 0; i < children; ++i) {
            FillFields(node.children[i], *object.Children()[i]);
        }
    }

    /// Gives each reference that the file leaves out something to refer to.
    void BuildMissing(Component& component, const ObjectTemplate::Node::Part* part) {
        // Lets the parts built for this component refer back to it. If A needs a B and B needs an
        // A, the bare B gets the A that is waiting here; without this each would go on making the
        // other without end.
        m_unfinished.push_back(&component);
        for (const ClassInfo* type = &component.Class(); type; type = type->base) {
            for (const FieldInfo& field : type->fields) {
                // A field that the file names is left alone even when its value was null or wrong,
                // so writing null keeps a reference empty. A bare component has no part, so none
                // of its fields count as named.
                if (field.injected || (part && part->Names(field))) {
                    continue;
                }
                const ValueType& value = field.valueType();
                if (value.kind == ValueType::Kind::Reference && !value.isOptional) {
                    BuildFor(component, field, value);
                }
            }
        }
        m_unfinished.pop_back();
    }

    /// Finds something for a reference: an object named like the field, else the component that is being built around
    /// this one, else something new.
    void BuildFor(Component& component, const FieldInfo& field, const ValueType& type) {
        void* value = field.address(component, field.member);
        SceneObject& owner = component.Owner();
        if (type.target(value)) {
            return;
        }
        std::string name = ObjectNameOf(field.name);
        // Inactive objects count too. If the object has nothing that fits the field, the search
        // goes on below.
        if (Ref<SceneObject> named = owner.FindDescendant(name, Inactive::Include)) {
            if (Assign(type, value, *named)) {
                return;
            }
        }
        // The outermost component is tried first and this one last, so a reference to the
        // component's own class can end up at itself.
        for (Component* around : m_unfinished) {
            if (type.assign(value, around)) {
                return;
            }
        }
        const ClassInfo* target = type.targetClass ? type.targetClass() : nullptr;
        bool isObject = type.targetType == typeid(SceneObject);
        // A class that can't be created, or isn't a component, leaves the reference empty without
        // a complaint.
        if (!isObject && (!target || !target->create || !target->IsA(Component::StaticClass()))) {
            return;
        }
        SceneObject& parent = Widgets() ? Widgets()->ParentFor(owner) : owner;
        if (isObject) {
            type.assign(value, &SceneObject::Create(name, &parent));
            return;
        }
        Component* widget = Widgets() ? Widgets()->Build(*target, name, parent) : nullptr;
        type.assign(value, widget ? widget : &BuildBare(*target, name, parent));
    }

    /// Makes an object with that component, from the component's own template when it has one.
    Component& BuildBare(const ClassInfo& type, const std::string& name, SceneObject& parent) {
        if (type.IsA(Transform::StaticClass())) {
            return SceneObject::Create(name, &parent).GetTransform();
        }
        SceneObject& object = SceneObject::Create(name, &parent);
        Component& made = object.AddComponent(type);
        // No file describes this component, so all its missing references are built in turn, which
        // may make further objects below it.
        BuildMissing(made, nullptr);
        Finish(made);
        return made;
    }

    static bool Assign(const ValueType& type, void* value, SceneObject& object) {
        // The object itself is tried first, then its components in order; the first that the
        // reference accepts is taken.
        return type.assign(value, &object) || std::ranges::any_of(object.Components(), [&](const auto& component) {
                   return type.assign(value, component.get());
               });
    }

    void ReadReference(const ValueType& type, void* value, const std::string& path) override {
        Ref<SceneObject> object = FindObject(path);
        if (!object) {
            throw std::runtime_error("there is no object " + path);
        }
        if (!Assign(type, value, *object)) {
            throw std::runtime_error(fmt::format("{} is no {}", path, TypeName(type.targetType)));
        }
    }

    Ref<SceneObject> FindObject(std::string_view path) const {
        SceneObject* object = &m_component->Owner();
        if (path.starts_with('/')) {
            object = m_root;
            path.remove_prefix(1);
        }
        while (path.starts_with("..")) {
            object = object->Parent().Get();
            // Removes "../", or just the two dots at the end of a path. "../../Buy" climbs twice
            // and leaves "Buy"; ".." leaves nothing and means the parent itself. Climbing above
            // the topmost object gives null.
            path.remove_prefix(std::min<size_t>(3, path.size()));
            if (!object) {
                return nullptr;
            }
        }
        return path.empty() || path == "." ? Ref(object) : object->FindChild(path);
    }

    void ReadBinding(Binding& binding, const Json& json) override {
        binding.operation = (json.is_string() ? json : json.at("call")).get<std::string>();
        Ref<SceneObject> object = m_component->Owner();
        if (json.is_object()) {
            object = FindObject(json.value("on", "."));
            binding.argument = ReadParam(json.value("with", Json()));
        }
        // {"call": "OnBuy", "on": "../Shop", "with": 3} starts the search at Shop and passes 3;
        // plain "OnBuy" starts at the component's own object with no argument. A path that leads
        // nowhere ends in the same error as an unknown operation.
        binding.target = object ? object->FindOperationAbove(binding.operation).Get() : nullptr;
        if (!binding.target) {
            throw std::runtime_error("nothing from here upwards has the operation " + binding.operation);
        }
    }

    SceneObject* m_root = nullptr;
    Component* m_component = nullptr;      // the one whose fields are being read
    std::vector<Component*> m_made;        // in the order of the nodes' parts
    size_t m_filled = 0;                   // how many of these have their fields
    std::vector<Component*> m_unfinished;  // components whose missing references are being built
};

// Defined here and not in the header, because unique_ptr needs the complete Node to destroy it.
ObjectTemplate::ObjectTemplate() = default;
ObjectTemplate::~ObjectTemplate() = default;

SceneObject& ObjectTemplate::InstantiateInactive(SceneObject* parent) const {
    SceneObject& object = TemplateBuilder(name).Build(*m_root, parent);
    // Follows the whole build, so that objects made for missing references are injected too.
    Scene::InjectBelow(object);
    return object;
}

SceneObject& ObjectTemplate::Instantiate(SceneObject* parent) const {
    SceneObject& object = InstantiateInactive(parent);
    // The root's "active" is applied only here; InstantiateInactive leaves it to its caller.
    object.SetActive(m_root->active);
    return object;
}

bool ObjectTemplate::Has(const ClassInfo& type) const {
    // Looks at the root's nodes without building anything; a derived class counts as well.
    return std::ranges::any_of(m_root->parts, [&](const Node::Part& part) { return part.type->IsA(type); });
}

void FallbackWidgets::Use(std::shared_ptr<FallbackWidgets> widgets) {
    // Applies to all templates instantiated from now on. With null, missing references get bare
    // objects again.
    Widgets() = std::move(widgets);
}

}  // namespace engine
