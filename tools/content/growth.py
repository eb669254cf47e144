"""What makes the whole team stronger: recruiting, legends, artifacts and treasures."""
from roster import BY_ID, ELEMENT_NAMES, HEROES
from things import *
from writer import settings, table, texts

R = [hero.id for hero in HEROES if hero.rarity == 1]
SR = [hero.id for hero in HEROES if hero.rarity == 2]
SSR = [hero.id for hero in HEROES if hero.rarity == 3]
DRAWN = [id for id in SSR if id not in (1001, 1101, 1201, 1301, 1603, 1701, 1802, 2001)]  # outside seasons and banners

SPECIAL_RATES, SEASON_RATES = (1.56, 1.56, 1.56, 1.56), (1.57, 1.56, 1.56, 1.56)  # per cent, of the featured heroes
# Chances of all other heroes by kind of draw, in per cent: all R, all SR, all SSR. The local server uses them.
CHANCES = {1: (63.24, 33.5, 3.26), 2: (33.7, 59.08, 0.97), 3: (59.48, 32.32, 1.95)}


def chances():
    for kind, featured in {1: (), 2: SPECIAL_RATES, 3: SEASON_RATES}.items():
        assert abs(sum(CHANCES[kind] + featured) - 100) < 0.02, f"The chances of draw {kind} aren't 100 % together"
    table("bar/tz_barProbabilityCsv", "barType,probability1,probability2,probability3,probability4",
          [[kind, *(f"{share:.2f}%" for share in reversed(shares)), "0.00%"] for kind, shares in CHANCES.items()])
    of_heroes = []
    for kind, shares in CHANCES.items():
        best = SSR if kind == 3 else DRAWN
        featured = len(SEASON_RATES) if kind == 3 else 0  # these can't be drawn a second way
        counts = len(R), len(SR), len(best) - featured
        for rarity, (ids, share, count) in enumerate(zip((R, SR, best), shares, counts), 1):
            of_heroes += [[kind, id, rarity, round(share / count, 7)] for id in ids]
    table("bar/tz_barProbabilityDetailCsv", "barType,heroId,rarity,probability", of_heroes)


def recruiting():
    settings("bar/tz_barBaseJson", {
        "normal": {
            "targetNum": 20,
            "targetAwardList": [[9, 3001002, 10]],
            "rareRate": [0, 0, 20, 100],
            "showHeroId": [1102, 1113, 1801]
        },
        "special": {
            "targetNum": 20,
            "targetAwardList": [[9, 3001002, 15]],
            "rareRate": [50, 80, 100],
            "mainHeroRate": [20, 20, 20, 20]
        }
    })

    def pool(*groups):  # sub-pool, heroes, weight, VIP level of all and of some
        return [[5, id, 1, sub, weight, late.get(id, vip)] for sub, ids, weight, vip, late in groups for id in ids]

    columns = "type,id,count,poolType,weight,vipLimit"
    table("bar/tz_barPoolNormalCsv", columns, pool(
        (1, [1891], 100, 0, {}), (2, [1010, 1107, 1203, 1210, 1302, 2101, 2201, 2301, 2401], 50, 0, {}),
        (3, SR, 100, 0, {}), (4, DRAWN, 50, 0, {1501: 4, 1801: 4}), (5, R, 467, 0, {}), (5, SR, 193, 0, {}),
        (5, DRAWN, 3, 1, {1304: 2, 1501: 4, 1801: 4})
    ))
    table("bar/tz_barSpecialPoolCsv", columns, pool(
        (3, SR, 276, 0, {}), (5, R, 160, 0, {}), (5, SR, 236, 0, {}), (5, DRAWN, 3, 0, {1304: 4, 1501: 4, 1801: 4})
    ))

    chances()
    banners = [(1106, 1302, 1602, 1803), (1401, 2201, 2301, 2401), (1102, 1107, 1210, 1603), (1003, 1204, 1601, 1902),
               (1201, 1203, 1901, 2101)]
    for element, heroes in enumerate(banners, 1):
        assert {BY_ID[id].element for id in heroes} == {element}, f"banner {element} is named after its heroes' element"
    table(
        "bar/tz_barSpecialHeroCsv",
        "id,mainHero,otherHero1,otherHero2,otherHero3,sceneId,heroRate1,heroRate2,heroRate3,heroRate4,"
        "name=language.barSpecialHero.name.{id},bartabbg=image/tz_bar/barlimit_special{id}.png",
        [[n, *heroes, 180 + n, *SPECIAL_RATES] for n, heroes in enumerate(banners, 1)]
    )


