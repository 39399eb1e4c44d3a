// The result of a web request: its outcome, and the decrypted and parsed body. The log quotes
// replies with an error status, but no other unreadable ones, since they may contain a secret.
#pragma once

#include "engine/reflect/Describe.h"
#include "engine/web/Http.h"

namespace game::YxNetwork
{
struct ReplyOptions
{
    bool isEncrypted = true;
    // Also reads replies with an error status, which may hold a refusal.
    bool readsAnyStatus = false;
};

class YxNetResponse
{
public:
    enum class Outcome
    {
        Read,
        Empty,
        Unreadable,    // invalid Base64, wrong encryption, or not a JSON object
        ErrorStatus,
        Error,
        Aborted,
        TimedOut
    };

    YxNetResponse(const engine::HttpResponse& response, ReplyOptions options, std::string_view key);

    bool Is(Outcome outcome) const { return m_Outcome == outcome; }
    // True if the HTTP status was a success, or if the reply was read despite an error status.
    bool IsSuccess() const { return m_Outcome <= Outcome::Unreadable; }
    bool IsDisconnect() const { return Is(Outcome::Error) || Is(Outcome::TimedOut); }
    // True if the server doesn't know this session or this game.
    bool IsSessionRejected() const;
    // True if the reply is unreadable, has a member of the wrong type, or has a 4xx status other
    // than 408 and 429. The server may then belong to another game.
    bool IsFromUnknownServer() const;
    bool HasBody() const { return m_HasBody; }
    const std::string& Text() const { return m_Text; }    // decrypted

    // The ERROR_CODE if the server refused the request, else 0. Check it before you read `data`,
    // which can have any type in a refusal.
    int32_t RefusalCode() const;

    // Null unless the reply was read and all members have the right types. Logs
    // `missingRootMessage` if the reply is empty.
    template <class Root>
    std::optional<Root> Response(std::string_view missingRootMessage = {}) const
    {
        Root root;
        return ReadInto(&root, Root::StaticClass(), missingRootMessage)
                   ? std::optional(std::move(root))
                   : std::nullopt;
    }

    // Returns the `data` member of Response(). Logs `noDataMessage` if it is missing.
    template <class Root>
    decltype(Root::data) Data(std::string_view missingRootMessage = {},
                              std::string_view noDataMessage = "mappingList.data null ") const
    {
        std::optional<Root> root = Response<Root>(missingRootMessage);
        if (root && !root->data)
            ReportProblem(noDataMessage);
        return root ? std::move(root->data) : std::nullopt;
    }

private:
    static Outcome OutcomeOf(const engine::HttpResponse& response);
    Outcome Parse(const std::string& body, bool isEncrypted, std::string_view key);
    bool ReadInto(void* root, const engine::ClassInfo& kind,
                  std::string_view missingRootMessage) const;
    void ReportProblem(std::string_view line) const;

    std::string m_Path;
    int m_Status;
    bool m_HasBody;
    Outcome m_Outcome;
    mutable bool m_HasMistypedMember = false;    // set by ReadInto if a member has the wrong type
    std::string m_Text;
    engine::Json m_Json;
};
}    // namespace game::YxNetwork
