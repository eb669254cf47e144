"""What is for sale: the four shops, the premium shop, VIP levels and what costs real money."""
from growth import SR, SSR
from roster import LEARNED
from things import *
from writer import settings, table, texts


ONCE, DAILY, WEEKLY, MONTHLY = 0, 1, 2, 3
# Goods for a function are only sold once it is open: with hoarded artifacts, players would gain months of growth within
# an hour.
GRADE_RACE, TREASURES, ARTIFACT, RUNES, EQUIP_STAR, GEMS, LEGEND_SKILL = 8, 72, 73, 74, 92, 93, 96
FUNCTIONS = {(BOX, 1022001): ARTIFACT, (ITEM, 4150401): ARTIFACT, (ITEM, 4160401): ARTIFACT, (MONEY, EQUIP_SOUL): EQUIP_STAR,
             (BOX, 1001001): GEMS, (BOX, 1001003): GEMS, (BOX, 1001004): GEMS, (ITEM, 4220401): GEMS, (MONEY, 42): GRADE_RACE,
             (BOX, 1002001): RUNES, (ITEM, 31801): LEGEND_SKILL, (BOX, 1021001): TREASURES, (BOX, 1007001): EQUIP_STAR,
             (BOX, 1002002): RUNES, (BOX, 2002003): GEMS, **{(ITEM, 31200 + n): EQUIP_STAR for n in range(1, 7)},
             **{(PROPS, artifact_props(n)): ARTIFACT for n in range(1, len(ARTIFACTS) + 1)}}


def period(award, limit):
    """Goods sold singly come back more slowly. A second copy of a flag's look would be useless."""
    if award[0] == FLAG:
        return ONCE if award[1] in LOOKS else MONTHLY
    return WEEKLY if limit == 1 else DAILY


def shops():
    """award, money, price, how many in a period, discount unless it is for diamonds"""
    goods = {
        1: [
            ((ITEM, 30101, 5), GOLD, 10000, 5, 0),
            ((ITEM, 30311, 5), GOLD, 5000, 3, 0),
            ((ITEM, 30312, 5), GOLD, 5000, 3, 0),
            ((ITEM, 30313, 5), GOLD, 5000, 3, 0),
            ((BOX, 1009002, 1), GOLD, 20000, 5, 0),
            ((BOX, 1006001, 1), DIAMOND, 10, 5, 0),
            (money(TICKET, 1), DIAMOND, 72, 3, 0),
            ((BOX, 1001001, 1), DIAMOND, 30, 3, 0),
            ((BOX, 1010001, 1), GOLD, 50000, 2, 0),
            ((ITEM, 4220401, 5), DIAMOND, 50, 5, 0),
            ((ITEM, 30601, 1), DIAMOND, 200, 1, 0),
            ((ITEM, 30801, 1), DIAMOND, 80, 1, 0),
            ((BOX, 1008001, 1), MITHRIL, 150, 10, 0),
            ((BOX, 1021001, 1), GOLD, 20000, 5, 0),
            ((BOX, 1022001, 1), DIAMOND, 60, 3, 0),
            ((ITEM, 4150401, 5), DIAMOND, 60, 4, 0),
            ((ITEM, 4160401, 1), MITHRIL, 30, 30, 0),
            (money(42, 1), DIAMOND, 100, 2, 0),
            (money(EQUIP_SOUL, 100), GOLD, 50000, 5, 0)
        ],
        2: [
            ((BOX, 1007001, 1), EQUIP_SOUL, 90, 5, 20),
            *[((HERO_FRAG, id, 5), HERO_SOUL, 100, 2, 0) for id in SR[:9]],
            *[((EQUIP_FRAG, suit_id(4, type, slot), 5), EQUIP_SOUL, 100, 2, 0) for type in (1, 2, 3) for slot in range(1, 6)],
            ((ITEM, 30201, 1), HERO_SOUL, 60, 10, 0),
            ((ITEM, 30501, 5), HERO_SOUL, 150, 2, 0),
            ((ITEM, 30502, 5), HERO_SOUL, 500, 1, 0),
            *[((ITEM, 31200 + n, 1), EQUIP_SOUL, 20, 10, 0) for n in range(1, 7)]
        ],
        3: [
            *[((HERO_FRAG, id, 5), HONOUR, 500, 2, 0) for id in SSR[:10]],
            *[((ITEM, 31700 + n, 1), HONOUR, 25, 20, 0) for n in range(1, 7)],
            ((ITEM, 31801, 100), HONOUR, 100, 10, 0),
            ((BOX, 1002001, 1), HONOUR, 300, 2, 0),
            (money(34, 40000), HONOUR, 100, 5, 0),
            (money(TICKET, 1), HONOUR, 250, 3, 0),
            *[((EQUIP_FRAG, 140000 + n, 5), HONOUR, 250, 1, 0) for n in range(1, 16)],
            *[((FLAG, flag, 1), HONOUR, 1000, 1, 0) for flag in (*LOOKS, *range(6, 16))]
        ],
        4: [
            *[((HERO_FRAG, id, 5), MERIT, 500, 2, 0) for id in SSR[10:]],
            *[((PROPS, 60000 + int(book), 1), MERIT, 1500, 1, 0) for book, *_ in LEARNED],
            ((BOX, 1009003, 1), MERIT, 100, 5, 0),
            ((BOX, 1001004, 1), MERIT, 150, 5, 0),
            ((ITEM, 30101, 10), MERIT, 80, 10, 0),
            (money(DUST, 50), MERIT, 60, 10, 0)
        ]
    }
    for shop, rows in goods.items():
        table(f"shop/tz_shop{shop}Csv", "index,shopType,type,id,count,moneyType,price,limit,refresh,off,function",
              [[n, shop, *award, paid, price, limit, period(award, limit),
                sale_badge(award, price) if paid == DIAMOND else badge(off),
                FUNCTIONS.get(award[:2], "")]
               for n, (award, paid, price, limit, off) in enumerate(rows, 1)])
    targets = {
        1: (DIAMOND, [500, 2000, 5000, 10000, 20000]), 2: (HERO_SOUL, [1000, 5000, 20000]),
        3: (HONOUR, [2000, 10000, 30000, 100000]), 4: (MERIT, [2000, 10000, 30000, 100000])
    }
    prizes = [(ITEM, 30101, 20), money(TICKET, 3), (BOX, 1001003, 1), (BOX, 1002002, 1), (BOX, 2005002, 1)]
    table("shop/tz_shopTargetCsv", "shopType,index,target,moneyType,awardList",
          [[shop, n, target, spent, [prizes[n - 1], money(GOLD, 50000 * n)]]
           for shop, (spent, steps) in targets.items() for n, target in enumerate(steps, 1)])


