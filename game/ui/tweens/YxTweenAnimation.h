// One tween, written in a template:
//
//     { "type": "YxTweenAnimation", "animationType": "Fade", "endValueFloat": 0, "isFrom": true,
//       "duration": 0.25, "easeType": "CubicOut" }
//
// It animates what suits its type on its own node, or on the node that `target` names. LocalMove,
// LocalRotate, Scale and the jolts of rotation and scale always act on its own node.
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

// Named like their classes. The numbers in between are kinds that our engine lacks: no tween.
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
    bool isActive = true;    // off, it builds no tween by itself
    YxTweenAnimationType animationType = YxTweenAnimationType::None;
    engine::Handle<engine::Thing> target;             // a node or a component; none: its own node
    YxTargetType targetType = YxTargetType::Unset;    // unset: follows from the target
    YxTargetType forcedTargetType = YxTargetType::Unset;

    // --- where to: the value that suits the type ---
    float endValueFloat = 0;
    glm::vec3 endValueV3{0};    // also the strength of a punch or a shake
    glm::vec2 endValueV2{0};
    engine::Colour endValueColor;
    std::string endValueString;
    engine::Rect endValueRect;
    bool useTargetAsV3 = false;    // Move goes to where endValueTransform is in the first frame
    engine::Handle<engine::SceneObject> endValueTransform;
    bool isRelative = false;
    bool isFrom = false;    // from the end value to the present one

    // Positions snap to whole numbers; Scale and UIWidthHeight take endValueFloat for all axes; a
    // text has markup.
    bool optionalBool0 = false;
    float optionalFloat0 = 0;    // elasticity of a punch, randomness of a shake
    int optionalInt0 = 0;        // their swings a second
    engine::RotationMode optionalRotationMode = engine::RotationMode::Shortest;
    engine::Scramble optionalScrambleMode = engine::Scramble::None;
    std::string optionalString;    // the characters of a custom scramble

    // --- when, and how ---
    float delay = 0;
    float duration = 1;
    bool isSpeedBased = false;    // the duration is a speed
    engine::Ease easeType = engine::Ease::QuadOut;
    engine::Curve easeCurve = engine::Curve::Through({{0, 0}, {1, 1}});    // for Ease::Curve
    int loops = 1;                                                         // -1: endless
    engine::Loop loopType = engine::Loop::Restart;
    bool isIndependentUpdate = false;    // ignores the time scale
    bool autoPlay = true;
    bool autoKill = true;
    std::string id;

    // A list whose flag is off is dropped when the tween is built.
    engine::ActionList onStart, onPlay, onUpdate, onStepComplete, onComplete, onRewind,
        onTweenCreated;
    bool hasOnStart = true, hasOnPlay = true, hasOnUpdate = true, hasOnStepComplete = true,
         hasOnComplete = true, hasOnRewind = true, hasOnTweenCreated = true;

    // None until it is built, and once it is killed. Its target is this component's object.
    engine::Tween tween;

    // From the settings as they are now, in place of the tween before. A type that doesn't suit the
    // target gives none.
    void CreateTween();
    // Of all such components on the object, in their order, those that are none included.
    std::vector<engine::Tween> GetTweens() const;

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void CreateOnce();
    bool MovesToObject() const;
    void TakeDestination();
    engine::Thing* FindAnimated() const;
    engine::Tween MakeTween(engine::Thing& animated) const;
    void ApplySettings();
    void ConnectActions();

    bool _tweenCreated = false;
};
}    // namespace game
