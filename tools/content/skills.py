"""Skills, the states that they leave, and how both look."""
from roster import BUFFS, ELEMENTS, HALLS, HEROES, LEARNED, SCHOOLS, TEACHES, name_states, read
from writer import table, texts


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
    kinds = {
        "near": (10001, "Strike", "slash", 4), "far": (10002, "Shot", "burst", 5), "cast": (10003, "Spell", "glow", 5)
    }
    for kind, (id, name, shape, reach) in kinds.items():
        words[f"name.{id}"] = name
        words[f"descShort.{id}"] = "Hits one enemy."
        words[f"descBase.{id}"] = "A normal attack for %d%% damage."
        rows.append([
            id, 1, 100, 0, 0, 1, 0, 106, "glyph/⚔️", [2 if kind == "cast" else 1, reach, 8], [1, 2, 3], [],
            [1, 1, 0, 0, 0], "audio/sound/tz_attack_lxh_rx.mp3", 0, 2002, 0, 2003 if kind == "far" else 0, 0, 2002
        ])
    for hero in HEROES:
        element = names[hero.element]
        base = hero.id * 10
        magic = 2 if hero.type == 2 else 1
        reach = 4 if hero.near else 5
        sound = "audio/sound/tz_attack_lxh_rx.mp3" if hero.near else f"audio/sound/tz_attack_{element}.mp3"
        shape = kinds[hero.attack][2]
        idle = [effect(base * 10 + 91, "glow", element), effect(base * 10 + 92, shape, element)]
        rows.append([
            base, 1, 100, 0, hero.element, min(hero.rarity + 2, 5), 0, 106, f"glyph/{hero.weapon}", [magic, reach, 8],
            [hero.type], [], [1, 1, 0, 0, 0], sound,
            effect(base * 10 + 1, "glow", element),
            effect(base * 10 + 2, shape, element), 0,
            effect(base * 10 + 5, "missile", element) if hero.attack == "far" else 0, *idle, *key(kinds[hero.attack][0])
        ])
        heals = "Heals" in hero.effect or "Gives" in hero.effect
        many = any(word in hero.effect for word in (" all ", "row", "every ally", "those beside"))
        times = any(word in hero.effect for word in ("hree", "Five", "Six", "Two", "wice"))
        tags = [magic] + ([3] if heals else []) + [reach] + ([6] if times else []) + ([7] if many else []) + [8]
        rows.append([
            base + 1, 2, hero.ratio, 0, hero.element, min(hero.rarity + 2, 5), 0, 46, f"skill/{hero.element}/{hero.weapon}",
            tags, [hero.type], hero.buffs, [5, 1, 0, 0, 0] if not heals else [1, 0, 4, 0, 1], sound,
            effect(base * 10 + 11, "ring", element, 1.2), base * 10 + 2,
            0 if hero.near else effect(base * 10 + 13, "rain" if many else "beam", element, 1),
            base * 10 + 5 if hero.attack == "far" else 0, *idle, *key(base + 1)
        ])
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
        rows.append(
            [
                id,
                int(type),
                int(ratio),
                int(cd), ELEMENTS[element], 4 if place > 7 else 3, 60000 + id, place + school * 10,
                f"skill/{ELEMENTS[element]}/{picture}",
                [magic] + ([3] if "Heals" in text or "heal" in text else []) + reach + [8 if type == "3" else 9],
                [1, 2, 3] if place % 3 else [1 + school % 3, 3 if school % 3 != 2 else 1],
                [int(buff) for buff in buffs.split()], [2, 0, 0, 1, 0] if type == "4" else [2, 1, 0, 0, 0],
                f"audio/sound/tz_attack_{element}.mp3",
                effect(id * 10 + 1, "glow", element, 1),
                effect(id * 10 + 2, "burst", element),
                effect(id * 10 + 3, "rain", element, 1),
                effect(id * 10 + 5, "missile", element) if id in (101, 202, 401) else 0, 0,
                effect(id * 10 + 92, "burst", element)
            ])
        words[f"name.{id}"] = name
        words[f"descShort.{id}"] = name_states(text).replace(" for %d%% damage", "").replace("%d%%", "some")
        words[f"descBase.{id}"] = name_states(text)
    for id, name, picture, type, ratio, cd, element, text in read("bosses.txt"):
        id = int(id)
        rows.append([
            id,
            int(type),
            int(ratio),
            int(cd), ELEMENTS[element], 6, 0, 200, f"skill/{ELEMENTS[element]}/{picture}",
            [2, 5, 9 if type == "4" else 8], [1, 2, 3], [], [5, 2, 0, 0, 0], f"audio/sound/tz_attack_{element}.mp3",
            effect(id * 10 + 1, "ring", element, 2),
            effect(id * 10 + 2, "burst", element, 1),
            effect(id * 10 + 3, "rain", element, 1.5),
            effect(id * 10 + 5, "missile", element, 1), 0, 0
        ])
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
    columns = (
        "id,buffType,round,layer,param1,param2,tag,triggerEffectId,bossImmune,canClear,removeWhenDied,replaceadd,"
        "showIcon,name=language.heroBuff.name.{id},description=language.heroBuff.description.{id}")
    icons = {
        101: "💫", 102: "🤐", 103: "🤬", 104: "🩸", 105: "🔥", 106: "☠️", 107: "💚", 108: "🎯", 109: "💪", 110: "🏋️", 111: "📌",
        113: "😵", 114: "👻", 115: "🛡️", 116: "🤝", 117: "⛓️", 118: "🍀", 119: "🦁", 120: "😱", 121: "🫠", 122: "🚫", 123: "🦴",
        124: "🗡️", 125: "🐌", 126: "🧊", 129: "🔁", 199: "🥱", 301: "🚧", 302: "🔮", 303: "✨", 305: "🐣", 401: "🔰", 402: "🔥",
        403: "🧱", 404: "🏛️", 405: "❄️", 406: "🌵", 407: "❤️", 408: "☣️", 528: "🪞", 529: "🔥", 530: "🪞"
    }
    strength = {
        201: (0.2, 0), 202: (0.2, 0), 203: (0.2, 0), 204: (0.2, 0), 205: (0.2, 0), 206: (0.2, 0), 207: (0.2, 0),
        208: (-0.2, 0), 209: (-0.2, 0), 210: (-0.2, 0), 211: (-0.2, 0), 212: (-0.2, 0), 213: (-0.2, 0), 214: (0.2, 0),
        215: (0.3, 0), 216: (100, 0)
    }
    rows, words = [], {}

    def add(id,
            name,
            text,
            type=1,
            round=99,
            layer=0,
            params=(0, 0),
            tags=(1, ),
            trigger=0,
            boss=0,
            clear=0,
            died=1,
            icon=""):
        rows.append([id, type, round, layer, *params, list(tags), trigger, boss, clear, died, 1, icon])
        words[f"name.{id}"], words[f"description.{id}"] = name, text

    for id, name, rounds, layers, tags, boss, text in BUFFS.values():
        id = int(id)
        trigger = id * 10000 + 1000 if id in (104, 105, 106, 107, 109, 111, 113, 117, 118, 120, 121, 122, 124, 125) or \
            id > 400 else 0
        arrow = "🔼" if "1" in tags.split() else "🔽"
        icon = "buff/" + icons.get(id, arrow)
        add(id,
            name,
            text,
            round=int(rounds),
            layer=int(layers),
            params=strength.get(id, (0, 0)),
            tags=[int(tag) for tag in tags.split()],
            trigger=trigger,
            boss=int(boss or 0),
            clear=1,
            icon=icon)
        if trigger:
            effects.append([trigger, f"effect/buff/{id}", 0.65, "fxdummy_behit"])
    for id, name, text in gem_buffs():
        add(id, name, text, type=2, clear=0, died=0)
    for id, name, effect, text in RUNE_BUFFS:
        add(id, name, text, type=3, params=(effect, 0), clear=0, died=0)
    bonuses = [
        "Health", "Physical attack", "Magic attack", "Physical defence", "Magic defence", "Speed",
        "Health of those in front", "Critical strength", "Healing", "Damage to bosses"
    ]
    for id, bonus in zip([31101, 31201, 31202, 31301, 31302, 31303, 31304, 31401, 31402, 31403, *range(50001, 50008)],
                         bonuses + bonuses):
        add(id, f"{bonus} +", f"{bonus} of all your heroes +", clear=0, died=0)
    for n, (attribute, icon) in enumerate(
            zip(("Health", "Physical attack", "Physical defence", "Magic attack", "Magic defence"),
                "❤️ ⚔️ 🛡️ 🔮 🧿".split()), 701):
        add(n,
            f"More {attribute}",
            f"{attribute} of the whole team rises by 20%.",
            clear=0,
            died=0,
            icon=f"buff/{icon}")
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
    table(
        "hero/tz_heroAbilityCsv", "id,quality,buffId,param,showbuff,icon,name=language.heroAbility.name.{id},"
        "desc=language.heroAbility.desc.{id}", ability_rows)
    texts("heroAbility", ability_words)

    team = {
        601: "Untouchable Boss", 602: "Boss Damage", 701: "More Health", 702: "Sharper Weapons", 703: "Harder Armour",
        704: "Stronger Magic", 705: "Thicker Wards", 30001: "Wounds That Stay", 30002: "Heavy Air",
        5010: "Blessing of War", 5020: "Blessing of Peace", 5030: "Blessing of Wealth", 5040: "Blessing of Wisdom"
    }
    table("hero/tz_teamBuffCsv",
          "id,param1,tag,name=language.teamBuff.name.{id},description=language.teamBuff.description.{id}",
          [[id, 0.2 if 700 < id < 710 else "", [1]] for id in team])
    texts(
        "teamBuff", {
            **{f"name.{id}": name
               for id, name in team.items()}, **{
                "description.601": "Takes no damage until its guards have fallen.",
                "description.602": "The boss deals more damage.", "description.701": "Maximum health rises by 20%.",
                "description.702": "Physical damage rises by 20%.",
                "description.703": "Physical damage taken falls by 20%.",
                "description.704": "Magic damage rises by 20%.", "description.705": "Magic damage taken falls by 20%.",
                "description.30001": "Heals count 30% less.", "description.30002": "All damage falls by 10%.",
                "description.5010": "Morale comes faster.", "description.5020": "Heals count more.",
                "description.5030": "Enemies drop more gold.", "description.5040": "Skills are ready sooner."
            }
        })


