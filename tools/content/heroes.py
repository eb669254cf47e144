"""Heroes, how they grow, their skills, states and effects."""
import json
import os

from writer import NOTE, ROOT, settings, table, texts, write

HERE = os.path.dirname(__file__)
ELEMENTS = {"lightning": 1, "poison": 2, "fire": 3, "water": 4, "blood": 5}
SCHOOLS = {1: "lightning", 2: "blood", 3: "fire", 4: "poison", 5: "water"}  # by the hundreds of learned skills
TYPES = {"agi": 1, "int": 2, "str": 3}
# By country: Rome, Greece, China, Persia, Gaul, Germania, Carthage, Egypt, Japan, Korea, Huns, India, Massagetae,
# Parthia, Assyria
COLORS = ["C94C4C", "3F7FD0", "E0A020", "8C54C8", "3E9A50", "6B7F46", "2FA0A8", "D8B040", "C43F6A", "4C9FE0", "8A5A34",
          "E07A2A", "7A3F9A", "A88850", "40708C"]
SCENES = [108, 102, 103, 104, 105, 105, 106, 107, 109, 110, 111, 112, 111, 111, 101]


def read(name):
    with open(os.path.join(HERE, name), encoding="utf-8") as file:
        return [line.rstrip("\n").split("|") for line in file if line.strip() and not line.startswith("#")]


class Hero:
    def __init__(self, row):
        (self.id, self.model, self.head, self.weapon, self.type, self.element, self.attack, self.skill, self.ratio,
         self.buffs, self.effect, self.about, self.hello, self.tap) = row
        self.id, self.ratio = int(self.id), int(self.ratio)
        self.type, self.element = TYPES[self.type], ELEMENTS[self.element]
        self.buffs = [int(buff) for buff in self.buffs.split()]
        self.country = self.id // 100 - 9
        self.color = COLORS[self.country - 1]
        rare = [1011, 1012, 1013, 1111, 1112, 1113, 1211, 1212, 1213, 1402, 1604, 1702, 1804, 1805, 1903]
        top = [1001, 1101, 1201, 1301, 1603, 1701, 1802, 2001]
        self.rarity = 1 if self.id % 100 > 90 else 2 if self.id in rare else 4 if self.id in top else 3
        self.near = self.attack == "near"


HEROES = [Hero(row) for row in read("heroes.txt")]
BY_ID = {hero.id: hero for hero in HEROES}
BUFFS = {int(row[0]): row for row in read("buffs.txt")}
LEARNED = read("skills.txt")

# What a hero can teach others, and from which star on.
TEACHES = {
    1001: 303, 1003: 501, 1010: 102, 1011: 404, 1012: 403, 1013: 107, 1101: 508, 1102: 307, 1106: 103, 1107: 309,
    1111: 509, 1112: 407, 1113: 205, 1201: 202, 1203: 207, 1204: 503, 1210: 308, 1211: 109, 1212: 208, 1213: 306,
    1301: 104, 1302: 101, 1304: 406, 1401: 408, 1402: 206, 1501: 204, 1601: 507, 1602: 105, 1603: 304, 1604: 106,
    1701: 301, 1702: 506, 1801: 502, 1802: 405, 1803: 108, 1804: 305, 1805: 302, 1901: 203, 1902: 504, 1903: 505,
    2001: 201, 2101: 209, 2201: 401, 2301: 409, 2401: 402}
HALLS = {1: [1010, 1101, 1203, 1301, 1304, 1802, 2001, 2101, 2201, 2301, 1113, 1211, 1213, 1402, 1804],
         2: [1106, 1107, 1201, 1204, 1210, 1302, 1603, 1701, 1801, 2401, 1012, 1111, 1702, 1805, 1903],
         3: [1001, 1003, 1102, 1401, 1501, 1601, 1602, 1803, 1901, 1902, 1011, 1013, 1112, 1212, 1604]}
for hall, ids in HALLS.items():
    for hero_id in ids:
        BY_ID[hero_id].type = hall  # the halls decide


def name_states(text):
    """{105} becomes the name of a state, which the game fills in from its own table."""
    for buff in BUFFS:
        text = text.replace("{%d}" % buff, "[language.heroBuff.name.%d]" % buff)
    return text


