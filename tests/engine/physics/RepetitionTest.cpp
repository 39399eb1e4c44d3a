/*
 * Runs one race three times, twice in this process and once in another, and compares the results
 * bit by bit. The other process is this same test program, started with a filter that selects the
 * disabled test, which prints its result after "end:". The parent reads that output through a pipe
 * and searches it for its own result.
 */
#include "tests/engine/physics/TestTrack.h"

#include <cstdio>

using namespace engine;

// Six karts race between fences, among loose crates. `RaceForTenSeconds` returns the exact bits of
// all final positions.
class RepetitionTest : public TrackTest
{
protected:
    std::string RaceForTenSeconds()
    {
        BuildRoad(700, [](float z) { return 2 * std::sin(z / 70); });
        BuildFences(700, 8);
        std::vector<std::unique_ptr<Kart>> karts;
        // Three columns at x -2, 0 and 2 in two rows at z 10 and 14. The yaw runs from -20 to 15
        // degrees in steps of 7, so the paths cross.
        for (int i = 0; i < 6; ++i)
            karts.push_back(
                std::make_unique<Kart>(glm::vec3(i % 3 * 2 - 2, 1, i / 3 * 4 + 10), i * 7 - 20));
        std::vector<SceneObject*> all;
        for (int i = 0; i < 20; ++i)
        {
            BoxCollider& crate = AddBox("Crate", {i % 5 * 2 - 4, 4, 60 + i * 5}, glm::vec3(0.8f));
            crate.Object().Add<RigidBody>().mass = 40;
            all.push_back(&crate.Object());
        }
        Steps(500,
              [&]
              {
                  for (const auto& kart : karts)
                      kart->m_Body.AddImpulse(kart->m_Object.ForwardDirection() * 250.0f);
              });
        std::string bits;
        for (const auto& kart : karts)
            all.push_back(&kart->m_Object);
        // Crates come first, then karts, in the order of their creation. Each run must keep this
        // order, or equal races would give different strings.
        for (const SceneObject* object : all)
            for (const float number : {object->Position().x, object->Position().y,
                                       object->Position().z, object->Rotation().w})
            {
                char text[16];
                // Decimal digits could round a tiny difference away; the 8 hexadecimal digits show
                // each bit.
                std::snprintf(text, sizeof text, "%08x", std::bit_cast<uint32_t>(number));
                bits += text;
            }
        return bits;
    }
};

// Run by the test below, in a separate process.
TEST_F(RepetitionTest, DISABLED_PrintsFinalPositions)
{
    std::printf("end:%s\n", RaceForTenSeconds().c_str());
}

class DeterminismTest : public testing::Test
{
protected:
    // Lets a test create the fixture itself, several times. `TestBody` is pure virtual in
    // GoogleTest and needs a body for that.
    struct Race : RepetitionTest
    {
        void TestBody() override {}
        using RepetitionTest::RaceForTenSeconds;
    };
};

TEST_F(DeterminismTest, TheSameInputsGiveTheSameBitsHereAndInAnotherProcess)
{
    // The temporary `Race` and its world are gone at the end of this statement, before the next
    // one is built.
    const std::string first = Race().RaceForTenSeconds();
    EXPECT_EQ(first, Race().RaceForTenSeconds());

    std::string printed;
    // On Linux this link leads to the running program.
    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    const std::string command = "'" + program +
                                "' --gtest_also_run_disabled_tests "
                                "--gtest_filter=RepetitionTest.DISABLED_PrintsFinalPositions";
    FILE* const other = popen(command.c_str(), "r");
    ASSERT_TRUE(other);
    // Reads to the end before `pclose`, which waits for the process and returns its exit status.
    for (int letter = std::fgetc(other); letter != EOF; letter = std::fgetc(other))
        printed += char(letter);
    EXPECT_EQ(pclose(other), 0);
    EXPECT_NE(printed.find("end:" + first + "\n"), std::string::npos);
}
