// What the bell really said, and where the last key is.
use chapter

story ch14_3b_V1 scene=ch14_3b action=start14_3b
  bg asset/scene/battles/battle_scene_dusk.jpg
  emote music 0.45
  emote love 0.55 -1
  emote questionMask 0.6

  open 0
  theme
  enter H001 0.5
  + say H001 left 1
    "That's everybody on the waterfront, Ravika. Two hundred people have hummed you what they heard that night. Nine of them had to be persuaded."
  move H001 0.35
  + enter H009 0.65
  + tell 2
    "Ravika has laid out her tuning forks along the river wall. She strikes one, and holds it against his forehead."
  on music
  + say H001 left 3
    "Oh! That's it, that's the note. Dong, and then a sort of \"dunk\". It makes my teeth feel nostalgic."
  off music
  + on love
  + say H009 right 4
    "Isn't it lovely? Do you know what makes a dunk? A padded rope! So who practises in secret, months early? And forgets to pad the first stroke?"
  tell 5
    "The bell was rung falsely, then, by somebody rehearsing to ring it first. There was no third stroke. She runs off to tell her grandfather."
  off love
  + leave H009
  + move H001 0.5
  on questionMask
  + say H001 left 6
    "Dong. Dunk. And then nothing, because the clapper had gone. Did I take it out while he was still pulling?"
  off questionMask
  + leave H001
  close

story ch14_8a_V1 scene=ch14_8a action=start14_8a
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emoteAs habijabi1 habijabi 0.6
  emoteAs habijabi2 habijabi 0.75
  emote sweats 0.25 -1

  open 0
  theme
  enter H001 0.5 z=76
  on habijabi1
  + say H001 left 1
    "The third key went to a pawnshop, a dentist, a raffle and a goat. I've fought all four. The goat says nothing, and the trail ends there."
  off habijabi1
  + enter H006 0.75 z=76
  + say H006 right 2
    "Stop press! Stop press! Stop ME, somebody, it's downhill and these are new shoes!"
  move H006 0.5
  + move H001 0.35
  + sequence
    move H006 0.6 0.1
    move H006 0.65 0.2
  on habijabi2
  + say H006 right 3
    "GOAT COUGHS UP. It's been welded to the Harbour Cup, dear, as first prize! Entries close in ten minutes, and the council's blocking the gate!"
  off habijabi2
  + on sweats
  + say H001 left 4
    "The Harbour Cup is basketball. With punching, I know, but there's still a ball in it. The only time that I scored, I was the ball."
  off sweats
  + leave H001
  + leave H006
  close
