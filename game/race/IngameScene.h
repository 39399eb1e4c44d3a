// The race in a track's scene. The scene manager adds one to each track it loads; tests, benchmarks
// and `--track` start a race directly:
//
//     StartOfflineRace(world);    // three laps of J_02 against five computer drivers
#pragma once

#include "engine/object/World.h"
#include "game/context/GameMode.h"
#include "game/flow/YxScene.h"

#include <optional>

namespace game
{
class IngameScene;
class YxGameMaster;

struct RaceSettings
{
    std::string track = "J_02";    // scene name
    // Defaults to the mode of the player's room, or to speed.
    std::optional<eGameMode> mode = std::nullopt;
    int laps = 0;             // 0: the track's default
    bool hasPlayer = true;    // false: only computer drivers race
    bool isPlayerComputerDriven = false;
    std::optional<int> slot = std::nullopt;         // the player's grid slot, if not the default
    std::vector<int> drivers{1, 2, 3, 4, 5};        // computer drivers, by their ids
    bool isShown = true;                            // false: simulated without graphics and sound
    bool showsStartFilm = true;                     // plays the intro camera sequence first
    std::optional<uint64_t> seed = std::nullopt;    // makes the race's random events repeatable
    // If not 0, every box gives the item with this code.
    int item = 0;
};

// Replaces all scenes with a race that begins next frame. Returns false and changes nothing if
// there is no such track.
bool StartOfflineRace(engine::World& world, const RaceSettings& settings = {});

// Like StartOfflineRace, but takes the track and the mode from the player's room. Online, the
// room's players take part.
bool StartRaceOfRoom(engine::World& world, RaceSettings settings);

// Starts a race on the track that is already loaded in the active scene.
IngameScene& StartRaceInActiveScene(const RaceSettings& settings);

class IngameScene : public YxScene
{
    COMPONENT(IngameScene, YxScene)

public:
    YxGameMaster& Master() const { return *m_GM; }
    void RestartRace() const;    // restarts the same race; does nothing online
    void PreUnload() override;

    inline static RaceSettings s_DefaultSettings;    // for races started from the menus
    RaceSettings m_Settings = s_DefaultSettings;

protected:
    void OnCreate() override;
    engine::Routine StartSceneLoad() override;

private:
    void CreateGameMaster();

    engine::Handle<YxGameMaster> m_GM;    // created from "@GM", unless the scene has its own
};
}    // namespace game
