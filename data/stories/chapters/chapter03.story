// Selene scents a story, and Greta keeps her gate.
use chapter

story ch3_1b_V1 scene=ch3_1b action=start3_1b
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  blackPlane
  emote habijabi 0.15 -1
  emote questionMask 0.35
  emote music 0.85
  emote speechless 0.35

  open
  on habijabi
  + enter H001 0.25 z=150
  + enter H006 0.75 -1
  + tell 1
    "The ball court: one of Akira's three scraps. He has stood on it for an hour, waiting for it to mean something."
  on music
  + say H006 right 2
    "FUGITIVE STARES AT HOOP. HOOP DECLINES TO COMMENT. You're not giving me much, dear."
  off habijabi
  + off music
  on habijabi
  + say H001 left 3
    "You've had me on the front page four days running. Yesterday I was \"the Beast of the Belfry\"."
  off habijabi
  say H006 right 4
    "And it sold out, and it's been bothering me. I've met beasts. They don't hand back the other man's hat."
  on questionMask
  + say H001 left 5
    "So you think that I'm innocent?"
  off questionMask
  on music
  + say H006 right 6
    "I think that \"guilty\" is one headline and \"framed\" is a series. I had the tip about you at five past twelve. The bell rang at midnight."
  off music
  on speechless
  + say H001 left 7
    "It's a quarter of an hour from the tower to your office. Even downhill."
  off speechless
  + leave H006 0.2
  + black
  + move H001 0.5
  say H001 left 8
    "So somebody knew who had done it before it was done. I do wish that he'd tell me."
  leave H001
  close

story ch3_3a_V1 scene=ch3_3a action=start3_3a
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  changeMap
  emote music 0.85
  emote intAndQuesMask 0.35

  open
  tell 5
    "Whoever left the college that night went through this gate, and whoever goes through this gate is written down."
  enter H001 0.5 z=3500
  + tell 1
    "The book is kept by Greta. Greta is kept by nobody, and it shows."
  move H001 0.25
  + enter H030 0.75 -1 z=3500
  say H001 left 2
    "Good afternoon. Might I see who went out on the night of the bell?"
  on music
  + say H030 right 3
    "You might not. I know, though. I look at the page every evening, with a cup of cocoa. Boys, the gentleman was just leaving."
  on intAndQuesMask
  + say H001 left 4
    "You have bodyguards for a guest book?"
  off music
  + off intAndQuesMask
  + leave H001
  + leave H030
  close

story ch3_3b_V1 scene=ch3_3b action=start3_3b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emote music 0.85
  emote speechless 0.35

  open
  enter H001 0.25 z=3500
  + enter H030 0.75 -1 z=3500
  + tell 1
    "The shields roll away down the hill. Greta opens the book with the air of somebody who has won anyway."
  say H030 right 2
    "There. Twenty to twelve, Veskar, out, running. Ten past, Veskar, in, running, bent double. Quarter past, out again, with two friends."
  say H001 left 3
    "I came back in between? What for? And who went out before me?"
  on music
  + say H030 right 4
    "That line has been cut out, with very good scissors. I said that I knew, and I do: I know that it's been cut out. It's more than you did."
  on speechless
  + say H001 left 5
    "I fought six men for a hole."
  off music
  + off speechless
  + leave H001
  + leave H030
  close
