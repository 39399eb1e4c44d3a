/*
 * Turns key presses into calls on the local player's car and into leaving or repeating the race.
 * Frame polls the input; it hands the driving keys to Drive if there is a car, while the other
 * keys work without one. Whether Space means the start booster depends on an event, whose last
 * state is kept in m_IsStartBoosterOffered.
 */
#include "game/hud/DriverKeys.h"

#include "engine/base/Switch.h"
#include "engine/input/Input.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/flow/YxSceneMgr.h"
#include "game/race/IngameScene.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "game/vehicle/items/CarSkills.h"

using engine::Input;
using engine::Key;

namespace game
{
DESCRIBE(DriverKeys, UpdateStartBooster)

std::vector<std::pair<std::string, Key>> DriverKeys::PadKeys()
{
    // Pairs gamepad buttons with keys that Drive and Frame read, so a key changed there must be
    // changed here too.
    return {{"righttrigger", Key::LeftShift},
            {"lefttrigger", Key::RightShift},
            {"a", Key::Space},
            {"b", Key::V},
            {"leftshoulder", Key::Z},
            {"rightshoulder", Key::X},
            {"x", Key::A},
            {"y", Key::R},
            {"back", Key::Return}};
}

void DriverKeys::OnEnable()
{
    YxEventManager::Init().AddListener(*this, "UpdateStartBooster",
                                       &DriverKeys::UpdateStartBooster);
}

// 2 comes as long as the countdown offers the start booster.
void DriverKeys::UpdateStartBooster(int32_t state)
{
    // Any other state withdraws the offer.
    m_IsStartBoosterOffered = state == 2;
}

void DriverKeys::Frame(float seconds)
{
    const Input& input = Input::Get();
    // Null if there is no local vehicle or it is of another class; the driving keys then do
    // nothing.
    auto* const car = dynamic_cast<YxVehicleRemoteController*>(YxGameGlobals::GetVehicleLOCAL());
    if (car)
        Drive(*car);
    if (input.WentDown(Key::F1))
        ShowDebugPictures();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Return counts only while the race is in RECORD_TIME, so pressing it earlier can't end a
    // race.
    const bool goesOn =
        master && master->IsGameState(GameState::RECORD_TIME) && input.WentDown(Key::Return);
    // With a scene manager, the way out is the lobby; Backspace leads there at any time except in
    // multiplayer. Without one, Return repeats the race instead.
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
    {
        if (goesOn || (input.WentDown(Key::Backspace) && !YxGameGlobals::OnMultiPlay()))
            scenes->ChangeScene(SceneType::Lobby);
    }
    else if (input.WentDown(Key::Escape))    // a race by itself has nothing to go back to
        engine::World::Get().Quit();
    else if (goesOn)
        if (const auto* const race = engine::World::Get().FindComponent<IngameScene>())
            race->Again();
}

void DriverKeys::Drive(YxVehicleRemoteController& car) const
{
    const Input& input = Input::Get();
    // The car is told only of changes: true when the key goes down, false when it is let go. A tap
    // within a single frame makes one call, with the state the key has by then.
    if (input.WentDown(Key::Left) || input.WasReleased(Key::Left))
        car.OnLeftPress(input.IsHeld(Key::Left));
    if (input.WentDown(Key::Right) || input.WasReleased(Key::Right))
        car.OnRightPress(input.IsHeld(Key::Right));
    // Each press of either Shift flips the drift, as the car gets the opposite of its present
    // state. Letting go does nothing.
    if (input.WentDown(Key::LeftShift) || input.WentDown(Key::RightShift))
        car.OnDriftRightPress(!car.OnDriftState());
    // The same key serves both boosters; the offer decides which one, so a press never triggers
    // both.
    if (input.WentDown(Key::Space))
        m_IsStartBoosterOffered ? car.OnStartBoosterPress(true) : car.OnBoosterPress(true);
    if (input.WentDown(Key::V))
        car.OnDriftBooster(true);
    if (input.WentDown(Key::Z))
        car.OnUseRaceItem_1();
    if (input.WentDown(Key::X))
        car.OnUseRaceItem_2();
    // The checks run in this order so that the HUD is asked only on a press, and only for a car
    // that has a skill object.
    if (input.WentDown(Key::A) && car.m_CharSkill && YxGameGlobals::Hud().OnSkillDuring(0))
        car.m_CharSkill->EVENT_USE_SKILL(0);
    if (input.WentDown(Key::R))
        car.ForceReset();
}

// All at once: whoever wants a single one names it when the program starts.
void DriverKeys::ShowDebugPictures() const
{
    const auto& all = engine::Switch::All();
    const bool anyIsOn = std::ranges::any_of(all, [](const auto* each) { return bool(*each); });
    for (engine::Switch* each : all)
        each->Set(!anyIsOn);
}
}    // namespace game
