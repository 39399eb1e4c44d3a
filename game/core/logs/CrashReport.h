// Reports exceptions to the developers. Nothing is sent unless an address is configured.
#pragma once

#include <functional>
#include <string>

namespace game
{
struct CrashReport
{
    // Set by the content server's configuration.
    static inline std::string CrashURL;
    static inline std::string CrashURLQA;
    // Set by the asset manager when it uses any server but the live one. Reports then go to
    // CrashURLQA.
    static inline bool UsesDevelopmentServer = false;

    // Set by the web client. Responses are ignored.
    static inline std::function<void(const std::string& address, const std::string& body)> Post;

    static void Upload(const std::string& exception, const std::string& stackTrace);
};
}    // namespace game
