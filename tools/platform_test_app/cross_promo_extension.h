// Says what the address of an advert for another game leads to.
#pragma once

#include <regex>
#include <string>

namespace gridlane {

inline bool IsImageURL(const std::string& address) {
    static const std::regex kPicture(R"(.*\.(jpg|gif|png|tga|bmp))", std::regex::icase);
    return std::regex_match(address, kPicture);
}

/// Everything that isn't a picture is taken for a video.
inline bool IsYoutubeURL(const std::string& address) {
    return !IsImageURL(address);
}

}  // namespace gridlane
