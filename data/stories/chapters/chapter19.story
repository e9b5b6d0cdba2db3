// Three keys in one basket.
use chapter

story ch19_4b_V1 scene=ch19_4b action=start19_4b
  bg asset/scene/bg_equipment.png
  emoteAs music1 music 0.35
  emoteAs speechless1 speechless 0.15 -1
  emoteAs speechless2 speechless 0.4 -1
  emoteAs music2 music 0.85

  open
  tell 1
    "The workshop. The third key has been sawn off the cup, and the party has spread over two buildings. Gatecrashers are being stacked in the yard."
  enter H001 0.25
  + enter H008 0.5
  + enter H035 0.75 -1
  say H008 left 2
    "One: the keys are in the gatehouse safe until the year's end. Two: only we three know that. Three: Wick, why have you got a goldfish?"
  on music2
  + on speechless2
  + on speechless1
  + say H035 right 3
    "I won him! For an essay! But don't worry, I made it all up, like always. I said that they were in the gatehouse safe. Wait. Where did you say?"
  off music2
  + off speechless2
  + off speechless1
  + turn H008 -1
  + say H008 left 4
    "The first true thing that he has ever written, and it was an accident. I am going to face this wall for a moment. Then I shall move them, at dawn."
  on music1
  + say H001 left 5
    "Five pages, and a floor plan. I saw it. But nobody has ever believed a word of Wick's! Come on, one evening off. Bruna's ordered for forty."
  off music1
  + leave H001
  + leave H008
  + leave H035
  close

story ch19_5a_V1 scene=ch19_5a action=start19_5a
  bg asset/lang_scene/battles/battle_scene_netbar.jpg
  emote questionMask 0.6 -1
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.6 -1
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.2 -1

  open
  tell 1
    "The party moves on to Nadia's café, where the food is. Bruna allows Akira a start of one street."
  enter H001 -0.35
  + enter H002 -0.35
  sequence
    move H001 0.7 0.4
    move H002 0.3 0.2
  on questionMask
  + say H001 right 2
    "That's odd. Forty plates, and nothing on them but parsley. And who are all these people in party hats? Do we know them?"
  off questionMask
  + tell 3
    "The strangers have crumbs down their fronts. Under the table, somebody's new boots squeak."
  turn H001 -1
  + on twoExclamationPoint2
  + say H002 left 4
    "They've had the pies. Akira. They've had MY PIES. That one's still chewing! I can see my name on the crust!"
  turn H001 1
  + on twoExclamationPoint1
  + tell 5
    "Akira has faced giants, dockers and a goat. He takes one look at her face, turns to the strangers, and begs them to run."
  off twoExclamationPoint2
  + off twoExclamationPoint1
  + leave H001
  + leave H002
  close

story ch19_5b_V1 scene=ch19_5b action=start19_5b
  bg asset/lang_scene/battles/battle_scene_netbar.jpg
  emote questionMask 0.6
  emote speechless 0.65 -1
  emote music 0.35

  open
  tell 1
    "It is over in four minutes. Bruna goes through the pockets of the fallen, and recovers most of a flan."
  enter H001 0.5
  + enter H002 0.25
  + enter H035 0.75 -1
  on questionMask
  + say H001 left 2
    "They hardly hit back. They just kept looking at the clock. Wick, what's that list that you've found?"
  off questionMask
  + on speechless
  + say H035 right 3
    "\"Keep them in the café until six. Eat slowly.\" I could make it more sinister, if you like, but honestly I don't see how."
  off speechless
  + on music
  + say H002 left 4
    "Until six? Then we've got twenty minutes, and they've left a deposit! Who's for pudding? You can't rush to a trap on an empty stomach!"
  off music
  + leave H001
  + leave H002
  + leave H035
  close

story ch19_6a_V1 scene=ch19_6a action=start19_6a
  bg asset/lang_scene/battles/battle_scene_netbar.jpg
  emote intAndQuesMask 0.2 -1
  emote twoExclamationPoint 0.8
  emote anger 0.8

  open
  tell 1
    "The front door has been locked from outside. Akira goes to wake the management."
  enter H001 0.3
  + enter H016 0.7 -1 z=76
  on intAndQuesMask
  + say H001 left 2
    "Nadia, we need the back door, and I've only got sixty pence! Did you know that the men who hired your café have paid you in chocolate coins?"
  off intAndQuesMask
  + on twoExclamationPoint
  + tell 3
    "Nadia bites one. For the first time in living memory, both of her eyes are open at once."
  + sequence
    move H016 0.75 0.1 row=0.15
    move H016 0.75 0.1
    move H016 0.75 0.1 row=0.05
    move H016 0.75 0.1
  off twoExclamationPoint
  + turn H016 1
  + on anger
  + say H016 right 4
    "It isn't even good chocolate. The door's free. So is my help. Nobody is ever to know. Now stand aside, there are more of them in the yard."
  off anger
  + leave H001
  + leave H016
  close

