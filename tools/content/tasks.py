"""Tasks of all kinds, titles, seasons, and the milestones of a server."""
from growth import SEASON_RATES, SSR
from roster import BY_ID
from things import *
from writer import settings, table

LINKS = {
    102: "bar", 103: "bar", 104: "shop", 105: "friend", 106: "vip", 107: "vip", 108: "exchangeGold",
    109: "exchangeTili", 110: "forceelite", 121: "season", 201: "world", 202: "world", 203: "force", 204: "pata",
    206: "bgz", 207: "trialboss", 208: "trial", 209: "trial", 210: "arena", 228: "worldboss", 229: "worldboss",
    230: "friend", 231: "friend", 232: "forceelite", 301: "force", 302: "hero_levelup", 303: "force", 304: "peerage",
    312: "forceelite", 313: "pata", 314: "arena", 315: "grade", 321: "bar", 322: "hero_starup", 323: "hero_levelup",
    324: "hero_qualityup", 325: "hero_starup", 326: "hero_equip", 327: "hero_equip", 328: "equip_levelup",
    329: "hero_equip", 330: "herosoul", 331: "tech", 332: "mowen", 333: "treasure", 401: "legion", 402: "legion_donate",
    403: "legion_dinner", 404: "legion_rolling", 405: "legion_boss", 451: "bar", 521: "homeland", 522: "homeland_create",
    523: "homeland", 524: "homeland_wild", 525: "homeland_force", 526: "homeland", 527: "homeland", 528: "homeland_tower"
}
TYPES = sorted({*LINKS, 101, 111, 112, 211, 224})


def daily():
    table("task/tz_taskTypeCsv", "type,link,name=language.taskType.name.{type},desc=language.taskType.desc.{type}",
          [[n, LINKS.get(n, "")] for n in TYPES])
    # type, how often, points for beginners and for those above level 20, award
    tasks = [
        (101, 1, 10, 5, money(GOLD, 5000)), (203, 3, 20, 5, money(HERO_EXP, 200)), (102, 1, 10, 5, money(GOLD, 5000)),
        (110, 100, 10, 15, money(DIAMOND, 10)), (232, 3, 10, 10, money(HERO_EXP, 300)),
        (104, 1, 10, 5, money(GOLD, 5000)), (108, 1, 10, 5, money(HERO_EXP, 200)), (230, 5, 10, 5, money(15, 20)),
        (210, 3, 10, 10, money(DIAMOND, 10)), (208, 2, 10, 10, money(GOLD, 10000)), (402, 1, 10, 5, money(GOLD, 5000)),
        (204, 3, 0, 10, money(HERO_EXP, 300)), (228, 1, 0, 10, money(DIAMOND, 10)),
        (201, 1, 0, 10, money(HERO_EXP, 300)), (206, 3, 0, 10, money(GOLD, 10000)), (109, 1, 10, 5, money(GOLD, 5000))
    ]
    table("task/tz_dailyTaskCsv", "type,index,targetN,targetM,active1,active2,awardList",
          [[type, n, count, 0, low, high, [award, money(ROLE_EXP, 50)]]
           for n, (type, count, low, high, award) in enumerate(tasks, 1)])
    table("task/tz_dailyTaskTargetCsv",
          "active,awardList", [[20, [money(GOLD, 10000)]], [40, [money(HERO_EXP, 1000)]], [60, [money(TICKET, 1)]],
                               [80, [money(VIP_EXP, 10), (ITEM, 30101, 10)]], [100, [money(DIAMOND, 50), (BOX, 1006001, 2)]]])


def long_term():
    """The secret book: one task after another, as far as a player can get."""
    ladders = {
        301: [10, 20, 30, 40, 50, 60, 70, 80],
        302: [5000, 20000, 50000, 100000, 300000, 1000000, 3000000],
        303: [2, 4, 6, 8, 10, 12, 15, 18, 22, 26, 30, 36],
        312: [1, 2, 3, 5, 8, 12, 18, 26],
        313: [10, 20, 40, 60, 80, 100],
        103: [6, 10, 15, 20, 30, 40, 50, 60],
        323: [(6, 10), (6, 20), (6, 30), (6, 40), (6, 50), (6, 60), (6, 80)],
        325: [(3, 3), (6, 3), (3, 4), (6, 4), (3, 5), (6, 5), (6, 6)],
        326: [(6, 2), (6, 3), (18, 3), (36, 3), (6, 4), (18, 4), (36, 4), (36, 5)],
        331: [5, 10, 20, 30, 40, 50],
        330: [1, 3, 5, 10, 15, 20]
    }
    # Role levels also give something to try out on a function that has just opened.
    starters = {
        (301, 10): [(PROPS, 60104, 1)], (301, 20): [(FLAG, 1, 1)], (301, 40): [(BOX, 1001002, 3)],
        (301, 50): [(ITEM, 31801, 20)], (301, 60): [(PROPS, artifact_props(n), 1) for n in (1, 2, 3)],
        (301, 70): [(EQUIP, suit_id(6, 3, 1), 1), (ITEM, 31202, 2), money(EQUIP_SOUL, 20)]
    }
    rows = []
    for icon, (type, steps) in enumerate(ladders.items(), 1):
        for n, step in enumerate(steps, 1):
            count, more = step if isinstance(step, tuple) else (step, 0)
            award = [(PROPS, 60104 + icon % 5 * 100,
                      1)] if n % 4 == 0 else [money(DIAMOND, 20 * n)] if n % 2 else [(ITEM, 30101, 10 * n)]
            rows.append([type, n, count, more, icon % 5 + 1, starters.get((type, step), award)])
    table("task/tz_mijiTaskCsv", "type,id,targetN,targetM,icon,awardList", rows)


