"""The parts of the homeland's buildings: walls, roofs, towers, and things that stand about in a yard."""
import math
import random

from iso import arc, at, between, block, darker, drawing, drum, on_left, on_right, square, steps

COLORS = dict(red="#E0523F", blue="#4A97DD", green="#62B543", purple="#9560DC", orange="#F29A33", teal="#2FB3A6",
              pink="#F58AB0", slate="#71809A", brown="#A9683A", straw="#EBC765", gold="#FFC53A", white="#FBF6EA",
              navy="#3D5CB0")
WALLS = dict(log="#C48A4E", plank="#D9A865", timber="#FCEFD2", stone="#DDD6C8", marble="#FFFBF2", brick="#CF7656",
             barn="#D24B3C", dark="#A9A8B4")
GROUNDS = dict(earth="#D8B67A", grass="#9BD566", paved="#E3D9C3", rock="#B9AE9C")
WOOD, BEAM, GOLD, LIGHT, WATER, LEAF, JOINT = "#B67A42", "#7A4A26", "#FFC53A", "#FFE488", "#5CC3EC", "#58B040", "#4A2A1848"
FLOOR = 40  # height of a floor


@drawing
def plot(d, length, ground):
    block(d, length - 0.2, length - 0.2, 5, darker(GROUNDS[ground], 22), -5, GROUNDS[ground])
    half, chance = length / 2 - 0.1, random.Random(length)
    if ground == "paved":
        cuts = steps(-half, half, length)
        d.pen("#8A755840", 1.2, [d.line((n, -half), (n, half)) + " " + d.line((-half, n), (half, n)) for n in cuts])
        return
    spots = [at(*(chance.uniform(0.5 - half, half - 0.5) for _ in "uv")) for _ in range(3 * length)]
    d.tint(darker(GROUNDS[ground], 14), " ".join(d.oval(x, y, 4, 2) for x, y in spots))


@drawing
def shadow(d, wide, deep):
    d.tint("#2A201838", square(d, wide + 0.7, deep + 0.7))


def opening(d, face, along, z, wide, high, color):
    """A door or window with an arched top."""
    a, b = along - wide / 2, along + wide / 2
    head = d.xy(*at(*face(along, z + high * 1.25)))
    d.ink(color, d.line(face(b, z + high * 0.75), face(b, z), face(a, z), face(a, z + high * 0.75)) +
          f" Q{head} {d.xy(*at(*face(b, z + high * 0.75)))}Z", edge=1.4)


