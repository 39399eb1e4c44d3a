// Events about cars. They concern the local player's car unless stated otherwise. The HUD's booster
// buttons listen to the first two, nothing in the game to the others.
#pragma once

#include "game/core/Event.h"
#include "game/vehicle/tuning/PartsFunc.h"

namespace game
{
// --- the HUD's booster buttons; the values are those of YxIngameUIGauge::BoosterState ---
inline constexpr Event<int32_t> StartButtonState{"UpdateStartBooster"};
inline constexpr Event<int32_t> MomentButtonState{"UpdateMomentBooster"};

// --- drift ---
// Sends how many metres were added to m_DriftGaugeFullDistance.
inline constexpr Event<float> DriftGaugeResized{"OnResizeDriftGauge"};
// Sent when a drift's boost starts, for every car that this device simulates. The value is the
// boost's level.
inline constexpr Event<int32_t> DriftBoosted{"OnIInstantBoostSuccess"};
// Sent whenever the drift of any car is reset. The value is always true.
inline constexpr Event<bool> DriftEnded{"OnDriftAutoState_DEACTIVE"};

// --- messages to the player ---
inline constexpr Event<> ExcellentStartMessage{"EVENT_UI_START_EXCELLENT"};
inline constexpr Event<> TurboMessage{"EVENT_UI_TURBO_MESSAGE"};
inline constexpr Event<> SlipStreamMessage{"EVENT_UI_PASSIVE_MESSAGE_SLIPSTREAM"};
inline constexpr Event<> DefenceMessage{"EVENT_UI_DEFENSE_MESSAGE"};
inline constexpr Event<int32_t> OtherCarDefended{"EVENT_UI_DEFENCE_SUCCESS"};    // the car's slot
inline constexpr Event<PARTS_FUNC> PartsSkillMessage{"AddToSkillDialogList"};

// Sent after a warp in an online race: the car's slot, position, rotation and velocity.
inline constexpr Event<int32_t, glm::vec3, glm::quat, glm::vec3> CarWarped{
    "SendTCP_UseItemWarpMoveTo"};
}    // namespace game
