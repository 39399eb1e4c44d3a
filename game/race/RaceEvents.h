// What a race tells the HUD and whoever else listens.
#pragma once

#include "game/core/Event.h"

namespace engine
{
class Camera;
}

namespace game
{
inline constexpr Event<std::string> GameStateChanged{"ChangeGameState"};    // a name of GameState
inline constexpr Event<> PauseAsked{"PressButton_Pause"};    // as if the pause button were pressed
inline constexpr Event<bool> MiniMapReady{"YxIngameUIMiniMap_Init"};    // the cars stand; true

// --- the start ---
inline constexpr Event<> StartFilmBegun{"EVENT_STARTOF_CAMERA_TIME"};
inline constexpr Event<int32_t> StartFilmEnds{"EVENT_ENDOF_CAMERA_TIME"};    // the player's slot
// The camera that shows the start, the player's slot where it is his, and true; or none, -1, false.
inline constexpr Event<engine::Handle<engine::Camera>, int32_t, bool> StartCameraChanged{
    "EVENT_PLAY_CAMERA_ENABLED"};
inline constexpr Event<bool> WaitsForPlayers{"EVENT_GUI_WAITPLAYER"};
inline constexpr Event<> CountDownBegun{"OnStartCount"};
inline constexpr Event<float> CountDownTime{"ShowCount"};    // seconds left
inline constexpr Event<bool> StartSign{"ShowGo"};            // shown or hidden
inline constexpr Event<bool> StartBoosterButton{"EVENT_GUI_ACTIVE_START_BOOSTER"};

// --- on the road ---
inline constexpr Event<bool> DriftGaugeShown{"EVENT_GUI_ENABLE_DRIFT_GAUGE"};
inline constexpr Event<bool> TouchesTaken{"UI_ENABLE_TOUCHHANDLER"};
inline constexpr Event<> ItemBoxesUnlocked{"EVENT_GUI_RANDOMITEM_UNBLOCK"};
inline constexpr Event<> ItemBoxesUnwanted{"EVNET_DESTROY_ITEMBOX"};
inline constexpr Event<int32_t> ConnectionLight{"EVENT_UI_NETSTATE_LIGHT"};    // 2: red

// --- the end ---
inline constexpr Event<int32_t> RetireCount{"Event_RetireSetCount"};    // seconds left
inline constexpr Event<bool> RetireCountShown{"Event_RetireSetActive"};
inline constexpr Event<int32_t> RetireCountReset{"UI_SET_RETIRECOUNT"};      // 0
inline constexpr Event<float> FinalTime{"UI_SET_FINAL_TIME"};                // seconds
inline constexpr Event<bool> RaceOverShown{"UI_SHOW_RACEOVER"};              // true: he has retired
inline constexpr Event<std::string> OfflineMessage{"ShowOffLineMessage"};    // empty: take it away
}    // namespace game
