#!/usr/bin/env python3
"""Writes the tables whose rows follow a rule, with their texts: run it after a change in this folder."""
import campaign
import challenges
import events
import gear
import growth
import hero_growth
import heroes
import player
import resources
import shops
import skills
import states
import tasks

skills.make(states.make())
for area in (heroes, hero_growth, resources, gear, growth, campaign, challenges, tasks, events, shops, player):
    area.make()
