#include "server/game/Relay.h"

#include "game/wire/Datagram.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Relay.h"
#include "server/game/Room.h"

namespace server
{
namespace
{
namespace Connect = TRVNetwork::UDP::Connect;
namespace Sync = TRVNetwork::UDP::SyncData;
using enum EUDPPacket;

Letter LetterTo(const Address& address, EUDPPacket code, Bytes table = {})
{
    return {address, Datagram{code, std::move(table)}.Write(Sender::Server).value()};
}

flatbuffers::Offset<Sync::Arguments> Copy(TableBuilder& builder, const Sync::Arguments& car)
{
    return Sync::CreateArguments(
        builder, car.PCount(), car.PSlot(), car.PTime(), car.PPositionX(), car.PPositionY(),
        car.PPositionZ(), car.PRotationX(), car.PRotationY(), car.PRotationZ(), car.PRotationW(),
        car.PVelocityX(), car.PVelocityY(), car.PVelocityZ(), car.PAngularVelX(),
        car.PAngularVelY(), car.PAngularVelZ(), car.PAnimVehicleID(), car.PAnimCharacterID(),
        car.PCurrentLap(), car.PCurrentDistance(), car.MOnBoostState(), car.MDriftGaugeLevel(),
        car.MDriftDashBoostLevel(), car.MOnDriftState(), car.MDriftDirection(),
        car.MDriftDirectionFirst(), car.MOnParaglidingState());
}
}    // namespace

// Invalid datagrams are dropped without logging, since anybody can send any number of them.
std::optional<Letter> Relay::Answer(const Address& from, ByteView bytes)
{
    std::string failure;
    const std::optional<Datagram> datagram = Datagram::Read(bytes, Sender::Client, failure);
    switch (datagram ? datagram->protocol_id : PKTUDP_SYSTEM_MAX)
    {
    case PKTUDP_PING_RQ:
        return LetterTo(from, PKTUDP_PING_AK);
    case PKTUDP_CONNECT_RQ:
        return Greet(from, datagram->body);
    case PKTUDP_SERVER_RELAY_RQ:
        return PassOn(from, datagram->body);
    default:
        return std::nullopt;
    }
}

std::optional<Letter> Relay::Greet(const Address& from, ByteView table)
{
    if (!Verified<Connect::Request>(table))
        return std::nullopt;
    if (const auto host = m_Hosts.find(from.ip); host != m_Hosts.end())
        host->second.seenPorts.set(from.port);
    TableBuilder builder;
    return LetterTo(
        from, PKTUDP_CONNECT_AK,
        builder.Finish(Connect::CreateResponseDirect(builder, 0, from.ip.c_str(), from.port)));
}

std::optional<Letter> Relay::PassOn(const Address& from, ByteView table) const
{
    const auto owner = m_Owners.find(from);
    const Room* const room = owner != m_Owners.end() ? owner->second->room : nullptr;
    if (!room)
        return std::nullopt;
    const Verified<Sync::Request> request(table);
    if (!request || !request->SyncData())
        return std::nullopt;

    const uint8_t slot = request->FromPeerId();
    const Visitor* const receiver = room->VisitorInSlot(request->ToPeerId());
    if (room->VisitorInSlot(slot) != owner->second || request->SyncData()->PSlot() != slot ||
        !receiver)
        return std::nullopt;

    const Address& to = receiver->udp.value();
    TableBuilder builder;
    Letter letter = LetterTo(
        to, PKTUDP_SERVER_RELAY_NT,
        builder.Finish(Sync::CreateResponseDirect(
            builder, 0, room->Card().no, slot, from.ip.c_str(), from.port, request->ToPeerId(),
            to.ip.c_str(), to.port, Copy(builder, *request->SyncData()))));
    letter.fromIp = receiver->line.ServerIp();
    return letter;
}

void Relay::Expect(const Visitor& visitor)
{
    ++m_Hosts[visitor.line.Ip()].connections;
}

void Relay::Forget(const Visitor& visitor)
{
    if (visitor.udp)
        m_Owners.erase(*visitor.udp);
    if (--m_Hosts.at(visitor.line.Ip()).connections == 0)
        m_Hosts.erase(visitor.line.Ip());
}

bool Relay::Bind(Visitor& visitor, int32_t port)
{
    const Address address{visitor.line.Ip(), uint16_t(port)};
    if (address.port != port || !m_Hosts.at(address.ip).seenPorts.test(address.port) ||
        m_Owners.try_emplace(address, &visitor).first->second != &visitor)
        return false;
    if (visitor.udp && visitor.udp != address)
        m_Owners.erase(*visitor.udp);
    visitor.udp = address;
    return true;
}
}    // namespace server
