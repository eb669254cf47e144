"""States of heroes and of whole teams: what skills, gems, runes, arms and contests leave."""
from roster import BUFFS, read
from writer import table, texts

rows, words = [], {}
NORMAL, GEM, RUNE = 1, 2, 3


def state(id, name, text, type=NORMAL, rounds=99, layers=0, strength=0, tags=(1, ), trigger=0, boss=0, skill=0, icon=""):
    """skill 1: a skill's, which can be cleared and ends with its hero"""
    rows.append([id, type, rounds, layers, strength, 0, list(tags), trigger, boss, skill, 1 if type == NORMAL else 0, 1, icon])
    words[f"name.{id}"], words[f"description.{id}"] = name, text


def skill_states():
    """Returns the effects that they show while they work."""
    effects = []
    for id, icon, name, rounds, layers, tags, boss, strength, text in BUFFS.values():
        id = int(id)
        trigger = id * 10000 + 1000 if id > 103 else 0
        state(id, name, text, rounds=int(rounds), layers=int(layers), strength=float(strength or 0), tags=map(int, tags.split()),
              trigger=trigger, boss=int(boss or 0), skill=1, icon=f"buff/{icon}")
        if trigger:
            effects.append([trigger, f"effect/buff/{id}", 0.65, "fxdummy_behit"])
    return effects


def gem_states():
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
            state(1001 + family * 5 + n, names[n] + suffix, said[n] + rule, GEM)
    taken = [
        "All damage taken falls by 4%.", "Normal attacks hurt 6% less.", "Big skills hurt 6% less.",
        "Physical damage taken falls by 5%.", "Magic damage taken falls by 5%."
    ]
    names = ["Calm", "Parry", "Poise", "Armour", "Ward"]
    for family in range(3):
        for n in range(5):
            suffix, rule = places[family]
            state(2001 + family * 5 + n, names[n] + suffix, taken[n] + rule, GEM)
    for ids, kind in (((2016, 2017, 2018), 0), ((2019, 2021, 2022), 1), ((2023, 2024, 2025), 2)):
        for n, id in enumerate(ids):
            state(id, f"{names[n]} against {kinds[kind]}", taken[n] + f" From {kinds[kind].lower()} heroes only.", GEM)


def relic_states():
    """Artifacts and their fates"""
    bonuses = [
        "Health", "Physical attack", "Magic attack", "Physical defence", "Magic defence", "Speed",
        "Health of those in front", "Critical strength", "Healing", "Damage to bosses"
    ]
    for ids in ([31101, 31201, 31202, 31301, 31302, 31303, 31304, 31401, 31402, 31403], range(50001, 50008)):
        for id, bonus in zip(ids, bonuses):
            state(id, f"{bonus} +", f"{bonus} of all your heroes +")


def arms_states():
    """Each of them comes in three grades."""
    abilities, said = [], {}
    for buff, name, picture, text, values in read("abilities.txt"):
        buff = int(buff)
        state(buff, name, text.replace("%s", "a part"))
        for grade, value in enumerate(values.split(), 1):
            id = (buff - 20000) * 10 + grade
            abilities.append([id, 3 + grade, buff, grade, 0, f"glyph/{picture}"])
            said[f"name.{id}"], said[f"desc.{id}"] = f"{name} {'I' * grade}", text.replace("%s", value)
    table("hero/tz_heroAbilityCsv", "id,quality,buffId,param,showbuff,icon,name=language.heroAbility.name.{id},"
          "desc=language.heroAbility.desc.{id}", abilities)
    texts("heroAbility", said)


def team_states():
    """Promotion fights in the grade race give one of the five bonuses, so they are states of heroes, too."""
    teams = {
        601: ("Untouchable Boss", "Takes no damage until its guards have fallen."),
        602: ("Boss Damage", "The boss deals more damage."),
    }
    bonuses = {
        "Health": ("❤️", "More Health"), "Physical attack": ("⚔️", "Sharper Weapons"),
        "Physical defence": ("🛡️", "Harder Armour"), "Magic attack": ("🔮", "Stronger Magic"),
        "Magic defence": ("🧿", "Thicker Wards")
    }
    for id, (attribute, (icon, name)) in enumerate(bonuses.items(), 701):
        teams[id] = name, f"{attribute} of the whole team rises by 20%."
        state(id, *teams[id], icon=f"buff/{icon}")
    teams |= {
        30001: ("Wounds That Stay", "Heals count 30% less."),
        30002: ("Heavy Air", "All damage falls by 10%."),
        5010: ("Blessing of War", "Morale comes faster."),
        5020: ("Blessing of Peace", "Heals count more."),
        5030: ("Blessing of Wealth", "Enemies drop more gold."),
        5040: ("Blessing of Wisdom", "Skills are ready sooner."),
    }
    table("hero/tz_teamBuffCsv",
          "id,param1,tag,name=language.teamBuff.name.{id},description=language.teamBuff.description.{id}",
          [[id, 0.2 if 700 < id < 710 else "", [1]] for id in teams])
    texts("teamBuff", {f"{field}.{id}": said[n] for n, field in enumerate(("name", "description")) for id, said in teams.items()})


def make():
    effects = skill_states()
    gem_states()
    for id, name, effect, text in read("rune_buffs.txt"):
        state(int(id), name, text, RUNE, strength=int(effect))
    relic_states()
    arms_states()
    team_states()
    table("hero/tz_heroBuffCsv",
          "id,buffType,round,layer,param1,param2,tag,triggerEffectId,bossImmune,canClear,removeWhenDied,replaceadd,showIcon,"
          "name=language.heroBuff.name.{id},description=language.heroBuff.description.{id}", rows)
    texts("heroBuff", words)
    table("hero/tz_heroBuffTagCsv", "id,name=language.heroBuffTag.name.{id}", [[n] for n in range(1, 7)])
    return effects