RUNE_BUFFS = [(40001, "Thunderclap", 7001, "Physical damage rises by 20%."),
              (40002, "Hunter in the Mist", 7002, "Enemies below 30% health are always hit critically."),
              (40003, "Tailwind", 7003, "All allies deal 5% more damage."),
              (40004, "Sudden Gust", 7003, "Normal attacks sometimes take all morale from the enemy."),
              (40005, "Veil", 7002, "Physical attackers hit critically less often."),
              (40006, "Thunder Wall", 7001, "One hit in four does only half its damage."),
              (40007, "Warm Rays", 7004, "Heals of this hero count 20% more."),
              (40008, "Helping Moon", 7005, "Heals on those below half health count 50% more."),
              (40009, "Blazing Noon", 7004, "Magic damage rises by 20%."),
              (40010, "Falling Star", 7006, "The healthiest enemy takes half as much again."),
              (40011, "Cold Comfort", 7007, "Magic damage taken falls by 20%."),
              (40012, "Last Frost", 7007, "Once in a battle, close to death, nothing can hurt the hero for a moment."),
              (40013, "Bright Star", 7006, "Critical hits come 5% more often."),
              (40014, "Moon Shadow", 7005, "5% more attacks miss."),
              (40015, "Morning Star", 7006, "Each battle and each wave begin with 10 morale.")]


