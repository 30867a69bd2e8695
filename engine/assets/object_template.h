// Scene objects as data: what a screen, a popup or a car consists of.
//
//   data/templates/ShopScreen.json
//   {
//       "stretch": 0,
//       "ShopScreen": {"price": 5, "title": "Header/Title"},
//       "children": {
//           "Header": {"template": "ScreenHeader", "anchor": "TopEdge", "size": [0, 96], "caption": "SHOP"},
//           "Buy": {"template": "MainButton", "anchor": "BottomRight", "Button": {"clicked": "OnBuy"}},
//           "Hint": {"active": false, "Label": {"text": "SHOP_HINT", "color": "quiet"}}
//       }
//   }
//
// A key that begins with a capital is a component, with its described fields. The other keys belong to the object:
// active, tag, layer, children and template. The last one names a template that this object starts from and changes: a
// component of a derived class replaces the one of its base class and keeps that one's fields.
//   reference   the path of an object from the one that names it: "Header/Title", "../Buy"; "/" is the template's root,
//               "." the object itself. The component follows from the field's type.
//   asset       its name
//   operation   "OnBuy" of the nearest component that has it, from the object upwards;
//               {"call": "OnBuy", "on": "../Shop", "with": 3} says more
//   colour      "accent", "panel 90%" (see Look), "#FF5A36", "#FF5A3680" or [1, 0.35, 0.2, 1]
//
// What most objects say has a short form:
//   caption     the text of its own Label, else of its child "Text", else of the first Label below it
//   stretch     it fills its parent but for a margin: 24, or [left, top, right, bottom]
//   anchor      anchors and pivot at once: TopLeft, Top, TopRight, Left, Center, Right,
//               BottomLeft, Bottom, BottomRight; along a whole side: TopEdge, BottomEdge, LeftEdge, RightEdge
//   at, size    anchoredPosition and sizeDelta
#pragma once

#include <memory>
#include <string>

#include "engine/scene/scene_object.h"

namespace engine {

/// An instance has the template's name and shares the assets that it names. What a file leaves out is built from the
/// class's description: something for each described Ref, so that a screen can be opened, seen and clicked before
/// anybody has laid it out. Numbers keep the class's defaults, and an OptionalRef stays empty. A component class
/// without a file has a template as well, which starts from the one of its nearest base with a file.
class ObjectTemplate : public Object {
    DESCRIBE(ObjectTemplate, Object, name)
public:
    std::string name;

    ObjectTemplate();
    ~ObjectTemplate() override;

    /// Makes an instance. All its objects and components exist, with their fields and services filled in, before the
    /// first creation hook runs.
    SceneObject& Instantiate(SceneObject* parent = nullptr) const;
    /// Makes an instance that is switched off, for callers that have more to fill in before the creation hooks run.
    SceneObject& InstantiateInactive(SceneObject* parent = nullptr) const;

    /// Whether the root has a component of that class.
    bool Has(const ClassInfo& type) const;

private:
    friend class TemplateBuilder;
    friend class TemplateReader;
    struct Node;
    std::unique_ptr<const Node> m_root;
};

/// Builds widgets for the fields that templates leave out.
class FallbackWidgets {
public:
    virtual ~FallbackWidgets() = default;
    /// Where the objects for the fields of a component go: the component's own object, or one below it.
    virtual SceneObject& ParentFor(SceneObject& owner) = 0;
    /// Makes an object of that name below `parent` and returns its component of that class; null when it has nothing
    /// special to offer, and a bare object with the component is made.
    virtual Component* Build(const ClassInfo& type, const std::string& name, SceneObject& parent) = 0;

    static void Use(std::shared_ptr<FallbackWidgets> widgets);
};

}  // namespace engine
