"""The ids of things, which all tables use: [(EQUIP, suit_id(4, 1, 2), 1), money(GOLD, 5000)] are two awards."""
MONEY, PROPS, ITEM, EQUIP, HERO, EQUIP_FRAG, HERO_FRAG, BOX, GEM, RUNE, FLAG = 1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12
GOLD, DIAMOND, VOUCHER, STAMINA = 1, 2, 3, 4
HERO_SOUL, EQUIP_SOUL, TICKET, GENERAL, HONOUR, MERIT, MITHRIL, DUST = 11, 12, 13, 14, 16, 18, 35, 37  # the third and fourth recruit heroes
VIP_EXP, ROLE_EXP, HERO_EXP, JADE, SCORE = 31, 32, 33, 54, 58  # the last two belong to seasons
SPEED_MINUTES = (1, 5, 10, 30, 60)  # that the five sizes of an item save on work in the homeland
FRAME_QUALITIES = (1, 4, 4, 5, 5, 6, 5, 4, 6, 5, 6, 4, 5, 6, 6, 5, 5)  # by id; the first five to be won are those of the titles
COUPONS = [51051, 51101, 51151, 51201, 51301, 51501, *range(52001, 52007)]


HERO_TYPES = {1: "agility", 2: "intelligence", 3: "strength"}


def icon(picture):
    """A picture's name, or an emoji that serves as one."""
    return picture if "/" in picture else f"glyph/{picture}"


def badge(percent):
    """The number of a discount's badge: the tenths of the price that are paid. 0: none."""
    return 10 - percent // 10 if percent else 0


def money(id, count):
    return (MONEY, id, count)


# In diamonds, for one, without any sale. Tickets and jade are sold at this price every day, and training takes a diamond for a
# missing pearl. Three draws bring a hero like sixty seals do, and the heroes of four smelt to 300 souls. Whoever gives a guild 50
# diamonds gets the honour for 200 scrolls.
USUAL_PRICES = {
    (MONEY, TICKET): 80, (MONEY, GENERAL): 200, (MONEY, JADE): 250, (MONEY, STAMINA): 5 / 6, (ITEM, 30101): 1,
    (MONEY, HERO_SOUL): 1, (ITEM, 31801): 0.25, (HERO_FRAG, 1601): 75, (BOX, 3001002): 4, (BOX, 1001002): 60,
    (BOX, 1001003): 125, (BOX, 1001004): 625, (BOX, 1006001): 10, (BOX, 1002001): 150, (BOX, 1002002): 600,
    (BOX, 2005002): 6000
}


def usual_price(*awards):
    """In diamonds; 0 for what has no usual price."""
    return round(sum(USUAL_PRICES.get((type, id), 0) * count for type, id, count in awards))


def sale_badge(award, price):
    """The badge for what the player really saves, in whole tens of per cent."""
    usual = usual_price(award)
    assert not usual or price <= usual, f"{award} usually costs {usual}, not {price}"
    return badge(int(10 * (usual - price) / usual + 1e-9) * 10 if usual else 0)


LOOKS = (200001, 200002, 200003)  # flags that only change how the one in use looks
# Pictures by shape and colour: see assets/picture/relics.txt. The names are in the texts of artifacts and treasures.
ARTIFACTS = [
    f"relic/{each}" for each in """
    horn/sand oar/wood cloak/gold horse/wood mirror/gold boot/bronze ball/red bull/iron wings/ivory bow/wood
    comb/teal flower/white tooth/ivory sickle/iron feather/night robe/purple dagger/steel laurel/green dice/ivory
    eagle/gold boot/blue chain/straw sword/steel yoke/wood mirror/bronze vase/clay map/sky jug/silver lion/grey
    seed/purple plumb/iron pyramid/gold pillar/wood wolf/grey feather/white scarab/teal boat/straw cup/pink
    tooth/goblin bell/bronze scroll/pink seal/jade helmet/clay vase/silver gear/bronze fan/white boat/sand
    chain/iron sword/jade spear/steel swords/steel ring/gold boot/ice fan/green bell/sky boat/white tablet/ivory
    boot/straw drum/red scroll/ivory mask/green spear/iron book/navy helmet/silver horn/amber cloak/white seed/wood
    stone/grey tooth/wood chain/silver gem/pink horn/gold dagger/wood chair/crimson cup/silver anvil/iron
    sword/leather ball/ice sickle/gold flower/green gate/grey ring/ivory carpet/ice jug/amber gear/gold bowl/wood
    elephant/white lamp/orange carpet/red vase/brown""".split()
]
TREASURES = [
    f"relic/{each}" for each in """
    tablet/iron mask/gold gear/teal sword/bronze disc/clay crown/gold gate/blue wings/white carpet/navy disc/teal
    tablet/grey robe/jade figure/ivory figure/clay figure/ginger pyramid/yellow horse/bronze lyre/gold scroll/clay
    vase/white bowl/silver helmet/iron horse/teal lion/sand disc/bronze vase/navy mask/tan scroll/sand cup/ivory
    mask/grey disc/orange robe/yellow book/red pillar/iron robe/bronze vase/bronze figure/auburn tooth/gold
    lion/bronze fan/jade gem/red horse/gold comb/gold carpet/crimson ring/amber gem/ice cloak/purple gear/sky
    jug/bronze disc/gold map/sand seed/gold disc/silver frame/gold""".split()
]


def artifact_props(n):
    known = [5000001, 5000002, 5000003, 5000004, 5032005, 5033001, 5033002, 5033003, 5033004, 5033005]
    return known[n - 1] if n <= 10 else 5034000 + n


def gem_id(level, attribute):
    greatest = {1: 611002, 2: 622001, 3: 631002, 4: 642004, 5: 652005}
    return level * 100000 + attribute * 10000 if level < 6 else greatest[attribute]


def rune_ids(quality, suit):
    """Slots 1 to 6; the last belongs to slot 1 like the first, but its attack is magic."""
    return [quality * 10000 + suit * 100 + n for n in range(1, 8)]


def suit_id(quality, hero_type, slot):
    """slot 1 to 5: helmet to boots"""
    return 200000 + quality * 10000 + hero_type * 100 + slot
