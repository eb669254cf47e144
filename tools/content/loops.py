#!/usr/bin/env python3
"""Looks for loops: trades that leave a player richer than before. What can be repeated at will must never win anything, nor must
what takes no diamonds. All else may win GIFT diamonds a day, all together.

    tools/content/loops.py          names a loop
    tools/content/loops.py pearl    also tells what things with that word cost where they are cheapest"""
import subprocess
import sys
from collections import defaultdict
from functools import cache
from shutil import which

from things import *
from trades import DIAMONDS, KINDS, collect, table, trades, turns
from writer import read_texts

GIFT = 600  # the savings bring 250 of that, and stamina on sale most of the rest


def solve(least, effort=lambda cost, gain: 1, possible=trades):
    """The mix of trades with the least effort that leaves at least so much of each thing, 0 unless told: [(times, *trade)]. Empty
    if there is none."""
    before = None
    while possible != before:  # leaves out what nobody can ever pay: most, if there are no limits
        known = {thing for _, _, gain in possible for thing in gain} | {thing for thing in least if least[thing] < 0}
        before, possible = possible, [each for each in possible if set(each[1]) <= known]
    if not possible:
        return []
    flows = defaultdict(list)
    for n, (_, cost, gain) in enumerate(possible):
        changes = {thing: gain[thing] - cost[thing] for thing in {**cost, **gain}}
        if "anything" in least:
            changes["anything"] = sum(change for thing, change in changes.items() if thing not in turns)
        for thing in changes:
            flows[thing].append(f"{changes[thing]:+.15g} x{n}")
    lines = ["Minimize", *(f"{effort(cost, gain):+.15g} x{n}" for n, (_, cost, gain) in enumerate(possible)), "Subject To"]
    lines += ["\n".join(flow) + f" >= {least.get(thing, 0)}" for thing, flow in flows.items()]
    lines += ["Bounds", *(f"x{n} <= 1000000" for n in range(len(possible))), "End\n"]
    command = ["glpsol", "--exact", "--lp", "/dev/stdin", "-w", "/dev/stderr"]  # exact, as rounding errors look like loops
    solved = subprocess.run(command, input="\n".join(lines), capture_output=True, text=True)
    if "NO FEASIBLE SOLUTION" in solved.stdout:
        return []
    assert "OPTIMAL SOLUTION FOUND" in solved.stdout, solved.stdout + solved.stderr
    times = [float(line.split()[3]) for line in solved.stderr.splitlines() if line.startswith("j ")]
    return [(count, *each) for count, each in zip(times, possible) if count > 0]


@cache
def name(type, id):
    if isinstance(id, str):
        return id
    row = next(row for row in table(KINDS[type]) if row["id"] == id)
    _, module, key = row.get("name", f"language.mowenSuit.name.{row.get('suitId', 0):.0f}").split(".", 2)
    return read_texts(module)[key] + " fragment" * (type in (EQUIP_FRAG, HERO_FRAG))


def short(number): return f"{float(f'{number:.3g}'):,.9g}"


def told(times, words, cost, gain):
    def called(things):
        parts = [f"{short(count * times)} x {name(*thing)}" for thing, count in things.items() if thing not in turns]
        return " + ".join(parts[:5]) + " ..." * (len(parts) > 5) or "nothing"
    return words.format(cost=called(cost), gain=called(gain))


def in_order(steps, won=DIAMONDS):
    """One line each, as a player can take them who only has diamonds. Names only what is won, or needed by another step."""
    needed, held, lines = {won, *(thing for step in steps for thing in step[2])}, {DIAMONDS, *turns}, ""
    while steps:
        times, words, cost, gain = step = min(steps, key=lambda step: len(set(step[2]) - held))
        steps, held = [each for each in steps if each is not step], held | set(gain)
        lines += "\n  " + told(times, words, cost, {thing: gain[thing] for thing in gain if thing in needed} or gain)
    return lines


def find(limits, least, possible=trades):
    """The steps of the shortest loop, if any wins at least so much in things of all kinds."""
    mixed = solve({**limits, "anything": least}, possible=possible)
    won = dict.fromkeys([DIAMONDS, *(thing for *_, gain in mixed for thing in gain)] if mixed else [])
    loops = [(loop, thing) for thing in won if (loop := solve({**limits, thing: 0.0001}, possible=possible))]
    loop, thing = min(loops, key=lambda found: len(found[0]), default=([], DIAMONDS))
    rarest = min((times for times, *_ in loop), default=1)
    return in_order([(times / rarest, *trade) for times, *trade in loop], thing)


def check():
    """Returns a loop, if there is one."""
    collect()
    if not which("glpsol"):
        return print("Not checked for loops: that takes glpsol, from glpk-utils")
    in_a_day = {turn: -daily for turn, daily in turns.items()}
    if loop := find({"double loot": -1e9}, 100):
        return "A loop without end:" + loop
    if loop := find(in_a_day, 1, [trade for trade in trades if set(trade[1]) - set(turns) and DIAMONDS not in trade[1]]):
        return "A loop that wins something each day, and takes no diamonds:" + loop

    def lost(cost, gain): return cost[DIAMONDS] - gain[DIAMONDS]
    won = -sum(times * lost(cost, gain) for times, _, cost, gain in solve(in_a_day, lost))
    if won > GIFT:
        return f"A loop that wins {won:.0f} diamonds a day, most of them with:" + in_order(solve({**in_a_day, DIAMONDS: 0.9 * won}))
    print("No loop")


def cheapest():
    """{thing: (diamonds, trade that brings it)}, also if there is a limit."""
    prices = {DIAMONDS: (1, ("", {}, {DIAMONDS: 1}))}
    for _ in range(20):  # longer ways are never the cheapest
        for trade in trades:
            _, cost, gain = trade
            if set(cost) - set(turns) and all(thing in prices or turns.get(thing) for thing in cost):
                price = sum(prices[thing][0] * count for thing, count in cost.items() if thing not in turns)
                for thing, count in gain.items():
                    if thing != DIAMONDS and (thing not in prices or price / count < prices[thing][0]):
                        prices[thing] = price / count, trade
    return prices


if __name__ == "__main__":
    if loop := check():
        print(loop)
    for thing, (price, (words, cost, gain)) in cheapest().items() if sys.argv[1:] else []:
        if any(word.lower() in name(*thing).lower() for word in sys.argv[1:]):
            print(f"{name(*thing)}: {short(price)} diamonds: {told(1, words, cost, {thing: gain[thing]})}")
