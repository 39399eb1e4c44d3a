/*
 * Records runs as ghosts, saves and loads them, and checks playback, the choice of the best run
 * and the file's exact bytes. A run goes through initRecord, startRecording, pushData and
 * endRecording before save writes it to the one ghost file. The file is an LZF block around a
 * serialized object graph, so the tests unpack and repack it to damage either layer. The last test
 * is separate and checks the offline item lists.
 */
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "game/player/OfflineDataMgr.h"
#include "game/protocol/web/SharedTableRecords.h"
#include "game/race/ghost/GhostFile.h"
#include "game/race/ghost/HbGhost.h"
#include "tests/game/race/RaceFixture.h"

#include <lzf.h>

using namespace engine;
using namespace game;

class GhostTest : public RaceFixture
{
protected:
    // The file outlives a test, so each one starts by removing what an earlier one left.
    GhostTest() { DeleteFile(HbGhost::File()); }

    // Records samples half a second apart, starting at 0.
    void Record(int track, float seconds, int samples = 3)
    {
        // The run must exist before its track can be set through RecordedRun.
        m_Ghost.initRecord();
        m_Ghost.RecordedRun()->m_TrackID = track;
        m_Ghost.startRecording();
        for (int sample = 0; sample < samples; ++sample)
            m_Ghost.pushData({.m_Time = float(sample) / 2}, {});
        m_Ghost.endRecording(seconds);
    }

    // LZF can make incompressible data slightly longer and returns 0 if the result doesn't fit, so
    // the buffer gets twice the size plus 64 bytes.
    static std::string PackBytes(std::string_view bytes)
    {
        std::string block(bytes.size() * 2 + 64, 0);
        block.resize(lzf_compress(bytes.data(), bytes.size(), block.data(), block.size()));
        return block;
    }
    static std::string UnpackBytes(std::string_view block)
    {
        // Holds at most 65536 bytes. For a larger or damaged block lzf_decompress returns 0, and
        // the result is empty.
        std::string bytes(1 << 16, 0);
        bytes.resize(lzf_decompress(block.data(), block.size(), bytes.data(), bytes.size()));
        return bytes;
    }

    HbGhost m_Ghost;
};

TEST_F(GhostTest, LapIsSavedLoadedAndPlayedBackSampleBySample)
{
    m_Settings.mode = eGameMode::TIMEATTACK;
    m_Settings.laps = 1;
    m_Settings.isPlayerComputerDriven = true;
    Prepare();
    RunUntil(GameState::ON_GAME);
    m_Ghost.initRecord();
    m_Ghost.setGhostStats(1, 2, 3, 4);
    m_Ghost.startRecording();
    std::vector<SyncData> driven;
    // The limit of 3000 samples, 60 seconds at 0.02 each, ends the loop if the car never reaches
    // the goal.
    while (!Car(0).m_Progress->m_IsGoal && driven.size() < 3000)
    {
        SyncPacket now = m_Master->Cars().front()->m_VehicleSync.Snapshot();
        // Cleared before the sample is both recorded and kept, so the comparison below doesn't
        // depend on the packet's counter.
        now.m_Motion.m_Count = 0;
        m_Ghost.pushData(now.m_Motion, now.m_State);
        driven.push_back(now.m_Motion);
        m_World.RunFrame(0.02);
    }
    ASSERT_TRUE(Car(0).m_Progress->m_IsGoal);
    m_Ghost.endRecording(Car(0).m_Progress->m_FinalRecord);
    ASSERT_TRUE(m_Ghost.save());
    EXPECT_TRUE(m_Ghost.checkRecordNull());

    // There is no call to load: after save the getters already answer from the saved run.
    EXPECT_EQ(m_Ghost.getGhostInfo().recordTime, Car(0).m_Progress->m_FinalRecord);
    EXPECT_EQ(m_Ghost.getGhostParts(), (std::array{20000000, 20300000, 20600000, 0, 0}));
    // The last two stats come back in the opposite order to that of setGhostStats.
    EXPECT_EQ(m_Ghost.getGhostStats(), (std::array{1.0f, 2.0f, 4.0f, 3.0f}));
    for (const SyncData& sample : std::span(driven).subspan(1))
    {
        const HbGhostDataUnit* const played = m_Ghost.getGhostDataWithTime(sample.m_Time);
        ASSERT_TRUE(played && played->getSyncData() == sample) << sample.m_Time;
    }
    // The loop has already been given the last sample. Asking for the same time again is past the
    // end and gives null.
    EXPECT_FALSE(m_Ghost.getGhostDataWithTime(driven.back().m_Time));
}

TEST_F(GhostTest, PlaybackStepsToANeighbourThatIsNearerInTime)
{
    Record(1, 3, 7);
    m_Ghost.save();
    m_Ghost.load();
    // The rows depend on each other, because playback goes on from the previous answer. Asked for
    // 9, it moves from 0.5 to 1.5 and not to the last sample at 3; asked for 2.2, it then reaches
    // 2.
    for (const auto& [asked, played] : {std::pair{0.55f, 0.5f}, {0.6f, 0.5f}, {9, 1.5f}, {2.2f, 2}})
        EXPECT_EQ(m_Ghost.getGhostDataWithTime(asked)->m_Time, played) << asked;
}

