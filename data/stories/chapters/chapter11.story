// Ravika comes to mend the bell.
use chapter

story ch11_1a_V1 scene=ch11_1a action=start11_1a
  bg asset/lang_scene/battles/battle_scene_subway.jpg
  emote questionMask 0.6
  emote habijabi 0.6
  emote anger 0.35
  changeMap

  open 0
  theme
  tell 1
    "The town has written to the founder who cast the Tide Bell. He is ninety-four, and has replied that he will send somebody."
  tell 2
    "The train comes in. Out of it come an anvil, a sack of tuning forks, and a trunk on wheels, with nobody holding it."
  enter H001 0.5
  on questionMask
  + say H001 left 3
    "I expect that I'm looking for an old man with a beard. Does this platform slope? Why is that trunk getting bigger?"
  off questionMask
  + move H001 -0.25
  enter H009 0.5 -1
  + tell 4
    "The trunk leaves, with Akira on the front of it. A young woman in a scarf looks about for her welcome."
  on habijabi
  + say H009 right 5
    "Hello? I'm Ravika? Was that B flat, when he hit the pillar? And are you gentlemen the porters? Why do porters need coshes?"
  off habijabi
  + move H001 0.25
  on anger
  + say H001 left 6
    "They're not porters, they're here to put you back on the train. Drop that anvil, you! No! Not there!"
  off anger
  + leave H001
  + leave H009
  close

story ch11_8b_V1 scene=ch11_8b action=start11_8b
  bg asset/scene/battles/battle_scene_dusk.jpg
  emote twoExclamationPoint 0.6
  emote sweats 0.6
  emote love 0.35
  emote questionMask 0.35
  emote music 0.85

  open
  enter H028 0.75 -1 z=76
  + enter H007 0.25 z=76
  + enter H009 -0.35 z=76
  + enter H002 1.35 z=76
  + enter H001 0.5 z=76
  tell 1
    "Dravok has come to send Ravika home for her own good, and Piet because there was an audience. Both charge. Akira stretches, wearily, both ways."
  + sleep 0.3
  + move H001 0.3
  + move H007 0.01 row=-1
  + sleep 0.3
  + move H001 0.7
  + move H028 0.99 row=-1
  move H001 0.5
  + on twoExclamationPoint
  + say H001 left 2
    "Both of them? I was only yawning! Is anybody hurt? Piet, don't pose, you'll sink."
  off twoExclamationPoint
  + move H009 0.25
  + on love
  + say H009 left 3
    "Did you hear that? The big one's a G and the orange one's a D! A perfect fifth! Can you do it again? Do you have anybody in C?"
  move H002 0.75
  + on music
  + say H002 right 4
    "Two in one! That's a double, that's free chips for the team! It's a rule! I've just made it!"
  tell 5
    "They fish out the fallen and go for chips. Ravika asks the chip man eleven questions, and tunes his fryer."
  hide dialogue
  + off love
  + off music
  + leave H028
  + leave H007
  + leave H009
  + leave H002
  + leave H001
  vibrate 0.6
  + ring H008 6
    "Yuna: three new points."
  call H008
    from H008 7
      "One: you were to bring her straight here. That was on Monday."
    reply H001 8
      "She keeps stopping to ask things."
    from H008 9
      "Two: I have found the little bird. His name is Lark. He perches on the bridge."
    from H008 10
      "Three: he is very fast, so I am engaging a leg. Dojo, tomorrow."
    reply H001 11
      "Just the one?"
  hide phoneDialogue
  fadeIn H001 0.3
  + fadeIn H002 0.3
  + fadeIn H009 0.3
  on questionMask
  + say H009 left 12
    "Who was that? Why did you stand up straight to read it? And who'd steal a clapper? Wouldn't he have to be awfully stupid?"
  on sweats
  + say H001 right 13
    "I like to think that he had his reasons. Have a chip. Have several, all at once."
  off questionMask
  + off sweats
  + leave H001
  + leave H002
  + leave H009
  close
