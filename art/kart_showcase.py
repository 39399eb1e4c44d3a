"""The kart's station in the scene Effects: a podium, and three cameras whose pictures appear as
small insets."""
import modelling as art
from templates import clip, component, keys, node, template, write

FOLDER = 'VehicleEffect/'


def podium():
    """A podium. Its top is at a height of 0.02, so that it shows above any floor."""
    art.new_scene()
    model = art.Model('Podium')
    model.add(art.lathe([(0.001, 0.02), (2.7, 0.02)], 40, 'z'), 'steel')
    model.add(art.lathe([(2.7, 0.02), (3, 0.02), (3.1, -0.1)], 40, 'z'), 'blue')
    model.build()
    art.export(FOLDER + 'Podium.glb')
    return node('Podium', component('BoxCollider', size=[6, 1, 6], centre=[0, -0.48, 0]), layer=8,
                model=FOLDER + 'Podium')


def inset_camera(number):
    return component('Camera', m_Depth=10 + number, m_FieldOfView=45, m_Far=60,
                     m_Viewport=[round(0.46 + 0.18 * number, 2), 0.02, 0.17, 0.2])


def start_camera():
    """A camera that sweeps in from the front, starting farther out for more cars."""
    def sweep(distance):
        position = keys(3, lambda u: (0, 1.2 + distance * 0.3 * (1 - u), -3.5 - distance * (1 - u)), 2)
        turn = keys(3, lambda u: (0, 200 - 150 * u * (2 - u), 0), 8)
        return clip(3, {'.': dict(rotation=turn), 'Lens': dict(position=position)})

    write(FOLDER + 'StartCamera.clips.json',
          {f'StartReady_Camera 0{cars}': sweep(cars)
           for cars in (2, 3, 4)})
    return node('Filming', component('ClipPlayer', m_Clips=[FOLDER + 'StartCamera']),
                component('HbStartCamera'),
                node('Lens', inset_camera(2), position=[0, 1.2, -3.5], rotation=[12, 0, 0]))


def make():
    shadow = node('Shadow', component('Projector'),
                  component('YxVehicleShadow', original_shadow_texture='Effects/KartShadow'),
                  position=[0, 0.3, 0], rotation=[90, 0, 0])
    circling = node('Circling', inset_camera(0), component('CarCamAround', target='.', distance=4.5),
                    position=[3, 1.25, -3])
    looking = node(
        'Looking', inset_camera(1),
        component('HbLookAtTarget', LookAtTarget='Middle', mMyCamera='Looking', mField_of_View=24,
                  mIsBackup=True, speedPos=3, speedFiled=3), position=[4, 2, 4],
        rotation=[0, -100, 0])
    pointer = node('Pointer', component('YxLootAtCamera'), position=[0, 2, 0],
                   model='Actors/Vehicles/Models/Rocket')
    master = component('KartShowcase', m_Shadow='Shadow', m_Circling='Circling',
                       m_Looking='Looking', m_Filming='Filming')
    template(
        node('Showcase', master, podium(), node('Middle', position=[0, 0.5, 0]), shadow, circling,
             looking, start_camera(), pointer), FOLDER)
