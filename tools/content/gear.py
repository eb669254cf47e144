"""What heroes wear: gems, runes and equipment; and the flags that they carry."""
from roster import BY_ID
from things import *
from roster import MAX_LEVEL
from writer import table, texts


def gems():
    """A gem's id consists of level and attribute; from level 6 on it ends with the gem's effect."""
    attribute = {1: 5, 2: 6, 3: 7, 4: 8, 5: 4}
    value = {1: 30, 2: 18, 3: 30, 4: 18, 5: 150}
    keys = {1: 611002, 2: 622001, 3: 631002, 4: 631030, 5: 651002}
    rows = []
    for level in range(1, 6):
        for n in range(1, 6):
            rows.append([
                gem_id(level, n), level, n, 0, level + 1, [(attribute[n], 1, value[n] * 3**(level - 1))],
                f"goods/gem/{level}/{n}", f"language.gem.name.{gem_id(level, n)}", f"language.gem.desc.{attribute[n]}"
            ])
    for n in range(1, 6):
        effects = list(range(1001, 1031)) if n in (1, 3) else [id for id in range(2001, 2026) if id != 2020]
        for effect in effects:
            rows.append([
                600000 + n * 10000 + effect, 6, n, effect, 7, [(attribute[n], 1, value[n] * 729 // 3)],
                f"goods/gem/6/{n}", f"language.gem.name.{keys[n]}", f"language.gem.desc.{attribute[n]}"
            ])
    table("resource/tz_gemCsv", "id,type,gemShape,buffId,quality,attr,icon,name,desc", rows)


def runes():
    """Nine suits in three qualities."""
    physical, magic, anybody = [1, 3], [2], [1, 2, 3]
    kinds = [(1, physical, 5, 24, 3), (2, anybody, 9, 15, 2), (3, anybody, 4, 180, 22), (4, anybody, 6, 15, 2),
             (5, anybody, 8, 15, 2), (6, anybody, 15, 4, 0.5), (1, magic, 7, 24, 3)]
    pictures = ["🐉", "🔥", "🐢", "🐅", "🐺", "🦅", "🐍", "🐻", "🦁"]
    rows = []
    for quality, factor in ((4, 1), (5, 1.6), (6, 2.5)):
        for suit, picture in enumerate(pictures, 1):
            for id, (slot, wearers, attribute, base, growth) in zip(rune_ids(quality, suit), kinds):
                rows.append([
                    id, quality, suit, slot, quality - 3, wearers,
                    [(attribute, 1, round(base * factor, 1), round(growth * factor, 2))],
                    f"goods/rune/{quality}/{'magic' if wearers == magic else slot}/{picture}"
                ])
    table("resource/tz_mowenCsv", "id,quality,suitId,type,upId,heroType,mainAttr,icon", rows)
    table("mowen/tz_mowenLevelUpgradeCsv", "id,lvl,exp,deExp", [[
        series, level, 20 * series * level * (1 + level // 5),
        10 * series + sum(16 * series * l * (1 + l // 5) for l in range(2, level + 1))
    ] for series in (1, 2, 3) for level in range(1, 17)])
    # The 10 morale of 40015 alone don't bring an intelligence hero's ultimate forward, so the Serpent has other gifts.
    first = [40010, 40011, 40005, 40002, 40004, 40014, 40009, 40008, 40007]
    second = [40013, 40012, 40006, 40001, 40001, 40015, 40013, 40006, 40003]
    assert len({*first}) == 9 and not {*first} & {*second}, "a hero can wear two suits with the same bonus, which counts only once"
    table("mowen/tz_mowenSuitCsv", "id,sort,buff2,buff4,buffList2,buffList4,icon,icon_big,name=language.mowenSuit.name.{id}",
          [[n + 1, 9 - n, first[n], second[n], [first[n]], [second[n]], f"glyph/{pictures[n]}", f"glyph/{pictures[n]}"]
           for n in range(9)])


def flags():
    """Name, emblem, first star and skill. Looks only change the appearance of the flag in use."""
    less = "All damage taken falls by [%s%%]."
    about = [
        ("Eagle of the Legion", "eagle", 13, "All damage dealt rises by [%s%%]. In the first round everybody gains 10 morale."),
        ("Owl of Athens", "owl", 13, f"{less} In the third round the strongest enemy is stunned."),
        ("Black Crow", "crow", 13, f"{less} In the second round the enemy with the most morale loses all of it."),
        ("Rising Phoenix", "phoenix", 19, f"{less} The first hero who falls comes back."),
        ("Great Bear", "bear", 19, f"{less} In the first round maximum health rises by 20%%."),
        ("Hunting Hawk", "feather", 7, "Damage taken from agility heroes falls by [%s%%]."),
        ("Iron Bull", "bull", 7, "Damage taken from strength heroes falls by [%s%%]."),
        ("Third Eye", "eye", 7, "Damage taken from intelligence heroes falls by [%s%%]."),
        ("Lonely Wolf", "wolf", 7, "Damage taken from skills that strike once falls by [%s%%]."),
        ("Closed Ranks", "shields", 7, "Damage taken from skills that strike several times falls by [%s%%]."),
        ("Moon Gate", "moon", 7, "Magic damage taken falls by [%s%%]."),
        ("Bronze Wall", "wall", 7, "Physical damage taken falls by [%s%%]."),
        ("Patience", "turtle", 7, "Damage taken from normal attacks falls by [%s%%]."),
        ("Umbrella", "umbrella", 7, "Damage taken from ultimates falls by [%s%%]."),
        ("Peaceful Lotus", "lotus", 1, less),
    ]
    looks = [("Flag of the First Day", "dawn"), ("Royal Standard", "crown"), ("Victor's Laurel", "laurel")]
    rows, words = [], {f"desc.{LOOKS[0]}": "All damage dealt rises by [%s%%]."}
    for n, (name, emblem, star, skill) in enumerate(about, 1):
        rows.append([n, star, 36, 0.05 + 0.01 * (star // 6), 0.005, 9 + n, 0, f"emblem/{emblem}", "flag/cloth", ""])
        words |= {f"name.{n}": name, f"desc.{n}": skill}
    for id, (name, emblem) in zip(LOOKS, looks):
        rows.append([id, 1, 36, 0.05, 0.005, 10, 1, f"emblem/{emblem}", "flag/festive", f"language.flag.desc.{LOOKS[0]}"])
        words[f"name.{id}"] = name
    table(
        "resource/tz_flagCsv",
        "id,initStar,maxStar,baseVar,growthVar,skillid,change,icon,path,"
        "desc=language.flag.desc.{id},name=language.flag.name.{id}",
        rows
    )
    texts("flag", words)
    # Six stars make a quality. Only the step to the next quality costs another flag, with just as many stars.
    table("tz_flagStarUpgradeCsv", "star,quality,costNum,costType",
          [[n, 2 + (n - 1) // 6, *((1, 2) if n % 6 == 0 and n < 36 else (0, 0))] for n in range(1, 37)])


def equipment():
    """Weapons have names and favourite heroes; everything else comes in suits for each hero type."""
    rows, words = [], {}
    factor = {1: 0.5, 2: 1, 3: 2, 4: 4, 5: 8, 6: 16}

    def add(id, type, quality, wearers, attributes, picture, name, desc, fate=(), fate_attribute=()):
        rows.append([id, type, quality, wearers, attributes, list(fate), list(fate_attribute), f"goods/{picture}"])
        words[f"name.{id}"], words[f"desc.{id}"] = name, desc

    def attack(quality, magic):
        return [(7 if magic else 5, 1, 20 * factor[quality], 2 * factor[quality])]

    simple = {2: ("Trusty Sword", "Willow Wand"), 3: ("Steel Sword", "Silver Staff")}
    for quality, names in simple.items():
        sword, wand = {2: (1001, 1), 3: (1013, 1302)}[quality]  # heroes whose weapons they look like
        add(100000 + quality * 10000 + 1, 1, quality, [1, 3], attack(quality, False), f"weapon/{quality}/{sword}", names[0], "Not famous yet.")
        add(100000 + quality * 10000 + 2, 1, quality, [2], attack(quality, True), f"weapon/{quality}/{wand}", names[1], "Hums a little.")
    lovers = [1001, 1003, 1010, 1102, 1211, 1203, 1101, 1601, 1804, 1901, 1106, 1210, 1204, 1801, 1701]
    weapons = [("Crocea Mors", "Caesar's yellow death."), ("Sword of Zama", "It ended a war."),
               ("Sica of Capua", "Curved, and fond of freedom."), ("Spear of Leonidas", "Come and take it."),
               ("Sky Piercer", "Halberd of the best fighter under heaven."),
               ("White Rise", "No mercy is engraved on it."),
               ("Lance of Bucephalus", "Once carried to the end of the world."),
               ("Falcata of the Alps", "Still cold from the pass."), ("Bow of a Thousand", "Worth as many archers."),
               ("Twin Dragons", "The admiral's swords. One look makes the hills tremble."),
               ("Geometer's Compass", "Draws perfect circles, and blood."), ("Feather Fan", "Commands the wind."),
               ("Phoenix Hairpin", "Sharper than it looks."),
               ("Mirror of Wa", "Whoever looks into it sees what she wants."), ("Was Sceptre", "The power of two lands.")]
    borrowed = {1003: 1013, 1101: 1112, 1204: 1903}  # these heroes carry something other than their favourite weapon
    for quality, prefix in ((4, ""), (5, "Golden "), (6, "Blazing ")):
        for n, (name, desc) in enumerate(weapons, 1):
            lover = BY_ID[lovers[n - 1]]
            magic = lover.type == 2
            add(
                100000 + quality * 10000 + n, 1, quality, [2] if magic else [1, 3], attack(quality, magic),
                f"weapon/{quality}/{borrowed.get(lover.id, lover.id)}", prefix + name, desc, [lover.id],
                [(7 if magic else 5, 2, {4: 0.05, 5: 0.1, 6: 0.15}[quality])]
            )
    parts = [("Helmet", "Hood", "helmet"), ("Armour", "Robe", "armour"), ("Gauntlets", "Gloves", "gloves"), ("Amulet", "Amulet", "amulet"),
             ("Boots", "Sandals", "boots")]
    marks = {1: "Worn", 2: "Soldier's", 3: "Captain's", 4: "General's", 5: "King's", 6: "Emperor's"}
    kinds = {1: "Hunter", 2: "Sage", 3: "Guardian"}
    for quality in range(1, 7):
        for type in (1, 2, 3):
            f = factor[quality]
            values = [[(4, 1, 120 * f, 12 * f)], [(6, 1, 12 * f, 1.2 * f)], [(7 if type == 2 else 5, 1, 10 * f, f)],
                      [(8, 1, 12 * f, 1.2 * f)], [(4, 1, 80 * f, 8 * f), (15, 1, 2 * f, 0.2 * f)]]
            for slot, (heavy, light, picture) in enumerate(parts, 1):
                name = f"{marks[quality]} {light if type == 2 else heavy} of the {kinds[type]}"
                add(suit_id(quality, type, slot), slot + 1, quality, [type], values[slot - 1],
                    f"{picture}/{quality}/{HERO_TYPES[type]}", name, "Part of a set that likes to be complete.")
    table(
        "resource/tz_equipCsv",
        "id,type,quality,heroType,mainAttr,fateHero,fateAttr,icon,"
        "name=language.equip.name.{id},desc=language.equip.desc.{id}",
        rows
    )
    texts("equip", words)


def equipment_growth():
    costs = [10] * 12 + [
        20, 20, 40, 50, 80, 100, 150, 200, 250, 300, 350, 400, 500, 600, 750, 900, 1000, 1300, 1500, 1600, 1800, 2000,
        2400, 2600, 2800, 2900, 3100, 3700, 3900, 4500, 5200, 5500, 5800, 6200, 6400, 7300, 7700, 8000, 8400, 9100,
        9700, 10000, 12000, 14000, 16000, 18000, 20000, 22000, 24000, 26000, 28000, 30000, 35000, 40000, 50000, 60000,
        80000, 100000, 120000, 150000, 200000, 300000, 400000, 500000, 600000, 800000, 1000000, 2000000
    ]
    costs += [costs[-1] + 50000 * n for n in range(1, MAX_LEVEL - len(costs) + 1)]
    table("equip/tz_equipLevelUpgradeCsv", "lvl,cost", [[level, cost] for level, cost in enumerate(costs, 1)])
    rates = [100, 80, 70, 60, 50, 50, 45, 40, 35, 30, 30, 25, 25, 20, 20, 15, 15, 10, 10, 10]
    table(
        "equip/tz_equipStarUpgradeCsv",
        "lvl,equipLvl,rate,luckyValue,addRate," + ",".join(f"costList{n}" for n in range(1, 7)),
        [[
            n, 70 if n <= 10 else 75, rate, 10 if n == 1 else 20 if n <= 5 else 20 + 10 * (n - 5), 0.05 * n,
            *[[(3, 31200 + slot, 1 + (n - 1) // 5), (1, 12, 10 * (1 + (n - 1) // 5))] for slot in range(1, 7)]
        ] for n, rate in enumerate(rates, 1)]
    )
    shapes = [[1] * 5, [5, 4, 5, 2, 5], [2] * 5, [4] * 5, [4, 1, 4, 1, 4], [3] * 5, [4, 3, 4, 3, 4], [5, 1, 5, 2, 5]]
    table("equip/tz_equipHoleCsv", "id,index,lvl,shape,cost",
          [[id, n + 1, 35 + 5 * n, shape, 20 * (n + 1)] for id, row in enumerate(shapes, 1) for n, shape in enumerate(row)])
    table("equip/tz_equipQualityCsv",
          "quality,composeFragNum,composeGold,smeltEquipSoul,fateItem,fateItemNum,suitItem,suitItemNum",
          [[n, frag, 0, soul, 0, 0, 0, 0]
           for n, frag, soul in ((1, 1, 0), (2, 5, 1), (3, 5, 3), (4, 20, 16), (5, 40, 24), (6, 80, 32))])
    suits = {
        2: (225, 150, 225, 75, 300, 150), 3: (789, 525, 788, 263, 1051, 525), 4: (1501, 1000, 1501, 500, 2001, 1000),
        5: (3721, 2479, 3720, 1240, 4960, 2479), 6: (9136, 6090, 9136, 3045, 12181, 6090)
    }
    rows = []
    for type in (1, 2, 3):
        rows.append([type, 1, []])
        for quality, values in suits.items():
            a, b, c = values[3:] if type == 3 else values[:3]
            rows.append([type, quality, [(7 if type == 2 else 5, 1, a), (6, 1, b), (8, 1, c)]])
    table("equip/tz_equipSuitCsv", "heroType,quality,effect", rows)
    table("equip/tz_gemCastCsv", "lvl,costList", [[n, [(3, 4220401, 1)]] for n in range(1, 13)])


def make():
    gems()
    runes()
    flags()
    equipment()
    equipment_growth()
