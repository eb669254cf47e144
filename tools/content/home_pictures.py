"""The homeland's drawn pictures, and the skeletons that move the smoke, flags and lights on its buildings."""
import json
import random

import iso
from home_buildings import *
from writer import write

FOOT = 10  # from a building's lowest corner down to the edge of its picture: Foot in build_picture.cpp
LARGEST = 2.6  # zoom: beyond it the outlines get clumsy
FLAGS = ("red", "blue", "green", "orange")
# Moving things: the picture, how many there are of it, and its keys in a loop of three seconds.
LIFE = {
    "smoke": (dict(picture="effect/smoke", width=34), 3,
              dict(move=[[0, 0, 0], [3, 16, 58, "linear"]], scale=[[0, 0.3], [3, 1.3]], fade=[[0, 0], [0.4, 0.85], [3, 0]])),
    "glow": (dict(picture="effect/glow", width=64, colors=["FFD45A"]), 1, dict(fade=[[0, 0.35], [1.5, 0.75], [3, 0.35]])),
    "sparks": (dict(picture="effect/spark", width=24, colors=["FFF0A0"]), 3,
               dict(move=[[0, -34, -30], [1.5, 34, 6], [3, -10, 44]], scale=[[0, 0], [1.5, 1], [3, 0]])),
    "spray": (dict(picture="effect/glow", width=22, colors=["E4F8FF"]), 4,
              dict(move=[[0, 0, 0], [1.5, 0, 14, "out"], [3, 0, -4, "in"]], scale=[[0, 0.4], [3, 1.6]], fade=[[2, 1], [3, 0]])),
    "sails": (dict(picture="city/sails", width=110), 1, dict(rotate=[[0, 0], [3, 90, "linear"]])),
    **{"flag_" + color: (dict(picture="city/pennant_" + color, width=28, height=17, x=14), 1,
                         dict(scale=[[n * 0.75, 1 - n % 2 * 0.25, 1 + n % 2 * 0.1] for n in range(5)])) for color in FLAGS}}
HIDDEN = dict(fade=[[0, 0]])


def standing(name, d, below):
    """A picture just large enough for the drawing, with its origin in the middle and `below` above the lower edge."""
    left, top, right, _ = d.box()
    half, high = round(max(-left, right)) + 6, round(below - top) + 6
    return [f"{name}  {2 * half}x{high}", f"    part name={d.name} at={half},{below:g}"]


def fitted(d, x, y, wide, high):
    """A layer that fits the whole drawing into a box around x, y."""
    left, top, right, bottom = d.box()
    zoom = min(wide / (right - left + 6), high / (bottom - top + 12), LARGEST)
    return f"    part name={d.name} zoom={zoom:.2f} at={x - (left + right) / 2 * zoom:.0f},{y + (top + bottom) / 2 * zoom:.0f}"


def looks_of(type):
    return range(1, (TOWER_LOOKS if type == 1 else LOOKS) + 1)


def building_pictures(type):
    lines = []
    for look in looks_of(type):
        d = building(type, look)
        lines += standing(f"image/tz_homeland/build/build_{type}_{look}.png", d, BUILDINGS[type][1] * iso.UP + FOOT)
        levels = f"{look:02}" if look != LOOKS or type == 1 else "(05|06|07|08|09|10)"
        lines += [f"image/tz_icon/home/{type:02}_{levels}.png  128x128", fitted(d, 64, 64, 128, 128)]
    return lines


def skeleton(type):
    """One animation per look; it shows what moves on that look's picture."""
    middle = BUILDINGS[type][1] * iso.UP
    lives = {look: [(kind, round(x), round(middle - y)) for kind, x, y in building(type, look).life] for look in looks_of(type)}
    names = {life: f"{life[0]}{n}" for n, life in enumerate(dict.fromkeys(sum(lives.values(), [])))}
    bones, slots = [dict(name="root")], []
    for (kind, x, y), name in names.items():
        slot, copies, _ = LIFE[kind]
        bones.append(dict(name=name, x=x, y=y, **(dict(copies=copies, later=3 / copies) if copies > 1 else {})))
        slots.append(dict(name=name, bone=name, **slot))
    animations = {str(look): dict(duration=3, bones={name: LIFE[life[0]][2] if life in shown else HIDDEN
                                                     for life, name in names.items()}) for look, shown in lives.items()}
    if type == 1:
        add_light(bones, slots, animations, middle)
    parts = [f'"{key}": [\n' + ",\n".join(map(json.dumps, rows)) + "]" for key, rows in (("bones", bones), ("slots", slots))]
    parts.append('"animations": {\n' + ",\n".join(f'"{name}": {json.dumps(keys)}' for name, keys in animations.items()) + "}")
    write(f"assets/homeland/build/{type}.json", "{\n" + ",\n".join(parts) + "\n}\n")


