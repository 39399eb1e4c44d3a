/*
 * Draws overlapping boxes and a hole as outlines and checks the signed distances to their edge:
 * positive inside, negative outside, limited to 8.
 */
#include "engine/render/GlyphOutline.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(GlyphOutline, OverlappingStrokesShowNoSeam_AndHolesStayOpen)
{
    GlyphOutline outline;
    const auto addBox = [&](float left, float right, float bottom, float top)
    {
        outline.MoveTo({left, bottom});
        for (const glm::vec2 corner :
             {glm::vec2(left, top), {right, top}, {right, bottom}, {left, bottom}})
            outline.LineTo(corner);
    };
    addBox(10, 20.5f, 10, 20);
    addBox(18.5f, 40, 10, 20);
    addBox(36, 32, 13, 17);    // anticlockwise, unlike the others, so it cuts a hole
    const std::vector<float> distances = outline.Distances({0, 0}, {50, 30}, 8);
    const auto at = [&](int x, int y) { return distances[size_t(y * 50 + x)]; };
    // Distances hold for pixel centres: 10.5 is 0.5 inside the left edge at 10.
    EXPECT_FLOAT_EQ(at(10, 15), 0.5f);
    EXPECT_FLOAT_EQ(at(6, 15), -3.5f);
    EXPECT_FLOAT_EQ(at(0, 0), -8);
    // The centre at 20.5 lies exactly on the first box's right edge, where a seam would give 0.
    EXPECT_GT(at(20, 15), 3);
    EXPECT_FLOAT_EQ(at(33, 15), -1.5f);
}
