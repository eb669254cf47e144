"""The events' banners: a place in the colour of the kind, a hero, the thing that it is about and a small extra."""
from writer import write

# by EOperateType
KINDS = {
    1: ("city_day", "#C8501E", 1001, "glyph/💰", "icon/diamond"),
    2: ("hall_day", "#B02A6E", 1003, "glyph/💳", "icon/gold"),
    3: ("sea_dusk", "#C8641E", 1010, "event/hoard", "glyph/☀️"),
    4: ("hall_dusk", "#7A2AB0", 1011, "relic/gem/pink", "icon/diamond"),
    5: ("city_dusk", "#B0281E", 1013, "event/hoard", "relic/crown/gold"),
    6: ("city_day", "#B0281E", 1012, "activity/gift", "icon/gold"),
    7: ("field_dusk", "#1E6EB0", 1101, "glyph/🛍️", "icon/diamond"),
    8: ("sky_day", "#2A46B0", 1102, "goods/dust/dye.sky", "icon/diamond"),
    9: ("altar_magic", "#5A1EA0", 2201, "goods/hourglass/dye.gold/dye.violet", "icon/ticket"),
    10: ("tavern_day", "#1E7A5A", 1106, "relic/carpet/red", "icon/time"),
    11: ("hall_night", "#8A6A10", 2301, "icon/vip", "icon/star"),
    12: ("field_day", "#2A8A3A", 1107, "relic/gate/blue", "icon/key"),
    13: ("arena_day", "#C8781E", 1111, "chest/gold", "icon/task"),
    14: ("tavern_day", "#8A3A1E", 1112, "relic/jug/amber", "icon/ticket"),
    15: ("altar_night", "#3A2AA0", 1113, "relic/horn/gold", "icon/star"),
    16: ("forest_day", "#2A7A2A", 1201, "relic/map/sand", "activity/double"),
    17: ("mountain_fire", "#8A1E1E", 1203, "relic/helmet/iron", "activity/double"),
    18: ("arena_dusk", "#1E5A8A", 1204, "relic/swords/steel", "activity/double"),
    19: ("arena_fire", "#7A1010", 1210, "relic/dagger/steel", "glyph/🩸"),
    20: ("city_night", "#B0401E", 1211, "glyph/🏮", "glyph/🍡"),
    21: ("sky_dusk", "#B06A1E", 1212, "glyph/🎫", "icon/gold"),
    22: ("field_day", "#1E8A8A", 1213, "relic/scroll/ivory", "glyph/🍀"),
    23: ("mountain_day", "#3A5AB0", 1301, "relic/book/navy", "icon/star"),
    24: ("dungeon_night", "#2A3A6A", 1302, "chest/magic", "icon/key"),
    25: ("city_fire", "#C01E2A", 1304, "activity/envelope", "glyph/🎆"),
    26: ("sky_night", "#4A1E8A", 1401, "event/super_card", "icon/vip"),
    27: ("sky_magic", "#C03A8A", 1402, "glyph/🕹️", "glyph/🧸"),
    28: ("forest_snow", "#B02A3A", 1501, "relic/drum/red", "glyph/🎉"),
    30: ("sea_night", "#1E2A7A", 1601, "glyph/🏮", "icon/star"),
    31: ("sea_day", "#1E7AA0", 1602, "glyph/⚖️", "goods/pearl"),
    33: ("field_desert", "#A06A1E", 1603, "glyph/🧩", "glyph/🏰"),
    34: ("forest_day", "#3A8A2A", 1604, "activity/gift", "glyph/🌱"),
    35: ("sky_night", "#2A3A9A", 1701, "glyph/🌙", "icon/diamond"),
    36: ("city_day", "#1E6EB0", 1702, "glyph/🗓️", "icon/check"),
    37: ("city_night", "#7A2A9A", 1801, "activity/cat", "icon/diamond"),
    38: ("tavern_day", "#1E6E7A", 1802, "activity/dish/1", "relic/jug/amber"),
    40: ("mountain_day", "#1E8A6A", 1803, "activity/gift", "icon/ticket"),
    41: ("mountain_dusk", "#3A4A9A", 1804, "chest/magic", "relic/crown/gold"),
    42: ("dungeon_fire", "#5A3A1E", 1805, "glyph/⛏️", "goods/ore"),
    45: ("hall_dusk", "#2A5A7A", 1901, "activity/safe", "icon/diamond"),
    46: ("sky_day", "#8A3AC0", 1902, "activity/gift", "glyph/♾️"),
    47: ("altar_dusk", "#A01E6A", 1903, "glyph/🎡", "icon/star"),
}
# The rotating offers above the hub's tabs.
OFFERS = {
    1: ("forest_day", "#2A8A3A", 1604, "activity/gift", "glyph/🌱"),
    2: ("sky_night", "#3A2A9A", 1701, "event/super_card", "icon/diamond"),
    3: ("mountain_dusk", "#B0501E", 1001, "event/hoard", "icon/diamond"),
    4: ("arena_fire", "#8A1E1E", 2001, "relic/crown/gold", "task/medal"),
}
# The holidays, by their number.
FESTIVALS = {
    1: ("field_day", "#A0501E", 2301, "glyph/🐎", "relic/crown/gold"),
    2: ("sea_day", "#1E6EB0", 1304, "glyph/⛵", "glyph/⚓"),
    3: ("tavern_day", "#B0281E", 1013, "glyph/🍲", "glyph/🍞"),
    4: ("field_dusk", "#A06A1E", 1501, "glyph/🌾", "glyph/🍎"),
    5: ("forest_snow", "#B02A3A", 1601, "glyph/❄️", "glyph/🔔"),
    6: ("mountain_snow", "#1E7AA0", 1803, "glyph/🧊", "glyph/❄️"),
    7: ("city_night", "#2A3A9A", 1701, "glyph/🎆", "glyph/🌟"),
    8: ("forest_day", "#2A8A6A", 1113, "glyph/🌸", "glyph/🍡"),
    9: ("city_day", "#C8501E", 1001, "glyph/🎪", "glyph/🎉"),
    10: ("sky_day", "#2A66B0", 1102, "glyph/🎈", "glyph/🧸"),
    11: ("field_dusk", "#C8641E", 1010, "glyph/☀️", "glyph/🏵️"),
    12: ("forest_night", "#5A2A8A", 1402, "glyph/🔥", "glyph/🏮"),
}
REBATE = ("hall_day", "#B0285A", 2101, "activity/gift", "icon/heart")


