// How a box touches a triangle. Bullet's general way finds one point at a time, with normals that
// lean at the triangles' edges, and takes most of the time of a step with many loose boxes.
#pragma once

#include <btBulletDynamicsCommon.h>

namespace engine
{
class BoxOnTriangle : public btCollisionAlgorithm
{
public:
    // Registers it; `general` takes over where a box has sunk in deep.
    class Maker : public btCollisionAlgorithmCreateFunc
    {
    public:
        Maker(btCollisionDispatcher& dispatcher, btCollisionConfiguration& configuration);
        btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                       const btCollisionObjectWrapper* box,
                                                       const btCollisionObjectWrapper*) override;

    private:
        btCollisionAlgorithmCreateFunc& m_General;
    };

    BoxOnTriangle(const btCollisionAlgorithmConstructionInfo& info,
                  btCollisionAlgorithmCreateFunc& general)
        : btCollisionAlgorithm(info), m_Info(info), m_General(general)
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
    void getAllContactManifolds(btManifoldArray&) override {}    // the mesh's algorithm keeps them

private:
    void LeaveToGeneral(const btCollisionObjectWrapper* box,
                        const btCollisionObjectWrapper* triangle, const btDispatcherInfo& info,
                        btManifoldResult* result);

    btCollisionAlgorithmConstructionInfo m_Info;
    btCollisionAlgorithmCreateFunc& m_General;
};
}    // namespace engine
