// Contacts between a box and a triangle. Bullet's general algorithm finds one point at a time, with
// tilted normals at the triangles' edges, and takes most of a step's time when there are many loose
// boxes.
#pragma once

#include <btBulletDynamicsCommon.h>

namespace engine
{
class BoxOnTriangle : public btCollisionAlgorithm
{
public:
    // Registers the algorithm with Bullet. Boxes that have sunk deep into a triangle still use
    // Bullet's general algorithm.
    class Factory : public btCollisionAlgorithmCreateFunc
    {
    public:
        Factory(btCollisionDispatcher& dispatcher, btCollisionConfiguration& configuration);
        btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                       const btCollisionObjectWrapper* box,
                                                       const btCollisionObjectWrapper*) override;

    private:
        btCollisionAlgorithmCreateFunc& m_GeneralFactory;
    };

    BoxOnTriangle(const btCollisionAlgorithmConstructionInfo& info,
                  btCollisionAlgorithmCreateFunc& general)
        : btCollisionAlgorithm(info), m_Info(info), m_GeneralFactory(general)
    {
    }

    void processCollision(const btCollisionObjectWrapper* box,
                          const btCollisionObjectWrapper* triangle, const btDispatcherInfo& info,
                          btManifoldResult* result) override;
    btScalar calculateTimeOfImpact(btCollisionObject*, btCollisionObject*, const btDispatcherInfo&,
                                   btManifoldResult*) override
    {
        return 1;
    }
    // The manifold belongs to the algorithm for the whole mesh, which also lists it.
    void getAllContactManifolds(btManifoldArray&) override {}

private:
    void UseGeneralAlgorithm(const btCollisionObjectWrapper* box,
                             const btCollisionObjectWrapper* triangle, const btDispatcherInfo& info,
                             btManifoldResult* result);

    btCollisionAlgorithmConstructionInfo m_Info;
    btCollisionAlgorithmCreateFunc& m_GeneralFactory;
};
}    // namespace engine
