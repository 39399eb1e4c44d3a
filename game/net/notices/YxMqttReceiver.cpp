/*
 * Listens to an MQTT broker on a thread of its own and queues the text of each notice for the
 * banner. Init replaces any earlier thread with one that runs Listen, whose callbacks subscribe,
 * set the subscribed flag and pass payloads to client_MqttMsgPublishReceived. GetMessage takes the
 * texts out of the queue, which is the link between the two threads.
 */
#include "game/net/notices/YxMqttReceiver.h"

#include "engine/base/Text.h"
#include "game/core/device/Identifiers.h"
#include "game/core/logs/YxLog.h"

#include <arpa/inet.h>
#include <mosquitto.h>

namespace game
{
namespace
{
constexpr char NoticeTopic[] = "notice_all";
// MQTT delivers at the lower of this level and the publisher's, so both must be 2 for exactly one
// delivery.
constexpr int QosExactlyOnce = 2;
constexpr int KeepAliveSeconds = 60;
constexpr int LoopTimeoutMilliseconds = 50;    // a stop request waits at most this long

YxMqttReceiver& ReceiverOf(void* receiver)
{
    return *static_cast<YxMqttReceiver*>(receiver);
}

// Runs when the broker answers the connection request, because a subscription can't be sent
// earlier.
void Subscribe(mosquitto* client, void*, int connectResult)
{
    YxLog::Nor("mqtt result ", connectResult);
    mosquitto_subscribe(client, nullptr, NoticeTopic, QosExactlyOnce);
}
}    // namespace

void YxMqttReceiver::Init(const std::string& brokerIP, uint16_t port)
{
    // Done before the checks, so that an empty or invalid address also ends the earlier
    // subscription.
    m_Thread.reset();
    if (brokerIP.empty())
        return;    // no broker is configured
    // Only IP addresses: a DNS lookup can't be interrupted, and would delay quitting.
    if (in_addr address; inet_pton(AF_INET, brokerIP.c_str(), &address) != 1)
        return LogNoBroker("notice_broker isn't an IP address");

    [[maybe_unused]] static const int library = mosquitto_lib_init();
    // The address and port are captured by value, because Init returns while the thread still
    // needs them.
    m_Thread.emplace(
        [=, this](const YxNetwork::SocketThread& thread)
        {
            const std::string failure = Listen(brokerIP, port, thread);
            m_IsSubscribed = false;
            // A requested stop isn't a failure and isn't logged.
            if (!thread.IsStopped())
                LogNoBroker(failure);
        });
}

void YxMqttReceiver::LogNoBroker(const std::string& why)
{
    // The exchange reads and sets the flag in one step, so only one caller logs even if two
    // threads get here together.
    if (!m_HasLoggedFailure.exchange(true))
        engine::Log("notices: no broker (" + why + "), the banner stays empty");
}

std::string YxMqttReceiver::Listen(const std::string& brokerIP, uint16_t port,
                                   const YxNetwork::SocketThread& thread)
{
    // The broker drops a client when another connects with the same ID, hence the generated one.
    // The last argument comes back to the callbacks as their receiver.
    const std::unique_ptr<mosquitto, void (*)(mosquitto*)> client(
        mosquitto_new(GenerateUniqueID().c_str(), true, this), mosquitto_destroy);
    if (!client)
        return YxNetwork::LastSystemError();
    mosquitto_connect_callback_set(client.get(), Subscribe);
    mosquitto_subscribe_callback_set(client.get(),
                                     [](mosquitto*, void* receiver, int, int, const int*)
                                     { ReceiverOf(receiver).m_IsSubscribed = true; });
    mosquitto_message_callback_set(
        client.get(),
        [](mosquitto*, void* receiver, const mosquitto_message* message)
        {
            ReceiverOf(receiver).client_MqttMsgPublishReceived(
                {static_cast<const char*>(message->payload), size_t(message->payloadlen)});
        });

    int result = mosquitto_connect_async(client.get(), brokerIP.c_str(), port, KeepAliveSeconds);
    while (result == MOSQ_ERR_SUCCESS && !thread.IsStopped())
        result = mosquitto_loop(client.get(), LoopTimeoutMilliseconds, 1);
    // The text is made before the client is destroyed, which could overwrite the system's error
    // code.
    return result == MOSQ_ERR_ERRNO ? YxNetwork::LastSystemError() : mosquitto_strerror(result);
}

void YxMqttReceiver::client_MqttMsgPublishReceived(std::string_view payload)
{
    // Replaces invalid UTF-8.
    const std::string text = engine::FromCharacters(engine::ToCharacters(payload));
    YxLog::Nor("Received: ", text);
    const std::vector<std::string_view> parts = engine::Split(text, '\\');
    for (size_t i = 0; i < parts.size(); ++i)
        YxLog::Nor(i == 0 ? "time : " : i == 1 ? "message : " : "to : ", parts[i]);
    // For example, "10:00\Hello\all" queues "Hello". A payload without a backslash has one part
    // and is only logged. The parts point into text, so the queue gets a copy.
    if (parts.size() > 1)
        m_msgQueue.PushData(std::string(parts[1]));
}

std::string YxMqttReceiver::GetMessage()
{
    // An empty string means that no notice is waiting.
    return m_msgQueue.GetPacketData().value_or("");
}
}    // namespace game
