/*
 * Turns a finished HTTP request into an outcome, a decrypted text and a JSON object. The
 * constructor first judges the transport and status, then decrypts and parses the body if there is
 * reason to read it. Typed access comes later through ReadInto, which fills a described class and
 * then checks that no value was misread. A mistyped member is remembered, so IsFromUnknownServer
 * can depend on an earlier call of Response() or Data().
 */
#include "game/net/web/YxNetResponse.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/protocol/ParseQuietly.h"
#include "game/protocol/web/Encrypt.h"
#include "game/protocol/web/WebNumbers.h"

namespace game::YxNetwork
{
namespace
{
constexpr size_t MaxLoggedCharacters = 200;

// Cuts at the first line break, then to MaxLoggedCharacters: "Not Found\r\nabc" gives "Not Found".
// Without a line break, the whole text counts as the first line.
std::string FirstLineOf(std::string_view text)
{
    return std::string(
        engine::Substring(text.substr(0, text.find_first_of("\r\n")), 0, MaxLoggedCharacters));
}

// Records that there was a problem but drops its description, so ReadInto can log one line without
// details of the reply.
class QuietReader : public engine::FieldReader
{
public:
    void ReportProblem(const std::string&) override { hasProblem = true; }
    bool hasProblem = false;
};

// Returns false if the JSON reader has misread a value. The reader accepts numbers and flags sent
// as text, and vice versa, so it would read "gold": "lots" as 0. `parsed` is what the reader made
// of `received`.
bool IsReadCorrectly(const engine::Json& received, const engine::Json& parsed)
{
    // A member that wasn't sent, or was sent as null, is fine; it keeps its default value.
    if (received.IsAbsent() || received.IsNull())
        return true;
    // Walks the members of `parsed`, so extra members sent by the server are ignored.
    if (parsed.IsObject())
        return std::ranges::all_of(
            parsed.Members(), [&](const auto& member)
            { return IsReadCorrectly(received[member.first], member.second); });
    if (parsed.IsList())
    {
        for (size_t i = 0; i < parsed.Size(); ++i)
            if (!IsReadCorrectly(received.At(i), parsed.At(i)))
                return false;
        return true;
    }
    // `parsed` is a single value here, so an object or list can't have been read correctly.
    if (received.IsObject() || received.IsList())
        return false;
    if (!received.IsText() || parsed.IsText())
        return true;
    // Text was read as a number or flag. "12" passes, and so does empty text, but "lots" fails.
    const std::string text = received.Text();
    return text.empty() || engine::ParseDouble(text) || engine::ParseFlag(text).has_value();
}
}    // namespace

YxNetResponse::YxNetResponse(const engine::HttpResponse& response, ReplyOptions options,
                             std::string_view key)
    : m_Path(response.path),
      m_Status(response.status),
      m_HasBody(!response.body.empty()),
      m_Outcome(OutcomeOf(response))
{
    // Read is only provisional until the body has been parsed. A reply with an error status
    // becomes Read if its body is readable; otherwise it stays ErrorStatus, not Empty or
    // Unreadable.
    if (Is(Outcome::Read))
        m_Outcome = Parse(response.body, options.isEncrypted, key);
    else if (Is(Outcome::ErrorStatus) && options.readsAnyStatus &&
             Parse(response.body, options.isEncrypted, key) == Outcome::Read)
        m_Outcome = Outcome::Read;

    if (Is(Outcome::Unreadable))
        engine::LogError(m_Path + ": the reply can't be read and is ignored");
}

YxNetResponse::Outcome YxNetResponse::OutcomeOf(const engine::HttpResponse& response)
{
    using State = engine::HttpResponse::State;
    switch (response.state)
    {
    case State::Finished:
        if (response.IsSuccess())
            return Outcome::Read;
        engine::Warn(engine::Format("Request finished Successfully, but the server sent an error. "
                                    "Status Code: {0}-{1} Message: {2}",
                                    response.status, FirstLineOf(response.statusText),
                                    FirstLineOf(response.body)));
        return Outcome::ErrorStatus;
    case State::Aborted:
        engine::Warn("Request Aborted!");
        return Outcome::Aborted;
    case State::ConnectionTimedOut:
        engine::LogError("Connection Timed Out!");
        return Outcome::TimedOut;
    case State::TimedOut:
        engine::LogError("Processing the request Timed Out!");
        return Outcome::TimedOut;
    case State::Error:
        break;
    }
    // Also reached by a state that the switch doesn't list.
    engine::LogError("Request Finished with Error! " +
                     (response.error.empty() ? "No Exception" : response.error));
    return Outcome::Error;
}

YxNetResponse::Outcome YxNetResponse::Parse(const std::string& body, bool isEncrypted,
                                            std::string_view key)
{
    // An empty body isn't decoded, so that it counts as Empty and not as Unreadable.
    const std::optional<std::string> text =
        isEncrypted && !body.empty() ? Encrypt::Decode(body, key) : body;
    if (!text)
        return Outcome::Unreadable;
    m_Text = *text;
    // Must come before the check for empty text: a body of nothing but zero characters is Empty
    // too.
    std::erase(m_Text, '\0');
    if (m_Text.empty())
        return Outcome::Empty;
    m_Json = ParseQuietly(m_Text);
    return m_Json.IsObject() ? Outcome::Read : Outcome::Unreadable;
}

// Also checks the HTTP status, because refusals by a server of another game can't be decrypted.
bool YxNetResponse::IsSessionRejected() const
{
    constexpr int Unauthorized = 401;
    return m_Status == Unauthorized || RefusalCode() == int32_t(ERROR_CODE::Auth_1);
}

bool YxNetResponse::IsFromUnknownServer() const
{
    constexpr int Timeout = 408, TooManyRequests = 429;    // a retry may succeed
    // 404 / 100 is 4, so 404 refuses the request, while 408, 429 and 503 don't.
    const bool refusesTheRequest =
        m_Status / 100 == 4 && m_Status != Timeout && m_Status != TooManyRequests;
    return Is(Outcome::Unreadable) || m_HasMistypedMember || refusesTheRequest;
}

int32_t YxNetResponse::RefusalCode() const
{
    const int64_t code = Is(Outcome::Read) ? m_Json["code"]["logic"].LenientWholeNumber() : 0;
    // Clamps instead of wrapping: 3000000000 becomes 2147483647, so a large code can't turn into
    // 0, which means no refusal.
    return int32_t(std::clamp<int64_t>(code, INT32_MIN, INT32_MAX));
}

// May leave `root` partly filled when it returns false; Response() then discards it.
bool YxNetResponse::ReadInto(void* root, const engine::ClassInfo& kind,
                             std::string_view missingRootMessage) const
{
    if (Is(Outcome::Empty))
        ReportProblem(missingRootMessage);
    if (!Is(Outcome::Read))
        return false;

    QuietReader reader;
    engine::ReadMembers(m_Json, kind, root, reader);
    if (!reader.hasProblem)
    {
        // Writes the filled object back as JSON and compares it with what was received, which
        // reveals values that the reader converted without reporting a problem.
        engine::JsonWriter parsed;
        engine::WriteMembers(parsed, kind, root);
        if (IsReadCorrectly(m_Json,
                            engine::Json::Parse(parsed.Text(), m_Path).value_or(engine::Json())))
            return true;
    }
    engine::LogError(m_Path + ": a member of the reply has the wrong type, the reply is ignored");
    m_HasMistypedMember = true;
    return false;
}

void YxNetResponse::ReportProblem(std::string_view line) const
{
    engine::LogError(line.empty() ? m_Path + ": the reply is empty" : std::string(line));
}
}    // namespace game::YxNetwork
