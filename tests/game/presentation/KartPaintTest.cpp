/*
 * Checks that fades, the mirror effect, team colours and a nearby camera change the paint of the
 * right kart only, and that temporary effects give it back exactly. The look of all materials is
 * flattened into numbers once, before any effect starts, and later looks are compared with it.
 * Both karts have the same model and driver, so the one stored look serves to show that the first
 * is restored and that the second was never touched. Expected values follow from the fade times:
 * the tests stop in the middle of a fade, while it holds and after its end.
 */
#include "game/assets/ResourceLoader.h"
#include "game/context/RaceLayers.h"
#include "game/patterns/balloon/YxPatternBallon.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "tests/game/presentation/KartWithVisuals.h"

using namespace engine;
using namespace game;

class KartPaint : public KartWithVisuals
{
protected:
    // The materials of all meshes of a car and its driver, visible or not.
    static std::vector<std::shared_ptr<const Material>> MaterialsOf(const YxVehicleBase& car)
    {
        std::vector<std::shared_ptr<const Material>> materials;
        for (const Renderer* mesh :
             car.Object().GetAllInSubtree<MeshRenderer>(Search::WithInactive))
            for (size_t slot = 0; slot < mesh->MaterialCount(); ++slot)
                materials.push_back(mesh->SharedMaterial(slot));
        return materials;
    }
    // Gives 19 numbers for each material: shader, blending and shininess, then four colours of
    // four channels. Looks are compared exactly, so a restored material that is off by a rounding
    // error counts as changed.
    static std::vector<std::vector<float>> LookOf(const YxVehicleBase& car)
    {
        std::vector<std::vector<float>> looks;
        for (const auto& material : MaterialsOf(car))
        {
            const MaterialAppearance& appearance = material->Appearance();
            looks.push_back(
                {float(appearance.shader), float(appearance.blending), appearance.shininess});
            for (const Colour& each : {appearance.colour, appearance.fresnelColour,
                                       appearance.emission, appearance.highlight})
                looks.back().insert(looks.back().end(), {each.r, each.g, each.b, each.a});
        }
        return looks;
    }
    // The material is looked up on each call, so a test sees the one in use at that moment even if
    // an effect has exchanged it.
    const Material& Paint() const
    {
        return *m_Kart.Get<VehicleVisuals>()->m_ListModelMaterial.front();
    }

    YxVehicleBase& m_OtherKart = AddKartWithVisuals(DqPlayerType::AI);
    // This must stay an initialiser, so that the look is taken before a test body can start an
    // effect.
    const std::vector<std::vector<float>> m_OriginalLook = LookOf(m_Kart);
};

TEST_F(KartPaint, FadesAffectEveryMaterialOfOneKartAndRestoreIt)
{
    // A whole fade takes two seconds here: 0.5 to disappear, 1 hidden and 0.5 to return. The
    // checks fall at 0.25, 1.25 and 2.15 seconds.
    m_Kart.m_Effects.m_fInvisibleDuration = 1;
    for (const bool isHalfTransparent : {true, false})
    {
        isHalfTransparent ? m_Kart.Looks().ApplyHalfTransparency(0.5f)
                          : m_Kart.Looks().ApplyTransparency(0.5f);
        Drive(0.25f);
        // Halfway down, alpha is 0.6 on the way from 1 to 0.2, or 0.5 on the way from 1 to 0.
        EXPECT_NEAR(Paint().GetColour().a, isHalfTransparent ? 0.6f : 0.5f, 0.05f);
        Drive(1);
        for (const auto& material : MaterialsOf(m_Kart))
        {
            EXPECT_FLOAT_EQ(material->GetColour().a, isHalfTransparent ? 0.2f : 0)
                << material->Name();
            EXPECT_EQ(material->Appearance().blending, Blending::Alpha) << material->Name();
        }
        // Only a kart that vanishes completely loses its shadow; a half transparent one keeps it.
        EXPECT_EQ(Part("EFFECT_SHADOW").IsActive(), isHalfTransparent);
        EXPECT_EQ(LookOf(m_OtherKart), m_OriginalLook);
        Drive(0.9f);
        EXPECT_EQ(LookOf(m_Kart), m_OriginalLook);
        EXPECT_TRUE(Part("EFFECT_SHADOW").IsActive() && Part("EFFECT_BODY2").IsActive());
    }
}

