// The docks claim the cup, and Mei very nearly says something.
use chapter

story ch17_1a_V1 scene=ch17_1a action=start17_1a
  bg asset/scene/battles/battle_scene_street.jpg
  emote love 0.15 -1
  emote habijabi 0.6
  emote anger 0.6
  changeMap

  open
  tell 1
    "Three keys, and a month in hand. All that remains is to get the third one off the cup. Akira is carrying it to the smith's."
  tell 2
    "A small, sweet cough has been following him since the corner."
  enter H001 0.5
  on habijabi
  + say H001 left 3
    "I know that cough. It's the docks' treasurer. I'll just stroll round the block, rather fast, and she'll think that I was somebody else."
  off habijabi
  + move H001 1.25 0.4
  + enter H029 0.25
  + enterAs H001b H001 -0.25
  leave H001
  + move H001b 0.5 0.4
  + on love
  + say H029 left 4
    "There you are again! I'm Zora. What a darling cup! Your college pawned it to ours, forty years ago. With interest, that's nine thousand crowns."
  off love
  + tell 5
    "She has tied a ribbon round the bill. While he is undoing it, two dockers lift the cup from under his arm and pass it up to a roof."
  on anger
  + sayAs H001b H001_Name left 6
    "I was hit with a bench for that! Bring it back! And what's this at the bottom? \"Ribbon, twopence\"?"
  off anger
  + leave H029
  + leave H001b
  close

story ch17_3a_V1 scene=ch17_3a action=start17_3a
  bg asset/scene/battles/battle_scene_roof.jpg
  emote speechless 0.35
  emote anger 0.65 -1

  open
  tell 1
    "The cup is on top of the customs house. So is Dravok, who is guarding it, and has been giving it a little polish."
  enter H028 0.5 -1
  say H028 right 2
    "There. Who's a shiny boy, then? Don't you fret, he'll come for you. He always turns up, like damp."
  move H028 0.75
  + enter H001 0.25
  on speechless
  + say H001 left 3
    "Good afternoon. I can go down and come up again, if you'd like a moment. Is that a little coat that you've knitted it?"
  off speechless
  + on anger
  + say H028 right 4
    "It's a DUST COVER. I don't like this any more than you do, Veskar, but I've only got the one sister, and she does my pocket money. Lads!"
  off anger
  + leave H028
  + leave H001
  close

story ch17_4b_V1 scene=ch17_4b action=start17_4b
  bg asset/scene/battles/battle_scene_roof.jpg
  blackPlane
  emote music 0.35
  emoteAs twoExclamationPoint1 twoExclamationPoint 0.6
  emoteAs twoExclamationPoint2 twoExclamationPoint 0.35
  emote sweats 0.6
  emote habijabi 0.65 -1
  emote speechless 0.6

  open
  tell 1
    "The dockers retreat across the tiles. Behind a chimney, Akira finds Pia, with a bucket of paste and her foot stuck in it."
  enter H001 0.25
  + enter H024 0.75
  on habijabi
  + say H024 right 2
    "It wasn't for you! It was for Mei! She comes up here every day to water her marrow, and she never says anything, so we wanted to hear her yell!"
  off habijabi
  + on music
  + say H001 left 3
    "There, you're out. Run along. A marrow, on a roof? So that's what she meant by greens. Is it that one, under the blanket? It's enormous."
  off music
  + black
  + leave H024
  + move H001 0.5
  + tell 4
    "He bends to pat it, and the night of the bell opens under him like a trapdoor."
  tell 5
    "A doorstep. Mei, in a dressing gown. His own voice, out of breath: \"Swear. Not to anybody. Not even to me.\""
  light
  + on twoExclamationPoint1
  + say H001 left 6
    "The word with Mei! I made her swear to something! I'm the reason that she talks like a telegram!"
  off twoExclamationPoint1
  + enter H003 0.75
  + on sweats
  + tell 7
    "Mei is standing behind him with a watering can. She draws a long breath. She opens her mouth. She counts on her fingers, gets to six, and shuts it."
  off sweats
  + move H001 0.25
  + leave H003
  + on twoExclamationPoint2
  + say H001 left 8
    "Mei, wait! I let you off! Can't I let you off? She's gone down the drainpipe. With the marrow."
  off twoExclamationPoint2
  + enter H022 0.5
  on speechless
  + say H022 right 9
    "I have been sent for, to mediate. Let her be, young man. A watched pot gathers no worms, and an oath is an oath until the fat lady hatches."
  off speechless
  + leave H001
  + leave H022
  close