def gem_buffs():
    """Families of five: every hit, normal attacks, big skills, physical and magic; then by place and by enemy."""
    said = [
        "All damage rises by 4%.", "Normal attacks do 6% more damage.", "The big skill does 6% more damage.",
        "Physical damage rises by 5%.", "Magic damage rises by 5%."
    ]
    places = [("", ""), (" in Front", " In the front row only."), (" Behind", " In the back row only.")]
    kinds = ["Agility", "Intelligence", "Strength"]
    names = ["Fury", "Edge", "Might", "Steel", "Spirit"]
    for family in range(6):
        for n in range(5):
            suffix, rule = places[family] if family < 3 else (f" against {kinds[family - 3]}",
                                                              f" Against {kinds[family - 3].lower()} heroes only.")
            yield 1001 + family * 5 + n, names[n] + suffix, said[n] + rule
    taken = [
        "All damage taken falls by 4%.", "Normal attacks hurt 6% less.", "Big skills hurt 6% less.",
        "Physical damage taken falls by 5%.", "Magic damage taken falls by 5%."
    ]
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
    1: "burst/white", 711: "rain/wind", 712: "slash/wind", 713: "burst/wind", 721: "rain/lightning",
    722: "slash/lightning", 723: "burst/lightning", 731: "rain/water", 732: "burst/water", 741: "rain/fire",
    742: "ring/fire", 743: "burst/fire", 744: "burst/fire", 751: "rain/light", 752: "burst/light", 761: "rain/dark",
    762: "burst/heal", 1001: "burst/lightning", 1002: "burst/dark", 1000000: "burst/heal", 1000010: "burst/lightning",
    1000020: "burst/dark", 1000030: "burst/fire", 1000040: "rain/light"
}


