/*
 * Turns a component's settings into one tween. OnCreate starts the work, or OnStart if the end
 * point is another object's position. CreateTween then looks for a suitable target, has MakeTween
 * choose the tween for the animation type, and adds timing and callbacks. The search and MakeTween
 * depend on each other: MakeTween casts its target without a check, relying on TargetKindsFor to
 * admit only kinds that fit. A new animation type has to be handled on both sides.
 */
#include "game/ui/tweens/YxTweenAnimation.h"

#include "engine/physics/RigidBody.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"
#include "engine/widget/Panel.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/control/Slider.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/picture/TextureWidget.h"
#include "engine/widget/text/Label.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

namespace game
{
using namespace engine;

DESCRIBE(YxTweenAnimation, isActive, animationType, target, targetType, forcedTargetType,
         endValueFloat, endValueV3, endValueV2, endValueColor, endValueString, endValueRect,
         useTargetAsV3, endValueTransform, isRelative, isFrom, optionalBool0, optionalFloat0,
         optionalInt0, optionalRotationMode, optionalScrambleMode, optionalString, delay, duration,
         isSpeedBased, easeType, easeCurve, loops, loopType, isIndependentUpdate, autoPlay,
         autoKill, id, onStart, onPlay, onUpdate, onStepComplete, onComplete, onRewind,
         onTweenCreated, hasOnStart, hasOnPlay, hasOnUpdate, hasOnStepComplete, hasOnComplete,
         hasOnRewind, hasOnTweenCreated)

namespace
{
using Type = YxTweenAnimationType;
using Kind = YxTargetType;

template <class T> bool Is(const Thing& thing)
{
    return dynamic_cast<const T*>(&thing) != nullptr;
}

Kind KindOf(const Thing& thing)
{
    // The first match wins, so derived classes stand before their bases. A Sprite is also a
    // Widget, and would be reported as a plain Widget if that row came first.
    constexpr std::pair<Kind, bool (*)(const Thing&)> kinds[] = {
        {Kind::SceneObject, Is<SceneObject>},
        {Kind::Sprite, Is<Sprite>},
        {Kind::Label, Is<Label>},
        {Kind::TextureWidget, Is<TextureWidget>},
        {Kind::Widget, Is<Widget>},
        {Kind::Panel, Is<Panel>},
        {Kind::Slider, Is<Slider>},
        {Kind::Camera, Is<Camera>},
        {Kind::Light, Is<Light>},
        {Kind::Renderer, Is<Renderer>},
        {Kind::RigidBody, Is<RigidBody>}};
    for (const auto& [kind, isOfKind] : kinds)
        if (isOfKind(thing))
            return kind;
    // No list in TargetKindsFor contains Unset, so the search in FindAnimatedThing passes over
    // things of other classes.
    return Kind::Unset;
}

// For these types FindAnimatedThing returns the component's own object without a search. They have
// no entry in TargetKindsFor, which also exempts them from the check in CheckContent.
bool ActsOnOwnObject(Type type)
{
    using enum YxTweenAnimationType;
    return type == LocalMove || type == LocalRotate || type == Scale || type == PunchRotation ||
           type == PunchScale || type == ShakeRotation || type == ShakeScale;
}

// The kinds of targets that an animation type can animate, in order of preference.
std::vector<Kind> TargetKindsFor(Type type)
{
    using enum YxTargetType;
    switch (type)
    {
    case Type::Move:
    case Type::Rotate:
        return {RigidBody, SceneObject};
    case Type::PunchPosition:
    case Type::ShakePosition:
        return {SceneObject};
    case Type::Color:
        return {Sprite, Label, TextureWidget, Widget, Light, Renderer};
    case Type::Fade:
        return {Sprite, Label, TextureWidget, Widget, Panel, Light, Renderer};
    case Type::Text:
        return {Label};
    case Type::UIWidthHeight:
        return {Sprite, TextureWidget, Widget};
    case Type::Fill:
        return {Sprite, TextureWidget};
    default:
        // The range test relies on the order of the enum: the camera types must stay together,
        // with CameraAspect first and CameraRect last. None and the types that act on their own
        // object get the empty list below.
        if (type >= Type::CameraAspect && type <= Type::CameraRect)
            return {Camera};
        return {};
    }
}

// Expects a SceneObject or a Component, because whatever is not the former is cast to the latter
// unchecked.
SceneObject& ObjectOf(Thing& thing)
{
    return Is<SceneObject>(thing) ? static_cast<SceneObject&>(thing)
                                  : static_cast<Component&>(thing).Object();
}

// Accepts only the kinds that TargetKindsFor lists for Color: what is neither a widget nor a light
// is taken to be a renderer. Without a material the result is a null tween, and CreateTween then
// stops.
Tween TweenColour(Thing& thing, const Colour& end, float seconds)
{
    if (Is<Widget>(thing))
        return YxWidgetTweenShortcuts::Color(static_cast<Widget&>(thing), end, seconds);
    if (Is<Light>(thing))
        return TweenProperty(static_cast<Light&>(thing), &Light::GetColour, &Light::SetColour, end,
                             seconds);
    const std::shared_ptr<Material> material = static_cast<Renderer&>(thing).OwnMaterial();
    if (!material)
        return {};
    // The lambdas share ownership of the material, so it stays alive as long as the tween holds
    // them.
    return TweenValue(
        thing, [material] { return material->GetColour(); },
        [material](const Colour& colour) { material->SetColour(colour); }, end, seconds);
}

Tween TweenFade(Thing& thing, float end, float seconds)
{
    // Testing for Anchored instead of Widget lets panels take this branch too, since Fade accepts
    // them as targets. For a light, the fade changes the intensity.
    if (Is<Anchored>(thing))
        return YxWidgetTweenShortcuts::Fade(static_cast<Anchored&>(thing), end, seconds);
    if (Is<Light>(thing))
        return TweenProperty(static_cast<Light&>(thing), &Light::Intensity, &Light::SetIntensity,
                             end, seconds);
    const std::shared_ptr<Material> material = static_cast<Renderer&>(thing).OwnMaterial();
    if (!material)
        return {};
    // Reads the colour again at each step and replaces only its alpha, so changes that others make
    // to red, green and blue during the fade are kept.
    const auto setAlpha = [material](float alpha)
    {
        Colour colour = material->GetColour();
        colour.a = alpha;
        material->SetColour(colour);
    };
    return TweenValue(
        thing, [material] { return material->GetColour().a; }, setAlpha, end, seconds);
}

Tween TweenCamera(Camera& camera, const YxTweenAnimation& settings)
{
    const auto tween = [&](auto get, auto set, const auto& end)
    { return TweenProperty(camera, get, set, end, settings.duration); };
    switch (settings.animationType)
    {
    case Type::CameraAspect:
        return tween(&Camera::Aspect, &Camera::SetAspect, settings.endValueFloat);
    case Type::CameraBackgroundColor:
        // SetBackdrop takes both the backdrop and the colour, so the current backdrop is handed
        // back unchanged.
        return tween(
            &Camera::BackgroundColour,
            [](Camera& each, const Colour& colour)
            { each.SetBackdrop(each.GetBackdrop(), colour); },
            settings.endValueColor);
    case Type::CameraFieldOfView:
        return tween(&Camera::FieldOfView, &Camera::SetFieldOfView, settings.endValueFloat);
    case Type::CameraOrthoSize:
        return tween(
            &Camera::HalfHeight,
            [](Camera& each, float halfHeight)
            {
                // Setting the half height goes through SetOrthographic, so a camera that was in
                // perspective is switched back after each step. The tween thus changes the size
                // without changing the projection.
                const bool wasOrthographic = each.IsOrthographic();
                each.SetOrthographic(halfHeight);
                if (!wasOrthographic)
                    each.SetPerspective();
            },
            settings.endValueFloat);
    case Type::CameraPixelRect:
        return tween(&Camera::PixelRect, &Camera::SetPixelRect, settings.endValueRect);
    default:
        // CameraRect is the one camera type left for this branch.
        return tween(&Camera::Viewport, &Camera::SetViewport, settings.endValueRect);
    }
}
}    // namespace

// A move to another object waits for OnStart, because that object may not be in place yet.
void YxTweenAnimation::OnCreate()
{
    if (!MovesToObject())
        CreateOnce();
}

void YxTweenAnimation::OnStart()
{
    // Has no effect if CreateTween has already run, because _tweenCreated is set by then.
    CreateOnce();
}

void YxTweenAnimation::OnDestroy()
{
    // The member is emptied before the kill, so code that runs during the kill already sees a null
    // tween.
    std::exchange(tween, {}).Kill();
}

void YxTweenAnimation::CreateOnce()
{
    // These conditions apply to automatic creation only. A direct call to CreateTween ignores
    // isActive and builds a new tween each time.
    if (isActive && animationType != Type::None && !_tweenCreated)
        CreateTween();
}

void YxTweenAnimation::CheckContent(FieldReader& file) const
{
    // An explicit target type is not checked here. FindAnimatedThing reads only targetType, and a
    // forced type is not copied there until CreateTween.
    const bool isTargetTypeUnset = targetType == Kind::Unset && forcedTargetType == Kind::Unset;
    if (isActive && isTargetTypeUnset && !TargetKindsFor(animationType).empty() &&
        !FindAnimatedThing())
        file.ReportProblem("its object has no target for the animation " + EnumName(animationType));
}

std::vector<Tween> YxTweenAnimation::GetTweens() const
{
    std::vector<Tween> tweens;
    for (const Component* const component : Object().Components())
        if (const auto* const animation = dynamic_cast<const YxTweenAnimation*>(component))
            tweens.push_back(animation->tween);
    return tweens;
}

void YxTweenAnimation::CreateTween()
{
    // Set before anything can fail, so an attempt that yields no tween in OnCreate is not repeated
    // in OnStart.
    _tweenCreated = true;
    std::exchange(tween, {}).Kill();
    // A null target with a nonzero id did refer to something once. Stopping here keeps the search
    // from falling back to this component's own object, which it does when no target was set.
    if (!target && target.Id() != 0)
        return Warn(Object().Name() +
                    " :: the animation's target no longer exists, so nothing moves");
    if (forcedTargetType != Kind::Unset)
        targetType = forcedTargetType;
    // Must come before MakeTween and ApplySettings, which read the endValueV3 and isRelative
    // written here.
    if (MovesToObject())
        ReadDestination();
    if (animationType == Type::Color || animationType == Type::Fade)
        isRelative = false;

    Thing* const animated = FindAnimatedThing();
    tween = animated ? MakeTween(*animated) : Tween();
    // Without a tween the callbacks are not connected either, and onTweenCreated doesn't run.
    if (!tween)
        return;
    ApplySettings();
    ConnectActions();
}

bool YxTweenAnimation::MovesToObject() const
{
    return animationType == Type::Move && useTargetAsV3;
}

void YxTweenAnimation::ReadDestination()
{
    // The position is already the final point. If the object stands at x = 1 and the destination
    // at x = 5, a relative move would end at 6.
    isRelative = false;
    endValueV3 = endValueTransform ? endValueTransform->Position() : glm::vec3(0);
    if (!endValueTransform)
        Warn(Object().Name() +
             " :: the animation has no endValueTransform, so it moves to the origin");
}

// Gathers candidates, then returns the first one of the most preferred kind that also satisfies
// targetType. Returns null if nothing fits.
Thing* YxTweenAnimation::FindAnimatedThing() const
{
    if (ActsOnOwnObject(animationType))
        return &Object();

    SceneObject& node = target ? ObjectOf(*target) : Object();
    std::vector<Thing*> things{&node};
    std::ranges::copy(node.Components(), std::back_inserter(things));
    // A target that is itself a component is the only candidate while targetType is unset. With a
    // type set, its whole object is searched, so the result may be a different component.
    if (target && target != &node && targetType == Kind::Unset)
        things = {target.Get()};

    // Kind::Widget also matches sprites, labels and textures.
    const auto isWanted = [this](const Thing& thing)
    {
        return targetType == Kind::Unset || targetType == KindOf(thing) ||
               (targetType == Kind::Widget && Is<Widget>(thing));
    };
    // Kinds form the outer loop, so preference outweighs the order of components. Move picks a
    // RigidBody over the SceneObject, although the object comes first in `things`.
    for (const Kind kind : TargetKindsFor(animationType))
        for (Thing* const thing : things)
            if (KindOf(*thing) == kind && isWanted(*thing))
                return thing;
    return nullptr;
}

// For a rigid body, animates the body's object.
Tween YxTweenAnimation::MakeTween(Thing& animated) const
{
    namespace shortcuts = YxWidgetTweenShortcuts;
    SceneObject& node = ObjectOf(animated);
    const auto punch = [&](JoltTarget what)
    { return Punch(node, what, endValueV3, duration, optionalInt0, optionalFloat0); };
    const auto shake = [&](JoltTarget what)
    { return Shake(node, what, endValueV3, duration, optionalInt0, optionalFloat0); };

    switch (animationType)
    {
    case Type::Move:
        return MoveTo(node, endValueV3, duration).Snapped(optionalBool0);
    case Type::LocalMove:
        return MoveLocallyTo(node, endValueV3, duration).Snapped(optionalBool0);
    case Type::Rotate:
        return TurnTo(node, endValueV3, duration, optionalRotationMode);
    case Type::LocalRotate:
        return TurnLocallyTo(node, endValueV3, duration, optionalRotationMode);
    case Type::Scale:
        // With optionalBool0 and an endValueFloat of 2, the object scales to (2, 2, 2).
        return ScaleTo(node, optionalBool0 ? glm::vec3(endValueFloat) : endValueV3, duration);
    case Type::Color:
        return TweenColour(animated, endValueColor, duration);
    case Type::Fade:
        return TweenFade(animated, endValueFloat, duration);
    case Type::Text:
        return shortcuts::Text(static_cast<Label&>(animated), endValueString, duration,
                               optionalBool0, optionalScrambleMode, optionalString);
    case Type::PunchPosition:
        return punch(JoltTarget::Position).Snapped(optionalBool0);
    case Type::PunchRotation:
        return punch(JoltTarget::Rotation);
    case Type::PunchScale:
        return punch(JoltTarget::Scale);
    case Type::ShakePosition:
        return shake(JoltTarget::Position).Snapped(optionalBool0);
    case Type::ShakeRotation:
        return shake(JoltTarget::Rotation);
    case Type::ShakeScale:
        return shake(JoltTarget::Scale);
    case Type::UIWidthHeight:
        return shortcuts::SizeDelta(static_cast<Widget&>(animated),
                                    optionalBool0 ? glm::vec2(endValueFloat) : endValueV2,
                                    duration);
    case Type::Fill:
        return shortcuts::FillAmount(static_cast<PictureWidget&>(animated), endValueFloat,
                                     duration);
    default:
        // Only camera types get here: for None, FindAnimatedThing returns null and CreateTween
        // doesn't call this method.
        return TweenCamera(static_cast<Camera&>(animated), *this);
    }
}

void YxTweenAnimation::ApplySettings()
{
    tween.Relative(isRelative);
    if (isFrom)
    {
        // The button on this object records its colour before From makes the end value the
        // starting point, so that the animation's starting colour isn't taken for the default.
        if (Button* const button = Get<Button>())
            button->RecordDefaultColour();
        tween.From();
    }
    tween.BelongingTo(Object())
        .After(delay)
        .Repeat(loops, loopType)
        .Persistent(!autoKill)
        .BySpeed(isSpeedBased)
        .With(easeType, easeCurve)
        .Named(id)
        .InRealTime(isIndependentUpdate);
    // TweenableUI clears autoPlay on the animations it gathers, so a tween created after that
    // waits here until the screen's sequence plays it.
    if (!autoPlay)
        tween.Pause();
}

// Capturing `this` is safe: OnDestroy kills the tween.
void YxTweenAnimation::ConnectActions()
{
    // Captures the list by reference, so the callback runs the member itself, including later
    // changes to it. An unwanted list is emptied: setting its flag afterwards and calling
    // CreateTween again won't bring its actions back.
    const auto connect = [this](TweenEvent event, bool isWanted, ActionList& actions)
    {
        if (isWanted)
            tween.When(event, [this, &actions] { actions.Run(*this); });
        else
            actions.Clear();
    };
    connect(TweenEvent::Start, hasOnStart, onStart);
    connect(TweenEvent::Play, hasOnPlay, onPlay);
    connect(TweenEvent::Update, hasOnUpdate, onUpdate);
    connect(TweenEvent::Step, hasOnStepComplete, onStepComplete);
    connect(TweenEvent::Complete, hasOnComplete, onComplete);
    connect(TweenEvent::Rewind, hasOnRewind, onRewind);
    // Runs immediately, not on a tween event. It comes last so that its actions find the tween
    // fully configured.
    if (hasOnTweenCreated)
        onTweenCreated.Run(*this);
}
}    // namespace game
