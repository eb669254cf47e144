"""The homeland: buildings and their levels, research, the tower's tasks, the handbook, invasions and blessings."""
from collections import namedtuple

from things import *
from writer import read_texts, settings, table, write

LIGHT, WOOD, ORE, FOOD = 61, 62, 63, 64
TOWER, WAREHOUSE, HOUSE, CASTLE = 1, 6, 9, 22
WHISTLE, BELL = 32601, 32801  # the smallest of five sizes: they speed up building, or any work
ROMAN = ["", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"]

# The tower by level: seconds, wood, ore, score, handbook; and the seconds and light of the research that allows it.
TOWER_LEVELS = [(0, 200, 0, 100, 10, 0, 100), (3600, 200, 0, 400, 50, 300, 200), (5400, 1000, 200, 800, 100, 1800, 1000),
                (7200, 3000, 500, 1400, 200, 2700, 10000), (10800, 8000, 4500, 2400, 300, 5400, 20000),
                (21600, 20000, 7500, 4300, 500, 10800, 30000), (43200, 30000, 12000, 8100, 1000, 21600, 100000),
                (86400, 80000, 45000, 15900, 2000, 43200, 120000), (230400, 200000, 45000, 35900, 3000, 86400, 150000),
                (345600, 400000, 120000, 70000, 4000, 172800, 170000)]

# All other buildings cost by tier: the tower's level at which their own level opens.
Tier = namedtuple("Tier", "seconds wood score handbook study_seconds light")
TIERS = [None, Tier(300, 100, 60, 10, 60, 100), Tier(600, 300, 200, 30, 180, 200), Tier(1200, 800, 500, 60, 600, 800),
         Tier(2400, 2000, 1000, 120, 1800, 2000), Tier(3600, 5000, 2000, 200, 3600, 4000),
         Tier(7200, 10000, 4000, 400, 7200, 8000), Tier(14400, 20000, 8000, 700, 14400, 16000),
         Tier(28800, 40000, 14000, 1200, 28800, 30000), Tier(57600, 80000, 22000, 1800, 43200, 50000)]

# page: the branch of the research; after: the type whose first research leads to this one. Lists have an entry per
# level: its tier, how many are allowed, and its output per hour or its value. places: each level adds one for a hero.
Kind = namedtuple("Kind", "page after sort tiers limits values makes helps places length", defaults=(0, 0, False, 7))
KINDS = {
    2: Kind(2, 0, 4, [1, 3, 5, 8], [2, 3, 3, 4], [120, 250, 400, 600], makes=LIGHT, places=True),  # magic hut
    3: Kind(2, 2, 5, [2, 5, 8], [1, 2, 2], [0.2, 0.35, 0.5], helps=2),  # library
    4: Kind(2, 0, 6, [1, 3, 5, 8], [2, 3, 3, 4], [300, 500, 600, 800], makes=WOOD, places=True),  # lumber mill
    5: Kind(2, 4, 7, [4, 7], [1, 2], [0.25, 0.5], helps=4),  # carpenter
    6: Kind(2, 4, 3, [2, 4, 6], [1, 1, 1], [5, 15, 60]),  # warehouse
    7: Kind(2, 4, 8, [2, 5, 7, 9], [2, 4, 4, 4], [100, 150, 200, 300], makes=ORE, places=True),  # mine
    8: Kind(2, 7, 9, [7, 9], [1, 2], [0.3, 0.5], helps=7),  # smelter
    9: Kind(3, 0, 2, [1, 2, 4, 6, 8], [4, 5, 6, 8, 10], [0.1, 0.15, 0.2, 0.3, 0.4], places=True, length=5),  # house
    10: Kind(3, 9, 10, [2, 5, 8], [1, 2, 3], [0.03, 0.05, 0.08], helps=HOUSE, length=5),  # garden
    11: Kind(3, 9, 11, [3, 6, 9], [1, 2, 2], [0.05, 0.08, 0.12], helps=HOUSE),  # clinic
    12: Kind(3, 11, 12, [5, 7, 9], [1, 2, 2], [0.08, 0.12, 0.15], helps=HOUSE),  # restaurant
    13: Kind(3, 10, 13, [7, 9], [1, 1], [0.12, 0.2], helps=HOUSE),  # temple
    14: Kind(3, 12, 14, [8, 9], [1, 1], [0.15, 0.25], helps=HOUSE),  # playground
    15: Kind(4, 17, 15, [4, 6, 8], [2, 3, 3], [200, 300, 400], makes=FOOD, places=True, length=9),  # farm
    16: Kind(4, 15, 16, [6, 9], [1, 2], [0.25, 0.5], helps=15),  # barn
    17: Kind(4, 0, 17, [1, 3, 7], [1, 2, 2], [60, 100, 150], makes=FOOD, places=True),  # hunter's hut
    18: Kind(4, 17, 18, [3, 5, 8], [1, 2, 2], [100, 150, 250], makes=FOOD, places=True),  # fisher's hut
    19: Kind(4, 21, 19, [4, 6, 7, 8], [1, 1, 1, 1], [1, 2, 3, 4], length=5),  # goddess statue
    20: Kind(4, 17, 20, [2, 4, 6], [1, 1, 1], [1, 2, 3], places=True, length=9),  # airship tower
    21: Kind(4, 20, 21, [3, 5, 7], [1, 1, 1], [1, 2, 3]),  # relay station
}


def tech_id(type, level):
    return (KINDS[type].page if type in KINDS else 1) * 10000 + type * 100 + level


def level_icon(type, level):
    return f"image/tz_icon/home/{type:02}_{level:02}.png"


def buildings():
    rows = [[TOWER, 9, 0, 0, 0, 0, 1, 1]]
    for type, kind in KINDS.items():
        use = 2 if kind.helps else 1 if kind.makes or type == HOUSE else 0
        sound = f"audio/sound/tz_homeland{type}.mp3" if kind.makes else ""
        rows.append([type, kind.length, 5 if kind.helps else 0, kind.helps, use, int(type < 19), 1, kind.sort, sound])
    rows.append([CASTLE, 9, 0, 0, 0, 0, 0, 22, ""])
    for row, like in zip(rows[-2:], (20, TOWER)):  # the icons from 21 on are those of the four stores
        row.append(f"image/tz_homeland/attr/attr{like}.png")
    table(
        "homeland/tz_homeBuildCsv",
        "type,length,range,addType,useto,destroy,handBook,sort,sound,"
        "attrIcon=image/tz_homeland/attr/attr{type}.png,bone=homeland/build/{type},buildbg=image/tz_homeland/build/build_{type}_,"
        "name=language.homeBuild.name.{type},desc=language.homeBuild.desc.{type}",
        rows
    )


def levels():
    rows = []
    for level, (seconds, wood, ore, score, handbook, *_) in enumerate(TOWER_LEVELS, 1):
        cost = [money(WOOD, wood)] + [money(ORE, ore)] * (ore > 0)
        rows.append([TOWER, level, seconds, cost, tech_id(TOWER, level), 0, None, level + 1, score, handbook, level])
    for type, kind in KINDS.items():
        for level, (tier, value) in enumerate(zip((TIERS[n] for n in kind.tiers), kind.values), 1):
            cost = [money(WOOD, tier.wood)] + [money(ORE, tier.wood // 4)] * (level > 1 and tier.wood > 500)
            rows.append([
                type, level, tier.seconds * (level > 1), cost, tech_id(type, level), level * kind.places,
                [kind.makes, value] if kind.makes else None, None if kind.makes else value, tier.score, tier.handbook, level
            ])
    table("homeland/tz_homeBuildUpgradeCsv", "type,level,time,costList,techId,heroNum,output,value,score,handBook,animation,icon",
          [row + [level_icon(*row[:2])] for row in rows])


# Descriptions of research: for the tower, a new building and a new level.
WORDS = {
    "english": ("{name} can be upgraded to level {level}.", "Lets you build {name}. Number allowed: {limit}.",
                "{name} can be upgraded to level {level}. Number allowed: {limit}."),
    "russian": ("{name}: доступен уровень {level}.", "{name}: можно строить. Максимум построек: {limit}.",
                "{name}: доступен уровень {level}. Максимум построек: {limit}.")
}


def research_texts(rows):
    for language, (of_tower, of_new, of_level) in WORDS.items():
        names = read_texts("homeBuild", language)
        lines = []
        for id, _, type, limit, *_ in rows:
            level = id % 100
            words = of_tower if type == TOWER else of_new if level == 1 else of_level
            lines.append(f"name.{id} = {names[f'name.{type}']} {ROMAN[level]}\n")
            lines.append(f"desc.{id} = " + words.format(name=f"[language.homeBuild.name.{type}]", level=level, limit=limit) + "\n")
        write(f"config/language/{language}/homeTech.txt", "".join(lines))


def research():
    rows = []
    for level, (*_, seconds, light) in enumerate(TOWER_LEVELS, 1):
        before = [tech_id(TOWER, level - 1)] * (level > 1)
        rows.append([tech_id(TOWER, level), 1, TOWER, 1, seconds, max(level - 1, 1), before, [money(LIGHT, light)]])
    for type, kind in KINDS.items():
        for level, (tower, limit) in enumerate(zip(kind.tiers, kind.limits), 1):
            tier = TIERS[tower]
            before = [tech_id(type, level - 1)] if level > 1 else [tech_id(kind.after, 1)] if kind.after else []
            cost = [money(LIGHT, tier.light)] + [money(WOOD, tier.wood // 2)] * (tower > 3)
            rows.append([tech_id(type, level), kind.page, type, limit, tier.study_seconds, tower, before, cost])
    table(
        "homeland/tz_homeTechCsv",
        "id,type,buildingType,buildingLimit,time,unlockLvl,unlock,costList,icon,"
        "name=language.homeTech.name.{id},desc=language.homeTech.desc.{id}",
        [row + [level_icon(row[2], row[0] % 100)] for row in rows]
    )
    research_texts(rows)


def main_tasks():
    chapter, score, count, level, wild, housed, working = 303, 521, 522, 523, 524, 526, 527
    tasks = [[(count, 17, 1), (housed, 4), (count, 2, 2), (count, 4, 2), (chapter, 3)],
             [(count, 20, 1), (working, 6), (count, 3, 1), (count, 7, 2), (chapter, 10)],
             [(count, 21, 1), (housed, 8), (wild, 10), (count, 11, 1), (chapter, 15)],
             [(wild, 30), (working, 10), (count, 5, 1), (count, 15, 2), (chapter, 20)],
             [(wild, 40), (housed, 15), (count, 12, 1), (count, 7, 4), (chapter, 22)],
             [(level, 20, 3), (working, 20), (count, 15, 2), (wild, 60), (chapter, 24)],
             [(wild, 100), (housed, 30), (level, 21, 3), (count, 8, 1), (chapter, 26)],
             [(wild, 150), (working, 40), (count, 3, 2), (level, 19, 4), (chapter, 30)],
             [(wild, 200), (housed, 45), (score, 500000), (count, 14, 1), (chapter, 32)]]
    table("homeland/tz_homeMainTaskCsv", "id,mainLvl,type,targetN,targetM,countM,awardList",
          [[tower * 100 + n, tower, *(task + (0, ))[:3], int(len(task) == 3), [money(DIAMOND, 20)]]
           for tower, five in enumerate(tasks, 1) for n, task in enumerate(five, 1)])


def handbook():
    scores = [10, 50, 100, 150, 200, 300, 400, 600, 800, 1000, 1200, 1400, 1600, 1800, 2000, 3000, 4000, 6000, 8000, 10000,
              13000, 16000, 20000, 25000, 30000]
    firsts = []
    for round, size in enumerate((1, 1, 2, 3, 4), 1):  # four boxes of supplies, then lamps
        firsts += [(BOX, 4002040 + supply * 10 + size, 10) for supply in range(4)] + [(ITEM, 32700 + round, 10)]
    table("homeland/tz_homeHandBookCsv", "score,awardList", [[score, [first, money(DIAMOND, 50)]] for score, first in zip(scores, firsts)])


def invasions():
    rows = []
    for id in range(1, 31):
        level = [10, 20, 30, 35][id - 1] if id < 5 else 30 + 2 * id
        size = min((id - 1) // 3, 4)
        light = 50 * id if id < 3 else 200 * (id - 2)
        awards, boss_awards = [(BOX, 1011001, 1)], [money(DIAMOND, 30 * id if id < 10 else 200 + 10 * id)]
        if id > 9:
            haste = min(id - 10, 4)
            awards.append((ITEM, WHISTLE + haste, 1))
            boss_awards.append((ITEM, BELL + haste, 2))
        rows.append([id, level, 1, (id - 1) % 3 + 1, level, 1.3, 3 + size, min(1 + size, 3), money(LIGHT, light), awards, boss_awards])
    table("homeland/tz_homeForceCsv", "id,lv,diff,bossId,bossLvl,bossDiff,darkIn,darkOut,fightCost,awardList,bossAwardList", rows)
    table("homeland/tz_homeForceBossCsv", "id,boss,p,desc1=language.trialBoss.desc1.{id},desc2=language.trialBoss.desc2.{id}",
          [[1, 5, [90015, 0, 90015, 90014, 90011, 90014]], [2, 5, [0, 0, 0, 0, 90012, 0]], [3, 5, [0, 0, 0, 90016, 90013, 90016]]])


def blessings():
    values = {1: [(1, 10), (1, 15), (2, 15), (2, 20), (4, 20)], **{gid: [(8 + 2 * n, 0) for n in range(1, 6)] for gid in (2, 3, 4)}}
    table(
        "homeland/tz_blessCardCsv",
        "id,gid,lvl,buffId,param1,param2,cost=1,quality=4,time=60,weight=100,"
        "showIcon=image/tz_icon/herobuffB/{gid}.jpg,name=language.blessCard.name.{id},desc1=language.blessCard.desc1.{id},"
        "desc2=language.blessCard.desc2.{gid}",
        [
            [gid * 100 + lvl, gid, lvl, 5000 + gid * 10, *pair]
            for gid, pairs in values.items()
            for lvl, pair in enumerate(pairs, 1)
        ]
    )
    table(
        "homeland/tz_blessFavorCsv",
        "id,isRepeat,weight=100,showIcon=image/tz_icon/blessFavor/{id}.jpg,"
        "name=language.blessFavor.name.{id},desc1=language.blessFavor.desc.{id}",
        [[id, int(id not in (8, 12, 13, 17))] for id in range(1, 21)]
    )


def base():
    first = [(TOWER, 135, 34), (2, 144, 52), (4, 130, 18), (HOUSE, 122, 26), (HOUSE, 122, 31), (HOUSE, 117, 26), (HOUSE, 117, 31)]
    # Enough to upgrade the tower once and to see the airship fly in the first sitting.
    gift = [money(LIGHT, 2500), money(WOOD, 3000), money(ORE, 300), money(FOOD, 600), (ITEM, 32802, 6), (ITEM, 32805, 3)]
    settings("homeland/tz_homeBaseJson", {
        "initMap": {
            "buildingList": [{"type": type, "position": cell} for type, *cell in first],
            "techList": [10101, 20201, 20401, 30901],
            "gift": gift
        },
        "speed": {"minuteDiamond": 5},
        "build": {"queue": {"initNum": 1, "buyNum": 1, "buyCost": money(VOUCHER, 20)}},
        "tech": {"queue": {"initNum": 1, "buyNum": 1, "buyCost": money(VOUCHER, 100)}},
        "mainTower": {"buff": {"cost": money(LIGHT, 1000), "incr": 2, "minute": 30}},
        "warehouse": {
            "capacity": [
                {"moneyType": id, "baseVar": limit}
                for id, limit in ((LIGHT, 3000), (WOOD, 30000), (ORE, 6000), (FOOD, 600))
            ]
        },
        "force": {"startMinute": 120, "endMinute": 60},
        "wildEvent": {
            "eventAwardMax": 8,
            "eventFightMax": 1,
            "eventFightDiff": 1.3,
            "eventFight": [
                {"interval": interval, "total": total} for interval, total in ((5, 20), (10, 50), (20, 999999999))
            ]
        },
        "bless": {
            "buyPointDiamond": 100, "buyPointLimit": 2, "cardBuffLimt": 10, "cardTargetNum": 20, "dailyFavorLimt": 10,
            "lockLimit": 2
        }
    })


def make():
    table("homeland/tz_homeSpeedItemCsv", "id,minute",
          [[group + n, minutes] for group in (32600, 32700, 32800) for n, minutes in enumerate(SPEED_MINUTES, 1)])
    table("homeland/tz_homeLightCsv", "light,attrAdd,desc=language.homeLight.desc.{light}", [[n, n / 10] for n in range(6)])
    for part in (buildings, levels, research, main_tasks, handbook, invasions, blessings, base):
        part()
