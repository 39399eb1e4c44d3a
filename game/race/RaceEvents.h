// Events that a race sends to the HUD and other listeners.
#pragma once

#include "game/core/Event.h"

namespace engine
{
class Camera;
}

namespace game
{
inline constexpr Event<std::string> GameStateChanged{"ChangeGameState"};    // name of the GameState
// Opens the options, and pauses the race until they are closed.
inline constexpr Event<> PauseRequested{"PressButton_Pause"};
// Sent when the cars are on the grid. The value is always true.
inline constexpr Event<bool> CarsPlacedOnGrid{"YxIngameUIMiniMap_Init"};

// --- the start ---
inline constexpr Event<> StartFilmBegun{"EVENT_STARTOF_CAMERA_TIME"};
inline constexpr Event<int32_t> StartFilmEnds{"EVENT_ENDOF_CAMERA_TIME"};    // the player's slot
// Values:
// - the camera that films the start, or null once the film has ended
// - the player's slot if the camera films the player's car, otherwise -1
// - true, or false once the film has ended
inline constexpr Event<engine::Handle<engine::Camera>, int32_t, bool> StartCameraChanged{
    "EVENT_PLAY_CAMERA_ENABLED"};
inline constexpr Event<bool> WaitingForPlayers{"EVENT_GUI_WAITPLAYER"};
inline constexpr Event<> CountDownBegun{"OnStartCount"};
inline constexpr Event<float> CountDownTime{"ShowCount"};    // seconds left
inline constexpr Event<bool> StartSign{"ShowGo"};            // true shows the sign, false hides it
inline constexpr Event<bool> StartBoosterButtonShown{"EVENT_GUI_ACTIVE_START_BOOSTER"};

// --- on the road ---
inline constexpr Event<bool> DriftGaugeShown{"EVENT_GUI_ENABLE_DRIFT_GAUGE"};
inline constexpr Event<bool> TouchInputEnabled{"UI_ENABLE_TOUCHHANDLER"};
inline constexpr Event<> ItemBoxesUnlocked{"EVENT_GUI_RANDOMITEM_UNBLOCK"};
inline constexpr Event<> ItemBoxRemovalRequested{"EVNET_DESTROY_ITEMBOX"};
// 2 means a red light, but nothing displays it.
inline constexpr Event<int32_t> ConnectionLight{"EVENT_UI_NETSTATE_LIGHT"};

// --- the end ---
inline constexpr Event<int32_t> RetireCount{"Event_RetireSetCount"};    // seconds left
inline constexpr Event<bool> RetireCountShown{"Event_RetireSetActive"};
inline constexpr Event<int32_t> RetireCountReset{"UI_SET_RETIRECOUNT"};    // the value is always 0
inline constexpr Event<float> FinalTime{"UI_SET_FINAL_TIME"};              // seconds
// The value is true if the player has retired.
inline constexpr Event<bool> RaceOverShown{"UI_SHOW_RACEOVER"};
// An empty string hides the message.
inline constexpr Event<std::string> OfflineMessage{"ShowOffLineMessage"};
}    // namespace game
