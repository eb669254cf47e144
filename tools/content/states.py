"""States of heroes and of whole teams: the effects of skills, gems, runes, arms and contests."""
import re

from roster import BUFFS, read
from writer import table, texts

rows, words = [], {}
NORMAL, GEM, RUNE = 1, 2, 3
FIRST_LISTING_ABILITY = 20600
CANNOT_BE_CLEARED = (114, 199, 528, 529, 530)  # the soul, fatigue and what bosses bind
OUTLAST_THEIR_HERO = (528, 530)  # a mirror's loser stays marked and can't be revived
SHOW_THEIR_START = (199, )
SHOW_THEIR_END = (126, 303, *range(401, 409))
SPLINTERS = {126: "ice", 303: "gold", 402: "fire", 404: "gold", 405: "ice", 406: "poison", 407: "blood", 408: "poison"}


def state(id, name, text, type=NORMAL, rounds=99, layers=0, strength=0, tags=(1, ), effects=(0, 0, 0), boss=0, clear=False, icon=""):
    """effects: shown when the state begins, works and ends"""
    ends_with_hero = type == NORMAL and id not in OUTLAST_THEIR_HERO
    rows.append([id, type, rounds, layers, strength, 0, list(tags), *effects, boss, int(clear), int(ends_with_hero), 1, icon])
    words[f"name.{id}"], words[f"description.{id}"] = name, text


def skill_states():
    """Returns the effects that they show."""
    effects = []

    def effect(id, shown, picture):
        if shown:
            effects.append([id, picture, 0.65, "fxdummy_behit"])
        return id if shown else 0

    for id, icon, name, rounds, layers, tags, boss, strength, text in BUFFS.values():
        id = int(id)
        shown = (effect(id * 10000 + 2000, id in SHOW_THEIR_START, f"effect/buff/{id}"),
                 effect(id * 10000 + 1000, id > 103, f"effect/buff/{id}"),
                 effect(id * 10000 + 3000, id in SHOW_THEIR_END, f"effect/burst/{SPLINTERS.get(id, 'white')}"))
        state(id, name, text, rounds=int(rounds), layers=int(layers), strength=float(strength or 0), tags=map(int, tags.split()),
              effects=shown, boss=int(boss or 0), clear=id not in CANNOT_BE_CLEARED, icon=f"buff/{icon}")
    return effects


# Per cent for every hit, normal attacks, big skills, physical and magic: always, in one row, against one type of hero.
# An effect with a condition must be stronger, or nobody would ever want it.
ALWAYS, IN_ROW, AGAINST_TYPE = (4, 6, 6, 5, 5), (5, 7, 7, 6, 6), (10, 15, 15, 12, 12)


def gem_states():
    """Families of five: every hit, normal attacks, big skills, physical and magic; then by place and by enemy."""

    def gem(id, name, text, amount):
        state(id, name, text.replace("#", str(amount)), GEM, strength=amount / 100)

    said = [
        "All damage dealt rises by #%", "Normal attacks deal #% more damage", "The ultimate deals #% more damage",
        "Physical damage dealt rises by #%", "Magic damage dealt rises by #%"
    ]
    places = [("", "", ALWAYS), (" in Front", " while in the front row", IN_ROW), (" Behind", " while in the back row", IN_ROW)]
    kinds = ["Agility", "Intelligence", "Strength"]
    against = [(f" against {kind}", f" against {kind.lower()} heroes", AGAINST_TYPE) for kind in kinds]
    names = ["Fury", "Edge", "Might", "Steel", "Spirit"]
    for family, (suffix, rule, amounts) in enumerate(places + against):
        for n in range(5):
            gem(1001 + family * 5 + n, names[n] + suffix, f"{said[n]}{rule}.", amounts[n])
    taken = [
        "All damage taken falls by #%", "Damage taken from normal attacks falls by #%", "Damage taken from ultimates falls by #%",
        "Physical damage taken falls by #%", "Magic damage taken falls by #%"
    ]
    names = ["Calm", "Parry", "Poise", "Armour", "Ward"]
    for family, (suffix, rule, amounts) in enumerate(places):
        for n in range(5):
            gem(2001 + family * 5 + n, names[n] + suffix, f"{taken[n]}{rule}.", amounts[n])
    taken = [
        "All damage taken from {} heroes falls by #%.", "Damage taken from {} heroes' normal attacks falls by #%.",
        "Damage taken from {} heroes' ultimates falls by #%."
    ]
    for ids, kind in (((2016, 2017, 2018), 0), ((2019, 2021, 2022), 1), ((2023, 2024, 2025), 2)):
        for n, id in enumerate(ids):
            gem(id, f"{names[n]} against {kinds[kind]}", taken[n].format(kinds[kind].lower()), AGAINST_TYPE[n])


