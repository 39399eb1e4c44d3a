// Renders with OpenGL ES 3.0. Only this class and its helpers call that library. Create the device
// while the context is current, and destroy it before the context.
#pragma once

#include "engine/render/GraphicsDevice.h"

namespace engine
{
struct GlProgram;
class GlOffscreenImage;

class GlDevice : public GraphicsDevice
{
public:
    GlDevice();
    ~GlDevice() override;

    void Draw(const Pass& pass) override;
    glm::ivec2 SizeOf(const Pass& targetPass) const override;
    void Copy(const Pass& targetPass, RenderTexture& into) override;
    bool CanRun(const Material& imageMaterial) override;
    void DrawImagePass(const Pass& targetPass, const Texture& source,
                       const ImagePass& imagePass) override;
    void Flush() override;
    void FreeFrameMemory() override;
    // Waits until the frame before last is finished, so that frames don't pile up. Call it between
    // two frames.
    void WaitForOlderFrame();
    void Prepare(const DrawList& list) override;
    std::string Name() const override { return m_Name; }
    bool IsSoftwareRenderer() const { return m_IsSoftware; }

    // The pixels of the screen as RGBA, bottom row first.
    std::vector<uint8_t> ReadPixels() const;
    // The number of triangles drawn since the device was created. Counts models and batches, but no
    // culled triangles.
    size_t DrawnTriangleCount() const { return m_DrawnTriangleCount; }

private:
    struct State;
    using Items = std::span<const DrawList::Item* const>;
    // For each item, the range of its remaining indices in m_State->visibleIndices, or null if the
    // item has no culler and is drawn whole.
    using CulledRanges = std::vector<std::optional<MeshData::Part>>;

    void BeginPass(const Pass& pass);
    void ResetState(const Pass& pass);
    glm::vec2 UseTarget(const Pass& pass);
    bool UsesLowResolution(const Pass& pass) const;
    void DrawOffscreenImage(GlOffscreenImage& image);
    void DrawSolid(const Pass& pass);
    void DrawSky(const Pass& pass);
    void DrawTransparent(const Pass& pass, std::span<const DrawList::Item> items);
    void DrawFading(const Pass& pass, std::span<const DrawList::Item> items, float opacity);
    void DrawCanvas(const Pass& pass);
    CulledRanges Cull(const Pass& pass, Items items);
    std::optional<MeshData::Part> Cull(const Pass& pass, const DrawList::Item& item);
    void DrawItems(const Pass& pass, Items items, const CulledRanges& ranges);
    void DrawItem(const Pass& pass, const DrawList::Item& item,
                  const std::optional<MeshData::Part>& visibleRange = {});
    void UseProgram(const Pass& pass, GlProgram& program);
    void ApplyMaterial(const GlProgram& program, const MaterialAppearance& appearance);
    void OverrideLight(const Pass& pass, GlProgram& program, const MaterialAppearance& appearance);
    void SetTransform(const GlProgram& program, const glm::mat4& toWorld);
    void SetBones(const GlProgram& program, std::span<const glm::mat4> bones);
    void SetMirrored(bool isMirrored);
    void DrawMesh(const DrawList::Item& item, const std::optional<MeshData::Part>& visibleRange);
    void DrawBatch(const Batch& batch);
    void CountTriangles(size_t triangles);

    std::string m_Name;
    bool m_IsSoftware = false;
    std::unique_ptr<State> m_State;
    size_t m_DrawnTriangleCount = 0;
    size_t m_TrianglesSinceFlush = 0;
    std::shared_ptr<bool> m_IsAlive = std::make_shared<bool>(true);
};
}    // namespace engine
