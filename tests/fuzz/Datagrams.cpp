// Reads the input as a UDP message between a game and the relay, and its content as a car's state.
#include "game/net/race/RaceTables.h"
#include "game/net/socket/OlderSyncRecords.h"
#include "game/wire/Datagram.h"
#include "tests/fuzz/Reader.h"

using namespace game;
using namespace game::YxNetwork;

template <class State> static void ReadOlderState(ByteView bytes)
{
    try
    {
        ByteReader reader(bytes);
        State().StreamDecoding(reader);
    }
    catch (const MalformedData&)
    {
    }
}

READER(Datagrams)
{
    for (const Sender sender : {Sender::Client, Sender::Server})
    {
        std::string failure;
        if (const auto datagram = Datagram::Read(AsBytes(bytes), sender, failure))
        {
            ReadCarState(datagram->body);
            ReadOlderState<UdpPacketSyncData>(datagram->body);
            ReadOlderState<RelayPacketSyncLZH>(datagram->body);
        }
    }
}
