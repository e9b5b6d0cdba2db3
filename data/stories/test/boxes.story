// Shows every kind of text box once, to look at and to copy from.
use quiz

library Test_Lib_1
  option Test_Option_1 "The bell"
  option Test_Option_2 "The clapper"
  option Test_Option_3 "Whatever is cheapest"

story BoxesTest
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emote questionMask 0.6
  Mask mask
  caption
  aside 1
    "The square, shortly before closing time."

  open
  play aside
  type 2 0.06
    "Nothing happens. Then:"
  fadeOut bz1 0.3
  enter H049 0.5
  + on questionMask
  + tell 3
    "A pedlar unfolds his tray in front of ${playerName}."
  off questionMask
  plain H049 4
    "One question, one prize! No purchase needed, though it would be nice."
  ask Test_Lib_1 3 content=5 modelId=Model_H049 name=H049_Name
    "What is missing from the tower?"
  picked Test_Option_2
    prize 1
  else
    rock H049 freq=3 strength=9
    + flashScreen mask
      flash #FFFFFF alpha=0.6 fadeout=0.3
  hide simpleDialogue
  ring H008 6
    "Yuna is calling"
  + sleep 1
  call H008
    from H008 7
      "First, where are you? Second, put down whatever he has sold you."
    reply H001 8
      "It was free."
  hide phoneDialogue
  leave H049
  speak battleDialogue 9 isLeft=true modelId=Model_H035 name=H035_Name
    "Nothing is free. I once paid for a free lunch twice."
  speak battleDialogue 10 isLeft=false modelId=Model_H006 name=H006_Name
    "Can I print that?"
  hide battleDialogue
  close
