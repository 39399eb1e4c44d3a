"""Nitro, shown by the kart's own flames, and the streaks that a driver's skill draws over the player's view."""
from item_kit import item
from templates import BACKWARD, GLOW, component, node, particles, template

# Colours of the streaks for ranks 1 to 6. The first is never shown, because the skill has no effect
# on the leader.
STREAK_COLOURS = ('#FFF6C8', '#FFF0A0', '#FFDC5A', '#FFB43C', '#FF8A2E', '#FF5A32')


def rank_streaks():
    def streaks(name, rank, side):
        return particles(name, GLOW, position=[4.5 * side, -0.5, 0], IsLoop=True, MovesAlong=True,
                         Rate=4 * rank, Life=[0.4, 0.6], Speed=[28, 42], Size=[0.06, 0.1],
                         Stretch=0.05, Source='Box', BoxSize=[3, 5, 3], Colour=STREAK_COLOURS[rank - 1],
                         ColourOverLife=[(0, '#FFFFFF00'), (0.3, '#FFFFFFC0')])

    ranks = [
        node(f'Rank{rank}', streaks('Left', rank, -1), streaks('Right', rank, 1),
             position=[0, 0.5, 18], rotation=BACKWARD, active=False)
        for rank in range(1,
                          len(STREAK_COLOURS) + 1)
    ]
    effect = component('YxCameraEffect_SonFuriousSpeed',
                       m_ObjEffect=[rank['name'] for rank in ranks])
    template(node('@Son_FuriousSpeed_CameraEffect', effect, *ranks), 'Prefab/Ingame/Effects/')


def make():
    item('Nitro', 'YxItemNitro')
    rank_streaks()
