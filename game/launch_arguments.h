// Carries out the command line options that concern the game itself and not the program.
#pragma once

#include "contracts/game/i_save_game_deletion_service.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

/// "-reset" starts as a new player, "-skiptutorial" leaves out the tutorials, "-language DE" sets the language. This
/// comes before the player is asked for age and consent, because the answers are the new player's.
class LaunchArguments : public Component {
    DESCRIBE(LaunchArguments, Component, m_game)
public:
    static void Process(ISaveGameDeletionService& saveGame);

protected:
    void OnCreated() override { Process(*m_game->Find<ISaveGameDeletionService>()); }

private:
    Ref<SceneObject> m_game;
};

}  // namespace gridlane
