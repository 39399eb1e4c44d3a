/*
 * Writes a small folder of power supplies, with one folder per supply and one file per property,
 * and checks that FindBattery picks the battery by its type.
 */
#include "engine/base/DeviceDetails.h"

#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

using namespace engine;

TEST(DeviceDetails, TheBatteryIsFoundAmongOtherSupplies)
{
    const std::filesystem::path supplies =
        std::filesystem::path(testing::TempDir()) / ("supplies" + std::to_string(getpid()));
    const auto write = [&](const char* file, const char* text)
    {
        std::filesystem::create_directories((supplies / file).parent_path());
        // The expected texts have no line break, so FindBattery must drop this one.
        std::ofstream(supplies / file) << text << '\n';
    };
    EXPECT_FALSE(FindBattery(supplies));
    write("AC/type", "Mains");
    EXPECT_FALSE(FindBattery(supplies));
    write("BAT0/type", "Battery");
    write("BAT0/capacity", "87");
    write("BAT0/status", "Not charging");
    const std::optional<Battery> battery = FindBattery(supplies);
    // Comes before ASSERT_TRUE, which leaves the test when it fails and would leave the folder
    // behind.
    std::filesystem::remove_all(supplies);
    ASSERT_TRUE(battery);
    EXPECT_EQ(battery->percent + " " + battery->status, "87 Not charging");
}
