/*
 * Writes a generated picture as a PNG file, loads it through `Content`, and checks what the
 * compressed texture unpacks to. The fixture directs `Content` to a folder of its own, and `Load`
 * can cut the file short. A whole file must return the same pixels, a cut one the picture for
 * missing textures.
 */
#include "engine/render/files/CompressedTexture.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace engine;

class CompressedTextureTest : public testing::Test
{
protected:
    CompressedTextureTest()
    {
        // The cast keeps the lowest 8 bits, so the values rise and wrap around ever faster: i =
        // 100 gives 2, i = 2000 gives 975 - 768 = 207.
        for (size_t i = 0; i < m_Pixels.size(); ++i)
            m_Pixels[i] = uint8_t(i * i / 4099);
        Content::SetFolder(m_Folder);
    }
    ~CompressedTextureTest() override
    {
        // The folder is a global setting, which would otherwise stay in force for later tests.
        Content::SetFolder("content");
        DeleteFile(m_Folder);
    }

    const CompressedTexture& Load(double shareOfFile)
    {
        const std::vector<uint8_t> file = Texture(Width, Height, m_Pixels).ToPng();
        WriteFile(m_Folder / "Large.png", {reinterpret_cast<const char*>(file.data()),
                                           size_t(double(file.size()) * shareOfFile)});
        // A cast to a reference throws if another kind of texture was loaded.
        return dynamic_cast<const CompressedTexture&>(*Content::Load<Texture>("Large"));
    }

    static constexpr int Width = 700, Height = 500;
    std::vector<uint8_t> m_Pixels = std::vector<uint8_t>(Width * Height * 4);
    const std::filesystem::path m_Folder = PersistentFolder() / "Pictures";
};

TEST_F(CompressedTextureTest, UnpackReturnsAllPixelsAndTheCurrentSettings)
{
    const CompressedTexture& texture = Load(1);
    EXPECT_TRUE(std::ranges::equal(texture.Unpack().Pixels(), m_Pixels));
    // Loading the same name again must reach the same texture, or the change wouldn't show in
    // `texture`.
    Content::Load<Texture>("Large")->SetRepeats(false);
    const Texture again = texture.Unpack();
    EXPECT_TRUE(std::ranges::equal(again.Pixels(), m_Pixels));
    EXPECT_EQ(again.Height(), Height);
    EXPECT_FALSE(again.Repeats());
    EXPECT_EQ(texture.ToPng(), again.ToPng());
}

TEST_F(CompressedTextureTest, TruncatedImagesAreLoggedOnceAndShownPlain)
{
    const LogCapture log;
    const CompressedTexture& texture = Load(0.5);
    // Unpacks twice, because the second failure must not be logged again.
    for (int round = 0; round < 2; ++round)
        EXPECT_TRUE(std::ranges::equal(texture.Unpack().Pixels().last(4),
                                       Texture::Missing()->Pixels().first(4)));
    EXPECT_EQ(log.Lines(), 1) << log.Text();
}
