"""What heroes do in battle, and how it looks. Each skill brings its texts and its effects along."""
import re

from roster import ELEMENTS, HALLS, HEROES, LEARNED, SCHOOLS, TEACHES, name_states, read
from writer import table, texts

# The columns behind the id, and what most skills have in them.
USUAL = {
    "type": 1, "baseRatio": 100, "cd": 0, "element": 0, "quality": 1, "propsId": 0, "sortIndex": 106, "icon": "glyph/⚔️",
    "tag": [], "heroType": [1, 2, 3], "buffList": [], "position": [1, 1, 0, 0, 0],
    "attackSound": "audio/sound/tz_attack_lxh_rx.mp3", "riseEffectId": 0, "hitEffectId": 0, "targetEffectId": 0,
    "flyEffectId": 0, "idleRiseEffectId": 0, "idleEffectId": 0, "name": "", "descShort": "", "descBase": ""
}
PHYSICAL, MAGIC, HEALING, NEAR, DISTANT, MANY_HITS, MANY_TARGETS, ACTIVE, PASSIVE = range(1, 10)  # tags
NAMES = {number: name for name, number in ELEMENTS.items()}
rows, words, effects = [], {}, []


def skill(id, **columns):
    rows.append([id, *{**USUAL, **columns}.values()])


def say(id, name, text):
    """In short, only the first sentence, and no figures."""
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


def normal_attacks():
    """All heroes share their texts."""
    for id, name, reach, fly in ((10001, "Strike", NEAR, 0), (10002, "Shot", DISTANT, 2003), (10003, "Spell", DISTANT, 0)):
        words[f"name.{id}"], words[f"descShort.{id}"] = name, "Hits one enemy."
        words[f"descBase.{id}"] = "A normal attack for %d%% damage."
        skill(id, tag=[MAGIC if id == 10003 else PHYSICAL, reach, ACTIVE], hitEffectId=2002, flyEffectId=fly, idleEffectId=2002)


def hero_skills(hero):
    id, element = hero.id * 10, NAMES[hero.element]
    kind, shape = {"near": (10001, "slash"), "far": (10002, "burst"), "cast": (10003, "glow")}[hero.attack]
    both = {
        "element": hero.element, "quality": min(hero.rarity + 2, 5), "heroType": [hero.type],
        "attackSound": "audio/sound/tz_attack_lxh_rx.mp3" if hero.near else f"audio/sound/tz_attack_{element}.mp3",
        "hitEffectId": effect(id * 10 + 2, shape, element),
        "flyEffectId": effect(id * 10 + 5, "missile", element) if hero.attack == "far" else 0,
        "idleRiseEffectId": effect(id * 10 + 91, "glow", element), "idleEffectId": effect(id * 10 + 92, shape, element)
    }
    tags = [MAGIC if hero.type == 2 else PHYSICAL, NEAR if hero.near else DISTANT, ACTIVE]
    skill(id, icon=f"glyph/{hero.weapon}", tag=tags, riseEffectId=effect(id * 10 + 1, "glow", element),
          **{key: f"language.heroSkill.{key}.{kind}" for key in ("name", "descShort", "descBase")}, **both)

    def does(*signs):
        return any(sign in hero.effect for sign in signs)

    many = does(" all ", "row", "every ally", "those beside")
    tags = tags + [HEALING] * does("Heals", "Gives") + [MANY_HITS] * does("hree", "Five", "Six", "Two", "wice") + [MANY_TARGETS] * many
    skill(id + 1, type=2, baseRatio=hero.ratio, sortIndex=46, icon=f"skill/{hero.element}/{hero.weapon}", tag=sorted(tags),
          buffList=hero.buffs, position=[1, 0, 4, 0, 1] if HEALING in tags else [5, 1, 0, 0, 0],
          riseEffectId=effect(id * 10 + 11, "ring", element, 1.2),
          targetEffectId=0 if hero.near else effect(id * 10 + 13, "rain" if many else "beam", element, 1), **both)
    say(id + 1, hero.skill, hero.effect)


