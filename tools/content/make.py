#!/usr/bin/env python3
"""Writes the tables whose rows follow a rule, with their texts: run it after a change in this folder."""
import heroes
import resources

for area in (heroes, resources):
    area.make()