story ch19_7b_V1 scene=ch19_7b action=start19_7b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emote love 0.2 -1
  emoteAs music1 music 0.8
  emoteAs music2 music 0.2 -1

  open
  tell 1
    "Five to six. They reach the college at a run, and find Carmen on guard before the gatehouse, on one leg, among a quantity of grapes."
  enter H010 0.3 z=76
  + enter H001 0.7 -1 z=76
  on love
  + say H010 left 2
    "Such a beautiful evening! Thirty men came, one after another, and I have never apologised better. One of them asked for a copy."
  off love
  + on music1
  + say H001 right 3
    "And the safe's still shut! Carmen, you marvel. We've beaten them by five whole minutes. Did anybody get past you at all?"
  off music1
  + on music2
  + say H010 left 4
    "Not a soul. Only the caterers, with a surprise cake for you. I had them put it beside the safe. It has just the one candle, and it fizzes!"
  off music2
  + leave H010
  + leave H001
  close

story ch19_8a_V1 scene=ch19_8a action=start19_8a
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.5
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.1 -1
  emoteAs twoExclamationPoint3 twoExclamationPoint 0.7
  emoteAs twoExclamationPoint4 twoExclamationPoint 0.9
  emote anger 0.1 -1

  open 0
  theme
  enter H001 0.4 -1 z=78
  + enter H002 0.2 -1 z=77
  + enter H010 0.6 z=76
  + enter H016 0.8 z=76
  + tell 1
    "The others come panting up. Everybody stands and looks through the gatehouse window, at the cake."
  on twoExclamationPoint1
  + say H001 left 2
    "That isn't a candle! And that's not icing, it's putty! Everybody get down!"
  off twoExclamationPoint1
  + vibrate 0.3
  + move H001 0.35 row=-0.1
  + tell 3
    "The gatehouse goes off. Akira gets down. Nobody else has had time, but the blast was clearly designed by a professional, and it only takes their hats."
  move H001 0.4
  + on twoExclamationPoint1
  + on twoExclamationPoint2
  + on twoExclamationPoint4
  + on twoExclamationPoint3
  + tell 4
    "Smoke fills the arch, and something large goes through it with a wheelbarrow. Then, out of the smoke, come boots: row upon row."
  off twoExclamationPoint1
  + off twoExclamationPoint2
  + off twoExclamationPoint4
  + off twoExclamationPoint3
  + on anger
  + say H002 left 5
    "There was real sponge round that! I can smell it! They blew up a CAKE! Right! Nobody goes home!"
  off anger
  + leave H001
  + leave H002
  + leave H010
  + leave H016
  close

story ch19_8b_V1 scene=ch19_8b action=start19_8b
  bg asset/scene/bg_new_artifact03.png
  emote music 0.6
  emote speechless 0.6
  emote twoExclamationPoint 0.6

  open 0
  tell 1
    "Midnight, in the dojo. They have dug the safe out of a flower bed, and carried it here. The others have gone to wash."
  enter H001 0.5 z=74
  on speechless
  + say H001 left 2
    "It's got a dent in it, and a geranium. But it's still locked. All that noise, and they never got it open."
  off speechless
  + say H001 left 3
    "Left twelve, right nine. I'll just have one look, and then I'll be able to sleep. It's lighter than I remember. I must be getting fit."
  on music
  + say H001 left 4
    "It's rather a cheap safe, close to. It says \"Property of the Drama Society\" on the back. Ours said... Ours didn't say that."
  off music
  + vibrate 0.6
  + tell 5
    "The door falls off, on his foot. It is plywood. Inside, on a little cushion, lies a card: \"With the council's warmest thanks.\""
  on twoExclamationPoint
  + say H001 left 6
    "The wheelbarrow! They took the whole safe! One basket, three eggs! Oh, Lark, why can't you ever just SAY things?"
  off twoExclamationPoint
  + leave H001
  close
