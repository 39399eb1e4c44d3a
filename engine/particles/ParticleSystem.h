// Throws out particles: smoke, sparks, confetti.
//
// Play, Stop and Clear act on the systems below it, too. Playing one that plays is harmless.
#pragma once

#include "engine/object/World.h"

namespace engine
{
class ParticleSystem : public Component
{
    COMPONENT(ParticleSystem, Component)

public:
    void Play();
    void Stop();     // emission ends, living particles live on
    void Clear();    // removes the living ones
    bool IsPlaying() const;
    bool IsAlive() const;    // emitting, or any particle left here or below

    void EmitOnce();    // one burst, without playing
    void SetEmitting(bool emits);
    bool IsEmitting() const;

    // Added to the velocity of particles that come into being from now on.
    void SetWorldVelocity(const glm::vec3& metresPerSecond);

    float Duration() const;    // of its own emission, in seconds
    int MaxCount() const;
    void SetMaxCount(int count);
    int Count() const;    // of its own living particles
};
}    // namespace engine
