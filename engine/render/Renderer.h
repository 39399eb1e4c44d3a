// Components that show something. Each adds what it shows to the list of every camera that may see
// it; none of them needs a graphics device.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/physics/Triangles.h"
#include "engine/render/DrawList.h"

namespace engine
{
class Renderer : public Component
{
    COMPONENT(Renderer, Component)

public:
    // --- materials ---
    // Shared with all who use the same asset: never written through a renderer.
    size_t MaterialCount() const { return m_Materials.size(); }
    std::shared_ptr<const Material> SharedMaterial(size_t slot = 0) const;
    // The renderer's own copy, made when first asked for. None for a slot that doesn't exist.
    std::shared_ptr<Material> OwnMaterial(size_t slot = 0);
    // Shows this one from now on, shared.
    void SetMaterial(std::shared_ptr<Material> material, size_t slot = 0);
    void SetMaterials(std::vector<std::shared_ptr<Material>> materials);

    // --- what can be seen ---
    virtual Box Bounds() const { return {}; }    // in the world; empty: always drawn
    // Whether any camera drew it in the last picture. True in doubt: before the second picture, and
    // when nothing is drawn at all.
    bool IsSeen() const;
    // After its first picture, and whenever that changes, its object gets the message
    // "OnBecameVisible" or "OnBecameInvisible". It reaches disabled components, too.
    static void TellVisibility();
    // Draws it only at these distances from the camera, in metres.
    void SetDistances(float from, float to);

    // Adds what is to be drawn now. Called once for each camera that shows the object's layer and
    // sees its bounds.
    virtual void Draw(DrawList& list) const {}

    // All that run, in no order.
    static const std::vector<Renderer*>& All();
    static void DrawAll(DrawList& list);

protected:
    Renderer() = default;
    void OnEnable() override;
    void OnDisable() override;
    void OnCopied(const Component& source) override;

    std::vector<std::shared_ptr<Material>> m_Materials;

private:
    float m_ShownFrom = 0;
    float m_ShownTo = Infinity;
    std::vector<bool> m_IsOwn;    // by slot
    size_t m_Index = 0;           // in All()
    mutable int64_t m_LastSeen = -1;
    int64_t m_FirstPicture = -1;
    std::optional<bool> m_WasVisible;    // as its object was told
};

// Shows a mesh where its object stands. Mesh colliders beside it take its triangles.
class MeshRenderer : public Renderer, public HasTriangles
{
    COMPONENT(MeshRenderer, Renderer)

public:
    const std::shared_ptr<Mesh>& GetMesh() const { return m_Mesh; }
    void SetMesh(std::shared_ptr<Mesh> mesh) { m_Mesh = std::move(mesh); }

    Box Bounds() const override;
    void Draw(DrawList& list) const override;
    Triangles GetTriangles() const override;

protected:
    std::shared_ptr<Mesh> m_Mesh;
};

// Shows a mesh that bends with the objects that serve as its bones.
class SkinnedRenderer : public MeshRenderer
{
    COMPONENT(SkinnedRenderer, MeshRenderer)

public:
    void SetBones(std::vector<Handle<SceneObject>> bones) { m_Bones = std::move(bones); }

    Box Bounds() const override;    // follows the pose
    void Draw(DrawList& list) const override;

private:
    std::vector<Handle<SceneObject>> m_Bones;
};

// Shows triangles that change: ribbons, skid marks. They are given in the world, wherever the
// object stands. Fill it in LateFrame; it reaches the device at most once a picture.
class DynamicMesh : public Renderer
{
    COMPONENT(DynamicMesh, Renderer)

public:
    static constexpr size_t MostCorners = 8192;

    const MeshData& Data() const { return m_Mesh.Data(); }
    // What goes beyond MostCorners is refused with a line in the log.
    void SetData(MeshData data);
    void Clear() { SetData({}); }

    // Drawn whenever these are in sight; without them, always.
    void SetBounds(const Box& bounds) { m_Bounds = bounds; }
    Box Bounds() const override { return m_Bounds; }
    void Draw(DrawList& list) const override;

private:
    Mesh m_Mesh;
    Box m_Bounds;
};
}    // namespace engine
