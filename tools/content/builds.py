"""How figures are built. Each build's few numbers shape both the drawings of assets/picture and the bones of
humanoid.json, so that every hat and every movement fits everybody."""
import json
import math
import os

from writer import ROOT

with open(os.path.join(ROOT, "assets/skeleton/humanoid.json"), encoding="utf-8") as file:
    BONES = json.load(file)["bones"]
RIGHT, UP = ({bone["name"]: bone.get(axis, 0) for bone in BONES} for axis in "xy")  # where each rests on its parent

MOODS = "(calm|blink|strike|hurt|fallen|cheer|dizzy)"
# How far drawings (assets/picture/wear_*.txt) reach from their origin: left, right, down, up
SHEETS = {
    "cape": (116, 34, 106, 66), "nape": (118, 118, 72, 200), "arm": (28, 24, 50, 20), "leg": (18, 26, 44, 12),
    "body": (62, 58, 46, 78), "head": (90, 70, 54, 112), "face": (44, 56, 0, 80), "top": (114, 114, 36, 200),
    "weapon": (62, 66, 74, 158), "shield": (44, 44, 50, 50)
}
BODY_REACHES = [1, 0.65, 0.85]  # of that, at its shoulders, belly and hem: furs and scarves are wide, belts aren't
# What a figure at rest consists of, from back to front, and the bones that hold it
STANDING = [("cape", "cape"), ("head", "nape"), ("pet", "pet"), ("arm", "arm"), ("legFar", "leg"), ("legNear", "leg"),
            ("hip", "body"), ("offArm", "arm"), ("head", "head face/calm top"), ("shield", "shield"),
            ("weapon", "weapon"), ("weapon", "fist")]


def evenly(by):
    return [(-200, -200 * by, by, 0), (200, 200 * by, by, 0)]


def moved(fit, y):
    """To which height a fit moves what is drawn at y (as engine/draw/fit.cpp does)."""
    for (start, new_start, *_), (end, new_end, *_) in zip(fit, fit[1:]):
        if start <= y <= end:
            return new_start + (y - start) / (end - start) * (new_end - new_start)
    end, new_end, *_ = fit[0] if y < fit[0][0] else fit[-1]
    return y - end + new_end


