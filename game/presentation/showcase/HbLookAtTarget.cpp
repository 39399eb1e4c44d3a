/*
 * Turning and zooming run separately: LateFrame turns the object a little in each frame, while
 * IsActive starts a routine that zooms. Both follow the state that IsActive sets, and both rely on
 * the pose, the field of view and the home point that OnCreate records, so OnCreate must run
 * first.
 */
#include "game/presentation/showcase/HbLookAtTarget.h"

#include "engine/object/World.h"

namespace game
{
DESCRIBE(HbLookAtTarget, LookAtTarget, mMyCamera, speedPos, speedFiled, mField_of_View, mIsActive,
         mIsBackup, mIsCheck, IsActive, RestoreCamera)

void HbLookAtTarget::OnCreate()
{
    mTrans = mMyCamera ? mMyCamera->Object() : Object();
    m_vOriPosCam = mTrans->LocalPosition();
    m_vOriRotCam = mTrans->LocalRotation();
    if (mMyCamera)
        mField_of_View_Home = mMyCamera->FieldOfView();
    if (mIsBackup)
    {
        // A point 10 units ahead of this object stands for the original view. Without mIsBackup it
        // stays null, and LateFrame then never turns back.
        LookAtHome = engine::SceneObject::Create("LookAtHome", Object().Parent());
        LookAtHome->SetPosition(Object().Position() + Object().ForwardDirection() * 10.0f);
    }
}

void HbLookAtTarget::IsActive(bool looksAtTarget)
{
    mIsActive = looksAtTarget;
    // Clearing the flag here lets the next IsActive(false) turn the camera back again.
    if (looksAtTarget)
        mIsCheck = false;
    // Stops the zoom in progress, since two routines with different goals would pull the field of
    // view both ways.
    IEField.Stop();
    IEField = Run(Zoom(looksAtTarget ? mField_of_View : mField_of_View_Home));
}

void HbLookAtTarget::RestoreCamera()
{
    if (!mMyCamera)
        return;
    mMyCamera->SetFieldOfView(mField_of_View_Home);
    mTrans->SetLocalPosition(m_vOriPosCam);
    mTrans->SetLocalRotation(m_vOriRotCam);
}

void HbLookAtTarget::LateFrame(float seconds)
{
    const bool goesHome = !mIsActive && LookAtHome && !mIsCheck;
    if (!LookAtTarget || !mTrans || !(mIsActive || goesHome))
        return;
    const glm::vec3 toTarget =
        (goesHome ? LookAtHome : LookAtTarget)->Position() - mTrans->Position();
    // Once the view is within 0.05 of home, turning ends until the next activation. The length
    // test below avoids a rotation towards a zero vector, which has no direction.
    if (goesHome && engine::AngleBetween(toTarget, mTrans->ForwardDirection()) <= 0.05f)
        mIsCheck = true;
    else if (engine::Length(toTarget) > 0.001f)
        mTrans->SetRotation(
            engine::Slerp(mTrans->Rotation(), engine::LookRotation(toTarget), speedPos * seconds));
}

engine::Routine HbLookAtTarget::Zoom(float degrees)
{
    // Each frame covers a fraction of what remains: from 60 to 40 degrees, a frame of 0.02 s
    // covers 15% and gives 57. Such steps only approach the goal, hence the tolerance of 0.1. The
    // camera is checked again after the wait because it can disappear in between.
    while (mMyCamera && std::abs(mMyCamera->FieldOfView() - degrees) > 0.1f)
    {
        co_await engine::NextFrame();
        const float fraction = engine::World::Get().Time().FrameTime() * speedFiled;
        if (mMyCamera)
            mMyCamera->SetFieldOfView(engine::Lerp(mMyCamera->FieldOfView(), degrees, fraction));
    }
}
}    // namespace game
