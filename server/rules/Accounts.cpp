/*
 * Signs players in and out and finds their accounts. The user id and the session id are secrets
 * that act as keys: the statements here store only their digests, so each lookup computes the
 * digest again. SignIn finds or creates the account, refreshes the shown name and opens a session,
 * whose id FindBySession later turns back into a player.
 */
#include "server/rules/Accounts.h"

#include "engine/base/Text.h"
#include "game/protocol/SharedRules.h"
#include "server/Limits.h"
#include "server/rules/Chests.h"
#include "server/rules/Leagues.h"
#include "server/rules/Secrets.h"

namespace server
{
namespace
{
constexpr size_t MaxNickNameLength = 24;

// Covers 0 to 0x1F, the delete character and 0x80 to 0x9F. The space and the no-break space, 0xA0,
// stay.
bool IsControl(char32_t character)
{
    return character < ' ' || (character >= 0x7F && character < 0xA0);
}

// Guests send their user id as their nickname, which would expose their account in rankings. They
// get a name instead that is short enough for the race's position list.
std::string ShownName(std::string_view nickName, const std::string& userId, Uuid uuid)
{
    std::u32string characters = engine::ToCharacters(nickName);
    std::erase_if(characters, IsControl);    // a terminal that shows the name would interpret them
    std::string name = engine::FromCharacters(characters);
    // Trimmed before it is cut, so leading spaces don't use up the length.
    name = engine::Substring(engine::Trim(name), 0, MaxNickNameLength);
    // Looks at the name as it was sent: a longer user id that was cut to 24 characters would no
    // longer be found.
    const bool revealsSecret =
        nickName.find(userId) != nickName.npos || game::LooksLikeSecretId(nickName);
    return revealsSecret || name.empty() ? "Ace_" + std::to_string(uuid) : name;
}
}    // namespace

Data2RootObjectOIDToken Accounts::AccountOfToken(std::string_view token)
{
    const std::string digest = DigestOf(token);
    Data2RootObjectOIDToken account;
    account.userid = digest.substr(0, 32);
    // Uses the digest characters that follow those of the id, so the nickname reveals no part of
    // the id.
    account.nickname = "Racer_" + engine::ToUpper(digest.substr(32, 4));
    return account;
}

ValueAccount Accounts::SignIn(const std::string& userId, std::string_view nickName)
{
    Require(game::LooksLikeSecretId(userId), Refusal::NotSignedIn);
    const std::string digest = DigestOf(userId);
    const auto known =
        m_Database.Value<Uuid>("SELECT uuid FROM accounts WHERE user_id_digest = ?", digest);
    const Uuid uuid = known ? *known : Create(digest);
    Leagues(m_Store).CloseLastRace(uuid);

    Account account;
    account.uuid = uint64_t(uuid);
    account.user_id = userId;
    account.nick_name = ShownName(nickName, userId, uuid);
    // The row was found or created just above, so there is a result for value() to return.
    const auto [tutorial, registered] =
        m_Database
            .Row<int32_t, int64_t>(
                "UPDATE accounts SET nick_name = ? WHERE uuid = ? RETURNING tutorial, registered",
                *account.nick_name, uuid)
            .value();
    const std::string now = ToDateText(m_Store.NowInSeconds());
    account.is_tutorial = tutorial;
    account.register_time = ToDateText(registered);
    account.last_login_time = now;

    return {.session_id = OpenSession(uuid),
            .session_status = 1,
            .session_register_time = now,
            .sessionData = SessionData{now, account, Garage(m_Store, uuid).Balance()}};
}

Uuid Accounts::Create(const std::string& userIdDigest)
{
    const Uuid uuid =
        Uuid(m_Database.Insert("INSERT INTO accounts (user_id_digest, registered) VALUES (?, ?)",
                               userIdDigest, m_Store.NowInSeconds()));
    Garage(m_Store, uuid).ReceiveGifts();
    // The slots of a new account are all empty, so the chest finds one and the result can be
    // ignored.
    Chests(m_Store, uuid).PutInFreeSlot(League::Speed, m_Store.tables.gifts.chest);
    Leagues(m_Store).CreateRatings(uuid);
    return uuid;
}

std::string Accounts::OpenSession(Uuid uuid)
{
    const std::string sessionId = NewSecret();
    m_Database.Run("INSERT INTO sessions (digest, uuid) VALUES (?, ?)", DigestOf(sessionId), uuid);
    // In SQLite, LIMIT -1 means no limit, so this deletes all but the newest sessions. With a
    // maximum of 3 and the ids 2, 5, 6 and 9, it deletes 2. The insertion comes first, so that the
    // new session is counted.
    m_Database.Run("DELETE FROM sessions WHERE id IN "
                   "(SELECT id FROM sessions WHERE uuid = ? ORDER BY id DESC LIMIT -1 OFFSET ?)",
                   uuid, Limits::MaxSessionsPerAccount);
    return sessionId;
}

void Accounts::SignOut(std::string_view sessionId)
{
    m_Database.Run("DELETE FROM sessions WHERE digest = ?", DigestOf(sessionId));
}

std::optional<Player> Accounts::FindBySession(std::string_view sessionId) const
{
    const auto uuid =
        m_Database.Value<Uuid>("SELECT uuid FROM sessions WHERE digest = ?", DigestOf(sessionId));
    return uuid ? Find(*uuid) : std::nullopt;
}

std::optional<Player> Accounts::Find(int64_t uuid) const
{
    const auto name =
        m_Database.Value<std::string>("SELECT nick_name FROM accounts WHERE uuid = ?", uuid);
    return name ? std::optional(Player{Uuid(uuid), *name}) : std::nullopt;
}

int32_t Accounts::FinishTutorial(Uuid uuid, int32_t group)
{
    // Repeating an early group doesn't lower the value: if 3 is stored, 2 leaves it at 3. Throws
    // if the account doesn't exist.
    return m_Database
        .Value<int32_t>(
            "UPDATE accounts SET tutorial = MAX(tutorial, ?) WHERE uuid = ? RETURNING tutorial",
            group, uuid)
        .value();
}
}    // namespace server
