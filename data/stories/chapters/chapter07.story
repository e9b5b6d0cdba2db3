// A patron, a warning, and an admirer.
use chapter

story ch7_2b_V1 scene=ch7_2b action=start7_2b
  bg asset/scene/bg_artifact_02.png
  emote sweats 0.15 -1
  emote twoExclamationPoint 0.15 -1
  emote music 0.85

  open 0
  theme
  enter H001 0.25
  + enter H004 0.5
  + enter H023 0.75
  move H023 1.25
  + tell 1
    "The ruffians on the bridge turn out to have been an audition. The lady who paid them lifts a finger, and her driver goes to collect them."
  move H004 0.75
  on music
  + say H004 right 2
    "You will do. I am Tess Balric. My cousin says that you have one key, no money and a secret sorrow. I have decided to be your patron."
  off music
  + on sweats
  + say H001 left 3
    "That's kind, but I may not be a very good cause. I've been finding things out about myself."
  off sweats
  + on music
  + say H004 right 4
    "Good causes are so crowded. You will have boots, a cook and a small ship. In return you will let me hit people. I have been practising."
  off music
  + on twoExclamationPoint
  + say H001 left 5
    "You're paying us to let you join? And that's the SMALL ship?"
  off twoExclamationPoint
  + leave H001
  + leave H004
  close

story ch7_3b_V1 scene=ch7_3b action=start7_3b
  bg asset/scene/bg_artifact_02.png
  blackPlane
  emote habijabi 0.3 -1
  emote music 0.85

  open 0
  theme
  enter H001 0.25
  + enter H004 0.75
  say H004 right 1
    "You fight as though you hoped to be caught. You will come here and tell me why. I never repeat things; I don't listen closely enough."
  move H001 0.4
  + move H004 0.6
  on habijabi
  + tell 2
    "It is easier with a stranger. Akira opens his mouth, and finds that the words have set, like cement."
  tell 3
    "Tess nods, takes him by the collar, and says that her father has a cure for that."
  off habijabi
  + black
  + move H001 0.25
  + move H004 0.75
  tell 4
    "The river is four feet deep here, and extremely bracing."
  light
  + on music
  + say H004 right 5
    "There! You have told me nothing, but you've stopped looking like a funeral. You will keep your secret until it is dry."
  off music
  + leave H001
  + leave H004
  close

story ch7_4a_V1 scene=ch7_4a action=start7_4a
  bg asset/lang_scene/battles/battle_scene_square.jpg
  changeMap
  emote speechless 0.6
  emote questionMask 0.6

  open
  tell 1
    "Tess takes the team shopping. It is over quickly; she buys the street."
  enter H001 0.25
  + enter H004 0.8 z=76
  + enter H023 0.6
  move H004 1.25 0.4
  + move H023 1.25 0.4
  + move H001 0.5 0.4
  + tell 2
    "Then she sees a shop that she has missed, and is driven there. Akira is left holding the parcels."
  leave H004
  + leave H023
  + on questionMask
  + say H001 left 3
    "Why has the square gone so quiet? And why does everybody who's left have an anchor on his arm?"
  off questionMask
  + tell 4
    "The docks' college has come to see who has been asking about keys. It has brought its boathooks."
  on speechless
  + say H001 left 5
    "Could we do this without touching the hatbox? I'm more afraid of her than of you."
  off speechless
  + leave H001
  close

