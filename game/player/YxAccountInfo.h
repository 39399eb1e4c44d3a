// The signed-in account, as reported by the web server.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/DateTime.h"
#include "game/protocol/web/SignInRecords.h"

namespace game
{
// Holds what is known about the signed-in account and lets other code react when its level,
// experience or money changes. The row from the server fills the descriptive fields in one go, and
// these have getters but no setters of their own. The four numbers that change during play have a
// setter and a callback list each. A listener gets the previous value and reads the new one from
// the getter.
DESCRIBED_ENUM(MoneyType, Gold, Diamond)
ENUM_DESCRIPTIONS(MoneyType, {Gold, "Text_Gold"}, {Diamond, "Text_Diamond"})
DESCRIBED_ENUM(OSCategory, None, Android, IOS, PC, Web)
DESCRIBED_ENUM(DeviceType, PC, Phone, Table)
DESCRIBED_ENUM(AccountRights, Member, Admin, CMS)
DESCRIBED_ENUM(AccountType, Normal, VIP, VIP2, VIP3)
DESCRIBED_ENUM(AccountStatus, None, FrontWeb, NativeServer, Logout, Lobby, Room, Ingame)

// Returns the name that others see: the nickname or, if there is none, "Player_" and the account
// number.
std::string ShownNickname(const std::string& nickname, uint64_t uuid);

// Starts with the defaults below and can be filled again at any time, since each SetAccountInfo
// overwrites the fields from the new row. The achievements are the exception: they change only if
// the row has a readable list.
class YxAccountInfo
{
public:
    // Stores the account's row. Level, experience and money stay unchanged.
    void SetAccountInfo(const YxNetwork::Account& account);

    uint64_t AccountUID() const { return m_AccountUID; }
    // Keep this secret: whoever knows the name can sign in as the player.
    const std::string& AccountName() const { return m_AccountName; }
    // Empty until a row with a nickname arrives. For a row whose nickname is empty it is the
    // generated name from ShownNickname.
    const std::string& Nickname() const { return m_Nickname; }
    OSCategory Platform() const { return m_Platform; }
    DeviceType Device() const { return m_DeviceType; }
    const std::string& DeviceID() const { return m_DeviceID; }
    const std::string& AccountCountry() const { return m_AccountCountry; }
    const std::string& ConnectionIP() const { return m_ConnectionIP; }
    // The return type needs its `game::`, because inside the class the plain name means this
    // getter. The same goes for the next two.
    game::AccountRights AccountRights() const { return m_AccountRights; }
    game::AccountType AccountType() const { return m_AccountType; }
    game::AccountStatus AccountStatus() const { return m_AccountStatus; }
    int32_t TutorialStatus() const { return m_TutorialStatus; }
    const std::vector<int32_t>& CompletedAchievements() const { return m_CompletedAchievements; }
    const std::string& AdIdentifier() const { return m_AdIdentifier; }
    DateTime RegistrationTime() const { return m_RegistrationTime; }
    DateTime LastLoginTime() const { return m_LastLoginTime; }

    int32_t Level() const { return m_Level; }
    int32_t Exp() const { return m_Exp; }
    int32_t Gold() const { return m_Gold; }
    int32_t Diamond() const { return m_Diamond; }
    static int32_t GetUserMoneyByType(MoneyType type);    // of the signed-in account

    // Setting the value that is already stored calls no listeners. This is true of all four single
    // setters.
    void SetLevel(int32_t level);
    void SetExp(int32_t exp);
    void SetGold(int32_t gold);
    void SetDiamond(int32_t diamond);
    // Sets the level first, then the experience, each with its own callback. No callback covers
    // both.
    void SetAccountLevelInfo(int32_t level, int32_t exp);
    void SetUserMoneyInfo(int32_t gold, int32_t diamond);

    // Called after a change, with the previous value.
    engine::CallbackList<int32_t> OnSetLevel;
    engine::CallbackList<int32_t> OnSetExp;
    engine::CallbackList<int32_t> OnSetGold;
    engine::CallbackList<int32_t> OnSetDiamond;

private:
    uint64_t m_AccountUID = 0;
    std::string m_AccountName;
    std::string m_Nickname;
    OSCategory m_Platform = OSCategory::None;
    // DeviceType has no None, so PC here can also mean that no row has arrived yet. Member and
    // Normal below are defaults in the same way.
    DeviceType m_DeviceType = DeviceType::PC;
    std::string m_DeviceID;
    std::string m_AccountCountry;
    std::string m_ConnectionIP;
    game::AccountRights m_AccountRights = game::AccountRights::Member;
    game::AccountType m_AccountType = game::AccountType::Normal;
    game::AccountStatus m_AccountStatus = game::AccountStatus::None;
    int32_t m_TutorialStatus = 0;
    // Replaced as a whole, never merged with the earlier list.
    std::vector<int32_t> m_CompletedAchievements;
    std::string m_AdIdentifier;
    DateTime m_RegistrationTime = EarliestDate;
    DateTime m_LastLoginTime = EarliestDate;
    int32_t m_Level = 0;
    int32_t m_Exp = 0;
    int32_t m_Gold = 0;
    int32_t m_Diamond = 0;
};
}    // namespace game
