/*
 * Checks how packages are written, read, mounted over loose files, downloaded and kept in the disk
 * cache. Most download tests set a canned reply with Answer(), describe the wanted bytes with
 * Order() and run the request to its end with Fetch(). The cache and its settings are static, so
 * the fixture resets them before each test. The last two tests start further processes on the same
 * cache folder, to see that killed or competing programs leave only whole editions behind.
 */
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/package/PackageCache.h"
#include "engine/storage/Files.h"
#include "tests/engine/web/FakePeer.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/wait.h>

using namespace engine;
using Failure = PackageRequest::Failure;

// Atomic because files may be written on a thread other than the test's.
static std::atomic<int> s_FsyncCallCount;

// Replaces the system's fsync, which can take seconds.
extern "C" int fsync(int)
{
    ++s_FsyncCallCount;
    // Zero means success, so callers go on as if the data had reached the disk.
    return 0;
}

namespace
{
class PackageTest : public testing::Test
{
protected:
    // The settings are static and would otherwise carry over from a test that changed them, such
    // as the stall time of 0.2 seconds.
    PackageTest()
    {
        PackageCache::Clear();
        PackageCache::StallSeconds = 10;
        PackageCache::MaxDiskSpace = 0;
    }

    static std::string Archive(const std::string& text)
    {
        return Package::Write({{"Tables/laps.txt", text}}).value();
    }
    // Runs the calls queued for the main thread until the request is done, since no frame loop
    // does so here. There is no time limit of its own. The request returned may have failed, so
    // callers look at GetPackage() or GetFailure().
    static std::unique_ptr<PackageRequest> Fetch(const PackageOrder& order)
    {
        auto request = std::make_unique<PackageRequest>(order);
        for (; !request->IsDone(); std::this_thread::sleep_for(std::chrono::milliseconds(1)))
            RunCallsForMainThread();
        return request;
    }
    // The digest comes from the bytes that the test wants, not from those the peer sends, so a
    // test can order one edition and serve another. The last part of the address becomes the
    // package's name in the cache.
    PackageOrder Order(const std::string& bytes, const std::string& name = "tables") const
    {
        return {"http://" + m_Peer.Address() + "/" + name, Digest::Of(bytes)};
    }
    void Answer(std::optional<std::string> reply)
    {
        const std::lock_guard lock(m_Mutex);
        m_Reply = std::move(reply);
    }

    // Writes two editions of the package "films" to files. They are large, so that storing them in
    // the cache takes a while.
    static std::array<PackageOrder, 2> LargeEditions()
    {
        std::array<PackageOrder, 2> orders;
        // The mark is 'a' for the first edition and 'b' for the second. It fills the 2 MiB film
        // and names the parent folder, so the digests differ while both paths end in "films" and
        // count as the same package.
        for (char mark = 'a'; PackageOrder & order : orders)
        {
            const std::string bytes = *Package::Write({{"film.ogv", std::string(2 << 20, mark)}});
            order = {CacheFolder() / std::string(1, mark++) / "films", Digest::Of(bytes)};
            WriteFile(order.uri, bytes);
        }
        return orders;
    }
    // Starts another process that updates to each edition in turn. It exits with 0 if every update
    // succeeded without a log message.
    static pid_t StartUpdating(std::span<const PackageOrder> editions, size_t updates)
    {
        // The parent gets the child's id, or -1 if no process could be started, which callers must
        // check. The code below runs in the child alone.
        const pid_t child = fork();
        if (child != 0)
            return child;
        const LogCapture log;
        for (size_t i = 0; i < updates; ++i)
        {
            const PackageOrder& order = editions[i % editions.size()];
            const std::shared_ptr<Package> package = Fetch(order)->GetPackage();
            if (!package || package->GetDigest() != order.digest)
                _exit(1);
            // Deletes the edition of the previous round, so that with two editions each update has
            // to store its package again.
            PackageCache::ClearOtherEditions("films", order.digest);
        }
        // Unlike a return or exit(), _exit() keeps the child from running the remaining tests and
        // the parent's exit handlers. Code 1 stands for a wrong or missing package, 2 for a logged
        // message.
        _exit(log.Text().empty() ? 0 : 2);
    }

