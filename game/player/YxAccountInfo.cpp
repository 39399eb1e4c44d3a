/*
 * Fills the account from the server's row and reports changes of level, experience and money. The
 * two paths are separate: SetAccountInfo overwrites fields without telling anyone, while the four
 * value setters go through SetAndNotify.
 */
#include "game/player/YxAccountInfo.h"

#include "game/player/IdList.h"
#include "game/player/YxUserInfo.h"

namespace game
{
// Stores the value before calling the listeners, so a listener that reads the getter sees the new
// value and gets the old one as its argument. When gold goes from 100 to 150, listeners get 100
// while Gold() returns 150. Setting 150 again calls nobody.
static void SetAndNotify(int32_t& current, int32_t value,
                         const engine::CallbackList<int32_t>& listeners)
{
    if (const int32_t before = std::exchange(current, value); before != value)
        listeners(before);
}

std::string ShownNickname(const std::string& nickname, uint64_t uuid)
{
    return nickname.empty() ? "Player_" + std::to_string(uuid) : nickname;
}

void YxAccountInfo::SetAccountInfo(const YxNetwork::Account& account)
{
    m_AccountUID = account.uuid;
    m_AccountName = account.user_id;
    // A missing nickname is stored as "", but one that is present and empty becomes a generated
    // name, such as "Player_42" for account 42.
    m_Nickname = account.nick_name ? ShownNickname(*account.nick_name, account.uuid) : "";
    m_Platform = OSCategory(account.platform);
    m_DeviceType = DeviceType(account.device_type);
    m_DeviceID = account.device_id;
    m_AccountCountry = account.country;
    m_ConnectionIP = account.client_ip;
    m_AccountRights = game::AccountRights(account.grade);
    m_AccountType = game::AccountType(account.player_type);
    m_AccountStatus = game::AccountStatus(account.status);
    m_TutorialStatus = account.is_tutorial;
    m_AdIdentifier = account.ad_identifier.Text();
    m_RegistrationTime = ParseDateTime(account.register_time);
    m_LastLoginTime = ParseDateTime(account.last_login_time);

    // If the field is absent, null or unreadable, the achievements from an earlier row stay.
    if (!account.list_order.IsAbsent() && !account.list_order.IsNull())
    {
        if (std::optional<std::vector<int32_t>> ids = ParseIdList(account.list_order.LenientText()))
            m_CompletedAchievements = std::move(*ids);
        else
            engine::Warn("the account's list_order isn't a list of numbers and is ignored");
    }
}

int32_t YxAccountInfo::GetUserMoneyByType(MoneyType type)
{
    // Static, so it reads the account in YxUserInfo, not the object it may be called on.
    const YxAccountInfo& account = YxUserInfo::Get().Account();
    return type == MoneyType::Diamond ? account.Diamond() : account.Gold();
}

void YxAccountInfo::SetLevel(int32_t level)
{
    SetAndNotify(m_Level, level, OnSetLevel);
}

void YxAccountInfo::SetExp(int32_t exp)
{
    SetAndNotify(m_Exp, exp, OnSetExp);
}

void YxAccountInfo::SetGold(int32_t gold)
{
    SetAndNotify(m_Gold, gold, OnSetGold);
}

void YxAccountInfo::SetDiamond(int32_t diamond)
{
    SetAndNotify(m_Diamond, diamond, OnSetDiamond);
}

void YxAccountInfo::SetAccountLevelInfo(int32_t level, int32_t exp)
{
    // Listeners of OnSetLevel run before the experience is stored, so Exp() still returns the old
    // value to them.
    SetLevel(level);
    SetExp(exp);
}

void YxAccountInfo::SetUserMoneyInfo(int32_t gold, int32_t diamond)
{
    // The same holds here: during OnSetGold, Diamond() is still the old amount.
    SetGold(gold);
    SetDiamond(diamond);
}
}    // namespace game