# Name, picture, element of its signs, battle and window animation, what its big skill does, and its eight other skills
LEGENDS = [
    ("Thousand Arrows", "🏹", 2, "feng", "Arrows hit all enemies three times, each for %s%% of your power.", [
        "Physical attack rises by 10%, and your heroes land critical hits 15% more often.",
        "Your heroes' physical defence rises by 10%, their damage bonus by 15%.",
        "Each arrow may inflict an [language.heroBuff.name.104].",
        "Your heroes block 15% more, and enemies lose 10% of their physical attack.",
        "Your heroes aim 15% better, and enemies lose 10% of their physical defence.",
        "Critical hits deal 10% more damage.", "Your heroes dodge 15% more often, and enemies lose 10% of their health.",
        "Sometimes a fourth wave of arrows follows."
    ]),
    ("Judgement of the Sky", "🔨", 1, "dian", "Five bolts hit random enemies, each for %s%% of your power.", [
        "Your heroes' physical defence rises by 10%, their damage bonus by 15%.",
        "Your heroes block 15% more, and enemies lose 10% of their physical attack.",
        "Each bolt leaves its target [language.heroBuff.name.113].",
        "Your heroes aim 15% better, and enemies lose 10% of their physical defence.",
        "Physical attack rises by 10%, and your heroes land critical hits 15% more often.",
        "Each blow that lands heals your hero by 1% of their health.",
        "Health rises by 10%, and your heroes resist critical hits 15% more often.", "Sometimes two more bolts follow."
    ]),
    ("Embrace of the Sea", "🔱", 4, "shui", "All your heroes get a shield worth %s%% of your power.", [
        "Your heroes aim 15% better, and enemies lose 10% of their magic defence.",
        "Your heroes dodge 15% more often, and enemies lose 10% of their physical defence.",
        "The shield may wash away harmful effects and make its hero [language.heroBuff.name.109].",
        "Enemies lose 10% of their health and resist critical hits 15% less often.",
        "Your heroes' magic attack rises by 10%, and enemies lose 15% of their damage bonus.",
        "Heroes who dodge recover 10% of their health.",
        "Physical attack rises by 10%, and your heroes block 15% more.",
        "The shield may become a [language.heroBuff.name.405]."
    ]),
    ("Heart of the Volcano", "🗡️", 3, "huo",
     "Fire hits each enemy for %s%% of your power. Each of your heroes gets a [language.heroBuff.name.402].", [
         "Magic attack rises by 10%, and your heroes land critical hits 15% more often.",
         "Your heroes resist critical hits 15% more often, and enemies lose 10% of their magic attack.",
         "The fire may leave enemies [language.heroBuff.name.105].",
         "Magic defence rises by 10%, and your heroes block 15% more.",
         "Your heroes aim 15% better, and enemies lose 10% of their magic defence.",
         "Your heroes take 10% less damage from critical hits.",
         "Your heroes dodge 15% more often, and enemies lose 10% of their health.",
         "The fire may leave enemies [language.heroBuff.name.121]."
     ]),
    ("Break of Dawn", "🛡️", 1, "guang", "Light hits one enemy in the back row for %s%% of your power. Nothing can stop it.",
     [
         "Your heroes' magic attack rises by 10%, their damage bonus by 15%.",
         "Your heroes block 15% more, and enemies lose 10% of their magic attack.",
         "The light may leave its target [language.heroBuff.name.108].",
         "Magic defence rises by 10%, and enemies dodge 15% less often.",
         "Enemies lose 10% of their magic defence and land critical hits 15% less often.",
         "Heroes who finish off an enemy with a bolt, a crystal, thorns or the like recover 10% of their health.",
         "Health rises by 10%, and your heroes resist critical hits 15% more often.",
         "The light deals 30% more damage to enemies below half health."
     ]),
    ("Dance of Shadows", "🌙", 5, "an", "Calls back a fallen hero, or heals the weakest one, for %s%% of your power.", [
        "Physical attack rises by 10%, and your heroes aim 15% better.",
        "Physical defence rises by 10%, and your heroes dodge 15% more often.",
        "Sometimes two heroes are called back.",
        "Enemies lose 10% of their physical attack and land critical hits 15% less often.",
        "Enemies lose 10% of their physical defence and resist critical hits 15% less often.",
        "Your weakest hero takes 30% less damage.",
        "Enemies lose 10% of their health and 15% of their damage bonus.",
        "Whoever comes back is [language.heroBuff.name.303] for a moment."
    ])
]
# Per cent of the player's power in each blow or help. Arrows hit 18 times, the light once; so the bow won most by far.
LEGEND_STRENGTH = {1: 1, 2: 2, 3: 4, 4: 2, 5: 4, 6: 4}
LEGEND_BUFFS = {104: 104, 204: 113, 304: 109, 309: 405, 401: 402, 404: 105, 409: 121, 504: 108, 609: 303}


