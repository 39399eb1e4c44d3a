// Identifies the player to the servers. A user id is an account's only secret, and a guest's
// nickname is the same string, so neither is logged or shown. Screens show the nickname from
// YxUserInfo instead.
#pragma once

#include <string>

namespace game
{
struct Credentials
{
    std::string m_userID;
    std::string m_nickName;
    std::string m_Password;
    std::string m_sessiond_id;    // web server session
};
}    // namespace game
