"""Tower, trials, bosses, expeditions, contests and guilds."""
from campaign import COUNTRY, ROAD, with_artifacts
from resources import SERVER_POOLS
from squads import LED, USUAL, people, squad
from things import *
from writer import settings, table


def shown(pool):
    return [(type, id, count) for type, id, count, _ in SERVER_POOLS[pool]]


ORE, PICKAXE, DRILL, BOMB = range(10002, 10006)
LINE_UP = "id,boss,lv,diff,p"


def guards(id, seed, level, diff, number=6, boss=False):
    """A row of enemies; each seed brings another idea and another country."""
    boss, slots, share = squad(LED if boss else USUAL, 10 + seed % 10, seed * 4 % len(COUNTRY) + 1, seed)
    for place in (6, 3, 4, 1, 5, 2):  # the first to stay away if there are too many
        if sum(map(bool, slots)) > number and place != boss:
            slots[place - 1] = 0
    return [id, boss, round(level), round(diff * share, 2), slots]


def tower():
    settings("pata/tz_pataBaseJson", {"combat": {"buyCost": 30, "dailyNum": 10}})
    table("server/pataNpcs", LINE_UP,
          [guards(n, n, min(8 + 0.4 * n, 85), with_artifacts(0.8 + 0.2 * min(max(n - 9, 0), 50) + 0.15 * max(n - 141, 0), n / 3 + 10),
                  boss=True) for n in range(1, 201)])

    def box(n):
        return [money(DIAMOND, 20 + n), (ITEM, 30101, n), (BOX, 1001000 + min(1 + n // 30, 6), 1),
                (BOX, 1009000 + min(1 + n // 40, 5), 1), (PROPS, BOMB if n % 2 else DRILL, 1)]

    table("pata/tz_pataPassAwardCsv", "lvl,awardList,awardBox", [
        [n, [money(MERIT, 10 + 2 * n), money(HERO_EXP, 50 * n), money(GOLD, 100 * n)], [] if n % 5 else box(n)]
        for n in range(1, 201)
    ])
    table("pata/tz_pataUnlockCsv", "roleLvl,lvl",
          [[1, 20], [20, 40], [30, 60], *([level, min(3 * level - 30, 200)] for level in range(40, 78))])  # then each level opens some


def trials():
    settings("trial/tz_trialBaseJson", {"combat": {"buyCost": 50, "dailyNum": 2}})
    stones = [(ITEM, 30300 + grade * 10 + type, 1) for grade in (1, 2, 3) for type in (1, 2, 3)]
    table("trial/tz_trialCsv", "id,award", [
        [n, award] for n, award in enumerate(stones + [(ITEM, 30101, 1), money(HERO_SOUL, 10), money(GOLD, 10000)], 1)
    ])
    caps = [[1, 3], [15, 5], [20, 8], [25, 12], [30, 16], *([level, min(level - 15, 60)] for level in range(40, 76))]
    table("trial/tz_trialUnlockCsv", "roleLvl,lvl", caps)
    levels, fights = [], []
    for n in range(1, 61):
        opens, cap = next(row for row in caps + [[80, 61]] if row[1] > n)
        level = max(opens + 3 - (cap - n), 3 * n - 1 if n < 3 else 0)
        grade = min((n - 1) // 20, 2)
        beyond = with_artifacts(min(max(n - 2, 0), 27), n + 15)  # at first weak enough for players new to the trials
        kinds = {  # rounds, waves, strength of the enemies or of the mirror image, award
            1: (8, 2, 0.55 + 0.3 * beyond, (*stones[3 * grade + n % 3][:2], 3 + (n - 20 * grade) // 2)),
            2: (6, 3, 0.8 + 0.22 * beyond, (ITEM, 30101, 10 + 2 * n)),
            3: (20, 0, 0.6 + 0.007 * n, money(HERO_SOUL, 20 + 5 * n)),
            4: (10, 1, 0.7 + 0.3 * beyond, money(GOLD, 3000 + 400 * n)),
        }
        for kind, (rounds, waves, diff, award) in kinds.items():
            ids = [kind * 1000 + n * 10 + wave for wave in range(1, waves + 1)]
            fights += [guards(id, len(fights) + wave, level, diff, min(3 + n, 6), kind == 4) for wave, id in enumerate(ids)]
            levels.append([kind, n, rounds, 0 if waves else round(diff, 2), ids, [award]])
    table("server/trialLevels", "type,level,rounds,mirror,npcList,awardList", levels)
    table("server/trialNpcs", LINE_UP, fights)

    days = [[1, 0, 0, 1, 0, 0, 1], [0, 1, 0, 0, 1, 0, 1], [0, 0, 1, 0, 0, 1, 1]]
    hydra, fox, dragon, rune, snake, phantom = range(90011, 90017)  # runes and phantoms wait until they are called
    lairs = [[snake, 0, snake, rune, hydra, rune], [0, 0, 0, 0, fox, 0], [0, 0, 0, phantom, dragon, phantom]]
    table("trialBoss/tz_trialBossCsv",
          "id,boss,costTili,p,openWeek,desc1=language.trialBoss.desc1.{id},desc2=language.trialBoss.desc2.{id}",
          [[n, 5, 20, lair, week] for n, (lair, week) in enumerate(zip(lairs, days), 1)])
    table("trialBoss/tz_trialBossLayerCsv", "layer,roleLvl,diff",
          [[n, min(22 + 2 * n, 80), round(with_artifacts(0.93 + 0.35 * min(n - 1, 20), 22 + 2 * n), 2)] for n in range(1, 31)])
    table("trialBoss/tz_trialBossAwardCsv", "id,layer,awardRandid,awardList,awardshow", [[
        boss, layer, pool, [money(DUST, 20 * layer), money(HERO_EXP, 500 * layer)],
        (shown(pool) * 2)[layer % 3 * 7:layer % 3 * 7 + 21]  # all three suits, a different one first on each layer
    ] for boss in (1, 2, 3) for layer in range(1, 31) for pool in [300 + boss + (layer - 1) // 10 * 10]])


def bosses():
    settings("worldBoss/tz_worldBossBaseJson", {
        "buyCost": 50, "buyLimit": 3, "dailyCount": 2, "showHour": 2, "startHour": 4, "endHour": 23, "diff": 2.5,
        "bestHurt": 1500000
    })
    table("worldBoss/tz_worldBossCsv", "id,bossShow", [[n, 90000 + n] for n in (1, 2, 3)])
    table("worldBoss/tz_worldBossHurtAwardCsv", "id,pid,hurt",
          [[n, 200 + n, 1000 * hurt] for n, hurt in enumerate((2, 5, 10, 25, 50, 100, 250, 500, 1000, 2000), 1)])
    bands = [(1, 500), (2, 400), (3, 300), (10, 200), (50, 100), (100, 60), (500, 30), (1000, 20), (2000, 15), (5000, 10)]
    table("worldBoss/tz_worldBossRankAwardCsv", "bossid,rank,awardList",
          [[boss, rank, [money(DIAMOND, count), money(HERO_SOUL, 2 * count), (ITEM, 30101, count // 5)]]
           for boss in (1, 2, 3) for rank, count in bands])


def expedition():
    settings("bgz/tz_bgzBaseJson",
             {"combat": {"buyCost": 30, "dailyNum": 10},
              "clue": {"cost": [0, 2000, 4000, 5000, 10000, 10000, 10000, 10000]}})
    table("server/bgzNpcs", LINE_UP,
          [guards(step * 10 + road, step * 3 + road, 14 + step / 4, 0.8 + 0.03 * step, boss=step == 8)
           for step in range(1, 9) for road in (1, 2, 3)])
    table("bgz/tz_bgzBoxCsv", "type,inLvl,weight,awardList", [
        [
            size, level, weight,
            [(ITEM, 30410 + tier * 10 + type, times), money(HERO_EXP, 100 * tier * times), money(MERIT, 30 * times)]
        ]
        for size, times in ((1, 1), (2, 3))
        for tier, (level, weight) in enumerate(((1, 1000), (2, 200), (10, 40), (50, 8)), 1)
        for type in (1, 2, 3)
    ])


def mine():
    settings("endlessMine/tz_endlessMineBaseJson", {
        "pickaxe": {"count": 10, "dailyNum": 10, "diamond": 100, "firstStock": 20, "dailyGift": 20},
        "drill": {"count": 1, "dailyNum": 2, "diamond": 50, "firstStock": 2, "dailyGift": 0},
        "bomb": {"count": 1, "dailyNum": 2, "diamond": 50, "firstStock": 2, "dailyGift": 0},
        "mapRate": [0, 20, 40, 70, 100]
    })
    plots = [  # cave, clod, stone, copper, iron, gold, diamond, box, drill, bomb, pickaxe
        (130, None), (400, None), (250, None), (90, (PROPS, ORE, 2)), (45, (PROPS, ORE, 5)), (20, (PROPS, ORE, 12)),
        (15, money(DIAMOND, 10)), (10, (BOX, 1006001, 1)), (10, (PROPS, DRILL, 1)), (10, (PROPS, BOMB, 1)),
        (20, (PROPS, PICKAXE, 3))
    ]
    table("server/minePlots", "plot,weight,awardList",
          [[plot, weight, [find] if find else []] for plot, (weight, find) in enumerate(plots)])
    table("server/mineTargets", "Index,Target,AwardList",
          [[n, depth, [(PROPS, PICKAXE, 10), (PROPS, DRILL if n % 2 else BOMB, 1), money(DIAMOND, 20 * n)]]
           for n, depth in enumerate((10, 25, 50, 80, 120, 160, 200, 250, 300, 400), 1)])
    offers = [(300, 1, (BOX, 3001002, 100)), (60, 5, money(TICKET, 1)), (40, 5, money(HERO_SOUL, 50)),
              (20, 10, (ITEM, 30101, 10)), (10, 10, money(HERO_EXP, 1000)), (5, 0, money(GOLD, 500))]
    table("server/mineExchanges", "Index,Cost,Limit,AwardList",
          [[n, cost, limit, [award]] for n, (cost, limit, award) in enumerate(offers, 1)])


def arena():
    settings("arena/tz_arenaBaseJson",
             {"buyDiamond": 10, "dailyCombatNum": 5, "winAwardList": [[1, 16, 20]], "failAwardList": [[1, 16, 5]]})
    bands = [(1, 2000), (2, 1800), (3, 1500), (4, 1200), (5, 1000), (6, 900), (7, 850), (8, 800), (9, 750), (10, 700),
             (20, 650), (30, 600), (40, 550), (50, 500), (60, 450), (80, 400), (100, 350), (200, 300), (500, 250),
             (1000, 200), (1500, 150), (2000, 100), (3000, 50), (4000, 20), (4500, 10), (5000, 5)]
    first = [1] + [last + 1 for last, _ in bands]
    table("arena/tz_arenaDailyAwardCsv", "rank,rankMoney,showRank",
          [[last, count, last if start == last else f"{start}—{last}"] for start, (last, count) in zip(first, bands)])
    best = {
        1: 200, 4: 150, 7: 100, 11: 80, 21: 60, 31: 50, 41: 40, 51: 30, 61: 20, 71: 10, 81: 5, 101: 2, 201: 1.6,
        301: 1.2, 401: 0.8, 501: 0.4, 1001: 0.4, 2001: 0.08, 3001: 0.04, 5001: 0.02
    }
    table("arena/tz_arenaBestRankAwardCsv", "rank,diamond", [[rank, count] for rank, count in best.items()])
    settings("friends/tz_friendsBaseJson", {"delDaily": 5, "boss": {"buyCost": [50], "reflushCD": 7200}})


def blood_contest():
    slots = [(0, 0), (10, 1), (10, 3), (10, 5), (10, 7), (10, 2), (10, 4), (10, 6), (10, 8), (10, 9)]
    settings("bloody/tz_bloodyBaseJson", {
        "attack": {"buyCost": 10, "foodRetain": 10, "initNum": 30, "maxNum": 30, "recover": 3600},
        "shop": {
            "heroFood": [50, 50, 60, 80],
            "abilityFood": [20, 20, 30, 40, 60, 80, 100, 120],
            "refeshFood": [10, 10, 10, 20, 20, 20, 50, 50, 50, 100, 100, 100, 200, 200, 200, 500],
            "slot": [
                {"activeCost": cost, "activeWin": win, "type": 1 if n < 5 else 2} for n, (cost, win) in enumerate(slots)
            ]
        }
    })
    rates = [1, 1.1, 1.21, 1.33, 1.46, 1.61, 1.77, 1.95]
    table("bloody/tz_bloodyHeroStarCsv", "star,heroNum,sellFood,shopBuyRate,shopWeight,shopWin,rate",
          [[n, n, 50 * n, n * (n + 1) // 2, 300 if n == 1 else 100, {1: 0, 2: 6, 3: 9, 4: 50}.get(n, 100000), rate]
           for n, rate in enumerate(rates, 1)])
    table("bloody/tz_bloodyLevelCsv", "id,win,initFood,revise,awardList", [
        [n, 10, food, revise, [money(GENERAL, tickets), money(4, 100), money(DIAMOND, count)]]
        for n, (food, revise, tickets, count) in enumerate(
            ((300, 0.7, 2, 100), (200, 0.8, 3, 200), (150, 1, 4, 300), (100, 1, 5, 500), (50, 1, 10, 1000)), 1
        )
    ])
    losses = [1, 1, 1, 2, 2, 3, 3, 4, 4]
    table("bloody/tz_bloodySettleCsv", "win,lose,food,resetFood",
          [[win, lose, 100 * lose, 10 * win] for win in range(56) for lose in [losses[win] if win < 9 else 5]])
    medals = [500, 450, 400, 350, 300, 280, 260, 240, 230, 220]
    for count, ranks in ((200, 5), (180, 5), (160, 5), (140, 5), (120, 10), (100, 10)):
        medals += [count] * ranks
    table("bloody/tz_bloodyRankAwardCsv", "rank,awardList",
          [[rank, [(PROPS, 3000018, 1), (BOX, 2010002, 1), (ITEM, 4010401, count)]]
           for rank, count in enumerate(medals, 1)])


def grade_race():
    settings("crossRace/tz_gradeBaseJson", {
        "score": {"gradeWin": 10, "gradeFail": -2, "upgradeWin": 20, "upgradeFail": -20, "victory3": 10},
        "random": {"initNum": 0, "recover": 480},
        "select": {"initNum": 10, "buyCost": 50},
        "upgrade": {"buffCost": 100, "buffList": [701, 702, 703, 704, 705]},
        "history": {"gradeId": 11, "awardList": [money(DIAMOND, 1000)]}
    })
    rows = []
    for n in range(1, 32):
        tier = (n + 4) // 5
        score = 50 * (n - 1) if n <= 11 else 500 + 100 * (n - 11)
        rows.append([
            n, 5 if n == 31 else (n - 1) % 5 + 1,
            int(n % 5 == 0 and n < 31), score,
            min(tier + 1, 8), [money(DIAMOND, 50 + 50 * tier), (BOX, 3001002, 5 + 5 * tier),
                               money(42, 5 + 5 * tier)], f"image/tz_icon/grade/{tier}.png",
            *[f"effect/spine/duanwei/ui_duanwei{tier}/ui_duanwei{tier}_{k}/ui_duanwei{tier}_{k}" for k in (1, 2)]
        ])
    table("crossRace/tz_gradeCsv",
          "id,star,bigGrade,score,quality,settleAward,icon,spine,spine2,name=language.grade.name.{id}", rows)

    # Odd and even months bring different essences. Every fourth grade has a large target, and three have great ones.
    great = {16: [(BOX, 3001002, 60)], 24: [(BOX, 2015002, 2)], 31: [(BOX, 2005002, 1)]}
    rows = []
    for grade in range(2, 32):
        kind = grade % 4
        if grade in great:
            odd = even = great[grade]
        elif kind == 2:
            odd = even = [(ITEM, 31801, 400)] if grade == 2 else [money(HONOUR, 500 * grade)]
        elif kind == 0:
            odd = even = [money(GENERAL, 4 + grade // 4)]
        else:
            odd, even = [(ITEM, 31706, 5)], [(ITEM, 31705, 5)]
        reward = 0 if kind or grade == 31 else 1
        rows.append([grade, (3 if grade == 31 else 2) if grade in great else reward] +
                    [odd if month % 2 else even for month in range(1, 13)])
    table("crossRace/tz_gradeTargetAwardCsv", "id,reward," + ",".join(f"month{n}" for n in range(1, 13)), rows)


def merge_game():
    settings("fusion/tz_fusionBaseJson", {
        "cleanBase": 2,
        "easy": 100,
        "whiteScore": 40000,
        "cleanScore": [1000, 50000, 100000, 200000, 500000, 1000000, 1800000, 3000000, 5000000, 7500000, 10000000]
    })
    exp = [10, 20, 30, 50, 80, 130, 210, 340, 550, 890] + [890 * n for n in range(2, 22)]
    score = [10, 50, 100, 200, 500, 1000, 2000, 3000, 5000, 10000] + [10000 + 20000 * n for n in range(1, 21)]
    cities = [
        "gouhuo", "zhangpeng", "city1", "city2", "city3", "city4", "city5", "jiuguan", "liaowangta", "cunluo",
        "chengbang", "chengbang", "chengbang", "chengbang", "city6"
    ]
    table("fusion/tz_fusionLevelCsv", "lv,exp,filltime,score,icon", [[
        n, exp[n - 1], [0, 0, 5, 7, 9, 10][n - 1] if n < 7 else 99, score[n - 1],
        f"image/tz_operate/fusion/city/{cities[min(n, 15) - 1]}.png"
    ] for n in range(1, 31)])


def rolled(heads):
    """The awards of the guild's reels: more heads bring more kinds of things."""
    awards = [[1, HONOUR, 20 + 10 * heads * heads], [1, GOLD, 1000 * (heads + 1)], [1, DIAMOND, 10 * (heads - 2)],
              [BOX, 3001002, 1]]
    return awards[:2 + (heads >= 3) + (heads == 5)]


def guild():
    settings("legion/tz_legionBaseJson", {
        "createDiamond": 500,
        "nameChangeDiamond": 300,
        "iconChangeDiamond": 100,
        "clearCDDiamond": 100,
        "quitCDHour": 12,
        "dailyKickLimit": 5,
        "icon": {"iconList": list(range(1001, 1016))},
        "donate": {
            "dailyCount": 3,
            "gold": {"cost": 20000, "exp": 10, "award": [1, 16, 50]},
            "diamond": {"cost": 50, "exp": 50, "award": [1, 16, 200]}
        },
        "boss": {
            "buyDiamond": 50,
            "dailyBuyNum": 5,
            "combatBuff": [{"buffId": 602, "costDiamond": 20}, {"buffId": 601, "costDiamond": 50}]
        },
        "dinner": {"diamondCost": 50},
        "rolling": {
            "costDiamond": [10, 15, 20],  # about what a spin brings
            "freeNum": {"leader": 3, "adviser": 2, "member": 1},
            "rollingAward": [{"headCount": heads, "awardList": rolled(heads)} for heads in range(6)]
        }
    })
    rights = [(1, 1, 1, 1), (2, 1, 1, 1), (3, 1, 1, 0), (4, 1, 1, 0), (5, 1, 0, 0), (7, 1, 0, 0)]
    table("legion/tz_legionAuthorityCsv", "id,leader,adviser,member,desc=language.legionAuthority.desc.{id}", rights)
    exp = [0, 150, 600, 1500, 3000, 5000, 8000, 12000, 17000, 23000, 30000, 40000, 52000, 66000, 82000]
    table("legion/tz_legionLevelCsv", "level,exp,member,donateMax,tili,rollingNum",
          [[n, need, 18 + 2 * n, 40 + 5 * n, 38 + 2 * n, 2 + n // 2] for n, need in enumerate(exp, 1)])
    table("legion/tz_legionUnlockCsv", "id,legionLvl,name=language.legionUnlock.name.{id}",
          [[1, 1], [2, 2, "language.functionUnlock.name.101"], [3, 2], [5, 3]])
    rows = []
    for n in range(1, 31):
        leader = people(ROAD[n + 2], True)[n % 6].id if n % 5 else 90000 + 1 + n // 5 % 3
        toughness = 1 if n % 5 else 5  # the same fight does a god only a fifth of the damage
        rows.append([
            n, leader + (20000 if leader < 90000 else 0), 200000 * n * n * n // toughness,
            [money(HONOUR, 100 * n),
             money(EQUIP_SOUL, 20 * n), (BOX, 1003001 + min(n // 8, 3) if n % 2 else 1005001, 1)],
            shown(100 + min((n + 2) // 3, 10))[:3]
        ])
    table("legion/tz_legionBossCsv", "id,tid,passHurt,awardList,awardShow", rows)
    table("legion/tz_legionBossHurtAwardCsv", "id,pid,hurt", [[n, 100 + n, 1500 * 2**n] for n in range(1, 11)])
    table("legion/tz_legionDonateTargetCsv", "target,awardList",  # gold each day earns the ten tickets that the elf promises
          [[50, [money(HONOUR, 100)]], [100, [(ITEM, 30101, 20)]], [150, [money(TICKET, 4)]], [200, [money(TICKET, 6)]]])


def make():
    tower()
    trials()
    bosses()
    expedition()
    mine()
    arena()
    blood_contest()
    grade_race()
    merge_game()
    guild()
