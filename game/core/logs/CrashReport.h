// Tells the makers of an exception. Nothing leaves the device until somebody names an address.
#pragma once

#include <functional>
#include <string>

namespace game
{
struct CrashReport
{
    // The content server's configuration names both.
    static inline std::string CrashURL;
    static inline std::string CrashURLQA;
    // Set by the asset manager while it uses any but the live server: then the second one counts.
    static inline bool UsesDevelopmentServer = false;

    // The web client puts itself in here. Nobody waits for the reply.
    static inline std::function<void(const std::string& address, const std::string& body)> Post;

    static void Upload(const std::string& exception, const std::string& stackTrace);
};
}    // namespace game