def relic_states():
    """States of artifacts and of the bonds between them."""
    bonuses = [
        "Health", "Physical attack", "Magic attack", "Physical defence", "Magic defence", "Speed",
        "Toughness", "Critical strike", "Damage bonus", "Damage reduction"
    ]
    for ids in ([31101, 31201, 31202, 31301, 31302, 31303, 31304, 31401, 31402, 31403], range(50001, 50008)):
        for id, bonus in zip(ids, bonuses):
            state(id, f"{bonus} +", f"{bonus} of all your heroes +")


def arms_states():
    """Most of them come in three grades."""
    abilities, said = [], {}
    for buff, name, picture, text, values in read("abilities.txt"):
        buff = int(buff)
        lists = buff >= FIRST_LISTING_ABILITY
        state(buff, name, text.replace("inflict: %s", "inflict a harmful effect").replace(": %s", " an effect") if lists else re.sub(r" Their \w+: %s\.| (by )?%s", "", text))
        for grade, value in enumerate(values.split(), 1):
            id = (buff - 20000) * 10 + grade
            if lists:
                listed = BUFFS[int(value)][2]
                abilities.append([id, 5, buff, int(value), int(value), f"glyph/{picture}"])
                said[f"name.{id}"], said[f"desc.{id}"] = f"{name}: {listed}", text.replace("%s", listed)
            else:
                abilities.append([id, 3 + grade, buff, grade, 0, f"glyph/{picture}"])
                said[f"name.{id}"], said[f"desc.{id}"] = f"{name} {'I' * grade}", text.replace("%s", value)
    table("hero/tz_heroAbilityCsv", "id,quality,buffId,param,showbuff,icon,name=language.heroAbility.name.{id},"
          "desc=language.heroAbility.desc.{id}", abilities)
    texts("heroAbility", said)


def team_states():
    """Promotion fights of the ranked season give one of the five bonuses, so these are states of heroes, too."""
    teams = {
        601: ("Untouchable Boss", "Takes no damage in the first five rounds."),
        602: ("Boss Damage", "The boss deals more damage."),
    }
    bonuses = {
        "Health": ("❤️", "More Health"), "Physical attack": ("⚔️", "Sharper Weapons"),
        "Physical defence": ("🛡️", "Harder Armour"), "Magic attack": ("🔮", "Stronger Magic"),
        "Magic defence": ("🧿", "Thicker Wards")
    }
    for id, (attribute, (icon, name)) in enumerate(bonuses.items(), 701):
        teams[id] = name, f"{attribute} of the whole squad rises by 20%."
        state(id, *teams[id], icon=f"buff/{icon}")
    teams |= {
        30001: ("Wounds That Stay", "Heals are 30% weaker."),
        30002: ("Heavy Air", "All damage falls by 10%."),
        5010: ("Blessing of War", "The battle begins with more morale."),
        5020: ("Blessing of Peace", "Heals are stronger."),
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
          "id,buffType,round,layer,param1,param2,tag,inEffectId,triggerEffectId,outEffectId,bossImmune,canClear,"
          "removeWhenDied,replaceadd,showIcon,name=language.heroBuff.name.{id},description=language.heroBuff.description.{id}", rows)
    texts("heroBuff", words)
    table("hero/tz_heroBuffTagCsv", "id,name=language.heroBuffTag.name.{id}", [[n] for n in range(1, 7)])
    return effects
