// The roof, the clapper and the bell.
use chapter

story ch23_2a_V1 scene=ch23_2a action=start23_2a
  bg asset/scene/battles/battle_scene_roof.jpg
  emote speechless 0.6
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.85
  emote music 0.35
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.6

  open
  tell 1
    "The last morning of the year. Halloran holds the roof beneath the belfry, with every pair of boots that the council ever bought."
  enter H022 0.5 z=76
  on twoExclamationPoint2
  + say H022 left 2
    "Hear the umpire! Whoever rings by noon has the year! No biting, no cakes! And may the best man be worth two birds with one stone!"
  off twoExclamationPoint2
  + leave H022
  enter H001 0.5 z=76
  on speechless
  + say H001 right 3
    "Two hundred of them, and one of me, less a rib. Wick had the number right all along. He was only early."
  off speechless
  + turn H001 -1
  + move H001 0.75
  + enter H006 0.25 -1 z=76
  say H006 left 4
    "One of you? Don't you read the paper, dear? I gave Mei a column. It ran to sixty pages, and the whole town has had it since breakfast."
  on music
  + say H006 left 5
    "BEAST OF THE BELFRY WAS NICE ALL ALONG. It's the first correction that I've ever printed. Have a look over the edge."
  off music
  + on twoExclamationPoint1
  + say H001 right 6
    "That's Sable. And Ansel, and the docks, and Fenn, and the goat. And all those people have brought their rakes! For ME!"
  off twoExclamationPoint1
  + leave H006
  + leave H001
  tell 7
    "Eight colleges start up the drainpipes together. It is the first thing that they have ever agreed on, and they argue about who goes first."
  close

story ch23_3a_V1 scene=ch23_3a action=start23_3a
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emoteAs music1 music 0.35 1 0.77
  emote questionMask 0.6
  emoteAs music2 music 0.6
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.85 1 0.77
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.35 1 0.77

  open
  tell 1
    "Eleven o'clock. Marga has locked the stair from outside, and stands before it in the square. Two heads rise cautiously behind the fountain."
  enter H001 0.75 -1 row=0
  + enter H006 0.25 -1 row=0
  say H001 right 2
    "She's got the keys round her neck. If we crawl as far as the cheese stall, we can take her by surprise. Where's Hayato?"
  on music1
  + say H006 left 3
    "Quite safe. I told him to lie low and keep it under his hat, and then to give her our regards when the time's ripe. What can go wrong?"
  off music1
  + enter H005 0.5
  on twoExclamationPoint2
  + on twoExclamationPoint1
  + on questionMask
  + say H005 left 4
    "I HAVE GIVEN HER YOUR REGARDS, SIR! She asked where you were sending them from! Why are you both crouching behind this fountain?"
  off twoExclamationPoint2
  + off twoExclamationPoint1
  + off questionMask
  + move H001 0.75
  + move H006 0.25
  + tell 5
    "There seems to be no more point in the fountain. They stand up. Marga is already rolling back her sleeves, and her guards are holding her coat."
  on music2
  + say H005 left 6
    "Be easy, sir. I bowed so low that I cut the string, and I have kept them under my hat. It was a ruse! I believe that it is my first."
  off music2
  + leave H001
  + leave H006
  + leave H005
  close

story ch23_4a_V1 scene=ch23_4a action=start23_4a
  bg asset/scene/battles/battle_scene_roof.jpg
  emote music 0.65 -1
  emote sweats 0.15 -1
  emote speechless 0.6

  open
  enter H001 -0.25
  + enter H022 0.5
  + enter H004 0.75
  say H022 right 1
    "Half past eleven, and the challenger is not at the top. I must count him out. Time and tide, alas, butter no parsnips. One. Two."
  move H001 0.25
  on sweats
  + say H001 left 2
    "Here! Three locks, four hundred stairs. Somebody breathe for me. Tess, how did you get up before us? And where has Halloran's second hundred gone?"
  off sweats
  + on music
  + say H004 right 3
    "By crane. And I had a word with them. I didn't pay a penny; I only asked if they'd be happier at home, please, and whether the boots pinched."
  off music
  + say H001 left 4
    "Then there's just him, and the ones whose boots fit. Tess, will you take the left? I'm asking."
  on speechless
  + say H022 right 5
    "She has already gone through them twice with her eyes. Begin, then. You have made your bed, president, and now it has come home to roost."
  off speechless
  + leave H001
  + leave H022
  + leave H004
  close