def learned_skill(id, name, picture, type, ratio, cd, buffs, text):
    id, active = int(id), type == "3"
    school, place = divmod(id, 100)
    element = SCHOOLS[school]
    tags = [PHYSICAL if school in (2, 4) or id in (102, 110, 501) else MAGIC, ACTIVE if active else PASSIVE]
    tags += [HEALING] * ("heal" in text.lower()) + [NEAR if id in (102, 201, 402, 501) else DISTANT] * active
    skill(id, type=int(type), baseRatio=int(ratio), cd=int(cd), element=ELEMENTS[element], quality=4 if place > 7 else 3,
          propsId=60000 + id, sortIndex=place + school * 10, icon=f"skill/{ELEMENTS[element]}/{picture}", tag=sorted(tags),
          heroType=[1, 2, 3] if place % 3 else [1 + school % 3, 3 if school % 3 != 2 else 1],
          buffList=[int(buff) for buff in buffs.split()], position=[2, 1, 0, 0, 0] if active else [2, 0, 0, 1, 0],
          attackSound=f"audio/sound/tz_attack_{element}.mp3", riseEffectId=effect(id * 10 + 1, "glow", element, 1),
          hitEffectId=effect(id * 10 + 2, "burst", element), targetEffectId=effect(id * 10 + 3, "rain", element, 1),
          flyEffectId=effect(id * 10 + 5, "missile", element) if id in (101, 202, 401) else 0,
          idleEffectId=effect(id * 10 + 92, "burst", element))
    say(id, name, text)


def boss_skill(id, name, picture, type, ratio, cd, element, text):
    id = int(id)
    skill(id, type=int(type), baseRatio=int(ratio), cd=int(cd), element=ELEMENTS[element], quality=6, sortIndex=200,
          icon=f"skill/{ELEMENTS[element]}/{picture}", tag=[MAGIC, DISTANT, PASSIVE if type == "4" else ACTIVE],
          position=[5, 2, 0, 0, 0], attackSound=f"audio/sound/tz_attack_{element}.mp3",
          riseEffectId=effect(id * 10 + 1, "ring", element, 2), hitEffectId=effect(id * 10 + 2, "burst", element, 1),
          targetEffectId=effect(id * 10 + 3, "rain", element, 1.5), flyEffectId=effect(id * 10 + 5, "missile", element, 1))
    say(id, name, text)


# What legends and flags show in battle: they know these numbers.
LEGEND_EFFECTS = {
    1: "burst/white", 711: "rain/wind", 712: "slash/wind", 713: "burst/wind", 721: "rain/lightning",
    722: "slash/lightning", 723: "burst/lightning", 731: "rain/water", 732: "burst/water", 741: "rain/fire",
    742: "ring/fire", 743: "burst/fire", 744: "burst/fire", 751: "rain/light", 752: "burst/light", 761: "rain/dark",
    762: "burst/heal", 1001: "burst/lightning", 1002: "burst/dark", 1000000: "burst/heal", 1000010: "burst/lightning",
    1000020: "burst/dark", 1000030: "burst/fire", 1000040: "rain/light"
}
COMMON_EFFECTS = [
    (2001, "glow", "heal", 1), (2002, "slash", "white", 0.65), (2003, "missile", "white", 0.65),
    (1061, "beam", "lightning", 1), (1071, "beam", "gold", 1.2), (5081, "missile", "water", 0.8), (5082, "burst", "water", 0.8)
]


def effect_table(states):
    for common in COMMON_EFFECTS:
        effect(*common)
    for id, rune in enumerate("leibao miwu kuangfeng lieri yueshi xingguang bingbao".split(), 7001):
        effects.append([id, f"effect/buff/mowen/mowen_{rune}/mowen_{rune}", 0.65, "fxdummy_behit"])
    legends = [*enumerate(("rain/wind", "rain/lightning", "rain/water", "rain/fire", "rain/light", "rain/dark"), 711),
               *LEGEND_EFFECTS.items(), (4030013, "rain/fire"), (4030033, "ring/fire")]
    for id, picture in legends:
        effects.append([id, f"effect/{picture}", *((1, "fxdummy_behit") if picture.startswith("burst") else (1.5, "fxdummy_root"))])
    unique = {row[0]: row for row in effects + states}
    table("hero/tz_heroEffectCsv",
          "id,effectFile,scale,dummy,isLoop,sequenceName=animation,timeScale=1,rotateY=1,parentNode=1",
          [[*unique[id], 1 if id == 4030033 else 0] for id in sorted(unique)])


def make(states):
    """states: the effects of the states that skills leave"""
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
