// Beyond the gate: Lisvet, Fenn, and Bruna.
use chapter

story ch4_1a_V1 scene=ch4_1a action=start4_1a
  bg asset/lang_scene/battles/battle_scene_basketballcourt.jpg
  blackPlane
  emoteAs habijabi1 habijabi 0.6
  emoteAs habijabi2 habijabi 0.85
  emote music 0.15 -1
  emote intAndQuesMask 0.6

  open
  + black
  tell 1
    "Six in the morning. Thump, goes something on the ball court. Thump. Clang. A small, well-brought-up word."
  light
  + enter H008 0.5 -1
  + enter H001 -0.25
  on habijabi1
  + say H008 right 2
    "Forty-one degrees, allowing for wind. The calculation is correct. It is the ball that is wrong."
  off habijabi1
  + move H001 0.25
  + on music
  + on intAndQuesMask
  + say H001 left 3
    "Good morning! Is that the rule book that you're standing on?"
  off intAndQuesMask
  + move H008 0.75 0.6
  + say H008 right 4
    "One: I am not here. Two: you left with two friends, and one was the basketball captain. She only talks to people who can score."
  on habijabi2
  + say H008 right 5
    "Three: I have had two hundred attempts, and the nearest has been the chemistry window."
  off habijabi2
  + off music
  + tell 6
    "The chemistry department comes out, in its pyjamas, to discuss this."
  leave H001 0.2
  + leave H008 0.2
  close

story ch4_1b_V1 scene=ch4_1b action=start4_1b
  bg asset/scene/bg_loading_background.png
  blackPlane
  emote music 0.6
  emote twoExclamationPoint 0.15 -1

  open
  + black
  enter H008 0.5
  + enter H001 1.1 -1
  + tell 1
    "The chemists have gone back to bed. The sun comes up. Yuna proposes an exchange of lessons: his throw for hers."
  light
  + move H001 0.75 0.4
  + say H008 left 2
    "Mine is the prefect's throw. Run at me as though you had no hall pass."
  move H001 0.1 0.6
  black
  + move H001 0.5 0.6
  + rotate H001 0.1 angle=-180
  + leave H008 0.2
  + tell 3
    "There is a short interval, most of which Akira spends in the air."
  light
  say H001 left 4
    "Very nice. I seem to be hanging from the hoop. By the belt."
  move H001 0.25 0.2
  + enterAs H008b H008 0.5 -1
  + on music
  + sayAs H008b H008_Name right 5
    "You went through it. Cleanly, without touching the rim! I have scored! It only wanted a heavier ball!"
  on twoExclamationPoint
  + say H001 left 6
    "Wait. The tower, from this height, going away backwards. I've seen that. I was carried across here that night, over a shoulder!"
  sayAs H008b H008_Name right 7
    "Somebody tall, then, who comes here without thinking. We shall call on the captain. Stay there, I want to fetch a witness."
  off music
  + off twoExclamationPoint
  + leave H001
  + leave H008b
  close

story ch4_3b_V1 scene=ch4_3b action=start4_3b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  changeMap
  emote anger 0.4 -1
  emote sweats 0.85
  emote music 0.6

  open
  enter H001 0.5
  on anger
  + say H001 left 1
    "That's the third time that you've run over my foot with that bicycle! Who are you, and what has it ever done to you?"
  off anger
  + move H001 0.25
  + enter H026 0.75 -1
  on sweats
  + say H026 right 2
    "It's Lisvet, you know me, we've a parcel on, and this is for you, urgent, from the night of the bell, it's only that I went by way of the coast."
  enter H008 0.5 -1
  off sweats
  + on music
  + say H008 left 3
    "\"Bridge, at once, bring friends, you have been seen. A little bird.\" One: a clue. Two: it's a copy of a call. Three: fourpence to pay. I'll get it."
  off music
  + leave H001
  + leave H026
  + leave H008
  close

story ch4_4b_V1 scene=ch4_4b action=start4_4b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emote music 0.4 -1
  emote intAndQuesMask 0.85
  emote sweat 0.4 -1

  open
  enter H001 0.5
  on sweat
  + say H001 left 1
    "I only asked the way to the gymnasium. I don't see why I should have had to name nine rivers first, and fight the class."
  off sweat
  + move H001 0.28
  + enter H008 0.18
  + enter H013 0.75 -1
  on intAndQuesMask
  + say H013 right 2
    "You got seven! Nobody gets seven! With amnesia! I am Fenn, Magister of this gate's examinations, and I demand to know who helped you!"
  off intAndQuesMask
  + move H001 0.18
  + move H008 0.28
  + say H008 left 3
    "One: there is no such office. Two: he got nine; you have spelled two of them wrong. Three: stand aside, something large is coming."
  enter H002 0.5
  on music
  + say H002 right 4
    "AKIRA! You're upright! Last time I saw you, I had you over my shoulder like a bag of balls! Who's this? Is he going to eat that pencil?"
  off music
  + leave H001
  + leave H008
  + leave H013
  + leave H002
  close

story ch4_6b_V1 scene=ch4_6b action=start4_6b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emote music 0.85
  emote speechless 0.15 -1
  emote habijabi 0.4 -1

  open
  enter H001 0.25
  + enter H002 0.85 -1
  tell 1
    "Bruna will tell all that she knows, as soon as they have beaten her reserves and bought her lunch. The reserves were the cheaper part."
  say H002 right 2
    "So you came banging on our door, all green down one arm, and went off for a word with Mei. Then the phone went, and we all ran to the bridge!"
  on music
  + say H002 right 3
    "And a big lad said \"nothing personal\" and knocked you into next week! Lovely punch! I carried you home and put you under a hedge!"
  off music
  + enter H008 0.5
  say H008 left 4
    "Why a hedge? And what was the word with Mei?"
  on music
  + say H002 right 5
    "It's where I keep things! And no idea, she's hardly said a thing since. Is that a pie? Is it anybody's?"
  off music
  + on habijabi
  + say H008 left 6
    "It was the team's budget for the month. She has eaten it in a sandwich."
  off habijabi
  + on speechless
  + say H001 left 7
    "I asked Mei myself. She said, \"Not yet. Eat your greens.\""
  off speechless
  + say H002 right 8
    "Then I owe you a pie, so I'm in! Nobody flattens my friend and gets away with it! Who do we play first?"
  say H001 left 9
    "Somebody who lives on a roof. I don't suppose that you'd carry me up?"
  leave H001
  + leave H002
  + leave H008
  close
