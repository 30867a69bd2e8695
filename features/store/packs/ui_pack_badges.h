// A row of small plates that tell what a pack holds.
#pragma once

#include <memory>
#include <string>

#include "cards/packs/card_pack_data.h"
#include "engine/assets/object_template.h"
#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace gridlane {

class IPackOffer;

/// The template "PackBadges". Each call replaces what it shows, and tells whether there is anything.
class UIPackBadges : public Component {
    DESCRIBE(UIPackBadges, Component, m_badgeTemplate)
public:
    bool ShowGuarantees(const CardPackData& pack);
    /// What comes with the cards, with the bonus of the offer, which may be null. A tap on an item tells more of it.
    bool ShowRewards(const CardPackData& pack, const IPackOffer* offer);

private:
    void Clear();
    SceneObject& Add(const std::string& text, const Color& colour);

    std::shared_ptr<ObjectTemplate> m_badgeTemplate;
};

}  // namespace gridlane
