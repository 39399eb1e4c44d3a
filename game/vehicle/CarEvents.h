// What cars tell the HUD and whoever else listens. Where no car is named, it is the player's own.
#pragma once

#include "game/core/Event.h"
#include "game/vehicle/tuning/PartsFunc.h"

namespace game
{
// --- the HUD's booster buttons; YxIngameUIGauge::BoosterState has the numbers ---
inline constexpr Event<int32_t> StartButtonState{"UpdateStartBooster"};
inline constexpr Event<int32_t> MomentButtonState{"UpdateMomentBooster"};

// --- drift ---
inline constexpr Event<float> DriftGaugeResized{"OnResizeDriftGauge"};     // metres more than usual
inline constexpr Event<int32_t> DriftBoosted{"OnIInstantBoostSuccess"};    // the level; of any car
inline constexpr Event<bool> DriftEnded{"OnDriftAutoState_DEACTIVE"};      // of any car; true

// --- messages to the player ---
inline constexpr Event<> ExcellentStartMessage{"EVENT_UI_START_EXCELLENT"};
inline constexpr Event<> TurboMessage{"EVENT_UI_TURBO_MESSAGE"};
inline constexpr Event<> SlipStreamMessage{"EVENT_UI_PASSIVE_MESSAGE_SLIPSTREAM"};
inline constexpr Event<> DefenceMessage{"EVENT_UI_DEFENSE_MESSAGE"};
inline constexpr Event<int32_t> OtherCarDefended{"EVENT_UI_DEFENCE_SUCCESS"};    // its slot
inline constexpr Event<PARTS_FUNC> PartsSkillMessage{"AddToSkillDialogList"};

// The car's slot, place, rotation and velocity behind the gate.
inline constexpr Event<int32_t, glm::vec3, glm::quat, glm::vec3> CarWarped{
    "SendTCP_UseItemWarpMoveTo"};
}    // namespace game
