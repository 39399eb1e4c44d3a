// Enums for fields that the schema declares as plain numbers. Each enum starts at 0.
#pragma once

#include "engine/reflect/Enum.h"

namespace game::YxNetwork
{
// ELogInKindDisconnectAndLogin also closes any connection that the account already has.
DESCRIBED_ENUM(ELogInKind, ELogInKindGeneral, ELogInKindDisconnectAndLogin)

DESCRIBED_ENUM(EAuthenticationResult, EAuthenticationResultOK,
               EAuthenticationResultUserAccountFailedLoad, EAuthenticationResultAlreadyTrying,
               EAuthenticationResultAlreadyLogined, EAuthenticationResultInvalidPasswordError,
               EAuthenticationResultInvalidGradeError,
               EAuthenticationResultDatabaseCompleteGameData,
               EAuthenticationResultGameServerShareDatabaseFailed,
               EAuthenticationResultInvalidProtocol, EAuthenticationResultLoginServerOffline,
               EAuthenticationResultSessionDoesNotExist, EAuthenticationResultAPIRequestFailed,
               EAuthenticationResultAccountDoesNotExist, EAuthenticationResultInternalFail)

DESCRIBED_ENUM(EMatchmakingResult, EMatchmakingDefault, EMatchmakingSuccess,
               EMatchmakingWrongVersion, EMatchmakingDontRecvUdpInfo, EMatchmakingFirewall,
               EMatchmakingAlreadyInRoom, EMatchmakingNoRoom, EMatchmakingInternalError)

DESCRIBED_ENUM(ECreateGameResult, ECreateGameDefault, ECreateGameOK, ECreateGameDontRecvUdpInfo,
               ECreateGameFirewall, ECreateGameExceedeMaxRoom, ECreateGameAlreadyInRoom,
               ECreateGameInvalidParam, ECreateGameInternalError)

DESCRIBED_ENUM(EJoinResult, EJoinDefault, EJoinSuccess, EJoinWrongVersion, EJoinDontRecvUdpInfo,
               EJoinFirewall, EJoinAlreadyInRoom, EJoinNoRoom, EJoinInternalError)

DESCRIBED_ENUM(EQuickJoinResult, EQuickJoinDefault, EQuickJoinSuccess, EQuickJoinWrongVersion,
               EQuickJoinDontRecvUdpInfo, EQuickJoinFirewall, EQuickJoinAlreadyInRoom,
               EQuickJoinNoRoom, EQuickJoinInternalError)

DESCRIBED_ENUM(ETimeAttackModeFinishType, ETimeAttackModeFinishType_GoalIn,
               ETimeAttackModeFinishType_Retire, ETimeAttackModeFinishType_Exit)

inline constexpr uint8_t UdpVersion = 101;
// Sent as the lap time of a car that hasn't finished.
inline constexpr uint64_t NoLapTime = 4294967295;
}    // namespace game::YxNetwork
