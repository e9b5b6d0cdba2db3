// Akira and Hayato call on the president.
use chapter

story ch21_1a_V1 scene=ch21_1a action=start21_1a
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  place cg asset/scene/img_bg_choukadonghuaxinimage.png name=CG
  emote anger 0.6
  emote habijabi 0.6
  emote intAndQuesMask 0.6

  open
  tell 1
    "Next morning, Akira is still going over it. She did speak in the end, at the festival gate, and he has it by heart."
  fadeIn cg 0.3
  enter H008 0.5
  on anger
  + say H008 left 2
    "Seventy minutes. I thought that you had been hit on the head again. I went to both hospitals. Do not explain; I am too relieved to be fair."
  off anger
  + leave H008 0.2
  + fadeOut cg 0.1
  + enter H001 0.5
  on habijabi
  + say H001 left 3
    "I can't go to her with another apology. She's got the set. I'll go with three keys and a president, or not at all."
  off habijabi
  + on intAndQuesMask
  + tell 4
    "There is a fresh notice on what is left of the gate. The tower is closed for the public's convenience, and so, it says, is Akira Veskar."
  off intAndQuesMask
  + say H001 left 5
    "\"To be stopped on sight, with regret.\" He's even signed it \"yours ever\". Good morning, gentlemen. Are you the regret?"
  leave H001
  close

story ch21_1b_V1 scene=ch21_1b action=start21_1b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  emote twoExclamationPoint 0.6

  open
  tell 1
    "Among the wreckage, something is flapping on a nail. It is a slip of ruled paper, washed and ironed, and smelling faintly of mustard."
  enter H001 0.5
  say H001 left 2
    "Greta's missing line. \"Half past eleven, out, with a lamp: Halloran.\" She's got it clean at last. She was bringing it to the bridge, as a present."
  tell 3
    "On the back, in red: \"One: I am not speaking to you. Two: do not go after him alone. Take somebody who does as he is told.\""
  on twoExclamationPoint
  + say H001 left 4
    "Exactly as he's told? Oh, help. That's Hayato. And I asked him on Friday to go up to the roofs and hang about!"
  off twoExclamationPoint
  + leave H001
  close

story ch21_2a_V1 scene=ch21_2a action=start21_2a
  bg asset/scene/battles/battle_scene_roof.jpg
  emote habijabi 0.85
  emote anger 0.85
  emote speechless 0.15 -1
  emote music 0.6

  open
  tell 1
    "Hayato has been unhooked from a gutter, and has begun inquiries by himself. He has been told to leave no stone unturned; this roof was slate."
  enter H005 0.25
  + enter H001 -0.35
  + enter H028 0.75 -1
  on habijabi
  + say H028 right 2
    "That's my college's roof! It's raining in the library! I told you, I don't know where he lives! I only said that he's a snake in the grass!"
  off habijabi
  + on speechless
  + say H005 left 3
    "Yes, sir, and I have searched the grass. You then said that he had friends in high places. I am afraid that I must ask you to lift your feet."
  off speechless
  + on anger
  + say H028 right 4
    "It's a MANNER OF SPEAKING! He walks down Chandler Street at four, every day, patting dogs! I warned you lot about the ones who smile!"
  off anger
  + move H001 0.5 0.5
  on music
  + say H001 left 5
    "Chandler Street, at four. Do you know, Hayato, that's the quickest that anybody has ever got anything out of him. Oh dear, here come the librarians."
  off music
  + leave H005
  + leave H001
  + leave H028
  close

story ch21_4b_V1 scene=ch21_4b action=start21_4b
  bg asset/scene/battles/battle_scene_street.jpg
  emote anger 0.25 -1
  emote speechless 0.6
  emote music 0.85

  open
  tell 1
    "Four o'clock. Beyond the last of his bodyguards, a gentleman in a scarf is patting a dog. The dog is checking its pockets."
  enter H001 0.5
  + enter H005 0.25
  + enter H037 0.75
  say H001 left 2
    "Mr Halloran. You were in the tower with a lamp. You had me knocked down on the bridge, and you've stolen my keys in a wheelbarrow."
  on music
  + say H037 right 3
    "Veskar! How well you look. And what a good story; is it Wick's? I have no keys, my dear fellow. Do search me. Mind the peppermints."
  off music
  + move H005 0.35
  + turn H001 -1
  + on anger
  + say H005 left 4
    "Sir, he is lying through his teeth! I can see the very gap! Permit me to wipe the smile off his face; I have brought a cloth!"
  on speechless
  + say H001 left 5
    "Put it away, Hayato. It's our word against his, and ours is a mustard stain and a man with two mirrors."
  off anger
  + off speechless
  + move H005 0.25
  + turn H037 -1
  + on music
  + say H037 right 6
    "So sensible. You know, a town with nine hundred quarrels needs a council very badly. I often wonder what would become of us, if they were all settled."
  turn H037 1
  + say H037 right 7
    "Well, I mustn't keep you. I never carry anything heavy myself, you see. One has people. Do put that out of your head, there's a good fellow."
  off music
  + leave H001
  + leave H005
  + leave H037
  close

