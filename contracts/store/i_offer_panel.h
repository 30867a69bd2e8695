// The strip of offers on the home screen.
#pragma once

namespace gridlane {

class IOfferPanel {
public:
    virtual ~IOfferPanel() = default;
    /// Loads the strip's pictures before it is first shown.
    virtual void DoPrewarm() = 0;
    virtual bool HasPrewarmed() const = 0;
};

}  // namespace gridlane