TEST_F(GhostTest, OnlyAFasterRunOfTheSameTrackIsTheBest)
{
    Record(1, 30);
    // With no saved ghost, any finished run is the best.
    EXPECT_TRUE(m_Ghost.isBestRecord());
    m_Ghost.save();
    // An equal time is not better, and a run on another track isn't compared by time at all: 10
    // seconds on track 2 don't beat the ghost of track 1.
    for (const auto& [track, seconds, isBest] :
         {std::tuple{1, 29.9f, true}, {1, 30, false}, {2, 10, false}})
    {
        m_Ghost.clear();
        m_Ghost.load();
        Record(track, seconds);
        EXPECT_EQ(m_Ghost.isBestRecord(), isBest) << track << " " << seconds;
    }
    // Saving doesn't ask whether the run is the best. It also uses up the recording, so the second
    // save has nothing to write.
    m_Ghost.save();
    const LogCapture log;
    EXPECT_FALSE(m_Ghost.save()) << "nothing is recorded";
    EXPECT_EQ(m_Ghost.getGhostInfo().trackID, 2) << "the old ghost must stay";
}

TEST_F(GhostTest, FileBeginsAndEndsAsItsFormatSays)
{
    using namespace std::string_view_literals;
    Record(1, 30);
    // The expected texts below need their sv suffix: they contain zero bytes, at which a plain C
    // string would end.
    const std::string bytes = UnpackBytes(*PackGhost(*m_Ghost.RecordedRun()));
    // The header, the library "Karts" with the id 2, and the class with its 14 members.
    EXPECT_TRUE(bytes.starts_with("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0"
                                  "\x0C\2\0\0\0\5Karts"
                                  "\5\1\0\0\0\x0BHbGhostData\x0E\0\0\0"
                                  "\x0Am_DataList\x08m_IsInit"sv));
    // The third sample is object 8, of the same class as object 6. It begins with its clips, its
    // boost, and its time, which is 1.0.
    const std::string_view last = std::string_view(bytes).substr(bytes.size() - 75);
    // Numbers are stored with the lowest byte first, so 1.0, which is 0x3F800000, ends this text
    // as 00 00 80 3F.
    EXPECT_TRUE(last.starts_with("\1\x08\0\0\0\6\0\0\0\xFF\0\0\0\0\0\0\x80\x3F"sv));
    EXPECT_EQ(last.back(), 11);
}

TEST_F(GhostTest, TruncatedAndForeignFilesAreLoggedAndNotLoaded)
{
    Record(1, 30);
    const std::string intactFile = *PackGhost(*m_Ghost.RecordedRun());
    std::string bytesOfOtherClass = UnpackBytes(intactFile);
    // Both names have 11 letters, so the length stored before the name stays right and the class
    // name is the only difference.
    bytesOfOtherClass.replace(bytesOfOtherClass.find("HbGhostData"), 11, "SystemShell");
    // One byte over the limit once unpacked, though the zeros make a small file.
    const std::string oversized = PackBytes(std::string(MaxGhostBytes + 1, 0));
    for (const std::string& file :
         {std::string(), intactFile.substr(0, intactFile.size() / 2), std::string("no ghost"),
          PackBytes(bytesOfOtherClass), oversized})
    {
        WriteFile(HbGhost::File(), file);
        // Created anew for each file, so one line means one message per failed load.
        const LogCapture log;
        m_Ghost.load();
        EXPECT_EQ(log.Lines(), 1);
        EXPECT_FALSE(m_Ghost.isLoaded() || m_Ghost.getGhostDataWithTime(0));
    }

    Random random;
    // A fixed seed makes the damage the same in each run, so a failure can be repeated.
    random.Seed(5);
    const std::string graph = UnpackBytes(intactFile);
    const auto withSpoiltByte = [&](std::string bytes)
    {
        bytes[size_t(random.Range(0, int(bytes.size()) - 1))] = char(random.Range(0, 255));
        return bytes;
    };
    // Stops before the full length: each shorter beginning of the graph must be refused.
    for (size_t cut = 0; cut < graph.size(); ++cut)
    {
        EXPECT_FALSE(UnpackGhost(PackBytes(graph.substr(0, cut))));
        // Damages the packed file once and the graph inside it once. A refused file is replaced by
        // the intact run, which has three samples, so either refusal or a run of three samples
        // passes.
        for (const std::string& file :
             {withSpoiltByte(intactFile), PackBytes(withSpoiltByte(graph))})
            EXPECT_EQ(UnpackGhost(file).value_or(*m_Ghost.RecordedRun()).m_DataList.size(), 3u);
    }
}

TEST(OfflineDataMgr, KeepsOneCopyOfEachIndex)
{
    OfflineDataMgr offline;
    // The second 4 adds nothing. Body 4 and spoiler 4 are both kept, because the kinds have
    // separate lists.
    for (const int index : {4, 5, 4})
    {
        YxNetwork::S_CAR car;
        YxNetwork::S_SPOILER spoiler;
        car.index = index;
        spoiler.index = 4;
        offline.Serialize(YxBodyItemData(car));
        offline.Serialize(YxSpoilerItemData(spoiler));
    }
    EXPECT_EQ(offline.bodyItemList.size(), 2u);
    EXPECT_EQ(offline.spoilerItemList.size(), 1u);
    offline.ClearOfflineData();
    EXPECT_TRUE(offline.bodyItemList.empty() && offline.spoilerItemList.empty());
}