class Build:
    """All sizes are factors, all shifts are in the drawings' units."""

    def __init__(self, face, legs, trunk, widths, arms, head, gear=1, hunch=0, neck=(0, 0), back=0, apart=0, hem=0, **turns):
        self.face = face  # the shape of men's heads
        self.legs, self.leg_width = legs
        self.trunk, self.widths = trunk, widths  # widths: of shoulders, belly and hem
        self.arms, self.arm_width = arms
        self.head, self.gear = head, gear  # gear: what the hands hold
        self.hunch, self.neck, self.back = hunch, neck, back  # how far forward: shoulders, head (and up), belly
        self.apart, self.hem = apart, hem  # how far the feet are apart; how much lower skirts reach
        # Degrees, by bone. What the hands hold stays upright.
        self.turns = {"weapon": -turns.get("arm", 0), "shield": -turns.get("offArm", 0), **turns}
        self.lift = UP["legNear"] * (self.legs - 1)  # of the hip
        self.rise = UP["head"] * (trunk - 1)  # of the shoulders above it

    def bones(self):
        """{bone: turn, right, up, width, how far animations turn it}, which change the skeleton's own"""
        wide, spread = RIGHT["arm"] * (self.widths[0] - 1), RIGHT["legFar"] * (self.widths[2] - 1) + self.apart
        behind = 14 * (max(self.widths) - 1)  # figures fall and sway about their heels
        hands = {bone: (0, UP[bone] * (self.arms - 1)) for bone in ("weapon", "shield", "fxdummy_hand")}
        places = {
            "root": (-behind, 0), "hip": (behind, self.lift), "legFar": (behind + spread, self.lift),
            "legNear": (behind - spread, self.lift), "cape": (self.hunch, self.rise),
            "head": (self.hunch + self.neck[0], self.rise + self.neck[1]), "arm": (self.hunch + wide, self.rise),
            "offArm": (self.hunch - wide, self.rise), **hands, "fxdummy_behit": (0, self.rise / 2),
            "fxdummy_Head": (behind, self.height(105) - 211), "trail": (behind + wide, self.lift + self.rise / 2),
            "pet": (min(0, 10 - wide - spread), 0)
        }
        bones = {bone: [self.turns.get(bone, 0), round(x, 1), round(y, 1)] for bone, (x, y) in places.items()}
        for leg in ("legFar", "legNear"):  # long legs make the same steps at smaller angles, or skirts couldn't hide them
            bones[leg] += [1, round(min(1, 1 / self.legs), 2)]
        return {"ground": [0, 0, 0, round((max(self.widths) + 2) / 3, 2)], **bones}

    def height(self, above_neck):
        """Of what reaches so far above the neck on a head as it is drawn."""
        return UP["hip"] + UP["head"] + self.lift + self.rise + self.neck[1] + above_neck * self.head

    def fit(self, sheet):
        """How its drawings change: at which height, to which height, how much wider, how much further right."""
        shoulders, belly, hem = self.widths
        hand, cape = -UP["weapon"] * (self.arms - 1), (1 + shoulders) / 2
        behind = -round(26 * max(0, cape - belly), 1)  # or its edge would look like a line beside a slim waist
        return {
            "body": [(-62, -62 * self.trunk, shoulders, self.hunch), (-24, -24 * self.trunk, belly, self.back),
                     (34, 34 + self.lift + self.hem, hem, 0)],
            "leg": [(-4, -4, min(1, self.leg_width), 0), (24, 24 + self.lift, self.leg_width, 0),
                    (40, 40 + self.lift, (1 + self.leg_width) / 2, 0)],
            "arm": [(-10, -10 * self.arm_width, self.arm_width, 0), (36, 36 + hand, self.arm_width, 0)],
            "cape": [(0, 0, cape, 0), (40, 40, cape, behind), (70, 70, cape, behind),
                     (90, 90 + self.lift + self.rise, cape, behind)],
            "fist": evenly(max(self.arm_width, (1 + self.arm_width) / 2)),
            "weapon": evenly(self.gear), "shield": evenly(self.gear), "pet": evenly(1)
        }.get(sheet, evenly(self.head))

    def part(self, names, place):
        """A recipe's line that inserts drawings of the hero whose number the recipe's name matched."""
        fit = self.fit(names.split()[0])
        heights = ",".join(f"{at:g}:{to:g}:{width:g}" + (f":{shift:g}" if shift else "") for at, to, width, shift in fit)
        names = ",".join(f"who/$1/{name}" for name in names.split())
        return f"    part name={names}{place}" + (f" fit={heights}" if fit != evenly(1) else "") + "\n"

    def sheet(self, sheet, ids):
        """The picture on a bone, as large as this build needs. Its middle stays where the skeleton holds it."""
        left, right, down, up = SHEETS[sheet]
        x, y = (right - left) / 2, (up - down) / 2
        fit = self.fit(sheet)
        thicker = 10 * max(0, fit[1][2] - 1) if sheet in ("arm", "leg") else 0
        up, down = thicker - moved(fit, -up), thicker + moved(fit, down)
        reaches = BODY_REACHES if sheet == "body" else [1] * len(fit)
        sides = [max(right * width * reach + shift - x, left * width * reach - shift + x)
                 for (_, _, width, shift), reach in zip(fit, reaches)]
        across, high = 2 * math.ceil(max(sides) + 1), 2 * math.ceil(max(up - y, down + y) + 1)
        place = f" at={across / 2 - x:g},{high / 2 - y:g}"
        if sheet == "face":
            return f"sheet/face/{ids}/{MOODS}  {across}x{high}\n" + self.part("face", place).replace("face", "face/$2")
        fist = self.part("fist", place) if sheet == "weapon" else ""
        return f"sheet/{sheet}/{ids}  {across}x{high}\n{self.part(sheet, place)}{fist}"

    def places(self):
        """{bone: right, down, turn} of a figure that stands for its portrait"""
        places, changes = {"": (0, 0, 0)}, self.bones()
        for bone in BONES:
            turn, x, y, *_ = changes.get(bone["name"], (0, 0, 0))
            x, y, turn = x + bone.get("x", 0), y + bone.get("y", 0), turn + bone.get("rotation", 0)
            right, down, tilt = places[bone.get("parent", "")]
            if bone["name"] == "arm":  # long ones hang down: portraits cut off what is far from the face
                room = (64 * self.head + self.hunch + self.neck[0] - x) / (-UP["weapon"] * self.arms)
                turn = max(turn, -math.degrees(math.asin(min(1, max(0.2, room)))))
            elif bone["name"] == "weapon":
                turn = 18 - tilt
            sine, cosine = math.sin(math.radians(tilt)), math.cos(math.radians(tilt))
            places[bone["name"]] = right + x * cosine + y * sine, down + x * sine - y * cosine, tilt + turn
        return places

    def recipes(self, ids):
        """The pictures of the heroes with these numbers: on their bones, standing, and with the face on the origin."""
        ids, places = f"({'|'.join(map(str, ids))})", self.places()
        text = "".join(self.sheet(sheet, ids) for sheet in SHEETS) + f"who/{ids}/whole\n"
        for bone, names in STANDING:
            right, down, tilt = places[bone]
            text += self.part(names, f" move={right:.1f},{down:.1f}" + (f" tilt={tilt:.0f}" if tilt else ""))
        right, down, _ = places["head"]
        return text + f"who/{ids}/bust\n    part name=who/$1/whole " \
            f"move={(-right - 4) / self.head:.1f},{52 - down / self.head:.1f} zoom={1 / self.head:.2f}\n"