def add_light(bones, slots, animations, middle):
    """The main tower's crystal: off, on, and lighting up."""
    bones += [dict(name="light"), *(dict(name=name, parent="light") for name in ("rays", "halo", "wave"))]
    slots += [dict(name="rays", bone="rays", picture="effect/rays", width=330, colors=["FFF0A0"]),
              dict(name="halo", bone="halo", picture="effect/glow", width=230, colors=["FFD45A"]),
              dict(name="crystal", bone="light", picture="homeland/crystal"),
              dict(name="wave", bone="wave", picture="effect/ring", width=200, colors=["FFF6C9"])]
    for look in looks_of(1):
        rest, up = animations[str(look)]["bones"], [[0, 0, middle + tower_top(look)]]
        on = dict(light=dict(move=up), wave=HIDDEN, rays=dict(rotate=[[0, 0], [3, 30, "linear"]]),
                  halo=dict(scale=[[0, 0.85], [1.5, 1.15], [3, 0.85]]))
        lighting = dict(light=dict(move=up, fade=[[0, 0], [0.3, 1]]), halo=dict(scale=[[0, 0], [0.4, 3, "out"], [1.5, 0.85]]),
                        rays=dict(scale=[[0, 0], [0.5, 2.6, "out"], [1.5, 1]], rotate=[[0, -60], [1.5, 0, "out"]]),
                        wave=dict(scale=[[0.2, 0], [1.5, 7, 4, "out"]], fade=[[0.2, 1], [1.5, 0]]))
        animations[str(look)] = animations[f"{look}_on"] = dict(duration=3, bones=rest | on)
        animations[f"{look}_off"] = dict(duration=3, bones=rest | dict(light=HIDDEN))
        animations[f"{look}_on_in"] = dict(duration=1.5, bones=rest | lighting)


@drawing
def small_tower(d):
    d.put(slab(2.6, 2.6, 7, WALLS["stone"]))
    d.put(round_wall(17, 62, "stone", "none"), z=7)
    drum(d, 17, 9, COLORS["blue"], 66, WALLS["stone"], 1.35)
    d.put(crystal("#8E9BC0"), z=78)


@drawing
def square_of_light(d):
    """The reserved ground around the main tower: a lawn, a paved ring, and a way to each of the small towers."""
    block(d, 24.4, 24.4, 4, "#B9AE98", -4, "#D9CFB8")
    d.ink("#93D15E", square(d, 23, 23), edge=0.8)
    for wide, deep in ((24.4, 3.6), (3.6, 24.4)):
        d.ink(GROUNDS["paved"], square(d, wide, deep), edge=0.8)
    ways = [d.line((n, -1.8), (n, 1.8)) + " " + d.line((-1.8, n), (1.8, n)) for n in steps(-12.2, 12.2, 20)]
    d.pen("#8A755838", 1.2, ways + [d.line((-12.2, n), (12.2, n)) + " " + d.line((n, -12.2), (n, 12.2)) for n in (-0.6, 0.6)])
    for radius, color in ((244, "#CFC3A8"), (232, "#EFE6D2")):
        d.ink(color, d.oval(0, 0, radius, radius * 0.575), edge=0.8)
    d.pen("#8A755838", 1.4, [d.oval(0, 0, radius, radius * 0.575) for radius in (170, 212)])
    d.pen("#F2C35B", 5, [d.oval(0, 0, 192, 110)])
    for u, v, bloom in ((1, 1, "red"), (1, -1, "pink"), (-1, 1, "gold"), (-1, -1, "blue")):
        d.stand(bed(2.6, 2.6, bloom), 9 * u, 9 * v)
        for n in (3.4, 5, 6.6):
            d.stand(bush(bloom), 10.6 * u, n * v)
            d.stand(bush(bloom), n * u, 10.6 * v)


@drawing
def grove(d, seed):
    chance = random.Random(seed)
    kinds = [pine("#2F8448"), pine("#3E9450"), tree(LEAF), tree("#7CC242"), tree("#E8A23A")][:2 + seed]
    for u in (-2, 0, 2):
        for v in (-2, 0, 2):
            d.stand(chance.choice(kinds), u + chance.uniform(-0.6, 0.6), v + chance.uniform(-0.6, 0.6), chance.choice((1.3, 1.5, 1.7)))


@drawing
def peak(d):
    d.ink("#9A9CB0", f"M{d.xy(-110, 0)} L-62,-70 L-46,-62 L{d.xy(0, -150)} L40,-88 L56,-96 L{d.xy(110, 0)} Q0,36 -110,0Z", "")
    d.tint("#FFFFFF40", "M0,-148 L40,-87 L56,-95 L108,0 L40,14 L14,-50Z")
    d.tint("#FAFCFF", "M0,-149 L31,-101 L14,-108 L4,-90 L-8,-108 L-28,-96Z")


