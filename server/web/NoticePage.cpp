/*
 * Chooses one of three HTML files by the request's language and reads it from disk for each
 * request.
 */
#include "server/web/NoticePage.h"

#include "engine/content/Content.h"
#include "engine/storage/Files.h"

namespace server
{
HttpResponse AnswerWithNoticePage(const HttpRequest& request)
{
    if (request.method != "GET")
        return {HttpStatus::MethodNotAllowed};
    std::string name = "notice.html";    // the English page
    // Only the start of the header counts: "ko-KR,en" selects notice_ko.html, but "en,ko" keeps
    // the English page.
    for (const std::string language : {"ko", "zh"})
        if (request.Header("accept-language").starts_with(language))
            name = "notice_" + language + ".html";
    std::optional<std::string> page = engine::ReadFile(engine::Content::Folder() / "Server" / name);
    if (!page)
        return {HttpStatus::NotFound};
    return {HttpStatus::Ok, std::move(*page), "text/html; charset=utf-8"};
}
}    // namespace server
