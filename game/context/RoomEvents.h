// Race events, sent when messages from the game server arrive. Their Bytes are the body of the
// message, which is defined in game/wire/schema.
#pragma once

#include "game/core/Event.h"
#include "game/protocol/ciphers/Bytes.h"

namespace game
{
// --- the start ---
inline constexpr Event<Bytes> LoadingNotice{"OnRoomCompleteLoadingNT"};
inline constexpr Event<> CountDownNotice{"OnStartCountDownNT"};
inline constexpr Event<> HostNotice{"OnRoomHostChange"};
inline constexpr Event<Bytes> StartNotice{"OnStartPlaying"};

// --- the race ---
inline constexpr Event<Bytes> SkillNotice{"OnSkillNT"};
inline constexpr Event<Bytes> ItemNotice{"OnOtherUserGetItemInfoNT"};
inline constexpr Event<Bytes> UdpPortNotice{"OnChangeUdpPort"};
inline constexpr Event<Bytes> KickNotice{"OnKickNotify"};
inline constexpr Event<Bytes> LeaveNotice{"OnLeaveGameNT"};

// --- the end ---
inline constexpr Event<Bytes> GoalNotice{"OnGoalInNT"};
inline constexpr Event<Bytes> ResultNotice{"OnShowingResultNT"};
inline constexpr Event<Bytes> LeagueNotice{"OnShowLeagueResultUINT"};
inline constexpr Event<> FinishNotice{"OnGameFinishNT"};
inline constexpr Event<> ResultShown{"UI_SHOW_RESULT"};
inline constexpr Event<Bytes> TimeAttackNotice{"OnTimeAttackFinish"};
}    // namespace game