def premium():
    """award, points, per cent off, how many in a period"""
    rows = [((BOX, 2005002, 1), 500, 20, 1), ((BOX, 3001002, 600), 200, 50, 2), (money(GENERAL, 10), 150, 30, 5),
            ((BOX, 2002003, 1), 120, 0, 3), ((BOX, 1002002, 5), 200, 20, 3), (money(DIAMOND, 1000), 80, 0, 0),
            ((BOX, 2010002, 1), 250, 30, 1), ((BOX, 2015002, 1), 150, 0, 2), ((EQUIP, 160006, 1), 900, 10, 1),
            ((BOX, 1007001, 30), 100, 0, 5), ((PROPS, 51003, 1), 300, 0, 1), ((ITEM, 4150401, 100), 100, 0, 5)]
    rows += [((PROPS, artifact_props(n), 1), 60, 0, 1) for n in range(1, len(ARTIFACTS) + 1, 9)]
    weeks = {1: 0, 2: 0, 3: 0, 7: 7, 8: 7, 9: 7}  # the limited ones: the day of a fortnight on which their week begins
    table("vip/tz_voucherShopCsv", "id,tab,quality,sort,price,discount,limit,refresh,begins,days,function,award,goodsName", [[
        n, 2 if n in weeks else 1, 8 if price >= 500 else 6 if price >= 200 else 4 if price >= 100 else 3, n, price,
        off // 10, limit, MONTHLY if limit == 1 else WEEKLY if limit < 5 else DAILY, weeks.get(n, 0), 7 * (n in weeks),
        FUNCTIONS.get(award[:2], ""), award, f"language.{name_key(award)}"
    ] for n, (award, price, off, limit) in enumerate(rows, 1)])
    shares = [(2, off, 10 * off, 10 * off) for off in (5, 10, 15, 20, 30, 50)]
    sums = [(1, points, 5 * points, points) for points in (10, 30, 50, 100, 200, 500)]
    table("vip/tz_voucherCouponCsv", "id,propsId,type,value,least,most,days",
          [[n, props, *kind, 7 if kind in shares else 30] for n, (props, kind) in enumerate(zip(COUPONS, shares + sums), 1)])


