// The college fair, and the doubles.
use chapter

story ch18_1a_V1 scene=ch18_1a action=start18_1a
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emoteAs music1 music 0.85
  emoteAs music2 music 0.15 -1
  changeMap

  open
  tell 1
    "The day of the fair. There are flags on the gate, and Greta is charging people to look at them."
  tell 2
    "Nine thousand crowns must be taken by sunset. Zora has put up a large thermometer, with Akira's face at the bulb."
  enter H001 0.25
  + enter H008 0.75 -1
  on music1
  + say H008 right 3
    "One: I have a timetable. Two: it has a gap in it, at three, marked \"fun\". I have never had one before. I thought that we might try the hoopla."
  off music1
  + on music2
  + say H001 left 4
    "I'd like that. And I've been thinking: \"doubles\" might be anybody. It might be you, or Bruna. It's silly to assume the worst."
  off music2
  + tell 5
    "Above the gate, a loudspeaker clears its throat."
  voice H975_Name right 6
    "Will Mr Veskar please report to the main stage, where his sequins are ready. Anybody who stops him leaving wins a coconut."
  leave H001
  + leave H008
  close

story ch18_1b_V1 scene=ch18_1b action=start18_1b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote questionMask 0.15 -1
  emote intAndQuesMask 0.15 -1
  emote speechless 0.85

  open
  tell 1
    "No coconuts are won. But Akira has been driven steadily inwards, and now stands beneath a poster three storeys high."
  enter H001 0.25
  + enter H008 0.75 -1
  on questionMask
  + say H001 left 2
    "\"The Comet and the Potato. Together at Last.\" I don't follow. Is it a lecture? Where do I come in?"
  off questionMask
  + on speechless
  + say H008 right 3
    "Bottom left. The brown shape, being shone upon. One: it is quite a good likeness. Two: I stamped the permit myself, and I am not sorry."
  off speechless
  + on intAndQuesMask
  + say H001 left 4
    "You knew? This is dated last spring! He's had it printed since the day that I hit him!"
  off intAndQuesMask
  + leave H001
  + leave H008
  close

story ch18_2a_V1 scene=ch18_2a action=start18_2a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote music 0.35
  emote anger 0.35
  emote speechless 0.6

  open 0
  theme
  enter H008 1.25 -1 z=76
  + enter H001 1.25 -1 z=76
  + enter H007 -0.25 z=76
  move H007 0.25 0.4
  + tell 1
    "Twelve doves are released. Eleven fly away; the twelfth has mistaken Piet's hair for a nest, and is carried in with it."
  move H008 0.75 0.4
  + on music
  + say H007 left 2
    "Where is he? Where is my drab, my ballast, my beloved boiled vegetable? Prefect, produce him! The hour has struck, and I am wearing it!"
  off music
  + say H008 right 3
    "He has asked me to say that he has emigrated. One: I do not tell lies. Two: he is behind the tombola."
  on music
  + say H007 left 4
    "Shy! Like all root crops! Come forth, partner! I have given you a whole move of your own. You crouch, and I stand on it."
  off music
  + move H001 0.5 0.4
  on speechless
  + say H001 right 5
    "One afternoon, Piet. For the key. I'll crouch, I'll even sparkle. But I won't wear the hat with the sprouts on."
  off speechless
  + on anger
  + say H007 left 6
    "Those are EYES, and I sewed them myself! Oh, I am too wounded to speak! Send in the first challengers, I must have somebody to suffer at!"
  off anger
  + leave H008
  + leave H001
  + leave H007
  close

story ch18_3b_V1 scene=ch18_3b action=start18_3b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  place cg asset/lang_scene/battles/battle_scene_basketballcourt.jpg name=CG
  emote habijabi 0.15 -1
  emote intAndQuesMask 0.4 -1
  emote music 0.85

  open
  + fadeIn cg 0.3
  tell 1
    "Two thousand crowns. In the interval, Akira is lent to the basketball club's stall, where people pay to throw wet sponges at him."
  enter H001 0.25 z=76
  + enter H002 0.75 -1 z=76
  on habijabi
  + say H001 left 2
    "Bruna, that one had a filling. I don't think that these are the right kind of sponge. Where did you get them?"
  off habijabi
  + on music
  + say H002 right 3
    "Cake tent! Two a penny, and I get to field! Here comes the owner, with a rolling pin! Split up! You take the blame, I'll take the cakes!"
  off music
  + move H001 -0.35
  + move H002 1.35
  + enterAs H001b H001 -0.35 z=76
  fadeOut cg 0.5
  + leave H001
  + leave H002
  move H001b 0.5 0.5
  + tell 4
    "He shakes off the pursuit behind the council's tent. It is the only one at the fair that sells nothing, and it is very quiet."
  sayAs H001b H001_Name left 5
    "\"Guess where Veskar keeps his keys. Win a goldfish.\" What a dull game. Who would go in for that?"
  on intAndQuesMask
  + sayAs H001b H001_Name left 6
    "There's just one entry. It's five pages long, with a floor plan, and it's in Wick's handwriting! He doesn't even like goldfish!"
  off intAndQuesMask
  + leave H001b
  close

