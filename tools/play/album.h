// Takes the pictures of a journey.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/view/picture.h"

namespace gridlane {

/// Drawing in software takes a thousand times longer than the rest of a frame. So a frame is drawn only if a picture is
/// taken of it, and without a folder for pictures none is drawn.
class Album {
public:
    explicit Album(std::filesystem::path folder);
    ~Album();

    bool IsWanted() const { return !m_folder.empty(); }
    /// Decides whether the next frame is drawn. It is if the game itself takes a picture of it, to blur it.
    void BeforeFrame();

    void Take(const std::string& name);
    /// Takes the picture of a failure, even if no pictures are wanted; it then goes into a temporary folder. Returns
    /// its file.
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
    bool m_wasBlurring = false;
};

}  // namespace gridlane
