"""The local server's tables in content/Server: what it sells, gives away and reports. Cars, drivers, chips and tracks come
from the lists beside this one. Columns missing from a table default to 0 or empty."""
import chips
import drivers
import items
import karts
import tracks
from writer import write_rows

# Including its chest, a race earns about 330 gold on average. The most expensive car takes about 36 races.
RACE_REWARDS = dict(finish_gold=200, retire_gold=50, elo_factor=32)
GIFTS = dict(car_set=1, character=1, gold=1500, chip_count=3, chest=1, rating=1000)

# Name and lowest rating of each class.
CLASSES = [('Bronze', 0), ('Silver', 1100), ('Gold', 1200), ('Platinum', 1300), ('Diamond', 1400), ('Master', 1500),
           ('Challenger', 1650), ('Champion', 1800), ('Grand Champion', 2000)]

# minutes: the time until the chest unlocks; price: gold for opening it earlier; weight: its relative chance in a race.
# chips: the number of draws, how many always succeed, the others' chance in percent, and the lowest and highest grade.
# car, driver: the chances, in percent, of a new car and a new driver.
CHESTS = {
    1: dict(name=('Wooden Chest', '木宝箱', '나무 상자'), look='Wood', minutes=3, price=60, weight=6,
            gold=(40, 90), chips=(2, 1, 50, 1, 1), car=0, driver=0),
    2: dict(name=('Blue Chest', '蓝宝箱', '파란 상자'), look='Blue', minutes=10, price=150, weight=3,
            gold=(100, 220), chips=(3, 2, 50, 1, 2), car=2, driver=4),
    3: dict(name=('Golden Chest', '黄金宝箱', '황금 상자'), look='Gold', minutes=30, price=400, weight=1,
            gold=(300, 600), chips=(4, 3, 50, 2, 4), car=15, driver=20),
    4: dict(name=('Gift Chest', '礼物宝箱', '선물 상자'), look='Magic', minutes=0, price=0, weight=0,
            gold=(500, 500), chips=(3, 3, 0, 2, 2), car=0, driver=0),
}
COUPON_CHEST, COUPON_CHEST_TYPE = 4, 9
COUPONS = {1: 'WELCOME2KARTS'}

# The computer drivers' ratings.
BOTS = {'Pip': 920, 'Juno': 980, 'Briar': 1020, 'Otto': 1060, 'Suki': 1100, 'Moss': 1140, 'Ziggy': 1180, 'Hazel': 1220,
        'Rocco': 1270, 'Nova': 1320, 'Cookie': 1380, 'Kit': 1450}

CHARACTER, CHIP, CAR_SET = 6, 8, 11      # types of goods, in the shop and in chests


def table(name, rows, titles=()):
    titles = list(titles or rows[0])
    write_rows('Server/' + name, titles, [[row[title] for title in titles] for row in rows])


