// The pictures of a journey.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/view/picture.h"

namespace gridlane {

/// Drawing in software costs a thousand times more than the rest of a frame, so only those frames are drawn of which a
/// picture is taken; and without a folder none at all.
class Album {
public:
    explicit Album(std::filesystem::path folder);
    ~Album();

    bool IsWanted() const { return !m_folder.empty(); }
    /// A frame is drawn when the game itself takes a picture of it, to blur it.
    void BeforeFrame();

    void Take(const std::string& name);
    /// Also when no pictures are wanted: then it goes to a temporary folder. Returns its file.
    std::filesystem::path TakeFailure(const std::string& name);

    /// Small pictures side by side, each with a caption.
    class Sheet {
    public:
        void Add(std::string caption);
        bool IsEmpty() const { return m_pictures.empty(); }
        Picture Compose() const;

    private:
        std::vector<std::pair<std::string, Picture>> m_pictures;
    };
    void Keep(const std::string& name, const Sheet& sheet);

private:
    std::filesystem::path m_folder;
};

}  // namespace gridlane
