"""How figures are built. Each build's few numbers shape both the drawings of assets/picture and the bones of humanoid.json,
so that every hat and every movement fits everybody."""
import json
import math
import os

from writer import ROOT

with open(os.path.join(ROOT, "assets/skeleton/humanoid.json"), encoding="utf-8") as file:
    BONES = json.load(file)["bones"]

# How far drawings reach from their origin (assets/picture/wear_*.txt): left, right, down, up. Each becomes one picture.
SHEETS = {
    "cape": (116, 34, 106, 66), "nape": (118, 118, 72, 200), "arm": (28, 24, 50, 20), "leg": (18, 26, 44, 12),
    "body": (62, 58, 46, 78), "head": (90, 70, 54, 112), "face": (44, 56, 0, 80), "top": (114, 114, 36, 200),
    "weapon": (62, 66, 74, 158), "shield": (44, 44, 50, 50)
}
Upright = 18  # degrees: how hands hold weapons
BODY_REACHES = [1, 0.65, 0.85]  # of its shoulders, belly and hem: furs and scarves are wide, belts aren't
MOODS = "(calm|blink|strike|hurt|fallen|cheer|dizzy)"
# From back to front: what a figure at rest consists of, and the bones that hold it.
STANDING = [("cape", "cape"), ("head", "nape"), ("pet", "pet"), ("arm", "arm"), ("legFar", "leg"), ("legNear", "leg"), ("hip", "body"),
            ("offArm", "arm"), ("head", "head face/calm top"), ("shield", "shield"), ("weapon", "weapon"), ("weapon", "fist")]


def evenly(by):
    return [(-200, -200 * by, by, 0), (200, 200 * by, by, 0)]


