// Fetches the operators' notices from an MQTT broker, for the banner. A notice is published under
// "notice_all" as UTF-8: its time, its text and its recipients, with backslashes between them.
#pragma once

#include "game/net/socket/Postbox.h"
#include "game/net/socket/SocketThread.h"
#include "game/ui/UINeighbours.h"

namespace game
{
class YxMqttReceiver : public NoticeReceiver
{
public:
    // Returns at once, and ends an earlier subscription. A broker that isn't there, or goes, costs
    // one line and isn't tried again. An empty address is none.
    void Init(const std::string& brokerIP, uint16_t port);
    bool IsSubscribed() const { return m_IsSubscribed; }

    // What has come, on the thread.
    void client_MqttMsgPublishReceived(std::string_view payload);
    std::string GetMessage() override;

private:
    void SayThereIsNoBroker(const std::string& why);

    // On the thread.
    std::string Listen(const std::string& brokerIP, uint16_t port,
                       const YxNetwork::SocketThread& thread);

    YxNetwork::Postbox<std::string> m_msgQueue;
    std::atomic<bool> m_IsSubscribed = false;
    std::atomic<bool> m_HasComplained = false;
    std::optional<YxNetwork::SocketThread> m_Thread;    // last: it ends first
};
}    // namespace game
