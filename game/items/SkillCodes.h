// Codes from the table "cs_Skill", for skills that the game treats specially.
#pragma once

namespace game::SkillCode
{
inline constexpr int GoldenBomb = 3;
inline constexpr int IceBall = 4;
inline constexpr int Missile = 7;
inline constexpr int UFO = 10;
inline constexpr int GoldenUFO = 11;
inline constexpr int SuperNitro = 15;
inline constexpr int FuriousSpeed = 21;
inline constexpr int SkullCurse = 27;    // curses the cars that its owner's items hit
inline constexpr int SpikeMissile = 29;
}    // namespace game::SkillCode
