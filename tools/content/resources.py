"""What a player can own: moneys, items, props, boxes, gems, runes, flags and equipment."""
from roster import BY_ID, HEROES, LEARNED, SCHOOLS
from things import *
from writer import table, texts

ROMAN = ["", "I", "II", "III", "IV", "V", "VI"]
# Packs that the where-to-get window offers for a thing: see shops.py.
PACKS = {(1, 1): 340001, (1, 33): 340002, (1, 37): 340003, (ITEM, 30101): 340004, (ITEM, 31801): 340005}
TYPES = ["Agility", "Intelligence", "Strength"]


def moneys():
    pictures = {
        1: "🪙", 2: "💎", 3: "goods/coin/dye.violet/👑", 4: "⚡", 11: "goods/soul/dye.violet", 12: "goods/soul/dye.orange",
        13: "goods/hourglass/dye.violet/dye.bronze", 14: "goods/hourglass/dye.yellow/dye.gold", 15: "goods/coin/dye.pink/🤝",
        16: "🎖️", 18: "🏅", 31: "goods/book/dye.crimson/👑", 32: "goods/book/dye.green/⭐", 33: "goods/book/dye.blue/⚔️", 34: "📜",
        35: "goods/ingot/dye.ice", 37: "goods/dust/dye.violet", 38: "goods/crystal/type.agility",
        39: "goods/crystal/type.intelligence", 40: "goods/crystal/type.strength", 42: "goods/book/dye.teal/🛡️",
        51: "goods/hourglass/dye.sky/dye.gold", 52: "🎫", 53: "goods/coin/dye.silver/🎮", 54: "goods/hourglass/dye.navy/dye.silver",
        55: "goods/soul/dye.sky", 56: "goods/coin/dye.gold/⛲", 58: "🏵️", 59: "🎲", 60: "goods/dust/dye.sky",
        61: "goods/lightstone", 62: "goods/wood", 63: "goods/ore", 64: "goods/food"
    }
    quality = {1: 3, 2: 6, 3: 7, 4: 3, 13: 4, 14: 5, 51: 5, 52: 5, 54: 5, 55: 5, 58: 5}
    hidden = (1, 2, 3, 4, 31, 32, 61, 62, 63, 64)  # these have bars of their own
    table("resource/tz_moneyCsv", "id,quality,show,icon,goodsId,name=language.money.name.{id},desc=language.money.desc.{id}",
          [[id, quality.get(id, 4), int(id not in hidden), icon(picture), PACKS.get((1, id), 0)]
           for id, picture in pictures.items()])

    # Each purchase of a day costs the next price; after the last one the price stays the same.
    table("resource/tz_moneyExchangeCsv", "id,costId,count,batch,cost",
          [[1, 2, 20000, 1, [0, 10, 10, 20, 20, 20, 40, 40, 40, 40, 60, 60, 60, 60, 80, 80, 80, 80, 100]],
           [4, 2, 60, 0, [50, 50, 100, 100, 150, 150, 200, 200, 300, 400]], [13, 15, 1, 1, [10]], [14, 2, 1, 1, [200]],
           [51, 2, 1, 1, [200]], [52, 2, 1, 1, [100]], [53, 2, 1, 1, [50]], [54, 2, 1, 1, [250]], [56, 2, 1, 1, [80]],
           [59, 2, 10, 1, [50, 50, 100, 100, 150]], [60, 2, 50, 1, [50, 50, 100]], [61, 2, 100, 1, [20]],
           [62, 2, 1000, 1, [10]], [63, 2, 1000, 1, [10]], [64, 2, 1000, 1, [10]]])
    table("resource/tz_moneyDiscountCsv", "id,cost", [[13, 80], [14, 200]])
    table("tz_qualityCsv", "id,name=language.quality.name.{id}", [[n] for n in range(1, 9)])