story ch7_5a_V1 scene=ch7_5a action=start7_5a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote music 0.15 -1
  emote speechless 0.6
  emote love 0.4 -1

  open
  enter H001 -0.25
  + enter H004 -0.25 z=76
  + enter H028 1.3 -1
  move H001 0.5 0.5
  + tell 1
    "Akira reaches the college with every parcel whole, and a boathook through his new coat."
  move H004 0.25 0.4
  + on music
  + say H004 left 2
    "You have had a fight without me. You will have another at once, so that I can join in."
  off music
  + on speechless
  + say H001 left 3
    "I don't think that we'll have to send out for one. That wall has a beard."
  off speechless
  + move H028 0.75 0.4
  + say H028 right 4
    "Veskar. I owe you for a seal, so you get a warning. Leave the keys be. There's people after them who smile. I'd hate to see you smiled at."
  move H004 0.5
  + move H001 0.25
  + on love
  + say H004 left 5
    "Is that a real threat? My first! Oh, and what a voice, it's just like Father's whisper! You will do it again, at me!"
  off love
  + tell 6
    "Dravok has been screamed at, fled from and once fainted on. He has never been asked for an encore. He goes red, and whistles for his men."
  move H004 0.25
  + move H001 0.5
  + say H001 left 7
    "Behind me, please, patron. He only gets really dangerous when he's embarrassed."
  leave H001
  + leave H004
  + leave H028
  close

story ch7_7a_V1 scene=ch7_7a action=start7_7a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote questionMask 0.3
  emote music 0.85

  open
  enter H001 0.42
  + enter H004 0.2 -1 z=74
  + enter H007 0.75 -1 z=74
  + on music
  tell 1
    "Rose petals are falling on the path. They are being dropped by a first-year, from a ladder, for a fee."
  on music
  + say H007 right 2
    "Halt, celebrated villain! It is I, Piet! You have had the front page for nineteen days, and I have come to take it back!"
  off music
  + on questionMask
  + say H004 left 3
    "Who is that, behind me? It sounds like a harp falling downstairs. Is he on the payroll?"
  off questionMask
  + say H007 right 4
    "I shall defeat you in eleven moves, each lovelier than the last. The ninth has been known to make statues weep."
  say H001 left 5
    "You're the face from the poster! Oh, good. I was afraid that you'd be important."
  leave H001
  + leave H004
  + leave H007
  close

story ch7_7b_V1 scene=ch7_7b action=start7_7b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  blackPlane
  emote habijabi 0.85
  emote music 0.35

  open
  enter H001 0.25
  + enter H007 0.75 -1 z=74
  on habijabi
  + on music
  + tell 1
    "Piet gets as far as the third move. It has a twirl in it, and Akira is waiting at the other end of the twirl."
  off habijabi
  + off music
  + say H007 right 2
    "So plain. So dowdy. No ornament at all, and straight up the nose. I must go away and think about this, in a cape."
  say H001 left 3
    "You dropped your comb. Combs."
  leave H007
  + move H001 0.5
  + say H001 left 4
    "That was fun. I'd forgotten that it could be. For a whole minute I didn't think about the clapper."
  say H001 left 5
    "I took it. But I saw a lamp up there first, and I wasn't ashamed. What does one steal, and not feel ashamed?"
  black
  + tell 6
    "Something that somebody worse is about to steal. The thought goes by like a lit train, without stopping."
  light
  say H001 left 7
    "It would be nice if that were true. It's just what a thief would think, though."
  leave H001
  close

story ch7_8a_V1 scene=ch7_8a action=start7_8a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote intAndQuesMask 0.85
  emote music 0.6
  emote anger 0.85

  open
  enter H001 0.25
  + enter H007 0.75 -1
  tell 1
    "Piet is back within the hour. The cape was at the cleaner's, so he has thought about it in a tablecloth."
  leave H001 0.2
  + move H007 0.5
  + say H007 right 2
    "Lights! Attend, world! All my life I have been a jewel without a setting. And today I was struck by the dullest man alive!"
  on music
  + say H007 right 3
    "He is the brown velvet on which I shall blaze! Akira Veskar, I consent to be your doubles partner!"
  off music
  + move H007 0.75
  + fadeIn H001 0.3
  on intAndQuesMask
  + say H007 right 4
    "You are shaking your head. Is it joy? Is there water in your ear?"
  off intAndQuesMask
  + on anger
  + say H007 right 5
    "\"No, thank you\"? Then I shall thrash you, with all my admirers, until you see how well we get on!"
  off anger
  + move H007 0.5 0.4
  leave H001
  + leave H007
  close