story ch21_5a_V1 scene=ch21_5a action=start21_5a
  bg asset/lang_scene/bg_sishengjiemian.png
  emote habijabi 0.2 -1
  emote twoExclamationPoint 0.2 -1
  emote speechless 0.8

  open
  tell 1
    "Back at the dojo, Hayato kneels on a mat, facing the wall. He has been told to think it over, and has already turned the mat twice."
  enter H001 0.7 -1
  + enter H005 0.3
  on habijabi
  + say H005 left 2
    "I have failed you, sir. I cannot tell when people mean what they say. Everybody else seems to have been given a list."
  off habijabi
  + on speechless
  + say H001 right 3
    "You're not missing much. He didn't mean a word. \"I have no keys. I never carry anything heavy. One has people.\" It's all just manners."
  off speechless
  + on twoExclamationPoint
  + say H005 left 4
    "But, sir, suppose that it is all exactly true? He has no keys. He has people. Which of his people carries heavy things? Sir, why are you staring?"
  off twoExclamationPoint
  + leave H001
  + leave H005
  close

story ch21_6b_V1 scene=ch21_6b action=start21_6b
  bg asset/lang_scene/battles/battle_scene_corner.jpg
  place cg asset/scene/battles/battle_scene_street.jpg name=CG
  emote anger 0.85
  emote questionMask 0.85
  emoteAs music1 music 0.4 -1
  emote habijabi 0.25 -1
  emoteAs music2 music 0.75

  open
  tell 1
    "They need somebody who sees the whole town from above. Hayato is asked to drop her a line, and it catches her round the ankle."
  enter H001 0.5
  + enter H005 0.25 z=76
  + enter H011 0.75 z=76
  on anger
  + say H011 right 2
    "I was on DUTY! I was being a gargoyle! Marga? Of course I've seen her, she's been going about all week clanking like a tram! What of it?"
  off anger
  + on music1
  + on questionMask
  + say H001 left 3
    "Clanking! Oh, Ines, that's the loveliest word that I ever heard. Hayato, you were right. Literally."
  off music1
  + off questionMask
  + leave H001
  + leave H005
  + leave H011
  + fadeIn cg 0.3
  enter H037 0.35 -1 z=76
  + enter H034 0.65 z=76
  + on music2
  + on habijabi
  + tell 4
    "Two streets away, Marga has found that three keys on a string will play a tune. The president asks her, for the ninth time, to walk more smoothly."
  off music2
  + off habijabi
  + leave H037
  + leave H034
  + fadeOut cg 0.3
  close

story ch21_8b_V1 scene=ch21_8b action=start21_8b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  blackPlane
  emote habijabi 0.6
  emote music 0.75
  emote twoExclamationPoint 0.75
  emote love 0.25 -1
  emote anger 0.22 -1 0.8

  open 0
  enter H001 -1 -1 z=76 row=1
  + enter H005 -1 z=76 row=1
  move H001 0.5
  + tell 1
    "Marga takes her defeat well. She shakes Akira's hand, and throws him back to the college by it. It saves a quarter of an hour."
  on habijabi
  + tell 2
    "She still has the keys. He has a piece of the string. He wonders aloud what has become of Hayato, and a shadow grows round his feet."
  off habijabi
  + sequence
    move H005 0.5 0.5
    move H001 0.65
    + sequence
      move H005 0.3 0.1
      move H005 0.35 0.2
  on music
  + on love
  + tell 3
    "Hayato was not thrown. He had promised to follow Akira anywhere, and asked her for the same again. Akira, much moved, says that he could hug him."
  off music
  + on twoExclamationPoint
  + tell 4
    "He hears it as it leaves his mouth. Hayato has never been offered a hug before, and means to do it properly."
  off love
  + off twoExclamationPoint
  + black
  + tell 5
    "There is a small, clear sound, like somebody treading on a biscuit."
  light
  on love
  + on anger
  + say H005 left 6
    "Sir, I am your man until death! Sir? You have gone limp! Who has done this? Name him, sir, and I shall not rest until I have caught him!"
  off love
  + off anger
  + black
  tell 7
    "It is only one rib, says Sister Odile, and he has plenty. The year has three days left."
  leave H001
  + leave H005
  close
