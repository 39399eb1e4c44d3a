// Finds what may come into sight and that the device hasn't drawn yet: in the scenes, also where it
// is switched off, and in all templates and materials that are loaded.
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
    bool HasNews();    // a template or a material was loaded since
    // Sorted, with triangles that have no area. Draw it at once.
    DrawList TakeNews();
    // Loaded pictures of the interface that are decoded, a frame's worth of them; or all of them.
    std::vector<std::shared_ptr<Texture>> TakePictures(bool takesAll);

private:
    void AddTree(DrawList& list, const SceneObject& root);
    void AddRenderer(DrawList& list, const Renderer& renderer);
    void Add(DrawList& list, const Mesh* mesh, const std::shared_ptr<const Material>& material);

    // Known by their addresses: at worst, a new thing in the place of an old one stays cold.
    using Way = std::tuple<ShaderKind, Blending, bool, bool, int, const void*, const void*>;
    std::set<Way> m_Ways;
    std::set<const void*> m_Done;    // meshes, templates and loaded materials
    int64_t m_ReadCount = 0;

    std::map<std::weak_ptr<Texture>, bool, std::owner_less<>> m_Pictures;    // whether it was taken
    int64_t m_ReadCountOfPictures = 0;
};
}    // namespace engine