def effect_table(effects):
    runes = ["leibao", "miwu", "kuangfeng", "lieri", "yueshi", "xingguang", "bingbao"]
    effects += [[7001 + n, f"effect/buff/mowen/mowen_{rune}/mowen_{rune}", 0.65, "fxdummy_behit"]
                for n, rune in enumerate(runes)]
    effects += [[2001, "effect/glow/heal", 1, "fxdummy_behit"], [2002, "effect/slash/white", 0.65, "fxdummy_behit"],
                [2003, "effect/missile/white", 0.65, "fxdummy_behit"],
                [1061, "effect/beam/lightning", 1, "fxdummy_behit"], [1071, "effect/beam/gold", 1.2, "fxdummy_behit"],
                [5081, "effect/missile/water", 0.8, "fxdummy_behit"],
                [5082, "effect/burst/water", 0.8, "fxdummy_behit"], [4030013, "effect/rain/fire", 2, "fxdummy_root"],
                [4030033, "effect/ring/fire", 1.5, "fxdummy_root"]]
    legends = ["wind", "lightning", "water", "fire", "light", "dark"]
    effects += [[711 + n, f"effect/rain/{legend}", 1.5, "fxdummy_root"] for n, legend in enumerate(legends)]
    for id, picture in LEGEND_EFFECTS.items():
        where = ("fxdummy_behit", 1) if picture.startswith("burst") else ("fxdummy_root", 1.5)
        effects.append([id, f"effect/{picture}", where[1], where[0]])
    unique = {row[0]: row for row in effects}
    table("hero/tz_heroEffectCsv",
          "id,effectFile,scale,dummy,isLoop,sequenceName=animation,timeScale=1,rotateY=1,parentNode=1",
          [[*unique[id], 1 if id == 4030033 else 0] for id in sorted(unique)])


def make():
    effects = skill_tables()
    buff_tables(effects)
    effect_table(effects)
