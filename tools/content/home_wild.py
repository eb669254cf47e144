"""The wild area around the home-land: its events, fights and villages."""
from writer import table


def make():
    table("homeland/tz_wildEventAwardCsv", "id,level,minute,quality,weight,costList,awardList,image,name,desc", [])
    table("homeland/tz_wildEventFightCsv", "id,minute,weight,costList,awardList,name,desc", [])
    table("homeland/tz_wildEventNodeCsv", "id,position", [])
    table("homeland/tz_wildVillageCsv", "id,eventNum,position,costList,image,name,desc", [])
    table("homeland/tz_wildVillageUpgradeCsv", "id,lv,taskNum,cost,award,buildCost", [])