story ch18_5b_V1 scene=ch18_5b action=start18_5b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote sweats 0.15 -1
  emote love 0.85
  emote music 0.85
  emote habijabi 0.38 -1

  open
  tell 1
    "Five thousand crowns, and five past three. Akira has escaped as far as the hoopla, where somebody has got in before him."
  enter H004 0.75
  + enter H001 0.25 z=76
  + enter H008 -0.25
  on music
  + say H004 right 2
    "Akira! Look! I threw a ring at a stick, and they have given me this. I didn't buy it. I tried to, and the man said no!"
  off music
  + say H004 right 3
    "It took two hundred and six rings. I believe that it is a rabbit, or possibly a boot. You will admire it."
  on love
  + move H008 0.1
  + tell 4
    "It is the ugliest object that Akira has ever seen, and she holds it like the crown jewels. At the edge of things, a timetable rustles."
  off love
  + on sweats
  + say H001 left 5
    "It's got a lot of character. Tess, that wasn't the last prize, was it? Only somebody had pencilled in some fun."
  off sweats
  + on music
  + say H004 right 6
    "It was! I have emptied the stall! They are taking down the sticks!"
  move H008 0.48
  + off music
  + on habijabi
  + say H008 left 7
    "It does not matter. One: it was only twenty minutes. Two: I had merely worked out the angles. Three: is that a rabbit? I had chosen that one."
  on sweats
  + on music
  + say H004 right 8
    "Then you will have it on weekdays. And Akira will make it up to you at the lantern festival, at eight sharp. There! I have shared, and organised!"
  off habijabi
  + off sweats
  + off music
  + leave H004
  + leave H001
  + leave H008
  close

story ch18_6a_V1 scene=ch18_6a action=start18_6a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote sweats 0.4 -1
  emote intAndQuesMask 0.4 -1
  emote music 0.85
  emote habijabi 0.15 -1
  emote speechless 0.6

  open
  on sweats
  + enter H001 0.5 z=76
  + enter H006 1.25 z=76
  + enter H017 1.25 -1 z=76
  + tell 1
    "Seven thousand, and the crowd is thinning. Akira sits on a drum, picking sequins out of his ear."
  off sweats
  + move H006 0.75
  + on music
  + say H006 right 2
    "POTATO TO SING. Special edition, dear, it's been out for ten minutes. They're coming back in droves."
  off music
  + on intAndQuesMask
  + say H001 left 3
    "But I'm not going to sing! I can't! Ravika says that I'm the only person she's met who is between all of the notes!"
  off intAndQuesMask
  + move H001 0.25
  + on music
  + say H006 right 4
    "That's tomorrow's: POTATO SILENT, THOUSANDS RELIEVED. They'll pay to come in, and then pay you to stop. Do listen, it's called economics."
  off music
  + tell 5
    "Behind them, the thermometer climbs to eight thousand. Zora can be heard purring."
  on habijabi
  + say H001 left 6
    "Everybody's enjoying this far too much. Even Mr Halloran has sent a wreath. Why isn't the council trying to stop us? They always try to stop us."
  off habijabi
  + move H017 0.5
  + say H006 right 7
    "Yes, that's been spoiling my day, too. So I've brought a bird. Go on, Lark, be as clear as you can bear."
  on speechless
  + say H017 right 8
    "Say a man wanted three eggs. Would he climb three trees? Or let some nice fellow collect them in one basket? I'm only talking about eggs."
  off speechless
  + leave H001
  + leave H006
  + leave H017
  close

