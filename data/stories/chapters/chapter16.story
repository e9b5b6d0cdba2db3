// The cup is won, and a promise comes back.
use chapter

story ch16_1b_V1 scene=ch16_1b action=start16_1b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emote music 0.85

  open
  enter H001 0.4
  + enter H011 0.6
  move H001 0.25
  + move H011 0.75
  + tell 1
    "Somebody drops off the arch and lands nose to nose with Akira. He blocks; she salutes. They both step back and start again."
  say H001 left 2
    "Ines. One day you'll use the stairs, and I shan't know you. Has Sable seen something?"
  on music
  + say H011 right 3
    "Report! The council's four teams are the same team, in four sets of beards! So if you beat them once, they'll be tired all week! End of report!"
  off music
  + tell 4
    "She goes back up the wall, remembers that she was to wish him luck, comes down, wishes it, and goes up again."
  leave H001
  + leave H011
  close

story ch16_4b_V1 scene=ch16_4b action=start16_4b
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg

  open
  enter H035 0.25
  + enter H026 0.75
  say H035 left 1
    "Welcome back to the semi-final, listeners, where Veskar has just leapt forty feet, paused for thought, and come down on eleven men!"
  say H026 right 2
    "It's two men, and I'm not really a commentator, I only came to deliver the microphone, it's just that nobody's signed for it and I can't let go."
  say H035 left 3
    "Expert analysis there from Lisvet! And a beard has come off! It's running up the court by itself! Lisvet, what does this mean for the final?"
  say H026 right 4
    "It means he's in it, and I've bet the rent on him, well, not my rent, so if the landlord's listening, this is somebody else."
  leave H035
  + leave H026
  close

story ch16_5b_V1 scene=ch16_5b action=start16_5b
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  blackPlane
  emote habijabi 0.65 -1
  emote anger 0.35

  open
  enter H035 0.25
  + enter H026 0.75
  say H026 right 1
    "He's won, he's won the cup, he threw the ball away to free his hands and it went in, I'm rich, I only owe four people!"
  say H035 left 2
    "It went in by one point, off the referee. That's exactly what happened. I can't improve it. Lisvet, I feel faint, pull out the plug."
  black
  + leave H035
  + leave H026
  light
  + enter H018 0.25 row=0.12
  + enter H028 0.75 -1
  + tell 3
    "Meanwhile, high in the cheap seats, two large men from the docks are not applauding."
  on habijabi
  + say H028 right 4
    "Good lad. I'm not crying, it's the onions. Only that cup's pledged to us, Osk, for the old debt. And my sister's got the paper. I'll have to tell her."
  off habijabi
  + on anger
  + say H018 left 5
    "Why are you looking at me? Are you saying that I should tell her? Are you calling me expendable? I'd sooner go down there and fight him!"
  off anger
  + leave H018
  + leave H028
  close

story ch16_7a_V1 scene=ch16_7a action=start16_7a
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  blackPlane
  emoteAs love1 love 0.32 -1
  emoteAs love2 love 0.68
  emoteAs love3 love 0.7
  emote twoExclamationPoint 0.3 -1

  open 0
  theme
  enter H001 0.5 z=76
  move H001 0.25
  + enter H008 0.75 -1 z=76
  + tell 1
    "The morning after. Akira sits under the hoop with three keys, one of them attached to a cup. The clock strikes eight."
  say H008 right 2
    "You are on time. Some months late, and at the wrong eight, but on time. I said that it would not count if I reminded you. I have reviewed that rule."
  say H001 left 3
    "I've got as far as a staircase, and you sitting on it, with a great heap of other people's quarrels. You looked so tired. What did I say?"
  on love2
  + on love1
  + move H001 0.42 0.2
  + move H008 0.58 0.2
  + tell 4
    "She shows him the last page of the notebook. It is in his writing: \"I owe Yuna one year of peace. Will ring bell. A. Veskar.\""
  tell 5
    "Nine hundred feuds a year cross a prefect's desk. He had put his name down for the bell so that she could have a Sunday off."
  off love2
  + off love1
  + black
  + move H001 0.4 0.2
  + move H008 0.6 0.2
  + tell 6
    "The cup banner is let down, on top of them. He had put his name down at the council house, he recalls. So that is how they knew whom to blame."
  light
  + on love3
  + tell 7
    "They crawl out. He has signed it a second time, in the dark, and she is admiring the date, which is correct."
  off love3
  + on twoExclamationPoint
  + voice H974_Name left 8
    "Oi! Outdoor shoes on my court! And I've forty losers here who want a word about that last basket, so you can mop up after them, too!"
  off twoExclamationPoint
  + leave H001
  + leave H008
  close
