// `./play --scene PlayTool`: six karts side by side on a straight road, without countdown, laps or
// result, and buttons that trigger effects on them.
//
// The functions are in two source files: GMPlayTool.cpp (start and states) and PlayToolPlayers.cpp.
#pragma once

#include "game/devtools/playtool/PlayToolPanel.h"
#include "game/race/CarSetUp.h"
#include "game/vehicle/RaceField.h"

namespace game
{
class GMPlayTool;
class YxStartCameraControl;

struct GlobalsPlayTool
{
    inline static engine::Handle<GMPlayTool> m_ScriptTool;
    inline static bool bToolState = false;    // true once the tool has run; never read
};

// A minimal race that only has a state and karts.
class PlayToolField : public RaceField
{
    COMPONENT(PlayToolField, RaceField)

public:
    void SetNextState(GameState state) { m_eState = state; }
    // Skips destroyed cars.
    void SetVehicles(std::span<const engine::Handle<HbVehiclePlayTool>> cars);
};

// Registers itself as the current race, so that karts and drivers find it. The play tool passes its
// state and karts on to this component.
class PlayToolRace : public PlayToolField
{
    COMPONENT(PlayToolRace, PlayToolField)

protected:
    void OnCreate() override;
};

class GMPlayTool : public PlayToolField
{
    COMPONENT(GMPlayTool, PlayToolField)

public:
    using Stats = std::array<float, 4>;    // top speed, acceleration, handling, turbo

    void NextState();    // starts the routine for m_eState
    void DestroyItemBox() const;
    PlayToolPanel& Panel() { return m_Panel; }

    // --- PlayToolPlayers.cpp ---
    // Creates a kart for each player in the room, replacing any kart already in that slot.
    void InstantiatePlayersByPlayerM();
    // Adds up the stats of the car's parts.
    static Stats SetWithoutNetworkPlayerStats(const YxRoomPlayer& player);
    int32_t GetCurrentTrackID() const;
    int32_t GetCurrentTrackType() const;
    static bool IsPlayerPartsTrackStats(int32_t partId, int32_t trackIndex);

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void LateFrame(float) override { m_Panel.Show(m_ArrayVehicle); }
    void OnDestroy() override;

private:
    static constexpr float m_fFixedTimeOnHighSpec = 0.015f;
    static constexpr float m_ConstUpdateIntervalOnGame = 0.1f;

    void InstantiateActor();
    void Start_PLAYTOOL();
    void Enter(GameState state);
    void UpdateVehicles();
    float PlayStartCamera();
    void PlayMainCamera();

    engine::Routine CAMERA_TIME_PLAYTOOL_STATE();
    engine::Routine WAITING_PLAYTOOL_STATE();
    engine::Routine START_COUNT_PLAYTOOL_STATE();
    engine::Routine ON_GAME_PLAYTOOL_STATE();

    // --- PlayToolPlayers.cpp ---
    void IntantiatePlayersForStandAlone();
    YxRoomPlayer PreparePlayerInfo_LOCAL_STANDALONE() const;
    std::vector<YxRoomPlayer> PreparePlayerInfo_AI_STANDALONE() const;
    void InstantiatePlayer(const YxRoomPlayer& player);
    void ApplyPlayerStatsForSimulate(const YxRoomPlayer& player) const;
    void SetStandAloneStat(const YxRoomPlayer& player) const;
    void ApplyPlayerStatsCalculation(const YxRoomPlayer& player, const Stats& stats) const;

    std::shared_ptr<engine::Template> m_PrefabRaceCamera;
    std::shared_ptr<engine::Template> m_PrefabItemPool;
    std::string m_NameLevelItemBox = "@LevelItemBox";
    int m_LocalSlotID = 0;
    int m_Character_ID = 3;
    // The computer drivers, by their rows in the item database.
    std::vector<int> m_AI_ID{1, 2, 3, 4, 5};
    int32_t m_STANDALONE_TrackIndex = 80200000;

    // The stats of all karts. If m_UseCustomStats is off, 0 is used instead.
    bool m_UseCustomStats = false;
    int m_PlayerMaxSpeed = 0;
    int m_PlayerAcceleration = 0;
    int m_PlayerAHandlingAccum = 0;
    int m_PlayerATurboAccum = 0;

    std::array<engine::Handle<HbVehiclePlayTool>, 6> m_ArrayVehicle;    // by slot
    PlayToolPanel m_Panel;
    engine::Handle<PlayToolRace> m_Race;
    engine::Handle<engine::SceneObject> m_PlayerRoot;
    engine::Handle<YxStartCameraControl> m_StartCamera;
    float m_FixedDeltaPREV = 0;
};
}    // namespace game
