// Reads the input as a record of the older protocol. The first byte selects the record's type.
#include "tests/fuzz/Reader.h"
#include "tests/game/records/KnownRecords.h"

using namespace game;
using namespace game::LwNetClass;

READER(OldRecords)
{
    if (bytes.empty())
        return;
    try
    {
        ByteReader reader(AsBytes(bytes.substr(1)));
        KnownRecords[uint8_t(bytes[0]) % std::size(KnownRecords)].readAndWrite(reader);
    }
    catch (const RecordError&)
    {
    }
}
