/*
 * Keeps a list of the enabled renderers and, for each view, filters them by layer, bounds and
 * distance before they add themselves to its draw list. DrawAll stamps each renderer in view with
 * the count of drawn frames; IsSeen and NotifyVisibility only compare that stamp with the current
 * count. Materials are shared until a renderer asks for its own copy, which m_IsOwn records by
 * slot. Meshes are placed by their object, skinned ones by their bones, and dynamic ones are in
 * world space already.
 */
#include "engine/render/Renderer.h"

#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/Quality.h"

namespace engine
{
DESCRIBE(Renderer, m_Materials, m_MinDistance, m_MaxDistance)
DESCRIBE(MeshRenderer, m_Mesh)
DESCRIBE(SkinnedRenderer, m_Bones)
DESCRIBE(DynamicMesh)

static std::vector<Renderer*> s_RunningRenderers;

const std::vector<Renderer*>& Renderer::All()
{
    return s_RunningRenderers;
}

void Renderer::OnEnable()
{
    m_Index = s_RunningRenderers.size();
    s_RunningRenderers.push_back(this);
    m_FirstFrame = Graphics::DrawnFrameCount();
}

void Renderer::OnDisable()
{
    // The last renderer fills the gap, which avoids moving all the others. It must learn its new
    // index, or its own OnDisable would later remove the wrong entry. If this renderer is the last
    // one, it just overwrites itself.
    s_RunningRenderers[m_Index] = s_RunningRenderers.back();
    s_RunningRenderers[m_Index]->m_Index = m_Index;
    s_RunningRenderers.pop_back();
}

// --- materials ---

std::shared_ptr<const Material> Renderer::SharedMaterial(size_t slot) const
{
    // Draw may ask for more slots than there are materials, as a mesh can have more parts.
    const bool hasMaterial = slot < m_Materials.size() && m_Materials[slot];
    return hasMaterial ? m_Materials[slot] : Material::Standard();
}

std::shared_ptr<Material> Renderer::OwnMaterial(size_t slot)
{
    if (slot >= m_Materials.size() || !m_Materials[slot])
        return nullptr;
    // SetMaterials leaves m_IsOwn empty, so it can be shorter than m_Materials. The added slots
    // count as shared.
    m_IsOwn.resize(m_Materials.size());
    if (!m_IsOwn[slot])
        m_Materials[slot] = m_Materials[slot]->Copy();
    m_IsOwn[slot] = true;
    return m_Materials[slot];
}

void Renderer::SetMaterial(std::shared_ptr<Material> material, size_t slot)
{
    m_Materials.resize(std::max(m_Materials.size(), slot + 1));
    m_IsOwn.resize(m_Materials.size());
    m_Materials[slot] = std::move(material);
    m_IsOwn[slot] = false;
}

void Renderer::SetMaterials(std::vector<std::shared_ptr<Material>> materials)
{
    m_Materials = std::move(materials);
    m_IsOwn.clear();
}

// Copies the materials that only the original uses.
void Renderer::OnCopied(const Component& source)
{
    const auto& original = static_cast<const Renderer&>(source);
    m_IsOwn = original.m_IsOwn;
    // Without these copies, both renderers would take the same material for their own, and a
    // change to one would show on the other. Only slots with a material are ever marked as own, so
    // there is no null to copy.
    for (size_t i = 0; i < m_IsOwn.size(); ++i)
        if (m_IsOwn[i])
            m_Materials[i] = m_Materials[i]->Copy();
}

// --- what can be seen ---

bool Renderer::IsSeen() const
{
    const int64_t drawnFrames = Graphics::DrawnFrameCount();
    // A renderer enabled at count 10 counts as seen at 10 and 11. From 12 on, it must have been in
    // view at the current count or the one before.
    return drawnFrames < m_FirstFrame + 2 || m_LastSeenFrame >= drawnFrames - 1;
}

void Renderer::NotifyVisibility()
{
    // Messages are sent only after the loop, as their receivers may enable, disable or destroy
    // renderers, which would change the list during the iteration. The handles allow for renderers
    // that are gone by then.
    std::vector<Handle<Renderer>> changed;
    for (Renderer* renderer : s_RunningRenderers)
    {
        // The count must still be the one that DrawAll stamped, or every renderer would be
        // reported as invisible.
        const bool isVisible = renderer->m_LastSeenFrame == Graphics::DrawnFrameCount();
        // m_WasVisible starts without a value, which differs from both true and false, so the
        // first call always reports.
        if (std::exchange(renderer->m_WasVisible, isVisible) != isVisible)
            changed.emplace_back(renderer);
    }
    for (const Handle<Renderer>& renderer : changed)
        if (renderer)
            renderer->Object().Send(*renderer->m_WasVisible ? "OnBecameVisible"
                                                            : "OnBecameInvisible");
}

void Renderer::SetDrawDistances(float from, float to)
{
    m_MinDistance = from;
    m_MaxDistance = to;
}

// How many times larger objects appear than with a field of view of 60 degrees.
static float ZoomOf(const View& view)
{
    // This element is 1 in a perspective projection and 0 in a parallel one. A field of view of 60
    // degrees gives a zoom of 1, one of 30 degrees about 2.15.
    const bool isPerspective = view.Projection()[2][3] != 0;
    return isPerspective ? std::abs(view.Projection()[1][1]) * std::tan(glm::radians(30.0f)) : 1;
}

void Renderer::DrawAll(DrawList& list)
{
    const View& view = list.GetView();
    const float detail = Quality::Now().detail * ZoomOf(view);
    // A margin, as interpolated objects are drawn slightly off their current position.
    const glm::vec3 slack(0.5f);
    for (const Renderer* renderer : s_RunningRenderers)
    {
        if (!view.ShowsLayer(renderer->Object().Layer()))
            continue;
        Box bounds = renderer->Bounds();
        if (!bounds.IsEmpty())
        {
            bounds.low -= slack;
            bounds.high += slack;
            if (!view.Sees(bounds))
                continue;
        }
        // Set before the distance is tested, so a renderer in view but outside its draw distances
        // still counts as seen.
        renderer->m_LastSeenFrame = Graphics::DrawnFrameCount();
        const bool hasDistanceLimits =
            renderer->m_MinDistance > 0 || renderer->m_MaxDistance < Infinity;
        // Dividing the distance has the same effect as multiplying both limits: with a detail of
        // 1.5, an object 90 m away is treated as if it were at 60 m.
        const float distance =
            hasDistanceLimits ? Distance(view.Eye(), renderer->Object().Position()) / detail : 0;
        // The upper limit is excluded, so of two models with the ranges 0 to 50 and 50 to 100,
        // exactly one is drawn at 50.
        if (distance >= renderer->m_MinDistance && distance < renderer->m_MaxDistance)
            renderer->Draw(list);
    }
}

// --- meshes ---

Box MeshRenderer::Bounds() const
{
    return m_Mesh ? m_Mesh->Bounds().Transformed(Object().WorldMatrix()) : Box();
}

void MeshRenderer::Draw(DrawList& list) const
{
    if (!m_Mesh)
        return;
    const glm::mat4 toWorld = Object().InterpolatedMatrix();
    for (size_t part = 0; part < m_Mesh->PartCount(); ++part)
        list.Add(*m_Mesh, uint32_t(part), SharedMaterial(part), toWorld);
}

Triangles MeshRenderer::GetTriangles() const
{
    return m_Mesh ? Triangles{m_Mesh->Data().positions, m_Mesh->Data().triangles} : Triangles();
}

Box SkinnedRenderer::Bounds() const
{
    // Stays empty if no bone has both an object and bounds, and DrawAll then draws the mesh
    // without testing whether it's in view.
    Box bounds;
    const size_t count = m_Mesh ? std::min(m_Mesh->BoneBounds().size(), m_Bones.size()) : 0;
    for (size_t i = 0; i < count; ++i)
        if (const SceneObject* bone = m_Bones[i].Get(); bone && !m_Mesh->BoneBounds()[i].IsEmpty())
            bounds.Grow(m_Mesh->BoneBounds()[i].Transformed(bone->WorldMatrix()));
    return bounds;
}

void SkinnedRenderer::Draw(DrawList& list) const
{
    if (!m_Mesh)
        return;
    const std::vector<glm::mat4>& toBones = m_Mesh->Data().toBones;
    // Bones without an object keep this matrix, so their vertices follow the renderer's object
    // undeformed.
    std::vector<glm::mat4> bones(toBones.size(), Object().InterpolatedMatrix());
    // Either list may be longer, so only bones that are in both are placed. Each matrix first
    // takes a vertex into its bone's space, then into the world.
    for (size_t i = 0; i < std::min(bones.size(), m_Bones.size()); ++i)
        if (const SceneObject* bone = m_Bones[i].Get())
            bones[i] = bone->InterpolatedMatrix() * toBones[i];
    for (size_t part = 0; part < m_Mesh->PartCount(); ++part)
        list.Add(*m_Mesh, uint32_t(part), SharedMaterial(part), Object().InterpolatedMatrix(),
                 bones);
}

void DynamicMesh::SetData(MeshData data)
{
    if (data.positions.size() > MaxVertices)
    {
        WarnOnce(Object().Name() + ": a dynamic mesh has at most " + std::to_string(MaxVertices) +
                 " vertices, it isn't changed");
        return;
    }
    m_Mesh.SetData(std::move(data));
}

void DynamicMesh::Draw(DrawList& list) const
{
    // The vertices are in world space, so the matrix is the identity. After Clear, there is
    // nothing to add.
    if (!m_Mesh.Data().triangles.empty())
        list.Add(m_Mesh, 0, SharedMaterial(), glm::mat4(1));
}
}    // namespace engine