def write_garage():
    cars = [dict(index=code, name=kart.name[0], comment=kart.comment, is_use=1, icon=f'Icon_Car_{karts.look(kart).id}',
                 type=kart.kind) for code, kart in karts.KARTS.items()]
    sets = [dict(index=code, name=kart.name[0], comment=kart.comment, icon=f'Icon_CarSet_{karts.look(kart).id}', is_use=1,
                 cle_index=code, csp_index=code, cti_index=code, cpa_index=1) for code, kart in karts.KARTS.items()]
    characters = [dict(index=code, name=driver.name[0], comment=driver.comment, is_use=1, type=driver.kind,
                       csk_index=':'.join(str(skill.id) for skill in drivers.skills(driver)))
                  for code, driver in drivers.DRIVERS.items()]
    chip_rows = [dict(index=chip['i_Code'], name=chip['s_Name'], comment=chip['s_Comment'], is_use=1, grade=chip['i_Grade'],
                      slot_type=chip['i_Code'] // 100) for chip in chips.rows()]
    table('car', cars)
    table('car_set', sets)
    table('character', characters)
    for kind in 'spoiler', 'tire':
        table(kind, [dict(index=code, name=kart.name[0], is_use=1, grade=1,
                          icon=f'Icon_{kind.title()}_{karts.look(kart).id}') for code, kart in karts.KARTS.items()])
    table('paint', [dict(index=1, name='Factory', is_use=1)])
    table('skill', [dict(index=code, name=skill.name[0], is_use=1, type=skill.kind) for code, skill in items.SKILLS.items()])
    table('chip', chip_rows)
    table('gifts', [dict(GIFTS, chip=chip_rows[0]['index'])])

    def offer(kind, product, icon):
        return dict(index=kind * 100 + product.id, name=product.name[0], icon=icon, is_use=1, sell_type=1,
                    sell_price=product.price, product_type=kind, buy_index=product.id)

    goods = ([offer(CAR_SET, kart, f'Icon_CarSet_{karts.look(kart).id}') for kart in karts.KARTS.values()] +
             [offer(CHARACTER, driver, f'Icon_Character_{driver.id}') for driver in drivers.DRIVERS.values()])
    table('shop', sorted(goods, key=lambda row: row['sell_price']))    # the shop lists them in this order

    # Each time all cars have been assigned, the order of the drivers shifts by one, so that no two bots look alike.
    table('bot', [dict(index=number + 1, nick_name=name, rating=rating, cca_index=car['cle_index'],
                       csp_index=car['csp_index'], ctr_index=car['cti_index'], cpa_index=1, cch_index=driver['index'])
                  for number, (name, rating) in enumerate(BOTS.items())
                  for car, driver in [(sets[number % len(sets)], characters[(number + number // len(sets)) % len(characters)])]])


def write_chests():
    """A chest unit makes `count` draws. The first `fix` always succeed, each other one with a chance of `rate` percent. `min`
    and `max` are grades for chips, otherwise indexes."""
    units = []

    def unit(chest, kind, count, guaranteed, rate, low=1, high=9999):
        if not guaranteed and not rate:
            return 0
        units.append(dict(index=len(units) + 1, type=kind, fch_index=chest, is_use=1, count=count, min=low, max=high,
                          rate=rate, fix=guaranteed))
        return len(units)

    table('chest', [
        dict(index=code, name=chest['name'][0], icon=f'Icon_Chest_{chest["look"]}', is_use=1,
             type=COUPON_CHEST_TYPE if code == COUPON_CHEST else code, timer=chest['minutes'] * 60, open_cost=chest['price'],
             get_gold='{}:{}'.format(*chest['gold']), gold_rate=100,
             ccu_car_set_index=unit(code, CAR_SET, 1, 0, chest['car']),
             ccu_character_index=unit(code, CHARACTER, 1, 0, chest['driver']), ccu_chip_index=unit(code, CHIP, *chest['chips']))
        for code, chest in CHESTS.items()])
    table('chest_unit', units)
    table('race_chest', [dict(index=code, weight=chest['weight']) for code, chest in CHESTS.items() if chest['weight']])
    table('coupon', [dict(index=code, serial=serial, chest=COUPON_CHEST) for code, serial in COUPONS.items()])


def write_races():
    table('map', tracks.rows())
    table('league', [{'index': number, 'name': name, 'is_use': 1, 'class': number, 'rating_offset': rating}
                     for number, (name, rating) in enumerate(CLASSES, 1)])
    # Type 0 is the item league. Times are UTC. A league is open all day if both times are equal, or if either is midnight.
    table('league_open', [dict(index=kind + 1, type=kind, is_open='true', open_time='00:00:00', close_time='00:00:00', interval=0)
                          for kind in (0, 1)])
    table('race_rewards', [RACE_REWARDS])


def write():
    write_garage()
    write_chests()
    write_races()
    for name in ('level', 'pet', 'topic', 'channel', 'country'):      # the game requests these, but never uses their rows
        table(name, [], ['index', 'is_use'])