def novices():
    """A theme for each day of the first two weeks. Twenty minutes a day earn all boxes, and so a hero."""
    days7 = [
        ([(303, 2, 0), (301, 8, 0), (102, 3, 0), (203, 15, 0)], [(323, 3, 5), (328, 3, 3), (104, 2, 0), (103, 5, 0)]),
        ([(303, 4, 0), (301, 12, 0), (210, 5, 0), (314, 2000, 0)],
         [(323, 4, 10), (324, 3, 5), (108, 2, 0), (302, 8000, 0)]),
        ([(303, 5, 0), (301, 15, 0), (208, 6, 0), (331, 3, 0)],
         [(326, 12, 2), (328, 6, 10), (110, 400, 0), (302, 12000, 0)]),
        ([(303, 7, 0), (301, 18, 0), (312, 1, 0), (232, 10, 0)],
         [(325, 3, 3), (103, 12, 0), (230, 10, 0), (302, 20000, 0)]),
        ([(401, 1, 0), (402, 3, 0), (405, 2, 0), (301, 21, 0)],
         [(323, 6, 20), (324, 6, 10), (331, 10, 0), (302, 30000, 0)]),
        ([(303, 9, 0), (313, 10, 0), (228, 2, 0), (301, 24, 0)],
         [(326, 24, 3), (328, 12, 20), (330, 2, 0), (302, 40000, 0)]),
        ([(303, 10, 0), (312, 2, 0), (314, 500, 0), (301, 27, 0)],
         [(325, 6, 3), (323, 6, 25), (112, 1000, 0), (302, 60000, 0)])
    ]
    days14 = [([(303, 11, 0), (202, 3, 0), (301, 26, 0)], [(323, 6, 28), (302, 80000, 0)]),
              ([(313, 20, 0), (333, 3, 0), (301, 27, 0)], [(326, 6, 4), (302, 90000, 0)]),
              ([(303, 12, 0), (206, 10, 0), (301, 28, 0)], [(324, 6, 15), (302, 100000, 0)]),
              ([(303, 13, 0), (332, 6, 0), (301, 29, 0)], [(330, 5, 0), (302, 115000, 0)]),
              ([(207, 5, 0), (313, 30, 0), (301, 30, 0)], [(331, 20, 0), (302, 130000, 0)]),
              ([(303, 14, 0), (315, 6, 0), (301, 31, 0)], [(325, 3, 4), (302, 145000, 0)]),
              ([(303, 15, 0), (314, 200, 0), (301, 32, 0)], [(326, 18, 4), (302, 160000, 0)])]
    goods = [
        money(GOLD, 5000),
        money(HERO_EXP, 1000), (ITEM, 30101, 10),
        money(DIAMOND, 30),
        money(11, 20), (BOX, 1006001, 1)
    ]
    for weeks, days in ((7, days7), (14, days14)):
        rows = []
        for day, tabs in enumerate(days, 1):
            tasks = [(tab, *task) for tab, tasks in enumerate(tabs, 1) for task in tasks]
            rows += [[day * 100 + n, day, *task, 10, [goods[(day + n) % 6]]] for n, task in enumerate(tasks, 1)]
        table(f"task/tz_noviceTask{weeks}Csv", "id,day,showtype,type,targetN,targetM,score,awardList", rows)
        # The server remembers opened boxes by their points, so balance the tasks' points instead.
        hero, step = (1102, 80) if weeks == 7 else (1203, 40)
        table(f"task/tz_noviceTask{weeks}TargetCsv", "score,awardList",
              [[step * n, [(HERO_FRAG, hero, (5, 10, 15, 20, 30)[n - 1]),
                           money(DIAMOND, 50 * n)]] for n in range(1, 6)])
    offers = [(50, money(TICKET, 5)), (60, (ITEM, 30101, 200)), (60, (EQUIP, suit_id(4, 3, 2), 1), 240),
              (200, money(TICKET, 10)), (80, money(HERO_SOUL, 300)), (400, money(GENERAL, 5)),
              (800, (BOX, 3001002, 600))]  # the last number is the full price of what has no usual one
    table("task/tz_noviceDiscount7Csv", "day,showDiamond,saleDiamond,awardList",
          [[day, *(full or [usual_price(award)]), price, [award]] for day, (price, award, *full) in enumerate(offers, 1)])