class Build:
    """All sizes are factors, all shifts are in the drawings' units."""

    def __init__(self, face, legs=(1, 1), trunk=1, widths=(1, 1, 1), arms=(1, 1), head=1, gear=1, hunch=0, neck=(0, 0), apart=0, hem=0, back=0, turns={}):
        self.face = face  # the shape of men's heads
        self.legs, self.leg_width = legs
        self.trunk, self.widths = trunk, widths  # widths of shoulders, belly and hem
        self.arms, self.arm_width = arms
        self.head, self.gear = head, gear
        self.hunch, self.neck, self.back = hunch, neck, back  # forward: the shoulders, the head (and up), the belly
        self.apart, self.hem = apart, hem  # the feet; how much lower skirts reach
        self.turns = dict(turns)  # of bones, in degrees
        for arm, held in (("arm", "weapon"), ("offArm", "shield")):  # what the hands hold stays upright
            self.turns.setdefault(held, -self.turns.get(arm, 0))
        self.lift, self.rise = 40 * (self.legs - 1), 62 * (trunk - 1)  # of the hip; of the shoulders above it

    def bones(self):
        """{bone: turn, right, up, scale}, which change the skeleton's own"""
        wide, spread = 28 * (self.widths[0] - 1), 13 * (self.widths[2] - 1) + self.apart
        behind = 14 * (max(self.widths) - 1)  # figures fall and sway about their heels
        places = {
            "root": (-behind, 0), "legFar": (behind + spread, self.lift), "legNear": (behind - spread, self.lift), "hip": (behind, self.lift),
            "cape": (self.hunch, self.rise), "head": (self.hunch + self.neck[0], self.rise + self.neck[1]),
            "arm": (self.hunch + wide, self.rise), "offArm": (self.hunch - wide, self.rise),
            "weapon": (0, -36 * (self.arms - 1)), "shield": (0, -40 * (self.arms - 1)), "fxdummy_hand": (0, -44 * (self.arms - 1)),
            "fxdummy_behit": (0, self.rise / 2), "fxdummy_Head": (behind, self.height(105) - 211),
            "trail": (behind + wide, self.lift + self.rise / 2), "pet": (min(0, 10 - wide - spread), 0)
        }
        bones = {bone: [self.turns.get(bone, 0), round(x, 1), round(y, 1)] for bone, (x, y) in places.items()}
        return {"ground": [0, 0, 0, round((max(self.widths) + 2) / 3, 2)], **bones}

    def height(self, above_neck):
        """Of what reaches so far above the neck on a head as it is drawn."""
        return 106 + self.lift + self.rise + self.neck[1] + above_neck * self.head

    def fits(self):
        """{sheet: how its drawings change: at which height, to which height, how much wider, how much further right}"""
        shoulders, belly, hem = self.widths
        foot, hand, across = 40 * self.legs - 40, 36 * self.arms - 36, (1 + shoulders) / 2
        return {
            **dict.fromkeys(("head", "face", "top", "nape"), evenly(self.head)),
            **dict.fromkeys(("weapon", "shield"), evenly(self.gear)), "fist": evenly(max(self.arm_width, (1 + self.arm_width) / 2)), "pet": evenly(1),
            "body": [(-62, -62 * self.trunk, shoulders, self.hunch), (-24, -24 * self.trunk, belly, self.back), (34, 34 + self.lift + self.hem, hem, 0)],
            "leg": [(-4, -4, min(1, self.leg_width), 0), (24, 24 + foot, self.leg_width, 0), (40, 40 + foot, (1 + self.leg_width) / 2, 0)],
            "arm": [(-10, -10 * self.arm_width, self.arm_width, 0), (36, 36 + hand, self.arm_width, 0)],
            "cape": [(0, 0, across, 0), (70, 70, across, 0), (90, 90 + self.lift + self.rise, across, 0)]
        }

    def part(self, names, place=""):
        """A recipe's line that inserts drawings of the hero whose number the recipe's name matched."""
        fit = self.fits()[names.split()[0].partition("/")[0]]
        fit = "" if fit == evenly(1) else " fit=" + ",".join(f"{at:g}:{to:g}:{width:g}" + (f":{shift:g}" if shift else "") for at, to, width, shift in fit)
        return f"    part name={','.join(f'who/$1/{name}' for name in names.split())}{fit}{place}\n"

    def sheet(self, sheet, ids):
        """A picture with room for this build. Its middle stays where the skeleton holds it."""
        left, right, down, up = SHEETS[sheet]
        x, y = (right - left) / 2, (up - down) / 2
        fit = self.fits()[sheet]
        sides = [(width * reach, shift) for (_, _, width, shift), reach in zip(fit, BODY_REACHES if sheet == "body" else [1] * 3)]
        (top, new_top, *_), (bottom, new_bottom, *_) = fit[0], fit[-1]
        if sheet in ("body", "leg", "arm", "cape"):  # what lies beyond the fit's ends only moves
            thicker = 10 * max(0, fit[1][2] - 1) if sheet in ("arm", "leg") else 0
            up, down = up + top - new_top + thicker, down - bottom + new_bottom + thicker
        else:
            up, down = up * fit[0][2], down * fit[0][2]
        across = 2 * math.ceil(max(max(right * by + shift - x, left * by - shift + x) for by, shift in sides) + 1)
        height = 2 * math.ceil(max(up - y, down + y) + 1)
        place = f" at={across / 2 - x:g},{height / 2 - y:g}"
        parts = self.part(sheet, place) + (self.part("fist", place) if sheet == "weapon" else "")
        if sheet == "face":
            return f"sheet/face/{ids}/{MOODS}  {across}x{height}\n" + parts.replace("face", "face/$2")
        return f"sheet/{sheet}/{ids}  {across}x{height}\n{parts}"

    def recipes(self, ids):
        """The pictures on the bones of the heroes with these numbers, and how they stand for a portrait."""
        ids = f"({'|'.join(map(str, ids))})"
        places, changes = {"": (0, 0, 0)}, self.bones()
        for bone in BONES:
            turn, right, up, *_ = changes.get(bone["name"], (0, 0, 0))
            x, y, turn = bone.get("x", 0) + right, bone.get("y", 0) + up, bone.get("rotation", 0) + turn
            px, py, pturn = places[bone.get("parent", "")]
            if bone["name"] == "arm":  # cards cut off what is far from the face
                room = (64 * self.head + self.hunch + self.neck[0] - x) / (36 * self.arms)
                turn = max(turn, -math.degrees(math.asin(min(1, max(0.2, room)))))
            elif bone["name"] == "weapon":
                turn = Upright - pturn
            angle = math.radians(pturn)
            places[bone["name"]] = (px + x * math.cos(angle) + y * math.sin(angle), py - x * math.sin(angle) + y * math.cos(angle), pturn + turn)
        whole = ""
        for bone, names in STANDING:
            x, y, turn = places[bone]
            whole += self.part(names, f" move={x:.1f},{-y:.1f}" + (f" tilt={turn:g}" if turn else ""))
        x, y, _ = places["head"]
        return "".join(self.sheet(sheet, ids) for sheet in SHEETS) + f"""who/{ids}/whole
{whole}who/{ids}/bust
    part name=who/$1/whole move={(-x - 4) / self.head:.1f},{y / self.head + 52:.1f} zoom={1 / self.head:.2f}
"""


