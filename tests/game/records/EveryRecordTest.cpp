/*
 * Puts every entry of KnownRecords through its readAndWrite function, with zeros, with input cut
 * short and with random bytes. FailureOf() reduces each outcome to the kind of RecordError, or
 * nullopt if nothing was thrown.
 */
#include "tests/game/records/KnownRecords.h"
#include "tests/game/wire/Mutations.h"

#include <gtest/gtest.h>

using namespace game;
using namespace game::LwNetClass;

namespace
{
static_assert(std::size(KnownRecords) == 122);

std::optional<RecordError::Kind> FailureOf(const KnownRecord& record, ByteView bytes)
{
    try
    {
        ByteReader reader(bytes);
        record.readAndWrite(reader);
        return std::nullopt;
    }
    catch (const RecordError& failure)
    {
        return failure.kind;
    }
}
}    // namespace

TEST(EveryRecord, ReadsAndWritesExactlyItsSize)
{
    for (const KnownRecord& record : KnownRecords)
    {
        SCOPED_TRACE(record.name);
        // The three extra bytes must be left over, which shows that reading stops at the record's
        // end.
        const Bytes zeros(record.size + 3);
        ByteReader reader(zeros);
        EXPECT_EQ(record.readAndWrite(reader), Bytes(record.size));
        EXPECT_EQ(reader.Rest().size(), 3u);
        for (size_t cut = 0; cut < record.size; ++cut)
            EXPECT_EQ(FailureOf(record, ByteView(zeros).first(cut)), RecordError::Kind::EndOfStream)
                << cut;
    }
}

// Failing to read is fine here, but a record that was read must have no value missing when
// written.
TEST(EveryRecord, SurvivesRandomBytes)
{
    std::mt19937 random(25);
    for (const KnownRecord& record : KnownRecords)
        for (int round = 0; round < 300; ++round)
            ASSERT_NE(FailureOf(record, Mutated(Bytes(record.size + random() % 200), random)),
                      RecordError::Kind::MissingValue)
                << record.name;
}
