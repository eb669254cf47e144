"""Dresses the figures of looks.txt: which drawings lie on each of their sheets, their skeleton rows and portraits."""
import collections
import glob
import json
import math
import os
import re

from roster import BY_ID, read
from writer import NOTE, ROOT, write

SHEETS = ["cape", "nape", "arm", "leg", "body", "head", "top", "weapon", "fist", "shield", "pet"]
OPTIONAL = ["cape", "nape", "top", "shield", "pet"]  # the skeleton leaves these out if the look doesn't name them
MOODS = "(calm|blink|strike|hurt|fallen|cheer|dizzy)"
Build = collections.namedtuple("Build", "head width scale")
BUILDS = {
    "young": Build("round", 0.92, 0.93), "lady": Build("fine", 0.86, 0.98), "slim": Build("fine", 0.92, 1.01),
    "fit": Build("round", 1, 1), "broad": Build("square", 1.1, 1.05), "stout": Build("square", 1.2, 0.98),
    "god": Build("square", 1.16, 1.8)
}


with open(os.path.join(ROOT, "assets/skeleton/humanoid.json"), encoding="utf-8") as file:
    SKELETON = json.load(file)
with open(os.path.join(ROOT, "assets/picture/figure.txt"), encoding="utf-8") as file:
    USUAL_SHEETS = {
        sheet: (int(across), int(up), names, int(x), int(y)) for sheet, across, up, names, x, y in re.findall(
            r"^sheet/(\w+)/\*  (\d+)x(\d+)\n    part name=(\S+) at=(\d+),(\d+)$", file.read(), re.M)
    }


