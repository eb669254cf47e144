"""How heroes grow: levels, qualities, stars, souls, training and fates."""
from roster import HALLS, MAX_LEVEL
from writer import settings, table


def npc_attributes(type, level):
    rise = level * (1 + level / 60)
    main = [round(rise * (12 if type == kind else 5)) for kind in (1, 2, 3)]
    attack = round(max(20 + rise * 11, 110 + rise * 5))  # even the weakest must get through a hero's defence
    tough = {1: 1, 2: 0.85, 3: 1.35}[type]
    return main + [round((400 + rise * 95) * tough), 0 if type == 2 else attack, round((8 + rise * 4.5) * tough),
                   attack if type == 2 else 0, round((8 + rise * 4.2) * tough)] + \
        [round(level * 2.0), round(level * 1.5), round(level * 2.0), round(level * 1.2), level, level, 100 + level * 2 +
         (20 if type == 1 else 0)]


def growth_tables():

    def runs(*parts):  # (last level, value or function)
        values, level = [], 1
        for last, value in parts:
            while level <= last:
                values.append([level, value(level) if callable(value) else value])
                level += 1
        return values

    table("hero/tz_heroLevelUpgradeCsv", "lvl,exp", runs(
        (4, 10), (8, 20), (10, 30), (12, 40), (14, 50), (16, 80), (18, 100), (19, 150), (20, 200), (21, 250), (22, 300),
        (23, 400), (24, 500), (25, 600), (26, 900), (27, 1200), (28, 1500), (29, 1800), (30, 2200),
        (49, lambda l: 2400 + 200 * (l - 31)), (55, lambda l: 6500 + 500 * (l - 50)), (56, 10000),
        (72, lambda l: 15000 + 5000 * (l - 57)), (73, 100000), (74, 150000), (75, 200000), (76, 300000), (77, 500000),
        (78, 1000000), (79, 2000000), (80, 5000000), (MAX_LEVEL, lambda l: 5000000 + 100000 * (l - 80))
    ))

    # 40 steps through the colours. They cost stones and potions for the hero's type, of a higher grade in each band.
    needs = [1, 5, 8, 10, 12, 16, 18, 20, 22, 24, 25, 26, 27, 28, 29]
    rates = [1, 1.03, 1.07, 1.1, 1.13, 1.16, 1.2, 1.23, 1.27, 1.3, 1.34, 1.38, 1.42, 1.47, 1.51]
    stones = [1, 1, 2, 2, 2, 1, 2, 3, 4, 6, 2, 3, 4, 5, 6]
    rows = []
    for track in (1, 2, 3):
        for step in range(1, 41):
            quality = 2 if step <= 5 else 3 if step <= 10 else 4 if step <= 20 else 5 if step <= 30 else 6
            grade = quality - 1
            within = (step - 1) % (5 if step <= 10 else 10)
            count = stones[step - 1] if step <= 15 else 4 + within
            costs = [(3, 30300 + grade * 10 + track, count), (1, 33, [10, 100, 1000, 5000, 20000][grade - 1])]
            if step == 6 or step > 10:
                costs.insert(0, (3, 30410 + (max(grade, 2) - 1) * 10 + track, 1 + max(0, step - 15) // 5))
            need = needs[step - 1] if step <= 15 else 30 + 2 * (step - 16)
            rate = rates[step - 1] if step <= 15 else round(1.51 + 0.05 * (step - 15), 2)
            rows.append([track, step, quality, min(need, 80), rate, costs])
    table("hero/tz_heroQualityCsv", "id,lvl,quality,heroLvl,mainAttrRate,costList", rows)

    table("hero/tz_heroRarityCsv", "rarity,star,starMax,qualityLvl,qualityMax,soul,rate",
          [[1, 1, 5, 1, 40, 2, 1], [2, 2, 8, 1, 40, 5, 1.1], [3, 3, 8, 1, 40, 10, 1.21], [4, 3, 8, 1, 40, 20, 1.33]])

    stars = [(5, 0, [1, 1, 1, 2, 2, 2, 3], 5, 1, 10), (3, 10, [5, 5, 5, 5, 10, 10, 10], 10, 1.1, 50),
             (10, 10, [10] * 7, 50, 1.21, 100), (10, 50, [20] * 7, 100, 1.33, 150), (20, 100, [30] * 7, 300, 1.46, 200),
             (30, 300, [50] * 7, 500, 1.61, 300), (50, 500, [80] * 7, 1000, 1.77, 400), (80, 1000, [], 0, 1.95, 0)]
    rows = []
    for star, (frag, soul, steps, step_soul, rate, gain) in enumerate(stars, 1):
        rows.append([star, 0, frag, soul, rate, [8, 0]])
        rows += [[star, n, cost, step_soul, rate, [8 + n, gain]] for n, cost in enumerate(steps, 1)]
    table("hero/tz_heroStarUpgradeCsv", "star,starLvl,costFrag,costSoul,mainAttrRate,attr", rows)

    table("hero/tz_heroSoulCsv", "heroType,id,index",
          [[hall, id, index] for hall, ids in HALLS.items() for index, id in enumerate(ids, 1)])
    levels = [(15, 2), (17, 2), (24, 3), (29, 3), (32, 4), (39, 4), (41, 5), (42, 5), (42, 5), (42, 5), (47, 5),
              (50, 6), (52, 6), (54, 6), (56, 6), (58, 7), (60, 7), (62, 7), (64, 7), (66, 7), (68, 8), (70, 8),
              (72, 8), (74, 8), (76, 8), (78, 8), (80, 8), (80, 8), (80, 8), (80, 8)]
    rows = []
    for hall in HALLS:
        for n, (role, star) in enumerate(levels, 1):
            magic = hall == 2
            rows.append([
                hall, n, role, star, 0 if n <= 12 else 5 * (n - 12), [(1, 37 + hall, 5 if n <= 12 else 5 * (n - 10))],
                [150 * n, 0 if magic else 60 * n, 30 * n, 60 * n if magic else 0, 45 * n]
            ])
    table("hero/tz_heroSoulUpgradeCsv", "heroType,lvl,roleLvl,heroStar,costFrag,costList,attr", rows)

    caps = [
        30, 50, 70, 100, 130, 150, 180, 210, 230, 250, 280, 310, 330, 360, 390, 410, 440, 460, 490, 510, 550, 570, 590,
        620, 650, 670, 700, 730, 750, 770, 800, 830, 850
    ]
    rows = []
    for rarity, rate in enumerate((1, 1.1, 1.21, 1.33), 1):
        for level in range(1, MAX_LEVEL + 1):
            cap = caps[level - 1] if level <= 33 else 850 + 30 * (level - 33)
            cost = 1 if level <= 10 else 2 if level <= 20 else 3 if level <= 30 else 5 if level <= 50 else 8
            rows.append([rarity, level, int(cap * rate) // 10 * 10, cost, 12 if level <= 12 else level])
    table("hero/tz_heroXiulianUpgradeCsv", "rarity,lvl,attrMax,cost,heroLvl", rows)

    table("hero/tz_heroFateCsv", "id,hid,tid,attrType", fates())
    settings("hero/tz_heroBaseJson",
             {"fateHeroGrowth": [0.05, 0.07, 0.1, 0.13, 0.15, 0.17, 0.19, 0.2]})  # by the fate's stars


KNOWN_FATES = {
    1001: (1003, 1601, 1902), 1003: (1013, 1401, 1604), 1010: (1211, 1604, 1012), 1011: (1010, 1102, 1212),
    1012: (1111, 1106, 1011), 1013: (1112, 1012, 1601), 1101: (2101, 1010, 1102), 1102: (1601, 1106, 1902),
    1106: (1107, 1012, 1805), 1107: (1111, 1601, 1302), 1111: (1702, 1107, 1112), 1112: (1113, 1803, 1901),
    1113: (1903, 1213, 1804), 1201: (1203, 1012, 1805)
}
# Heroes who met, loved or fought each other, or would have liked each other.
FATES = {
    1203: (1802, 1201, 1212), 1204: (1903, 1702, 1212), 1210: (1212, 1106, 1901), 1211: (1010, 1212, 1601),
    1212: (1210, 1201, 1211), 1213: (1804, 1204, 1203), 1301: (2201, 1302, 1101), 1302: (1301, 1106, 1112),
    1304: (1113, 1302, 1102), 1401: (1402, 1107, 1001), 1402: (1401, 1001, 1501), 1501: (2001, 1805, 1401),
    1601: (1604, 1003, 1602), 1602: (1601, 1603, 1604), 1603: (2401, 1702, 1602), 1604: (1601, 1003, 1602),
    1701: (2401, 1702, 1302), 1702: (1001, 1013, 1701), 1801: (1805, 1903, 1804), 1802: (1804, 1805, 1803),
    1803: (1802, 1801, 1902), 1804: (1213, 1801, 1803), 1805: (1801, 1210, 1802), 1901: (1304, 1903, 1902),
    1902: (1903, 1210, 1901), 1903: (1801, 1204, 1902), 2001: (1501, 1801, 1102), 2101: (1101, 1903, 1302),
    2201: (1304, 1301, 1113), 2301: (1012, 2001, 1013), 2401: (1603, 1701, 1301)
}

# Common soldiers: a comrade that beginners soon have, another one, and the commander they served.
SOLDIER_FATES = {
    1091: (1092, 1192, 1013), 1092: (1192, 1491, 1011), 1191: (1192, 1791, 1111), 1192: (1092, 1191, 1112),
    1291: (1292, 1293, 1213), 1292: (1291, 1293, 1212), 1293: (1291, 1892, 1210), 1491: (1092, 1591, 1402),
    1591: (1491, 2091, 1501), 1791: (1191, 1293, 1702), 1891: (1893, 1892, 1804), 1892: (1891, 1893, 1805),
    1893: (1891, 1892, 1802), 2091: (2391, 1591, 2001), 2391: (2091, 1091, 2301)
}


def fates():
    rows = []
    for hero, partners in {**KNOWN_FATES, **FATES, **SOLDIER_FATES}.items():
        rows += [[len(rows) + n, hero, partner, n] for n, partner in enumerate(partners, 1)]
    return rows


def enemies():
    """The strength of enemy soldiers and captains."""
    least = 30  # with less, the weak enemies of the first chapters would have up to eight stars
    table("npc/tz_npcShowCsv", "level,qualityLvl,diff",
          [[level, min(1 + level // 2, 40), [max(level * level, least) * 40 * star for star in range(2, 9)]]
           for level in range(1, MAX_LEVEL + 1)])
    for type in (1, 2, 3):
        table(f"npc/tz_npcAttr{type}Csv", "level,a", [[level, npc_attributes(type, level)] for level in range(1, MAX_LEVEL + 1)])


def make():
    enemies()
    growth_tables()