story ch18_8a_V1 scene=ch18_8a action=start18_8a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote habijabi 0.35
  emote love 0.65 -1
  emote speechless 0.35

  open 0
  theme
  tell 1
    "Sunset. One bout to go, against the champions of all eight colleges, and four hundred crowns to find."
  enter H001 0.25 z=74
  + enter H007 0.75 -1 z=74
  on habijabi
  + say H001 left 2
    "Piet, you're shaking. If it's the ninth move, we can leave it out. I don't see how it's done without a third leg, anyway."
  off habijabi
  + on love
  + say H007 right 3
    "I have never performed it. It needs somebody to catch me, and I have had admirers by the hundred, but never anybody who would stand still."
  off love
  + on speechless
  + tell 4
    "Akira thinks of several things to say. Then he sighs, picks up the hat, and puts it on."
  off speechless
  + on love
  + say H007 right 5
    "The sprouts! He wears the sprouts! Oh, my dear dull friend! Let them bring out the statues, and a mop!"
  off love
  + leave H001
  + leave H007
  close

story ch18_8b_V1 scene=ch18_8b action=start18_8b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emoteAs music1 music 0.5
  emoteAs love1 love 0.85
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.6
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.35
  emoteAs twoExclamationPoint3 twoExclamationPoint 0.85
  emote anger 0.85
  emoteAs music2 music 0.85
  emoteAs music3 music 0.6
  emoteAs music4 music 0.35
  emoteAs love2 love 0.35
  emoteAs music5 music 0.6

  open 0
  theme
  enter H001 0.25 z=74
  + enter H007 0.5 -1 z=74
  sequence
    tell 1
      "Piet goes up like a rocket, turns over three times, and comes down with his eyes shut. Akira runs to be where he isn't expected: underneath."
    move H001 0.55
    move H007 0.75
    + sequence
      move H001 0.45 0.1
      move H001 0.35 0.2
  on music1
  + say H001 left 2
    "Got you! We did it! The ninth move! Oh, that was splendid, that was really splendid! Can we do it again?"
  off music1
  + on love1
  + say H007 right 3
    "He enjoyed it! Witness, heaven! And the founder's statue is weeping, or else it's the gutter, and I don't care which!"
  off love1
  + leave H001 0.1
  + leave H007 0.1
  + enter H006 0.75 z=76
  + enter H008 0.5
  + enter H004 0.25 -1
  on twoExclamationPoint1
  + say H008 left 4
    "He said \"splendid\". Twice. He has never gone above \"quite nice\"; I have the figures."
  on twoExclamationPoint2
  + say H004 left 5
    "And he twirled! At the end, when he thought that nobody was looking! That was a voluntary twirl!"
  on twoExclamationPoint3
  + say H006 right 6
    "And I had the lens cap OFF! Girls, I can retire!"
  off twoExclamationPoint1
  + off twoExclamationPoint2
  + off twoExclamationPoint3
  + leave H008 0.1
  + leave H006 0.1
  + leave H004 0.1
  fadeIn H001 0.1
  + fadeIn H007 0.1
  + on anger
  + tell 7
    "The crowd begins to chant. It takes Piet a moment to make out the word, and the word is \"Potato\". He goes to have it out with the poster."
  off anger
  + move H007 1.25
  leave H001 0.1
  + leave H007 0.1
  + fadeIn H008 0.1
  + fadeIn H006 0.1
  + fadeIn H004 0.1
  on music2
  + on music3
  + on music4
  + tell 8
    "The thermometer bursts. The debt is paid, the key is theirs, and three people are trying very hard not to hum the theme tune."
  say H008 left 9
    "I shall not tease him. It would be beneath a prefect. I am merely going to start a second notebook."
  off music3
  + move H008 1.25
  say H006 right 10
    "And I have a darkroom to get to. SPUD TAKES WING. Twelve pages, with a pull-out."
  off music2
  + move H006 1.25
  off music4
  + on love2
  + say H004 left 11
    "I shall have it done in oils, for the side of the ship. The large ship. Noor! You will find me a man with a very long brush!"
  off love2
  + move H004 1.25
  fadeIn H001 0.1
  + leave H008 0.1
  + leave H006 0.1
  + leave H004 0.1
  on music5
  + say H001 left 12
    "They've all slipped off without a word. How tactful. I don't suppose that anybody noticed the twirl."
  off music5
  + leave H001
  close
