"""The road through the ages: campaign, elite campaign, world map and dungeons; and the scenes of all battles."""
import math

from chapter_pictures import LANDS, chapter_pictures
from roster import BY_ID, TYPES
from shops import FUNCTIONS
from squads import ANSWERED, LED, NEWCOMERS, USUAL, at_their_best, people, squad
from things import *
from writer import settings, table

# The role levels that open the chapters, and the countries that they lead through (see the colours in roster.py).
LEVELS = [1, 1, 3, 3, 5, 5, 10, *range(10, 68, 2)]
ROAD = [
    8, 8, 7, 7, 2, 2, 1, 1, 5, 5, 6, 6, 4, 4, 15, 14, 13, 12, 12, 11, 11, 3, 3, 3, 10, 10, 9, 9, 2, 1, 8, 4, 12, 3, 11,
    1
]
OPENS = [68, 45, 41, 95, 55, 5, 27, 79, 7, 111, 72, 3, 74, 71, 123]  # function ids, by the chapter that opens them
COUNTRY = [
    "luoma", "xila", "zhongguo", "bosi", "gaolu", "rierman", "jiataiji", "aiji", "riben", "chaoxian", "xiongnu",
    "yindu", "masage", "anxi", "yashu"
]
MAPS = [
    208, 221, 220, 206, 202, 224, 217, 214, 201, 203, 204, 205, 207, 209, 210, 211, 212, 213, 215, 216, 218, 219, 222,
    223
]
FIELDS = {  # by the light of a chapter's map: scenes for its first, middle and last three levels
    "day": (11, 8, 4), "desert": (15, 1, 104), "autumn": (5, 13, 7), "snow": (9, 9, 14), "jungle": (3, 3, 13)
}


def friend(chapter, country):
    """The hero whose fragments the chapter gives: a greater one in later chapters."""
    return [hero.id for hero in people(country, True) if hero.rarity == (2 if chapter <= 16 else 3)][chapter % 3]


def map_of(chapter):
    """The last chapters reuse the maps of earlier ones that look alike."""
    alike = {10: 5, 9: 11}.get(ROAD[chapter - 1], ROAD[chapter - 1])
    return MAPS[chapter - 1 if chapter <= len(MAPS) else ROAD.index(alike) + chapter % 2 * (ROAD.count(alike) > 1)]


def role_level(chapter, part):
    """The role level of a player who keeps pace with the chapters; part: progress in this one, 0 to 1."""
    if 3 <= chapter <= 6:  # players come there long after these have opened
        return round(chapter + 3 + part)
    here = LEVELS[chapter - 1]
    after = LEVELS[chapter] if chapter < len(LEVELS) else here + 4
    return max(1, round(here + (after - here) * part))


def role_exp(chapter):
    """Later role levels cost more and more, so later chapters give more experience: the next one stays some days
    away."""
    return 10 + chapter + 2 * max(chapter - 20, 0)


