// The colours of the interface's second variant. Classes that need them have this object injected.
#pragma once

#include "foundation/injectable.h"
#include "spare/platform/colour_scheme.h"

namespace gridlane {

class VariantBData : public Object, public IInjectable {
public:
    explicit VariantBData(std::shared_ptr<gridlane::ColourScheme> colourScheme)
        : m_colourScheme(std::move(colourScheme)) {}
    const std::shared_ptr<gridlane::ColourScheme>& ColourScheme() const { return m_colourScheme; }

private:
    std::shared_ptr<gridlane::ColourScheme> m_colourScheme;
};

}  // namespace gridlane
