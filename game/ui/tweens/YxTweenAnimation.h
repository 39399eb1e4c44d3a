// A single tween, defined in a template:
//
//     { "type": "YxTweenAnimation", "animationType": "Fade", "endValueFloat": 0, "isFrom": true,
//       "duration": 0.25, "easeType": "CubicOut" }
//
// Animates the component that suits `animationType`, on the object that holds this YxTweenAnimation
// or on the one that `target` names. LocalMove, LocalRotate, Scale, and punches and shakes of
// rotation and scale ignore `target`.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/tween/ValueTweens.h"
#include "engine/widget/touch/ActionList.h"

namespace game
{
// clang-format off
DESCRIBED_ENUM(YxTweenAnimationType,
    None, Move, LocalMove, Rotate, LocalRotate, Scale, Color, Fade, Text,
    PunchPosition, PunchRotation, PunchScale, ShakePosition, ShakeRotation, ShakeScale,
    CameraAspect, CameraBackgroundColor, CameraFieldOfView, CameraOrthoSize, CameraPixelRect,
    CameraRect, UIWidthHeight, Fill)
// clang-format on

// Each value is named after its target's class. The missing numbers belong to classes that the
// engine doesn't have; nothing is animated for them.
enum class YxTargetType : int32_t
{
    Unset = 0,
    Camera = 1,
    Light = 4,
    Renderer = 6,
    RigidBody = 8,
    SceneObject = 11,
    Panel = 16,
    TextureWidget = 17,
    Sprite = 18,
    Label = 19,
    Slider = 20,
    Widget = 21
};
DESCRIBE_ENUM(YxTargetType, Unset, Camera, Light, Renderer, RigidBody, SceneObject, Panel,
              TextureWidget, Sprite, Label, Slider, Widget)

class YxTweenAnimation : public engine::Component
{
    COMPONENT(YxTweenAnimation, engine::Component)

public:
    // --- what moves ---
    bool isActive = true;    // if false, no tween is created automatically
    YxTweenAnimationType animationType = YxTweenAnimationType::None;
    // The object or component to animate. By default, it is found on the object that holds this
    // YxTweenAnimation.
    engine::Handle<engine::Thing> target;
    YxTargetType targetType = YxTargetType::Unset;    // if unset, any type that suits animationType
    YxTargetType forcedTargetType = YxTargetType::Unset;

    // --- where to: the value that suits the type ---
    float endValueFloat = 0;
    glm::vec3 endValueV3{0};    // also the strength of a punch or a shake
    glm::vec2 endValueV2{0};
    engine::Colour endValueColor;
    std::string endValueString;
    engine::Rect endValueRect;
    bool useTargetAsV3 = false;    // Move tweens end at endValueTransform's initial position
    engine::Handle<engine::SceneObject> endValueTransform;
    bool isRelative = false;
    bool isFrom = false;    // animates from the end value to the current one

    // If true, positions snap to whole numbers, Scale and UIWidthHeight use endValueFloat for all
    // axes, and Text interprets markup.
    bool optionalBool0 = false;
    float optionalFloat0 = 0;    // elasticity of a punch, randomness of a shake
    int optionalInt0 = 0;        // swings per second of a punch or shake
    engine::RotationMode optionalRotationMode = engine::RotationMode::Shortest;
    engine::Scramble optionalScrambleMode = engine::Scramble::None;
    std::string optionalString;    // for Scramble::Custom: the characters to use

    // --- when, and how ---
    float delay = 0;
    float duration = 1;
    bool isSpeedBased = false;    // `duration` is a speed
    engine::Ease easeType = engine::Ease::QuadOut;
    engine::Curve easeCurve = engine::Curve::Through({{0, 0}, {1, 1}});    // for Ease::Curve
    int loops = 1;                                                         // -1: endless
    engine::Loop loopType = engine::Loop::Restart;
    bool isIndependentUpdate = false;    // ignores the time scale
    bool autoPlay = true;
    bool autoKill = true;
    std::string id;

    // Each list only runs if its `hasOn...` flag was set when the tween was created.
    engine::ActionList onStart, onPlay, onUpdate, onStepComplete, onComplete, onRewind,
        onTweenCreated;
    bool hasOnStart = true, hasOnPlay = true, hasOnUpdate = true, hasOnStepComplete = true,
         hasOnComplete = true, hasOnRewind = true, hasOnTweenCreated = true;

    // Null before CreateTween and after the tween is killed. To find it with FindTweens, pass this
    // component's object, not `target`.
    engine::Tween tween;

    // Creates the tween from the current settings, replacing the old one. There is no tween if the
    // type doesn't suit the target.
    void CreateTween();
    // The tweens of all YxTweenAnimations on this object in order, including null ones.
    std::vector<engine::Tween> GetTweens() const;

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void CreateOnce();
    bool MovesToObject() const;
    void ReadDestination();
    engine::Thing* FindAnimatedThing() const;
    engine::Tween MakeTween(engine::Thing& animated) const;
    void ApplySettings();
    void ConnectActions();

    bool _tweenCreated = false;
};
}    // namespace game