def name_key(award):
    kinds = {MONEY: "money", PROPS: "props", ITEM: "item", EQUIP: "equip", BOX: "box"}
    if award[0] == PROPS and award[1] > 5000000:
        return f"artifact.name.{next(n for n in range(1, 91) if artifact_props(n) == award[1])}"
    return f"{kinds[award[0]]}.name.{award[1]}"


def vip():
    exp = [0, 60, 300, 600, 1500, 3000, 6000, 12000, 20000, 30000, 50000, 80000, 120000, 180000, 250000, 350000]
    table(
        "vip/tz_vipCsv",
        "lvl,exp,tiliMax,diceMax,arenaBuy,pataBuy,trialBuy,bgzBuy,gradeSelectBuy,bgzClue,"
        "exTurntable,exLimitTimeHero,exEquipHole,exSweep,exVisit,exTili,"
        "exGold,exGradeScore,exLimitVipHero,exSeasonHeroJade,exDice",
        [[
            n, need, 120, 30, 5 + n, 2 + n, 1 + n // 2, 1 + n // 2, 2 + n, 3 + n // 2, 10 + n, 0, 10 + 2 * n, 3 + n,
            10 + n, 2 + n, 5 + 3 * n, 5 + n, 0, 0, 3 + n
        ] for n, need in enumerate(exp)]
    )

    frame, style = {7: 20009, 14: 20010}, {6: 51002, 13: 51003}
    gifts = {
        1: (BOX, 3001002, 10), 2: (HERO, 1213, 1), 3: (EQUIP, 140001, 1), 4: (HERO, 1102, 1),
        5: (EQUIP, suit_id(5, 3, 2), 1), 6: (HERO, 1702, 1), 8: (HERO, 1601, 1), 9: (EQUIP, 160004, 1),
        10: (HERO, 1101, 1), 11: (EQUIP, suit_id(6, 3, 2), 1), 12: (BOX, 2005002, 3), 15: (BOX, 2005002, 8)
    }
    rows = [[0, 0, [money(TICKET, 1), money(GOLD, 20000)], [money(GOLD, 2000), money(HERO_EXP, 100)]]]
    for n in range(1, 16):
        awards = [gifts[n]] if n in gifts else []
        awards += [(PROPS, extra[n], 1) for extra in (frame, style) if n in extra] + [
            money(TICKET, 2 * n), money(GOLD, 50000 * n)
        ]
        rows.append([n, 40 * n * (n - 1), awards, [money(GOLD, 5000 * n), money(HERO_EXP, 200 * n), money(DIAMOND, 5 * n)]])
    table("vip/tz_vipLevelPackCsv", "lvl,salePrice,awardList,dailyAward", rows)

    columns = {
        1: "exp", 3: "exTili", 4: "bgzBuy", 5: "trialBuy", 6: "exSweep", 7: "pataBuy", 9: "exGold", 10: "arenaBuy",
        11: "gradeSelectBuy", 12: "exDice", 13: "bgzClue"
    }
    own = {2: [2], 3: [2, 12, 15], **{n: [2] for n in range(4, 16)}}  # what a level alone brings
    rows = []
    for level in range(1, 16):
        lines = [(level * 1000 + 10 * n, f"0.{n}", column) for n, column in columns.items()]
        lines += [(level * 1000 + 10 * n + 1, f"{level}.{n}", "")
                  for n in own.get(level, [])] + ([(1020, "0.2", "")] if level == 1 else [])
        rows += [[id, level, column, f"language.viptdesc.desc.{key}"] for id, key, column in sorted(lines)]
    table("vip/tz_viptdescCsv", "id,level,descsub,desc", rows)


PRICES = [1, 2, 3, 5, 7, 10, 15, 20, 30, 50, 70, 100]  # dollars, less a cent
ALL_PRICES = sorted([*PRICES, 4, 13])  # with those that only other servers ask
CHAIN_PRICES = {360001: 1, 360002: 5, 360003: 10}  # the paid goods of the endless gift, in dollars
DAILY_GIFTS = [(230001, 1, [money(DIAMOND, 60), money(TICKET, 1)]), (230002, 3, [money(DIAMOND, 180), (ITEM, 30101, 150)]),
               (230003, 5, [money(DIAMOND, 300), money(HERO_SOUL, 250)])]  # of the recharge event: goods, dollars, awards


