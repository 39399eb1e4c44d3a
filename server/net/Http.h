// A request and its response, as those see them who answer.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>

namespace server
{
struct HttpRequest
{
    // The name in lower case. Empty if there is no such header.
    std::string Header(const std::string& name) const
    {
        const auto found = headers.find(name);
        return found == headers.end() ? "" : found->second;
    }

    std::string method;
    std::string path;    // without the query
    std::map<std::string, std::string> headers;
    std::string body;
    std::string localAddress;    // host:port of the socket that it came in by
};

enum class HttpStatus
{
    Ok = 200,
    BadRequest = 400,
    Unauthorized = 401,
    NotFound = 404,
    MethodNotAllowed = 405,
    PayloadTooLarge = 413,
    InternalServerError = 500
};

struct HttpResponse
{
    HttpStatus status = HttpStatus::Ok;
    std::string body = {};
    std::string contentType = "text/plain";
    std::filesystem::path file = {};    // that is sent in place of the body, if it isn't empty
};

using HttpHandler = std::function<HttpResponse(const HttpRequest&)>;
}    // namespace server
