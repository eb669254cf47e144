"""The wild area around the homeland: its events, fights and villages."""
from things import BOX, GEM, ITEM, gem_id, money
from writer import table

WOOD, ORE, FOOD = 62, 63, 64
# By quality: the airship's level that finds these events, minutes, weight, food, and the level and number of their
# gems.
EVENTS = {2: (1, 10, 20, 10, 1, 1), 3: (1, 20, 10, 30, 1, 2), 4: (2, 40, 8, 80, 2, 1), 5: (3, 60, 5, 200, 2, 2),
          6: (3, 120, 2, 500, 3, 1)}
NODES = ((210, 410), (310, 370), (510, 330), (620, 410), (80, 515), (250, 560), (350, 520), (450, 560), (550, 520),
         (85, 670), (190, 700), (310, 670), (310, 1370), (535, 670), (635, 710), (95, 850), (350, 790), (445, 744),
         (550, 800), (665, 880), (110, 1030), (200, 1200), (435, 1250), (570, 1300))
# After how many events a village is found, and where.
VILLAGES = ((10, (110, 370)), (20, (410, 410)), (30, (650, 560)), (50, (200, 800)), (100, (150, 1370)), (150, (630, 1070)))
# By a village's level: the lots that it trades, and the wood and ore for its next level.
LOTS = (1, 2, 3, 4, 5, 6, 7, 10)
RAISING = ((0, 0), (20000, 10000), (30000, 20000), (130000, 30000), (230000, 50000), (380000, 220000), (1170000, 330000),
           (4060000, 1830000))


def texts_of(kind):
    return f"name=language.{kind}.name.{{id}},desc=language.{kind}.desc.{{id}}"


def event_awards(quality, n, gem_level, gems):
    """From purple on, the scout also brings goods for the land."""
    goods = [money(WOOD, 500 * (quality - 3)) if n % 2 else money(ORE, 200 * (quality - 3))] if quality > 3 else []
    return [(GEM, gem_id(gem_level, (n - 1) % 5 + 1), gems), *goods]


def village_award(village, level):
    lots, grade, boxes = LOTS[level - 1], (level - 1) // 3, (6, 12, 18, 5, 6, 8, 5, 7)[level - 1]
    return (money(33, 10000 * lots), money(1, 100000 * lots), (BOX, 1012001 + grade, boxes), (BOX, 3003001 + grade, boxes),
            (ITEM, 31801, 5 * lots), (BOX, 1007001, 10 * level))[village - 1]


def make():
    table("homeland/tz_wildEventAwardCsv",
          "id,level,minute,quality,weight,costList,awardList,image=image/tz_icon/homewild/{id}.jpg," + texts_of("wildEventAward"),
          [[quality * 1000 + n, level, minutes, quality, weight, [money(FOOD, food)], event_awards(quality, n, *gems)]
           for quality, (level, minutes, weight, food, *gems) in EVENTS.items() for n in range(1, 11)])
    table("homeland/tz_wildEventFightCsv", "id,minute,weight,costList,awardList," + texts_of("wildEventFight"),
          [[2001 + n, 480, 100, [money(FOOD, 1000)], [(GEM, gem_id(5, n % 5 + 1), 1)]] for n in range(16)])
    table("homeland/tz_wildEventNodeCsv", "id,position", [[id, list(place)] for id, place in enumerate(NODES, 1)])
    table("homeland/tz_wildVillageCsv",
          "id,eventNum,position,costList,image=image/tz_homeland/wild/wild_village{id}.jpg," + texts_of("wildVillage"),
          [[id, events, list(place), [money(1, 100), money(2, 100)]] for id, (events, place) in enumerate(VILLAGES, 1)])
    table("homeland/tz_wildVillageUpgradeCsv", "id,lv,taskNum,cost,award,buildCost",
          [[village, level, 10 * level, money(FOOD, 1000 * LOTS[level - 1]), village_award(village, level),
            [money(WOOD, wood), money(ORE, ore)]]
           for village in range(1, len(VILLAGES) + 1) for level, (wood, ore) in enumerate(RAISING, 1)])
