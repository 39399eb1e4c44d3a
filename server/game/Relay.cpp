/*
 * Answers the UDP datagrams of the clients and decides who may send car states to whom. A client's
 * connection is registered first, then its connection request marks the port as seen, and then
 * Bind makes it the owner of that address. ForwardState identifies a sender only by this ownership
 * and finds the receiver through the sender's room. Both maps are keyed by address data, and their
 * entries must go when the connection does.
 */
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

OutgoingDatagram DatagramTo(const Address& address, EUDPPacket code, Bytes table = {})
{
    return {address, Datagram{code, std::move(table)}.Write(Sender::Server).value()};
}

// A table can't be shared between two FlatBuffers buffers, so the state is rebuilt field by field.
// The arguments are positional: a field added to the schema must also be added here, or it's lost
// on the way.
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
std::optional<OutgoingDatagram> Relay::Answer(const Address& from, ByteView bytes)
{
    std::string failure;
    const std::optional<Datagram> datagram = Datagram::Read(bytes, Sender::Client, failure);
    // An unreadable datagram gets PKTUDP_SYSTEM_MAX and so ends in the default case, like an
    // unexpected code.
    switch (datagram ? datagram->protocol_id : PKTUDP_SYSTEM_MAX)
    {
    case PKTUDP_PING_RQ:
        return DatagramTo(from, PKTUDP_PING_AK);
    case PKTUDP_CONNECT_RQ:
        return AnswerConnect(from, datagram->body);
    case PKTUDP_SERVER_RELAY_RQ:
        return ForwardState(from, datagram->body);
    default:
        return std::nullopt;
    }
}

std::optional<OutgoingDatagram> Relay::AnswerConnect(const Address& from, ByteView table)
{
    if (!VerifiedTable<Connect::Request>(table))
        return std::nullopt;
    // Every valid request is answered, but the port is only remembered if the IP address has a
    // connection.
    if (const auto host = m_HostsByIp.find(from.ip); host != m_HostsByIp.end())
        host->second.seenPorts.set(from.port);
    TableBuilder builder;
    return DatagramTo(
        from, PKTUDP_CONNECT_AK,
        builder.Finish(Connect::CreateResponseDirect(builder, 0, from.ip.c_str(), from.port)));
}

std::optional<OutgoingDatagram> Relay::ForwardState(const Address& from, ByteView table) const
{
    const auto owner = m_Owners.find(from);
    const Room* const room = owner != m_Owners.end() ? owner->second->room : nullptr;
    if (!room)
        return std::nullopt;
    const VerifiedTable<Sync::Request> request(table);
    if (!request || !request->SyncData())
        return std::nullopt;

    // The slots in the datagram are only claims. The sender must sit in the slot it names, and the
    // car state must carry the same slot, so that nobody can move another player's car.
    const uint8_t slot = request->FromPeerId();
    const Client* const receiver = room->ClientInSlot(request->ToPeerId());
    if (room->ClientInSlot(slot) != owner->second || request->SyncData()->PSlot() != slot ||
        !receiver)
        return std::nullopt;

    // Throws if the receiver has no UDP address, so clients must be bound before they get a seat.
    const Address& to = receiver->udp.value();
    TableBuilder builder;
    OutgoingDatagram datagram = DatagramTo(
        to, PKTUDP_SERVER_RELAY_NT,
        builder.Finish(Sync::CreateResponseDirect(
            builder, 0, room->Properties().no, slot, from.ip.c_str(), from.port,
            request->ToPeerId(), to.ip.c_str(), to.port, Copy(builder, *request->SyncData()))));
    datagram.fromIp = receiver->connection.ServerIp();
    return datagram;
}

void Relay::AddConnection(const Client& client)
{
    ++m_HostsByIp[client.connection.Ip()].connections;
}

// Must run once for each AddConnection, and before the client is destroyed, since m_Owners holds a
// plain pointer to it. Players behind the same IP address share a Host; its seen ports are
// forgotten with the last connection.
void Relay::RemoveConnection(const Client& client)
{
    if (client.udp)
        m_Owners.erase(*client.udp);
    if (--m_HostsByIp.at(client.connection.Ip()).connections == 0)
        m_HostsByIp.erase(client.connection.Ip());
}

bool Relay::Bind(Client& client, int32_t port)
{
    // The cast wraps ports that are out of range: 70000 becomes 4464, which differs from `port`
    // and is refused below.
    const Address address{client.connection.Ip(), uint16_t(port)};
    // The order matters: try_emplace comes last, so a refused port leaves no entry. It keeps an
    // existing owner, so binding the same port again succeeds for the same client and fails for
    // another.
    if (address.port != port || !m_HostsByIp.at(address.ip).seenPorts.test(address.port) ||
        m_Owners.try_emplace(address, &client).first->second != &client)
        return false;
    // The old address is released only now, so a failed Bind leaves the client's previous binding
    // intact.
    if (client.udp && client.udp != address)
        m_Owners.erase(*client.udp);
    client.udp = address;
    return true;
}
}    // namespace server
