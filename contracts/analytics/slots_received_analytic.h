// Reports that the player has bought or won garage slots.
#pragma once

#include "contracts/analytics/plain_analytic.h"

namespace gridlane {

// Gathers its entries in two steps: the base class takes the three that are there each time, then
// the body appends the costs and, last, the tag.
class SlotsReceivedAnalytic : public PlainAnalytic {
public:
    SlotsReceivedAnalytic(const std::string& amount, const std::string& sourceType, const std::string& source,
                          const std::string& goldCost = "", const std::string& iapCost = "",
                          const std::string& sourceTag = "")
        : PlainAnalytic("Slot.Received", {{"Amount", amount}, {"SourceType", sourceType}, {"Source", source}}) {
        AddCost("GoldCost", goldCost);
        AddCost("IAPCost", iapCost);
        Add({{"SourceTag", sourceTag}});
    }

private:
    // Compares text, not numbers: "" and "0" leave the key out, while "0.0" would be reported.
    void AddCost(const std::string& key, const std::string& cost) {
        if (!cost.empty() && cost != "0") {
            Add({{key, cost}});
        }
    }
};

}  // namespace gridlane
