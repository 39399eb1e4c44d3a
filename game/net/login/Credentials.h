// What proves to the servers who the player is: for the sign-in and for requests alone. A user id
// is an account's only secret, and a guest's nickname is that id, so neither is logged or shown.
// Screens show the name of YxUserInfo's account.
#pragma once

#include <string>

namespace game
{
struct Credentials
{
    std::string m_userID;
    std::string m_nickName;
    std::string m_Password;
    std::string m_sessiond_id;    // of the web server
};
}    // namespace game