def chapters():
    table(
        "force/tz_forceCsv",
        "id,roleLvl,sceneId,awardStar,desc_stId,desc_funId,icon,awardList,"
        "icon_big=image/tz_icon/force/fl_forcetag_{id}.png",
        [[
            n, level, map_of(n), 9, 13037 if n <= len(OPENS) else 0, OPENS[n - 1] if n <= len(OPENS) else 0,
            f"image/tz_icon/force/force_{COUNTRY[country - 1]}.png",
            [
                (MONEY, TICKET, 1), (MONEY, DIAMOND, 100),
                (EQUIP, suit_id(min(2 + n // 8, 6), 1 + n % 3, 1 + n % 5) if n > 1 else 120001, 1)
            ]
        ] for n, (level, country) in enumerate(zip(LEVELS, ROAD), 1)]
    )

    levels, fights = [], []
    for chapter, country in enumerate(ROAD, 1):
        grade = min(1 + (chapter - 1) // 7, 5)
        stone, potion, kind = 30300 + grade * 10, 30400 + grade * 10, 1 + chapter % 3  # the hero type that needs them
        for index in range(1, 10):
            id, big = chapter * 1000 + index, index % 3 == 0
            waves = 1 if index < 9 else 2 if chapter <= 20 else 3
            fights += [fight(chapter, index, wave, country, big and wave == waves) for wave in range(1, waves + 1)]
            hero_exp = 100 if chapter == 1 else 60 + 8 * chapter
            # level 3 by the second boss, and 5 by the first defeat, so that there is much to raise (see LESSON)
            soon = {1: [10, 20, 15, 15, 15, 0, 0, 0, 0][index - 1], 2: 26 if index <= 4 else 0}.get(chapter)
            awards = [(MONEY, HERO_EXP, hero_exp), (MONEY, ROLE_EXP, soon or role_exp(chapter))]
            if not big:
                awards = [(ITEM, stone + 1 + (index + chapter * (chapter > 1)) % 3, 1 + index // 4)] + awards
                awards += [(MONEY, GOLD, 1500 + 100 * chapter)] if index % 2 == 0 else []
            elif index == 3:
                awards = [weapon(chapter)] + awards + [
                    (EQUIP_FRAG, suit_id(min(3 + chapter // 9, 6), 1 + chapter % 3, 2 + chapter % 4), 1, 0.5)
                ]
            elif index == 6:
                awards = armour(chapter) + [(ITEM, 30101, 5 + chapter)] + awards + [
                    (HERO_FRAG, friend(chapter, country), 1, 0.3)
                ]
            else:
                awards = [(MONEY, TICKET, 1, 0.1), (MONEY, DIAMOND, 5)] + awards + [(BOX, 1011001, 1, 0.5)]
            if grade > 1 and index in (3, 6):  # levels that can be swept give materials for the heroes' qualities
                awards.insert(1, (ITEM, stone + kind, 3) if index == 3 else (ITEM, potion + kind, 1))
            if id in FIRST:
                awards = FIRST[id] + [award for award in awards if award[1] in (HERO_EXP, ROLE_EXP)]
            levels.append([
                id, chapter, index, 1 if chapter == 1 else FIELDS[LANDS[country][0]][(index - 1) // 3],
                0 if not big else 2 if index == 9 else 1,
                int(fights[-1][1] > 0), [100000 + chapter * 1000 + index * 10 + wave for wave in range(1, waves + 1)],
                [award if len(award) == 4 else (*award, 1) for award in awards]
            ])
    table("force/tz_forceLevelCsv", "id,fid,index,sceneId,symbol,bossShow,npcList,awardList", levels)
    table("force/tz_forceNpcCsv", "id,boss,bossLvl,lv,diff,brisk,p", fights)

    rest = [(HERO_FRAG, 1304, 80)]
    targets = {
        1: [(EQUIP, 120001, 1)], 3: [(ITEM, 30101, 20)], 6: [(EQUIP, 140001, 1)], 9: [(BOX, 1002002, 1)],
        11: [(HERO, 1304, 1)]
    }
    table("force/tz_forceTargetCsv", "target,awardList", [
        [target, targets.get(target, rest) + [(MONEY, TICKET, 1 if target == 1 else 5), (MONEY, DIAMOND, 200)]]
        for target in (1, 3, 6, *range(9, 36, 2))
    ])
    table("force/tz_forceTalkCsv", "talkId,turn,camp,avatarId,npcName,desc",
          [[10011, 1, 1, 1092, "language.hero.name.1092", "language.guideTalk.desc.1003.1"]])


# A new player's first steps. The tutorial relies on these heroes, and on where everybody stands.
FIRST = {
    1001: [(ITEM, 30311, 1)],
    1002: [(HERO, 1192, 1), (MONEY, GOLD, 1000)],
    1004: [(HERO, 1491, 1), (MONEY, GOLD, 2000)],
    1005: [(ITEM, 30313, 2)],
    1007: [(HERO, 1791, 1), (HERO, 1591, 1)],
    1008: [(ITEM, 30312, 2), (MONEY, GOLD, 2000)]
}
# By chapter, level and wave: the boss's slot, then the six slots. A soldier is 10000 + the hero's id, a captain 20000 +
# it. Later fights may be set here, too.
FIRST_FIGHTS = {
    101011: (0, 0, 0, 0, 0, 11192, 0), 101021: (0, 0, 11591, 0, 0, 11192, 0), 101031: (2, 0, 11491, 0, 11192, 0, 11591),
    101041: (0, 11591, 11491, 11591, 11192, 11091, 11192), 101051: (0, 11591, 0, 11491, 11091, 0, 11091),
    101061: (5, 0, 11491, 0, 11192, 11791, 11192), 101071: (0, 11591, 11491, 11591, 0, 0, 11791),
    101081: (0, 11591, 11491, 11591, 11192, 0, 11091), 101091: (0, 11591, 0, 11591, 11192, 0, 11192),
    101092: (5, 11591, 0, 11491, 0, 21701, 11791),
    # Chapter 2, where beginners meet their first defeat
    102011: (0, 11491, 11893, 0, 11091, 11191, 0), 102021: (0, 11591, 11893, 0, 11791, 11192, 0),
    102031: (5, 11893, 11491, 0, 11191, 21602, 0), 102041: (0, 11893, 11591, 11591, 11192, 11791, 0),
    102051: (0, 11491, 11893, 11893, 11091, 11191, 0), 102061: (2, 11591, 21701, 11893, 11791, 11192, 0),
    102071: (0, 11893, 11491, 11491, 11191, 11091, 0), 102081: (0, 11893, 11591, 11591, 11192, 11791, 11791),
    102091: (0, 11491, 11893, 11893, 11091, 11191, 11191), 102092: (2, 11591, 21603, 11893, 11791, 11192, 11192)
}


# What the tutorial's fights need instead of the usual strength.
TAUGHT = {
    101021: 0.52,  # the big skill, which is taught in the third round, finds somebody and ends the fight
    101041: 0.19   # a legend's first blow fells those in the back
}
# Level and strength of a fight that beats heroes whom nobody has raised since the tutorial: the defeat shows how to.
LESSON = {102051: (5, 1.1)}
# What would be harder or longer than its neighbours, and how much weaker the enemies are there
EASED = {
    103041: 0.95, 103091: 0.9, 105051: 0.95, 106071: 0.9, 107011: 0.92, 108051: 0.92, 108081: 0.85, 114071: 0.85,
    121061: 0.9, 124081: 0.85, 126051: 0.9, 126071: 0.9, 127031: 0.9, 128061: 0.9, 133051: 0.95, 134071: 0.85,
    135061: 0.9
}
# Which fight of a chapter is best answered by another line-up, from the third chapter on, and where the newcomers come
# again
SPECIAL = [(8, 5), (5, 7), (7, 4), (4, 8)]


def armour(chapter):
    """The first six chapters give each type of hero a full suit, twice. Only the first win is sure to."""
    kind = [3, 1, 2][chapter % 3 - 1]
    return [(EQUIP, suit_id(1 + chapter // 4, kind, slot), 1, 0.1) for slot in range(1, 6)] if chapter <= 6 else []


def weapon(chapter):
    if chapter >= 12:
        return (EQUIP_FRAG, 140001 + chapter % 15, 5)
    magic = chapter % 2 == 0
    return (EQUIP, (120001 if chapter < 4 else 130001) + magic, 1)


def harder(chapter, index):
    """From chapter 7 on, enemies outgrow their levels, since heroes have qualities, stars and good equipment by then.
    Three waves must still be beatable within the rounds of one battle."""
    factor = 1 + math.sqrt(min(max(chapter - 6, 0) / 10, 1)) + 0.03 * max(chapter - 16, 0) + 0.05 * max(chapter - 30, 0)
    if index == 9 and chapter > 20:
        factor *= 0.7 if chapter < len(LEVELS) else 1.2
    return factor


def with_artifacts(strength, role):
    """Artifacts open at role level 57. Ten levels later a team has enough of them to be twice as strong."""
    return strength * (1 + min(max(role - 57, 0), 10) / 10)


def is_brisk(chapter, index):
    """Until the third speed opens, fights would last more than a minute for most who come to them. The one that wants
    another line-up takes its time."""
    return int(chapter > 2 and LEVELS[chapter - 1] < 30 and index != SPECIAL[chapter % 4][0])


# Who leads the last fight before the road first leaves a country, and none before that: Hannibal, Alexander, Scipio,
# Vercingetorix, Arminius, Cyrus, Semiramis, Surena, Tomyris, Ashoka, Attila, Qin Shi Huang, Yi Sun-sin, Oda Nobunaga.
# Caesar leads the last of all.
GREATEST = {
    4: 1601, 6: 1101, 8: 1003, 10: 1401, 12: 1501, 14: 1301, 15: 2401, 16: 2301, 17: 2201, 19: 2101, 21: 2001, 24: 1201,
    26: 1901, 28: 1802, 36: 1001
}
met = []  # all squads so far, so that neither they nor their captains come again soon


def captains(chapter, index, country):
    """Who may lead a fight, the most wanted first: the nearer somebody lives, the sooner they come again."""
    if index == 9 and chapter in GREATEST:
        return [BY_ID[GREATEST[chapter]]]
    led = [max(slots) - 20000 for slots in reversed(met) if max(slots) > 20000]
    near = [hero for hero in people(country, True) if hero.id in led or hero.id not in GREATEST.values()]

    def wait(hero):  # in fights
        rested = led.index(hero.id) if hero.id in led else 25
        return near.index(hero) - min(rested, 25)

    return sorted(near, key=wait)


def fight(chapter, index, wave, country, big):
    id = 100000 + chapter * 1000 + index * 10 + wave
    if chapter == 1:
        place, *slots = FIRST_FIGHTS[id]
        return [id, place, 2 if place else 1, 1, TAUGHT.get(id, round(0.4 + 0.035 * (index - 1), 2)), 0, slots]
    strength = min(0.7 + 0.01 * chapter + 0.02 * index, 1.3) * harder(chapter, index)
    level, strength = LESSON.get(id, (role_level(chapter, index / 9), strength))
    if id in FIRST_FIGHTS:
        place, *slots = FIRST_FIGHTS[id]
    else:
        turn = chapter * 11 + index + wave  # other ideas in the same place of each chapter
        ideas = LED if big else USUAL
        if index == SPECIAL[chapter % 4][0]:
            turn, ideas = chapter, ANSWERED
            # players have become twice as strong overnight; from chapter 15 on, ordinary ones fall behind
            strength *= 1.3 if 7 <= chapter <= 9 else 1 - 0.015 * min(max(chapter - 14, 0), 12)
        elif chapter <= 10 and index in (1, SPECIAL[chapter % 4][1]):
            ideas = [NEWCOMERS] if index == 1 else at_their_best(chapter)
            strength *= 1.15  # newcomers live long enough to use their skills
        lately = met[-11:]  # a chapter's
        for turn in range(turn, turn + 20):
            place, slots, share = squad(ideas, chapter, country, turn, captains(chapter, index, country))
            if sorted(slots) not in lately:
                break
        if big and index < 9:  # the ninth is hard enough by its waves
            strength *= 1.2 if chapter <= 20 else 1.1
        strength *= share
        if place and BY_ID[slots[place - 1] - 20000].type == TYPES["str"]:
            strength *= 0.9  # sturdy captains would make fights a quarter longer
        strength *= EASED.get(id, 1)
    met.append(sorted(slots))
    return [id, place, level + 1 if place else level, level, round(strength, 2), is_brisk(chapter, index), slots]


def stages():
    """A path that winds up the map. The dots between two stages follow a slight curve."""
    rows = []
    for id in range(201, 225):
        points = []
        for n in range(9):
            swing = math.sin(n * (1.1 + id % 5 * 0.12) + id * 1.7)
            points.append((round(360 + 190 * swing), round(264 + n * 118.25 + 14 * math.sin(id + n * 2))))
        if id == 201:
            points[0], points[1], points[8] = (193, 264), (401, 349), (444, 1210)
        dots = []
        for n in range(8):
            (x, y), (x2, y2) = points[n], points[n + 1]
            for k in (1, 2):
                dots.append((round(x + (x2 - x) * k / 3 + (y2 - y) * 0.12 * (-1)**n), round(y + (y2 - y) * k / 3)))
        if id == 201:
            dots[0], dots[1] = (280, 258), (345, 284)
        rows.append([id, points, dots])
    table("force/tz_forceSceneCsv", "id,positions,dots", rows)
    chapter_pictures(ROAD, [(id, ROAD[MAPS.index(id)], points, dots) for id, points, dots in rows])


# Strength and level in the first elite chapter. Its guide sends players into the first fight right after the tutorial.
FIRST_ELITE = [(0.5, 2), (0.7, 6), (0.9, 10), (1.1, 14), (1.2, 18)]


def elite():
    opened_by = [1, 1, 1, 12, 14, 16, 18, 19, 20, 21, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35, 36]
    settings("forceElite/tz_forceEliteBaseJson", {"constTili": 20})
    table("forceElite/tz_forceEliteCsv", "id,mainId,passNum,awardList",
          [[n, main, 5, [(MONEY, DIAMOND, 100), (MONEY, TICKET, 1), (BOX, 3001002, 30)]]
           for n, main in enumerate(opened_by, 1)])
    levels, fights = [], []
    first = {1: [1212, 1211, 1213, 1112, 1111], 2: [1011, 1012, 1013, 1111, 1113]}
    scenes = [5, 1, 7, 3, 9, 11, 13]
    for chapter, main in enumerate(opened_by, 1):
        quality = 3 if chapter <= 3 else 4 if chapter <= 10 else 5 if chapter <= 18 else 6
        level = [18, 20, 22, 25][chapter - 1] if chapter <= 4 else min(LEVELS[main - 1] + 6, 80)
        here = first.get(chapter) or [hero.id for hero in people(ROAD[main - 1], True)[:5]]
        for k in range(1, 6):
            id = chapter * 1000 + k
            piece = suit_id(quality, 1 + chapter % 3, 1 + k % 5)
            prize = (EQUIP, piece, 1, 1) if quality == 3 else (EQUIP_FRAG, piece, 2, 1)
            weapon_piece = [] if quality == 3 else [(EQUIP_FRAG, 100001 + quality * 10000 + (chapter * 5 + k) % 15, 1,
                                                     0.5)]
            levels.append([
                id, chapter, chapter * 5 - 5 + k, 1 + (scenes[(chapter - 1) % 7] - 1 + 2 * (k - 1)) % 14, [id],
                [
                    prize, (MONEY, ROLE_EXP, 40 + 4 * max(chapter - 3, 0), 1),
                    (MONEY, HERO_EXP, 80 if chapter <= 3 else 240 + 32 * chapter, 1)
                ] + weapon_piece
            ])
            rise = 0.7 + 0.1 * k if chapter <= 3 else 0.9 + 0.04 * k
            strength = rise * harder(main, k) * (min(1 + 0.25 * max(chapter - 3, 0), 1.6) + 0.1 * max(chapter - 9, 0))
            if chapter <= 4:  # six of a kind, the last time with their captain
                boss = 2 if k == 5 else 5
                slots = [(20000 if k == 5 and n == boss else 10000) + here[k - 1] for n in range(1, 7)]
            else:
                boss, slots, share = squad(LED, main, ROAD[main - 1], chapter * 5 + k)
                strength *= share
            fights.append([
                id, boss,
                *(FIRST_ELITE[k - 1] if chapter == 1 else (round(with_artifacts(strength, level), 2), level)), slots
            ])
    table("forceElite/tz_forceEliteLevelCsv", "id,fid,index,sceneId,npcList,awardList", levels)
    table("forceElite/tz_forceEliteNpcCsv", "id,boss,diff,lv,p", fights)


AREAS = [  # the light and the trees of each
    "day/oak", "autumn/oak", "desert/palm", "jungle/palm", "heather/cypress", "snow/fir", "night/cypress", "magic/fir"
]


def world_rules():
    """The numbers of the idle gain, the resource nodes and the events."""
    hour = 3600
    settings("world/tz_worldBaseJson", {
        "gainEvery": 600, "resEvery": 4 * hour, "findEvery": 2 * hour, "findGold": 5000, "findDiamonds": 10,
        "firstGain": hour, "fastGain": 2 * hour, "fastCost": [0, 50, 100, 200], "fightCost": (MONEY, 4, 6),
        "refreshCost": (MONEY, GOLD, 2000), "clearCost": (MONEY, DIAMOND, 20), "refreshCD": hour // 2
    })
    wheel = [((MONEY, DIAMOND, 200), 2), ((MONEY, GOLD, 5000), 24), ((BOX, 1001003, 1), 8),
             ((MONEY, HERO_EXP, 2000), 20), ((MONEY, TICKET, 1), 6), ((ITEM, 30101, 20), 16),
             ((MONEY, DIAMOND, 30), 12), ((ITEM, 31801, 5), 12)]
    settings("world/tz_eventBaseJson", {
        "lasts": 8 * hour,
        "prepares": 2 * hour,
        "freeThrows": 3,
        "throwCost": (MONEY, DIAMOND, 5),
        "rolling": [
            [(MONEY, GOLD, 1000 * (lucky + 1)), (MONEY, DIAMOND, diamonds)]
            for lucky, diamonds in enumerate((2, 5, 10, 20, 40, 80))
        ],
        "box": [
            [(MONEY, GOLD, 5000), (ITEM, 30101, 10)], [(MONEY, DIAMOND, 30), (MONEY, HERO_EXP, 1500)],
            [(BOX, 1001003, 1), (MONEY, GOLD, 2000)]
        ],
        "fingerWin": [(MONEY, DIAMOND, 30), (MONEY, GOLD, 3000)],
        "fingerLose": [(MONEY, GOLD, 1000)],
        "horse": [(MONEY, DIAMOND, 40), (MONEY, HERO_EXP, 3000), (ITEM, 31801, 3)],
        "turntable": [{"award": award, "weight": weight} for award, weight in wheel]
    })


def world():
    """24 dungeons, three to an area. Their nodes wind up a map of 720 x 3900, between mines and places of events."""
    chapters, levels, fights = [], [], []
    for n in range(1, 25):
        country, level = ROAD[(n + 8) % 36], min(12 + 3 * n, 80)
        land = AREAS[(n - 1) // 3]
        foes = people(country)[:4] + people(country, True)[:2]
        idle = [(MONEY, GOLD, 40 * n), (MONEY, HERO_EXP, 15 * n), (MONEY, DUST, 2 * n), (MONEY, MITHRIL, n)]
        chapters.append([
            n, level - 2, 1000 + 10 * n, 1 + (n - 1) // 4, 100 * n * n, f"country/{country}",
            f"campaign/site/{country}/{land}", f"world/field/{land}",
            "campaign/tree/{1}/{0}".format(*land.split("/")),
            [(MONEY, DIAMOND, 50), (BOX, 4002011 + min(n // 6, 3), 1), (BOX, 1008001, n),
             (BOX, 1010001 + min(n // 8, 2), 1)], idle, [10000 + hero.id for hero in foes]
        ])
        for k in range(1, 6):
            id, line = n * 1000 + k, 10000 + n * 100 + k
            levels.append([
                id, n, k, 1 + (n + k) % 13, 0, [line],
                [(MONEY, GOLD, 400 * n), (MONEY, HERO_EXP, 200 * n),
                 (ITEM, 30101, 1 + n // 3)] + ([(BOX, 4002011 + k * 5 + min(n // 6, 3), 1)] if k in (2, 4) else [])
            ])
            strength = (1 + 0.05 * k) * (1 + 0.35 * min(n, 10) + 0.22 * max(n - 10, 0))  # the last need stars and gems
            boss, slots, share = squad(LED if k == 5 else USUAL, n + 9, country, 5 * n + k)
            fights.append([
                line, boss, level + 2 if boss else level, level,
                round(with_artifacts(strength * share, level), 2), slots
            ])
    table("world/tz_dungeonChapterCsv",
          "id,roleLvl,bigMapId,quality,damageShow,icon,site,field,tree,awardList,outRes,idleEnemy", chapters)
    table("world/tz_dungeonLevelCsv", "id,chapterId,index,sceneId,talkId,heroSet,awardList", levels)
    table("world/tz_dungeonNpcCsv", "id,boss,bossLvl,lv,diff,p", fights)

    finds = [(MONEY, GOLD), (MONEY, DIAMOND), (ITEM, 30101), (ITEM, 31801), (ITEM, 30201), (BOX, 1004001),
             (BOX, 1001003), (BOX, 1002001), (BOX, 1011001), (HERO_FRAG, 1601)]
    table("world/tz_dungeonRandomCsv", "id,awardType,templateId",
          [[group, *find] for group in range(1, 7) for n, find in enumerate(finds) if (n + group) % 3])
    goods = [((ITEM, 30101, 50), 40, 5), ((BOX, 1001003, 1), 100, 3), ((BOX, 1002001, 1), 150, 2),
             ((ITEM, 31801, 600), 120, 2), ((HERO_FRAG, 1601, 5), 200, 1), ((MONEY, TICKET, 1), 70, 3)]
    table("world/tz_eventShopCsv", "index,off,award,cost,limit,function",
          [[n, sale_badge(award, price), award, (MONEY, DIAMOND, price), limit, FUNCTIONS.get(award[:2], "")]
           for n, (award, price, limit) in enumerate(goods, 1)])

    table("world/tz_worldMapAreaCsv", "id,dungeonId,top,land",
          [[n, 3 * n - 3, 465 * n + 157 if n < 8 else 4100, f"world/land/{land}"] for n, land in enumerate(AREAS, 1)])
    nodes = []
    for n in range(1, 25):
        x, y = round(360 + 200 * math.sin(n * 1.15)), 60 + 155 * n
        nodes.append([1000 + 10 * n, (n + 2) // 3, 1, [x, y]])
        side = x - 260 if x > 360 else x + 260
        kind = [(2070, 2), (2020, 3), (2070, 2), (2030, 3)][n % 4]
        nodes.append([2000 + 10 * n, (n + 2) // 3, kind[1], [side, y], f"language.worldMapNode.name.{kind[0]}"])
    table("world/tz_worldMapNodeCsv", "id,aid,type,position,name=language.worldMapNode.name.{id}", nodes)
    table("world/tz_worldResCsv", "id,type,icon,outRes", [
        [kind * 10 + size, kind, f"glyph/{picture}", (MONEY, money, count * size)]
        for kind, (picture, money, count) in enumerate(
            (("🪙", GOLD, 1000), ("📗", HERO_EXP, 500), ("✨", DUST, 40), ("🪨", MITHRIL, 15)), 1
        )
        for size in (1, 2, 3)
    ])


PLACES = {
    1: "field_desert", 2: "field_night", 3: "forest_day", 4: "mountain_day", 5: "field_dusk", 6: "city_dusk",
    7: "mountain_dusk", 8: "sea_day", 9: "field_snow", 10: "arena_day", 11: "field_day", 12: "altar_magic",
    13: "forest_dusk", 14: "mountain_snow", 15: "sea_desert", 48: "altar_fire", 49: "dungeon_fire", 51: "mountain_fire",
    101: "field_desert", 102: "sea_day", 103: "mountain_day", 104: "city_desert", 105: "forest_day", 106: "mountain_snow",
    107: "sea_dusk", 108: "city_day", 109: "forest_dusk", 110: "sea_night", 111: "field_dusk", 112: "altar_day",
    113: "sky_day", 114: "sky_night", 115: "sea_night", 116: "mountain_fire", 117: "altar_day", 118: "altar_night",
    123: "hall_day", 124: "hall_dusk", 127: "altar_magic", 129: "tavern_dusk", 130: "tavern_day", 131: "arena_dusk",
    132: "hall_magic", 133: "arena_day", 134: "hall_day", 135: "altar_dusk", 136: "dungeon_fire", 137: "arena_dusk",
    138: "hall_night", 139: "sky_dusk", 141: "hall_day", 151: "voyage_day", 152: "voyage_night", 171: "hall_day",
    172: "hall_dusk", 173: "city_dusk", 174: "hall_magic", 175: "altar_day", 176: "sky_day", 181: "altar_magic",
    182: "forest_night", 183: "mountain_fire", 184: "sea_day", 185: "altar_dusk", 501: "city_day", 502: "sea_dusk",
    503: "mountain_snow", 504: "forest_night", 505: "sky_magic", 506: "altar_magic"
}
PLACES |= {map: f"map_{map}" for map in MAPS}


def scenes():
    motes = {"snow": "bingchuan", "fire": "rongyan", "desert": "shamo", "forest": "senlin", "field": "maitian",
             "city": "maitian", "sea": "haian"}  # what drifts in the air there: flakes, sparks, dust, leaves

    def drift(place):
        return "ui_bg_" + next((mote for word, mote in motes.items() if word in place), "guang")

    grounds = {"field": 660, "forest": 660, "mountain": 660, "city": 660, "sea": 580, "arena": 590, "hall": 610,
               "dungeon": 580, "altar": 630, "sky": 650}  # height up to which there is ground to stand on
    table("tz_sceneCsv", "id,bg,ground,spinePath,sequenceName=animation,zorder=1,path=backdrop",
          [[id, place, grounds.get(place.split("_")[0], 0), drift(place)] for id, place in sorted(PLACES.items())])
    # Where each battle is fought, and the chapter after which it can be skipped. The keys are the numbers in battle
    # records.
    fights = {  # function, chapter, scenes
        2: (45, 2, [10, 133]), 3: (3, 12, [12, 14]), 7: (7, 9, [113, 114, 139]), 12: (41, 3, [10]), 13: (42, 3, [7]),
        14: (43, 3, [12]), 15: (44, 3, [1]), 17: (31, 2, [11, 3, 5]), 18: (6, 6, [48, 49]), 21: (27, 7, [48, 49, 51]),
        37: (1, 2, []), 39: (68, 2, []), 40: (8, 3, [131, 133]), 41: (8, 3, [131, 133]), 42: (8, 3, [137]),
        50: (120, 5, [137]), 51: (121, 9, [12, 118]), 52: (71, 14, [49]), 53: (71, 14, [14]),
        54: (71, 14, [51]), 55: (122, 8, []), 56: (111, 10, []), 57: (112, 10, [4]), 58: (113, 10, [5]), 59: (123, 15, [
            3, 13
        ]), 60: (123, 15, [6]), 61: (123, 15, [49])
    }
    table("tz_randomSceneCsv", "id,mainid,scenelist,name",
          [[id, chapter, places, f"language.functionUnlock.name.{function}"]
           for id, (function, chapter, places) in fights.items()])
    caused = {*range(1, 12), 17, 18, 19, 25, 26, 27, 32, 33, 35}  # by the action above them
    table("tz_reportCsv", "id,space,desc=language.report.desc.{id}",
          [[n, 2 * (n in caused)] for n in (*range(1, 30), *range(32, 40))])


def make():
    chapters()
    stages()
    elite()
    world()
    world_rules()
    scenes()
