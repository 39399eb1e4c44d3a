// Base of the components that are visible in the 3D world. Each adds itself to the draw lists of
// the cameras that may see it, and needs no graphics device.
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
    // Materials are shared with all users of the asset: to change one, call OwnMaterial.
    size_t MaterialCount() const { return m_Materials.size(); }
    std::shared_ptr<const Material> SharedMaterial(size_t slot = 0) const;
    // The renderer's own copy, created on first use. Null if the slot has no material.
    std::shared_ptr<Material> OwnMaterial(size_t slot = 0);
    // Replaces a material with one that other renderers may share.
    void SetMaterial(std::shared_ptr<Material> material, size_t slot = 0);
    void SetMaterials(std::vector<std::shared_ptr<Material>> materials);

    // --- what can be seen ---
    virtual Box Bounds() const { return {}; }    // world space; always drawn if empty
    // True if any camera had the renderer in view in one of the last two frames, or if fewer than
    // two frames were drawn since it was enabled. Without a Graphics, this is always true.
    bool IsSeen() const;
    // Sends "OnBecameVisible" or "OnBecameInvisible" to each renderer's object, after its first
    // frame and whenever its visibility has changed. Disabled components receive the message, too.
    static void NotifyVisibility();
    // Limits the distances from the camera at which the renderer is drawn, in metres. They are
    // multiplied by Quality::detail, and by the zoom relative to a field of view of 60 degrees.
    void SetDrawDistances(float from, float to);

    // Adds what should be drawn now. Called for each camera that shows the object's layer and sees
    // its bounds, if the distance is within SetDrawDistances.
    virtual void Draw(DrawList& list) const {}

    // All enabled renderers, in no particular order.
    static const std::vector<Renderer*>& All();
    static void DrawAll(DrawList& list);

protected:
    Renderer() = default;
    void OnEnable() override;
    void OnDisable() override;
    void OnCopied(const Component& source) override;

    std::vector<std::shared_ptr<Material>> m_Materials;

private:
    float m_MinDistance = 0;
    float m_MaxDistance = Infinity;
    std::vector<bool> m_IsOwn;    // by slot: true if the material is the renderer's own copy
    size_t m_Index = 0;           // in All()
    mutable int64_t m_LastSeenFrame = -1;
    int64_t m_FirstFrame = -1;
    std::optional<bool> m_WasVisible;    // as last reported
};

// Renders a mesh at its object. Mesh colliders on the same object use its triangles if they have
// none of their own.
class MeshRenderer : public Renderer, public TriangleSource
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

// Renders a mesh that is deformed by bones, which are scene objects.
class SkinnedRenderer : public MeshRenderer
{
    COMPONENT(SkinnedRenderer, MeshRenderer)

public:
    void SetBones(std::vector<Handle<SceneObject>> bones) { m_Bones = std::move(bones); }

    Box Bounds() const override;    // of the deformed mesh
    void Draw(DrawList& list) const override;

private:
    std::vector<Handle<SceneObject>> m_Bones;
};

// Renders triangles that change: ribbons, skid marks. They are in world space, wherever the object
// is. Call SetData in LateFrame; the mesh is uploaded at most once a frame.
class DynamicMesh : public Renderer
{
    COMPONENT(DynamicMesh, Renderer)

public:
    static constexpr size_t MaxVertices = 8192;

    const MeshData& Data() const { return m_Mesh.Data(); }
    // If the mesh has more than MaxVertices vertices, logs a warning and keeps the current one.
    void SetData(MeshData data);
    void Clear() { SetData({}); }

    // The mesh is only drawn while these bounds are in view. By default, it is always drawn.
    void SetBounds(const Box& bounds) { m_Bounds = bounds; }
    Box Bounds() const override { return m_Bounds; }
    void Draw(DrawList& list) const override;

private:
    Mesh m_Mesh;
    Box m_Bounds;
};
}    // namespace engine
