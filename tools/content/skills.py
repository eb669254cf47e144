"""What heroes do in battle, and how it looks. Each skill brings its texts and its effects along."""
import re

from heroes import wanted_skills
from looks import LOOKS
from roster import ELEMENT_NAMES, ELEMENTS, HALLS, HEROES, LEARNED, SCHOOLS, TEACHES, name_states, read
from writer import table, texts

# The columns after the id, with their usual values.
USUAL = {
    "type": 1, "baseRatio": 100, "cd": 0, "element": 0, "quality": 1, "propsId": 0, "sortIndex": 106, "icon": "skill/fire/blades",
    "tag": [], "heroType": [1, 2, 3], "buffList": [], "position": [1, 1, 0, 0, 0],
    "preShow": "v1.0", "attackSound": "audio/sound/tz_attack_lxh_rx.mp3", "riseEffectId": 0, "riseAttackEffectId": 0, "hitEffectId": 0,
    "targetEffectId": 0, "flyEffectId": 0, "idleRiseEffectId": 0, "idleEffectId": 0, "name": "", "descShort": "", "descBase": ""
}
PHYSICAL, MAGIC, HEALING, NEAR, DISTANT, MANY_HITS, MANY_TARGETS, ACTIVE, PASSIVE = range(1, 10)  # tags
rows, words, effects = [], {}, []

# Exceptions to the hero's line in heroes.txt, by skill.
DASHES = (13010, 13011, 18021)  # run up to the enemy, although the hero fights from afar
IDLE_SHOTS = (18010,)  # a spell in battle, a missile in the idle battle
SAME_HIT = {10011: ("pillar", 0.5)}  # hits like the normal attack, which therefore has flames, too
SECOND_RISE = (11011, 12041, 13010, 18911, 19031, 21011)  # show another effect in the middle of the action
OVER_A_SIDE = {  # the skills whose target effect covers all three rows
    12011: "eruption", 12101: "eruption", 13021: "eruption", 12931: "barrage", 16031: "barrage", 17011: "barrage", 22011: "barrage",
    10031: "blessing", 12041: "blessing", 15011: "blessing", 18921: "blessing", 19031: "blessing",
    202: "eruption", 401: "barrage", 502: "blessing", 900021: "barrage", 900034: "eruption", 900122: "eruption"
}
ON_ONE_TARGET = {11071: "beam", 11111: "pillar", 11911: "storm", 12031: "beam", 14021: "rain", 23011: "rain", 24011: "pillar"}
RISES = {"leap": "aura", "charge": "aura", "whirl": "vortex", "volley": "gather", "bless": "halo", "call": "nova"}  # by the hero's big move
LEARNED_SHAPES = {103: "pillar", 301: "pillar", 302: "beam", 303: "ring", 404: "ring", 503: "heal", 504: "ring"} | OVER_A_SIDE
BOSS_MELEE = (900010, 900011, 900012, 900030, 900031, 900032, 900130, 900131, 900133)
BOSS_GREAT_BLOWS = (900011, 900031, 900133)  # only their hit shows on the target
BOSS_MAGICIANS = (90002, 90012)
BOSS_SWEEPS = (900011, 900012, 900014, 900021, 900022, 900024, 900033, 900034, 900111, 900121, 900131)  # hit many heroes
BOSS_VOLLEYS = (900021, 900022, 900024, 900110, 900111, 900121, 900131)  # can hit the same hero several times
LEARNED_HEALING = (103, 208, 210, 502, 503, 510)
RUNE_AURA, CAGE = 9001401, 4030033  # the two effects that last


def skill(id, **columns):
    assert all(row[0] != id for row in rows), f"two skills have the id {id}"
    rows.append([id, *{**USUAL, **columns}.values()])


def say(id, name, text):
    """The short description is the first sentence without its figures."""
    text = name_states(text)
    short = text.split(". ")[0].rstrip(".") + "."
    for figure, instead in ((r",? (each )?(for|of) %d%% damage( each)?", ""), (r" (by|worth) %d%% of (his|her|the) \w+", ""),
                            (r"%d%% of", "a part of"), (r" (by )?%d%%", ""), (",,", ",")):
        short = re.sub(figure, instead, short)
    assert "%" not in short, short
    words[f"name.{id}"], words[f"descShort.{id}"], words[f"descBase.{id}"] = name, short[0].upper() + short[1:], text