def hero_tables():
    def growth(hero):
        main, side = [(9, 4.5), (10.5, 5), (12, 5.5), (13, 6)][hero.rarity - 1]
        return [main + hero.id % 5 * 0.2 if hero.type == type else side + (hero.id + type) % 4 * 0.3
                for type in (1, 2, 3)]

    def row(hero, id, released):
        skills = [hero.id * 10, hero.id * 10 + 1, TEACHES.get(hero.id, 0), 0, 0]
        front = [1, 2, 3, 4, 5, 6] if hero.type == 3 or hero.near else [5, 4, 6, 2, 1, 3]
        return [id, hero.rarity, hero.type, hero.country, int(released), hero.id, hero.type, min(hero.rarity, 3),
                2 if hero.type == 2 else 1, hero.element, hero.id, 5, 60000 + TEACHES.get(hero.id, 0) if
                hero.id in TEACHES else 0, skills, [1, 1, 6, 11, 21], "v1.0" if released else "none", hero.type,
                5 * hero.country + hero.id % 100 % 20 + 100 * (4 - hero.rarity), [1, 2, 3, 3][hero.rarity - 1],
                *growth(hero), front, f"language.hero.name.{hero.id}"]

    rows = [row(hero, hero.id, True) for hero in HEROES]
    # Who stands against the player: the same heroes as soldiers (10000 more) and as captains (20000 more).
    rows += [row(hero, hero.id + 10000, False) for hero in HEROES] + [row(hero, hero.id + 20000, False) for hero in
                                                                    HEROES]
    table("resource/tz_heroCsv",
          "id,rarity,heroType,country,heroBookShow,avatarId,armsType,armsLevel,attackType,elementType,introId,skillNum,"
          "skillProps,skillId,skillLvl,preShow,qualityId,index,star,agiGrowth,intGrowth,strGrowth,position,name",
          rows + god_rows())

    table("hero/tz_heroIntroCsv",
          "id,heroTag,recommend_team,recommend_skill,desc0=language.heroIntro.desc0.{id},"
          + ",".join(f"desc{n}=language.heroIntro.desc{n}.{{id}}" for n in range(1, 7)) +
          ",txtintroduce=language.heroIntro.txtintroduce.{id},txtclick=language.heroIntro.txtclick.{id}",
          [[hero.id, tags(hero), teams(hero), wanted_skills(hero)] for hero in HEROES])
    intro = {}
    for hero in HEROES:
        intro[f"desc0.{hero.id}"] = hero.about
        intro[f"txtintroduce.{hero.id}"] = hero.hello
        intro[f"txtclick.{hero.id}"] = hero.tap
    for hero_id, *chapters in read("stories.txt"):
        intro.update({f"desc{n}.{hero_id}": text for n, text in enumerate(chapters, 1)})
    for hero in HEROES:
        for n in range(1, 7):
            intro.setdefault(f"desc{n}.{hero.id}", "")
    texts("heroIntro", intro)


def tags(hero):
    """Attack, healing, control, defence, support: up to three each."""
    heals = any(buff in (107, 401, 405, 407) for buff in hero.buffs) or "Heals" in hero.effect
    controls = any(buff in (101, 102, 113, 117, 120, 126) for buff in hero.buffs)
    guards = hero.type == 3
    return [1 if heals else 2 + hero.rarity // 3, 2 if heals else 0, 2 if controls else 0, 3 if guards else 0,
            1 if heals or 109 in hero.buffs else 0]


KNOWN_TEAMS = {
    1001: [(1003, 1001, 1010, 1013, 1804, 1204), (1501, 1001, 1010, 1013, 1802, 1801), (1003, 1001, 1601, 1210, 1203, 1204)],
    1003: [(1003, 1501, 1011, 1201, 1702, 1101), (1003, 1601, 1902, 1107, 1801, 2201), (1003, 1001, 1010, 1013, 1804, 1204)],
    1010: [(1604, 1001, 1601, 1402, 1010, 1106), (1604, 1211, 1803, 1402, 1010, 1801), (1803, 1601, 1501, 1402, 1010, 1702)]}


def teams(hero):
    """Three in front who can take a blow, three behind them: friends of the hero's own element first."""
    if hero.id in KNOWN_TEAMS:
        return KNOWN_TEAMS[hero.id]
    near = sorted((other for other in HEROES if other.rarity > 1 and other is not hero),
                  key=lambda other: (other.element != hero.element, other.country != hero.country, other.id))
    front = [other.id for other in near if other.type == 3]
    back = [other.id for other in near if other.type != 3]
    line = [(front[:3], [hero.id] + back[:2]), (front[1:4], [hero.id] + back[2:4])] if hero.type != 3 else \
        [([hero.id] + front[:2], back[:3]), ([hero.id] + front[2:4], back[3:6])]
    return [tuple(first + last) for first, last in line]


def wanted_skills(hero):
    known = {1001: [309, 304], 1003: [506, 504], 1010: [106, 104]}
    school = next(number for number, name in SCHOOLS.items() if ELEMENTS[name] == hero.element)
    return known.get(hero.id, [school * 100 + 5, school * 100 + 8 - hero.id % 2])


# Bosses that no player owns: id, head, weapon, colour, type, element, skills
GODS = [(90001, "👺", "🔱", "A03030", 3, 3, 5), (90002, "🧔‍♂️", "⚡", "E8C040", 2, 1, 5), (90003, "💀", "🔱", "40305C", 3, 5, 5),
        (90011, "🐲", "", "3E8A50", 1, 2, 5), (90012, "🦊", "❄️", "E08030", 2, 4, 5), (90013, "🐉", "🔥", "8C3A2A", 3, 3, 5),
        (90014, "🗿", "🔮", "707880", 3, 2, 3), (90015, "🐍", "", "5A8A40", 1, 2, 2), (90016, "🐉", "", "55606C", 3, 3, 1)]


