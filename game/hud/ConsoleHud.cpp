/*
 * Turns race events into lines on standard output. While it exists, it is registered in
 * YxGameGlobals as the race's HUD, so the race reaches it through the RaceHud overrides; state
 * changes come by subscription instead. Both go through Write, whereas car positions are polled in
 * PhysicsStep.
 */
#include "game/hud/ConsoleHud.h"

#include "engine/base/Format.h"
#include "engine/base/Switch.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <chrono>
#include <cstdio>

using engine::Format;

namespace game
{
DESCRIBE(ConsoleHud)

static engine::Switch s_WritePositions("places", "without a window: where the players' cars are",
                                       engine::Switch::Other);

void ConsoleHud::Write(const std::string& line)
{
    std::puts(line.c_str());
    std::fflush(stdout);
}

std::string ConsoleHud::TimeText(float seconds)
{
    // Large enough for any finite float: up to 39 digits, a sign, the point, three decimals and
    // the final zero make 45.
    char text[48];
    std::snprintf(text, sizeof text, "%.3f", seconds);
    // NaN fails this comparison as well and also gives "retired".
    return seconds < engine::Infinity ? text : "retired";
}

void ConsoleHud::OnCreate()
{
    YxGameGlobals::Use(this);
    GameStateChanged.Subscribe(*this, &ConsoleHud::ChangeGameState);
}

void ConsoleHud::OnDestroy()
{
    // Keeps the globals from pointing to a destroyed HUD. The cast gives the null pointer the type
    // RaceHud*, which says what is being unset.
    YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
}

void ConsoleHud::ChangeGameState(const std::string& state)
{
    Write("state " + state);
}

void ConsoleHud::SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item)
{
    Write(Format("holds {0} {1} {2}", playerSlot, itemSlot, item ? item->Code : 0));
}

void ConsoleHud::ShowAttack(const YxVehicleBase* user, const YxVehicleBase& target,
                            const TagSkill& skill, bool isWardedOff)
{
    // An attack without a user is printed with seat -1, as in "attack -1 3 101".
    Write(Format("{0} {1} {2} {3}", isWardedOff ? "warded" : "attack",
                 user ? user->m_PlayerSlot : -1, target.m_PlayerSlot, skill.Code));
}

void ConsoleHud::ShowTimeAttackTimeGuide(bool isBehind, float gap)
{
    // The sign comes from `isBehind`, so `gap` has to be a magnitude: true and 0.25 give "gap
    // +0.250".
    Write((isBehind ? "gap +" : "gap -") + TimeText(gap));
}

void ConsoleHud::ShowResult()
{
    if (OnlineRace::IsLeaver())
        Write("message Msg_LeaveGameRoomPenalty");
}

// Prints "place SEAT TIME X Y Z JUMPS" for each player's car. The time is the machine's clock, so
// that the lines of several games can be compared. JUMPS is how often the car was teleported.
void ConsoleHud::PhysicsStep(float)
{
    // Null without a race or with another kind of master, and then nothing is printed.
    const auto* const master = dynamic_cast<YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
    if (!s_WritePositions || !master || !master->IsGameState(GameState::ON_GAME))
        return;
    // Read once, so that all cars of a step carry the same time.
    const std::chrono::duration<double> now = std::chrono::steady_clock::now().time_since_epoch();
    for (const YxVehicleRemoteController* car : master->Cars())
        if (const glm::vec3 at = car->BodyPosition(); car->m_IsUserPlayer)
            std::printf("place %d %.3f %.2f %.2f %.2f %d\n", car->m_PlayerSlot, now.count(), at.x,
                        at.y, at.z, car->m_VehicleSync.TeleportCount());
}
}    // namespace game
