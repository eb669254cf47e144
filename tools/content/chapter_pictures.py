"""How the chapters of the campaign look: recipes that combine the parts of assets/picture/campaign.txt."""
from writer import write

LANDS = {  # by country: the light and the trees
    1: ("day", "cypress"), 2: ("day", "oak"), 3: ("autumn", "fir"), 4: ("desert", "cypress"), 5: ("day", "oak"),
    6: ("autumn", "oak"), 7: ("day", "palm"), 8: ("desert", "palm"), 9: ("snow", "fir"), 10: ("day", "fir"),
    11: ("snow", "fir"), 12: ("jungle", "palm"), 13: ("autumn", "cypress"), 14: ("desert", "palm"),
    15: ("desert", "palm")
}
WIDTH, HEIGHT, MARGIN = 1120, 1480, 200  # of a map; a phone shows its middle


def chapter(number, country):
    light, tree = LANDS[country]
    name = f"image/tz_icon/force/fl_forcetag_{number}"
    site = f"campaign/{'site' if number % 2 else 'site_west'}/{country}/{light}/{tree}"
    return [
        f"campaign/chapter/{number} = campaign/ground/{light}", f"{name}_01.png = campaign/view/{light}",
        f"{name}_02.png {name}.png = {site}"
    ]


def chapter_map(id, country, stages, dots):
    """The road runs through stages and dots. Where it swings far to one side, there is room for a sight on the
    other."""
    land = "/".join(LANDS[country])
    way = [(360, -20), ((360 + stages[0][0]) / 2, 130)]
    for n, stage in enumerate(stages):
        way += [stage] + dots[2 * n:2 * n + 2]
    first, *rest = (f"{(x + MARGIN) * 100 / WIDTH:.1f} {y * 100 / HEIGHT:.1f}" for x, y in way)
    light = LANDS[country][0]
    lines = [
        f"backdrop/map_{id}  {WIDTH}x{HEIGHT}  detail=0.9", f"    picture name=campaign/land/{land}",
        f'    path d="M {first} S {" ".join(rest)}" road=62x50,{light}.path2,52x41,{light}.path'
    ]
    last = 0
    for x, y in stages[:-1]:
        if abs(x - 360) > 130 and y - last > 200:
            sight = ("lake", "hamlet", "camp")[(id + len(lines)) % 3]
            lines.append(f"    picture name=campaign/{sight}/{land} at={MARGIN + (190 if x > 360 else 530)},{y + 10} size=200,155")
            last = y
    return lines


def chapter_pictures(countries, maps):
    """countries: one per chapter; maps: (id, country, stages, dots)"""
    lines = [line for n, country in enumerate(countries, 1) for line in chapter(n, country)]
    lines += [line for map in maps for line in chapter_map(*map)]
    write("assets/picture/chapters.txt", "\n".join(lines) + "\n")