def effect(id, shape, element, scale=0.65):
    effects.append([id, f"effect/{shape}/{element}", scale, "fxdummy_behit"])
    return id


def texts_like(id):
    return {key: f"language.heroSkill.{key}.{id}" for key in ("name", "descShort", "descBase")}


def normal_attacks():
    """All heroes share their texts. Those of a strike are Caesar's."""
    for id, text, name, reach, fly in ((10001, 10010, "Strike", NEAR, 0), (10002, 10002, "Shot", DISTANT, 2003),
                                       (10003, 10003, "Spell", DISTANT, 0)):
        words[f"name.{text}"], words[f"descShort.{text}"] = name, "Hits one enemy."
        words[f"descBase.{text}"] = "A normal attack for %d%% damage."
        skill(id, tag=[MAGIC if id == 10003 else PHYSICAL, reach, ACTIVE], hitEffectId=2002, flyEffectId=fly,
              targetEffectId=2004 if id == 10003 else 0, idleEffectId=0 if fly else 2002, **texts_like(text))


def hero_skills(hero):
    id, element = hero.id * 10, ELEMENT_NAMES[hero.element]
    kind, shape = {"near": (10010, blow_shape(hero)), "far": (10002, "burst"), "cast": (10003, "glow")}[hero.attack]
    shoots = hero.attack == "far" or id in IDLE_SHOTS
    blow, blow_scale = SAME_HIT.get(id + 1, (shape, 0.65))
    both = {
        "element": hero.element, "quality": min(hero.rarity + 2, 5), "heroType": [hero.type],
        "attackSound": "audio/sound/tz_attack_lxh_rx.mp3" if hero.near else f"audio/sound/tz_attack_{element}.mp3",
        "hitEffectId": effect(id * 10 + 2, blow, element, blow_scale),
        "flyEffectId": effect(id * 10 + 5, "arrow" if LOOKS[hero.id].pieces & {"bow", "recurve", "yumi", "crossbow", "spear"} else "missile", element)
        if shoots else 0,
        "idleRiseEffectId": effect(id * 10 + 91, "glow", element), "idleEffectId": 0 if shoots else effect(id * 10 + 92, shape, element)
    }

    def tags(skill):
        return [MAGIC if hero.type == 2 else PHYSICAL, NEAR if hero.near or skill in DASHES else DISTANT, ACTIVE]

    skill(id, icon=f"skill/attack/{element}/{hero.id}", tag=tags(id), riseEffectId=effect(id * 10 + 1, "glow", element),
          targetEffectId=effect(id * 10 + 3, "ring" if id in DASHES else "beam", element) if hero.attack == "cast" else 0,
          riseAttackEffectId=effect(id * 10 + 4, "slash", element, 1) if id in SECOND_RISE else 0,
          **texts_like(kind), **both)

    heals, many = "heal" in hero.signs or "gift" in hero.signs, "many" in hero.signs
    helps = heals or "help" in hero.signs
    strikes = not helps and "hits" in hero.signs
    tint = "heal" if "heal" in hero.signs else element
    if id + 1 not in SAME_HIT:
        hit, hit_scale = big_hit(hero, helps)
        both["hitEffectId"] = effect(id * 10 + 12, hit, tint, hit_scale)
    skill(id + 1, type=2, baseRatio=hero.ratio, sortIndex=46, icon=f"skill/big/{element}/{hero.id}",
          tag=sorted(tags(id + 1) + [HEALING] * heals + [MANY_HITS] * strikes + [MANY_TARGETS] * many),
          buffList=hero.buffs, position=[1, 0, 4, 0, 1] if heals else [5, 1, 0, 0, 0],
          riseEffectId=effect(id * 10 + 11, RISES[LOOKS[hero.id].special], element, 1),
          targetEffectId=effect(id * 10 + 13, target_shape(hero, helps), tint, 1) if id + 1 not in SAME_HIT else 0,
          riseAttackEffectId=effect(id * 10 + 14, "glow" if helps else "slash", tint, 1.2) if id + 1 in SECOND_RISE else 0, **both)
    say(id + 1, hero.skill, hero.effect)