def god_rows():
    skills = {id: [id * 10 + n if n < count else 0 for n in range(5)] for id, *_, count in GODS}
    return [[id, 4, type, 8, 0, id, type, 3, 2 if type == 2 else 1, element, 0, 5, 0, skills[id], [1] * 5, "none", 3, 0, 3,
             12, 12, 12, [5], f"language.hero.name.{id}"] for id, _, _, _, type, element, _ in GODS]


def avatar_tables():
    columns = ("avatarId,name,bone,hudOffsetY,attack_melee,attack_normal,attack_special,meleeAction,sex,sound,"
               "idleHitFrame,idleRiseEffect,voiceClick,voiceDes,heroIcon,heroCard=hero/card/{avatarId},"
               "heroHandBook=hero/book/{avatarId},lordhead=hero/icon/{avatarId}")
    women = "👸👩👧👵"
    rows = [[1, "citizen", "animation/pet/npc1/character_npc1", 125, 150, 150, 150, 1, 1, 4, 9, 0,
             "audio/voice/1/kaisa-3.mp3", "audio/voice/1/kaisa-2.mp3", "hero/icon/1"]]
    figures = [figure("animation/pet/npc1/*", "🧑", "", "8C7A5A")]
    recipes = [portrait(1, "🧑", "8C7A5A")]
    for hero in HEROES:
        female = hero.head[0] in women
        old = "🦳" in hero.head or hero.head[0] == "👴"
        sound = (5 if hero.rarity > 2 else 4) if female else 2 if old else 1 if hero.type == 3 else 3
        path = f"animation/hero/character_{hero.model}/character_{hero.model}"
        rows.append([hero.id, hero.model, path, 150 if hero.id == 1003 else 120 + (hero.type == 3) * 10 * (hero.id > 1010),
                     150, 150, 150, 1 + hero.id % 2 if hero.id > 1010 else {1001: 1, 1003: 2, 1010: 2}[hero.id],
                     int(not female), sound, 9, 0, f"audio/voice/{hero.id}/{hero.model}-3.mp3",
                     f"audio/voice/{hero.id}/{hero.model}-2.mp3", f"hero/icon/{hero.id}"])
        figures.append(figure(f"animation/hero/character_{hero.model}/*", hero.head, hero.weapon, hero.color))
        recipes.append(portrait(hero.id, hero.head, hero.color))
    for id, head, weapon, color, *_ in GODS:
        path = f"animation/boss/{id}/character_{id}"
        rows.append([id, "boss", path, 260, 220, 220, 220, 1, 1, 2, 12, 0, "", "", f"hero/icon/{id}"])
        figures.append(figure(f"animation/boss/{id}/*", head, weapon, color, scale=1.8))
        recipes.append(portrait(id, head, color))
    table("hero/tz_heroAvatarCsv", columns, rows)
    write("assets/skeleton/heroes.json", '{"figures": [\n' + ",\n".join(figures) + "\n]}\n")
    write("assets/picture/hero.txt", NOTE + "".join(recipes))

    table("hero/tz_heroAvatarSoundCsv", "avatarId,sequenceName,soundFrame,sound",
          [[group, moment, 0, f"audio/sound/tz_{moment}_{voice}.mp3"] for group, voice in
           enumerate(["biaohannan", "nianlaonan", "nianqingnan", "shaonv", "zhongniannv"], 1) for moment in
           ("die", "behit")])


def figure(names, head, weapon, color, scale=0):
    look = {"head": f"glyph/{head}", "body": color}
    if weapon:
        look["weapon"] = f"glyph/{weapon}"
    row = {"names": [names], "looks": [look]}
    if scale:
        row["scale"] = scale
    return json.dumps(row, ensure_ascii=False)


def portrait(id, head, color):
    """Three sizes of the same picture: in lists, on cards and in the handbook."""
    return "".join(f"{name}  {size}\n    box radius={radius} fill=#{color}+34,#{color}-22\n"
                   f"    rays at=50%,40% points=9 fill=#FFF@12 inside\n    glyph text={head} in={inside}\n"
                   for name, size, radius, inside in ((f"hero/icon/{id}", "128x128", 20, "10,14,10,6"),
                                                      (f"hero/card/{id}", "240x360", 16, "20,70,20,90"),
                                                      (f"hero/book/{id}", "320x480", 40, "24,90,24,120")))


