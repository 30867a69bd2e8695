// What the game needs of Google Play Games' own library.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/view/texture.h"

namespace gridlane {

class PlayGamesProfile : public Object {
public:
    std::string id;
    std::string userName;
    std::string avatarAddress;  // empty for people without a picture

    /// The first call starts to load it; null until it is there.
    virtual std::shared_ptr<Texture> Image() = 0;
};

/// All answers come in a later frame.
class IPlayGamesSdk : public Object {
public:
    /// Call it before anything else. The scopes say what the game may learn about the player.
    virtual void Activate(const std::vector<std::string>& authScopes) = 0;
    /// A silent sign-in never asks the player, and fails if that would be necessary.
    virtual void Authenticate(bool silent, std::function<void(bool)> answered) = 0;
    virtual bool IsAuthenticated() const = 0;
    /// Null while nobody is signed in.
    virtual std::shared_ptr<PlayGamesProfile> LocalUser() const = 0;
    /// The secret by which the game server makes sure who the player is; empty while nobody is signed in.
    virtual std::string ServerAuthCode() const = 0;
    virtual void SignOut() = 0;
    virtual void LoadUsers(const std::vector<std::string>& ids,
                           std::function<void(const std::vector<std::shared_ptr<PlayGamesProfile>>&)> loaded) = 0;

    virtual void ReportScore(int64_t score, const std::string& leaderboardId) = 0;
    virtual void ReportProgress(const std::string& achievementId, float percent) = 0;
    virtual void ShowAchievements() = 0;
    /// Shows the list of all leaderboards when the id is empty.
    virtual void ShowLeaderboard(const std::string& leaderboardId) = 0;
};

}  // namespace gridlane
