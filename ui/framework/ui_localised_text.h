// Labels whose texts are keys in the template.
#pragma once

#include <string>

#include "engine/ui/label.h"

namespace gridlane {

/// Marks the labels that are localised in templates that also have others (UIElement::m_useUILocalisedTexts).
class UILocalisedText : public Label {
    DESCRIBE(UILocalisedText, Label)
};

/// Remembers the key from which a label got its text.
class LocalisedFrom : public Component {
    DESCRIBE(LocalisedFrom, Component, key, words)
public:
    std::string key;
    std::string words;
};

}  // namespace gridlane
