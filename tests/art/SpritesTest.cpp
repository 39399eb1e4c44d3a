/*
 * Collects sprite names by atlas from three places, the drawings below art/sprites, the packed
 * atlases that Content loads and the list in SpriteAtlasConfig.json, and expects the same names in
 * all three. One button's size and border are checked as well. The paths are relative, so the
 * tests need the project folder as the working directory, which main sets.
 */
#include "engine/content/Content.h"
#include "engine/reflect/Json.h"
#include "engine/storage/Files.h"
#include "engine/widget/picture/Atlas.h"

#include <gtest/gtest.h>
#include <set>

using namespace engine;

// Fails if a drawing was added or renamed without running `art/make sprites`.
TEST(Sprites, EveryDrawingIsInItsAtlasAndTheList)
{
    using Names = std::map<std::string, std::set<std::string>>;    // by atlas
    Names drawn, packed, listed;
    for (const auto& folder : std::filesystem::directory_iterator("art/sprites"))
    {
        const std::string name = folder.path().filename();
        for (const std::filesystem::path& file : ListFiles(folder))
            drawn[name].insert(file.stem());
        const auto atlas = Content::Load<Atlas>("Atlas/" + name);
        ASSERT_TRUE(atlas) << name;
        packed[name] = {atlas->SpriteNames().begin(), atlas->SpriteNames().end()};
    }
    const Json atlases =
        Json::Parse(ReadFile("content/SpriteAtlasConfig.json").value(), "list").value()["m_Info"];
    for (size_t atlas = 0; atlas < atlases.Size(); ++atlas)
    {
        const Json sprites = atlases.At(atlas)["spriteList"];
        for (size_t i = 0; i < sprites.Size(); ++i)
            listed[atlases.At(atlas)["atlasName"].Text()].insert(sprites.At(i).Text());
    }
    // Both maps must match the drawings exactly, so a name left over from a deleted drawing fails
    // as well.
    EXPECT_EQ(packed, drawn);
    EXPECT_EQ(listed, drawn);
}

TEST(Sprites, KeepTheirDesignSizeAndBorders)
{
    const PicturePart* const button = Content::Load<Atlas>("Atlas/Common")->Find("Button_Primary");
    ASSERT_TRUE(button);
    EXPECT_EQ(button->size, glm::vec2(64, 72));
    EXPECT_EQ(button->border, glm::vec4(26, 36, 26, 26));
}