def blow_shape(hero):
    return LOOKS[hero.id].attack if LOOKS[hero.id].attack in ("thrust", "smash") else "slash"


def target_shape(hero, helps):
    """What a big skill shows on each of its targets, or over their whole side."""
    if hero.id * 10 + 1 in OVER_A_SIDE:
        return OVER_A_SIDE[hero.id * 10 + 1]
    if helps:
        return "heal" if "heal" in hero.signs else "ring"
    return ON_ONE_TARGET.get(hero.id * 10 + 1, "vortex")  # the others show it on themselves, if at all


def big_hit(hero, helps):
    """Shape and scale of the hit, which is larger if the skill shows nothing else on its target."""
    if helps:
        return "glow", 0.65
    if hero.id * 10 + 1 in OVER_A_SIDE | ON_ONE_TARGET:
        return "burst", 0.65
    if "hits" in hero.signs:
        return (blow_shape(hero), 1.1) if hero.near else ("burst", 0.9)
    return "pillar", 0.8


def learned_skill(id, name, picture, type, ratio, cd, buffs, text):
    id, active = int(id), type == "3"
    school, place = divmod(id, 100)
    element = SCHOOLS[school]
    tags = [PHYSICAL if school in (2, 4) or id in (102, 110, 501) else MAGIC, ACTIVE if active else PASSIVE]
    tags += [HEALING] * (id in LEARNED_HEALING) + [NEAR if id in (102, 201, 402, 501) else DISTANT] * active
    tags += [MANY_HITS] * (id in (101, 102, 202, 401)) + [MANY_TARGETS] * (id in (202, 302, 303, 401, 402, 502))
    # Every third one is for two types, unless the hero who brings it, or one who is recommended it, has another.
    two = [1 + school % 3, 3 if school % 3 != 2 else 1]
    users = {hero.type for hero in HEROES if id in (TEACHES.get(hero.id), *wanted_skills(hero))}
    # Rain of Poison hits everybody three times. With Venomous Strike or Contagion, each hit poisons, and nobody stands it.
    # So no type can learn both, and Tomyris and Oda, who bring one of them along, can't learn the other.
    apart = {401: [3], 405: [2], 408: [2]}
    skill(id, type=int(type), baseRatio=int(ratio), cd=int(cd), element=ELEMENTS[element], quality=4 if place > 7 else 3,
          propsId=60000 + id, sortIndex=place + school * 10, icon=f"skill/{element}/{picture}", tag=sorted(tags),
          heroType=apart.get(id, [1, 2, 3] if place % 3 or users - set(two) else two),
          buffList=[int(buff) for buff in buffs.split()], position=[2, 1, 0, 0, 0] if active else [2, 0, 0, 1, 0],
          attackSound=f"audio/sound/tz_attack_{element}.mp3", riseEffectId=effect(id * 10 + 1, "glow", element, 1),
          hitEffectId=effect(id * 10 + 2, "burst", element), targetEffectId=effect(id * 10 + 3, LEARNED_SHAPES.get(id, "rain"), element, 1),
          flyEffectId=effect(id * 10 + 5, "missile", element) if id in (101, 202, 401) else 0,
          idleEffectId=effect(id * 10 + 92, "burst", element))
    say(id, name, text)


