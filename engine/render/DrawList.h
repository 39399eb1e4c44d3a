// The 3D triangles that one camera draws in one frame. Renderers add them, and the graphics device
// draws them.
#pragma once

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/View.h"

namespace engine
{
// Triangles generated for each frame, in world space: particles, trails, projected shadows. They
// share one material and one draw call.
class Batch
{
public:
    struct Vertex
    {
        glm::vec3 position;
        glm::vec2 uv;
        PackedColour colour;
    };

    // Vertices run clockwise from the lower left. `right` and `up` are vectors from the centre to
    // the sides.
    void AddQuad(const glm::vec3& centre, const glm::vec3& right, const glm::vec3& up,
                 const Colour& colour, const Rect& uv = {0, 0, 1, 1});
    void AddVertex(const glm::vec3& position, const glm::vec2& uv, const Colour& colour)
    {
        vertices.push_back({position, uv, Pack(colour)});
    }
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c)
    {
        triangles.insert(triangles.end(), {a, b, c});
    }

    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
};

class DrawList
{
public:
    struct Item
    {
        const Mesh* mesh = nullptr;      // null for a batch
        const Batch* batch = nullptr;    // null for a mesh
        uint32_t part = 0;
        std::shared_ptr<const Material> material;
        glm::mat4 toWorld{1};
        uint32_t firstBone = 0;
        uint32_t boneCount = 0;
        int queue = 0;
        int order = 0;
        float distance = 0;
    };

    explicit DrawList(const View& view) : m_View(view) {}

    const View& GetView() const { return m_View; }

    // Adds one part of a mesh. The mesh must exist until the frame is drawn. Bone matrices convert
    // from mesh space to world space.
    void Add(const Mesh& mesh, uint32_t part, std::shared_ptr<const Material> material,
             const glm::mat4& toWorld, std::span<const glm::mat4> bones = {});

    // Returns the batch shared by all users of this material and order. Add vertices right away,
    // and don't keep the reference. `distance` is how far your triangles are from the camera.
    Batch& BatchFor(const std::shared_ptr<const Material>& material, float distance, int order = 0);

    // AddPane covers `area`, in fractions of the image, either directly in front of the camera or
    // near its far plane.
    enum class Pane
    {
        Near,
        Far
    };
    void AddPane(const std::shared_ptr<const Material>& material, Pane pane, const Rect& area,
                 const Colour& colour = {});

    // Sorts each list by material queue. Within a queue, opaque items go front to back; transparent
    // ones go by `order`, then back to front. Items to draw between 2D shapes are in
    // ItemsBetweenWidgets.
    void Sort();
    const std::vector<Item>& SolidItems() const { return m_SolidItems; }
    const std::vector<Item>& TransparentItems() const { return m_TransparentItems; }
    const std::vector<Item>& ItemsBetweenWidgets() const { return m_ItemsBetweenWidgets; }
    bool IsEmpty() const
    {
        return m_SolidItems.empty() && m_TransparentItems.empty() && m_ItemsBetweenWidgets.empty();
    }
    std::span<const glm::mat4> Bones(const Item& item) const
    {
        return std::span(m_Bones).subspan(item.firstBone, item.boneCount);
    }

private:
    struct OpenBatch
    {
        std::shared_ptr<const Material> material;
        int order;
        float distance;
        Batch batch;
    };

    void AddItem(Item item);

    View m_View;
    std::vector<Item> m_SolidItems;
    std::vector<Item> m_TransparentItems;
    std::vector<Item> m_ItemsBetweenWidgets;
    std::vector<glm::mat4> m_Bones;
    // By pointer, so that references to the batches stay valid.
    std::vector<std::unique_ptr<OpenBatch>> m_Batches;
};
}    // namespace engine