def items():
    rows, words = [], {}

    def add(id, name, picture, quality, desc, type=0, sell=0, compose=(), sub=0):
        rows.append([id, type, sub, quality, 1 if sell else 0, sell, list(compose), PACKS.get((ITEM, id), 0), icon(picture)])
        words[f"name.{id}"], words[f"desc.{id}"] = name, desc

    stones = ["Rough", "Smooth", "Carved", "Gilded", "Radiant"]
    potions = ["", "Small", "Clear", "Strong", "Sparkling"]
    for grade in range(1, 6):
        for type, kind in enumerate(TYPES, 1):
            stone, potion = ([None] + [base + n * 10 + type for n in range(1, 6)] for base in (30300, 30400))
            lower = {1: [], 5: [(stone[4], 2), (stone[3], 3)]}.get(grade, [(stone[grade - 1], 3)])
            add(30300 + grade * 10 + type,
                f"{stones[grade - 1]} {kind} Stone", f"goods/stone/{grade}/{kind.lower()}",
                grade + 1,
                f"Raises the quality of {kind.lower()} heroes.",
                sell=50 * 3**(grade - 1),
                compose=lower)
            if grade > 1:
                lower = {
                    2: [],
                    3: [(potion[2], 3)],
                    4: [(potion[3], 2), (stone[3], 1), (stone[2], 2)],
                    5: [(potion[4], 2), (potion[3], 1), (stone[4], 1), (stone[3], 2), (30101, 1)]
                }[grade]
                add(30400 + grade * 10 + type,
                    f"{potions[grade - 1]} {kind} Potion", f"goods/potion/{grade}/{kind.lower()}",
                    grade + 1,
                    f"Takes {kind.lower()} heroes to the next quality.",
                    sell=200 * 3**(grade - 2),
                    compose=lower)
    add(30101, "Training Pearl", "goods/pearl", 4, "One pearl, one hour of hard training.", type=3)
    add(30201, "Breakthrough Stone", "goods/vein/dye.red", 5, "Training goes on where it used to end.", type=4)
    add(30501, "Universal Fragment SR", "goods/piece/q4", 4, "Stands in for a fragment of any SR hero.", type=5)
    add(30502, "Universal Fragment SSR", "goods/piece/q5", 5, "Stands in for a fragment of any SSR hero.", type=6)
    add(30601, "Hourglass of Return", "goods/hourglass/dye.jade/dye.wood", 5, "Makes a hero new again and returns everything you spent.", type=2)
    add(30701, "Revive Potion", "❤️‍🩹", 5, "Restores all your heroes in the mirage, even the fallen.", type=7)
    add(30801, "Name Card", "📛", 4, "A new name for a new life.", type=8)
    slots = ["Whetstone", "Helmet Crest", "Armour Plate", "Glove Strap", "Amulet Chain", "Boot Nail"]
    for n, name in enumerate(slots, 1):
        add(
            31200 + n, f"Star {name}", ["🪒", "🪶", "🔩", "🧵", "📿", "📌"][n - 1], 6, "Adds stars to red equipment.",
            sell=500
        )
    elements = [("Wind", "wind"), ("Lightning", "lightning"), ("Water", "water"), ("Fire", "fire"), ("Light", "light"),
                ("Darkness", "dark")]
    for n, (name, picture) in enumerate(elements, 1):
        add(31700 + n, f"Essence of {name}", f"goods/essence/{picture}", 5, f"Activates the legend of {name.lower()} and promotes it.")
    add(31801, "Legend Scroll", "📜", 5, "Raises the active skill of a legend. It takes some luck.")
    speeds = [("Builder's Whistle", "📯", 9, "a building"), ("Researcher's Lamp", "🪔", 10, "research"),
              ("Farmer's Bell", "🔔", 11, "a building or research")]
    for group, (name, picture, type, what) in enumerate(speeds):
        for n, minutes in enumerate(SPEED_MINUTES, 1):
            time = {1: "a minute", 60: "an hour"}.get(minutes, f"{minutes} minutes")
            add(
                32600 + group * 100 + n, f"{name} {ROMAN[n]}", f"goods/haste/{n}/{picture}", n + 1,
                f"Finishes {what} in your homeland {time} sooner.", type=type
            )
    add(33101, "Torn Map", "🗺️", 4, "Half of it is missing. The other half is wrong.", sell=3000)
    add(4010401, "Medal of the Contest", "🎗️", 5, "Won in the blood contest. Ten of them make a Star Ore.")
    add(4150401, "Star Ore", "goods/vein/dye.sky", 6, "Raises the stars of artifacts.", type=12, compose=[(4010401, 10)])
    add(4160401, "Ore of Legends", "goods/vein/dye.gold", 5, "Raises the level of artifacts.")
    add(4220401, "Gem Dust", "goods/dust/dye.pink", 4, "What remains of broken gems. Gives others a new effect.")
    for n, picture in enumerate(TREASURES, 1):
        quality = 4 + (n - 1) // 18
        rows.append([
            35000 + n, 0, 0, quality, 1, 200 * (quality - 3), [], 0, icon(picture), f"language.treasure.name.{n}",
            "language.item.desc.35001"
        ])
    words["desc.35001"] = "A wonder of history. It shows its powers in the treasury."
    table(
        "resource/tz_itemCsv",
        "id,type,subType,quality,sellMoney,sellPrice,itemCompose,goodsId,icon,"
        "name=language.item.name.{id},desc=language.item.desc.{id}",
        rows
    )
    texts("item", words)