def real_money():
    """All other goods refer to the price of one of the first ones, 10001 to 10100."""
    names, rows = {}, []

    def add(id, price, type, awards, name, sub=0, icon="🎁", desc=""):
        refer = 0 if id <= 10100 else 10000 + price
        vip_exp = 0 if id > 700000 else price * 60  # a repayment already counted when it was first paid
        rows.append([id, type, sub, refer, vip_exp, price - 0.01, awards, icon if "/" in icon else f"glyph/{icon}"])
        names[f"goodsName.{id}"], names[f"goodsDesc.{id}"] = name, desc

    for price in ALL_PRICES:
        add(10000 + price, price, 2, [], f"${price - 0.01:.2f}", icon="💵")
    for n, price in enumerate(PRICES):
        add(210000 + price, price, 2, [money(VOUCHER, 10 * price)], f"{10 * price} premium points",
            icon=f"vip/heap/points/{n // 2 + 1}")
    add(220002, 3, 2, [money(DIAMOND, 300)], "Weekly card", icon="🗓️", desc="Diamonds at once, and a gift on each of seven days.")
    add(
        220005, 5, 2, [money(DIAMOND, 500)], "Monthly card", icon="📅",
        desc="Diamonds at once and on each of thirty days."
    )
    add(220010, 10, 3, [money(DIAMOND, 1200), money(TICKET, 10)], "Subscription", icon="📜", desc="Every month.")
    for n, (goods, price, awards) in enumerate(DAILY_GIFTS, 1):
        add(goods, price, 2, awards, f"Daily pack {'I' * n}", icon="📦", desc="Once a day.")
    growth = [(1, "First steps", [(HERO, 1604, 1), money(GOLD, 50000)]),
              (5, "Armoury", [(EQUIP, 140004, 1), money(DIAMOND, 500), money(GOLD, 200000)]),
              (10, "Star gift", [(BOX, 3001002, 600), money(HERO_SOUL, 300)]),
              (20, "Treasury", [(BOX, 2005002, 1), money(DIAMOND, 2000)]),
              (30, "Legend", [(BOX, 2015002, 3), (ITEM, 31801, 6000)])]
    for n, (price, name, awards) in enumerate(growth, 1):
        add(310000 + n, price, 1, awards, name, icon="🎁", desc="For a short time only.")
    add(503001, 3, 1, [(ITEM, 30101, 200), money(HERO_SOUL, 375), money(GOLD, 300000)], "Craftsman's crate",
        desc="For a short time only.")
    add(506001, 7, 1, [money(DIAMOND, 2100), money(TICKET, 5)], "Diamond hoard", desc="For a short time only.")
    for price in (1, 5, 15, 30, 50, 100):
        add(700000 + price, price, 2, [], "Repayment", icon="💵")
    add(320001, 5, 2, [money(DIAMOND, 500)], "Starter pack", icon="🌱", desc="A gift on each of three days.")
    add(330001, 10, 2, [money(DIAMOND, 980)], "Overlord's pass", icon="🏆", desc="Unlocks the second row of rewards on the track.")
    add(330002, 20, 2, [money(DIAMOND, 1980)], "Level fund", icon="📈", desc="Diamonds for every step of the way up.")
    add(330051, 10, 2, [money(DIAMOND, 980)], "Holiday pass", icon="🎆", desc="Unlocks the second row of holiday rewards.")
    add(330052, 10, 2, [money(DIAMOND, 980)], "Holiday pass", icon="🏮", desc="Unlocks the second row of holiday rewards.")
    for goods, price in CHAIN_PRICES.items():
        add(goods, price, 2, [], "Endless gifts", icon="🎁")
    add(330061, 10, 2, [], "Super card", icon="💳", desc="Diamonds for every VIP level, for 30 days.")
    packs = [(3, "Sack of gold", money(GOLD, 3000000)), (3, "Heroes' library", money(33, 500000)),
             (5, "Jar of magic dust", money(DUST, 20000)), (5, "String of pearls", (ITEM, 30101, 2500)),
             (10, "Scrolls of old", (ITEM, 31801, 3000))]
    for n, (price, name, award) in enumerate(packs, 1):  # offered where the player looks up how to get the thing
        add(340000 + n, price, 2, [award, money(DIAMOND, 60 * price)], name)
    seasons = [(5, 10), (10, 20), (20, 50), (5, 12)]
    for n, (price, jade) in enumerate(seasons, 1):
        add(330100 + n, price, 4, [money(54, jade)], f"{jade} moon hourglasses", icon="🌙")
    table(
        "vip/tz_vipShopCsv",
        "goodsId,goodsType,goodsSubType,referId,vipExp,price,awardList,icon,"
        "goodsName=language.vipShop.goodsName.{goodsId},"
        "goodsDesc=language.vipShop.goodsDesc.{goodsId}",
        rows
    )
    texts("vipShop", names)
    table("vip/tz_vipGoodsPriceCsv", "goodsId,price,priceKRWGP,priceVND,priceIDR,priceJPY,priceMYR,priceTHB",
          [[10000 + n, n - 0.01, 1200 * n, 25000 * n - 1000, 16000 * n - 1000, 160 * n - 10, 4.9 * n, 35 * n - 1]
           for n in ALL_PRICES])
    table("vip/tz_vipShopChannelCsv", "cid,goodsId,cgoodsId",
          [[channel, row[0], f"{prefix}{row[0]}"]
           for channel, prefix in ((3, "heroes.ios."), (4, "heroes_"), (5, "09"), (6, "hw"), (7, "qoo_"), (8, "sam_"))
           for row in rows])

    table("vip/tz_diamondShopCsv", "id,diamond,giveDiamond,price,icon",
          [[n, (9 + n) * points, 10 * points, points, f"vip/heap/diamonds/{n}"]
           for n, points in enumerate((10, 50, 100, 200, 500, 1000), 1)])
    table("vip/tz_vipDailyPackCsv", "id,price,days,awardList",
          [[1, 10, 1, [money(TICKET, 2), money(GOLD, 20000)]], [2, 20, 1, [(ITEM, 30101, 250), money(GOLD, 50000)]],
           [3, 50, 3, [money(HERO_SOUL, 240), money(HERO_EXP, 5000)]],
           [4, 80, 3, [(ITEM, 30101, 300), money(HERO_SOUL, 100)]], [5, 240, 7, [money(GENERAL, 2), (ITEM, 31801, 400)]]])
    packs = [
        money(TICKET, 5), (ITEM, 30101, 100), money(HERO_SOUL, 120), (BOX, 3001002, 200),
        (BOX, 1002001, 4), (BOX, 1001003, 6),
        money(GENERAL, 3), (ITEM, 31801, 1000), (BOX, 1007001, 2), (BOX, 1008001, 5), (BOX, 2002002, 1)
    ]
    table("vip/tz_directShopCsv", "id,awardList,cost,name=language.directShop.name.{id}",
          [[n, [packs[(n - 1) % 11], money(DIAMOND, 100 * n),
                money(GOLD, 50000 * n)],
            money(VOUCHER, 10 * n)] for n in range(1, 23)])
    caesar = 1001
    settings("vip/tz_vipBaseJson", {
        "vipCard": {
            "month": {"goodsId": 220005, "cardDays": 30, "dailyAward": [money(DIAMOND, 100)]},
            "week": {"goodsId": 220002, "cardDays": 7, "dailyAward": [money(TICKET, 2)]}
        },
        "twoCard": {"dailyAward": [money(DIAMOND, 50), money(STAMINA, 60)]},
        "noviceGoods": {
            "goodsId": 320001,
            "dayAwardList": [
                [(HERO, caesar, 1), money(DIAMOND, 200), money(TICKET, 3), money(GOLD, 100000)],
                [(EQUIP, 140001, 1), money(DIAMOND, 300), money(TICKET, 3), (ITEM, 30101, 50)],
                [(HERO_FRAG, caesar, 30), money(DIAMOND, 500), money(TICKET, 4), money(HERO_SOUL, 250), money(GOLD, 200000)]
            ]
        },
        "voucherShop": {"vipOpen": 3}
    })
    steps = [(10, 310001), (15, 503001), (20, 506001), (30, 310002), (40, 310003), (55, 310004), (70, 310005)]
    settings("server/vipShop", {
        "fundGoods": 330002,
        "subscriptionGoods": 220010,
        "subscriptionDays": 30,
        "allPacksPercent": 70,
        "freeGift": [money(DIAMOND, 10), money(GOLD, 10000)],
        "firstRecharge": [[money(DIAMOND, 100 * day)] for day in (1, 2, 3)],
        "growthGifts": [{"level": level, "goodsId": goods} for level, goods in steps],
        "growthHours": 12,
        "strikes": [
            {"factor": factor, "weight": weight}
            for factor, weight in enumerate((700, 180, 55, 25, 15, 9, 6, 5, 3, 2), 1)
        ]
    })


def make():
    shops()
    premium()
    vip()
    real_money()
