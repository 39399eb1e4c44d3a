// A member of a room, with everything the game server sends about them. Never used by the game,
// which has YxRoomPlayer instead.
#pragma once

#include "game/wire/Table.h"
#include "game/wire/schema/Entering.h"

namespace game::YxNetwork
{
struct YxNetRoomUser
{
    // `User` and `Equipment` are the tables of any message about entering a room.
    template <class User, class Equipment>
    YxNetRoomUser(const User& user, const Equipment& equip)
        : IsHost(user.IsHost()),
          IndexAtRoom(user.IndexAtRoom()),
          CarIndex(equip.Car()),
          SpoilerIndex(equip.Spoiler()),
          TireIndex(equip.Tire()),
          PaintIndex(equip.Paint()),
          CharacterIndex(equip.Character()),
          PetIndex(equip.Pet()),
          UniqueNo(user.UniqueNo()),
          LoginTime(TextOf(user.LoginTime())),
          Uuid(user.Uuid()),
          PingValue(user.PingValue()),
          ClientUdpIp(TextOf(user.ClientUdpIp())),
          ClientUdpPort(user.ClientUdpPort())
    {
        if constexpr (std::is_same_v<User, TRVNetwork::Room::NotifyEnter::User>)
            NickName = "Player" + std::to_string(Uuid);
        else if constexpr (requires { user.NickName(); })
            NickName = TextOf(user.NickName());
        if constexpr (requires { user.State(); })
            State = user.State();
    }

    bool IsHost;
    uint8_t IndexAtRoom;    // starts at 1
    int32_t CarIndex;
    int32_t SpoilerIndex;
    int32_t TireIndex;
    int32_t PaintIndex;
    int32_t CharacterIndex;
    int32_t PetIndex;
    uint64_t UniqueNo;
    std::string LoginTime;
    uint64_t Uuid;
    uint64_t PingValue;
    std::string ClientUdpIp;
    int32_t ClientUdpPort;
    std::string NickName;
    uint8_t State = 0;
};
}    // namespace game::YxNetwork
