// A track scene with a race in it. The scene manager puts one into each track that it loads; tests,
// benchmarks and `--track` go without it:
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
    std::string track = "J_02";    // its scene
    // None: that of the player's room, or for speed.
    std::optional<eGameMode> mode = std::nullopt;
    int laps = 0;                                   // 0: as many as the track wants
    bool hasPlayer = true;                          // otherwise the computer drives all cars
    bool isLeftToComputer = false;                  // it drives the player's car, too
    std::optional<int> slot = std::nullopt;         // his place on the grid; none: the usual one
    std::vector<int> drivers{1, 2, 3, 4, 5};        // computer drivers, by their ids
    bool isShown = true;                            // and heard; otherwise only worked out
    bool isFilmed = true;                           // begins with the track's start film
    std::optional<uint64_t> seed = std::nullopt;    // repeats all that is drawn by chance
    int item = 0;                                   // if not 0, the code of what every box gives
};

// Replaces all scenes by a race; it begins with the next frame. False, and nothing changes, if
// there is no such track.
bool StartOfflineRace(engine::World& world, const RaceSettings& settings = {});

// The same on the track of the player's room, in its mode and, online, with its players.
bool StartRaceOfRoom(engine::World& world, RaceSettings settings);

// Begins a race on the track that the active scene holds already.
IngameScene& StartRaceHere(const RaceSettings& settings);

class IngameScene : public YxScene
{
    COMPONENT(IngameScene, YxScene)

public:
    YxGameMaster& Master() const { return *m_GM; }
    void Again() const;    // the same race from its start; an online one can't be repeated
    void PreUnload() override;

    inline static RaceSettings s_Usual;    // of the races that the menus lead to
    RaceSettings m_Settings = s_Usual;

protected:
    void OnCreate() override;
    engine::Routine StartSceneLoad() override;

private:
    void CreateGameMaster();

    engine::Handle<YxGameMaster> m_GM;    // made of "@GM", unless the scene has its own
};
}    // namespace game