BUILDS = {
    "hero": Build("round", legs=(1.25, 1.05), trunk=1.1, widths=(1.18, 0.92, 1.05), arms=(1.12, 1.05), head=0.94, apart=2),
    "giant": Build("square", legs=(1.75, 1.3), trunk=1.22, widths=(1.6, 0.95, 1.3), arms=(1.35, 1.4), head=0.94, gear=1.1, apart=3),
    "brute": Build("square", legs=(0.95, 1.35), trunk=1.28, widths=(1.8, 1.1, 1.15), arms=(1.4, 1.7), head=0.86, gear=1.1, apart=8,
                   neck=(4, -8), turns={"arm": 10, "offArm": 10}),
    "stout": Build("square", legs=(0.9, 1.4), trunk=1.16, widths=(1.45, 1.6, 1.45), arms=(1.15, 1.45), head=0.92, apart=8, turns={"offArm": 14}),
    "round": Build("square", legs=(0.95, 1.3), trunk=1.18, widths=(1.2, 2.4, 1.25), arms=(1.4, 1.3), head=0.92, apart=4, hem=-12,
                   turns={"arm": -8, "offArm": 28}),
    "reed": Build("fine", legs=(1.7, 0.85), trunk=1.22, widths=(0.95, 0.7, 0.75), arms=(1.25, 0.85), head=0.9),
    "bent": Build("fine", legs=(1.15, 0.9), trunk=1.15, widths=(1.2, 1.15, 0.95), arms=(1.45, 0.85), head=0.92, hunch=16, back=-12, neck=(17, -10),
                  turns={"arm": -6, "offArm": -4}),
    "slight": Build("round", legs=(1.75, 0.8), trunk=1.04, widths=(0.8, 0.66, 0.95), arms=(1.2, 0.78), head=0.93,
                    turns={"legFar": -12, "legNear": 4, "hip": -3, "head": 3}),
    "queen": Build("fine", legs=(1.7, 0.8), trunk=1.04, widths=(0.85, 0.62, 1.7), arms=(1.15, 0.78), head=0.91, turns={"offArm": 14}),
    "child": Build("round", legs=(0.7, 0.95), trunk=0.78, widths=(0.88, 0.95, 0.92), arms=(0.8, 0.95), head=0.98),
    "rider": Build("square", legs=(1.3, 1.15), trunk=1.06, widths=(1.3, 1.05, 1.3), arms=(1.15, 1.25), head=0.92, apart=5,
                   turns={"legFar": -15, "legNear": 14, "offArm": 20}),
    "titan": Build("square", legs=(1.45, 1.9), trunk=1.6, widths=(2.2, 1.3, 1.5), arms=(1.8, 1.9), head=0.78, gear=1.2, apart=9, neck=(4, -14),
                   turns={"arm": 14, "offArm": 4}),
}
