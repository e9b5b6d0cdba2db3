// The friends meet in full, and Ansel gives up the second key.
use chapter

story ch13_1a_V1 scene=ch13_1a action=start13_1a
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emote speechless 0.65 -1

  open
  enter H015 0.9 -1 z=74 row=0.28
  + enter H012 0.1 z=74 row=0.28
  + enter H023 0.75 row=0.2
  + enter H005 0.25 row=0.2
  + enter H004 0.42 z=76
  + enter H006 0.58 -1
  tell 1
    "Tess has said \"please\", and the shock has brought everybody: even Rufus, and a race judge called Dot, who saw a line of people and came to start it."
  leave H015
  + leave H012
  + leave H023
  + leave H005
  + leave H004
  + leave H006
  tell 2
    "Yuna says that the second key is in the old foundry. Dot says \"Go!\" It is pure habit, but it is very well said."
  enter H008 0.75 -1 z=74
  + enter H001 0.25
  on speechless
  + say H008 right 3
    "That was item one. There were fourteen. Item two was where the foundry is."
  off speechless
  + say H001 left 4
    "They'll notice when they get to the sea. Meanwhile, those men in the boots seem to have stayed for questions."
  leave H008
  + leave H001
  close

story ch13_1b_V1 scene=ch13_1b action=start13_1b
  bg asset/scene/bg_artifact_01.png
  blackPlane
  emote intAndQuesMask 0.4 -1
  emoteAs love1 love 0.25 -1
  emoteAs love2 love 0.75

  open 0
  theme
  enter H001 -0.25
  move H001 0.5
  + on intAndQuesMask
  + tell 1
    "Akira takes the river path, to round up his army. Somebody ahead of him is walking backwards, with her eyes on a certain tree."
  off intAndQuesMask
  + enter H008 0.25 -1
  move H008 0.5
  + move H001 0.6
  + sequence
    move H008 0.45 0.1
    move H008 0.4 0.2
  move H008 0.65
  + move H001 0.35
  + tell 2
    "They collide, spin round, and fetch up against the trunk. High above, something that has been stuck for fourteen years comes loose."
  on love1
  + on love2
  + tell 3
    "It is a very small straw hat. It has been a home to many generations of starlings. They gaze up at it like pilgrims."
  off love1
  + off love2
  + tell 4
    "Akira says that he always meant to get it down, and that he just needed a run-up. He steps forward to catch it."
  black
  + tell 5
    "It lands over his eyes. So does what the starlings left in it."
  light
  + on love2
  + say H008 right 6
    "One: you have kept a promise. Two: you take your time, but you do keep them. I shall bear that in mind about the other one. Three: wash."
  off love2
  + leave H001
  + leave H008
  close

story ch13_2a_V1 scene=ch13_2a action=start13_2a
  bg asset/scene/bg_artifact_01.png
  emote music 0.6

  open 0
  theme
  tell 1
    "Further down the river, one of the party has outrun all the rest, and is lost, on foot, for the first time in her life."
  enter H004 0.5 z=76
  on music
  + say H004 left 2
    "So this is a puddle! And it's free! You there, lurking in the bushes: you will tell me the way to the secret key. Please."
  leave H004
  + off music
  + tell 3
    "She goes in after her answer. The bushes, which have been waiting all day to ambush somebody, begin calling for help."
  close

story ch13_7b_V1 scene=ch13_7b action=start13_7b
  bg asset/scene/battles/battle_scene_feixu.jpg
  emote habijabi 0.6
  emote intAndQuesMask 0.35

  open
  enter H001 0.5 z=76
  + enter H006 0.25 -1 z=76
  + tell 1
    "The old foundry, where the bell was cast. The council's men got here first, and somebody has hung them up on hooks, out of the damp."
  on habijabi
  + say H001 left 2
    "They say that the watchman is eight feet tall and eats rivets. Let's rest against this boiler and think. It's nice and warm. It's got buttons."
  off habijabi
  + enter H014 0.75 z=76 row=0 scale=0.8
  say H014 right 3
    "That's my tummy. I'm Ansel. Could you fight a bit more softly, please? There's a wren sitting on four eggs in the big ladle."
  on intAndQuesMask
  + say H006 left 4
    "MONSTER OF THE FOUNDRY ASKS FOR HUSH. Oh, it's too bad. Doesn't anybody in this town live up to my articles?"
  off intAndQuesMask
  + leave H001
  + leave H006
  + leave H014
  close

story ch13_8a_V1 scene=ch13_8a action=start13_8a
  bg asset/scene/battles/battle_scene_feixu.jpg
  emote music 0.8
  emote habijabi 0.3 -1

  open
  enter H014 0.5 -1 z=76 row=0 scale=0.8
  + enter H027 1.25 z=76
  + enter H011 1.25 z=76
  say H014 left 1
    "I'd give you the key, but the rule says that you have to knock me down, in front of two witnesses. I've sent for some. I hope you don't mind."
  move H014 0.15 row=0
  + enter H001 0.4 z=76
  + move H011 0.7
  + move H027 0.85
  on music
  + say H011 right 2
    "Ines, witness, present! I've brought a whistle, a spare whistle, and a shovel for whoever loses! It's my first time on the ground!"
  off music
  + on habijabi
  + say H001 left 3
    "Has anybody ever knocked him down? Has anybody got high enough to try?"
  off habijabi
  + say H027 right 4
    "A crane did, once, and they had to scrap it. Same terms as on my roof, Veskar. And whoever wakes the wren forfeits."
  leave H014
  + leave H027
  + leave H011
  + leave H001
  close

story ch13_8b_V1 scene=ch13_8b action=start13_8b
  bg asset/scene/battles/battle_scene_feixu.jpg
  emoteAs music1 music 0.85
  emote questionMask 0.6
  emote love 0.85
  emoteAs music2 music 0.6
  emote twoExclamationPoint 0.6

  open
  enter H001 0.25 z=76 row=0.11
  + enter H027 0.6 z=76
  + enter H011 0.85 z=76
  + tell 1
    "Ansel goes down by instalments, taking care where he puts each one. Sable nods. Ines blows her whistle, in a whisper."
  say H001 left 2
    "Thank you both. Would you keep an eye on the council from up there? Only if you happen to be looking down."
  move H027 1.35
  + move H011 1.35
  leave H027
  + leave H011
  + move H001 0.5
  + enter H014 0.75 z=76 row=0 scale=0.8
  + enter H006 0.25 -1 z=76
  on music1
  + tell 3
    "The watchman gets up, humming, and takes the second key from round his neck. On him it looked like a crumb."
  off music1
  + on questionMask
  + say H001 left 4
    "You seem very pleased, for a man who has lost. You didn't let me win, did you?"
  off questionMask
  + on love
  + say H014 right 5
    "Oh, no. But listen: the bump has hatched them! All four! And I can have a day off. I've had that key for six years."
  tell 6
    "Everybody is lifted up in turn to see. They look like four thumbs, and Ansel names the ugliest Akira."
  off love
  + on music2
  + say H001 left 7
    "Two keys and a godson. Ansel, I'd like to shake your hand, or as much of it as I can."
  off music2
  + on twoExclamationPoint
  + tell 8
    "Ansel shakes it gently. Akira's feet leave the floor twice, and somewhere a filling comes out."
  off twoExclamationPoint
  + leave H014
  + tell 9
    "Then the giant tiptoes off to dig for worms. Selene takes no picture. Some things, she says, would only be called fakes."
  leave H001
  + leave H006
  close
