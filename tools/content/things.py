"""The numbers of things, which all tables name: [(EQUIP, suit_id(4, 1, 2), 1), money(GOLD, 5000)] are two awards."""
MONEY, PROPS, ITEM, EQUIP, HERO, EQUIP_FRAG, HERO_FRAG, BOX, GEM, RUNE, FLAG = 1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12
GOLD, DIAMOND, VOUCHER, STAMINA = 1, 2, 3, 4
HERO_SOUL, EQUIP_SOUL, TICKET, GENERAL, HONOUR, MERIT = 11, 12, 13, 14, 16, 18  # the third and fourth recruit heroes
ROLE_EXP, HERO_EXP, JADE, SCORE = 32, 33, 54, 58  # the last two belong to seasons
COUPONS = [51051, 51101, 51151, 51201, 51301, 51501, *range(52001, 52007)]


HERO_TYPES = {1: "agility", 2: "intelligence", 3: "strength"}


def icon(picture):
    """A picture's name, or an emoji that serves as one."""
    return picture if "/" in picture else f"glyph/{picture}"


def money(id, count):
    return (MONEY, id, count)


# Their names stand in the texts of artifacts and treasures.
LOOKS = (200001, 200002, 200003)  # flags that only change how the one in use looks
ARTIFACTS = ("🐏 🛶 🧥 🐴 🪞 👟 🧶 🐂 🪽 🏹 🪮 🌼 🐺 🌾 🪶 👘 🗡️ 🌿 🎲 🦅 👢 🪢 ⚔️ 🐃 🪩 🛢️ 🧭 🚿 🦁 🌱 📐 🔺 📏 🐕 ⚖️ 🪲 🛶 🪷 🐊 🔔 🧵 🐉 🪖 ⚗️ 🎯 "
             "🪭 🚣 ⛓️ 🔪 🐍 ⚔️ 👑 ☁️ 🍃 🎐 ⛵ 🎋 🩴 🥁 ✉️ 🐲 📍 📔 🪽 🍺 🦢 🌰 🪨 🌳 🐺 🌈 📯 🌲 🪑 🏆 🔨 🧳 🦪 🌙 🎄 🗿 🦣 ❄️ 🧪 ☸️ 🥣 🐘 🪔 🧞 🏺").split()
TREASURES = ("🪨 🎭 ⚙️ 🗡️ 💿 👑 🚪 🪽 🏴 🌌 📜 🥋 ♟️ 🗿 ✍️ 🎩 🌞 🎵 🧾 🌕 🥘 🪖 🐎 🦁 🛡️ 🏺 👸 📃 🏛️ 🗿 ☀️ 🐉 📗 🏗️ 🔔 🍷 👫 🦏 🐆 🪶 ⭐ 🛞 🪮 🧶 📌 "
             "💎 🧣 ⏰ 🐸 🧭 🗺️ 🥚 🪙 🖼️").split()


def artifact_props(n):
    known = [5000001, 5000002, 5000003, 5000004, 5032005, 5033001, 5033002, 5033003, 5033004, 5033005]
    return known[n - 1] if n <= 10 else 5034000 + n


def gem_id(level, attribute):
    return level * 100000 + attribute * 10000 if level < 6 else {1: 611002, 2: 622001, 3: 631002, 4: 642004, 5: 652005
                                                                 }[attribute]


def suit_id(quality, hero_type, slot):
    """slot 1 to 5: helmet to boots"""
    return 200000 + quality * 10000 + hero_type * 100 + slot