    std::mutex m_Mutex;
    std::optional<std::string> m_Reply;
    // Declared last so that it is destroyed first, while the mutex and the reply that its handler
    // uses still exist.
    FakePeer m_Peer{[this](const std::string&)
                    {
                        const std::lock_guard lock(m_Mutex);
                        return m_Reply;
                    }};
};
}    // namespace

TEST_F(PackageTest, DigestIsTheFirstHalfOfSha256)
{
    EXPECT_EQ(Digest::Of("abc").Text(), "ba7816bf8f01cfea414140de5dae2223");
    EXPECT_EQ(Digest::FromText("ba7816bf8f01cfea414140de5dae2223"), Digest::Of("abc"));
    // This text has the full 32 characters, so it must be refused for its dots and slash and not
    // for its length.
    EXPECT_FALSE(Digest::FromText("../816bf8f01cfea414140de5dae2223"));
    // 258 is 0x0102, and the number fills the digest from its end with the highest byte first.
    EXPECT_EQ(Digest::OfVersion(258).Text(), "00000000000000000000000000000102");
}

TEST_F(PackageTest, NamesCantLeaveTheCacheFolder)
{
    for (const char* name : {"j_02", "CSV.YxASSET", "a-b"})
        EXPECT_TRUE(IsPackageName(name)) << name;
    for (const char* name : {"", ".", "..", ".a", "a.", "a/b", "a\\b", "a b", "%2e", "@"})
        EXPECT_FALSE(IsPackageName(name)) << name;

    // This file lies beside the cache's folder, where a name with ".." would lead. Both calls
    // below would delete it if they took such names.
    ASSERT_TRUE(WriteFile(PackageCache::Folder() / "../kept", "x"));
    PackageCache::ClearAllEditions("..");
    PackageCache::ClearAllEditions("../kept");
    EXPECT_TRUE(FileExists(CacheFolder() / "kept"));
}

TEST_F(PackageTest, MountedPackagesOverrideFilesAndNewEditionsAreReloaded)
{
    const std::filesystem::path folder = CacheFolder() / "content";
    WriteFile(folder / "Tables/laps.txt", "loose");
    WriteFile(folder / "Tables/cars.txt", "loose");
    Content::SetFolder(folder);
    const auto laps = [] { return Content::Load<TextAsset>("Tables/laps"); };
    EXPECT_EQ(laps()->Text(), "loose");
    EXPECT_FALSE(Content::Find<TextAsset>("Tables/added"));

    const auto first = Package::FromBytes("tables", Archive("first"));
    Mount(first);
    // Held until the end of the test, to show that later mounts don't alter an asset already in
    // use.
    const auto held = laps();
    EXPECT_EQ(held->Text(), "first");
    Unmount(*first);
    Mount(first);
    // Compares the pointers, not the texts: mounting an equal edition has to yield the very same
    // asset.
    EXPECT_EQ(laps(), held) << "the same edition must not be read again";
    Unmount(*first);

    const auto second = Package::FromBytes(
        "tables", *Package::Write({{"Tables/laps.txt", "second"}, {"Tables/added.txt", "new"}}));
    Mount(second);
    EXPECT_EQ(laps()->Text(), "second");
    EXPECT_TRUE(Content::Find<TextAsset>("Tables/added"));
    // The list merges loose and mounted files, and "laps", which exists in both, appears once.
    EXPECT_EQ(Content::List(TextAsset::Kind(), "Tables"),
              (std::vector<std::string>{"Tables/added", "Tables/cars", "Tables/laps"}));
    Unmount(*second, true);
    EXPECT_EQ(laps()->Text(), "loose");
    EXPECT_EQ(held->Text(), "first");
}