story ch17_5a_V1 scene=ch17_5a action=start17_5a
  bg asset/scene/battles/battle_scene_roof.jpg
  emote speechless 0.35

  open
  tell 1
    "Idris rules that talks cannot begin until both sides have been passed fit to sit down. The college nurse is winched up."
  enter H001 0.25
  + enter H032 0.75
  say H032 right 2
    "Tongue. Hm. Eleven bruises, a footprint and a lump that I told you to rest in the spring. Have you been remembering things on an empty stomach?"
  on speechless
  + say H001 left 3
    "Only a little, Sister Odile. It comes on when I bend down. I was hoping that you could give me something to bring up the rest."
  off speechless
  + say H032 right 4
    "It will come when it is ready, like a splinter. Now, I have forty dockers to examine, and they won't keep still. Go and make them."
  leave H001
  + leave H032
  close

story ch17_6b_V1 scene=ch17_6b action=start17_6b
  bg asset/scene/battles/battle_scene_dusk.jpg
  emote intAndQuesMask 0.15 -1
  emote anger 0.85
  emote sweat 0.4 -1
  emote speechless 0.4 -1

  open
  enter H001 0.4
  + enter H029 0.6 -1
  + tell 1
    "The talks are held by the river. After three hours, each party has hold of one handle of the cup, and they are nose to nose across it."
  move H001 0.25
  + move H029 0.75
  + enter H022 0.5
  on speechless
  + say H022 left 2
    "Children, let go. Half a loaf is worth two in the bush. I propose that the docks keep the cup, and the young man keeps the key."
  off speechless
  + on intAndQuesMask
  + say H001 left 3
    "But that's all that I ever wanted! Could we have done that at lunchtime? Why did nobody ask me?"
  off intAndQuesMask
  + on anger
  + say H029 right 4
    "Because the key is FIXTURES AND FITTINGS, you horrible little debtor! Not one rivet! Not for a farthing under nine thousand!"
  off anger
  + say H029 right 5
    "And your patron can put her purse away, sweetie. If a Balric paid it, we'd never hear the last of it. It has to be earned. Would anybody like a mint?"
  on sweat
  + say H022 left 6
    "I took one of those in April, and am still paying it off. Well, well. It is always darkest before the horse."
  off sweat
  + leave H001
  + leave H029
  + leave H022
  close

story ch17_7a_V1 scene=ch17_7a action=start17_7a
  bg asset/scene/battles/battle_scene_dusk.jpg
  emote intAndQuesMask 0.15 -1
  emote speechless 0.6

  open
  enter H001 0.25
  + enter H029 0.75 -1
  + enter H022 0.5
  say H029 right 1
    "I've had a lovely idea. The college fair is on Saturday, and we have the takings. You'll be the main attraction, and I'll lend you the key meanwhile."
  on speechless
  + say H029 right 2
    "I only need to see that you can draw a crowd, so I've sold tickets for you to fight my brother's whole crew. It starts now. The umpire's had two."
  off speechless
  + on intAndQuesMask
  + tell 3
    "Akira signs. It is only afterwards that he unfolds the bottom of the page, and sees the word \"doubles\"."
  off intAndQuesMask
  + leave H001
  + leave H029
  + leave H022
  close
