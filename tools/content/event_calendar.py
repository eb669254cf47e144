"""The local server's events: when each runs, and its targets, goods and exchanges. Also the awards of activities."""
from shops import DAILY_GIFTS, GEMS, RUNES
from things import *
from writer import settings, table

NORMAL, NEW_SERVER, HOLIDAY = 1, 2, 3
MONDAY, TUESDAY, WEDNESDAY, THURSDAY, FRIDAY, SATURDAY, SUNDAY = range(7)
CAMPAIGN, TRIAL, FIRST_TRIAL, ELITE, DAILY_TASKS, SEASON = 1, 40, 42, 68, 101, 181  # functions
LANTERN, F, E, S, T, CLOVER, RICE_CAKE, FIREWORK, SCRATCH_TICKET = range(40001, 40010)
HERO_TICKET, VIP_TICKET, CLAW_COIN, LANTERN_COIN = 51, 52, 53, 56
rounds, records = [], {}


def gold(count): return money(GOLD, count)
def diamonds(count): return money(DIAMOND, count)
def tickets(count): return money(TICKET, count)
def pearls(count): return (ITEM, 30101, count)
def seals(count): return (BOX, 3001002, count)
def gems(rank, count=1): return (BOX, 1001000 + rank, count)
def runes(rank, count=1): return (BOX, 1002000 + rank, count)


HERO_OF_CHOICE = (BOX, 2005002, 1)


def event(name, kind, record, plan=NORMAL, every=7, begins=MONDAY, lasts=0, level=10, function=0):
    rounds.append([name, plan, every, begins, lasts, level, function])
    records.setdefault(kind, []).append({"BaseInfo": {"UUID": name}, **record})


def numbered(fields, rows):
    return [{"Index": n, **dict(zip(fields.split(), row))} for n, row in enumerate(rows, 1)]


def targets(steps, awards):
    """`awards` returns the awards of a target by its number, from 1."""
    return {"TargetList": numbered("Target AwardList", [(step, awards(n)) for n, step in enumerate(steps, 1)])}


