// Fits a raw image to what it shows.
#pragma once

namespace gridlane {

class IRawImageFitter {
public:
    virtual ~IRawImageFitter() = default;
    /// To the texture's aspect ratio. Only the first time, unless forced.
    virtual void Fit(bool force) = 0;
};

}  // namespace gridlane
