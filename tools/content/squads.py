"""The enemies' squads: who stands where, and why."""
from hero_growth import FATES, KNOWN_FATES
from roster import HEROES, TYPES


def idea(front, back, strength=1):
    """The roles in both rows, and how strong the enemies may be for a fight as hard as others. "-" is an empty place.
    tests/whole/fights_test.cpp measures that, and whether another line-up pays."""
    return f"{front} {back}".split(), strength


USUAL = [
    # A wall, and healers behind it: reach them, or outlast them.
    idea("guard guard guard", "healer archer healer", 0.95),
    # Archers without cover, who fall at a touch and kill as fast.
    idea("archer archer archer", "archer archer archer", 1.1),
    # Spells for everybody at once, from behind a wall with a gap.
    idea("guard - guard", "mage mage mage", 1.05),
    # Three who fell whoever faces them.
    idea("brute brute brute", "- healer -", 1.15),
    # Riders aim at the back row.
    idea("guard brute guard", "rider rider rider", 0.95),
    # Dancers make the strong still stronger.
    idea("brute brute brute", "dancer - dancer", 1.1),
    # Few, and all of them behind one broad back.
    idea("- guard -", "archer healer archer", 1.3),
    # All on one flank: whoever faces them bears the fight.
    idea("guard brute -", "healer mage -", 1.15),
    # A little of everything.
    idea("brute guard brute", "mage archer mage", 0.9),
    # Nobody here stays wounded: strike one at a time, and hard.
    idea("healer guard healer", "mage healer mage"),
    # The strong hold the wings, and dance.
    idea("brute dancer brute", "archer - archer", 1.15),
    # Casters who cheer each other on, and only one to shield them.
    idea("- guard -", "mage dancer mage", 1.2),
    # Poisoners, who win if the fight is long.
    idea("guard guard guard", "poisoner poisoner poisoner", 0.95)
]
# Whom a chapter brings for the first time, behind a wall that lets them live until their skill is ready.
NEWCOMERS = idea("guard guard guard", "new new new")
# Outside the trials, a captain's fall ends the fight.
LED = [
    # A captain behind his guard.
    idea("guard guard guard", "archer captain archer"),
    # A captain in front, whom three healers keep alive.
    idea("brute captain brute", "healer healer healer", 0.95),
    # A captain for whom everybody dances.
    idea("guard captain guard", "dancer dancer dancer"),
    # A captain in an open corner: whoever stands across can end the fight before the others decide it.
    idea("brute brute -", "archer healer captain", 0.95),
    # Friends, who share a fate.
    idea("- captain -", "friend healer friend"),
    # A captain who draws the blows while his archers shoot.
    idea("- captain -", "archer archer archer", 1.15),
    # A captain with nobody before him: put your strongest across.
    idea("guard - guard", "mage captain mage")
]
# The usual six of a regular player lose these, or barely win; they are easier for those who answer them. One comes in
# each chapter from the third on. The line-up's arrows call for agile heroes against a sage, and for strong ones against
# a champion: for those who can stand up to them.
ANSWERED = [
    # Nobody stands before the sage: whoever is across reaches him at once.
    idea("guard - guard", "mage sage mage", 1.35),
    # The same gap, and archers who punish those who are late.
    idea("guard - guard", "archer sage archer", 1.55),
    # One champion, alone.
    idea("- champion -", "- - -", 3.1),
    # A thick wall with one gap.
    idea("brute - brute", "brute sage brute", 1.3),
    # A sage on an open flank.
    idea("- guard guard", "sage archer archer", 1.45)
]
LEADERS = {"captain": (1, 2, 3), "sage": (TYPES["int"],), "champion": (TYPES["agi"],)}

