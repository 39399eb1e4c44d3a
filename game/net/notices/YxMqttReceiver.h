// Fetches the operators' notices from an MQTT broker, for the banner. Notices are published under
// "notice_all" as UTF-8: time, text and recipients, separated by backslashes.
#pragma once

#include "game/net/socket/Postbox.h"
#include "game/net/socket/SocketThread.h"
#include "game/ui/UIServices.h"

namespace game
{
class YxMqttReceiver : public NoticeReceiver
{
public:
    // Returns at once, and ends any earlier subscription. If the broker can't be reached or
    // disconnects, the receiver logs it once and doesn't retry. An empty address means no broker.
    void Init(const std::string& brokerIP, uint16_t port);
    bool IsSubscribed() const { return m_IsSubscribed; }

    // Handles a received message. Called on the receiver's thread.
    void client_MqttMsgPublishReceived(std::string_view payload);
    std::string GetMessage() override;

private:
    void LogNoBroker(const std::string& why);

    // Runs on the receiver's thread, and returns the reason why it ended.
    std::string Listen(const std::string& brokerIP, uint16_t port,
                       const YxNetwork::SocketThread& thread);

    YxNetwork::Postbox<std::string> m_msgQueue;
    std::atomic<bool> m_IsSubscribed = false;
    std::atomic<bool> m_HasLoggedFailure = false;
    std::optional<YxNetwork::SocketThread> m_Thread;    // declared last, so that it ends first
};
}    // namespace game
