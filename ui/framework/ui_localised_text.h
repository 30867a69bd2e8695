// Texts that are authored as keys.
#pragma once

#include <string>

#include "engine/ui/label.h"

namespace gridlane {

/// Marks the texts to localise in templates that hold others too (UIElement::m_useUILocalisedTexts).
class UILocalisedText : public Label {
    DESCRIBE(UILocalisedText, Label)
};

/// Remembers which key a text was made of.
class LocalisedFrom : public Component {
    DESCRIBE(LocalisedFrom, Component, key, words)
public:
    std::string key;
    std::string words;
};

}  // namespace gridlane
