"""The 22 buildings of the homeland. Each grows through its looks: from logs and straw on bare earth to stone and gold."""
from home_parts import *
from iso import arc, drawing, drum

LOOKS, TOWER_LOOKS = 5, 10


def wall_of(look):
    return ("log", "timber", "timber", "stone", "marble")[look - 1]


@drawing
def cottage(d, wide, deep, high, wall, roof, trim, door):
    d.put(walls(wide, deep, high, wall, door))
    d.put(gable(wide, deep, wall, roof, trim), z=high)


@drawing
def hall(d, wide, deep, look, roof, door, extra):
    """The main house of a yard: it gets a second floor at its fourth look. extra: "smoke", or a sign for its gable."""
    high, roof = FLOOR * (2 if look >= 4 else 1) + (look == 3) * 8, roof if look > 1 else "straw"
    wall = "barn" if extra == "barn" and look > 1 else wall_of(look)
    d.put(cottage(wide, deep, high, wall, roof, "gold" if look == 5 else "white" if wall == "barn" else roof, door))
    if extra == "smoke":
        d.put(chimney(0.55, 24), wide / 4, -deep / 5, high + deep * 7)
    elif extra not in ("barn", "plain"):
        d.put(signboard(extra), -wide / 2 - 0.2, 0, high + 8)
    if look == 5:
        d.put(pole(32, "red" if roof != "red" else "blue"), -wide / 2, 0, high + deep * 12)


def shed(look, roof):
    return cottage(1.9, 1.7, 30, "plank" if look < 4 else "stone", roof, roof, "door")


def yard(d, look, *things):
    """things: (the first look that has it, drawing, u, v)"""
    for first, thing, u, v in things:
        if look >= first:
            d.stand(thing, u, v)


@drawing
def magic_tower(d, look):
    radius, high = 36 + look * 2, 44 + look * 16
    d.put(round_wall(radius, high, "plank" if look == 1 else "stone" if look < 5 else "marble", "door"))
    d.put(cone(radius + 13, 84, "purple"), z=high)
    d.tint(LIGHT, " ".join(f"M{x},{-high - z} l2,4 l4,2 l-4,2 l-2,4 l-2,-4 l-4,-2 l4,-2Z" for x, z in ((-18, 2), (16, 10), (-3, 36))))
    d.moves("sparks", z=high + 60)


@drawing
def cauldron(d):
    d.ink("#4A4658", d.oval(0, -10, 15, 13), "metal")
    d.ink(LIGHT, d.oval(0, -18, 11, 5))
    d.moves("glow", z=20)


def magic_hut(d, look):
    yard(d, look, (1, magic_tower(look), 0.5, 0.5), (1, cauldron(), -2.4, 0.6), (1, crystal(LIGHT), 0.4, -2.5),
         (2, crystal("#C79BFF"), 1.3, -2.7), (2, bush("purple"), -2.5, -2.2), (3, turret(16, 56, "stone", "purple"), -1.5, 2.4),
         (4, turret(16, 76, "stone", "purple"), 2.5, -1.4), (5, crystal("#8FE8FF"), -0.7, -2.8))


@drawing
def observatory(d, high, roof):
    d.put(round_wall(22, high, "marble", "none"))
    d.put(dome(24, roof), z=high)


def library(d, look):
    yard(d, look, (1, hall(4, 3.4, look, "navy", "door", "book"), 0.4, 0.9), (1, lamp(), -2.8, -0.5), (1, bench(), -0.6, -2.5),
         (2, bush("blue"), -2.7, 2.5), (3, observatory(30 + look * 12, "blue" if look < 5 else "gold"), 2.1, -1.9),
         (4, bush("white"), -2.6, -2.5))


