// Samples each animation track of the clips at several times, including one before the clip begins.
#pragma once

#include "engine/animation/Clip.h"

inline void SampleClips(const std::shared_ptr<const engine::ClipSet>& clips)
{
    if (clips)
        for (const engine::Clip& clip : clips->Clips())
            for (const engine::ClipTrack& track : clip.tracks)
                for (const float fraction : {-1.0f, 0.0f, 0.3f, 0.9f, 1.0f})
                    track.At(clip.length * fraction);
}