def boss_skill(id, name, picture, type, ratio, cd, element, text):
    id = int(id)
    tags = [MAGIC if id // 10 in BOSS_MAGICIANS else PHYSICAL, NEAR if id in BOSS_MELEE else DISTANT, PASSIVE if type == "4" else ACTIVE]
    tags += [MANY_HITS] * (id in BOSS_VOLLEYS) + [MANY_TARGETS] * (id in BOSS_SWEEPS)
    skill(id, type=int(type), baseRatio=int(ratio), cd=int(cd), element=ELEMENTS[element], quality=6, sortIndex=200,
          icon=f"skill/{element}/{picture}", tag=sorted(tags),
          buffList=[int(buff) for buff in re.findall(r"\{(\d+)\}", text)],
          position=[5, 2, 0, 0, 0], preShow="none", attackSound=f"audio/sound/tz_attack_{element}.mp3",
          riseEffectId=effect(id * 10 + 1, "nova" if type == "2" else "ring", element, 2),
          hitEffectId=effect(id * 10 + 2, "pillar" if id in BOSS_GREAT_BLOWS else "burst", element, 1),
          riseAttackEffectId=effect(id * 10 + 4, "slash" if id in BOSS_MELEE else "beam", element, 1.5),
          targetEffectId=effect(id * 10 + 3, OVER_A_SIDE.get(id, "pillar"), element, 1), flyEffectId=effect(id * 10 + 5, "missile", element, 1))
    say(id, name, text)


# Effects of legends and flags in battle; the game's code uses these numbers. 714 to 716 are only preloaded.
LEGEND_EFFECTS = {
    711: "legend_rise/wind", 712: "legend_arrows/wind", 713: "slash/wind", 714: "burst/fire", 715: "burst/light", 716: "burst/dark",
    721: "legend_rise/lightning", 722: "legend_clouds/lightning", 723: "beam/lightning",
    731: "legend_rise/water", 732: "beam/water",
    741: "legend_rise/fire", 742: "legend_blaze/fire", 743: "glow/fire", 744: "pillar/fire",
    751: "legend_rise/light", 752: "aim/light", 1: "beam/light",
    761: "legend_rise/dark", 762: "heal/heal",
    1000000: "glow/gold", 1000010: "aim/lightning", 1001: "beam/lightning", 1000020: "aim/dark", 1002: "pillar/dark",
    1000030: "halo/fire", 1000040: "blessing/gold"
}
COMMON_EFFECTS = [
    (2001, "glow", "heal", 1), (2002, "slash", "white", 0.65), (2003, "missile", "white", 0.65),
    (2004, "beam", "white", 0.65), (11, "sparkle", "water", 0.65), (9001263, "beam", "dark", 1.5),
    (130112, "slash", "lightning", 1), (130113, "thrust", "lightning", 1), (130114, "slash", "gold", 1), (130115, "slash", "lightning", 1.3),
    (130116, "burst", "gold", 1.5), (130117, "ring", "gold", 1.2),  # the poses of Cyrus
    (1061, "beam", "lightning", 1), (1071, "beam", "gold", 1.2), (5081, "missile", "water", 0.8), (5082, "burst", "water", 0.8)
]


def effect_table(states):
    for common in COMMON_EFFECTS:
        effect(*common)
    for id, rune in enumerate("leibao miwu kuangfeng lieri yueshi xingguang bingbao".split(), 7001):
        effects.append([id, f"effect/buff/mowen/mowen_{rune}/mowen_{rune}", 0.65, "fxdummy_behit"])
    for id, picture in LEGEND_EFFECTS.items():
        effect(id, *picture.split("/"), 1)
    for id, picture in ((4030013, "rain/fire"), (CAGE, "ring/fire")):  # at the dragon's feet
        effects.append([id, f"effect/{picture}", 1.5, "fxdummy_root"])
    unique = {row[0]: row for row in effects + states}
    table("hero/tz_heroEffectCsv",
          "id,effectFile,scale,dummy,isLoop,sequenceName=animation,timeScale=1,rotateY=1,parentNode=1",
          [[*unique[id], int(id in (RUNE_AURA, CAGE))] for id in sorted(unique)])


def make(states):
    """states: the effects of the states that skills cause"""
    words["test.10009"] = "A skill's text may be about as long as this one, which takes two full lines on a phone."
    normal_attacks()
    for hero in HEROES:
        hero_skills(hero)
    for row in LEARNED:
        learned_skill(*row)
    for row in read("bosses.txt"):
        boss_skill(*row)
    texts_of = [f"{key}=language.heroSkill.{key}.{{id}}" for key in ("name", "descShort", "descBase")]
    table("hero/tz_heroSkillCsv", ",".join(["id", *list(USUAL)[:-3], *texts_of]), rows)
    texts("heroSkill", words)
    table("hero/tz_heroSkillTagCsv", "id,name=language.heroSkillTag.name.{id}", [[n] for n in range(1, 10)])
    young = {hall[n] for hall in HALLS.values() for n in range(10, 15)}
    table("hero/tz_heroSkillInheritCsv", "id,skillId,star,costList",
          [[hero, skill, 3 if hero in young else 5, [(1, 1, 500), (1, 11, 100)]] for hero, skill in TEACHES.items()])
    effect_table(states)