def titles():
    glyphs = ["🏛️", "🥉", "🥈", "🥇", "🎖️", "👑"]
    rows, tasks = [], []
    chapters = [
        1, 2, 3, 4, 5, 6, 7, 8, 8, 9, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29,
        30, 32, 34, 36
    ]
    for n in range(1, 37):
        title = (n - 1) // 6
        rows.append([
            n, title + 2, 171 + title, title + 1, f"glyph/{glyphs[title]}",
            [money(DIAMOND, 50 + 10 * n), money(GOLD, 4000 * n)] +
            ([(PROPS, 20000 + title, 1)] if n % 6 == 1 and title else [(ITEM, 30101, 10 + 2 * n)])
        ])
        if n < 36:
            power = round(4000 * 1.22**min(n, 15) * 1.145**max(n - 15, 0), -3)  # heroes grow more slowly later
            steps = [(303, chapters[n - 1], 0), (302, int(power), 0),
                     [(323, 6, min(4 + 2 * n, 80)), (324, 6, min(3 + n, 40)), (313, 5 * n - 30, 0)][n % 3 if n > 8 else 0]]
            tasks += [[
                n * 10 + k, n, type, count, more,
                [money(GOLD, 2000 * n) if k == 1 else money(HERO_EXP, 500 * n) if k == 2 else money(DIAMOND, 20)]
            ] for k, (type, count, more) in enumerate(steps, 1)]
    table("peerage/tz_peerageCsv",
          "id,colorQuality,sceneId,taskIcon,icon,upgradeAwardList,name=language.peerage.name.{id}", rows)
    table("peerage/tz_peerageUpgradeTaskCsv", "id,peerageId,type,targetN,targetM,awardList", tasks)

    # What all players get once the first of them reaches a step: levels, chapters, dungeons, floors, power.
    steps = {
        1: range(20, 201, 10), 2: range(3, 37, 3), 3: [1000 * n + 5 for n in range(2, 25, 2)], 5: range(20, 101, 10),
        6: [50000, 100000, 200000, 500000, 1000000, 2000000, 5000000]
    }
    table("tz_rankAwardCsv", "type,id,value,awardList", [
        [type, n, value, [money(DIAMOND, 10 + 5 * n)]]
        for type, values in steps.items()
        for n, value in enumerate(values, 1)
    ])


# A hero for each month. The challenge asks for the hero's fate weapon, so there must be one.
SEASONS = [1101, 1204, 1601, 1003, 1701, 1801, 1210, 1001, 1106, 1203, 1901, 1010]


