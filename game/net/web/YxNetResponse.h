// What came of a web request: its outcome sorted, its body deciphered and parsed. Whatever is wrong
// with it is told in one line, which never quotes a reply: that may hold a secret.
#pragma once

#include "engine/reflect/Describe.h"
#include "engine/web/Http.h"

namespace game::YxNetwork
{
struct ReplyForm
{
    bool isCiphered = true;
    bool readsAnyStatus = false;    // a refusal may come with an error status
};

class YxNetResponse
{
public:
    enum class Outcome
    {
        Read,
        Empty,         // the text says nothing
        Unreadable,    // no Base64, wrongly ciphered, or no JSON object
        ErrorStatus,
        Error,
        Aborted,
        TimedOut
    };

    YxNetResponse(const engine::HttpResponse& response, ReplyForm form, std::string_view key);

    bool Is(Outcome outcome) const { return m_Outcome == outcome; }
    bool IsSuccess() const { return m_Outcome <= Outcome::Unreadable; }    // by its status
    bool IsDisconnect() const { return Is(Outcome::Error) || Is(Outcome::TimedOut); }
    // The server knows no such session, or no such game.
    bool IsTurnedAway() const;
    // It has answered, but not as one of this game's would.
    bool IsForeign() const;
    bool HasBody() const { return m_HasBody; }
    const std::string& Text() const { return m_Text; }    // deciphered

    // The ERROR_CODE of a refusal, whose data may be anything; 0 for all else.
    int32_t RefusalCode() const;

    // None unless it was read and all its members are of their types. An empty text logs `noRoot`.
    template <class Root> std::optional<Root> Response(std::string_view noRoot = {}) const
    {
        Root root;
        return ReadInto(&root, Root::StaticClass(), noRoot) ? std::optional(std::move(root))
                                                            : std::nullopt;
    }

    // The same for the reply's own record; a reply without one logs `noData`.
    template <class Root>
    decltype(Root::data) Data(std::string_view noRoot = {},
                              std::string_view noData = "mappingList.data null ") const
    {
        std::optional<Root> root = Response<Root>(noRoot);
        if (root && !root->data)
            Complain(noData);
        return root ? std::move(root->data) : std::nullopt;
    }

private:
    static Outcome Sort(const engine::HttpResponse& response);
    Outcome Parse(const std::string& body, bool isCiphered, std::string_view key);
    bool ReadInto(void* root, const engine::ClassInfo& kind, std::string_view noRoot) const;
    void Complain(std::string_view line) const;

    std::string m_Path;
    int m_Status;
    bool m_HasBody;
    Outcome m_Outcome;
    mutable bool m_HasForeignMember = false;    // as far as it was read into records
    std::string m_Text;
    engine::Json m_Json;
};
}    // namespace game::YxNetwork
