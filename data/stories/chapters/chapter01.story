// Akira wakes on the lawn. The campaign plays the stories "ny…". The stories "ch1…" are the same morning as Wick tells
// it; they stand in the collection's album of memories.
use chapter

story ny01_1a_V1 scene=ny01_1a action=start1_1a
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emote music 0.6
  emote anger 0.35
  emote intAndQuesMask 0.7

  sendStaticPoint guide_1_1_battle_begin_story_start
  open
  + tell 01
    "Morning in Olvessa. On the college lawn, a young man wakes up under a hedge. He has no idea whose hedge it is, or whose young man."
  enter H001 0.5 z=3500
  + enter H035 1.35 -1 z=3500
  on music
  + say H001 left 02
    "Birds, sunshine, and not a thought in my head. How restful. And here's a crowd, running up to say good morning. With rakes."
  off music
  + move H001 -0.35 0.1
  move H035 0.6
  + on intAndQuesMask
  + say H035 right 03
    "Akira! There you are! The whole town's after you! Akira? Why has that dustbin got your hair?"
  move H001 0.25
  + on anger
  + say H001 left 04
    "Thank you so much, whoever you are. It was a good dustbin. Well, my fists seem to have a plan; let's see what it is."
  off anger
  + off intAndQuesMask
  + leave H001
  + leave H035
  close 1.1
  sendStaticPoint guide_1_1_battle_begin_story_finish

story ny01_1b_V1 scene=ny01_1b action=start1_1b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  blackPlane
  emote twoExclamationPoint 0.4 -1
  emote habijabi 0.4 -1 0.8
  emote sweats 0.45 -1 0.9
  emote intAndQuesMask 0.4 -1
  emote questionMask 0.45
  emote anger 0.75

  sendStaticPoint guide_1_1_battle_end_story_start
  open
  tell 01
    "The bouncer lies down for a while. It was quite a good punch. Akira wonders where he learned it."
  enter H001 0.5 z=350
  appear H001 0.2
  + on twoExclamationPoint
  + tell 02
    "He tries to remember, and it is like leaning on a door that isn't there."
  off twoExclamationPoint
  + on habijabi
  + on sweats
  + tell 03
    "His name, yes. How to tie a shoe. His first year, dimly. But where the last term ought to be, there is only a lump the size of an egg."
  off habijabi
  + off sweats
  + leave H001 0.5
  + black
  tell 04
    "He shuts his eyes and feels about in the dark."
  tell 05
    "A bridge. A ball court. A roof."
  tell 06
    "A bell, ringing at the wrong time, so close that it makes his teeth hum."
  tell 06_01
    "And faces, with the labels come off."
  enter H008 0.5 z=350
  + tell 06_02
    "This one is counting something on her fingers. He has a feeling that it's his faults."
  leave H008 0.5
  enter H006 0.5 z=350
  + tell 06_03
    "This one is writing down what he is about to say."
  leave H006 0.5
  enter H004 0.5 z=350
  + tell 06_04
    "This one he has only seen from afar, on the side of a ship."
  leave H004 0.5
  enter H007 0.5 z=350
  + tell 06_05
    "This one is on a poster. He seems to have put up the poster himself."
  leave H007 0.5
  tell 07
    "That is all. It is not much to show for a term's fees."
  tell 08
    "Somewhere outside his head, a voice has been talking for several minutes."
  light
  + fadeIn H001 0.5
  on intAndQuesMask
  + say H001 left 09
    "Three places and four faces. What did I do with the rest?"
  off intAndQuesMask
  + say H001 left 10
    "Stay calm. People mislay things. I'll just ask somebody sensible."
  on twoExclamationPoint
  + enter H035 1.35 -1 z=350
  + say H001 left 11
    "Oh no. It's the one who gave away my dustbin."
  off twoExclamationPoint
  + move H001 0.35
  + move H035 0.65
  + say H035 right 12
    "...so then the Tide Bell rings, at midnight, by itself, and stops, and the clapper's gone, and who's found flat on the bridge? You! Marvellous!"
  on questionMask
  + say H001 left 13
    "I'm sorry, have we met?"
  off questionMask
  + on anger
  + say H035 right 14
    "Met? I'm Wick! I'm your room-mate! I once saved you from a bear! Well, a bee. Well, I told you about a bee."
  off anger
  + say H001 left 15
    "Wick, I've lost my memory. Please don't tell anybody."
  turn H035 1
  + move H035 1.35 0.5
  move H001 0.5
  + on twoExclamationPoint
  + say H001 left 16
    "He's running towards the loudspeaker. Wait. Clapper? They think that I STOLE something?"
  off twoExclamationPoint
  + leave H001
  + leave H035
  close
  sendStaticPoint guide_1_1_battle_end_story_finish

