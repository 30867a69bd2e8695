// Fits a raw image to its picture.
#pragma once

namespace gridlane {

class IRawImageFitter {
public:
    virtual ~IRawImageFitter() = default;
    /// Takes over the aspect ratio of the texture. Only the first call has an effect, unless `force` is true.
    virtual void Fit(bool force) = 0;
};

}  // namespace gridlane
