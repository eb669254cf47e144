"""Heroes as the lists, the handbook and the battlefield show them."""
import looks
from roster import ELEMENT_NAMES, HEROES, SCENES, TEACHES, read
from writer import table, texts


def hero_tables():

    def growth(hero):
        main, side = [(9, 4.5), (10.5, 5), (12, 5.5)][hero.rarity - 1]
        return [
            main + hero.id % 5 * 0.2 if hero.type == type else side + (hero.id + type) % 4 * 0.3 for type in (1, 2, 3)
        ]

    def row(hero, id, released):
        skills = [hero.id * 10, hero.id * 10 + 1, TEACHES.get(hero.id, 0), 0, 0]
        front = [1, 2, 3, 4, 5, 6] if hero.type == 3 or hero.near else [5, 4, 6, 2, 1, 3]
        return [
            id, hero.rarity, hero.type, hero.country,
            int(released), hero.id, hero.type,
            hero.rarity, 2 if hero.type == 2 else 1, hero.element, hero.id, 5,
            60000 + TEACHES.get(hero.id, 0) if hero.id in TEACHES else 0, skills, [1, 1, 6, 11, 21],
            "v1.0" if released else "none", hero.type, 5 * hero.country + hero.id % 100 % 20 + 100 * (4 - hero.rarity),
            hero.rarity, *growth(hero), front, f"language.hero.name.{hero.id}"
        ]

    rows = [row(hero, hero.id, True) for hero in HEROES]
    # The player's enemies: the same heroes as soldiers (id + 10000) and as captains (id + 20000).
    rows += [row(hero, hero.id + 10000, False)
             for hero in HEROES] + [row(hero, hero.id + 20000, False) for hero in HEROES]
    table(
        "resource/tz_heroCsv",
        "id,rarity,heroType,country,heroBookShow,avatarId,armsType,armsLevel,attackType,elementType,introId,skillNum,"
        "skillProps,skillId,skillLvl,preShow,qualityId,index,star,agiGrowth,intGrowth,strGrowth,position,name",
        rows + god_rows()
    )

    def story(hero):  # common soldiers have none
        return [f"language.heroIntro.desc{n}.{hero.id}" for n in range(1, 7) if hero.rarity > 1]

    table(
        "hero/tz_heroIntroCsv",
        "id,heroTag,recommend_team,recommend_skill,desc1,desc2,desc3,desc4,desc5,desc6,"
        "desc0=language.heroIntro.desc0.{id},txtintroduce=language.heroIntro.txtintroduce.{id},"
        "txtclick=language.heroIntro.txtclick.{id}",
        [[hero.id, tags(hero), teams(hero), wanted_skills(hero), *story(hero)] for hero in HEROES]
    )
    intro = {}
    for hero in HEROES:
        intro[f"desc0.{hero.id}"] = hero.about
        intro[f"txtintroduce.{hero.id}"] = hero.hello
        intro[f"txtclick.{hero.id}"] = hero.tap
    for hero_id, *chapters in read("stories.txt"):
        intro.update({f"desc{n}.{hero_id}": text for n, text in enumerate(chapters, 1)})
    texts("heroIntro", intro)


def tags(hero):
    """Attack, control, healing, defence, support."""
    known = {1001: [3, 0, 0, 4, 0], 1003: [3, 0, 0, 4, 0], 1010: [4, 0, 0, 3, 0]}
    if hero.id in known:
        return known[hero.id]
    heals = any(buff in (107, 401, 405, 407) for buff in hero.buffs) or "heal" in hero.signs
    controls = any(buff in (101, 102, 113, 117, 120, 126) for buff in hero.buffs)
    guards = hero.type == 3
    return [
        1 if heals else 2 + hero.rarity // 3, 2 if controls else 0, 2 if heals else 0, 3 if guards else 0,
        1 if heals or 109 in hero.buffs else 0
    ]


KNOWN_TEAMS = {
    1001: [
        (1003, 1001, 1010, 1013, 1804, 1204), (1501, 1001, 1010, 1013, 1802, 1801), (1003, 1001, 1601, 1210, 1203, 1204)
    ],
    1003: [
        (1003, 1501, 1011, 1201, 1702, 1101), (1003, 1601, 1902, 1107, 1801, 2201), (1003, 1001, 1010, 1013, 1804, 1204)
    ],
    1010: [
        (1604, 1001, 1601, 1402, 1010, 1106), (1604, 1211, 1803, 1402, 1010, 1801), (1803, 1601, 1501, 1402, 1010, 1702)
    ]
}


def teams(hero):
    """Three sturdy heroes in front, three behind; besides the hero, only SSR ones, first those of the same element."""
    if hero.id in KNOWN_TEAMS:
        return KNOWN_TEAMS[hero.id]
    near = sorted((other for other in HEROES if other.rarity == 3 and other is not hero),
                  key=lambda other: (other.element != hero.element, other.country != hero.country, other.id))
    front = [other.id for other in near if other.type == 3]
    back = [other.id for other in near if other.type != 3]
    line = [(front[:3], [hero.id] + back[:2]), (front[1:4], [hero.id] + back[2:4])] if hero.type != 3 else \
        [([hero.id] + front[:2], back[:3]), ([hero.id] + front[2:4], back[3:6])]
    return [tuple(first + last) for first, last in line]


