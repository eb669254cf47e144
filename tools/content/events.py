"""Everything beside the daily routine: sign-in, funds, festivals, events, the overlord's track and a server's first
days."""
from event_banners import KINDS
from growth import SSR
from things import *
from writer import settings, table

SEALS, CHOICE = (BOX, 3001002), (BOX, 2005002)


def activities():
    settings("activity/tz_accountAwardJson", {"accountBind": {"awardList": [[1, 2, 100], [1, 13, 1]]}})
    tiers = [(99, 0, [150, 160, 170, 180, 200], 3), (199, 1, [250, 300, 350, 400, 500], 3),
             (399, 2, [500, 600, 700, 800, 1000], 2), (699, 3, [800, 1000, 1200, 1400, 1600], 2),
             (1999, 5, [2500, 3000, 3500, 4000, 5000], 0), (3999, 7, [4500, 5000, 6000, 7000, 8000], 0),
             (6999, 10, [7500, 8000, 8500, 9000, 10000], 0)]
    settings("activity/tz_luckyDiamondJson", {
        "expireDays": 9999,
        "awardList": [{
            "diamondCost": cost,
            "needVip": vip,
            "awardRand": [
                {"diamond": count, "weight": weight, "push": int(n >= push)}
                for n, (count, weight) in enumerate(zip(counts, (20, 40, 20, 15, 5)))
            ]
        } for cost, vip, counts, push in tiers]
    })
    table("activity/tz_depositCsv", "lv,depositMin,depositMax,upNum,dailyRate,dailyAward",
          [[n, 100 + 100 * n, 500 + 500 * n, n - 1, 0.05,
            money(DIAMOND, 10)] for n in range(1, 10)])
    login = {
        1: (BOX, 4002022, 1), 2: (MONEY, TICKET, 5), 3: (BOX, 1002001, 1), 4: (MONEY, TICKET, 5),
        5: money(DIAMOND, 1000), 6: (ITEM, 30101, 100), 7: (*CHOICE, 1), 9: (MONEY, TICKET, 10), 11: (BOX, 1001003, 3),
        13: money(DIAMOND, 500), 15: (*SEALS, 60), 20: (MONEY, 14, 10), 25: money(DIAMOND, 1000), 30: (*CHOICE, 1)
    }
    table("activity/tz_noviceLoginCsv", "day,awardList", [[day, [award]] for day, award in login.items()])
    doubled = (2, 4, 7, 11, 15, 18, 21, 25)
    special = {
        5: (MONEY, TICKET, 10), 10: (MONEY, TICKET, 10), 20: (MONEY, TICKET, 10), 15: (MONEY, TICKET, 20),
        25: (MONEY, TICKET, 20), 30: (*CHOICE, 1)
    }
    table("activity/tz_signCsv", "day,double,award",
          [[day, int(day in doubled),
            special.get(day, money(DIAMOND, 20 if day in doubled else 10))] for day in range(1, 31)])
    total = [10, 20, 30, 40, 60, 80, 100, 150, 200, 250, 300, 365, *range(400, 1001, 50)]
    table("activity/tz_signTargetCsv", "index,day,awardList",
          [[n, day, [(*SEALS, 80), (MONEY, TICKET, 10), (MONEY, GOLD, 100000)]] for n, day in enumerate(total, 1)])
    steps = [20, 25, 30, 35, 40, 45, 50, 53, 55, 57, 59, *range(61, 81)]
    high = [500] * 2 + [1000] * 5 + [1500] * 3 + [2000] * 3 + [2500] * 3 + [3000] * 6 + [5000] * 7 + [
        10000
    ] * 2  # 97000 in all
    table("activity/tz_zhlLevelCsv", "pass,lowAward,highAward",
          [[level, [money(DIAMOND, 50 if level < 30 else 100)], [money(DIAMOND, count)]]
           for level, count in zip(steps, high)])