TEST_F(PackageTest, DamagedPackagesNeverReturnWrongData)
{
    const std::string text(300, 'x');
    const std::string whole = Archive(text);
    const LogCapture ignoredLog;
    // Tries each shorter length, including zero, and inverts each byte in turn. A cut package must
    // not open at all. A changed one may open, but reading must then fail or give the original
    // text.
    for (size_t at = 0; at < whole.size(); ++at)
    {
        EXPECT_FALSE(Package::FromBytes("cut", whole.substr(0, at)));
        std::string changed = whole;
        changed[at] = char(~changed[at]);
        if (const auto package = Package::FromBytes("changed", changed))
        {
            EXPECT_EQ(package->Read("Tables/laps.txt").value_or(text), text) << at;
        }
    }
    // One byte above the limit. The package itself still opens, and it is the reading of the entry
    // that is refused.
    const auto bomb =
        Package::FromBytes("bomb", Archive(std::string(Package::MaxEntryBytes + 1, 0)));
    EXPECT_FALSE(bomb->Read("Tables/laps.txt"));
}

TEST_F(PackageTest, IncompletePackagesNeverReplaceTheOldEdition)
{
    const std::string old = Archive("old"), fresh = Archive("new");
    Answer(FakePeer::Reply(old));
    ASSERT_TRUE(Fetch(Order(old))->GetPackage());

    // Keeps the case without a response short, as it lasts until the request gives up.
    PackageCache::StallSeconds = 0.2f;
    const std::string whole = FakePeer::Reply(fresh);
    // The reply cut by 20 bytes ends before its announced length. "Other" is a sound package with
    // the wrong digest, while "<html>" is no package at all and is reported as unreadable although
    // its digest is wrong too.
    const std::pair<std::optional<std::string>, Failure> cases[] = {
        {FakePeer::Reply("", "404 Not Found"), Failure::Status},
        {whole.substr(0, whole.size() - 20), Failure::Interrupted},
        {std::nullopt, Failure::NoResponse},
        {FakePeer::Reply(Archive("other")), Failure::Mismatch},
        {FakePeer::Reply("<html>"), Failure::Unreadable}};
    for (const auto& [reply, failure] : cases)
    {
        Answer(reply);
        EXPECT_EQ(Fetch(Order(fresh))->GetFailure(), failure);
        // The fresh edition isn't stored at this point, so the call must leave the old one alone.
        // Otherwise a failed download would cost the program its last usable package.
        PackageCache::ClearOtherEditions("tables", Digest::Of(fresh));
        EXPECT_FALSE(PackageCache::Has("tables", Digest::Of(fresh)));
        // No calls for the main thread are run here, so the package has to be there as soon as the
        // request is constructed.
        EXPECT_TRUE(PackageRequest(Order(old)).GetPackage()) << "at once, from the cache";
    }

    PackageCache::StallSeconds = 10;
    Answer(whole);
    EXPECT_EQ(Fetch(Order(fresh))->ReceivedBytes(), std::ssize(fresh));
    PackageCache::ClearOtherEditions("tables", Digest::Of(fresh));
    EXPECT_EQ(ListFiles(PackageCache::Folder() / "tables").size(), 1u);
}

TEST_F(PackageTest, ADamagedCacheIsRepairedAndAReadOnlyOneIsHarmless)
{
    const std::string bytes = Archive("laps");
    Answer(FakePeer::Reply(bytes));
    Fetch(Order(bytes));
    const std::filesystem::path file = ListFiles(PackageCache::Folder() / "tables").at(0);
    // The replacement is a readable package, so only comparing digests can reveal the change. The
    // peer still serves the right bytes for the repair.
    WriteFile(file, Archive("changed on the disk"));
    EXPECT_EQ(Fetch(Order(bytes))->GetPackage()->Read("Tables/laps.txt"), "laps");
    EXPECT_EQ(ReadFile(file), bytes);

    WriteFile(PackageCache::Folder() / "blocked", "a file where the folder would be");
    const LogCapture log;
    EXPECT_TRUE(Fetch(Order(bytes, "blocked"))->GetPackage());
    EXPECT_TRUE(log.Has("packages aren't stored"));
}

