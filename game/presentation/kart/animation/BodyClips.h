// The clips that a kart's body plays for its events. Some events share a clip.
#pragma once

namespace game
{
// Pairs the name of a clip with the layer it plays on. The constants below are copied into the
// lists by value, so an edit to a constant also changes its entries there. Constants that share a
// name also share a layer; keep it so when a clip is reused, or one clip would have two layers.
struct BodyClip
{
    // Equal names may or may not point to the same literal, so compare the text, not the pointers.
    const char* name;
    int layer;    // higher layers override lower ones
};
}    // namespace game

namespace game::body_clips
{
// Everything on layers 1 to 3 overrides these clips. The order of the declarations has no effect
// on the numbers: m_AnimDriftNormal is the fourth constant here but has index 14 in ClipsByNumber.
inline constexpr BodyClip m_AnimDrivingNormal{"DrivingNormal", 0};
inline constexpr BodyClip m_AnimDrivingRough{"DrivingRough", 0};
inline constexpr BodyClip m_AnimDrivingRoadSide{"DrivingRoadside", 0};
inline constexpr BodyClip m_AnimDriftNormal{"DriftNormal", 0};
// Stands in neither ClipsByNumber nor Gliding, so it has no number to send. An entry put in the
// middle of ClipsByNumber would shift the numbers after it.
inline constexpr BodyClip m_AnimChangeTire{"ChangeTire1", 0};

inline constexpr BodyClip m_AnimStartAccel{"AccelStart", 1};
// Shares "BoostInstant" with m_AnimBoostInstant1L. The two stand at indices 4 and 6, and since the
// first index counts, both are sent as 4.
inline constexpr BodyClip m_AnimStartBooster{"BoostInstant", 1};
inline constexpr BodyClip m_AnimBreak{"HitBreak", 1};
inline constexpr BodyClip m_AnimBoostInstant1L{"BoostInstant", 1};
inline constexpr BodyClip m_AnimBoostInstant2L{"DriftBoost2", 1};
inline constexpr BodyClip m_AnimBoostInstant3L{"DriftBoost3", 1};
inline constexpr BodyClip m_AnimBoost1L{"Boost1", 1};
inline constexpr BodyClip m_AnimBoost2L{"Boost2", 1};
inline constexpr BodyClip m_AnimBoost3L{"Boost3", 1};
// Names "Boost1" as m_AnimBoost1L does, so its number is 9 and not its own index 12.
inline constexpr BodyClip m_AnimBoostZone{"Boost1", 1};
// This is the same clip as m_AnimGlidingNormal. Its entry at index 13 comes before those of
// Gliding, so the number of "GlidingNormal" doesn't depend on which gliding clips the model has.
inline constexpr BodyClip m_AnimJumpZone{"GlidingNormal", 1};
inline constexpr BodyClip m_AnimGlidingNormal{"GlidingNormal", 1};
inline constexpr BodyClip m_AnimGlidingR1{"GlidingR1", 1};
inline constexpr BodyClip m_AnimGlidingR2{"GlidingR2", 1};
inline constexpr BodyClip m_AnimGlidingV1{"GlidingV1", 1};
inline constexpr BodyClip m_AnimGlidingV2{"GlidingV2", 1};
inline constexpr BodyClip m_AnimGlidingT1{"GlidingT1", 1};
inline constexpr BodyClip m_AnimGlidingT2{"GlidingT2", 1};

// Layer 2 overrides driving and boosts but yields to layer 3. The clips 1F, 1B, 1L and 1R serve
// fences, objects and vehicles alike, so they are sent as 15 to 18, the indices of the fence
// entries, whatever was hit.
inline constexpr BodyClip m_AnimFenceCollide1F{"Collide1F", 2};
inline constexpr BodyClip m_AnimFenceCollide1B{"Collide1B", 2};
inline constexpr BodyClip m_AnimFenceCollide1L{"Collide1L", 2};
inline constexpr BodyClip m_AnimFenceCollide1R{"Collide1R", 2};
inline constexpr BodyClip m_AnimFenceCollide2F{"Collide2F", 2};
// Names "Collide1B", so its entry at index 20 is sent as 16, the number of m_AnimFenceCollide1B.
inline constexpr BodyClip m_AnimFenceCollide2B{"Collide1B", 2};
inline constexpr BodyClip m_AnimFenceCollide2L{"Collide2L", 2};
inline constexpr BodyClip m_AnimFenceCollide2R{"Collide2R", 2};
inline constexpr BodyClip m_AnimFenceCollide3L1{"Collide3L1", 2};
inline constexpr BodyClip m_AnimFenceCollide3R1{"Collide3R1", 2};
inline constexpr BodyClip m_AnimFenceCollide3L2{"Collide3L2", 2};
inline constexpr BodyClip m_AnimFenceCollide3R2{"Collide3R2", 2};
inline constexpr BodyClip m_AnimFenceCollide4{"Collide4", 2};
inline constexpr BodyClip m_AnimCollideDrop1{"CollideDrop1", 2};
inline constexpr BodyClip m_AnimObjectCollide1F{"Collide1F", 2};
inline constexpr BodyClip m_AnimObjectCollide1B{"Collide1B", 2};
inline constexpr BodyClip m_AnimObjectCollide1L{"Collide1L", 2};
inline constexpr BodyClip m_AnimObjectCollide1R{"Collide1R", 2};
// The sides cross here: L names "Collide3R1" and R names "Collide3L1". Their numbers are therefore
// 24 and 23, from the fence entries, and not 33 and 34.
inline constexpr BodyClip m_AnimResetCollideL{"Collide3R1", 2};
inline constexpr BodyClip m_AnimResetCollideR{"Collide3L1", 2};
// Sent as 28, the first index of "CollideDrop1". m_AnimCollideDrop1 is listed again at index 40;
// that entry supplies no number but holds its place, and without it each later number would drop
// by one.
inline constexpr BodyClip m_AnimResetEscape{"CollideDrop1", 2};
inline constexpr BodyClip m_AnimVehicleCollide1F{"Collide1F", 2};
inline constexpr BodyClip m_AnimVehicleCollide1B{"Collide1B", 2};
inline constexpr BodyClip m_AnimVehicleCollide1L{"Collide1L", 2};
inline constexpr BodyClip m_AnimVehicleCollide1R{"Collide1R", 2};
inline constexpr BodyClip m_AnimElectricShock{"ElectricShock2", 2};
inline constexpr BodyClip m_AnimElectricShockRestore{"Restore1", 2};

// Layer 3 is the highest in use, so these clips override even collisions.
inline constexpr BodyClip m_AnimMissileHit1{"MissileHit1", 3};
inline constexpr BodyClip m_AnimMissileHit2{"MissileHit2", 3};
inline constexpr BodyClip m_AnimBananaCollide1{"BananaCollide1", 3};
// The list has this pair in the other order: "TimeBombHitL" is 46 and "TimeBombHitR" is 47.
inline constexpr BodyClip m_AnimTimeBombHitR{"TimeBombHitR", 3};
inline constexpr BodyClip m_AnimTimeBombHitL{"TimeBombHitL", 3};
inline constexpr BodyClip m_AnimSideDashR{"SideDashR", 3};
inline constexpr BodyClip m_AnimSideDashL{"SideDashL", 3};
inline constexpr BodyClip m_AnimSideHitR{"SideHitR", 3};
inline constexpr BodyClip m_AnimSideHitL{"SideHitL", 3};

// A clip's number, which is sent to other devices, is its first index in this list. The clips in
// Gliding follow, except those that the model lacks.
inline constexpr BodyClip ClipsByNumber[] = {m_AnimDrivingNormal,
                                             m_AnimDrivingRough,
                                             m_AnimDrivingRoadSide,
                                             m_AnimStartAccel,
                                             m_AnimStartBooster,
                                             m_AnimBreak,
                                             m_AnimBoostInstant1L,
                                             m_AnimBoostInstant2L,
                                             m_AnimBoostInstant3L,
                                             m_AnimBoost1L,
                                             m_AnimBoost2L,
                                             m_AnimBoost3L,
                                             m_AnimBoostZone,
                                             m_AnimJumpZone,
                                             m_AnimDriftNormal,
                                             m_AnimFenceCollide1F,
                                             m_AnimFenceCollide1B,
                                             m_AnimFenceCollide1L,
                                             m_AnimFenceCollide1R,
                                             m_AnimFenceCollide2F,
                                             m_AnimFenceCollide2B,
                                             m_AnimFenceCollide2L,
                                             m_AnimFenceCollide2R,
                                             m_AnimFenceCollide3L1,
                                             m_AnimFenceCollide3R1,
                                             m_AnimFenceCollide3L2,
                                             m_AnimFenceCollide3R2,
                                             m_AnimFenceCollide4,
                                             m_AnimCollideDrop1,
                                             m_AnimObjectCollide1F,
                                             m_AnimObjectCollide1B,
                                             m_AnimObjectCollide1L,
                                             m_AnimObjectCollide1R,
                                             m_AnimResetCollideL,
                                             m_AnimResetCollideR,
                                             m_AnimResetEscape,
                                             m_AnimVehicleCollide1F,
                                             m_AnimVehicleCollide1B,
                                             m_AnimVehicleCollide1L,
                                             m_AnimVehicleCollide1R,
                                             m_AnimCollideDrop1,
                                             m_AnimElectricShock,
                                             m_AnimElectricShockRestore,
                                             m_AnimMissileHit1,
                                             m_AnimMissileHit2,
                                             m_AnimBananaCollide1,
                                             m_AnimTimeBombHitL,
                                             m_AnimTimeBombHitR,
                                             m_AnimSideDashR,
                                             m_AnimSideDashL,
                                             m_AnimSideHitR,
                                             m_AnimSideHitL};
// ClipsByNumber has 52 entries, so these take the indices from 52 on. If the model has all seven,
// "GlidingR1" is 53 and "GlidingT2" is 58; if it lacks "GlidingR1", "GlidingR2" moves from 54 to
// 53. Two devices therefore agree on these numbers only if their models have the same gliding
// clips. An entry added to ClipsByNumber shifts them too, except "GlidingNormal", which keeps 13.
inline constexpr BodyClip Gliding[] = {m_AnimGlidingNormal, m_AnimGlidingR1, m_AnimGlidingR2,
                                       m_AnimGlidingV1,     m_AnimGlidingV2, m_AnimGlidingT1,
                                       m_AnimGlidingT2};
}    // namespace game::body_clips
