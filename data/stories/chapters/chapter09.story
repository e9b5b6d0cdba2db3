// The trail of the council's order, from the gate to the ferry.
use chapter

story ch9_1b_V1 scene=ch9_1b action=start9_1b
  bg asset/lang_scene/battles/battle_scene_gate.jpg

  open
  enter H001 0.25
  + enter H004 0.75 z=76
  + tell 1
    "The council's crates were signed for with a squiggle. Akira and Tess have been showing it to people, and some have taken it badly."
  say H004 right 2
    "We shall follow the crates. I have drawn up a plan, and had it framed. You will tell your prefect that she may have the day off."
  say H001 left 3
    "I'll tell her. From a distance, I think."
  hide dialogue
  + leave H001
  + leave H004
  vibrate 0.6
  + ring H008 4
    "Yuna is typing. She has been for some time."
  call H008
    from H008 5
      "One: the crates went by rail. Two: the station, at nine. I have made a plan."
    reply H001 6
      "Lovely. Tess has made one too. Hers has a frame."
    from H008 7
      "How nice for it. Three: mine has an index."
    reply H001 8
      "I'll bring a helmet."
  fadeIn curtain 0.3

story ch9_2b_V1 scene=ch9_2b action=start9_2b
  bg asset/lang_scene/battles/battle_scene_subway.jpg
  blackPlane
  emote music 0.85
  emoteAs habijabi1 habijabi 0.15 -1
  emoteAs habijabi2 habijabi 0.6

  open
  tell 1
    "The luggage office gives in. The crates were collected by a clerk, who left behind a smell of hair oil and a token from the games café."
  enter H001 0.5 z=76
  + enter H004 0.75
  + enter H008 0.25 z=76
  on music
  + say H004 right 2
    "The next train is in an hour, so I have bought this one. You will all get in. Akira will have the window."
  off music
  + on habijabi1
  + say H008 left 3
    "One: I had already got us three off-peak returns. Two: he is sick by the window. He has been since he was six."
  off habijabi1
  say H008 left 4
    "It is on page twelve. But of course you would have to have known him for more than a month."
  black
  + leave H004
  + leave H008
  + tell 5
    "The train goes into a tunnel. Two people can be heard not speaking to each other."
  tell 6
    "In the dark, Akira remembers another dark, and a pleasant voice in it, saying, \"Do put that down, there's a good fellow.\""
  light
  + on habijabi2
  + say H001 left 7
    "I've heard him. The man with the lamp. He had beautiful manners. Yuna! Tess! Where have you gone?"
  say H001 left 8
    "One at each end of the train. I still haven't told them what I took, and now I'd have to do it twice."
  off habijabi2
  leave H001
  close

story ch9_4a_V1 scene=ch9_4a action=start9_4a
  bg asset/lang_scene/battles/battle_scene_netbar.jpg
  emote anger 0.85
  emote sweats 0.15 -1
  emote habijabi 0.6
  emote intAndQuesMask 0.85

  open
  enter H001 0.5
  on habijabi
  + say H001 left 1
    "Forty screens, all exploding. Hello? Is anybody in charge? I'm looking for a clerk!"
  off habijabi
  + move H001 0.25
  + enter H016 0.75
  + tell 2
    "What he took for a heap of coats on the counter opens one eye. This is Nadia."
  say H016 right 3
    "Hello is free. Questions are tenpence. Answers are fifty, and true ones are a pound."
  on intAndQuesMask
  + say H001 left 4
    "A true one, please. Who had this token? And what's this cable that I've got round my foot?"
  off intAndQuesMask
  + tell 5
    "He lifts the foot to look. Forty screens go dark, in the last minute of the regional final."
  on anger
  + on sweats
  + say H016 right 6
    "Council clerk, Thursdays, hires his thugs at the ball court. That's a pound. The back door is ninety, and I'd think about it quickly."
  off anger
  + off sweats
  + leave H001
  + leave H016
  close

story ch9_6a_V1 scene=ch9_6a action=start9_6a
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  emote sweats 0.15 -1
  emote music 0.85

  open
  enter H001 0.25
  + enter H005 0.75 -1
  say H005 right 1
    "You told me to keep an eye on the hired men, sir, and to find out where they go without giving anything away."
  on music
  + say H005 right 2
    "They meet the clerk at the ferry, at sunset. I gave nothing away. They asked who had sent me, and I made them pay for it."
  off music
  + on sweats
  + say H001 left 3
    "You sold them my name. For a toffee. Well, that explains why they're climbing over the fence."
  off sweats
  + leave H001
  + leave H005
  close

story ch9_8b_V1 scene=ch9_8b action=start9_8b
  bg asset/scene/battles/battle_scene_dusk.jpg
  blackPlane
  emote sweats 0.6
  emoteAs anger1 anger 0.15 -1
  emoteAs anger2 anger 0.85
  emote music 0.85
  emote habijabi 0.6
  emote twoExclamationPoint 0.6

  open 0
  theme
  enter H001 0.5 z=74
  + enter H004 0.75
  + enter H008 0.25
  on sweats
  + say H001 left 1
    "The clerk's halfway over the river, but there's one more boat. It doesn't matter whose plan was late. Please don't say whose plan was late."
  off sweats
  + on anger1
  + on anger2
  + voice H986_Name right 2
    "Room for two! The gentleman, and whichever of you ladies is in charge of him!"
  off anger1
  + off anger2
  + move H008 0.32
  + move H004 0.67
  + tell 3
    "Yuna says that one cannot buy a friend. Tess says that one cannot file one, either. They advance, with Akira as the filling."
  black
  + leave H008
  + leave H004
  + tell 4
    "He shuts his eyes. There is a prefect's throw, and at the same moment a Balric cure. There are two splashes."
  light
  + on sweats
  + say H001 left 5
    "Stop it! I'm not worth getting wet for! If you knew what I..."
  off sweats
  + black
  + tell 6
    "It is on the tip of his tongue, all green and cold, a yard long."
  tell 7
    "Each of them is fighting for the right to prove him innocent. He swallows it again."
  light
  + on twoExclamationPoint
  + say H001 left 8
    "The boat! It's going! Come back, we're nearly all here!"
  off twoExclamationPoint
  + say H001 left 9
    "And there goes the clerk. He's waving."
  on habijabi
  + say H001 left 10
    "This is my doing. I let them fight over somebody who doesn't exist. I'd better go away until I'm him."
  off habijabi
  + fadeIn H008 0.3
  + fadeIn H004 0.3
  on music
  + say H004 right 11
    "What a throw! Nobody has ever dared! We are still quarrelling, prefect, but you will teach me that. Akira? Why are you taking off your badge?"
  off music
  + leave H001
  + leave H008
  + leave H004
  close