ROLES = {  # by what the heroes' skills are good for
    "guard": [1491, 1292, 2391, 1003, 1011, 1112, 1212, 1401, 1501, 1604, 1803, 1901, 1902],
    "brute": [1092, 1591, 1893, 1001, 1010, 1013, 1101, 1102, 1211, 1213, 1301, 1601, 1602],
    "archer": [1091, 1192, 1291, 1113, 1402, 1802, 1804],
    "rider": [1891, 2091, 1203, 2001, 2101, 2201],
    "mage": [1191, 1293, 1012, 1107, 1111, 1201, 1210, 1302, 1603, 1701, 1805],
    "healer": [1791, 1204, 1702, 1801, 1903],
    "dancer": [1892, 1106],
    "poisoner": [1304, 2301, 2401],
    "friend": [hero.id for hero in HEROES if hero.rarity > 1]  # of the captain, by their fates
}
# The campaign's chapter that brings a kind of soldier. Captains join the ranks later, by rarity.
DEBUTS = {1191: 2, 1893: 2, 1292: 3, 1291: 4, 2391: 5, 2091: 6, 1092: 7, 1891: 8, 1892: 9, 1293: 10}
JOIN = {1: 1, 2: 11, 3: 18}
WEST_TO_EAST = [6, 5, 1, 2, 7, 8, 15, 4, 14, 13, 12, 11, 3, 10, 9]


def people(country, captains=False):
    """All soldiers or captains, starting with this country's and its neighbours'."""
    here = WEST_TO_EAST.index(country)
    return sorted((hero for hero in HEROES if (hero.rarity > 1) == captains),
                  key=lambda hero: (abs(WEST_TO_EAST.index(hero.country) - here), hero.rarity))


def able(role, chapter, country):
    """Who can play a role by this chapter: its newcomers first, then people from nearby."""
    debut = {hero: DEBUTS.get(hero.id, JOIN[hero.rarity]) for hero in people(country) + people(country, True)}
    heroes = [hero for hero in debut if debut[hero] <= chapter and (role == "new" or hero.id in ROLES[role])]
    return sorted(heroes, key=lambda hero: debut[hero] != chapter)


def at_their_best(chapter):
    """The ideas in which the chapter's newcomers do what they are good at."""
    new = {hero for hero, debut in DEBUTS.items() if debut == chapter}
    return [idea for idea in USUAL if any(new & set(ROLES.get(role, [])) for role in idea[0])]


def leader(role, chapter, country, turn, captains):
    """The first of these captains who can play the role. Without them, it is one of six from nearby, who take turns with
    five or seven ideas: so each comes to lead them all."""
    fitting = [hero for hero in captains or people(country, True) if hero.type in LEADERS[role]]
    if captains:
        return fitting[0]
    heroes = [hero for hero in fitting if hero.rarity == 2 or chapter > 12][:6]
    return heroes[turn % len(heroes)]


def squad(ideas, chapter, country, turn, captains=()):
    """The captain's slot or 0, the six slots, and the idea's strength. Each turn brings another of the ideas for which
    the chapter has the people. The first of the captains who fits leads them."""
    possible = [(roles, strength) for roles, strength in ideas
                if all(able(role, chapter, country) for role in roles if role in ROLES)]
    roles, strength = possible[turn % len(possible)]
    place = next((n for n, role in enumerate(roles, 1) if role in LEADERS), 0)
    captain = leader(roles[place - 1], chapter, country, turn, captains) if place else None
    slots = []
    for n, role in enumerate(roles):
        if role == "-":
            slots.append(0)
        elif role in LEADERS:
            slots.append(20000 + captain.id)
        elif role == "friend":
            slots.append(10000 + (KNOWN_FATES | FATES)[captain.id][n % 3])
        else:
            kinds = [hero for hero in able(role, chapter, country) if hero is not captain]
            kinds = kinds[:1 if DEBUTS.get(kinds[0].id) == chapter else 5]  # newcomers come as a group
            slots.append(10000 + kinds[(turn + n % 2) % len(kinds)].id)
    return place, slots, strength