def recharging():
    event("rechargeDaily", "RechargeDailyList",
          targets([1] * 7, lambda n: [diamonds(50 + 10 * n), tickets(1 + n // 3)] + [seals(20)] * (n == 7)))
    event("rechargeDailySingle", "RechargeDailySingleList",
          targets([1, 5, 10, 20], lambda n: [diamonds(30 * n * n), gold(50000 * n)]), every=1, level=20)
    event("rechargeDailySum", "RechargeDailySumList",
          targets([5, 15, 30, 60], lambda n: [tickets(2 * n), pearls(40 * n), gold(100000 * n)]), every=1, level=20)
    event("rechargeSingle", "RechargeSingleList",
          targets([5, 10, 30, 50, 100], lambda n: [seals(10 * n), gems(3, n), diamonds(100 * n)]), begins=THURSDAY, level=20)
    event("rechargeSum", "RechargeSumList",
          targets([5, 10, 20, 50, 100, 200, 300, 500, 1000],
                  lambda n: [HERO_OF_CHOICE] * (n > 6) + [diamonds(100 * n), tickets(2 * n), seals(5 * n), pearls(50 * n)]),
          every=14)
    event("dailyGift", "RechargeGiftList", {  # a countdown beside a price ends when the packs are sold anew
        "GoodsList": [{"GoodsId": goods, "Price": round(price - 0.01, 2), "LimitNum": 1, "AwardList": awards}
                      for goods, price, awards in DAILY_GIFTS]}, every=1, level=1)
    for name, function, packs in ("rechargeGift", 0, (1, 2, 3, 4)), ("runeGift", RUNES, [5]), ("gemGift", GEMS, [6]):
        event(name, "RechargeGiftList", {"DirectList": [{"DirectId": n, "LimitNum": 4 - n // 2} for n in packs]}, level=1, function=function)


def playing():
    event("consumDailySum", "ConsumDailySumList",
          targets([100, 300, 600, 1200], lambda n: [money(DUST, 200 * n), money(HERO_EXP, 5000 * n)]), every=1, level=20)
    event("consumSum", "ConsumSumList",
          targets([500, 1000, 2000, 4000, 7000, 10000, 15000, 20000], lambda n: [gems(2 + n // 4, 2), pearls(30 * n), gold(80000 * n)]),
          every=14, begins=THURSDAY)
    logins = range(1, 8)
    event("firstLogins", "LoginSumList", targets(logins, lambda n: [diamonds(20 * n), money(STAMINA, 30)]),
          plan=NEW_SERVER, lasts=10, level=1)
    event("logins", "LoginSumList", targets([1, 2, 3, 5, 7, 10, 12], lambda n: [gold(30000 * n), tickets(1 + n // 4)]), every=14, level=15)
    event("holidayLogins", "LoginSumList", targets(range(1, 6), lambda n: [money(LANTERN_COIN, n), (PROPS, SCRATCH_TICKET, 3 * n), money(CLAW_COIN, n)]),
          plan=HOLIDAY, begins=SATURDAY, level=25)
    event("draws", "BarDrawList", {"BarType": 1, **targets([10, 30, 60, 100, 200], lambda n: [tickets(n), money(HERO_SOUL, 50 * n)])},
          begins=WEDNESDAY)
    event("specialDraws", "BarDrawList", {"BarType": 2, **targets([5, 15, 30, 60], lambda n: [money(GENERAL, n), seals(10 * n)])},
          begins=SUNDAY, level=30)
    event("collectHeroes", "CollectHeroList", {"Rarity": 2, **targets([5, 20, 50, 90, 150], lambda n: [seals(5 * n), diamonds(40 * n)])},
          every=14, begins=TUESDAY, level=15)
    event("dailyActive", "DailyActiveList", {"AwardList": [diamonds(60), tickets(1), money(STAMINA, 50)]}, function=DAILY_TASKS)
    event("doubleCampaign", "DoubleDropList", {"FuncType": CAMPAIGN}, begins=WEDNESDAY, lasts=2)
    event("doubleElite", "DoubleDropList", {"FuncType": ELITE}, begins=FRIDAY, lasts=1, function=ELITE)
    event("doubleTrial", "DoubleDropList", {"FuncType": TRIAL}, begins=SATURDAY, lasts=4, function=FIRST_TRIAL)
    event("superCard", "SuperCardList", {}, every=28, begins=7, lasts=14, level=20)
    event("merge", "FusionInfo", {"FusionBase": {"Clean": 2, **targets(
        [1000, 5000, 20000, 50000, 100000, 200000, 500000], lambda n: [diamonds(20 * n), gold(30000 * n)])}}, every=14, begins=FRIDAY, level=20)


def trading():
    for name, begins, lasts, function, goods in (  # two stocks take turns, so what a countdown says is true
        ("timeShop", FRIDAY, 4, 0, [(tickets(1), 48, 5), (seals(100), 350, 4), (money(GENERAL, 1), 140, 3), (gold(100000), 60, 0),
                                    (pearls(50), 40, 10), (money(STAMINA, 120), 50, 3), (HERO_OF_CHOICE, 4800, 1)]),
        ("midweekShop", TUESDAY, 3, GEMS, [(gems(4), 400, 2), (runes(2), 480, 3)])):
        event(name, "LimitTimeShopList", {"ItemList": numbered("AwardDetail SalePrice Discount LimitNum", [
            (award, price, sale_badge(award, price), limit) for award, price, limit in goods])}, begins=begins, lasts=lasts, level=15, function=function)
    # Who spends all stamina finds about 20 a day.
    for name, props, steps, when in (
        ("lanterns", LANTERN, [30, 100, 250], {"every": 14, "level": 15}),
        ("riceCakes", RICE_CAKE, [15, 50, 125], {"plan": HOLIDAY, "begins": SATURDAY, "level": 25})):
        event(name, "PropsExchangeList", {"PropsId": props, "ExchangeList": numbered("PropsNum LimitNum AwardList", [
            (60, 1, [seals(20), diamonds(100), tickets(2)]), (25, 3, [tickets(1), gold(50000)]), (15, 5, [gems(3)]),
            (8, 10, [pearls(20)]), (2, 0, [gold(5000)])]),
            **targets(steps, lambda n: [[diamonds(50), tickets(3), seals(30)][n - 1]])}, **when)
    event("words", "JiZiList", {"Props": [[F, 30], [E, 30], [S, 25], [T, 10], [CLOVER, 5]], "ExchangeList": numbered("Props LimitNum AwardList", [
        ([F, E, S, T, CLOVER], 2, [seals(20), diamonds(200)]), ([F, E, S, T], 5, [tickets(2), diamonds(50)]),
        ([S, E, T], 10, [gems(2), gold(30000)]), ([F, E], 0, [gold(10000)])])}, every=14, begins=WEDNESDAY, level=15)
    event("barter", "ResourceExchangeList", {"ExchangeList": numbered("SrcList DstList Limit", [
        ([gold(100000), pearls(20)], [tickets(1)], 5), ([money(HONOUR, 500), money(MERIT, 500), gold(100000)], [seals(100), gems(2)], 3),
        ([money(HERO_SOUL, 300), diamonds(100)], [money(GENERAL, 1)], 2), ([money(HERO_EXP, 50000)], [gold(25000)], 0)])},
        begins=THURSDAY, level=25)


def guests():
    """Heroes who can be drawn for a limited time. They take turns, and meet at every weekend."""
    for hero, begins in ((2201, FRIDAY + 7), (2301, FRIDAY)):
        event(f"timeHero{hero}", "LimitTimeHeroList", {
            "BaseData": {"HeroTid": hero, "OnceCost": 1, "OnceScore": 10},
            "ScoreList": numbered("Score LimitNum AwardList", [
                (10, 1, [money(HERO_TICKET, 1)]), (50, 3, [(HERO_FRAG, hero, 10)]),
                (100, 2, [(HERO_FRAG, hero, 15), diamonds(200)]), (20, 0, [gold(50000)])])
        }, every=14, begins=begins, lasts=10, level=0, function=SEASON)


def activities():
    offers = [(30, [money(STAMINA, 120)]), (60, [gold(150000), money(HERO_EXP, 10000)], 3), (80, [money(GENERAL, 1)]),
              (120, [pearls(160), gold(80000)], 4), (200, [money(HERO_SOUL, 400)]), (288, [seals(100), tickets(1)])]
    table("server/elfOffers", "id,price,discount,awardList",  # discount: in tenths, what the player really saves
          [[n, price, *(off or [10 - 10 * price / usual_price(*awards)]), awards]
           for n, (price, awards, *off) in enumerate(offers, 1)])
    settings("server/activities", {
        "staminaBank": {"hours": [6, 12, 18, 21], "stamina": 30, "packs": 8},
        "superCard": {"goodsId": 330061, "days": 30, "firstDiamonds": 300, "gift": seals(60)}})


def make():
    import event_games  # imported here, since it uses this file
    for family in (recharging, playing, trading, guests, activities, *event_games.FAMILIES):
        family()
    table("server/eventRounds", "name,plan,every,begins,lasts,level,function", rounds)
    settings("server/eventRecords", {**records, "FusionInfo": records["FusionInfo"][0]})
