#include "engine/physics/MeshCollider.h"

#include "engine/base/Log.h"
#include "engine/physics/Forms.h"

namespace engine
{
DESCRIBE(MeshCollider, mesh, part, sheet, triangles)
DESCRIBE(ConvexCollider)

void MeshCollider::SetTriangles(Triangles own)
{
    triangles = std::move(own);
    ++m_Changes;
}

Triangles MeshCollider::GetTriangles() const
{
    if (!triangles.points.empty())
        return triangles;
    if (mesh)
        return mesh->Get(part);
    for (const Component* component : Object().Components())
        if (const auto* shown = dynamic_cast<const HasTriangles*>(component))
            return shown->GetTriangles();
    WarnOnce(Object().Name() + ": " + std::string(Class().Name()) + " has no triangles");
    return {};
}

Collider::FormValues MeshCollider::Values() const
{
    return {double(m_Changes), double(reinterpret_cast<uintptr_t>(mesh.get()))};
}

BulletForm MeshCollider::MakeForm(const glm::mat4& toHolder) const
{
    return {MakeMesh(GetTriangles(), toHolder)};
}

BulletForm ConvexCollider::MakeForm(const glm::mat4& toHolder) const
{
    return {MakeHull(GetTriangles().points, toHolder)};
}
}    // namespace engine
