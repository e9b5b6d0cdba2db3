// The Harbour Cup begins.
use chapter

story ch15_3a_V1 scene=ch15_3a action=start15_3a
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  emote intAndQuesMask 0.6

  open
  tell 1
    "The Harbour Cup has two rules. Nobody has seen them since the flood, but the referee remembers the gist."
  enter H001 0.5 z=76
  on intAndQuesMask
  + say H001 left 2
    "Referee! That man has just hit me with the bench! Surely that's a foul?"
  off intAndQuesMask
  + voice H990_Name right 3
    "Was he bouncing it? Then play on. And a warning to you, number nine, for going six steps without kicking anybody."
  on intAndQuesMask
  + say H001 left 4
    "Then what is the ball for? Sentiment? Very well. Somebody hold it for me, I'm going to play basketball."
  off intAndQuesMask
  + leave H001
  close

story ch15_6b_V1 scene=ch15_6b action=start15_6b
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  emote anger 0.15 -1
  emote habijabi 0.15 -1
  emoteAs speechless1 speechless 0.15 -1
  emoteAs speechless2 speechless 0.85

  open
  enter H001 -0.25 -1 z=76
  + enter H002 -0.25
  tell 1
    "Half time. From the changing room come the sounds of coaching, and then of a door being used without being opened."
  move H001 0.75
  + move H002 0.25
  on anger
  + say H002 left 2
    "You PASSED to them! You said \"after you\"! I've seen more fight in a trifle! Look at the board, I've drawn it all out in buns!"
  off anger
  + on speechless2
  + say H001 right 3
    "He'd been waiting such a long time for a turn. All right. Which bun am I?"
  off speechless2
  + on habijabi
  + say H002 left 4
    "You're the iced one, here, on the wing! You were. There was a wing. Where's the defence gone? Who's had the defence?"
  off habijabi
  + say H001 right 5
    "You ate them while you were explaining the offence. You ate me during the bit about teamwork."
  on speechless1
  + say H002 left 6
    "Oh, Akira. And you were the best one. That's what I'm trying to tell you. You don't have to be sorry for being on the plate."
  on speechless2
  + tell 7
    "It is the finest team talk ever given in Olvessa. They stand a moment in silence, beside the crumbs."
  off speechless1
  + off speechless2
  + leave H001
  + leave H002
  close

story ch15_8b_V1 scene=ch15_8b action=start15_8b
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  emote speechless 0.6
  emote sweats 0.6
  emote twoExclamationPoint 0.15 -1
  emote love 0.85
  emote music 0.85

  open
  tell 1
    "Akira is through to the last eight. For the first time since the hedge, a crowd runs at him without any rakes."
  enter H001 0.5 z=74
  + enter H019 0.25 -1 z=74 row=0.08
  + enter H022 0.75 z=74
  on twoExclamationPoint
  + say H019 left 2
    "It's you it's really you I'm Benno I've got all your wanted posters would you sign my head I'll never wash it!"
  off twoExclamationPoint
  + on sweats
  + say H001 left 3
    "Do breathe. It's very kind, but last month you threw a turnip at me. You've still got the other one in your pocket."
  off sweats
  + on love
  + say H022 right 4
    "Idris, umpire of the colleges. That was a beautiful game, young man. As they say, you cannot make an omelette without leading it to water."
  off love
  + on sweats
  + say H001 left 5
    "Do they? Thank you. I thought that an umpire wasn't allowed to cheer."
  off sweats
  + on music
  + say H022 right 6
    "I cheer impartially. But the council has entered four teams, and he who pays the piper gathers no moss. Ah, here come the rest of your admirers."
  off music
  + on speechless
  + say H001 left 7
    "Three hundred of them, all with pens. Do you know, I think that I was safer as a criminal."
  move H001 1.25 0.5
  + off speechless
  leave H001
  + leave H019
  + leave H022
  close