def formations():
    table(
        "formation/tz_formationCsv",
        "id,riseEffectId,actSkill,pasSkill,icon,path,battlePath,"
        "name=language.formation.name.{id},desc=language.formation.desc.{id}",
        [[
            n, 710 + n, n * 100 + 1, list(range(n * 100 + 2, n * 100 + 10)), f"legend/{n}",
            f"effect/jianpo/shenbing{n}/ui_{legend[3]}", f"effect/ui_battle/battle_{legend[3]}"
        ] for n, legend in enumerate(LEGENDS, 1)]
    )
    passive = ["blade", "shield", "up", "wall", "mark", "burst", "heal", "crown"]
    names = ["First Gift", "Guard", "Sign", "Wall", "True Aim", "Rage", "Grace", "Crown"]
    rows, words = [], {}
    for n, (name, _, element, _, active, others) in enumerate(LEGENDS, 1):
        icons = f"skill/{ELEMENT_NAMES[element]}"
        kind = ["Wind", "Thunder", "Tide", "Flame", "Sun", "Night"][n - 1]
        for place, text in enumerate([active, *others], 1):
            id = n * 100 + place
            buffs = [LEGEND_BUFFS[id]] if id in LEGEND_BUFFS else []
            strength = LEGEND_STRENGTH[n]
            rows.append([id, 1, 0, 150, strength, strength / 10, buffs, f"legend/{n}"] if place ==
                        1 else [id, 2, 10 * (place - 1), 140, 0, 0, buffs, f"{icons}/{passive[place - 2]}"])
            words[f"name.{id}"] = name if place == 1 else f"{kind}'s {names[place - 2]}"
            words[f"desc.{id}"] = text
    table(
        "formation/tz_formationSkillCsv",
        "id,type,unlock,fvBase,base1,lvlFactor,buffList,icon,"
        "name=language.formationSkill.name.{id},desc=language.formationSkill.desc.{id}",
        rows
    )
    texts("formationSkill", words)

    steps = [100, 200, 300, 400, 500, 1000, 2000, 3000, 4000, 5000, 10000, 20000, 50000, 100000, 500000, 1000000]
    table("formation/tz_formationUpgradeCsv", "lvl,exp", [[level, steps[(level - 1) // 5]] for level in range(1, 81)])
    grades = [(0, 1), (20, 5), (30, 10), (40, 20), (50, 40), (60, 60), (70, 80), (80, 100)]
    table("formation/tz_formationGradeCsv", "id,grade,lvl,costList", [
        [n, grade, level, [(3, 31700 + n, cost)]] for n in range(1, 7) for grade, (level, cost) in enumerate(grades)
    ])
    tries = [(0, 0.5, 100), (0, 1, 100), (0, 0.8, 80), (0, 0.7, 70), (0, 0.6, 60), (50, 0.5, 50), (50, 0.4, 40),
             (60, 0.3, 30), (60, 0.2, 20), (70, 0.1, 10), (70, 0.1, 10), (80, 0.08, 8), (80, 0.08, 8), (80, 0.06, 6),
             (80, 0.06, 6), (80, 0.04, 4), (80, 0.04, 4), (80, 0.02, 2), (80, 0.02, 2), (80, 0.01, 1), (80, 0.01, 1)]
    table("formation/tz_formationActSkillUpgradeCsv", "lvl,formationLvl,rate,bless,fvFactor,costList", [[
        level, need, rate, bless, round(1 + level * 2 / 15, 2),
        [(3, 31801, 10 if level < 6 else 20 if level < 11 else 50 if level < 16 else 100)]
    ] for level, (need, rate, bless) in enumerate(tries)])


def artifacts():
    buffs = [31101, 31201, 31202, 31301, 31302, 31303, 31304, 31401, 31402, 31403]
    table(
        "artifact/tz_artifactCsv",
        "id,quality,propsId,buffId,phaseBase,phaseGrowth,fvBase,fvGrowth,icon,name=language.artifact.name.{id}",
        [[
            n, 5 if n <= 45 else 6 if n <= 75 else 7, artifact_props(n), buffs[(n - 1) % 10],
            *[0.004 if n <= 45 else 0.006 if n <= 75 else 0.008] * 2, 0.001, 0.001, picture
        ] for n, picture in enumerate(ARTIFACTS, 1)]
    )
    rates = [(4, 0.004), (8, 0.002), (12, 0.008), (16, 0.004), (19, 0.012), (22, 0.006), (25, 0.02), (28, 0.01),
             (29, 0.04), (30, 0.02)]
    table(
        "artifact/tz_artifactFateCsv",
        "id,buffId,fvBase,fvGrowth,phaseBase,phaseGrowth,setList,icon,name=language.artifactFate.name.{id}",
        [[
            n, 50001 + (n - 1) % 7, 600, 600, *[next(rate for last, rate in rates if n <= last)] * 2,
            [3 * n - 2, 3 * n - 1, 3 * n], ARTIFACTS[3 * n - 3]
        ] for n in range(1, 31)]
    )
    table("artifact/tz_artifactQualityCsv", "quality,atk,def,hp,atkGrowth,defGrowth,hpGrowth,melting",
          [[n, atk, atk // 2, atk * 5, 10, 10, 10, (3, 4220401, 1)]
           for n, atk in enumerate((50, 60, 80, 100, 120, 140, 160), 1)])
    table("artifact/tz_artifactStarCsv", "star,unlockLvl,attrRate",
          [[star, 10 * star, round(1 + star / 10, 1)] for star in range(9)])
    # Every tenth level costs the artifact's own piece again.
    table("artifact/tz_artifactUpgradeCsv", "lvl,phase,playerLV,costSelf,costList", [[
        level, 1 + level // 20, 57 if level < 10 else 60 if level < 20 else min(60 + level // 4, 80),
        1 if level == 1 else 0 if level % 10 else {10: 2, 20: 3}.get(level, 1),
        [] if level == 1 else [(3, 4160401, 1 + level // 25)]
    ] for level in range(1, 101)])


def treasures():
    # What each hall gives to its heroes. Speed would do next to nothing: it only decides who of a pair acts first.
    attributes = {1: [4, 5, 12], 2: [7, 8, 4], 3: [4, 6, 5]}
    base = {4: (225, 70), 5: (30, 9), 6: (18, 5), 7: (30, 9), 8: (18, 5), 12: (10, 2)}
    rows = []
    for n, picture in enumerate(TREASURES, 1):
        hall, quality = 1 + (n - 1) % 3, 4 + (n - 1) // 18
        chosen = [attributes[hall][k % 3] for k in range(n // 3, n // 3 + quality - 3)]
        rows.append([
            n, quality, hall, 35000 + n,
            [(kind, *(value * 2**(quality - 4) for value in base[kind])) for kind in chosen], picture
        ])
    table(
        "treasure/tz_treasureCsv",
        "id,quality,heroType,itemId,attrGrowth,icon,name=language.treasure.name.{id},desc=language.treasure.desc.{id}",
        rows
    )
    table("treasure/tz_treasureQualityCsv", "quality,maxLvl,decompose",
          [[n, 10 * n - 20, (1, 35, 2**(n - 4) * 10)] for n in (4, 5, 6)])
    table("treasure/tz_treasureUpgradeCsv", "lv,cost,roleLvl",
          [[n, 1 + (n - 1) // 20, min(20 + 2 * n, 80)] for n in range(1, 41)])


def make():
    recruiting()
    formations()
    artifacts()
    treasures()