def props():
    rows, words = [], {}

    def add(id, type, name, picture, quality, desc="", expire=0, way=0, sell=(0, 0)):  # expire: in days
        rows.append([id, type, quality, expire, way, *sell, icon(picture)])
        words[f"name.{id}"], words[f"desc.{id}"] = name, desc

    for id, type, name, picture, desc in ((10002, 10, "Deep Ore", "goods/vein/dye.jade", "Dug up in the endless mine. Exchange it there."),
                                          (10003, 7, "Pickaxe", "mine/pickaxe", "Digs up one cell of the endless mine."),
                                          (10004, 8, "Drill", "mine/drill", "Digs down a whole column."),
                                          (10005, 9, "Bomb", "mine/bomb", "Clears everything around a cell.")):
        add(id, type, name, picture, 4, desc)
    for n in range(1, 17):  # head frames: the fourteenth uses the blood contest's number
        rows.append([
            3000018 if n == 14 else 20000 + n, 2, FRAME_QUALITIES[n], 0, 0, DIAMOND, 10, f"frame/worn_{n}", f"language.headFrame.name.{n}",
            f"language.headFrame.desc.{n}"
        ])
    for n, (name, picture) in enumerate((("Banner of the Sun", "☀️"), ("Banner of the Moon", "🌙")), 2):
        add(51000 + n, 3, name, picture, 5 + n % 2, "Hangs behind your name, wherever others see it.", sell=(DIAMOND, 10))
    for id, off, limit in zip(COUPONS, (5, 10, 15, 20, 30, 50), (50, 100, 150, 200, 300, 500)):
        add(id, 4, f"{off}% Coupon", "🎟️", 3 + off // 10,
            f"{off}% off in the premium shop, for a purchase of {limit} points or more.")
    for n, points in enumerate((10, 30, 50, 100, 200, 500), 1):
        add(52000 + n, 4, f"{points}-Point Coupon", "🎫", 3 + n // 2,
            f"{points} premium points off a purchase of {5 * points} points or more.")
    for n, (name, picture) in enumerate(
        (("Festival Lantern", "🏮"), ("Letter F", "🇫"), ("Letter E", "🇪"), ("Letter S", "🇸"), ("Letter T", "🇹"),
         ("Lucky Clover", "🍀"), ("Rice Cake", "🍡"), ("Firework", "🎆"),
         ("Scratch Ticket", "games/ticket")),
        1
    ):
        add(
            40000 + n, 0, name, picture, 4,
            "Found in the campaign while the festival lasts. "
            + ("Use it in time in [Scratch card]!" if n == 9 else "Exchange it in time!"),
            expire=7, way=1, sell=(HERO_SOUL, 2) if n in (1, 7) else (GOLD, 500)
        )
    for id, name, picture, *_ in LEARNED:
        add(60000 + int(id), 1, f"Book: {name}", f"skill/book/{SCHOOLS[int(id) // 100]}/{picture}", 4 + (int(id) % 100 > 7),
            "Teaches a skill.")
    for n, picture in enumerate(ARTIFACTS, 1):
        rows.append([
            artifact_props(n), 6, 5 if n <= 45 else 6 if n <= 75 else 7, 0, 0, 0, 0, icon(picture),
            f"language.artifact.name.{n}", "language.props.desc.5000001"
        ])
    words["desc.5000001"] = "Activates its artifact and raises its level."
    table("resource/tz_propsCsv",
          "id,type,quality,expire,getWay,sellMoney,sellPrice,icon,name=language.props.name.{id},desc=language.props.desc.{id}", rows)
    texts("props", words)


