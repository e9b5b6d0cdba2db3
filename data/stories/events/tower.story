// Akira's old master keeps the tower: at the gate, and on the ninth floor.
use chapter

story towerGate
  bg asset/scene/battles/battle_scene_tower_low.jpg

  open
  enter H044 0.75 -1
  + enter H001 0.25
  say H044 right 1
    "You. Every morning, everybody wants up. Every evening, I sweep them down."
  say H001 left 2
    "Master Ferro! So this is where you went. How hard can stairs be?"
  say H044 right 3,4
    "Somebody on every other landing. A bruise from the first is still yours on the last."
    "Pick your fights. Spend stars on tea and bandages. Don't be proud."
  close

story towerNinthFloor
  bg asset/scene/battles/battle_scene_tower_middle.jpg

  open
  enter H044 0.75 -1
  + enter H001 0.25
  say H001 left 1
    "You were at the gate. How did you get up here before me?"
  say H044 right 2
    "Lift. For those who know the way. Come back tomorrow, and skip what you've outgrown."
  close
