// The chances of each tier in one slot of a pack.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "engine/assets/object_template.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace gridlane {

class UITierAwardPercentage : public Component {
    DESCRIBE(UITierAwardPercentage, Component, m_tierBg, m_tierLetter, m_tierPercentage)
public:
    void Setup(int tier, float percentage);

private:
    Ref<Image> m_tierBg;
    Ref<Label> m_tierLetter, m_tierPercentage;
};

class UICardDropRateRow : public Component {
    DESCRIBE(UICardDropRateRow, Component, m_columnTemplate, m_layout, m_filters, m_countLabel)
public:
    struct Column {
        int tier;
        float percentage;
    };

    /// Turns the chances of "this tier or better" into those of exactly each tier. The highest tier comes first.
    static std::vector<Column> ColumnsOf(const CardDefinitionData::TierChances& dropRates);
    /// `slot` counts from 0.
    void Setup(const CardPackData& pack, int slot);

private:
    std::shared_ptr<ObjectTemplate> m_columnTemplate;
    Ref<SceneObject> m_layout;
    Ref<Label> m_filters, m_countLabel;
    std::vector<Ref<UITierAwardPercentage>> m_columns;  // reused; those that aren't needed are hidden
};

}  // namespace gridlane
