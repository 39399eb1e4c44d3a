// The players' accounts and sessions.
#pragma once

#include "game/protocol/web/SignInRecords.h"
#include "server/store/Store.h"

namespace server
{
struct Player
{
    Uuid uuid = 0;
    std::string nickName;    // safe to show to others
};

class Accounts
{
public:
    explicit Accounts(Store& store) : m_Store(store), m_Database(store.database) {}

    // The same token always gives the same account.
    static Data2RootObjectOIDToken AccountOfToken(std::string_view token);

    // An unknown id gets a new account, with the welcome gifts.
    ValueAccount SignIn(const std::string& userId, std::string_view nickName);
    void SignOut(std::string_view sessionId);
    std::optional<Player> FindBySession(std::string_view sessionId) const;

    std::optional<Player> Find(int64_t uuid) const;
    // Stores and returns the highest tutorial group that the player has finished.
    int32_t FinishTutorial(Uuid uuid, int32_t group);

private:
    Uuid Create(const std::string& userIdDigest);
    std::string OpenSession(Uuid uuid);

    Store& m_Store;
    Database& m_Database;
};
}    // namespace server
