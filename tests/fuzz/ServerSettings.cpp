// Reads the input as the Servers.json in the player's folder.
#include "game/protocol/ServerSettings.h"

#include "engine/storage/Files.h"
#include "tests/fuzz/Reader.h"

#include <fstream>

READER(ServerSettings)
{
    std::ofstream(engine::PersistentFolder() / "Servers.json", std::ios::binary) << bytes;
    game::ServerSettings::Read();
}