TEST_F(PackageTest, AStoredPackageTakesNoMemoryAndOutlivesItsFile)
{
    const std::string bytes = Archive("laps");
    Answer(FakePeer::Reply(bytes));
    const auto fetched = Fetch(Order(bytes))->GetPackage();
    const auto found = PackageCache::Find(Order(bytes));
    PackageCache::Clear();
    // One package comes from the download and one from the cache. Both were opened before Clear()
    // and must still be readable after it.
    for (const auto& package : {fetched, found})
    {
        EXPECT_TRUE(package->Bytes().empty());
        EXPECT_EQ(package->Read("Tables/laps.txt"), "laps");
    }
}

TEST_F(PackageTest, StoringAPackageNeverWaitsForTheDisk)
{
    const std::string bytes = Archive("laps");
    Answer(FakePeer::Reply(bytes));
    s_FsyncCallCount = 0;
    Fetch(Order(bytes));
    EXPECT_TRUE(PackageCache::Has("tables", Digest::Of(bytes)));
    EXPECT_EQ(s_FsyncCallCount, 0) << "waiting for the disk would delay a frame";
    WriteFile(CacheFolder() / "preferences", "{}");
    EXPECT_EQ(s_FsyncCallCount, 1) << "files that can't be downloaded again must reach the disk";
}

TEST_F(PackageTest, TheLeastRecentlyUsedPackageIsEvicted)
{
    const std::string bytes = Archive("laps");
    Answer(FakePeer::Reply(bytes));
    // There is room for two of the three equally large packages. Fetching "a" again makes "b" the
    // one unused for longest, so storing "c" removes "b".
    PackageCache::MaxDiskSpace = bytes.size() * 2;
    Fetch(Order(bytes, "a"));
    Fetch(Order(bytes, "b"));
    Fetch(Order(bytes, "a"));
    Fetch(Order(bytes, "c"));
    EXPECT_TRUE(PackageCache::Has("a", Digest::Of(bytes)));
    EXPECT_FALSE(PackageCache::Has("b", Digest::Of(bytes)));
    EXPECT_TRUE(PackageCache::Has("c", Digest::Of(bytes)));
}

TEST_F(PackageTest, KillingTheProgramLeavesNoPartialEdition)
{
    const auto editions = LargeEditions();
    ASSERT_TRUE(Fetch(editions[0])->GetPackage());
    for (int round = 0; round < 40; ++round)
    {
        const pid_t child = StartUpdating(editions, 1000);
        ASSERT_GT(child, 0);
        // The delay grows from 0 to 78 milliseconds, so the kills hit different moments of an
        // update.
        std::this_thread::sleep_for(std::chrono::milliseconds(round * 2));
        kill(child, SIGKILL);
        // Waits until the child is really gone, so that it can't change the cache during the
        // checks.
        waitpid(child, nullptr, 0);

        int wholeCount = 0;
        for (const PackageOrder& order : editions)
        {
            // Find() has to open the package while Has() merely reports it, so a partial file
            // under a final name would make them differ.
            const bool isWhole = PackageCache::Find(order) != nullptr;
            ASSERT_EQ(PackageCache::Has("films", order.digest), isWhole) << round;
            wholeCount += isWhole;
        }
        // The child deletes the other edition only after it has got its own, so one of the two
        // must survive at any moment.
        ASSERT_GT(wholeCount, 0) << round;
    }
    Fetch(editions[1]);
    PackageCache::ClearOtherEditions("films", editions[1].digest);
    EXPECT_EQ(ListFiles(PackageCache::Folder() / "films").size(), 1u)
        << "partial files must be deleted";
}

TEST_F(PackageTest, TwoProgramsOnOneCacheEachGetTheirEdition)
{
    const auto editions = LargeEditions();
    const std::array reversed{editions[1], editions[0]};
    // Both processes are started while the list is built, before the loop waits for the first, so
    // they run at the same time. With opposite orders, each keeps deleting what the other wants.
    for (const pid_t child : {StartUpdating(editions, 100), StartUpdating(reversed, 100)})
    {
        int status = -1;
        ASSERT_GT(child, 0);
        waitpid(child, &status, 0);
        EXPECT_EQ(status, 0);
    }
    for (const PackageOrder& order : editions)
        EXPECT_EQ(PackageCache::Has("films", order.digest), PackageCache::Find(order) != nullptr);
}