def seasons():

    def friends(hero):
        near = [id for id in SSR if id != hero and BY_ID[id].element == BY_ID[hero].element]
        return (near + [id for id in SSR if id not in near and id != hero])[:3]

    def exchange(hero):
        return [(HERO_FRAG, hero, 10), (BOX, 2005002, 1), money(GENERAL, 1), (BOX, 1002002, 1), (ITEM, 30101, 100)]

    table(
        "season/tz_seasonHeroListCsv",
        "id,mainHero,otherHero1,otherHero2,otherHero3,heroRate1,heroRate2,heroRate3,heroRate4,sceneId,"
        "exchangeList1,exchangeList2,exchangeList3,exchangeList4,"
        "exchangeList5,name=language.hero.name.{mainHero},bartabbg=image/tz_icon/season/season_bartab1.png",
        [
            [hero, hero, *friends(hero), *SEASON_RATES, 100 + min(BY_ID[hero].country, 12), *exchange(hero)]
            for hero in SEASONS
        ]
    )
    table("season/tz_seasonHeroPoolCsv", "type,id", [[HERO, hero] for hero in BY_ID])
    table("season/tz_seasonHeroCsv", "month,seasonHero",
          [[year * 100 + month, hero] for year in (2026, 2027, 2028) for month, hero in enumerate(SEASONS, 1)])
    settings("season/tz_seasonBaseJson", {"monthAward": [[MONEY, JADE, 10], [MONEY, DIAMOND, 200], [BOX, 3001002, 10]]})

    def shop(goods):
        return [[layer * 100 + n, layer, pack or "", sale_badge(award, price) if price else 0, award,
                 money(DIAMOND, price) if price else ""] for layer, row in enumerate(goods, 1)
                for n, (award, price, pack) in enumerate(row, 1)]

    columns = "id,layer,goodsId,off,award,cost"
    table("season/tz_seasonShopCsv", columns, shop([
        [(money(TICKET, 5), 250, 0), ((ITEM, 30101, 100), 80, 0), (money(GOLD, 200000), 100, 0)],
        [(money(JADE, 5), 1000, 0), ((BOX, 1002001, 5), 500, 0), (money(JADE, 10), 0, 330101)],
        [((BOX, 3001002, 300), 800, 0), ((BOX, 1001004, 3), 900, 0), (money(JADE, 20), 0, 330102)],
        [(money(GENERAL, 10), 1500, 0), ((BOX, 1002002, 5), 1000, 0), (money(JADE, 50), 0, 330103)],
        [((BOX, 2005002, 1), 2500, 0)]
    ]))
    table("season/tz_seasonNewerShopCsv", columns, shop([
        [(money(TICKET, 3), 100, 0), ((ITEM, 30101, 50), 40, 0)],
        [(money(JADE, 5), 800, 0), ((ITEM, 30101, 300), 200, 0)],
        [((BOX, 3001002, 200), 400, 0), (money(JADE, 12), 0, 330104)],
        [(money(GENERAL, 5), 700, 0), ((BOX, 1002001, 5), 400, 0)], [((BOX, 2005002, 1), 1500, 0)]
    ]))

    table("task/tz_seasonChallengeTypeCsv",
          "type,link,name=language.seasonChallengeType.name.{type},desc=language.seasonChallengeType.desc.{type}",
          [[1, "season"], [2, "season"], [3, "hero_levelup"], [4, "hero_starup"], [5, "hero_equip"], [7, "hero_fate"],
           [8, "homeland_force"], [9, "legion_boss"], [10, "bgz"], [11, "monopoly"], [12, "arena"], [13, "grade"]])
    ladders = {
        1: [10, 30, 60, 100, 200], 2: [1], 3: [1], 4: [4, 5, 6, 7, 8], 5: [4, 5, 6], 7: [1, 3, 5], 8: [3, 10],
        9: [3, 10], 10: [10, 30], 11: [3, 10], 12: [10, 50], 13: [5, 20]
    }
    rows = []
    for type, steps in ladders.items():
        for n, count in enumerate(steps, 1):
            rows.append([
                type * 100 + n, type, count, min(n, 4), type * 100 + n - 1 if n > 1 else 0, [money(SCORE, 50 * n)]
            ])
    table("task/tz_seasonChallengeTaskCsv", "id,type,targetM,index,preTask,awardList", rows)
    goods = [((PROPS, 20006, 1), 1000, 1), (money(JADE, 1), 100, 20), ((BOX, 1002002, 1), 80, 10),
             (money(GENERAL, 1), 60, 20), ((BOX, 1001003, 1), 40, 20), ((ITEM, 30101, 60), 20, 50),
             (money(GOLD, 50000), 10, 0), ((BOX, 1012001, 1), 50, 5), ((BOX, 2002001, 1), 60, 10),
             ((BOX, 2002002, 1), 180, 5), ((BOX, 2002003, 1), 500, 3), ((BOX, 2010002, 1), 800, 2)]
    goods += [((FLAG, flag, 1), 2000, 1) for flag in range(1, 6)]
    table("season/tz_seasonChallengeShopCsv", "id,moneyType,price,sort,limit,award",
          [[n, SCORE, price, n, limit, award] for n, (award, price, limit) in enumerate(goods, 1)])

    # Two steps each: one that most players reach, and one that only few do.
    months = {
        101: (10, 25), 102: (50, 150), 110: (3000, 9000), 121: (20, 60), 203: (30, 90), 210: (50, 120), 204: (50, 150),
        208: (30, 90), 228: (10, 25), 230: (50, 150)
    }
    table("task/tz_monthTaskCsv", "type,id,targetN,targetM,active",
          [[type, n, count, 0, 20 + 20 * n] for type, counts in months.items() for n, count in enumerate(counts, 1)])
    table("task/tz_monthTaskTargetCsv", "active,awardList1,awardList2", [[
        100 * n, [money(JADE, n)] if n % 2 else [(BOX, 1002001, n)], [money(JADE, n)] if n % 2 else [(BOX, 1001003, n)]
    ] for n in range(1, 7)])
    newer = [(101, 5), (102, 20), (203, 40), (210, 15), (232, 20), (110, 1500), (208, 15), (121, 10), (230, 20),
             (104, 10)]
    table("task/tz_seasonNewerTaskCsv", "type,targetN,targetM,active", [[type, count, 0, 20] for type, count in newer])
    table("task/tz_seasonNewerTaskTargetCsv", "active,awardList",
          [[60 * n, [money(JADE, 5 * n), money(DIAMOND, 100 * n)]] for n in range(1, 4)])


def make():
    daily()
    long_term()
    novices()
    titles()
    seasons()