@drawing
def hamlet(d, roof):
    yard(d, 1, (1, cottage(2.9, 2.7, FLOOR, "timber", roof, roof, "door"), 1.6, 1.6), (1, shed(1, roof), -1.6, 2),
         (1, shed(4, "straw"), 2, -1.6), (1, well(), -1.2, -1.2))


def scenery():
    lines = standing("image/tz_homeland/build/build_0_1.png", small_tower(), 3 * iso.UP)
    lines += ["image/tz_homeland/build/center_bg.png  1000x600", f"    part name={square_of_light().name}",
              "homeland/crystal  48x90", f"    part name={crystal('#FFEE9A').name} zoom=2.2 at=24,7"]
    for seed in range(4):
        lines += standing(f"homeland/grove_{seed}", grove(seed), 80)
    for name, d, below in (("peak", peak(), 24), ("hamlet", hamlet("red"), 64), ("airship", airship("orange"), 56)):
        lines += standing("homeland/" + name, d, below)
    return lines


# The banners of places in the wild: land and light, a drawing, and who or what is found there.
WILD_PLACES = {
    2: ("field_day", (bush("red"), "🫐"), (logs(2), "🍄"), (fire(), "🎒"), (rock("#B9AE9C"), "🦊"), (well(), "🐸"),
        (tree("#7CC242"), "🍎"), (cart("#EBC585"), "🛞"), (pond(40), "🦫"), (rock("#A9A8B4"), "🎶"), (tree("#E8A23A"), "🍯")),
    3: ("field_autumn", (building(15, 1), "🐓"), (pond(40), "🪙"), (keep(2, 60, "door"), "🦉"), (shed(1, "straw"), "🐑"),
        (bed(2, 2, "pink"), "🦋"), (fence(4, "u", "brown"), "🪢"), (wagon(), "🐪"), (cave(), "🕯️"), (pond(66), "🧂"), (grove(0), "🐿️")),
    4: ("mountain_dusk", (boat("white"), "🐚"), (building(7, 1), "⛏️"), (turret(20, 70, "stone", "red"), "🌾"), (grove(1), "🌙"),
        (bench(), "🍖"), (boat("slate"), "⚓"), (fountain(), "🐟"), (grove(3), "🦌"), (tent("slate"), "🛡️"), (table("red"), "🏺")),
    5: ("mountain_night", (cave(), "💎"), (peak(), "🦅"), (rock("#9C9488"), "💤"), (pond(40), "🪷"), (peak(), "⚒️"), (shrine(2), "🔔"),
        (boat("white"), "🐋"), (bed(2, 2, "red"), "🌶️"), (hall(3, 2.8, 4, "slate", "door", "plain"), "👻"), (crystal(LIGHT), "☄️")),
    6: ("mountain_magic", (pond(66), "🐉"), (airship("purple"), "🏝️"), (building(3, 5), "🍃"), (boat("blue"), "🧊"), (furnace(90), "⚡"),
        (building(10, 5), "🔮"), (shrine(5), "🧜"), (peak(), "📯"), (fire(), "🥚"), (cart(GOLD), "🌈"))}
# Behind a village's houses: its land, its roofs, and the building that it is known for.
VILLAGES = (("field_day", "blue", building(18, 3)), ("mountain_day", "slate", building(7, 3)), ("field_autumn", "orange", building(10, 4)),
            ("sea_dusk", "teal", building(18, 5)), ("mountain_fire", "red", building(8, 4)), ("sky_day", "purple", building(20, 4)))


def banner(name, land, *layers):
    return [f"{name}  560x220", "    box radius=18 fill=#FFF", f"    picture name=backdrop/{land} in=0,-300,0,-220 inside",
            "    oval at=280,40 size=460,70 radial=#000@35,#000@20,#000@0", *layers, "    box radius=18 line=4,paper.edge"]


def banners():
    lines = banner("homeland/camp", "field_dusk", fitted(lookout(50, "slate"), 110, 116, 130, 180),
                   fitted(tent("slate"), 440, 96, 170, 130), fitted(fire(), 350, 44, 60, 60),
                   "    part name=who/2/whole at=250,22 zoom=0.67")
    for quality, (land, *places) in WILD_PLACES.items():
        for n, (d, found) in enumerate(places, 1):
            lines += banner(f"image/tz_icon/homewild/{quality * 1000 + n}.jpg", land, fitted(d, 230, 106, 250, 176),
                            f"    glyph text={found} at=410,76 size=92 line=3,#2B2018")
    for n, (land, roof, trade) in enumerate(VILLAGES, 1):
        lines += banner(f"image/tz_homeland/wild/wild_village{n}.jpg", land, fitted(hamlet(roof), 160, 104, 240, 180),
                        fitted(trade, 400, 108, 240, 196))
    return lines


def make():
    lines = []
    for type in BUILDINGS:
        lines += building_pictures(type)
        skeleton(type)
    lines += scenery() + banners()
    write("assets/picture/homeland_drawn.txt", "\n".join(lines + iso.recipes()) + "\n")