def wanted_skills(hero):
    """Two that the hero doesn't have yet. They act in most fights, and make the hero's own one act."""
    known = {
        1001: [309, 304], 1003: [506, 504], 1010: [106, 104],
        1012: [405, 408],  # Crassus poisons his weapon
        1304: [402, 409],  # Artemisia's own one waits for all layers of poison
        1112: [404, 401],  # Miltiades' waits for poisoned enemies
        2391: [305, 306]  # the Cataphract's ultimate hurts nobody
    }
    usual = {
        "lightning": (107, 108, 105), "blood": (206, 205, 207), "fire": (305, 308, 307),
        "poison": {1: (402, 407), 2: (405, 407), 3: (404, 407)}[hero.type],
        "water": (506, 508, 505)
    }[ELEMENT_NAMES[hero.element]]
    return known.get(hero.id, [skill for skill in usual if skill != TEACHES.get(hero.id)][:2])


# Bosses that no player owns: id, colour, type, element, skills
GODS = [(90001, "A03030", 3, 3, 5), (90002, "E8C040", 2, 1, 5),
        (90003, "40305C", 3, 5, 5), (90011, "3E8A50", 1, 2, 5),
        (90012, "E08030", 2, 4, 5), (90013, "8C3A2A", 3, 3, 5),
        (90014, "707880", 3, 2, 3), (90015, "5A8A40", 1, 2, 2), (90016, "55606C", 3, 3, 1)]


def god_rows():
    skills = {id: [id * 10 + n if n < count else 0 for n in range(5)] for id, *_, count in GODS}
    return [[
        id, 3, type, 8, 0, id, type, 3, 2 if type == 2 else 1, element, 0, 5, 0, skills[id], [1] * 5, "none", 3, 0, 3,
        12, 12, 12, [5], f"language.hero.name.{id}"
    ] for id, _, type, element, _ in GODS]


def avatar_tables():
    columns = ("avatarId,name,bone,hudOffsetY,attack_melee,attack_normal,attack_special,meleeAction,sex,sound,"
               "idleHitFrame,idleRiseEffect,voiceClick,voiceDes,heroIcon,heroCard=hero/card/{avatarId},"
               "heroHandBook=hero/book/{avatarId},lordhead=hero/icon/{avatarId}")
    rows = [[
        1, "citizen", "animation/pet/npc1/character_npc1", looks.bar_height(1), 150, 150, 150, 1, 1, 4, 9, 0,
        "audio/voice/1/kaisa-3.mp3", "audio/voice/1/kaisa-2.mp3", "hero/icon/1"
    ]]
    avatars = [(1, "animation/pet/npc1", "7CB85A")]
    for hero in HEROES:
        female, old = looks.LOOKS[hero.id].female, looks.LOOKS[hero.id].old
        sound = (5 if hero.rarity > 2 else 4) if female else 2 if old else 1 if hero.type == 3 or hero.near else 3
        path = f"animation/hero/character_{hero.model}/character_{hero.model}"
        rows.append([
            hero.id, hero.model, path, looks.bar_height(hero.id), 150,
            150, 150, {1001: 1, 1010: 2}.get(hero.id, 1 + hero.id % 2),
            int(not female), sound, 9, 0, f"audio/voice/{hero.id}/{hero.model}-3.mp3",
            f"audio/voice/{hero.id}/{hero.model}-2.mp3", f"hero/icon/{hero.id}"
        ])
        avatars.append((hero.id, f"animation/hero/character_{hero.model}", hero.color))
    for id, color, *_ in GODS:
        path = f"animation/boss/{id}/character_{id}"
        rows.append([id, "boss", path, looks.bar_height(id), 220, 220, 220, 1, 1, 2, 12, 0, "", "", f"hero/icon/{id}"])
        avatars.append((id, f"animation/boss/{id}", color))
    table("hero/tz_heroAvatarCsv", columns, rows)
    looks.make(avatars)

    table("hero/tz_heroAvatarSoundCsv", "avatarId,sequenceName,soundFrame,sound",
          [[group, moment, 0, f"audio/sound/tz_{moment}_{voice}.mp3"]
           for group, voice in enumerate(["biaohannan", "nianlaonan", "nianqingnan", "shaonv", "zhongniannv"], 1)
           for moment in ("die", "behit")])


def small_tables():
    table("hero/tz_heroCountryCsv", "id,sceneid,icon=country/{id},name=language.heroCountry.name.{id},"
          "desc=language.heroCountry.desc.{id}", [[id, scene] for id, scene in enumerate(SCENES, 1)])
    table("hero/tz_heroArmsLevelCsv", "level,suppress", [[1, 0.05], [2, 0.1], [3, 0.15]])
    table("hero/tz_heroArmsRelationCsv", "type,matrix", [[1, [0, 1, 0]], [2, [0, 0, 1]], [3, [1, 0, 0]]])
    table("tz_handbookCsv", "heroCount,awardList",
          [[count, [(1, 2, 50 + 10 * n), (1, 13, 1 + n // 3), (1, 33, 500 * (n + 1))]]
           for n, count in enumerate([3, 5, 8, 10, 13, 16, 20, 25, 30, 35, 40, 45])])


def make():
    hero_tables()
    avatar_tables()
    small_tables()
