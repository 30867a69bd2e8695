// A row of small badges that show what a pack contains.
#pragma once

#include <memory>
#include <string>

#include "cards/packs/card_pack_data.h"
#include "engine/assets/object_template.h"
#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace gridlane {

class IPackOffer;

/// Made from the template "PackBadges". Both functions replace what is shown, and return whether there is anything.
class UIPackBadges : public Component {
    DESCRIBE(UIPackBadges, Component, m_badgeTemplate)
public:
    bool ShowGuarantees(const CardPackData& pack);
    /// Shows what comes with the cards, and the bonus of the offer, which may be null. A tap on an item shows details.
    bool ShowRewards(const CardPackData& pack, const IPackOffer* offer);

private:
    void Clear();
    SceneObject& Add(const std::string& text, const Color& colour);

    std::shared_ptr<ObjectTemplate> m_badgeTemplate;
};

}  // namespace gridlane