TEST_F(KartPaint, FadedKartCanBeRestoredEarly)
{
    // With a minute of invisibility, the kart can't come back by itself during the test, so what
    // is seen is the work of the roll-back.
    m_Kart.m_Effects.m_fInvisibleDuration = 60;
    for (const bool isHalfTransparent : {true, false})
    {
        isHalfTransparent ? m_Kart.Looks().ApplyHalfTransparency(0)
                          : m_Kart.Looks().ApplyTransparency(0);
        Drive(0.1f);
        auto& visuals = *m_Kart.Get<VehicleVisuals>();
        isHalfTransparent ? visuals.RollBackHalfTransparency(0.5f)
                          : visuals.RollBackTransparency(0.5f);
        Drive(0.25f);
        // Halfway back up, alpha is 0.6 between 0.2 and 1, or 0.5 between 0 and 1. The shadow of a
        // vanished kart is still off at this point.
        EXPECT_NEAR(Paint().GetColour().a, isHalfTransparent ? 0.6f : 0.5f, 0.05f);
        EXPECT_EQ(Part("EFFECT_SHADOW").IsActive(), isHalfTransparent);
        Drive(0.4f);
        EXPECT_EQ(LookOf(m_Kart), m_OriginalLook);
        EXPECT_TRUE(Part("EFFECT_SHADOW").IsActive());
    }
}

TEST_F(KartPaint, FinishCameraHidesOtherKartsNearItsTarget)
{
    auto& camera = *ResourceLoader::Instantiate<YxVehicleCamera>("Prefab/RaceCamera");
    camera.SetTargetVehicle(m_Kart);
    camera.EnableFinishCamera(true);
    Drive(0.5f);
    EXPECT_EQ(MaterialsOf(m_OtherKart).front()->GetColour().a, 0);
    EXPECT_EQ(LookOf(m_Kart), m_OriginalLook);
    // The other kart stands 5 metres beside the target. Moving the target 20 metres on takes the
    // camera away from it, and it must reappear.
    m_Kart.Object().SetPosition({0, 0.1f, 20});
    Drive(0.5f);
    EXPECT_EQ(LookOf(m_OtherKart), m_OriginalLook);
}

TEST_F(KartPaint, FadedKartsHideTheirItemsUntilTheyReappear)
{
    const auto tieBalloon = [&]() -> const SceneObject&
    {
        const auto balloon = Content::Load<Template>("Items/Patterns/BallonFloating");
        return *YxPatternBallon::Spawn(balloon, &m_OtherKart, 60, 0, {})
                    ->Object()
                    .FindBelow("Body");
    };
    const SceneObject& early = tieBalloon();
    Drive(0.1f);
    VehicleVisuals& visuals = *m_OtherKart.Get<VehicleVisuals>();
    visuals.FadeAway(true);
    Drive(0.1f);
    EXPECT_EQ(early.Layer(), m_LayerHide);
    // This balloon is tied on while the kart is already hidden, so it isn't enough to hide the
    // items present when the fade begins.
    const SceneObject& late = tieBalloon();
    Drive(0.1f);
    EXPECT_EQ(late.Layer(), m_LayerHide);
    visuals.FadeAway(false);
    Drive(0.1f);
    EXPECT_EQ(early.Layer(), m_LayerDefault);
    EXPECT_EQ(late.Layer(), m_LayerDefault);
}

TEST_F(KartPaint, RivalsNearTheCameraFadeEvenDuringOtherFades)
{
    SceneObject& camera =
        ResourceLoader::Instantiate<YxVehicleCamera>("Prefab/RaceCamera")->Object();
    // Places the camera this far above the rival and returns the rival's alpha after a moment.
    const auto alphaFrom = [&](float metres)
    {
        camera.SetPosition(m_OtherKart.Object().Position() + Up * metres);
        Drive(0.02f);
        return MaterialsOf(m_OtherKart).front()->GetColour().a;
    };
    EXPECT_EQ(alphaFrom(1), 0);
    // Distance alone makes the rival invisible at 1 metre and half visible at 3.4, and leaves it
    // unchanged at 5.
    EXPECT_NEAR(alphaFrom(3.4f), 0.5f, 0.02f);
    m_OtherKart.m_Effects.m_fInvisibleDuration = 60;
    m_OtherKart.Looks().ApplyHalfTransparency(0);
    // The two fades are multiplied: 0.5 for the distance times 0.2 for the half transparency gives
    // 0.1. At 5 metres only the 0.2 remains.
    EXPECT_NEAR(alphaFrom(3.4f), 0.1f, 0.02f);
    EXPECT_FLOAT_EQ(alphaFrom(5), 0.2f);
    // Brings the camera close again, so that the roll-back happens during the distance fade and
    // must leave that one in place.
    alphaFrom(3.4f);
    m_OtherKart.Get<VehicleVisuals>()->RollBackHalfTransparency(0);
    EXPECT_NEAR(alphaFrom(3.4f), 0.5f, 0.02f);
    alphaFrom(5);
    EXPECT_EQ(LookOf(m_OtherKart), m_OriginalLook);

    // The player's own kart stays fully visible even at a distance at which a rival vanishes.
    camera.SetPosition(m_Kart.Object().Position() + Up);
    Drive(0.02f);
    EXPECT_EQ(LookOf(m_Kart), m_OriginalLook);
}