def small_tables():
    table("hero/tz_heroCountryCsv", "id,sceneid,icon=country/{id},name=language.heroCountry.name.{id},"
          "desc=language.heroCountry.desc.{id}", [[id, scene] for id, scene in enumerate(SCENES, 1)])
    table("hero/tz_heroArmsLevelCsv", "level,suppress", [[1, 0.05], [2, 0.1], [3, 0.15]])
    table("hero/tz_heroArmsRelationCsv", "type,matrix", [[1, [0, 1, 0]], [2, [0, 0, 1]], [3, [1, 0, 0]]])
    table("tz_handbookCsv", "heroCount,awardList",
          [[count, [(1, 2, 50 + 10 * n), (1, 13, 1 + n // 3), (1, 33, 500 * (n + 1))]] for n, count in
           enumerate([3, 5, 8, 10, 13, 16, 20, 25, 30, 35, 40, 45, 50, 55, 60])])
    table("npc/tz_npcShowCsv", "level,qualityLvl,diff",
          [[level, min(1 + level // 2, 40), [int(level * level * 40 * star) for star in range(2, 9)]]
           for level in range(1, 101)])
    for type in (1, 2, 3):
        table(f"npc/tz_npcAttr{type}Csv", "level,a", [[level, npc_attributes(type, level)] for level in range(1, 101)])


def npc_attributes(type, level):
    rise = level * (1 + level / 60)
    main = [round(rise * (12 if type == kind else 5)) for kind in (1, 2, 3)]
    attack = round(20 + rise * 11)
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
        (78, 1000000), (79, 2000000), (80, 5000000)))

    # 40 steps through the colours. Stones and potions are those of the hero's type; each band asks for the next grade.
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
    levels = [(15, 2), (17, 2), (24, 3), (29, 3), (32, 4), (39, 4), (41, 5), (42, 5), (42, 5), (42, 5), (47, 5), (50, 6),
              (52, 6), (54, 6), (56, 6), (58, 7), (60, 7), (62, 7), (64, 7), (66, 7), (68, 8), (70, 8), (72, 8), (74, 8),
              (76, 8), (78, 8), (80, 8), (80, 8), (80, 8), (80, 8)]
    rows = []
    for hall in HALLS:
        for n, (role, star) in enumerate(levels, 1):
            magic = hall == 2
            rows.append([hall, n, role, star, 0 if n <= 12 else 5 * (n - 12), [(1, 37 + hall, 5 if n <= 12 else 5 * (n - 10))],
                         [150 * n, 0 if magic else 60 * n, 30 * n, 60 * n if magic else 0, 45 * n]])
    table("hero/tz_heroSoulUpgradeCsv", "heroType,lvl,roleLvl,heroStar,costFrag,costList,attr", rows)

    caps = [30, 50, 70, 100, 130, 150, 180, 210, 230, 250, 280, 310, 330, 360, 390, 410, 440, 460, 490, 510, 550, 570, 590,
            620, 650, 670, 700, 730, 750, 770, 800, 830, 850]
    rows = []
    for rarity, rate in enumerate((1, 1.1, 1.21, 1.33), 1):
        for level in range(1, 201):  # as high as a player can ever get
            cap = caps[level - 1] if level <= 33 else 850 + 30 * (level - 33)
            cost = 1 if level <= 10 else 2 if level <= 20 else 3 if level <= 30 else 5 if level <= 50 else 8
            rows.append([rarity, level, int(cap * rate) // 10 * 10, cost, 12 if level <= 12 else level])
    table("hero/tz_heroXiulianUpgradeCsv", "rarity,lvl,attrMax,cost,heroLvl", rows)

    table("hero/tz_heroFateCsv", "id,hid,tid,attrType", fates())
    settings("hero/tz_heroBaseJson", {"fateHeroGrowth": [0.05, 0.07, 0.1, 0.13, 0.15, 0.17, 0.19, 0.2]})  # by a fate's stars


KNOWN_FATES = {
    1001: (1003, 1601, 1902), 1003: (1013, 1401, 1604), 1010: (1211, 1604, 1012), 1011: (1010, 1102, 1212),
    1012: (1111, 1106, 1011), 1013: (1112, 1012, 1601), 1101: (2101, 1010, 1102), 1102: (1601, 1106, 1902),
    1106: (1107, 1012, 1805), 1107: (1111, 1601, 1302), 1111: (1702, 1107, 1112), 1112: (1113, 1803, 1901),
    1113: (1903, 1213, 1804), 1201: (1203, 1012, 1805)}
# Those who met, loved, fought or would have liked each other.
FATES = {
    1203: (1802, 1201, 1212), 1204: (1903, 1702, 1212), 1210: (1212, 1106, 1901), 1211: (1010, 1212, 1601),
    1212: (1210, 1201, 1211), 1213: (1804, 1204, 1203), 1301: (2201, 1302, 1101), 1302: (1301, 1106, 1112),
    1304: (1113, 1302, 1102), 1401: (1402, 1107, 1001), 1402: (1401, 1001, 1501), 1501: (2001, 1805, 1401),
    1601: (1604, 1003, 1602), 1602: (1601, 1603, 1604), 1603: (2401, 1702, 1602), 1604: (1601, 1003, 1602),
    1701: (2401, 1702, 1302), 1702: (1001, 1013, 1701), 1801: (1805, 1903, 1804), 1802: (1804, 1805, 1803),
    1803: (1802, 1801, 1902), 1804: (1213, 1801, 1803), 1805: (1801, 1210, 1802), 1901: (1802, 1903, 1902),
    1902: (1903, 1210, 1901), 1903: (1801, 1204, 1902), 2001: (1501, 1801, 1102), 2101: (1101, 1903, 1302),
    2201: (1304, 1301, 1113), 2301: (1012, 2001, 1013), 2401: (1603, 1701, 1301)}


def fates():
    rows = []
    for hero, partners in {**KNOWN_FATES, **FATES}.items():
        rows += [[len(rows) + n, hero, partner, n] for n, partner in enumerate(partners, 1)]
    return rows


def skill_tables():
    columns = ("id,type,baseRatio,cd,element,quality,propsId,sortIndex,icon,tag,heroType,buffList,position,attackSound,"
               "riseEffectId,hitEffectId,targetEffectId,flyEffectId,idleRiseEffectId,idleEffectId,"
               "name=language.heroSkill.name.{id},descShort=language.heroSkill.descShort.{id},"
               "descBase=language.heroSkill.descBase.{id}")
    rows, words, effects = [], {}, []
    names = {number: name for name, number in ELEMENTS.items()}

    def effect(id, shape, element, scale=0.65):
        effects.append([id, f"effect/{shape}/{element}", scale, "fxdummy_behit"])
        return id

    def key(id):
        return [f"language.heroSkill.{field}.{id}" for field in ("name", "descShort", "descBase")]

    words["test.10009"] = "A skill's text may be about as long as this one, which takes two full lines on a phone."
    kinds = {"near": (10001, "Strike", "slash", 4), "far": (10002, "Shot", "burst", 5), "cast": (10003, "Spell", "glow", 5)}
    for kind, (id, name, shape, reach) in kinds.items():
        words[f"name.{id}"] = name
        words[f"descShort.{id}"] = "Hits one enemy."
        words[f"descBase.{id}"] = "A normal attack for %d%% damage."
        rows.append([id, 1, 100, 0, 0, 1, 0, 106, "glyph/⚔️", [2 if kind == "cast" else 1, reach, 8], [1, 2, 3], [],
                     [1, 1, 0, 0, 0], "audio/sound/tz_attack_lxh_rx.mp3", 0, 2002, 0, 2003 if kind == "far" else 0, 0, 2002])
    for hero in HEROES:
        element = names[hero.element]
        base = hero.id * 10
        magic = 2 if hero.type == 2 else 1
        reach = 4 if hero.near else 5
        sound = "audio/sound/tz_attack_lxh_rx.mp3" if hero.near else f"audio/sound/tz_attack_{element}.mp3"
        shape = kinds[hero.attack][2]
        idle = [effect(base * 10 + 91, "glow", element), effect(base * 10 + 92, shape, element)]
        rows.append([base, 1, 100, 0, hero.element, hero.rarity + 2, 0, 106, f"glyph/{hero.weapon}", [magic, reach, 8],
                     [hero.type], [], [1, 1, 0, 0, 0], sound, effect(base * 10 + 1, "glow", element),
                     effect(base * 10 + 2, shape, element), 0, effect(base * 10 + 5, "missile", element) if
                     hero.attack == "far" else 0, *idle, *key(kinds[hero.attack][0])])
        heals = "Heals" in hero.effect or "Gives" in hero.effect
        many = any(word in hero.effect for word in (" all ", "row", "every ally", "those beside"))
        times = any(word in hero.effect for word in ("hree", "Five", "Six", "Two", "wice"))
        tags = [magic] + ([3] if heals else []) + [reach] + ([6] if times else []) + ([7] if many else []) + [8]
        rows.append([base + 1, 2, hero.ratio, 0, hero.element, hero.rarity + 2, 0, 46, f"skill/{hero.element}/{hero.weapon}",
                     tags, [hero.type], hero.buffs, [5, 1, 0, 0, 0] if not heals else [1, 4, 0, 0, 1], sound,
                     effect(base * 10 + 11, "ring", element, 1.2), effect(base * 10 + 12, "burst", element, 1),
                     effect(base * 10 + 13, "rain" if many else "beam", element, 1),
                     base * 10 + 5 if hero.attack == "far" else 0, *idle, *key(base + 1)])
        words[f"name.{base + 1}"] = hero.skill
        words[f"descShort.{base + 1}"] = name_states(hero.effect).split(". ")[0].replace(" for %d%% damage each", "") \
            .replace(" for %d%% damage", "").replace(" by %d%% of", " by").replace(" worth %d%% of", " from") \
            .rstrip(".") + "."
        words[f"descBase.{base + 1}"] = name_states(hero.effect)
    for id, name, picture, type, ratio, cd, buffs, text in LEARNED:
        id, school = int(id), int(id) // 100
        element = SCHOOLS[school]
        magic = 1 if school in (2, 4) or id in (102, 110, 501) else 2
        reach = [4] if id in (102, 201, 402, 501) else [5] if type == "3" else []
        place = id % 100
        rows.append([id, int(type), int(ratio), int(cd), ELEMENTS[element], 4 if place > 7 else 3, 60000 + id, place + school * 10,
                     f"skill/{ELEMENTS[element]}/{picture}", [magic] + ([3] if "Heals" in text or "heal" in text else []) +
                     reach + [8 if type == "3" else 9], [1, 2, 3] if place % 3 else [1 + school % 3, 3 if school % 3 != 2 else 1],
                     [int(buff) for buff in buffs.split()], [2, 0, 0, 1, 0] if type == "4" else [2, 1, 0, 0, 0],
                     f"audio/sound/tz_attack_{element}.mp3", effect(id * 10 + 1, "glow", element, 1),
                     effect(id * 10 + 2, "burst", element), effect(id * 10 + 3, "rain", element, 1),
                     effect(id * 10 + 5, "missile", element) if id in (101, 202, 401) else 0, 0, effect(id * 10 + 92, "burst", element)])
        words[f"name.{id}"] = name
        words[f"descShort.{id}"] = name_states(text).replace(" for %d%% damage", "").replace("%d%%", "some")
        words[f"descBase.{id}"] = name_states(text)
    for id, name, picture, type, ratio, cd, element, text in read("bosses.txt"):
        id = int(id)
        rows.append([id, int(type), int(ratio), int(cd), ELEMENTS[element], 6, 0, 200, f"skill/{ELEMENTS[element]}/{picture}",
                     [2, 5, 9 if type == "4" else 8], [1, 2, 3], [], [5, 0, 2, 0, 0], f"audio/sound/tz_attack_{element}.mp3",
                     effect(id * 10 + 1, "ring", element, 2), effect(id * 10 + 2, "burst", element, 1),
                     effect(id * 10 + 3, "rain", element, 1.5), effect(id * 10 + 5, "missile", element, 1), 0, 0])
        words[f"name.{id}"], words[f"descBase.{id}"] = name, name_states(text)
        words[f"descShort.{id}"] = name_states(text).split(". ")[0].replace(" for %d%% damage each", "") \
            .replace(" for %d%% damage", "").rstrip(".") + "."
    table("hero/tz_heroSkillCsv", columns, rows)
    texts("heroSkill", words)
    table("hero/tz_heroSkillTagCsv", "id,name=language.heroSkillTag.name.{id}", [[n] for n in range(1, 10)])
    stars = {hall[n] for hall in HALLS.values() for n in range(10, 15)}
    table("hero/tz_heroSkillInheritCsv", "id,skillId,star,costList",
          [[hero, skill, 3 if hero in stars else 5, [(1, 1, 500), (1, 11, 100)]] for hero, skill in TEACHES.items()])
    return effects


def buff_tables(effects):
    columns = ("id,buffType,round,layer,param1,param2,tag,triggerEffectId,bossImmune,canClear,removeWhenDied,replaceadd,"
               "showIcon,name=language.heroBuff.name.{id},description=language.heroBuff.description.{id}")
    icons = {101: "💫", 102: "🤐", 103: "🤬", 104: "🩸", 105: "🔥", 106: "☠️", 107: "💚", 108: "🎯", 109: "💪", 110: "🏋️", 111: "📌",
             113: "😵", 114: "👻", 115: "🛡️", 116: "🤝", 117: "⛓️", 118: "🍀", 119: "🦁", 120: "😱", 121: "🫠", 122: "🚫", 123: "🦴",
             124: "🗡️", 125: "🐌", 126: "🧊", 129: "🔁", 199: "🥱", 301: "🚧", 302: "🔮", 303: "✨", 305: "🐣", 401: "🔰", 402: "🔥",
             403: "🧱", 404: "🏛️", 405: "❄️", 406: "🌵", 407: "❤️", 408: "☣️", 528: "🪞", 529: "🔥", 530: "🪞"}
    strength = {201: (0.2, 0), 202: (0.2, 0), 203: (0.2, 0), 204: (0.2, 0), 205: (0.2, 0), 206: (0.2, 0), 207: (0.2, 0),
                208: (-0.2, 0), 209: (-0.2, 0), 210: (-0.2, 0), 211: (-0.2, 0), 212: (-0.2, 0), 213: (-0.2, 0), 214: (0.2, 0),
                215: (0.3, 0), 216: (100, 0)}
    rows, words = [], {}

    def add(id, name, text, type=1, round=99, layer=0, params=(0, 0), tags=(1,), trigger=0, boss=0, clear=0, died=1, icon=""):
        rows.append([id, type, round, layer, *params, list(tags), trigger, boss, clear, died, 1, icon])
        words[f"name.{id}"], words[f"description.{id}"] = name, text

    for id, name, rounds, layers, tags, boss, text in BUFFS.values():
        id = int(id)
        trigger = id * 10000 + 1000 if id in (104, 105, 106, 107, 109, 111, 113, 117, 118, 120, 121, 122, 124, 125) or \
            id > 400 else 0
        arrow = "🔼" if "1" in tags.split() else "🔽"
        icon = "buff/" + icons.get(id, arrow)
        add(id, name, text, round=int(rounds), layer=int(layers), params=strength.get(id, (0, 0)),
            tags=[int(tag) for tag in tags.split()], trigger=trigger, boss=int(boss or 0), clear=1, icon=icon)
        if trigger:
            effects.append([trigger, f"effect/buff/{id}", 0.65, "fxdummy_behit"])
    for id, name, text in gem_buffs():
        add(id, name, text, type=2, clear=0, died=0)
    for id, name, effect, text in RUNE_BUFFS:
        add(id, name, text, type=3, params=(effect, 0), clear=0, died=0)
    bonuses = ["Health", "Physical attack", "Magic attack", "Physical defence", "Magic defence", "Speed", "Health of those in front",
               "Critical strength", "Healing", "Damage to bosses"]
    for id, bonus in zip([31101, 31201, 31202, 31301, 31302, 31303, 31304, 31401, 31402, 31403, *range(50001, 50008)], bonuses + bonuses):
        add(id, f"{bonus} +", f"{bonus} of all your heroes +", clear=0, died=0)
    for n, (attribute, icon) in enumerate(zip(("Health", "Physical attack", "Physical defence", "Magic attack", "Magic defence"), "❤️ ⚔️ 🛡️ 🔮 🧿".split()), 701):
        add(n, f"More {attribute}", f"{attribute} of the whole team rises by 20%.", clear=0, died=0, icon=f"buff/{icon}")
    abilities = read("abilities.txt")
    ability_rows, ability_words = [], {}
    for buff, name, picture, text, values in abilities:
        buff = int(buff)
        add(buff, name, text.replace("%s", "a part"), clear=0, died=0)
        for level, value in enumerate(values.split(), 1):
            id = (buff - 20000) * 10 + level
            ability_rows.append([id, 3 + level, buff, level, 0, f"glyph/{picture}"])
            ability_words[f"name.{id}"] = f"{name} {'I' * level}"
            ability_words[f"desc.{id}"] = text.replace("%s", value)
    table("hero/tz_heroBuffCsv", columns, rows)
    texts("heroBuff", words)
    table("hero/tz_heroBuffTagCsv", "id,name=language.heroBuffTag.name.{id}", [[n] for n in range(1, 7)])
    table("hero/tz_heroAbilityCsv", "id,quality,buffId,param,showbuff,icon,name=language.heroAbility.name.{id},"
          "desc=language.heroAbility.desc.{id}", ability_rows)
    texts("heroAbility", ability_words)

    team = {601: "Untouchable Boss", 602: "Boss Damage", 701: "More Health", 702: "Sharper Weapons", 703: "Harder Armour",
            704: "Stronger Magic", 705: "Thicker Wards", 30001: "Wounds That Stay", 30002: "Heavy Air", 5010: "Blessing of War",
            5020: "Blessing of Peace", 5030: "Blessing of Wealth", 5040: "Blessing of Wisdom"}
    table("hero/tz_teamBuffCsv", "id,param1,tag,name=language.teamBuff.name.{id},description=language.teamBuff.description.{id}",
          [[id, 0.2 if 700 < id < 710 else "", [1]] for id in team])
    texts("teamBuff", {**{f"name.{id}": name for id, name in team.items()}, **{
        "description.601": "Takes no damage until its guards have fallen.", "description.602": "The boss deals more damage.",
        "description.701": "Maximum health rises by 20%.", "description.702": "Physical damage rises by 20%.",
        "description.703": "Physical damage taken falls by 20%.", "description.704": "Magic damage rises by 20%.",
        "description.705": "Magic damage taken falls by 20%.", "description.30001": "Heals count 30% less.",
        "description.30002": "All damage falls by 10%.", "description.5010": "Morale comes faster.",
        "description.5020": "Heals count more.", "description.5030": "Enemies drop more gold.",
        "description.5040": "Skills are ready sooner."}})


RUNE_BUFFS = [
    (40001, "Thunderclap", 7001, "Physical damage rises by 20%."), (40002, "Hunter in the Mist", 7002, "Enemies below 30% health are always hit critically."),
    (40003, "Tailwind", 7003, "All allies deal 5% more damage."), (40004, "Sudden Gust", 7003, "Normal attacks sometimes take all morale from the enemy."),
    (40005, "Veil", 7002, "Physical attackers hit critically less often."), (40006, "Thunder Wall", 7001, "One hit in four does only half its damage."),
    (40007, "Warm Rays", 7004, "Heals of this hero count 20% more."), (40008, "Helping Moon", 7005, "Heals on those below half health count 50% more."),
    (40009, "Blazing Noon", 7004, "Magic damage rises by 20%."), (40010, "Falling Star", 7006, "The healthiest enemy takes half as much again."),
    (40011, "Cold Comfort", 7007, "Magic damage taken falls by 20%."), (40012, "Last Frost", 7007, "Once in a battle, close to death, nothing can hurt the hero for a moment."),
    (40013, "Bright Star", 7006, "Critical hits come 5% more often."), (40014, "Moon Shadow", 7005, "5% more attacks miss."),
    (40015, "Morning Star", 7006, "Each battle and each wave begin with 10 morale.")]


def gem_buffs():
    """Families of five: every hit, normal attacks, big skills, physical and magic; then by place and by enemy."""
    said = ["All damage rises by 4%.", "Normal attacks do 6% more damage.", "The big skill does 6% more damage.",
            "Physical damage rises by 5%.", "Magic damage rises by 5%."]
    places = [("", ""), (" in Front", " In the front row only."), (" Behind", " In the back row only.")]
    kinds = ["Agility", "Intelligence", "Strength"]
    names = ["Fury", "Edge", "Might", "Steel", "Spirit"]
    for family in range(6):
        for n in range(5):
            suffix, rule = places[family] if family < 3 else (f" against {kinds[family - 3]}", f" Against {kinds[family - 3].lower()} heroes only.")
            yield 1001 + family * 5 + n, names[n] + suffix, said[n] + rule
    taken = ["All damage taken falls by 4%.", "Normal attacks hurt 6% less.", "Big skills hurt 6% less.",
             "Physical damage taken falls by 5%.", "Magic damage taken falls by 5%."]
    names = ["Calm", "Parry", "Poise", "Armour", "Ward"]
    for family in range(3):
        for n in range(5):
            suffix, rule = places[family]
            yield 2001 + family * 5 + n, names[n] + suffix, taken[n] + rule
    for ids, kind in (((2016, 2017, 2018), 0), ((2019, 2021, 2022), 1), ((2023, 2024, 2025), 2)):
        for n, id in enumerate(ids):
            yield id, f"{names[n]} against {kinds[kind]}", taken[n] + f" From {kinds[kind].lower()} heroes only."


# What legends and flags show in battle: they know these numbers.
LEGEND_EFFECTS = {
    1: "burst/white", 711: "rain/wind", 712: "slash/wind", 713: "burst/wind", 721: "rain/lightning", 722: "slash/lightning",
    723: "burst/lightning", 731: "rain/water", 732: "burst/water", 741: "rain/fire", 742: "ring/fire", 743: "burst/fire",
    744: "burst/fire", 751: "rain/light", 752: "burst/light", 761: "rain/dark", 762: "burst/heal", 1001: "burst/lightning",
    1002: "burst/dark", 1000000: "burst/heal", 1000010: "burst/lightning", 1000020: "burst/dark", 1000030: "burst/fire",
    1000040: "rain/light"}


def effect_table(effects):
    runes = ["leibao", "miwu", "kuangfeng", "lieri", "yueshi", "xingguang", "bingbao"]
    effects += [[7001 + n, f"effect/buff/mowen/mowen_{rune}/mowen_{rune}", 0.65, "fxdummy_behit"] for n, rune in enumerate(runes)]
    effects += [[2001, "effect/glow/heal", 1, "fxdummy_behit"], [2002, "effect/slash/white", 0.65, "fxdummy_behit"],
                [2003, "effect/missile/white", 0.65, "fxdummy_behit"], [1061, "effect/beam/lightning", 1, "fxdummy_behit"],
                [1071, "effect/beam/gold", 1.2, "fxdummy_behit"], [5081, "effect/missile/water", 0.8, "fxdummy_behit"],
                [5082, "effect/burst/water", 0.8, "fxdummy_behit"], [4030013, "effect/rain/fire", 2, "fxdummy_root"],
                [4030033, "effect/ring/fire", 1.5, "fxdummy_root"]]
    legends = ["wind", "lightning", "water", "fire", "light", "dark"]
    effects += [[711 + n, f"effect/rain/{legend}", 1.5, "fxdummy_root"] for n, legend in enumerate(legends)]
    for id, picture in LEGEND_EFFECTS.items():
        where = ("fxdummy_behit", 1) if picture.startswith("burst") else ("fxdummy_root", 1.5)
        effects.append([id, f"effect/{picture}", where[1], where[0]])
    unique = {row[0]: row for row in effects}
    table("hero/tz_heroEffectCsv", "id,effectFile,scale,dummy,isLoop,sequenceName=animation,timeScale=1,rotateY=1,parentNode=1",
          [[*unique[id], 1 if id == 4030033 else 0] for id in sorted(unique)])


def make():
    hero_tables()
    avatar_tables()
    small_tables()
    growth_tables()
    effects = skill_tables()
    buff_tables(effects)
    effect_table(effects)