def festivals():
    scenes = [103, 8, 104, 5, 14, 9, 110, 3, 108, 113, 11, 504]
    glyphs = "🐎 ⛵ 🍲 🌾 ❄️ 🧊 🎆 🌸 🎪 🎈 ☀️ 🔥".split()
    table("tz_holidayCsv",
          "id,sceneId,icon,banner=event/festival/{id},name=language.holiday.name.{id}",
          [[n, scene, f"banner/sky_night/{glyph}"] for n, (scene, glyph) in enumerate(zip(scenes, glyphs), 1)])
    settings("holidayTask/tz_holidayTaskBaseJson",
             {"levelExp": 100, "buyLevelDiamond": 400, "buyLevelLimit": 100, "goodsId": 330051, "upgradeScore": 1})
    paid = {
        1: money(DIAMOND, 100), 3: (ITEM, 30101, 100), 5: (MONEY, TICKET, 5), 7: (BOX, 1002001, 3),
        9: money(DIAMOND, 300), 11: (ITEM, 30101, 200), 13: (MONEY, TICKET, 10), 15: (BOX, 1001004, 3),
        17: money(DIAMOND, 500), 19: (MONEY, 14, 5), 20: (*SEALS, 60)
    }
    table("holidayTask/tz_holidayTaskLevelCsv", "level,actAward,awardLow,awardHigh", [[
        n, 0 if n % 2 else 5 if n % 10 else 20, [] if n % 2 else [(*SEALS, 5 if n % 10 else 20)],
        [paid.get(n, (MONEY, GOLD, 50000 * n))]
    ] for n in range(1, 21)])
    kinds = [
        (101, [1, 2, 3, 4, 5, 6], 10), (106, [300, 500, 800, 1500, 3000, 6000], [300, 300, 400, 400, 500, 500]),
        (102, [10, 20, 30, 40, 50, 100], 50), (110, [1000, 1500, 3000, 5000, 7000, 10000], 30),
        (112, [1000, 3000, 5000, 8000, 10000, 15000], [200, 200, 300, 300, 400, 400]),
        (451, [10, 20, 30, 40, 50, 60], 50), (104, [5, 10, 15, 20, 30, 40], 20), (228, [3, 6, 9, 12, 15, 18], 20),
        (202, [2, 4, 6, 8, 10, 12], 20), (204, [5, 10, 15, 20, 25, 30], 20), (206, [5, 10, 15, 20, 30, 40], 20),
        (208, [10, 20, 30, 40, 50, 60], 20), (210, [5, 10, 15, 20, 25, 30], 20), (230, [10, 20, 30, 40, 50, 60], 20)
    ]
    ids = [*range(1, 31), *range(37, 91)]
    tasks = [[day, type, count, exp if isinstance(exp, int) else exp[day - 1]] for type, counts, exp in kinds
             for day, count in enumerate(counts, 1)]
    table("holidayTask/tz_holidayTaskTaskCsv", "id,day,type,targetN,exp", [[id, *task] for id, task in zip(ids, tasks)])


def events():
    table("operate/tz_operateClientCsv",
          "id,banner,name=language.operateClient.name.{id},desc=language.operateClient.desc.{id}",
          [[n, f"image/tz_operate/banner/operate_banner{n}.jpg"] for n in KINDS])


def overlord():
    settings("overlord/tz_overlordBaseJson", {"levelExp": 100})
    seals = {
        10: (BOX, 3003001, 100), 20: (BOX, 3003002, 25), 30: (BOX, 3003003, 15), 40: (BOX, 2015002, 1),
        50: (BOX, 3003001, 200), 60: (BOX, 3003002, 50), 70: (BOX, 3003003, 25), 80: (BOX, 2015002, 2)
    }
    free = [(MONEY, GOLD, 5000), (ITEM, 30101, 10), (MONEY, HERO_EXP, 2000), money(DIAMOND, 20), (MONEY, TICKET, 1)]
    paid = [(MONEY, GOLD, 50000), (ITEM, 30101, 30), money(DIAMOND, 100), (BOX, 1001002, 1), (MONEY, TICKET, 2)]
    table("overlord/tz_overlordLevelAwardCsv", "level,heroFrag,lowAward,highAward", [[
        n, 0 if n % 5 else 10 if n % 10 else 20, [free[n % 5]] if n % 2 == 0 or n == 1 else [],
        [seals.get(n, paid[n % 5])]
    ] for n in range(1, 81)])
    table("overlord/tz_overlordExchangeCsv", "index,score,numLimit,unlockLvl,heroFrag,award",
          [[1, 200, 5, 60, 20], [2, 100, 10, 40, 0, (*SEALS, 100)], [3, 50, 20, 20, 0, (MONEY, TICKET, 1)],
           [4, 10, 0, 1, 0, (MONEY, GOLD, 20000)]])
    champion_frame = (PROPS, 20008, 1)
    table("overlord/tz_overlordRankAwardCsv", "rank,awardList",
          [[rank, [money(DIAMOND, count), (*SEALS, count // 20), champion_frame if rank == 1 else (MONEY, GOLD, 100 * count)]]
           for rank, count in ((1, 3000), (2, 2000), (3, 1500), (4, 1000), (11, 600), (51, 300), (101, 100))])
    table("overlord/tz_overlordThemeCsv", "hero,preview",
          [[id, int(id not in (1001, 1101))] for id in SSR])


def first_days():
    settings("openServer/tz_opsBaseJson", {
        "fvLimit": 50000, "diamondCostLimit": 2500, "heroSoulLimit": 10, "worldDungeonLimit": 1001, "peerageLimit": 3
    })
    prizes = {
        "FV": (BOX, 1001004), "Peerage": (MONEY, 14), "DiamondCost": (BOX, 1002002), "HeroSoul": (BOX, 1008001),
        "WorldDungeon": (ITEM, 30101)
    }
    for name, prize in prizes.items():
        table(f"openServer/tz_ops{name}Csv", "rank,awardList", [[
            rank,
            [
                money(DIAMOND, max(3000 // rank, 100)), (*prize, max(30 // rank, 2)),
                (MONEY, GOLD, max(1000000 // rank, 50000))
            ]
        ] for rank in range(1, 51)])


def make():
    activities()
    festivals()
    events()
    overlord()
    first_days()