TEST_F(KartPaint, OnlyThePlayersKartPlaysASoundWhenItReappears)
{
    // Stands in for the race's sound while it exists and counts one kind of sound. The destructor
    // must clear the global pointer, because the recorder ends with the test and the pointer would
    // dangle. The using-declaration keeps other overloads of the base visible, which the override
    // would hide.
    struct SoundRecorder : RaceSound
    {
        SoundRecorder() { YxGameGlobals::Use(this); }
        ~SoundRecorder() override { YxGameGlobals::Use(static_cast<RaceSound*>(nullptr)); }
        using RaceSound::PlaySoundFx;
        void PlaySoundFx(SOUND_FX sound) override { guards += sound == SOUND_FX::GUARD; }

        int guards = 0;
    } recorder;
    Drive(0.1f);
    for (YxVehicleBase* car : {&m_OtherKart, &m_Kart})
    {
        // With no hidden time, fading out and back takes 0.5 seconds each, so both karts reappear
        // after one second.
        car->m_Effects.m_fInvisibleDuration = 0;
        car->Looks().ApplyHalfTransparency(0.5f);
    }
    EXPECT_NEAR(DriveUntil([&] { return recorder.guards > 0; }), 1, 0.1f);
    // Gives a sound from the other kart time to arrive before the count is checked.
    Drive(0.2f);
    EXPECT_EQ(recorder.guards, 1);
}

TEST_F(KartPaint, MirrorEffectEndsAndRestoresThePaint)
{
    const EffectTable& effects = m_Kart.Get<YxVehicleEffect>()->Table();
    m_Kart.Looks().StartReflectShader();
    Drive(0.4f);
    EXPECT_EQ(Paint().Appearance().shader, ShaderKind::Mirror);
    EXPECT_EQ(LookOf(m_OtherKart), m_OriginalLook);
    // At 1.1 seconds the paint is back but the effect is still on; it goes off later, within
    // another second.
    Drive(0.7f);
    EXPECT_EQ(LookOf(m_Kart), m_OriginalLook);
    EXPECT_TRUE(effects.IsOn("ACTING"));
    Drive(1);
    EXPECT_FALSE(effects.IsOn("ACTING"));
}

TEST_F(KartPaint, OverlappingFadesAndMirrorsRestoreTheOriginalPaint)
{
    m_Kart.m_Effects.m_fInvisibleDuration = 0.2f;
    // The gaps place the calls at different stages of each other. Since the transparency lasts 0.5
    // + 0.2 + 0.5 seconds, the second mirror meets it on its way out at gaps of 0.1 and 0.4, and
    // on its way back at 0.8.
    for (const float gap : {0.1f, 0.4f, 0.8f})
    {
        m_Kart.Looks().StartReflectShader();
        Drive(gap);
        m_Kart.Looks().ApplyTransparency(0.5f);
        Drive(gap);
        m_Kart.Looks().StartReflectShader();
        Drive(gap);
        m_Kart.Looks().ApplyHalfTransparency(0);
        Drive(0.1f);
        // The latest request decides, whatever was still running. It fades at once and holds for
        // 0.2 seconds, so 0.1 seconds later alpha must be exactly 0.2.
        EXPECT_FLOAT_EQ(Paint().GetColour().a, 0.2f) << gap;
        Drive(3);
        EXPECT_EQ(LookOf(m_Kart), m_OriginalLook) << gap;
        EXPECT_TRUE(Part("EFFECT_BODY2").IsActive()) << gap;
    }
}

TEST_F(KartPaint, TeamsWearTheirColour)
{
    m_Kart.m_Team = DqTeamColor::BLUE;
    m_Kart.Looks().ApplyTeamColor();
    Drive(1.1f);
    EXPECT_GT(Paint().GetColour().b, 0.8f);
    EXPECT_LT(Paint().GetColour().r, 0.2f);
    EXPECT_LE(Paint().GetColour("_Emission").b, 0.5f);
    EXPECT_EQ(LookOf(m_OtherKart), m_OriginalLook);
    // Each mesh found below this part must wear the same colour as the paint, not just the first
    // material in the list.
    for (const Renderer* level : Part("Classic_BB").GetAllInSubtree<MeshRenderer>())
        EXPECT_EQ(level->SharedMaterial()->GetColour(), Paint().GetColour());

    // Changes the team of a kart that is already painted, so the new colour must replace the old
    // one rather than mix with it.
    m_Kart.m_Team = DqTeamColor::RED;
    m_Kart.Looks().ApplyTeamColor();
    Drive(1.1f);
    EXPECT_GT(Paint().GetColour().r, 0.8f);
}
