#!/usr/bin/env python3
"""Writes the tables whose rows follow rules, and their texts. Run it after a change in this folder.
With --check it only lists files that differ from what it would write, and looks for loops in the prices."""
import sys

import campaign
import challenges
import event_banners
import event_calendar
import events
import gear
import growth
import hero_growth
import heroes
import home
import home_pictures
import home_wild
import journeys
import loops
import player
import resources
import shops
import skills
import states
import tasks
import traditional
import writer

skills.make(states.make())
for area in (heroes, hero_growth, resources, gear, growth, campaign, challenges, journeys, tasks, events, event_calendar, event_banners, shops, player):
    area.make()
home_pictures.make()
home.make()
home_wild.make()
if writer.drifted:
    sys.exit("\n".join(writer.drifted) + "\nMake changes there and run tools/content/make.py. "
             "To keep a file by hand instead, delete its first line.")
if "--check" in sys.argv:
    sys.exit(loops.check())
traditional.make()
