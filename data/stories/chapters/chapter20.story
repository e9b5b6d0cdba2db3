// The lantern festival: Piet saw who did it.
use chapter

story ch20_6a_V1 scene=ch20_6a action=start20_6a
  bg asset/scene/img_bg_choukadonghuaxinimage.png
  emote love 0.4
  emote music 0.4
  emote sweats 0.8
  emote twoExclamationPoint 0.8

  open 0
  theme
  tell 1
    "The lantern festival. A week's searching has turned up nothing. Akira is to meet Yuna on the bridge at eight, and has set out at six, to be safe."
  enter H001 0.7 -1
  + enter H007 0.3 -1
  say H001 right 2
    "Not now, Piet. I've been late for her once, by about nine months. Why are you standing with your back to me?"
  on love
  + say H007 left 3
    "It is my better side, by lantern. I admire it often. I was admiring it on the night of the blast, as it happens, with two mirrors, by the gate."
  off love
  + on sweats
  + say H001 right 4
    "I'm very glad for you both. It's ten past seven, and there are some men following me, so if that's all..."
  off sweats
  + on music
  + say H007 left 5
    "And who should spoil the reflection but a person with a wheelbarrow, and another, holding the door! But you are busy. I shall be at the pavilion."
  off music
  + on twoExclamationPoint
  + say H001 right 6
    "You SAW them? Piet! Come back! Oh, get out of the way, you lot, I've only got fifty minutes!"
  off twoExclamationPoint
  + leave H001
  + leave H007
  close

story ch20_6b_V1 scene=ch20_6b action=start20_6b
  bg asset/scene/img_bg_choukadonghuaxinimage.png
  emote habijabi 0.6
  emote questionMask 0.4
  emote intAndQuesMask 0.8

  open 0
  tell 1
    "Twenty to eight. There turn out to be eleven pavilions."
  enter H001 0.5
  on habijabi
  + say H001 left 2
    "Two minutes to find him, one to shake it out of him, five to the bridge. That leaves twelve for the adjectives. It can be done."
  off habijabi
  + move H001 0.3
  + enter H021 0.7
  on intAndQuesMask
  + say H021 right 3
    "Stop there. Ticket? Why are you out of breath? Why have you got an honest face? Nobody gets past Petra with one of those. Who's that behind you?"
  off intAndQuesMask
  + turn H001 -1
  + on questionMask
  + tell 4
    "Akira looks. There is nobody behind him. When he has finished looking, the door has been bolted, and he must go round by the duck pond."
  off questionMask
  + leave H001
  + leave H021
  close

story ch20_8b_V1 scene=ch20_8b action=start20_8b
  bg asset/scene/img_bg_choukadonghuaxinimage.png
  emote music 0.8
  emote love 0.8
  emoteAs speechless1 speechless 0.2 -1
  emoteAs speechless2 speechless 0.4 -1
  emote twoExclamationPoint 0.4 -1
  emote anger 0.15 -1

  open
  theme
  tell 1
    "The last pavilion. Some time ago a clock struck something, but Akira was under a duck."
  enter H001 0.3 z=76
  + enter H007 0.7
  on music
  + say H007 right 2
    "At last! Sit, partner. I have arranged my evidence in five acts, with a prologue, concerning my childhood."
  off music
  + say H001 left 3
    "The name, Piet. Please. I'll do the doubles again. I'll do matinées."
  on love
  + say H007 right 4
    "Matinées! Then you shall have it. But it is too big a name to be said aloud. It must be delivered by hand, into the ear. Approach."
  off love
  + on speechless1
  + tell 5
    "Akira looks at the ear-sized space that Piet has made for him, between two ruffles. He thinks of the keys, and goes in."
  off speechless1
  + move H001 0.5 0.8
  move H001 0.53 0.2
  + tell 6
    "\"Marga pushed the barrow,\" breathes Piet. \"And the one who held the door for her, so nicely, was Halloran. The president.\""
  on love
  + tell 7
    "He is so pleased with his delivery that he does it again, more slowly, and passes Akira a toffee apple to help with the shock."
  on speechless2
  + tell 8
    "Halloran. Who spoke up for him in the papers. Who has such beautiful manners. Akira stands there, in a party pavilion, holding a toffee apple."
  off speechless2
  + turn H001 -1
  + on twoExclamationPoint
  + enter H008 0.25
  + on anger
  + tell 9
    "It is ten past nine. Somebody has come in from the bridge, with two lanterns, both burnt out. She sees the toffee apple. She does not even say \"one\"."
  off love
  + off twoExclamationPoint
  + off anger
  + leave H001
  + leave H007
  + leave H008
  close