def lumber_mill(d, look):
    yard(d, look, (1, hall(3.6, 3, look, "green", "gate", "smoke"), 0.7, 1.2), (1, logs(2 + look // 3), 1.9, -2),
         (1, saw(), -1, -2.3), (1, pine("#3E9450"), -2.7, 2.7), (2, logs(2), -2.2, -0.7), (3, pine("#2F8448"), 3, -0.5),
         (4, crane(), 3, -3))


def carpenter(d, look):
    yard(d, look, (1, hall(3.4, 3, look, "brown", "door", "hammer"), 0.2, 1.3), (1, bench(), -1.6, -2), (1, barrel(), -2.7, 2.5),
         (1, slab(2, 0.9, 4 + look * 3, "#EBC585"), 1.8, -2.5), (2, awning(2.8, "green"), 0.2, -0.2), (3, crate(), -2.7, 0),
         (4, cart("#EBC585"), -2.4, -2.9), (3, tree(LEAF), 2.9, -0.6))


def warehouse(d, look):
    yard(d, look, (1, hall(4.6, 4, look, "slate", "gate", "plain"), 0.6, 0.9), (1, crates(), -0.6, -2.4), (1, barrel(), -2.7, 2.6),
         (2, barrel(), -2.6, -1.2), (2, barrel(), -2.2, -2), (3, crane(), 3, -2.2), (4, crates(), 1.3, -2.8))


def mine(d, look):
    d.put(rails(), -2.1, 0.7)
    yard(d, look, (1, cave(), 0.8, 0.7), (1, cart("#BCC9DA" if look < 4 else GOLD), -2.5, 0.7), (1, rock("#9C9488"), 0.2, -2.7),
         (2, lamp(), -2.2, -1), (2, crystal("#8FC8F8"), -0.8, -2.6), (3, shed(look, "slate"), 2.1, -2.3),
         (4, crane(), -0.9, -1.8), (5, crystal(GOLD), -2.4, -2.5), (5, pole(56, "red"), -2.6, 2.9))


@drawing
def furnace(d, high):
    drum(d, 31, high, WALLS["brick"], 0, "#FF8A2B", 0.45)
    d.pen(JOINT, 1.2, [arc(d, 31 - 17 * z / high, z) for z in range(12, high - 4, 12)])
    d.ink("#FFB23E", "M-13,15 V0 Q-2,-18 9,2 V16Z", "metal")
    d.moves("glow", z=-4)
    d.moves("smoke", z=high + 6)


def smelter(d, look):
    yard(d, look, (1, hall(3, 2.8, look, "slate", "door", "plain"), 0, 1.6), (1, furnace(48 + look * 14), 1.6, -1.5),
         (1, anvil(), -2, -1.2), (2, cart("#4A4658"), -0.8, -2.7), (3, slab(0.9, 0.5, 8, GOLD), -2.6, -2.5), (4, barrel(), -2.7, 2.6))


def house(d, look):
    yard(d, look, (1, hall(2.9, 2.7, look, ("red", "red", "orange", "blue", "purple")[look - 1], "door", "smoke"), 0.4, 0.4),
         (1, bush("pink"), 1.5, -1.8), (2, fence(2, "u", "white"), -1, -2.1), (3, tree(LEAF), -1.7, 2), (4, lamp(), -2, -1))


@drawing
def pavilion(d, roof):
    drum(d, 26, 4, WALLS["marble"])
    for u, v in ((0.6, 0.6), (0.65, -0.4), (-0.4, 0.65), (-0.6, -0.6)):
        d.put(column(40), u, v, 4)
    d.put(dome(27, roof), z=48)


def garden(d, look):
    yard(d, look, (1, bed(1.6, 1.6, "pink"), -1.3, 1.3), (1, bed(1.6, 1.6, "gold"), 1.3, -1.3), (2, bush("red"), -1.9, -0.6),
         (1, tree("#F7A8C8") if look < 4 else pavilion("pink" if look < 5 else "gold"), 1.2, 1.2), (2, bush("white"), -0.6, -1.9),
         (3, fountain(), -1, -1), (4, tree("#F7A8C8"), -0.6, 2.1), (5, tree("#F7A8C8"), 2.1, -0.6))


def clinic(d, look):
    yard(d, look, (1, hall(3.8, 3.2, look, "teal", "door", "cross"), 0.5, 1.1), (1, bed(2, 1.2, "white"), -1.6, -2.4),
         (2, well(), 0.6, -2.4), (3, tent("white"), 2.3, -2), (4, bush("red"), -2.7, 2.5), (5, lamp(), -2.8, -0.5))


def restaurant(d, look):
    yard(d, look, (1, hall(3.8, 3, look, "orange", "door", "bowl"), 0.6, 1.4), (1, awning(3.4, "red"), 0.6, -0.1),
         (1, table("red"), -2.3, -1), (2, barrel(), -2.5, 2.7), (2, table("green"), 2.4, -2.5), (3, table("blue"), -0.8, -2.6),
         (4, bush("orange"), -2.8, -2.8), (5, lamp(), -2.8, 0.5))


@drawing
def shrine(d, look):
    wide, deep, high = 3 + look * 0.4, 2.6 + look * 0.3, 38 + look * 6
    d.put(slab(wide + 1, deep + 1, 6, WALLS["stone"]))
    d.put(slab(wide + 0.4, deep + 0.4, 6, WALLS["marble"]), z=6)
    d.put(slab(wide - 1.2, deep - 1.2, high, "#CDBB9C"), z=12)
    u, v, count = wide / 2 - 0.2, deep / 2 - 0.2, 2 + (look + 1) // 2
    for n in reversed(range(count + 1)):
        d.put(column(high - 3), -u, -v + 2 * v * n / count, 12)
        if n:
            d.put(column(high - 3), -u + 2 * u * n / count, -v, 12)
    d.put(gable(wide, deep, "marble", "red" if look < 4 else "blue" if look < 5 else "gold", "white"), z=high + 12)


def temple(d, look):
    yard(d, look, (1, shrine(look), 0.4, 0.4), (2, fire(), -2.9, -2.7), (3, pine("#3E9450"), -3, 3), (3, pine("#3E9450"), 3, -3))


def playground(d, look):
    yard(d, look, (1, swing(), -1.7, 2), (1, slide(), 2.3, -0.6), (1, slab(1.8, 1.8, 4, "#F3DFA6"), -2, -2),
         (2, tree(LEAF) if look < 3 else roundabout(24 + look * 4, "red" if look < 5 else "purple"), 1.3, 1.7),
         (2, bush("blue"), 0.2, -2.8), (4, pole(60, "green"), -3, 0), (5, pole(60, "orange"), 3, -3))


@drawing
def windmill(d, high):
    d.put(turret(20, high, "stone", "red"))
    d.moves("sails", -0.6, -0.6, high + 6)


def farm(d, look):
    yard(d, look, (1, hall(3.2, 2.8, look, "orange", "door", "smoke"), 2.3, 2.4), (1, bed(3.6, 3.4, "straw"), -2.2, 2.2),
         (1, bed(3.4, 3.6, "straw" if look < 3 else "orange"), 2.2, -2.2), (1, hay(), -0.5, -0.4), (2, bed(2.8, 2.8, "green"), -2.6, -2.6),
         (3, fence(3.6, "u", "brown"), 2.2, -4.2), (3, fence(3.6, "v", "brown"), -4.2, 2.2), (4, windmill(50 + look * 8), 3.6, -0.2))


@drawing
def silo(d, high):
    drum(d, 20, high, "#C9D2DE")
    d.pen(JOINT, 1.4, [arc(d, 20, z) for z in range(14, high - 4, 14)])
    d.put(dome(21, "red"), z=high)


def barn(d, look):
    yard(d, look, (1, hall(3.8, 3.8, look, "brown", "gate", "barn"), 0.4, 1.1), (1, hay(), -1.2, -2.4), (1, hay(), -2.5, -1.6),
         (2, cart(COLORS["straw"]), 0.4, -2.7), (3, silo(look * 22), 2.4, -2), (4, fence(2, "v", "white"), -3.2, 2.1))


@drawing
def lookout(d, high, roof):
    legs = [d.line((u * 1.4, v * 1.4, 0), (u, v, high + 26)) for u in (-0.5, 0.5) for v in (-0.5, 0.5)]
    d.rod(WOOD, 3.5, legs + [d.line((-0.7, 0.7, 4), (-0.55, -0.55, high * 0.6), (0.7, -0.7, 4))])
    d.put(cube(1.4, 12, WALLS["log"]), z=high - 4)
    d.put(hip(1.3, 1.3, 22, roof), z=high + 30)


def hunters_hut(d, look):
    wall, roof = "log" if look < 4 else "stone", "straw" if look < 2 else "green"
    yard(d, look, (1, cottage(3, 2.8, FLOOR + look // 3 * 12, wall, roof, "gold" if look == 5 else roof, "door"), 0.6, 0.8),
         (1, pine("#2F8448"), -1.4, 3), (1, pine("#3E9450"), 3, 2.6), (1, fire(), -2, -1.6), (1, target(), 0, -2.7),
         (2, rack("#B5713C"), -2.4, 1.2), (3, lookout(24 + look * 10, "green"), 2.4, -2.2), (5, pine("#2F8448"), -2.9, 2.9))


def fishers_hut(d, look):
    d.put(pond(66), -0.8, -0.9)
    d.put(slab(0.9, 2.4, 4, WALLS["plank"]), 0.5, -0.6)
    yard(d, look, (1, hall(2.8, 2.4, look, "blue", "door", "plain"), 1.5, 1.9), (1, boat("white" if look < 4 else "red"), -1.4, -1.4),
         (2, rack("#9CC8E8"), -1.9, 2.7), (3, barrel(), 2.8, -0.6), (3, crate(), 2.7, -1.6), (5, lamp(), 2.7, -2.8))


@drawing
def monument(d, look):
    drum(d, 44, 8, WALLS["stone"])
    if look >= 3:
        d.ink(WATER, d.oval(0, -8, 38, 21), edge=1)
    d.put(cube(1.3, 12 + look * 5, WALLS["marble"]), z=8)
    d.put(goddess("#CFC8BB" if look == 1 else "#FFFBF2" if look < 5 else GOLD, look >= 2), z=20 + look * 5, zoom=0.9 + look / 10)


def goddess_statue(d, look):
    yard(d, look, (1, monument(look), 0, 0), (2, bush("white"), -1.9, -1.9), (4, column(48), -2, 2), (4, column(48), 2, -2))


@drawing
def mast(d, look):
    high = 60 + look * 14
    d.put(walls(2.6, 2.6, high, wall_of(look), "door"))
    d.put(slab(3.6, 3.6, 6, WALLS["plank"]), z=high)
    d.put(fence(3.4, "u", "brown"), 0, -1.7, high + 6)
    d.put(fence(3.4, "v", "brown"), -1.7, 0, high + 6)
    d.put(pole(50, "orange"), -1.5, 1.5, high + 6)
    d.put(airship(("orange", "orange", "red", "blue", "purple")[look - 1]), z=high + 80, zoom=0.95 + look / 20)


@drawing
def landing_ring(d):
    drum(d, 46, 3, WALLS["stone"])
    d.pen(COLORS["orange"], 4, [d.oval(0, -3, 33, 19), d.oval(0, -3, 10, 6)])


def airship_tower(d, look):
    d.put(landing_ring(), -2.1, -2.1)
    yard(d, look, (1, mast(look), 1.3, 1.3), (1, crates(), 1.6, -3.2), (1, barrel(), -2, 1.6), (2, shed(look, "orange"), -2.6, 3.1),
         (3, crane(), 3.7, -1.6), (4, lamp(), -3.9, 0.5), (4, lamp(), 0.3, -3.9))


def relay_station(d, look):
    yard(d, look, (1, hall(3.4, 2.8, look, "red", "gate", "letter"), 0.2, 1.6), (1, wagon(), -0.8, -2.2), (1, hay(), -2.6, 2.7),
         (2, crates(), 1.5, -2.7), (3, lookout(30 + look * 8, "red"), 2.6, -0.8), (4, lamp(), -2.9, -0.4))


@drawing
def keep(d, side, high, door):
    d.put(walls(side, side, high, "dark", door))
    d.put(battlements(side, side, "dark"), z=high)


@drawing
def stronghold(d, look):
    d.put(keep(6, FLOOR, "gate"))
    if look >= 2:
        d.put(keep(3, 20 + look * 16, "none"), 0.3, 0.3, FLOOR)
    d.put(pole(44, "red"), 0.3, 0.3, FLOOR + (look >= 2) * (20 + look * 16))


def war_castle(d, look):
    corner = turret(19, 44 + look * 8, "dark", "red" if look < 5 else "gold")
    yard(d, look, (4, corner, 3.1, 3.1), (1, stronghold(look), 0, 0), (1, corner, -3.1, 3.1), (1, corner, 3.1, -3.1),
         (3, corner, -3.1, -3.1))


def tower_top(look):
    """How high above the ground the crystal hangs."""
    return 176 + look * 15


@drawing
def spire(d, look):
    wall, high = "stone" if look < 5 else "marble", tower_top(look) - 72
    band = COLORS["blue"] if look < 8 else GOLD
    drum(d, 86, 10, WALLS["stone"])
    drum(d, 70, 10, WALLS[wall], 10)
    d.put(round_wall(50, 52, wall, "door"), z=20)
    drum(d, 55, 8, band, 68, WALLS[wall])
    d.put(round_wall(34, high - 76, wall, "none"), z=76)
    if look >= 3:
        for x in (-27, 15):
            d.ink(COLORS["blue"], f"M{x},{24 - high} l12,{3 if x < 0 else -3} v{24 + look * 3} l-6,-6 l-6,6Z", "", 1.2)
    drum(d, 34, 14, band, high, WALLS[wall], 1.35)
    color = GOLD if look >= 2 else WOOD
    if look >= 6:
        for side in (-1, 1):
            feathers = [f"P{side * 34},{-high - 20} {d.xy(side * x, -high - z)} 22" for x, z in ((84, 34), (82, 66), (62, 92))]
            d.ink(COLORS["white"] if look < 9 else GOLD, " ".join(feathers[:look - 5]), "metal")
    d.rod(color, 6, [f"M{side * 28},{-high - 14} Q{side * 46},{-high - 48} {side * 26},{-high - 78}" for side in (-1, 1)])
    d.put(crystal("#8E9BC0"), z=tower_top(look) - 38, zoom=2.2)
    if look == TOWER_LOOKS:
        d.rod(GOLD, 4, [d.oval(0, -tower_top(look) - 52, 26, 8)])


def main_tower(d, look):
    side = turret(17, 30 + look * 7, "stone" if look < 5 else "marble", "blue" if look < 9 else "gold")
    yard(d, look, (1, spire(look), 0, 0), (1, bush("gold"), -3.7, -2), (1, bush("gold"), -2, -3.7), (2, lamp(), -3.9, -0.6),
         (2, lamp(), -0.6, -3.9), (4, side, -3.2, 3.2), (4, side, 3.2, -3.2), (7, pole(80, "blue"), -3.9, 1),
         (7, pole(80, "blue"), 1, -3.9))


# By type: the function that draws it, the side of its ground, and that ground before it is paved.
BUILDINGS = dict(enumerate((
    (main_tower, 9, "paved"), (magic_hut, 7, "grass"), (library, 7, "grass"), (lumber_mill, 7, "earth"), (carpenter, 7, "earth"),
    (warehouse, 7, "earth"), (mine, 7, "rock"), (smelter, 7, "rock"), (house, 5, "earth"), (garden, 5, "grass"),
    (clinic, 7, "grass"), (restaurant, 7, "earth"), (temple, 7, "grass"), (playground, 7, "grass"), (farm, 9, "earth"),
    (barn, 7, "earth"), (hunters_hut, 7, "grass"), (fishers_hut, 7, "grass"), (goddess_statue, 5, "grass"),
    (airship_tower, 9, "earth"), (relay_station, 7, "earth"), (war_castle, 9, "rock")), 1))
NEVER_PAVED = (mine, garden, farm, hunters_hut, fishers_hut)


@drawing
def building(d, type, look):
    draw, length, ground = BUILDINGS[type]
    d.put(plot(length, "paved" if look >= 4 and draw not in NEVER_PAVED else ground))
    draw(d, look)
