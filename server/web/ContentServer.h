// Serves the files of one folder to anybody, and nothing outside it.
#pragma once

#include "server/net/Http.h"

#include <filesystem>

namespace server
{
class ContentServer
{
public:
    // If `folder` is an empty path, serves the packed content of this build.
    explicit ContentServer(const std::filesystem::path& folder);

    static bool IsContentRequest(const HttpRequest& request);
    HttpResponse Answer(const HttpRequest& request) const;

    // Identifies the current version of the packages; changes whenever they do.
    std::string Edition() const;

private:
    std::filesystem::path m_Folder;
};
}    // namespace server
