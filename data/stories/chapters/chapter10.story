// Akira tries it alone, and then tries the truth.
use chapter

story ch10_1a_V1 scene=ch10_1a action=start10_1a
  bg asset/lang_scene/bg_sishengjiemian.png
  emote intAndQuesMask 0.6
  emote anger 0.6

  open
  tell 1
    "Akira has left a note, and moved into the dojo's mat cupboard. He will win the keys alone, and disappoint nobody."
  enter H001 0.5
  on intAndQuesMask
  + say H001 left 2
    "Day one. Five hundred kicks. Was that two hundred and six, or sixty-two? How does anybody count and kick at the same time?"
  off intAndQuesMask
  + on anger
  + say H001 left 3
    "And who has put the mats out of order? Judo before aikido! It's barbarous! Oh, no. It's catching."
  off anger
  + tell 4
    "He kicks the rack. The rack falls on the gong, and the night class, which was meditating, opens its eyes."
  leave H001
  close

story ch10_1b_V1 scene=ch10_1b action=start10_1b
  bg asset/lang_scene/bg_sishengjiemian.png
  emote intAndQuesMask 0.85
  emote habijabi 0.6

  open
  enter H001 -0.25
  move H001 0.5 0.4
  + tell 1
    "The night class has attained a deeper peace than it had planned. Akira limps back for his other shoe."
  on habijabi
  + say H001 left 2
    "I won, and nobody has told me what I did wrong. It feels like missing a stair."
  off habijabi
  + move H001 0.25
  + enter H015 0.75
  say H001 left 3
    "It's Rufus, isn't it? The keeper? You can come out from behind the gong. I'll pay for it out of my supper money."
  on intAndQuesMask
  + say H015 right 4
    "Aah! What supper money? Those trays outside your cupboard? I don't do suppers! They come by themselves! With the peas in ROWS!"
  off intAndQuesMask
  + leave H001
  + leave H015
  close

story ch10_3a_V1 scene=ch10_3a action=start10_3a
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emote speechless 0.6
  changeMap

  open
  tell 1
    "Day five. The hermit has run out of soap, and must go down among mankind."
  enter H001 -0.25 z=76
  move H001 0.5
  + tell 2
    "He goes in disguise. It is a false moustache, cut from a mat."
  on speechless
  + say H001 left 3
    "Three people have said \"Morning, Akira\", and the baker has asked if I'm enjoying the cupboard."
  off speechless
  + tell 4
    "The council's hirelings have heard that he is alone at last. They have been looking forward to it, and have had their boots resoled."
  leave H001
  close

story ch10_3b_V1 scene=ch10_3b action=start10_3b
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emote intAndQuesMask 0.35
  emoteAs music1 music 0.75 -1
  emoteAs music2 music 0.6

  open
  enter H001 -0.25 z=76
  enter H002 0.65 -1
  + enter H006 0.85 -1
  + move H001 0.25
  + tell 1
    "It was oddly easy. Several of the enemy were hit from behind by basketballs. Two people are sitting by the fountain, breathing hard."
  on music1
  + say H006 right 2
    "LONE WOLF WINS UNAIDED, SAY FRIENDS. We just happened to be passing, dear. We've been passing since Tuesday."
  off music1
  + on intAndQuesMask
  + say H001 left 3
    "Well, you mustn't. I took the clapper! There! I remember doing it! I've known since the roof!"
  off intAndQuesMask
  + on music1
  + say H006 right 4
    "With bronze all up your sleeve? We've known since the docks. \"Who\" was never the story. I'm holding the front page for \"why\"."
  off music1
  + move H002 0.5
  on music2
  + say H002 right 5
    "I take things all the time! There's always a reason! Usually it's that they're sausages! Come here, you've got mat on your lip!"
  off music2
  + say H001 left 6
    "I'd prepared for you to be horrified. I had a speech. Does Yuna know, too?"
  tell 7
    "Nobody answers. Yuna has put it in writing, to the dean, that he is innocent. She has never yet had to correct a report."
  leave H001
  + leave H002
  + leave H006
  close

story ch10_8b_V1 scene=ch10_8b action=start10_8b
  bg asset/lang_scene/battles/battle_scene_campus.jpg
  emoteAs habijabi1 habijabi 0.6
  emote speechless 0.85
  emoteAs habijabi2 habijabi 0.15 -1
  emote music 0.85

  open 0
  theme
  enter H001 0.5 z=74
  on habijabi1
  + tell 1
    "He has fought his way across the whole campus to say one sentence. He says it to Yuna's door, and then notices that the door is open."
  off habijabi1
  + enter H008 0.75 -1 z=74
  + move H001 0.25
  on speechless
  + say H008 right 2
    "You took it. With your own hands. I see. I asked you that on the first day, and you have taken eleven weeks over the answer."
  off speechless
  + on habijabi2
  + say H001 left 3
    "You said that you'd expel me yourself. I've filled in the form, to save you trouble. I've probably done it wrong."
  off habijabi2
  + on music
  + say H008 right 4
    "You have. One: I wrote \"innocent\". I never wrote \"didn't take it\". Two: I have two hundred pages of evidence, and I stand by my sources."
  say H008 right 5
    "Three: I am staying. Somebody is coming to mend the bell, and you will meet her train. Now excuse me, there are onions somewhere."
  off music
  move H001 0.5
  + move H008 1.25 0.5
  leave H008
  + say H001 left 6
    "There's a three. Oh, thank goodness. And she's taken the form with her, to mark."
  leave H001
  close