story ny01_2b_V1 scene=ny01_2b action=start1_2b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  blackPlane
  emote twoExclamationPoint 0.4 -1
  emote speechless 0.4 -1
  emote habijabi 0.15 -1
  emote love 0.55 -1

  sendStaticPoint guide_1_2_battle_end_story_start
  open
  enter H001 0.5
  appear H001
  + tell 01
    "The last pursuer drops his rake. In the quiet, Akira goes through his pockets for evidence of innocence."
  on twoExclamationPoint
  + tell 02
    "One tram ticket. One handkerchief, knotted. And on his sleeve, a long green smear. It smells of old bronze."
  off twoExclamationPoint
  + black
  tell 03
    "Stairs, going round and round. His own breath. Something cold and very heavy."
  tell 04
    "Then nothing. The memory ends there, like a pier."
  light
  on speechless
  + enter H035 1.35 -1
  + say H001 left 05
    "Plenty of things are made of bronze. I may have been hugging a statue."
  off speechless
  + on twoExclamationPoint
  + say H001 left 06
    "What if they're right? I don't feel like a thief. But then I don't suppose that anybody does, before breakfast."
  sequence
    off twoExclamationPoint
    move H035 0.5
    move H001 0.25
    + sequence
      move H035 0.6 0.1
      move H035 0.65 0.2
  on love
  + say H035 right 07
    "Fourteen of them, with one hand! I've been telling everybody! It was forty by the time I got to the canteen! They're sending more!"
  off love
  + on habijabi
  + say H001 left 08
    "There were three, Wick. Is there anybody at this college who tells things the size that they are?"
  off habijabi
  + leave H001 0.5
  + leave H035 0.5
  close
  sendStaticPoint guide_1_2_battle_end_story_finish

story ny01_4a_V1 scene=ny01_4a action=start1_4a
  bg asset/lang_scene/bg_sishengjiemian.png
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.3 -1
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.05 -1
  emoteAs twoExclamationPoint3 twoExclamationPoint 0.5 -1
  emote questionMask 0.9

  sendStaticPoint guide_1_4_battle_begin_story_start
  open
  enter H001 -0.35 z=3500
  + enter H035 -0.35 z=3500
  + tell 01
    "There is one such person, says Wick, and she is always in the dojo. They go in through the window, to avoid the giant at the door."
  move H035 0.25
  + move H001 0.45
  move H035 0.15
  + move H001 0.4
  + on twoExclamationPoint1
  + on twoExclamationPoint2
  + say H001 left 02
    "Careful, that's a gong. That WAS a gong."
  off twoExclamationPoint1
  + off twoExclamationPoint2
  + enter H008 0.8 z=3500
  + tell 03
    "At the far end, somebody is putting the mats in alphabetical order. She doesn't jump."
  turn H008 -1
  + on questionMask
  + say H008 right 04
    "One: shoes. Two: you were to meet me at eight last night, Akira. Three: why are you looking at me as if I were a signpost?"
  off questionMask
  + tell 05
    "It is the first of the four faces. Behind her, the doorway darkens from side to side. The giant has heard the gong."
  move H001 0.6
  + on twoExclamationPoint3
  + say H001 left 06
    "I don't know your name, but I'm fairly sure that I stand in front of you at times like this. Hold that thought. All three of them."
  off twoExclamationPoint3
  + leave H001
  + leave H035
  + leave H008
  close
  sendStaticPoint guide_1_4_battle_begin_story_finish

