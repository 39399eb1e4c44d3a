#include "server/web/ContentServer.h"

#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "game/protocol/Packed.h"

namespace server
{
ContentServer::ContentServer(const std::filesystem::path& folder)
    : m_Folder(folder.empty() ? game::Packed::OfThisBuild().Served() : folder)
{
}

bool ContentServer::IsAsked(const HttpRequest& request)
{
    return request.path.starts_with(game::Packed::Route);
}

// No file has a name that needs escapes, so none is decoded.
HttpResponse ContentServer::Answer(const HttpRequest& request) const
{
    if (request.method != "GET")
        return {HttpStatus::MethodNotAllowed};
    const std::string name = request.path.substr(std::string_view(game::Packed::Route).size());
    std::error_code missing;
    const std::filesystem::path file = std::filesystem::canonical(m_Folder, missing) / name;
    const bool isPlainlyInside =
        !missing && engine::StaysInside(name) && std::filesystem::canonical(file, missing) == file;
    std::optional<std::string> bytes = isPlainlyInside ? engine::ReadFile(file) : std::nullopt;
    if (!bytes)
        return {HttpStatus::NotFound};
    return {HttpStatus::Ok, std::move(*bytes), "application/octet-stream"};
}
}    // namespace server
