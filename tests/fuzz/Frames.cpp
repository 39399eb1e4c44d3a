// Reads the input as a stream of TCP messages between a game and the game server.
#include "game/wire/Frame.h"
#include "tests/fuzz/Reader.h"

using namespace game;
using namespace game::YxNetwork;

READER(Frames)
{
    for (const Sender sender : {Sender::Client, Sender::Server})
    {
        FrameReader frames(sender);
        ByteView rest = AsBytes(bytes);
        for (ClientSocketCodes code{}; code != ClientSocketCodes::ERROR && !rest.empty();)
        {
            const size_t count = std::min(rest.size(), frames.Room());
            frames.Append(rest.first(count));
            rest = rest.subspan(count);
            Packet packet;
            do
                code = frames.Receive(packet);
            while (code == ClientSocketCodes::SUCCESS || code == ClientSocketCodes::REMAIN);
        }
    }
}
