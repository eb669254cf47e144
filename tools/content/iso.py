"""Draws things on the homeland's diamond grid, as recipes in the same style as the figures.

A place is (u, v, z): cells to the upper right, cells to the upper left, and design units upward. A block shows its
left face (least u) in the shade and its right face (least v) in the light.
"""
import functools

ACROSS, UP = 20, 11.5  # one step along the grid
drawings = {}  # all drawings made so far, by name


def at(u, v, z=0):
    return ACROSS * (u - v), -UP * (u + v) - z


def number(value):
    return f"{round(value, 1) + 0:g}"


class Drawing:
    """Layers around an origin on the ground. It knows how far they reach, and what moves on them."""

    def __init__(self, name):
        self.name, self.layers, self.life, self.reach, self.waiting = name, [], [], [(0, 0)], []

    def xy(self, x, y):
        self.reach.append((x, y))
        return f"{number(x)},{number(y)}"

    def line(self, *places):
        return "M" + " L".join(self.xy(*at(*place)) for place in places)

    def oval(self, x, y, across, down):
        self.reach += [(x - across, y - down), (x + across, y + down)]
        return f"E{self.xy(x, y)} {number(across)} {number(down)}"

    def ink(self, color, outline, how="soft", edge=1.6):
        self.layers.append(f'ink fill={color} {how} edge={edge} d="{outline}"'.replace("  ", " "))

    def tint(self, color, outline):
        self.layers.append(f'tint fill={color} d="{outline}"')

    def pen(self, color, width, lines):
        if lines:
            self.layers.append(f'pen fill={color} width={width} d="{" ".join(lines)}"')

    def rod(self, color, width, lines):
        self.layers.append(f'rod fill={color} width={width} edge=1.3 merged d="{" ".join(lines)}"')

    def face(self, color, *places, how="soft"):
        self.ink(color, self.line(*places) + "Z", how)

    def moves(self, kind, u=0, v=0, z=0):
        self.life.append((kind, *at(u, v, z)))

    def put(self, other, u=0, v=0, z=0, zoom=1):
        """Draws another one on top of everything so far."""
        x, y = at(u, v, z)
        self.layers.append(f"part name={other.name}" + f" move={number(x)},{number(y)}" * bool(x or y) +
                           f" zoom={zoom}" * (zoom != 1))
        left, top, right, bottom = other.box()
        self.reach += [(x + left * zoom, y + top * zoom), (x + right * zoom, y + bottom * zoom)]
        self.life += [(kind, x + dx * zoom, y + dy * zoom) for kind, dx, dy in other.life]

    def stand(self, other, u, v, zoom=1):
        """Places another one on the ground, in front of those farther back."""
        self.waiting.append((other, u, v, 0, zoom))

    def finish(self):
        for thing in sorted(self.waiting, key=lambda thing: -thing[1] - thing[2]):
            self.put(*thing)

    def box(self):
        xs, ys = zip(*self.reach)
        return min(xs), min(ys), max(xs), max(ys)


def drawing(draw):
    """Turns draw(d, ...) into a function of the other values that returns the drawing, made once for each set of
    values."""

    @functools.wraps(draw)
    def made(*values):
        words = (str(value).replace("#", "") for value in values)
        name = "home/" + "_".join((draw.__name__, *words))
        if name not in drawings:
            d = Drawing(name)
            draw(d, *values)
            d.finish()
            drawings[name] = d
        return drawings[name]

    return made


def darker(color, by):
    """Colours are #RRGGBB; `by` is in per cent, below 0 for lighter."""
    goal = 0x30 if by > 0 else 0xFF
    parts = (int(color[i:i + 2], 16) for i in (1, 3, 5))
    return "#" + "".join(f"{round(part + (goal - part) * abs(by) / 100):02X}" for part in parts)


def steps(first, last, count):
    """Evenly spaced values between first and last."""
    return [first + (last - first) * n / count for n in range(1, count)]


def between(a, b, part):
    return tuple(p + (q - p) * part for p, q in zip(a, b))


def on_left(u):
    """Turns (along, z) of a left face into a place."""
    return lambda along, z: (u, along, z)


def on_right(v):
    return lambda along, z: (along, v, z)


def square(d, wide, deep, z=0):
    u, v = wide / 2, deep / 2
    return d.line((-u, -v, z), (u, -v, z), (u, v, z), (-u, v, z)) + "Z"


def block(d, wide, deep, high, color, z=0, top=None):
    u, v = wide / 2, deep / 2
    d.face(darker(color, 20), (-u, -v, z), (-u, v, z), (-u, v, z + high), (-u, -v, z + high))
    d.face(color, (-u, -v, z), (u, -v, z), (u, -v, z + high), (-u, -v, z + high))
    d.ink(top or darker(color, -22), square(d, wide, deep, z + high))


def drum(d, radius, high, color, z=0, top=None, narrow=1):
    """A round wall; its radius is in design units."""
    upper, bulge = radius * narrow, radius * 0.77
    d.ink(color, f"M{d.xy(-upper, -z - high)} L{d.xy(-radius, -z)} C{d.xy(-radius, bulge - z)} "
          f"{d.xy(radius, bulge - z)} {d.xy(radius, -z)} L{d.xy(upper, -z - high)}Z", "")
    d.ink(top or darker(color, -22), d.oval(0, -z - high, upper, upper * 0.575))


def arc(d, radius, z):
    """The near half of a ring."""
    return f"M{d.xy(-radius, -z)} C{d.xy(-radius, radius * 0.77 - z)} {d.xy(radius, radius * 0.77 - z)} {d.xy(radius, -z)}"


def recipes():
    return [line for d in drawings.values() for line in [d.name] + ["    " + layer for layer in d.layers]]