class Shape:
    """How a build differs from the drawings: all sizes are factors, all shifts are in the drawings' units."""

    def __init__(self, legs=(1, 1), trunk=1, widths=(1, 1, 1), arms=(1, 1), head=1, gear=1, hunch=0, neck=(0, 0), apart=0, hem=0, back=0, turns=None):
        self.legs, self.leg_width = legs
        self.trunk, self.widths, self.head, self.gear, self.hunch, self.apart = trunk, widths, head, gear, hunch, apart
        self.arms, self.arm_width = arms
        self.neck, self.hem, self.back = neck, hem, back
        self.turns = turns or {}
        for arm, held in (("arm", "weapon"), ("offArm", "shield")):  # what the hands hold stays upright
            self.turns.setdefault(held, -self.turns.get(arm, 0))
        self.lift = 40 * (self.legs - 1)  # of the hip

    def bones(self):
        """{bone: turn, right, up}, added to the skeleton's own"""
        wide, spread, up = 28 * (self.widths[0] - 1), 13 * (self.widths[2] - 1) + self.apart, 62 * (self.trunk - 1)
        behind = 14 * (max(self.widths) - 1)  # figures fall and sway about their heels
        places = {
            "root": (-behind, 0), "legFar": (behind + spread, self.lift), "legNear": (behind - spread, self.lift), "hip": (behind, self.lift),
            "cape": (self.hunch, up), "head": (self.hunch + self.neck[0], up + self.neck[1]), "arm": (self.hunch + wide, up), "offArm": (self.hunch - wide, up),
            "weapon": (0, -36 * (self.arms - 1)), "shield": (0, -40 * (self.arms - 1)), "fxdummy_hand": (0, -44 * (self.arms - 1)),
            "fxdummy_behit": (0, up / 2), "fxdummy_Head": (behind, self.rise()), "trail": (behind + wide, self.lift + up / 2),
            "pet": (-wide - spread, 0)
        }
        bones = {bone: [self.turns.get(bone, 0), round(x, 1), round(y, 1)] for bone, (x, y) in places.items()}
        return {"ground": [0, 0, 0, round((max(self.widths) + 2) / 3, 2)], **bones}

    def rise(self):
        """How much higher the crown is than on a plain figure."""
        return self.lift + 62 * (self.trunk - 1) + 105 * (self.head - 1) + self.neck[1]

    def height(self, plain):
        """How high the headwear reaches that would reach `plain` on a plain figure."""
        return 106 + self.lift + 62 * (self.trunk - 1) + self.neck[1] + (plain - 106) * self.head

    def fits(self):
        """{sheet: how its drawings fit this build}"""
        shoulders, belly, hem = self.widths

        def even(by):
            return f"-200:{-200 * by:g}:{by:g},200:{200 * by:g}:{by:g}"

        foot, hand = 40 * self.legs - 40, 36 * self.arms - 36
        fits = {sheet: even(self.head) for sheet in ("head", "face", "top", "nape")}
        fits |= {sheet: even(self.gear) for sheet in ("weapon", "shield")}
        fits["fist"] = even((1 + self.arm_width) / 2)
        fits["body"] = (f"-62:{-62 * self.trunk:g}:{shoulders}:{self.hunch},-24:{-24 * self.trunk:g}:{belly}:{self.back},"
                        f"34:{34 + self.lift + self.hem:g}:{hem}")
        fits["leg"] = f"-4:-4:{self.leg_width},24:{24 + foot:g}:{self.leg_width},40:{40 + foot:g}:{(1 + self.leg_width) / 2:g}"
        fits["arm"] = f"-10:{-10 * self.arm_width:g}:{self.arm_width},36:{36 + hand:g}:{self.arm_width}"
        across = (1 + shoulders) / 2
        fits["cape"] = f"0:0:{across:g},70:70:{across:g},90:{90 + self.lift + 62 * (self.trunk - 1):g}:{across:g}"
        return {sheet: fit for sheet, fit in fits.items() if fit != even(1)}

    def sheet(self, sheet, id):
        """The usual sheet, with as much more room on opposite sides as this build needs."""
        sheet = "weapon" if sheet == "fist" else sheet
        across, up, names, x, y = USUAL_SHEETS[sheet]
        shoulders, belly, hem = self.widths
        taller = self.lift + 62 * (self.trunk - 1)
        room = {  # how far the widest clothes reach beyond the sheet's edge
            "body": (max(36 * shoulders, 34 * belly, 44 * hem) + self.hunch - 55, max(self.lift + self.hem, 70 * self.trunk - 75)),
            "leg": (14 * (self.leg_width - 1), self.lift),
            "arm": (16 * (self.arm_width - 1), 36 * (self.arms - 1) + 8 * (self.arm_width - 1)),
            "cape": (52 * (1 + shoulders) - 112, taller),
            "weapon": (across / 2 * (self.gear - 1), up / 2 * (self.gear - 1)), "shield": (across / 2 * (self.gear - 1), up / 2 * (self.gear - 1))
        }.get(sheet, (0, 0))
        right, top = (max(0, round(more + 1)) for more in room)
        names = names.replace("$1", str(id))
        return f"sheet/{sheet}/{id}  {across + 2 * right}x{up + 2 * top}\n    part name={names} at={x + right},{y + top}\n"

    def whole(self, id):
        """The figure at rest, with its feet on the origin; then the same with its face on the origin."""
        places, changes = {"": (0, 0, 0)}, self.bones()
        for bone in SKELETON["bones"]:
            x, y, turn = bone.get("x", 0), bone.get("y", 0), bone.get("rotation", 0)
            more = changes.get(bone["name"], (0, 0, 0))
            x, y, turn = x + more[1], y + more[2], turn + more[0]
            px, py, pturn = places[bone.get("parent", "")]
            angle = math.radians(pturn)
            places[bone["name"]] = (px + x * math.cos(angle) + y * math.sin(angle), py - x * math.sin(angle) + y * math.cos(angle), pturn + turn)
        lines = []
        for bone, parts in STANDING:
            x, y, turn = places[bone]
            names = ",".join(f"who/{id}/{part}" for part in parts.split())
            lines.append(f"    part name={names} move={x:.1f},{-y:.1f}" + (f" tilt={turn:g}" if turn else "") + "\n")
        x, y, _ = places["head"]
        return f"who/{id}/whole\n" + "".join(lines) + \
            f"who/{id}/bust\n    part name=who/{id}/whole move={(-x - 4) / self.head:.1f},{y / self.head + 52:.1f} zoom={1 / self.head:.2f}\n" + \
            f"who/{id}/card\n    part name=who/{id}/whole move={-4 - (self.hunch + self.neck[0]) / 2:g},158 zoom={min(1, 235 / (211 + self.rise()), 1.35 / (1 + 0.22 * self.widths[0])):.2f}\n"


