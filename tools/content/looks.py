"""Dresses the figures of looks.txt: which drawings lie on each of their sheets, their skeleton rows and portraits."""
import collections
import glob
import json
import os
import re

from builds import BUILDS, MOODS
from roster import BY_ID, read
from writer import ROOT, write

SHEETS = ["cape", "nape", "arm", "leg", "body", "head", "top", "weapon", "fist", "shield", "pet"]
OPTIONAL = ["cape", "nape", "top", "shield", "pet"]  # the skeleton leaves these out if the look doesn't name them

# The creatures of assets/picture/creature.txt: id, scale, parts besides trunk and neck
CREATURES = [(90011, 1.05, ["tail", "heads"]), (90012, 1.05, ["tail"]), (90013, 1.05, ["tail", "wing"]), (90014, 0.75, []),
             (90015, 0.62, ["tail"]), (90016, 0.8, ["tail", "wing"])]
CREATURE_HEIGHTS = {90011: 280, 90012: 270, 90013: 300, 90014: 145, 90015: 165, 90016: 230}
STRANGERS = [2, 3, 4, 5]  # used for names without a look of their own; all of one build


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
        id, sex, build, skin, self.hair, face, worn, moves, headwear = row
        self.build, size = build.split()
        self.id, self.size, self.headwear = int(id), int(size) / 100, int(headwear)
        self.eyes, self.brows, self.mouth = face.split()
        self.female = sex == "she"
        self.worn = [f"skin:{skin}", f"{'fine' if self.female else BUILDS[self.build].face}:{skin}", *worn.split()]
        self.pieces = {word.partition(":")[0] for word in self.worn}
        self.attack, self.special = moves.split()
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
        lines = [f"who/{self.id}/{sheet}\n    part name={','.join(names)}\n" for sheet, names in self.sheets().items()]
        eyes = self.eyes.replace(":", "/dye.")
        lines.append(f"who/{self.id}/face/{MOODS}\n    part name=wear/eyes/$1/{eyes},"
                     f"wear/brows/$1/{self.brows}/dye.{self.hair},wear/mouth/$1/{self.mouth}\n")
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
    look = LOOKS[id]
    return round(0.6 * look.size * BUILDS[look.build].height(look.headwear)) - 28


def check_great_heroes():
    """A hero of the highest rarity wears something that no other hero does."""
    wearers = collections.Counter(piece for id in BY_ID for piece in LOOKS[id].pieces)
    for hero in BY_ID.values():
        has_own = any(wearers[piece] == 1 for piece in LOOKS[hero.id].pieces)
        assert hero.rarity < 3 or has_own, f"looks.txt: {hero.id} is of the highest rarity, but wears nothing that other heroes don't"


def skeleton_row(id, folder):
    names = [folder + "/*"]
    if id in LOOKS:
        look = LOOKS[id]
        return {"names": names, "skeleton": "humanoid", "build": look.build, "scale": look.size, "looks": [look.words()]}
    scale, parts = next((scale, parts) for creature, scale, parts in CREATURES if creature == id)
    return {"names": names, "skeleton": "creature", "scale": scale, "looks": [{word: str(id) for word in ["who", *parts]}]}


def make(avatars):
    """avatars: (id, the folder of its skeleton's name, the colour behind its portraits)"""
    check_great_heroes()
    rows = [skeleton_row(id, folder) for id, folder, _ in avatars]
    rows.append({"names": [f"animation/{kind}/*" for kind in ("hero", "pet", "boss", "npc", "art")], "skeleton": "humanoid",
                 "build": LOOKS[STRANGERS[0]].build, "catchAll": True, "looks": [LOOKS[id].words() for id in STRANGERS]})
    bones = [f'"{name}": {json.dumps(build.bones())}' for name, build in BUILDS.items()]
    write("assets/skeleton/heroes.json", '{"builds": {\n' + ",\n".join(bones) + '\n},\n"figures": [\n' + ",\n".join(map(json.dumps, rows)) + "\n]}\n")
    drawings = [look.recipes() for look in LOOKS.values()]
    drawings += [build.recipes([look.id for look in LOOKS.values() if look.build == name]) for name, build in BUILDS.items()]
    portraits = [f"hero/{shape}/{id} = portrait/{shape}/{id}/{color}\n" for id, _, color in avatars
                 for shape in ("icon", "card", "book")]
    write("assets/picture/hero.txt", "".join(drawings + portraits))