story ch23_5b_V1 scene=ch23_5b action=start23_5b
  bg asset/scene/battles/battle_scene_roof.jpg
  place cg asset/scene/battles/battle_scene_street.jpg name=CG
  emote habijabi 0.6
  emote music 0.35

  open
  enter H008 0.5
  + tell 1
    "Halloran surrenders beautifully. A prefect is waiting at the stairhead with his expulsion. The form is second-hand, but she has corrected it."
  turn H008 -1
  + tell 2
    "She turns round to say something to Akira, whom she is not speaking to. There is the bell, with nothing in it. There is no Akira, either."
  on habijabi
  + say H008 left 3
    "Eleven forty-eight. One: he has won. Two: he has run all the way downstairs again. Three: they have forgotten the clapper, haven't they?"
  off habijabi
  + leave H008 0.2
  fadeIn cg 0.2
  enter H001 0.75 -1
  + enter H003 0.25 -1
  say H003 left 4
    "There you are, I'd have come sooner but I met the baker and I hadn't told him about June yet, and then a wheel came off, and isn't it a nice day?"
  say H001 right 5
    "Mei, I never thanked you. Nine months, and everybody thinking that you'd gone odd. It was too much to ask of anybody."
  say H003 left 6
    "It was, and I've a list of things that I'm going to say about it, it'll take until Easter, and you're to sit there and bring biscuits."
  say H003 left 7
    "But I'd do it again."
  say H001 right 8
    "That was five words. You can stop now, you know. Oh, I see: that was all it needed. Give it here. Oof. It's heavier than expected."
  on music
  + tell 9
    "He goes one way, with the clapper. She goes the other, to tell the town to look up, and can be heard doing it for three streets."
  off music
  + turn H001 1
  + turn H003 1
  + move H001 1.25
  + move H003 -0.25
  leave H001
  + leave H003
  close

story ch23_6b_V1 scene=ch23_6b action=start23_6b
  bg asset/scene/battles/battle_scene_roof.jpg
  emote intAndQuesMask 0.85
  emote speechless 0.85
  emoteAs music1 music 0.35
  emoteAs music2 music 0.5
  emote love 0.7
  emote habijabi 0.7

  open
  tell 1
    "One minute to noon. Ravika has buckled the strap. The rope hangs ready, with room on it for two, and somebody has arranged himself beside it."
  enter H001 0.25
  + enter H007 0.75 -1
  + enter H008 1.25 -1
  on intAndQuesMask
  + say H007 right 2
    "Partner! The whole town gazing upwards, and the sun just where I would have put it! Take hold! But you are looking past me. What can be past ME?"
  off intAndQuesMask
  + on music1
  + say H001 left 3
    "You're the best partner that I ever had, Piet, and I'll be there on Saturday, in the hat. But this one's promised. I've got it in writing."
  off music1
  + on speechless
  + say H007 right 4
    "To give up the finest entrance of my life, for a friend, unseen... Why, it's the tenth move. I never knew what it was. Not a word! I am exiting!"
  off speechless
  + turn H007 1
  + move H007 1.25
  move H008 0.6
  + move H001 0.4
  on habijabi
  + say H008 right 5
    "You are eleven seconds early. I have nothing prepared for that. Akira, what does one do with a year of peace? I have not even got a column for it."
  off habijabi
  + on music2
  + say H001 left 6
    "One: we pull this. Two: on Sunday you have a lie-in, and then we go and find a hoopla. Ready? There. Oh, listen to it go. And three?"
  off music2
  + on love
  + say H008 right 7
    "There is no three. No, do not look like that, it is the good kind. For once I cannot think of anything else that I want. Happy new year, Akira."
  off love
  + leave H001
  + leave H008
  close
