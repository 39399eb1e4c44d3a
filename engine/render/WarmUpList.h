// Finds meshes, materials and textures that the graphics device should prepare before they become
// visible. Searches the scenes, including inactive objects, and all loaded templates, materials and
// textures.
#pragma once

#include "engine/render/DrawList.h"

#include <map>
#include <set>

namespace engine
{
class Renderer;
class SceneObject;

class WarmUpList
{
public:
    // True if new templates or materials were loaded since the last call. TakeNewAssets returns
    // them.
    bool HasNewAssets();
    // Returns zero-area triangles that cover all new meshes and materials. Drawing them uploads the
    // meshes and compiles the shaders. Draw them right away: the list doesn't keep the meshes
    // alive.
    DrawList TakeNewAssets();
    // Returns UI textures that it hasn't returned before. Unless `takesAll`, leaves out those that
    // are still being decoded, and returns only as many as one frame can handle.
    std::vector<std::shared_ptr<Texture>> TakeTextures(bool takesAll);

private:
    void AddTree(DrawList& list, const SceneObject& root);
    void AddRenderer(DrawList& list, const Renderer& renderer);
    void Add(DrawList& list, const Mesh* mesh, const std::shared_ptr<const Material>& material);

    // Assets are identified by address. At worst, a new asset at the address of a deleted one isn't
    // warmed up.
    using DrawState = std::tuple<ShaderKind, Blending, bool, bool, int, const void*, const void*>;
    std::set<DrawState> m_DrawStates;
    // The meshes, templates and loaded materials that TakeNewAssets has already returned.
    std::set<const void*> m_ReturnedAssets;
    int64_t m_ReadCount = 0;

    // The flag is true once TakeTextures has returned the texture.
    std::map<std::weak_ptr<Texture>, bool, std::owner_less<>> m_Pictures;
    int64_t m_ReadCountAtLastTextureSearch = 0;
};
}    // namespace engine
