// How screens show a league class: its name, its emblem, and the light that sweeps over a large
// emblem.
#pragma once

#include "engine/widget/picture/TextureWidget.h"
#include "game/data/YxTrackData.h"

namespace game
{
std::string LeagueNameKey(LeagueClass leagueClass);
std::string LeagueName(LeagueClass leagueClass);    // in the player's language; empty for None
std::string EmblemName(LeagueClass leagueClass);    // the name of a sprite in the standard atlas
// The large emblem; null for None.
std::shared_ptr<engine::Texture> LoadEmblem(LeagueClass leagueClass);

// Sweeps a band of light across an emblem every few seconds. Lies on top of the widget that shows
// the emblem, as in the template "UI_Prefabs/League/Emblem".
class EmblemShine : public engine::TextureWidget
{
    COMPONENT(EmblemShine, engine::TextureWidget)

public:
    void SetEmblem(const std::shared_ptr<engine::Texture>& emblem);

protected:
    void Frame(float seconds) override;
    engine::PicturePart Part() const override;
    void Fill(engine::WidgetShape& shape) override;

private:
    float m_SweepSeconds = 0.8f;
    float m_PauseSeconds = 2;
    float m_HalfBandWidth = 0.16f;    // as a fraction of the texture's width
    float m_Slant = 0.2f;
    float m_Time = 0;
};

// Either widget may be null.
void ShowEmblem(LeagueClass leagueClass, engine::TextureWidget* icon, EmblemShine* effect);
}    // namespace game
