// The roofs, and the first key.
use chapter

story ch6_4a_V1 scene=ch6_4a action=start6_4a
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emote speechless 0.6

  open
  enter H001 0.5
  + tell 1
    "Yuna has not spoken for three days. Akira waits at the foot of the drainpipe with an apology in numbered points."
  on speechless
  + say H001 left 2
    "One: I'm sorry. Two: see one. It looked longer in bed."
  off speechless
  + say H001 left 3
    "I'll leave it under this flowerpot, and go up without her. Excuse me, are you the roof's guards? Could you try not to tread on that?"
  leave H001
  close

story ch6_4b_V1 scene=ch6_4b action=start6_4b
  bg asset/scene/battles/battle_scene_roof.jpg
  emote speechless 0.45

  open
  enter H001 -0.2 z=80
  + enter H008 -0.2
  move H001 0.35 0.4
  + move H008 0.2
  + enter H027 0.75 -1
  + tell 1
    "Akira climbs over the gutter. Somebody climbs over it after him, with a flowerpot under her arm, and says nothing at all."
  say H027 right 2
    "I'm Sable. You want my key, you've come by the front drainpipe, and you've wiped your feet. That's a good start. Who's your friend?"
  on speechless
  + say H001 left 3
    "I hope that's the word. She has corrected my apology in red, and given it six out of ten."
  off speechless
  + say H027 right 4
    "Six is a pass. Here are my terms: my people first, then me. No tricks, nobody off the edge. If you win, it's yours."
  say H001 left 5
    "And if I lose?"
  tell 6
    "Sable points to a row of former challengers, who are cleaning the gutters. One of them has grown quite a long beard."
  leave H001
  + leave H008
  + leave H027
  close

story ch6_5b_V1 scene=ch6_5b action=start6_5b
  bg asset/scene/battles/battle_scene_roof.jpg
  emote speechless 0.35

  open
  tell 1
    "Between bouts, Sable has tea brought. It comes up on a string."
  enter H001 0.25
  + enter H027 0.75 -1
  say H027 right 2
    "You should know that nobody borrowed my key that night. I sleep with it. But in spring a clerk came to check it for rust, with a tin of wax."
  on speechless
  + say H001 left 3
    "And you let him press it into the wax."
  off speechless
  + say H027 right 4
    "He had a form. I'm fair, I never said that I was clever. Drink up; the next lot are the ones who bite."
  leave H001
  + leave H027
  close

story ch6_7b_V1 scene=ch6_7b action=start6_7b
  bg asset/scene/battles/battle_scene_roof.jpg
  emote anger 0.85

  open
  enter H001 0.25 -1
  + enter H013 0.5 -1
  tell 1
    "Fenn rises from a skylight to point out that Akira's flying kick is, technically, a hop. He has chosen the place where it lands."
  + sequence
    move H001 0.6
    move H013 1.25 row=0.6
    + sequence
      move H001 0.55 0.1
      move H001 0.5 0.2
  move H001 0.25 0.2
  + enter H027 0.75 -1 row=0.15
  say H001 left 2
    "Sorry! He's all right, he's in the laundry. I can hear him correcting it."
  on anger
  + say H027 right 3
    "I said nobody off the edge. He wasn't mine, so it isn't a foul; but those were my sheets. Now you get me, and you get me cross."
  off anger
  + leave H027
  + leave H001
  close

story ch6_8a_V1 scene=ch6_8a action=start6_8a
  bg asset/scene/battles/battle_scene_roof.jpg
  blackPlane
  emote music 0.15 -1
  emoteAs love1 love 0.32 -1
  emoteAs love2 love 0.68
  emote anger 0.85
  emote habijabi 0.85
  emote twoExclamationPoint 0.6

  open 0
  theme
  enter H027 0.5
  + tell 1
    "Sable hangs the key on a chimney, where the winner can reach it, and goes to bind her hands. Five minutes, she says."
  leave H027 0.2
  + enter H001 0.25
  + enter H008 0.75 -1
  on music
  + say H001 left 2
    "You're still here. I make that seven out of ten."
  off music
  + on anger
  + say H008 right 3
    "Six and a half! One: I am still angry. Two: your lace is undone, and you are about to fight on a roof."
  off anger
  + on habijabi
  + say H008 right 4
    "Three. I have had a three all along. I heard you say something that night, under my window, and I left it out of my report. Come closer."
  off habijabi
  + move H008 0.58
  + move H001 0.42
  + tell 5
    "A prefect who has left something out of a report cannot say it aloud, even on a roof."
  on love1
  + on love2
  + tell 6
    "She has lied for him, by omission, in ink. It is the handsomest present that he ever had, and she is rather proud of it herself."
  tell 7
    "She whispers it. It is four words long: \"It's heavier than expected.\""
  black
  + off love1
  + off love2
  + move H001 0.5
  + leave H008 0.1
  tell 8
    "Stairs, going round and round. Downwards. And in both his arms, cold as a fish, a yard of green bronze."
  light
  + say H001 left 9
    "Oh."
  black
  + tell 10
    "Nobody hands it to him. Nobody makes him. He sees his own fingers undo the strap."
  light
  + fadeIn H008 0.1
  + move H008 0.58
  + move H001 0.42
  move H008 0.75
  + move H001 0.25
  + tell 11
    "Yuna sees his face, and steps back. She does not ask. Across the roof, Sable calls time."
  leave H008 0.2
  + move H001 0.5
  + on twoExclamationPoint
  + say H001 left 12
    "They've all been right, the whole time. I took the clapper. And now I have to go and win a key, to prove that I didn't."
  off twoExclamationPoint
  + leave H001
  close