def pattern(d, face, half, high, wall):
    if wall == "timber":
        posts = [-half + 0.1, *steps(-half, half, max(1, round(half * 2 / 1.4))), half - 0.1]
        levels = [2, *range(FLOOR, high - 10, FLOOR), high - 2]
        d.pen(BEAM, 3, [d.line(face(n, 2), face(n, high - 2)) for n in posts] +
              [d.line(face(0.1 - half, z), face(half - 0.1, z)) for z in levels])
    elif wall in ("plank", "barn"):
        d.pen(JOINT, 1.2, [d.line(face(n, 1), face(n, high - 1)) for n in steps(-half, half, round(half * 4))])
    elif wall != "marble":
        rows = range(10, high - 3, 10 if wall != "log" else 8)
        lines = [d.line(face(-half, z), face(half, z)) for z in rows]
        if wall != "log":
            lines += [d.line(face(n, z), face(n, z - 10)) for z in rows
                      for n in steps(-half, half, round(half * 4))[z // 10 % 2::2]]
        d.pen(JOINT, 1.1, lines)


@drawing
def walls(d, wide, deep, high, wall, door):
    """door: "door", a wide "gate", or "none"."""
    d.put(shadow(wide, deep))
    block(d, wide, deep, high, WALLS[wall])
    for face, half in ((on_left(-wide / 2), deep / 2), (on_right(-deep / 2), wide / 2)):
        pattern(d, face, half, high, wall)
        entered = door != "none" and face(0, 0)[1] == 0
        count = max(1, round(half * 2 / 1.4))
        for z in range(13, high - 14, FLOOR):
            for n in range(count):
                along = -half + half * 2 * (n + 0.5) / count
                if not (entered and z < FLOOR and abs(along) < (1.3 if door == "gate" else 0.9)):
                    opening(d, face, along, z, 0.55, 17, LIGHT)
        if entered:
            opening(d, face, 0, 0, 1.8 if door == "gate" else 0.9, 33 if door == "gate" else 29, "#6E4120")
            d.pen("#2A170B90", 1.3, [d.line(face(0, 1), face(0, 28))])


def tiles(d, color, ridge, eaves):
    """Covers the roof between two edges; each edge is a pair of places."""
    if color == COLORS["straw"]:
        parts = steps(0, 1, 9)
        d.pen("#9A6A1E70", 1.3, [d.line(between(between(*ridge, n), between(*eaves, n), 0.15 + i % 2 * 0.3),
                                        between(*eaves, n)) for i, n in enumerate(parts)])
        return
    rows = [[between(a, b, n / 4) for a, b in zip(ridge, eaves)] for n in range(5)]
    lines = [d.line(*row) for row in rows[1:4]]
    for i in range(4):
        lines += [d.line(between(*rows[i], n), between(*rows[i + 1], n)) for n in steps(0, 1, 10)[i % 2::2]]
    d.pen(darker(color, 32), 1.2, lines)


@drawing
def gable(d, wide, deep, wall, roof, trim):
    """A roof whose ridge runs along u."""
    u, v, rise, color = wide / 2 + 0.3, deep / 2 + 0.4, deep * 12, COLORS[roof]
    d.face(darker(color, 30), (-u, 0, rise), (u, 0, rise), (u, v, -5), (-u, v, -5))
    d.face(darker(WALLS[wall], 20), (-wide / 2, -deep / 2, 0), (-wide / 2, deep / 2, 0), (-wide / 2, 0, rise - 2))
    if deep > 2.2:
        opening(d, on_left(-wide / 2), 0, 5, 0.5, 13, LIGHT)
    d.face(color, (-u, 0, rise), (u, 0, rise), (u, -v, -5), (-u, -v, -5), how="")
    tiles(d, color, ((-u, 0, rise), (u, 0, rise)), ((-u, -v, -5), (u, -v, -5)))
    edges = [d.line((-u, v, -5), (-u, 0, rise), (-u, -v, -5)), d.line((-u, 0, rise), (u, 0, rise))]
    d.rod(COLORS[trim] if trim != roof else darker(color, -25), 3.5, edges)


@drawing
def hip(d, wide, deep, rise, roof):
    u, v, color = wide / 2 + 0.35, deep / 2 + 0.35, COLORS[roof]
    near, far = (min(0, v - u), 0, rise), (max(0, u - v), 0, rise)
    d.face(darker(color, 22), (-u, v, -3), (-u, -v, -3), near, how="")
    tiles(d, darker(color, 22), (near, near), ((-u, v, -3), (-u, -v, -3)))
    d.face(color, (-u, -v, -3), (u, -v, -3), far, near, how="")
    tiles(d, color, (near, far), ((-u, -v, -3), (u, -v, -3)))


@drawing
def cone(d, radius, rise, roof):
    color = COLORS[roof]
    d.ink(color, arc(d, radius, 0) + f" Q{d.xy(radius * 0.3, -rise * 0.4)} {d.xy(0, -rise)} "
          f"Q{d.xy(-radius * 0.3, -rise * 0.4)} {d.xy(-radius, 0)}Z", "")
    d.pen(darker(color, 30), 1.3, [arc(d, radius * wide, rise * up) for wide, up in ((0.7, 0.2), (0.44, 0.42), (0.22, 0.66))])
    d.ink(GOLD, d.oval(0, -rise, 3.5, 3.5), "metal")


@drawing
def dome(d, radius, roof):
    top = -radius * 1.2
    d.ink(COLORS[roof], arc(d, radius, 0) + f" C{d.xy(radius, top * 1.3)} {d.xy(-radius, top * 1.3)} {d.xy(-radius, 0)}Z",
          "metal")
    d.pen(JOINT, 1.3, [f"M{d.xy(0, top * 0.95)} Q{d.xy(x * 1.1, top * 0.7)} {d.xy(x, radius * 0.48)}"
                       for x in (-radius / 2, radius / 2)])
    d.ink(GOLD, d.oval(0, top, 4, 6), "metal")


@drawing
def round_wall(d, radius, high, wall, door):
    drum(d, radius, high, WALLS[wall])
    d.pen(JOINT, 1.1, [arc(d, radius, z) for z in range(11, high - 4, 11)])
    for z in range(FLOOR + 8 if door == "door" else 12, high - 20, FLOOR):
        opening(d, lambda along, up: (along / 2, -along / 2, up - radius * 0.57), 0.1, z, 0.55, 17, LIGHT)
    if door == "door":
        opening(d, lambda along, up: (along / 2, -along / 2, up - radius * 0.55), -0.3, 0, 1, 30, "#6E4120")
        opening(d, lambda along, up: (along / 2, -along / 2, up - radius * 0.45), radius / 34, 14, 0.45, 15, LIGHT)


@drawing
def turret(d, radius, high, wall, roof):
    d.put(round_wall(radius, high, wall, "none"))
    d.put(cone(radius + 6, radius * 2 + 14, roof), z=high)


@drawing
def battlements(d, wide, deep, wall):
    u, v = wide / 2 - 0.25, deep / 2 - 0.25
    along, across = [-u, *steps(-u, u, round(wide)), u], steps(-v, v, round(deep))
    for place in [(n, side) for n in along for side in (-v, v)] + [(side, n) for n in across for side in (-u, u)]:
        d.stand(cube(0.5, 9, WALLS[wall]), *place)


@drawing
def cube(d, side, high, color):
    block(d, side, side, high, color)


@drawing
def slab(d, wide, deep, high, color):
    block(d, wide, deep, high, color)


@drawing
def chimney(d, side, high):
    block(d, side, side, high, WALLS["brick"])
    block(d, side + 0.2, side + 0.2, 4, WALLS["stone"], high, "#3A2A24")
    d.moves("smoke", z=high + 8)


@drawing
def pole(d, high, color):
    d.rod(WOOD, 2, [d.line((0, 0, 0), (0, 0, high))])
    d.ink(GOLD, d.oval(0, -high, 2.5, 2.5))
    d.moves("flag_" + color, z=high - 10)


@drawing
def column(d, high):
    drum(d, 5, high, WALLS["marble"])
    block(d, 0.55, 0.55, 3, WALLS["marble"], high)


@drawing
def awning(d, wide, color):
    """An awning that leans on a right face."""
    u = wide / 2
    d.rod(WOOD, 2.5, [d.line((side, -1.2, 0), (side, -1.2, 27)) for side in (0.1 - u, u - 0.1)])
    d.face(COLORS["white"], (-u, 0, 36), (u, 0, 36), (u, -1.3, 26), (u, -1.3, 21), (-u, -1.3, 21), (-u, -1.3, 26))
    cuts = [-u, *steps(-u, u, 7), u]
    d.tint(COLORS[color], " ".join(d.line((a, 0, 36), (b, 0, 36), (b, -1.3, 26), (b, -1.3, 21), (a, -1.3, 21),
                                          (a, -1.3, 26)) + "Z" for a, b in zip(cuts[::2], cuts[1::2])))


@drawing
def fence(d, long, along, color):
    place = on_right(0) if along == "u" else on_left(0)
    half = long / 2
    d.rod(COLORS[color], 2, [d.line(place(-half, z), place(half, z)) for z in (5, 11)])
    d.rod(COLORS[color], 3, [d.line(place(n, 0), place(n, 15)) for n in (-half, *steps(-half, half, round(long * 1.3)), half)])


@drawing
def barrel(d):
    drum(d, 8, 16, WOOD)
    d.pen("#4A4450", 1.6, [arc(d, 8, 4), arc(d, 8, 12)])


@drawing
def crate(d):
    block(d, 0.8, 0.8, 16, WALLS["plank"])
    d.pen(BEAM, 1.5, [d.line((-0.4, 0.4, 0), (-0.4, -0.4, 16), (0.4, -0.4, 0)),
                      d.line((-0.4, 0.4, 16), (-0.4, -0.4, 0), (0.4, -0.4, 16))])


@drawing
def crates(d):
    for place in ((0.9, 0, 0), (0, 0, 0), (0.45, 0, 16)):
        d.put(crate(), *place)


@drawing
def logs(d, rows):
    for row in range(rows):
        for n in reversed(range(rows - row)):
            v, z = (n + row / 2 - rows / 2) * 0.55, 5 + row * 9
            d.rod("#9A6234", 10, [d.line((-0.9, v, z), (0.9, v, z))])
            d.ink("#F3D59C", d.oval(*at(-0.95, v, z), 4.4, 4.8), edge=1.2)
            d.pen(WOOD, 1, [d.oval(*at(-0.95, v, z), 1.8, 2)])


@drawing
def hay(d):
    d.ink(COLORS["straw"], arc(d, 15, 0) + f" C{d.xy(14, -36)} {d.xy(-14, -36)} {d.xy(-15, 0)}Z", "")
    d.pen("#9A6A1E80", 1.2, ["M-7,2 L-5,-10 M1,5 V-8 M8,1 L6,-12 M-2,-14 V-21"])


@drawing
def rock(d, color):
    corners = ((-17, 1), (-13, -13), (-2, -21), (11, -16), (18, -2), (9, 7), (-6, 7))
    d.ink(color, "M" + " L".join(d.xy(*corner) for corner in corners) + "Z", "")
    d.tint("#FFFFFF48", "M-12,-12 L-2,-20 L10,-15 L3,-7Z")


@drawing
def crystal(d, color):
    d.ink(color, f"M0,2 L{d.xy(-9, -10)} L-7,-26 L{d.xy(0, -36)} L7,-26 L{d.xy(9, -10)}Z", "metal")
    d.tint("#FFFFFF60", "M0,0 L2,-24 L0,-35 L7,-26 L8,-10Z")


@drawing
def tree(d, color):
    d.tint("#2A40183C", d.oval(-3, 1, 21, 9))
    d.ink(BEAM, "M-5,2 L-3,-24 H3 L5,2Z")
    d.ink(color, " ".join((d.oval(-12, -32, 14, 13), d.oval(12, -32, 14, 13), d.oval(0, -47, 17, 16))), "merged")


@drawing
def pine(d, color):
    d.tint("#2A40183C", d.oval(-3, 1, 18, 8))
    d.ink(BEAM, "M-3,2 V-12 H3 V2Z")
    for wide, z in ((20, 10), (16, 26), (11, 42)):
        d.ink(color, f"M{d.xy(-wide, -z)} Q0,{9 - z} {d.xy(wide, -z)} L{d.xy(0, -z - 29)}Z", "")


@drawing
def bush(d, bloom):
    d.ink(LEAF, " ".join((d.oval(-7, -5, 8, 7), d.oval(7, -5, 8, 7), d.oval(0, -10, 9, 8))), "merged")
    d.tint(COLORS[bloom], "O-8,-7 2.3 O1,-13 2.3 O8,-6 2.3 O0,-4 2.3")


@drawing
def lamp(d):
    d.rod("#4A4450", 2, [d.line((0, 0, 0), (0, 0, 34))])
    d.ink(LIGHT, f"M-3,-33 L-5,-43 L{d.xy(0, -48)} L5,-43 L3,-33Z")
    d.moves("glow", z=39)


@drawing
def fire(d):
    d.ink("#9C9486", "O-10,0 4 O10,0 4 O-5,4 4 O5,4 4", "")
    d.rod(BEAM, 3, ["M-7,0 L7,-5 M7,0 L-7,-5"])
    d.ink("#FF9A2B", f"M-6,-3 Q-9,-12 -2,-16 L{d.xy(1, -24)} Q11,-10 6,-3Z", "metal", 1)
    d.moves("glow", z=10)
    d.moves("smoke", z=24)


@drawing
def pond(d, across):
    d.ink("#E6CE8E", d.oval(0, 0, across + 5, across * 0.575 + 4))
    d.ink(WATER, d.oval(0, 0, across, across * 0.575), edge=1)
    d.pen("#FFFFFFA0", 1.5, [f"M{d.xy(across * x, across * y)} q4,3 8,0 q4,3 8,0" for x, y in ((-0.6, 0), (0, 0.25), (0.2, -0.25))])


@drawing
def fountain(d):
    drum(d, 25, 8, WALLS["stone"])
    d.ink(WATER, d.oval(0, -8, 20, 11), edge=1)
    drum(d, 4, 18, WALLS["marble"], 8)
    drum(d, 7, 5, WALLS["marble"], 24, WATER, 1.7)
    d.moves("spray", z=32)


@drawing
def well(d):
    drum(d, 12, 11, WALLS["stone"])
    d.tint("#2B5E80", d.oval(0, -11, 8, 4.5))
    d.rod(WOOD, 2.5, [d.line((side, 0, 10), (side, 0, 32)) for side in (-0.5, 0.5)])
    d.put(gable(0.9, 0.7, "plank", "red", "red"), z=32)


@drawing
def bed(d, wide, deep, crop):
    """Rows of plants: grain, leaves, or flowers of any colour."""
    block(d, wide, deep, 3, "#7C5230", 0, "#9A6A3C")
    for v in reversed(steps(-deep / 2, deep / 2, round(deep * 1.6))):
        places = [at(u, v, 4) for u in reversed(steps(-wide / 2, wide / 2, round(wide * 2)))]
        if crop == "straw":
            d.ink("#F7D14E", " ".join(f"P{d.xy(x, y)} {d.xy(x + 1, y - 19)} 8" for x, y in places), edge=0.9)
            continue
        d.ink(LEAF, " ".join(d.oval(x, y - 2, 4.6, 4) for x, y in places), edge=0.9)
        d.tint(COLORS[crop], " ".join(d.oval(x, y - 4, 2.8, 2.6) for x, y in places))


@drawing
def table(d, color):
    drum(d, 2, 10, WOOD)
    drum(d, 12, 2, COLORS["white"], 10)
    d.rod(WOOD, 1.5, [d.line((0, 0, 12), (0, 0, 36))])
    d.put(cone(20, 16, color), z=34)


@drawing
def bench(d):
    d.rod(BEAM, 3, [d.line((u, v, 0), (u, v, 13)) for u in (-0.8, 0.8) for v in (-0.25, 0.25)])
    block(d, 2, 0.8, 3, WALLS["plank"], 13)


@drawing
def anvil(d):
    drum(d, 8, 8, WOOD)
    d.ink("#6C7688", f"M-6,-8 L-3,-14 Q-12,-15 {d.xy(-16, -22)} H{11} V-16 L4,-14 L6,-8Z", "metal")


@drawing
def cart(d, load):
    block(d, 1.3, 0.9, 12, WOOD, 5)
    d.ink(load, "O-6,-20 5 O6,-21 5 O0,-24 6", "metal merged")
    d.ink("#5A5460", " ".join(d.oval(*at(u, -0.5, 4), 4.2, 5) for u in (-0.35, 0.4)))


@drawing
def wagon(d):
    block(d, 2, 1, 8, WOOD, 8)
    d.rod(COLORS["white"], 21, [d.line((-0.6, 0, 26), (0.7, 0, 26))])
    d.ink("#6E4120", d.oval(*at(-0.85, 0, 25), 6, 8))
    for u in (-0.6, 0.65):
        d.ink(WALLS["plank"], d.oval(*at(u, -0.55, 7), 6.5, 8))
        d.tint(BEAM, d.oval(*at(u, -0.55, 7), 2, 2.4))


@drawing
def boat(d, sail):
    d.ink(WOOD, f"M{d.xy(-24, -8)} Q0,-1 {d.xy(25, -14)} Q18,7 -2,6 Q-18,5 -24,-8Z", "")
    d.rod(BEAM, 2, [f"M0,-4 L{d.xy(0, -46)}"])
    d.ink(COLORS[sail], "M2,-45 Q20,-32 19,-15 L2,-12Z", "")


@drawing
def tent(d, color):
    d.face(COLORS[color], (-1, 0, 34), (1, 0, 34), (1, -1, 0), (-1, -1, 0), how="")
    d.face(darker(COLORS[color], 22), (-1, 1, 0), (-1, -1, 0), (-1, 0, 34))
    d.tint("#3A2418", d.line((-1, 0.4, 0), (-1, -0.4, 0), (-1, 0, 22)) + "Z")


@drawing
def target(d):
    d.rod(WOOD, 2.5, ["M-8,2 L0,-20 L8,2"])
    d.ink(COLORS["white"], d.oval(0, -22, 11, 12))
    d.pen(COLORS["red"], 3, ["E0,-22 7 8", "O0,-22 1"])


@drawing
def rack(d, catch):
    """A rack with things hung up to dry."""
    d.rod(WOOD, 2.5, [d.line((-1, 0, 0), (-1, 0, 30), (1, 0, 30), (1, 0, 0))])
    d.ink(catch, " ".join(f"P{d.xy(*at(u, 0, 28))} {d.xy(*at(u, 0, 8))} 10" for u in (0.55, 0, -0.55)), "", 1.2)


@drawing
def crane(d):
    d.rod(WOOD, 4, [d.line((0, 0, 0), (0, 0, 84)), d.line((0.5, 0, 78), (-1.8, 0, 84)), d.line((0, 0, 56), (-1.1, 0, 81))])
    d.pen("#3A2A24", 1.3, [d.line((-1.7, 0, 82), (-1.7, 0, 56))])
    d.put(crate(), -1.7, 0, 38)


@drawing
def saw(d):
    d.put(bench())
    teeth = [(math.cos(n * math.pi / 12) * (14 - n % 2 * 4), math.sin(n * math.pi / 12) * (14 - n % 2 * 4)) for n in range(12, 25)]
    d.ink("#BCC9DA", "M" + " L".join(d.xy(x, y - 17 - x * 0.5) for x, y in teeth) + "Z", "metal", 1.2)


@drawing
def cave(d):
    d.put(shadow(4.4, 4))
    d.ink("#9C9488", f"M{d.xy(-92, 4)} L-76,-44 L-44,-66 L{d.xy(-14, -112)} L20,-100 L44,-70 L72,-52 L{d.xy(92, 2)} "
          f"L46,30 L{d.xy(-4, 44)} L-54,30Z", "")
    d.tint("#FFFFFF38", "M-14,-110 L20,-99 L43,-69 L71,-51 L88,0 L52,-22 L22,-38 L4,-72Z")
    d.pen(JOINT, 1.6, ["M-44,-66 L-30,-44 M4,-72 L22,-38 L18,4 M22,-38 L52,-22 L58,14 M-76,-44 L-66,-16"])
    d.face("#241A20", (-2, -0.9, 0), (-2, 1, 0), (-2, 1, 40), (-2, -0.9, 40))
    d.rod(WOOD, 6, [d.line((-2, -0.9, 0), (-2, -0.9, 40)), d.line((-2, 1, 0), (-2, 1, 40)), d.line((-2, -1.2, 42), (-2, 1.3, 42))])


@drawing
def rails(d):
    d.pen(BEAM, 3, [d.line((u, -0.55), (u, 0.55)) for u in steps(-1.4, 1.4, 6)])
    d.pen("#5A6274", 2, [d.line((-1.2, v), (1.2, v)) for v in (-0.35, 0.35)])


@drawing
def swing(d):
    frame = [d.line((u, -0.6, 0), (u, 0, 48), (u, 0.6, 0)) for u in (-1, 1)] + [d.line((-1, 0, 48), (1, 0, 48))]
    d.rod(COLORS["red"], 3.5, frame)
    d.pen("#3A2A24", 1.3, [d.line((u, 0, 46), (u, -0.2, 12)) for u in (-0.35, 0.35)])
    d.put(slab(0.9, 0.4, 2, GOLD), 0, -0.2, 10)


@drawing
def slide(d):
    d.rod(WOOD, 3, [d.line((u, v, 0), (u, v, 54)) for u in (-0.5, 0.5) for v in (-0.5, 0.5)])
    block(d, 1.2, 1.2, 4, WALLS["plank"], 28)
    d.put(hip(1, 1, 20, "blue"), z=56)
    d.face(GOLD, (-0.4, -0.6, 32), (0.4, -0.6, 32), (0.4, -2.2, 3), (0.4, -2.6, 2), (-0.4, -2.6, 2), (-0.4, -2.2, 3), how="metal")


@drawing
def roundabout(d, radius, roof):
    drum(d, radius, 6, COLORS["blue"], 0, COLORS["white"])
    drum(d, 7, 44, GOLD, 6)
    for x, y, color in ((-0.75, 0, "pink"), (0.75, 0, "teal"), (0, 0.42, "orange")):
        d.rod(GOLD, 1.5, [f"M{d.xy(radius * x, radius * y - 6)} v-48"])
        d.ink(COLORS[color], f"M{d.xy(radius * x + 9, radius * y - 10)} v-11 h-12 l-2,-8 l-9,4 l4,4 v11 l4,-4 h11Z", "", 1.2)
    drum(d, radius + 3, 7, COLORS["white"], 56)
    d.put(cone(radius + 3, radius + 4, roof), z=63)


@drawing
def goddess(d, color, wings):
    if wings:
        d.ink(color, f"P-5,-48 {d.xy(-40, -88)} 24 P5,-48 {d.xy(40, -88)} 24 P-5,-44 -38,-60 15 P5,-44 38,-60 15", "metal")
    d.rod(color, 4, ["M-7,-54 L-17,-66 L-7,-88", "M7,-54 L17,-66 L7,-88"])
    d.ink(color, "M-15,2 Q-9,-22 -6,-38 L-9,-56 H9 L6,-38 Q10,-22 15,2 Q0,9 -15,2Z", "metal")
    d.ink(darker(color, 10), "M-10,-52 Q-13,-78 0,-77 Q13,-78 10,-52Z")
    d.ink(color, "O0,-66 7", "metal", 1.2)
    d.pen(JOINT, 1.2, ["M-6,3 L-3,-34 M4,4 L2,-34 M-6,-38 H6"])
    d.ink(LIGHT, d.oval(0, -93, 7, 7), "metal")
    d.moves("glow", z=93)


@drawing
def signboard(d, sign):
    outlines = dict(cross=("red", "M-2.5,-8 h5 v5.5 h5.5 v5 h-5.5 v5.5 h-5 v-5.5 h-5.5 v-5 h5.5Z"),
                    book=("blue", "M0,-3 Q-4,-7 -9,-5 V5 Q-4,3 0,7 Q4,3 9,5 V-5 Q4,-7 0,-3Z"),
                    bowl=("orange", "M-9,-2 H9 Q8,8 0,8 Q-8,8 -9,-2Z M-4,-4 l2,-5 l1,5Z M2,-4 l2,-5 l1,5Z"),
                    hammer=("slate", "M-7,-8 H7 V-1 H2 V9 H-2 V-1 H-7Z"),
                    letter=("red", "M-8,-5 H8 L0,2Z M-8,-3 L0,4 L8,-3 V6 H-8Z"))
    color, outline = outlines[sign]
    d.ink(GOLD, d.oval(0, 0, 14, 14), "metal")
    d.tint(COLORS["white"], "O0,0 11.5")
    d.tint(COLORS[color], outline)


@drawing
def airship(d, color):
    d.pen("#3A2A24", 1.3, ["M-30,10 L-20,38 M30,10 L20,38 M0,10 V38"])
    d.ink(darker(COLORS[color], 15), f"M46,-6 L{d.xy(78, -26)} L72,0 L78,24 L46,8Z", "")
    d.ink(COLORS["white"], d.oval(0, 0, 62, 28), "")
    d.tint(COLORS[color], "M-62,0 Q0,-34 62,0 Q0,-14 -62,0Z M-62,0 Q0,34 62,0 Q0,14 -62,0Z")
    d.ink(WOOD, f"M-30,34 H28 Q24,50 {d.xy(8, 50)} H-12 Q-26,48 -30,34Z", "")
    d.tint(LIGHT, "O-10,41 2.6 O0,41 2.6 O10,41 2.6")
