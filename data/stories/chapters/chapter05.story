// Hayato joins, and the twins go too far.
use chapter

story ch5_1a_V1 scene=ch5_1a action=start5_1a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote music 0.4 -1

  open
  tell 1
    "The way to the roofs is a ladder behind the porter's lodge. Akira has a plan for getting past the porter."
  enter H001 0.5
  + on music
  + say H001 left 2
    "I'll walk by with a bucket, whistling. Nobody has ever stopped a man with a bucket."
  off music
  + leave H001
  + tell 3
    "He goes round the corner. The whistling stops. There is a sound as of a bucket being put over something."
  enterAs H001b H001 -0.25
  voice H994_Name right 4
    "Third time this term, Mr Veskar, and always the same tune. The ladder is for teams of five. Lads, see him off the grass."
  move H001b 0.25
  + sayAs H001b H001_Name left 5
    "The third time. It's humbling, to have all one's best ideas again."
  leave H001b
  close

story ch5_2a_V1 scene=ch5_2a action=start5_2a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote habijabi 0.15 -1
  emote speechless 0.15 -1

  open
  enter H001 0.25
  + enter H006 0.85 -1 z=76
  + enter H005 0.65 -1
  say H006 right 1
    "I've found your fifth! I put in an advertisement: \"Swordsman wanted, to take on all comers.\" This is Hayato."
  on habijabi
  + say H001 left 2
    "Why is there a queue behind him, all the way round the library?"
  off habijabi
  + say H005 right 3
    "Those are the comers, sir. I was not sure that I had all of them, so I went from door to door."
  on speechless
  + say H001 left 4
    "Hayato, it's only an expression. One doesn't actually... Oh, they've brought sandwiches. They've been waiting for hours."
  off speechless
  + tell 5
    "The first comer spits on his hands. It would be unkind to send them home now."
  say H001 left 6
    "You take the left half. No! Of the queue! Of the QUEUE!"
  leave H001
  + leave H006
  + leave H005
  close

story ch5_2b_V1 scene=ch5_2b action=start5_2b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote speechless 0.15 -1

  open
  enter H001 0.4
  + enter H005 0.6 -1
  enter H006 0.5 -1 z=76
  + tell 1
    "Akira says that he could use a hand. Hayato begins, gravely, to roll up his sleeve and draw his sword. Selene gets between them just in time."
  + sequence
    move H001 0.25
    move H005 0.75
  say H006 left 2
    "He means that you're hired, dear. SWORDSMAN JOINS TEAM, KEEPS BOTH HANDS. Now, everybody, watch the birdie."
  on speechless
  + say H005 right 3
    "I shall watch it day and night, madam. Which one? Is it the little bird who telephones? I have been told that he wears a cap."
  off speechless
  + leave H001
  + leave H005
  + leave H006
  close

story ch5_4a_V1 scene=ch5_4a action=start5_4a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emoteAs music1 music 0.15 -1
  emoteAs music2 music 0.85
  emote anger 0.4 -1

  open
  enter H025 0.25
  + enter H024 0.75 -1
  + tell 1
    "Yuna's notebook has vanished: all two hundred pages of Akira's faults. Two small people are sitting on something square."
  on music2
  + say H024 right 2
    "We haven't got it! And we haven't made three hundred copies! And we haven't improved it! Hee!"
  on music1
  + say H025 left 3
    "Improved it! Hee!"
  off music1
  + off music2
  + enter H001 0.5
  on anger
  + say H001 left 4
    "Pia. Pim. You can laugh at me all that you like, but she has kept that since she was five. Hand it over, and call off your friends."
  off anger
  + leave H001
  + leave H024
  + leave H025
  close

story ch5_7b_V1 scene=ch5_7b action=start5_7b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.9
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.65
  emoteAs twoExclamationPoint3 twoExclamationPoint 0.52
  emoteAs habijabi1 habijabi 0.1 -1
  emote sweats 0.9
  emoteAs habijabi2 habijabi 0.6 -1
  emoteAs habijabi3 habijabi 0.4

  open 0
  theme
  enter H001 0.7 -1
  + enter H006 0.4 -1 z=76
  + enter H005 0.2
  + enter H008 -0.2
  move H006 0.55
  + move H005 0.42
  + move H001 0.8
  + tell 1
    "The last copy is pasted to the gate. The twins have added drawings. The team crowds round to tear it down, and, for one fatal second, laughs."
  move H008 0.2
  + on twoExclamationPoint1
  + on twoExclamationPoint2
  + on twoExclamationPoint3
  + say H008 left 2
    "Page ninety. \"Gives away his umbrella.\" Yes, that one is very funny. The next is \"Stays up with sick people\"."
  on habijabi1
  + say H008 left 3
    "One: it was never a list of faults. I only called it that. Two: you may find your own keys. Three... There is no three."
  off twoExclamationPoint1
  + off twoExclamationPoint2
  + off twoExclamationPoint3
  + off habijabi1
  + move H008 -0.2
  leave H008
  + on sweats
  + say H001 right 4
    "There's always a three. Yuna! Wait! It was the drawing of the dean that I laughed at!"
  off sweats
  + move H001 -0.2 0.5
  leave H001
  + move H006 0.7
  + move H005 0.3
  on habijabi2
  + say H006 right 5
    "I have a perfect headline, and I'm not going to use it. How horrible. I could kick myself."
  on habijabi3
  + say H005 left 6
    "It is harder than it sounds, madam. I have been trying since she left."
  off habijabi2
  + off habijabi3
  + leave H005
  + leave H006
  close
