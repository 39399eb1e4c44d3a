// HTTP requests and responses, as request handlers see them.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>

namespace server
{
struct HttpRequest
{
    // `name` must be in lower case. Returns an empty string if the header is missing.
    std::string Header(const std::string& name) const
    {
        const auto found = headers.find(name);
        return found == headers.end() ? "" : found->second;
    }

    std::string method;
    std::string path;    // without the query
    std::map<std::string, std::string> headers;
    std::string body;
    std::string localAddress;    // host:port that received the request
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
    std::filesystem::path file = {};    // if set, sent instead of the body
};

using HttpHandler = std::function<HttpResponse(const HttpRequest&)>;
}    // namespace server