story ch1_1b_V1 scene=ch1_1b action=start1_1b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  blackPlane
  place tianqiao asset/scene/bg_artifact_02.png 3000
  place qiuchang asset/lang_scene/battles/battle_scene_basketballcourt.jpg 3000
  place tiantai asset/scene/bg_new_artifact04.png 3000
  emote intAndQuesMask 0.35

  sendStaticPoint guide_1_1_battle_end_story_start
  open
  tell 1
    "This is how Wick tells it. He was there for part of it, and has thought about the rest a good deal."
  enter H001 0.5 z=350
  + appear H001
  + say H001 left 2
    "Two hundred foes lie at my feet, and yet my heart is heavy. Alas!"
  say H001 left 3
    "For who am I? Whence this noble lump?"
  black duration=0.5
  + say H001 left 4
    "See, the very sun goes out, from sympathy."
  say H001 left 5
    "I shall swoon now. Mind my hair."
  leave H001 0.6
  tell 6
    "He falls for nine days. Wick has since been talked down to nine seconds."
  tell 7
    "And in the dark, three visions come to him, in full colour, with music."
  tell 8
    "Wick does the music."
  fadeIn tianqiao 0.5
  + enter H006 0.5 z=3500
  + fadeIn H006 0.5
  fadeOut tianqiao 0.5
  + leave H006 0.5
  fadeIn qiuchang 0.3
  + enter H002 0.5 z=3500
  + fadeIn H002 0.3
  fadeOut qiuchang 0.5
  + leave H002 0.5
  fadeIn tiantai 0.5
  + enter H008 0.5 z=3500
  + fadeIn H008 0.5
  fadeOut tiantai 0.5
  + leave H008 0.5
  vibrate 0.6
  + tell 9
    "Then the earth shakes. This much is true: the milk lorry was going past."
  light
  + enterAs H001b H001 0.5
  + appear H001b 0.5
  + sayAs H001b H001_Name left 10
    "The bridge of doom! The court of destiny! The roof of, also, doom!"
  sayAs H001b H001_Name left 11
    "And three ladies, who all look rather annoyed with me."
  sayAs H001b H001_Name left 12
    "But there is a fourth face that I long for. Wiser than the others. Taller than he is usually given credit for."
  sayAs H001b H001_Name left 13
    "If only I could recall it! Let me swoon again, in case it helps."
  black
  + tell 14
    "It does not help, but Wick likes doing the swoon."
  light
  + sayAs H001b H001_Name left 15
    "No. It is gone. I am alone in the world, and wanted for a crime."
  sayAs H001b H001_Name left 16
    "Who will guide me? Who will lend me his notes, and never ask for the marmalade back?"
  sayAs H001b H001_Name left 17
    "Hark! A footstep. A very manly one."
  move H001b 0.25
  + enter H035 0.75 -1 z=3500
  say H035 right 18
    "Fear not, old friend. I have said nothing to anybody, as is my way."
  on intAndQuesMask
  + sayAs H001b H001_Name left 19
    "Wick! Can it be? I had forgotten everything, except how much I admire you!"
  off intAndQuesMask
  + say H035 right 20
    "Hush. Save your strength. I'll take the next two hundred."
  tell 21
    "Those were Akira's exact words, according to Wick, and at no point did he mention a dustbin."
  leave H001b
  + leave H035
  close
  sendStaticPoint guide_1_1_battle_end_story_finish

story ch1_4a_V1 scene=ch1_4a action=start1_4a
  bg asset/lang_scene/battles/battle_scene_campus.jpg x=0 y=0
  emote anger 0.6

  sendStaticPoint guide_1_4_battle_begin_story_start
  open
  enter H034 0.5 -1 z=3500
  + appear H034
  + on anger
  + say H034 right 1
    "I was nowhere near that dojo, I am not eleven feet tall, and if you put me in this story once more, Wick, I'll post you to yourself."
  off anger
  + leave H034
  close
  sendStaticPoint guide_1_4_battle_begin_story_finish
