// Gives out the files of one folder, to anybody, and nothing beside them.
#pragma once

#include "server/net/Http.h"

#include <filesystem>

namespace server
{
class ContentServer
{
public:
    explicit ContentServer(
        const std::filesystem::path& folder);    // empty: what the build has packed

    static bool IsAsked(const HttpRequest& request);
    HttpResponse Answer(const HttpRequest& request) const;

    // Another text after each change of the packages that games fetch.
    std::string Edition() const;

private:
    std::filesystem::path m_Folder;
};
}    // namespace server