def boxes():
    rows, pools, words = [], [], {}

    def add(id, type, name, picture, quality, desc, pool, cost=0, unfold=0):
        rows.append([id, type, quality, id, cost, unfold, f"goods/{'seal' if cost else 'chest'}/{quality}/{picture}"])
        words[f"name.{id}"], words[f"desc.{id}"] = name, desc
        pools.extend([id, *entry, 1 if len(entry) == 4 else ""][:6] for entry in pool)

    def gems(level):
        return [(GEM, gem_id(level, n), 1, 10) for n in range(1, 6)]

    for level in range(1, 7):
        add(1001000 + level, 1, f"Random Gem {ROMAN[level]}", "gem", level + 1,
            f"A gem of level {level}. You'll see which.", gems(level))
    for n in (1, 2):
        add(1002000 + n, 1, f"Random Rune {ROMAN[n]}", "rune", n + 3, f"A rune of {['purple', 'golden'][n - 1]} quality.",
            [(RUNE, id, 1, 10) for suit in range(1, 10) for id in rune_ids(n + 3, suit)], unfold=1)
    for n, count in enumerate((5, 10, 30, 100), 1):
        add(1003000 + n, 1, f"Random Pearls {ROMAN[n]}", "pearl", n + 2, "Pearls for the training ground.",
            [(ITEM, 30101, count * k // 4, weight) for k, weight in ((4, 60), (6, 30), (12, 10))])
    add(1004001, 1, "Bag of Diamonds", "💎", 5, "A handful of diamonds, or a whole heap.", [
        (MONEY, 2, 50, 50), (MONEY, 2, 100, 35), (MONEY, 2, 300, 13), (MONEY, 2, 1000, 2)
    ])
    add(1005001, 1, "Random Essence", "essence", 5, "The essence of a legend.",
        [(ITEM, 31700 + n, 1, 10) for n in range(1, 7)])
    add(1021001, 1, "Random Treasure", "🏛️", 4, "A wonder of history for your halls.",
        [(ITEM, 35000 + n, 1, 4 if n <= 18 else 3) for n in range(1, 55)])
    add(1022001, 1, "Random Artifact", "🏺", 5, "A thing that the old stories tell of.",
        [(PROPS, artifact_props(n), 1, 6 if n <= 45 else 3 if n <= 75 else 2) for n in range(1, 91)])
    add(1006001, 1, "Supplies", "💰", 3, "Something useful for everybody.", [
        (MONEY, 1, 20000, 40), (MONEY, 33, 500, 40), (MONEY, 11, 30, 20)
    ])
    add(1007001, 1, "Star Toolbox", "🔧", 6, "Tools for the stars of your equipment.",
        [(ITEM, 31200 + n, 6, 10) for n in range(1, 7)])
    add(1008001, 1, "Random Crystals", "crystal", 4, "Crystals for one of the soul halls.",
        [(MONEY, 37 + n, 20, 10) for n in (1, 2, 3)])
    for grade in range(1, 6):
        what = (30300 + grade * 10, "Stones") if grade == 1 else (30400 + grade * 10, "Potions")
        add(1009000 + grade, 1, f"Random {what[1]} {ROMAN[grade]}", "stone" if grade == 1 else "potion", grade + 1, "For one kind of hero.",
            [(ITEM, what[0] + n, 1, 10) for n in (1, 2, 3)])
    for n, quality in enumerate((3, 4, 5), 1):
        add(1010000 + n, 1, f"Random Armour {ROMAN[n]}", "armour", quality, "A piece of armour that somebody left behind.",
            [(EQUIP, suit_id(quality, type, slot), 1, 10) for type in (1, 2, 3) for slot in range(1, 6)])
    add(1011001, 1, "Chest of the Road", "🧭", 4, "Found beside the road.", [
        (MONEY, 1, 10000, 50), (ITEM, 30311, 3, 20), (ITEM, 30312, 3, 20), (ITEM, 30313, 3, 20), (MONEY, 13, 1, 5),
        (MONEY, 60, 20, 10), (ITEM, 33101, 1, 10)
    ])
    coupons = [(id, 32 >> n % 6) for n, id in enumerate(COUPONS)]  # each half as often as the next smaller one
    add(1012001, 1, "Coupon Envelope", "🎟️", 4, "A coupon for the premium shop.",
        [(PROPS, id, 1, weight) for id, weight in coupons])
    for n, (name, count) in enumerate((("Coupon Bundle", 5), ("Coupon Chest", 10)), 2):
        add(1012000 + n, 1, name, "🎟️", 3 + n, f"{count} coupons for the premium shop.",
            [(PROPS, id, count, weight) for id, weight in coupons])
    for n, level in enumerate((2, 3, 4), 1):
        add(
            2002000 + n, 2, f"Gem of Choice {ROMAN[level]}", "gem", level + 2, f"Choose a gem of level {level}.",
            gems(level), unfold=1
        )
    ssr = [hero.id for hero in HEROES if hero.rarity == 3]
    sr = [hero.id for hero in HEROES if hero.rarity == 2]
    add(
        2005002, 2, "Hero of Choice SSR", "🎖️", 6, "Choose one of the great heroes.", [(HERO, id, 1, 10) for id in ssr],
        unfold=1
    )
    add(2010002, 2, "Book of Choice", "📚", 5, "Choose a book of skills.",
        [(PROPS, 60000 + int(row[0]), 1, 10) for row in LEARNED])
    add(2015002, 2, "Essence of Choice", "essence", 5, "Choose the essence of a legend.",
        [(ITEM, 31700 + n, 100, 10) for n in range(1, 7)])
    add(
        3001002, 3, "Hero Seal SR", "🧧", 5, "Sixty seals open the door to a hero.", [(HERO, id, 1, 10) for id in sr],
        cost=60
    )
    # A village that is raised trades fewer of the next kind, so these must be worth more.
    for n, (name, cost, pool) in enumerate(
        (("Seal of Agility", 400, 1), ("Seal of Intelligence", 100, 2), ("Seal of Strength", 50, 3)), 1
    ):
        add(
            3003000 + n, 3, name, "🧧", 6, f"{cost} seals open the door to a great hero.",
            [(HERO, id, 1, 10) for id in ssr if BY_ID[id].type == pool], cost=cost
        )
    sizes = [1, 5, 20, 100]
    supplies = [("Gold", "💰", (MONEY, 1, 10000)), ("Experience", "📘", (MONEY, 33, 500)),
                ("Hero Souls", "soul", (MONEY, 11, 20)), ("Light Stones", "lightstone", (MONEY, 61, 100)),
                ("Wood", "wood", (MONEY, 62, 1000)), ("Ore", "ore", (MONEY, 63, 500)), ("Food", "food", (MONEY, 64, 1000))]
    for kind, (name, picture, (type, money, count)) in enumerate(supplies, 1):
        for n, size in enumerate(sizes, 1):
            add(4002000 + kind * 10 + n, 4, f"{name} {ROMAN[n]}", picture, n + 1, f"{count * size:,} {name.lower()}.",
                [(type, money, count * size, 1)])
    table("resource/tz_boxCsv",
          "id,type,quality,box,boxCost,unfold,icon,name=language.box.name.{id},desc=language.box.desc.{id}", rows)
    texts("box", words)
    pools += [entry for pid, entries in SERVER_POOLS.items() for entry in ([pid, *row] for row in entries)]
    table("tz_randBoxCsv", "pid,type,id,count,weight,preview=1", pools)


# What bosses leave behind: drawn by the server, shown by the boss screens.
SERVER_POOLS = {
    **{100 + n: [(MONEY, 1, 5000 * n, 50), (MONEY, 12, 10 * n, 30), (ITEM, 31801, n, 20), (MONEY, 60, 10 * n, 20)]
       for n in range(1, 11)},  # guild boss
    **{
        200 + n: [(MONEY, 1, 8000 * n, 50), (MONEY, 11, 10 * n, 30), (BOX, 1001000 + min(n, 5), 1, 20)]
        for n in range(1, 11)
    },  # world boss
    # Trial bosses have three suits of runes each, and better ones every ten layers.
    **{
        300 + boss + 10 * better: [(RUNE, id, 1, 10) for suit in range(boss * 3 - 2, boss * 3 + 1)
                                   for id in rune_ids(4 + better, suit)]
        for boss in (1, 2, 3) for better in range(3)
    },
    # The boards of the voyage: captains leave treasures, guardians runes (artifacts on the last boards), and soldiers
    # leave what they carry.
    **{400 + n: [(ITEM, 35000 + k, 1, 10) for k in range(n, 55, 8)]
       for n in range(1, 9)},
    **{420 + n: [(BOX, 1002001 + n // 4, 1, 10)]
       for n in range(1, 7)},
    **{420 + n: [(PROPS, artifact_props(k), 1, 10) for k in range(n, 91, 8)]
       for n in (7, 8)},
    **{440 + n: [(MONEY, 1, 5000 * n, 60), (ITEM, 30101, n, 40)]
       for n in range(1, 9)}
}


def make():
    moneys()
    items()
    props()
    boxes()
