/*
 * Collects draws and pictures that haven't been returned before, so that the graphics device can
 * prepare them ahead of their first real use. TakeNewAssets walks the scenes, the templates and
 * the loaded materials, and brings everything down to Add, which skips known combinations of draw
 * state and mesh. TakeTextures is independent of that and hands out pictures in portions. Searches
 * of the loaded assets are skipped while Content::ReadCount stays the same.
 */
#include "engine/render/WarmUpList.h"

#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "engine/render/Renderer.h"
#include "engine/render/files/CompressedTexture.h"

#include <bit>

namespace engine
{
// TakeNewAssets searches all scenes, which takes most of a frame. So it should only be called if
// this returns true.
bool WarmUpList::HasNewAssets()
{
    // The count is remembered at once, so a second call returns false until something else is
    // read. The caller must therefore act on the first true.
    if (std::exchange(m_ReadCount, Content::ReadCount()) == Content::ReadCount())
        return false;
    const auto isNew = [this](const auto& asset)
    { return !m_ReturnedAssets.contains(asset.get()); };
    return std::ranges::any_of(Content::AllLoaded(Template::Kind()), isNew) ||
           std::ranges::any_of(Content::AllLoaded(Material::Kind()), isNew);
}

DrawList WarmUpList::TakeNewAssets()
{
    // The draws have no place in the world, so a simple view with all layers is enough.
    DrawList list(View(glm::mat4(1), ParallelProjection(1, 1, 0, 1), ~0u));
    for (const Scene* scene : World::Get().Scenes())
        for (const SceneObject* root : scene->Roots())
            AddTree(list, *root);
    // The insertion succeeds only for an asset that isn't in the set yet, so each template's tree
    // is walked once. Scenes are walked every time, and Add drops what is known.
    for (const std::shared_ptr<Asset>& asset : Content::AllLoaded(Template::Kind()))
        if (m_ReturnedAssets.insert(asset.get()).second)
            AddTree(list, static_cast<const Template&>(*asset).Root());
    for (const std::shared_ptr<Asset>& asset : Content::AllLoaded(Material::Kind()))
        if (m_ReturnedAssets.insert(asset.get()).second)
            Add(list, nullptr, std::static_pointer_cast<const Material>(asset));
    list.Sort();
    return list;
}

static bool IsBeingDecoded(const Texture& texture)
{
    const CompressedTexture* const compressedTexture = CompressedTexture::Of(texture);
    return compressedTexture && compressedTexture->IsBeingDecoded();
}

// Recognises UI textures by their size: at least one side isn't a power of two.
std::vector<std::shared_ptr<Texture>> WarmUpList::TakeTextures(bool takesAll)
{
    if (std::exchange(m_ReadCountAtLastTextureSearch, Content::ReadCount()) != Content::ReadCount())
    {
        // Expired entries are removed, and try_emplace below leaves existing ones as they are, so
        // a picture that was already taken isn't returned again.
        std::erase_if(m_Pictures, [](const auto& entry) { return entry.first.expired(); });
        // A product of two sizes is a power of two only if both are: 256 x 128 is skipped, 300 x
        // 256 is kept. One test thus covers both sides.
        for (const std::shared_ptr<Asset>& asset : Content::AllLoaded(Texture::Kind()))
            if (const auto texture = std::static_pointer_cast<Texture>(asset);
                !std::has_single_bit(unsigned(texture->Width() * texture->Height())))
                m_Pictures.try_emplace(texture, false);
    }

    // The limit is 524288 pixels. Two pictures of 700 x 700 are both taken, as the first leaves
    // the sum at 490000; a third has to wait.
    constexpr int PixelsPerFrame = 1 << 19;    // a frame's last texture may exceed this limit
    std::vector<std::shared_ptr<Texture>> taken;
    int pixels = 0;
    for (auto& [known, wasTaken] : m_Pictures)
    {
        const std::shared_ptr<Texture> texture = wasTaken ? nullptr : known.lock();
        // Skipped textures aren't marked as taken, so a later call returns them. With `takesAll`,
        // neither the limit nor unfinished decoding holds a texture back.
        if (!texture || (!takesAll && (pixels >= PixelsPerFrame || IsBeingDecoded(*texture))))
            continue;
        pixels += texture->Width() * texture->Height();
        wasTaken = true;
        taken.push_back(texture);
    }
    return taken;
}

void WarmUpList::AddTree(DrawList& list, const SceneObject& root)
{
    for (const Renderer* renderer : root.GetAllInSubtree<Renderer>(Search::WithInactive))
        AddRenderer(list, *renderer);
}

void WarmUpList::AddRenderer(DrawList& list, const Renderer& renderer)
{
    // Other renderers, such as DynamicMesh, have no mesh here and are represented by a quad.
    const auto* const meshRenderer = dynamic_cast<const MeshRenderer*>(&renderer);
    const Mesh* const mesh = meshRenderer ? meshRenderer->GetMesh().get() : nullptr;
    // A renderer without materials still has one pass, which gets the standard material. A mesh
    // without parts counts as none, as Add draws part 0.
    for (size_t slot = 0; slot < std::max<size_t>(renderer.MaterialCount(), 1); ++slot)
        Add(list, mesh && mesh->PartCount() > 0 ? mesh : nullptr, renderer.SharedMaterial(slot));
}

void WarmUpList::Add(DrawList& list, const Mesh* mesh,
                     const std::shared_ptr<const Material>& material)
{
    const MaterialAppearance& appearance = material->Appearance();
    const size_t bones = mesh ? mesh->Data().toBones.size() : 0;
    const DrawState drawState(appearance.shader, appearance.blending, appearance.isFading, mesh,
                              bones > 0, appearance.texture, appearance.mirrored);
    const bool isNewDrawState = m_DrawStates.insert(drawState).second;
    // Both insertions are made before the test below. Combined in one condition, the second could
    // be skipped, and the mesh would seem new again later.
    const bool isNewMesh = mesh && m_ReturnedAssets.insert(mesh).second;
    if (!isNewDrawState && !isNewMesh)
        return;
    // A zero matrix collapses all vertices into one point, so the draw covers no pixels but still
    // needs its shader and mesh.
    const glm::mat4 nowhere(0);
    if (mesh)
        list.Add(*mesh, 0, material, nowhere, std::vector(bones, nowhere));
    else
        list.BatchFor(material, 0).AddQuad(glm::vec3(0), glm::vec3(0), glm::vec3(0), {});

    // Karts and drivers may fade out, so their faded look is prepared, too. They are recognised as
    // opaque models without a texture.
    if (isNewDrawState && mesh && appearance.blending == Blending::Opaque &&
        appearance.texture == Texture::White().get())
    {
        // The copy keeps the shader change away from other users of the material. The faded look
        // goes through Add as well, so it's also returned only once.
        const std::shared_ptr<Material> faded = material->Copy();
        faded->SetShader(faded->Shader() + "/Fade");
        Add(list, mesh, faded);
    }
}
}    // namespace engine