SHAPES = {
    "giant": Shape(legs=(2.1, 1.3), trunk=1.35, widths=(1.7, 1.05, 1.2), arms=(1.5, 1.5), head=0.85, gear=1.1, apart=8),
    "slight": Shape(legs=(2, 0.66), trunk=1, widths=(0.74, 0.6, 0.85), arms=(1.25, 0.7), head=0.87, apart=0,
                    turns={"legFar": -8, "legNear": 6}),
    "round": Shape(legs=(0.95, 1.3), trunk=1.2, widths=(1.2, 3, 1.5), arms=(1.05, 1.4), head=0.88, apart=4, hem=-10,
                   turns={"arm": -4, "offArm": 44}),
    "bent": Shape(legs=(1.15, 0.85), trunk=1.15, widths=(1.25, 1.15, 0.95), arms=(1.25, 0.8), head=0.87, hunch=20, back=-12, neck=(24, -14),
                  turns={"head": 8, "arm": 16, "offArm": -4, "weapon": 22}),
    "titan": Shape(legs=(1.45, 2.1), trunk=1.75, widths=(2.3, 1.35, 1.5), arms=(2, 2.1), head=0.68, gear=1.2, apart=14, neck=(4, -14),
                   turns={"arm": 14, "offArm": 4}),
}
SHAPED = {1211: "giant", 1113: "slight", 1012: "round", 1106: "bent", 90001: "titan"}

# The creatures of assets/picture/creature.txt: id, scale, parts besides trunk and neck
CREATURES = [(90011, 1.05, ["tail", "heads"]), (90012, 1.05, ["tail"]), (90013, 1.05, ["tail", "wing"]), (90014, 0.75, []),
             (90015, 0.62, ["tail"]), (90016, 0.8, ["tail", "wing"])]
CREATURE_HEIGHTS = {90011: 280, 90012: 270, 90013: 300, 90014: 145, 90015: 165, 90016: 230}
STANDING = [("cape", "cape"), ("head", "nape"), ("pet", "pet"), ("arm", "arm"), ("legFar", "leg"), ("legNear", "leg"), ("hip", "body"),
            ("offArm", "arm"), ("head", "head face/calm top"), ("shield", "shield"), ("weapon", "weapon fist")]
STRANGERS = [2, 3, 4, 5]  # used for names without a look of their own


def read_wardrobe():
    """{piece: {sheet: how many colours it takes}}, from the names of the recipes."""
    wardrobe = collections.defaultdict(dict)
    for path in sorted(glob.glob(os.path.join(ROOT, "assets/picture/wear_*.txt"))):
        with open(path, encoding="utf-8") as file:
            for sheet, pieces, colors in re.findall(r"^wear/(\w+)/\(?([\w|]+)\)?((?:/\*)*)$", file.read(), re.M):
                for piece in pieces.split("|") if sheet in SHEETS else []:
                    wardrobe[piece][sheet] = colors.count("*")
    return wardrobe


WARDROBE = read_wardrobe()


