/*
 * Maps URL paths below a fixed prefix to files in one folder, and puts the file's path in the
 * response instead of reading its content here. Edition fingerprints the packages from their names
 * and write times.
 */
#include "server/web/ContentServer.h"

#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "game/protocol/Packed.h"

namespace server
{
ContentServer::ContentServer(const std::filesystem::path& folder)
    : m_Folder(folder.empty() ? game::PackedFolders::OfThisBuild().Served() : folder)
{
}

bool ContentServer::IsContentRequest(const HttpRequest& request)
{
    return request.path.starts_with(game::PackedFolders::UrlPath);
}

// No file name needs URL escapes, so paths aren't decoded.
HttpResponse ContentServer::Answer(const HttpRequest& request) const
{
    if (request.method != "GET")
        return {HttpStatus::MethodNotAllowed};
    const std::string name =
        request.path.substr(std::string_view(game::PackedFolders::UrlPath).size());
    std::error_code missing;
    // The folder must be made canonical first. Otherwise a link in its own path would make the
    // comparison below fail for every file.
    const std::filesystem::path file = std::filesystem::canonical(m_Folder, missing) / name;
    // `missing` is tested first because the second canonical call overwrites it. A name that leads
    // through a symbolic link resolves to a different path and is refused.
    const bool isPlainlyInside = !missing && engine::IsSafeRelativePath(name) &&
                                 std::filesystem::canonical(file, missing) == file;
    if (!isPlainlyInside || !std::filesystem::is_regular_file(file, missing))
        return {HttpStatus::NotFound};
    return {.contentType = "application/octet-stream", .file = file};
}

std::string ContentServer::Edition() const
{
    std::string edition;
    for (const std::filesystem::path& file :
         engine::ListFiles(m_Folder / game::PackedFolders::PackagesFolder))
    {
        // If the time can't be read, the file still adds its name.
        std::error_code ignored;
        const auto written = std::filesystem::last_write_time(file, ignored).time_since_epoch();
        edition += engine::Format("{0} {1} ", file.filename().string(), written.count());
    }
    return edition;
}
}    // namespace server