def banner(name, height, place, colour, hero, thing, small):
    middle, size = height // 2, min(176, round(height * 0.72))
    return f"""
{name}  680x{height}
    picture name=backdrop/{place} in=0,{height // 2 - 480},0,{height // 2 - 420}
    box across={colour}-25,{colour}@85,{colour}@15
    rays at=500,{middle} size=520 points=14 radial=#FFF@55,#FFF@0
    part name=who/{hero}/bust at={589 - height // 20},{height * 0.62:.0f} zoom={height / 205:.2f} mirror
    picture name={thing} at={462 - (height - 170) // 6},{middle} size={size}
    picture name={small} at={508 - (height - 170) // 6},{height // 4} size={size * 2 // 5}
    box line=6,wood.deep
    box in=2 line=3,wood.edge
"""


def make():
    banners = [banner(f"image/tz_operate/banner/operate_banner{n}.jpg", 170, *look) for n, look in KINDS.items()]
    banners += [banner(f"image/tz_operate/operate_banner{n}.png", 300, *look) for n, look in OFFERS.items()]
    banners += [banner(f"event/festival/{n}", 170, *look) for n, look in FESTIVALS.items()]
    write("assets/picture/event_banners.txt", "".join(banners) + banner("event/rebate", 170, *REBATE))