class Look:

    def __init__(self, row):
        id, self.build, skin, self.hair, face, worn, moves, height = row
        self.id, self.height = int(id), int(height)
        self.eyes, self.brows, self.mouth = face.split()
        self.worn = [f"skin:{skin}", f"{BUILDS[self.build].head}:{skin}", *worn.split()]
        self.pieces = {word.partition(":")[0] for word in self.worn}
        self.attack, self.special = moves.split()
        self.female = self.build == "lady"
        self.old = self.hair in ("white", "silver") and not self.female

    def sheets(self):
        """{sheet: its drawings from back to front}"""
        sheets = collections.defaultdict(list)
        for word in self.worn:
            piece, _, colors = word.partition(":")
            assert piece in WARDROBE, f"looks.txt: {self.id} wears '{piece}', which nobody has drawn"
            dyes = [f"/dye.{color}" for color in (colors or self.hair).split(",")]
            for sheet, count in WARDROBE[piece].items():
                sheets[sheet].append(f"wear/{sheet}/{piece}" + "".join(dyes[:count]))
        return sheets

    def recipes(self):
        shape = SHAPES.get(SHAPED.get(self.id))
        fits = {sheet: f" fit={fit}" for sheet, fit in shape.fits().items()} if shape else {}
        zoom = fits or {"body": f" zoom={BUILDS[self.build].width},1"}
        lines = [f"who/{self.id}/{sheet}\n    part name={','.join(names)}{zoom.get(sheet, '')}\n"
                 for sheet, names in self.sheets().items()]
        eyes = self.eyes.replace(":", "/dye.")
        lines.append(f"who/{self.id}/face/{MOODS}\n    part name=wear/eyes/$1/{eyes},"
                     f"wear/brows/$1/{self.brows}/dye.{self.hair},wear/mouth/$1/{self.mouth}{fits.get('face', '')}\n")
        if shape:
            lines += [shape.sheet(sheet, self.id) for sheet in self.sheets() if sheet != "fist"] + [shape.whole(self.id)]
        return "".join(lines)

    def words(self):
        """The look's values for the skeleton."""
        has = {sheet: str(self.id) for sheet in OPTIONAL if sheet in self.sheets()}
        special = "salvo" if (self.attack, self.special) == ("aim", "volley") else self.special
        special = "hurl" if (self.attack, self.special) == ("throw", "volley") else special
        return {"who": str(self.id), **has, "attack": self.attack, "special": special}


LOOKS = {look.id: look for look in map(Look, read("looks.txt"))}


def bar_height(id):
    """hudOffsetY, to which the client adds 22: the health bar rests on the tip of the headwear."""
    if id not in LOOKS:
        return CREATURE_HEIGHTS[id] - 28
    height, unit = LOOKS[id].height, 0.6 * BUILDS[LOOKS[id].build].scale
    if id in SHAPED:
        height = round(unit * SHAPES[SHAPED[id]].height(height / unit))
    return height - 28


def check_great_heroes():
    """A hero of the two highest rarities wears something that no other hero does."""
    wearers = collections.Counter(piece for id in BY_ID for piece in LOOKS[id].pieces)
    for hero in BY_ID.values():
        assert hero.rarity < 3 or any(wearers[piece] == 1 for piece in LOOKS[hero.id].pieces), f"{hero.model} has nothing of his own"


def skeleton_row(id, folder):
    names = [folder + "/*"]
    if id in LOOKS:
        build = {"build": SHAPED[id]} if id in SHAPED else {}
        return {"names": names, "skeleton": "humanoid", "scale": BUILDS[LOOKS[id].build].scale, **build, "looks": [LOOKS[id].words()]}
    scale, parts = next((scale, parts) for creature, scale, parts in CREATURES if creature == id)
    return {"names": names, "skeleton": "creature", "scale": scale, "looks": [{word: str(id) for word in ["who", *parts]}]}


def make(avatars):
    """avatars: (id, the folder of its skeleton's name, the colour behind its portraits)"""
    check_great_heroes()
    rows = [skeleton_row(id, folder) for id, folder, _ in avatars]
    rows.append({"names": [f"animation/{kind}/*" for kind in ("hero", "pet", "boss", "npc", "art")], "skeleton": "humanoid",
                 "catchAll": True, "looks": [LOOKS[id].words() for id in STRANGERS]})
    write("assets/skeleton/heroes.json", '{"builds": {\n' + ",\n".join(f'"{name}": {json.dumps(shape.bones())}' for name, shape in SHAPES.items()) + '\n},\n"figures": [\n' + ",\n".join(map(json.dumps, rows)) + "\n]}\n")
    portraits = [f"hero/{shape}/{id} = portrait/{shape}/{id}/{color}\n" for id, _, color in avatars
                 for shape in ("icon", "card", "book")]
    write("assets/picture/hero.txt", NOTE + "".join(look.recipes() for look in LOOKS.values()) + "".join(portraits))
