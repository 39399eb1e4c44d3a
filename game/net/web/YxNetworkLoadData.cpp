/*
 * Holds what all requests of the web client share: sending, retrying, reporting failures and
 * cancelling. Post wraps each handler so that a rejected session is dealt with first and a stale
 * garage is reloaded once the server answers. Callbacks remember m_CancelCount from when they were
 * made, and CancelPendingRequests outdates them all by increasing it. Initialize must run before
 * any request, as it sets the login, the callbacks and the transport.
 */
#include "game/net/web/YxNetworkLoadData.h"

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "game/core/logs/CrashReport.h"
#include "game/core/logs/YxLog.h"
#include "game/net/login/YxLogin.h"
#include "game/player/YxShareData.h"

namespace game::YxNetwork
{
DESCRIBE(YxNetworkLoadData, GetOIDRequestToken, CallPopup, PollServer)

void YxNetworkLoadData::Initialize(YxLogin& login, std::shared_ptr<WebCallbacks> callbacks)
{
    m_Login = login;
    m_Callbacks = std::move(callbacks);
    YxShareData::ClearTables();
    m_Transport.Initialize(login);
    // Captures a plain `this`, so OnDestroy must clear the hook before the object is gone.
    CrashReport::Post = [this](const std::string& address, const std::string& body)
    { m_Transport.PostAndForget(address, body); };
}

void YxNetworkLoadData::OnDestroy()
{
    CrashReport::Post = nullptr;
}

bool YxNetworkLoadData::CheckNetworkReachability()
{
    switch (engine::ThisDevice().reachability)
    {
    case engine::Reachability::Carrier:
    case engine::Reachability::LocalNetwork:
        return true;
    case engine::Reachability::None:
        YxLog::Nor("network NotReachable");
        return false;
    }
    // Reached only by a value outside the enumerators, which counts as not reachable.
    YxLog::Nor("network statte unknown ");
    return false;
}

std::string YxNetworkLoadData::GetErrorTextKey(int32_t code)
{
    YxLog::Nor("GetErrorTextKey() Code: ", code);
    const std::string name = engine::EnumName(ERROR_CODE(code));
    // A code without an enumerator may yield no name or just its number, and both get the common
    // text. Auth_1 gives "Msg_Error_Auth_1".
    const bool isKnown = !name.empty() && !engine::ParseNumber<int32_t>(name);
    return isKnown ? "Msg_Error_" + name : "Msg_CommonError";
}

void YxNetworkLoadData::ShowDisconnectPopupWithCustomMessage(const std::string& textKey)
{
    // Checks only that the client still exists, so unlike SkipIfOutdated this popup still works
    // after CancelPendingRequests.
    m_Callbacks->ShowMessage(textKey,
                             [client = engine::Handle<YxNetworkLoadData>(this)]
                             {
                                 if (client)
                                     client->OnNetworkDisconnectListeners();
                             });
}

RequestBody YxNetworkLoadData::Body() const
{
    return RequestBody(m_Login->Settings().CipherKey());
}

void YxNetworkLoadData::Post(std::string_view path, std::string body, YxNetRequest::Handler handler,
                             ReplyOptions options)
{
    const auto handle = [this, handler = std::move(handler)](Response response)
    {
        if (response.IsSessionRejected())
            return OnSessionRejected();
        // Remembered before the handler runs, because the handler may change the flag. A garage
        // that only this handler marked as stale isn't reloaded until a later reply.
        const bool wasStale = m_IsGarageStale;
        handler(response);
        if (wasStale && m_IsGarageStale && response.Is(YxNetResponse::Outcome::Read))
            ReloadGarage();
    };
    m_Transport.Request(std::move(body), path, SkipIfOutdated(handle), options);
}

void YxNetworkLoadData::ReqAgain(std::function<void()> request, std::function<void()> giveUp)
{
    constexpr char Question[] = "Msg_CommonError_Retry";
    YxLog::Nor("ReqAgain ", ++m_iReqAgainCount);
    if (giveUp)
        m_Callbacks->ShowQuestion(Question, SkipIfOutdated(std::move(request)),
                                  SkipIfOutdated(std::move(giveUp)));
    else
        m_Callbacks->ShowMessage(Question, SkipIfOutdated(std::move(request)));
}

void YxNetworkLoadData::RetryStep(Response response, std::function<void()> step)
{
    response.IsFromUnknownServer() ? ShowForeignServerError() : ReqAgain(std::move(step));
}

// All further requests would fail as well, so replies to pending ones are ignored.
void YxNetworkLoadData::OnSessionRejected()
{
    // Must come before the popups below. Their callbacks then take the new count; taken earlier,
    // they would be outdated and do nothing.
    CancelPendingRequests();
    // A rejection without a session can't mean that one has expired, so the server doesn't know
    // this game.
    if (!m_Transport.HasSession())
        return ShowForeignServerError();
    m_Callbacks->ShowMessage(GetErrorTextKey(int32_t(ERROR_CODE::Auth_1)),
                             SkipIfOutdated([this] { m_Callbacks->Restart(); }));
}

void YxNetworkLoadData::ShowForeignServerError()
{
    m_Callbacks->ShowMessage("Msg_LoginError_OtherRelease",
                             SkipIfOutdated([this] { m_Callbacks->Exit(); }));
}

std::string YxNetworkLoadData::FailureTextKey(Response response)
{
    // A refusal code takes precedence, as it gives the player the most specific text.
    if (const int32_t code = response.RefusalCode(); code != 0)
        return GetErrorTextKey(code);
    return response.IsDisconnect() ? "Msg_CommonError_NoAnswer" : "Msg_CommonError";
}

void YxNetworkLoadData::ShowFailure(Response response)
{
    m_Callbacks->ShowError(FailureTextKey(response));
}

void YxNetworkLoadData::ShowFailureOrDisconnectPopup(Response response)
{
    if (response.IsDisconnect())
        ShowDisconnectPopup();
    else
        ShowFailure(response);
}

void YxNetworkLoadData::CancelPendingRequests()
{
    // Sent requests aren't aborted; their handlers just do nothing. If the count goes from 4 to 5,
    // callbacks made at 4 are skipped. The state below is reset too, since those handlers can no
    // longer update it.
    ++m_CancelCount;
    m_Reload = nullptr;
    m_IsGarageStale = false;
    m_PendingChangeCount = 0;
}
}    // namespace game::YxNetwork
