// The tower's keeper, at the gate and on the ninth floor.
use chapter

story towerGate
  bg asset/scene/battles/battle_scene_tower_low.jpg

  open
  enter H061 0.75 -1
  + enter H001 0.25
  say H061 right 1
    "Every morning they all want to go up. Every evening I sweep them down again."
  say H001 left 2
    "How hard can stairs be?"
  say H061 right 3,4
    "Somebody waits on every other landing, and a bruise from the first is still yours on the last."
    "Pick your fights, spend your stars on tea and bandages, and don't be proud."
  close

story towerNinthFloor
  bg asset/scene/battles/battle_scene_tower_middle.jpg

  open
  enter H061 0.75 -1
  + enter H001 0.25
  say H001 left 1
    "You were at the gate. How did you get up here before me?"
  say H061 right 2
    "There's a lift, for those who know the way. Come back tomorrow, and you may skip what you've outgrown."
  close
