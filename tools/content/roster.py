"""The heroes, as all other files of this folder use them."""
import os

HERE = os.path.dirname(__file__)
ELEMENTS = {"lightning": 1, "poison": 2, "fire": 3, "water": 4, "blood": 5}
ELEMENT_NAMES = {number: name for name, number in ELEMENTS.items()}
SCHOOLS = {1: "lightning", 2: "blood", 3: "fire", 4: "poison", 5: "water"}  # by the hundreds digit of learned skills
TYPES = {"agi": 1, "int": 2, "str": 3}
# By country: Rome, Greece, China, Persia, Gaul, Germania, Carthage, Egypt, Japan, Korea, Huns, India, Massagetae,
# Parthia, Assyria
COLORS = [
    "C94C4C", "3F7FD0", "E0A020", "8C54C8", "3E9A50", "6B7F46", "2FA0A8", "D8B040", "A98BD0", "4C9FE0", "8A5A34",
    "E07A2A", "7A3F9A", "A88850", "40708C"
]
SCENES = [108, 102, 103, 104, 105, 105, 106, 107, 109, 110, 111, 112, 111, 111, 101]


def read(name):
    with open(os.path.join(HERE, name), encoding="utf-8") as file:
        return [line.rstrip("\n").split("|") for line in file if line.strip() and not line.startswith("#")]


class Hero:

    def __init__(self, row):
        (self.id, self.model, self.type, self.element, self.attack, self.skill, self.ratio,
         self.buffs, self.signs, self.effect, self.about, self.hello, self.tap) = row
        self.id, self.ratio = int(self.id), int(self.ratio)
        self.type, self.element = TYPES[self.type], ELEMENTS[self.element]
        self.buffs = [int(buff) for buff in self.buffs.split()]
        self.signs = self.signs.split()
        self.country = self.id // 100 - 9
        self.color = COLORS[self.country - 1]
        rare = [1011, 1012, 1013, 1111, 1112, 1113, 1211, 1212, 1213, 1402, 1604, 1702, 1804, 1805, 1903]
        self.rarity = 1 if self.id % 100 > 90 else 2 if self.id in rare else 3
        self.near = self.attack == "near"


MAX_LEVEL = 200  # MAX_ROLE_LEVEL of the client: heroes, equipment and enemies follow the player up to here
HEROES = [Hero(row) for row in read("heroes.txt")]
BY_ID = {hero.id: hero for hero in HEROES}
BUFFS = {int(row[0]): row for row in read("buffs.txt")}
LEARNED = read("skills.txt")

# What a hero can teach others. Servers give out the books by the same list, so it stays as it is.
TEACHES = {
    1001: 303, 1003: 501, 1010: 102, 1011: 404, 1012: 403, 1013: 107, 1101: 508, 1102: 307, 1106: 103, 1107: 309,
    1111: 509, 1112: 407, 1113: 205, 1201: 202, 1203: 207, 1204: 503, 1210: 308, 1211: 109, 1212: 208, 1213: 306,
    1301: 104, 1302: 101, 1304: 406, 1401: 408, 1402: 206, 1501: 204, 1601: 507, 1602: 105, 1603: 304, 1604: 106,
    1701: 301, 1702: 506, 1801: 502, 1802: 405, 1803: 108, 1804: 305, 1805: 302, 1901: 203, 1902: 504, 1903: 505,
    2001: 201, 2101: 209, 2201: 401, 2301: 409, 2401: 402
}
for hero, skill in TEACHES.items():  # they start with it, and passives react to their own element
    passive = next(row for row in LEARNED if int(row[0]) == skill)[3] == "4"
    assert not passive or ELEMENT_NAMES[BY_ID[hero].element] == SCHOOLS[skill // 100], f"{hero} could never use {skill}"
HALLS = {
    1: [1010, 1101, 1203, 1301, 1304, 1802, 2001, 2101, 2201, 2301, 1113, 1211, 1213, 1402, 1804],
    2: [1106, 1107, 1201, 1204, 1210, 1302, 1603, 1701, 1801, 2401, 1012, 1111, 1702, 1805, 1903],
    3: [1001, 1003, 1102, 1401, 1501, 1601, 1602, 1803, 1901, 1902, 1011, 1013, 1112, 1212, 1604]
}
for hall, ids in HALLS.items():
    for hero_id in ids:
        BY_ID[hero_id].type = hall  # the halls take precedence


def name_states(text):
    """{105} becomes the name of a state, which the game fills in from its own table."""
    for buff in BUFFS:
        text = text.replace("{%d}" % buff, "[language.heroBuff.name.%d]" % buff)
    return text