BUILDS = {
    "hero": Build("round", legs=(1.25, 1.05), trunk=1.1, widths=(1.18, 0.92, 1.05), arms=(1.12, 1.05), head=0.94, apart=2),
    "giant": Build("square", legs=(1.75, 1.3), trunk=1.22, widths=(1.6, 0.95, 1.3), arms=(1.35, 1.4), head=0.94, gear=1.1,
                   apart=3),
    "brute": Build("square", legs=(0.95, 1.35), trunk=1.28, widths=(1.8, 1.1, 1.15), arms=(1.4, 1.7), head=0.86, gear=1.1,
                   neck=(4, -8), apart=8, arm=10, offArm=10),
    "stout": Build("square", legs=(0.9, 1.4), trunk=1.16, widths=(1.45, 1.6, 1.45), arms=(1.15, 1.45), head=0.92, apart=8,
                   offArm=14),
    "round": Build("square", legs=(0.95, 1.3), trunk=1.18, widths=(1.2, 2.4, 1.25), arms=(1.4, 1.3), head=0.92, apart=4,
                   hem=-12, arm=-8, offArm=28),
    "reed": Build("fine", legs=(1.7, 0.85), trunk=1.22, widths=(0.95, 0.7, 0.75), arms=(1.25, 0.85), head=0.9),
    "bent": Build("fine", legs=(1.15, 0.9), trunk=1.15, widths=(1.2, 1.15, 0.95), arms=(1.45, 0.85), head=0.92, hunch=16,
                  neck=(17, -10), back=-12, arm=-6, offArm=-4),
    "slight": Build("round", legs=(1.75, 0.8), trunk=1.04, widths=(0.8, 0.66, 0.95), arms=(1.2, 0.78), head=0.93,
                    hip=-3, legFar=-12, legNear=4),
    "queen": Build("fine", legs=(1.7, 0.8), trunk=1.04, widths=(0.85, 0.62, 1.7), arms=(1.15, 0.78), head=0.91, offArm=14),
    "child": Build("round", legs=(0.7, 0.95), trunk=0.78, widths=(0.88, 0.95, 0.92), arms=(0.8, 0.95), head=0.98),
    "rider": Build("square", legs=(1.3, 1.15), trunk=1.06, widths=(1.3, 1.05, 1.3), arms=(1.15, 1.25), head=0.92, apart=5,
                   legFar=-15, legNear=14, offArm=20),
    "titan": Build("square", legs=(1.45, 1.9), trunk=1.6, widths=(2.2, 1.3, 1.5), arms=(1.8, 1.9), head=0.78, gear=1.2,
                   neck=(4, -14), apart=9, arm=14, offArm=4),
}
