// Halloran has the tower, and Mei has something to say.
use chapter

story ch22_2a_V1 scene=ch22_2a action=start22_2a
  bg asset/lang_scene/battles/battle_scene_corner.jpg
  emote questionMask 0.8
  emote music 0.4
  emote twoExclamationPoint 0.8

  open
  enter H001 0.7 -1
  + enter H009 0.3 -1
  on questionMask
  + say H001 right 1
    "Ravika, I'm supposed to be in bed, and it hurts when I turn corners. Why have you brought me to one? And what are you listening to?"
  off questionMask
  + on music
  + say H009 left 2
    "Don't you hear it? Whenever the tram goes by, something hums? It's the same bronze as the bell, isn't it? So why is it coming from that pram?"
  off music
  + on twoExclamationPoint
  + say H001 right 3
    "That's Mei's pram. She takes her marrow out in it. And those are the council's men, closing in on her! Hold my bandage!"
  off twoExclamationPoint
  + leave H001
  + leave H009
  close

story ch22_2b_V1 scene=ch22_2b action=start22_2b
  bg asset/lang_scene/battles/battle_scene_corner.jpg
  blackPlane
  emote questionMask 0.6
  emote intAndQuesMask 0.6
  emote anger 0.6

  open
  tell 1
    "Mei has dealt with her half without letting go of the pram. She tucks the blanket in, and puts on the brake."
  enter H001 0.5
  + enter H003 0.75 z=76
  + enter H009 0.25 -1
  say H003 right 2
    "You should be lying down."
  on questionMask
  + say H001 left 3
    "I know. Mei, what did I make you swear? You needn't tell me the secret. Just tell me when it runs out."
  off questionMask
  + say H003 right 4
    "When he admits it himself."
  on intAndQuesMask
  + say H001 left 5
    "Halloran? Admit something? He wouldn't admit that it was Tuesday! What possessed me to make a rule like that?"
  off intAndQuesMask
  + leave H009
  + leave H003
  + black
  tell 6
    "The doorstep again, and this time there is more of it. \"He'll be so nice about it,\" his own voice is saying. \"He'll talk anybody round.\""
  tell 7
    "\"He might even talk me round. So don't tell me, whatever I say, until you've heard it from him. Ration your words, if it helps.\""
  light
  on anger
  + say H001 left 8
    "Of all the pompous, inconvenient... He was perfectly right, too. If I ever meet last term's me, I'll give him such a piece of my mind."
  off anger
  + fadeIn H009 0.3
  + fadeIn H003 0.3
  say H003 right 9
    "He already lost that piece."
  leave H001
  + leave H009
  + leave H003
  close

story ch22_3a_V1 scene=ch22_3a action=start22_3a
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emote intAndQuesMask 0.6
  emote twoExclamationPoint 0.35

  open
  enter H009 0.25 -1
  + enter H001 0.5
  + enter H003 0.75
  say H001 left 1
    "The tower door's open, and there's a lamp at the top. He's had three days up there. Why hasn't he rung it, and had done?"
  say H003 right 2
    "Listen. He has been trying."
  on intAndQuesMask
  + say H001 left 3
    "That little tapping noise? That's the Tide Bell? What is he hitting it with?"
  off intAndQuesMask
  + on twoExclamationPoint
  + say H009 left 4
    "Is that a ladle? And before that, wasn't it a shoe? On my grandfather's BELL? Would somebody hold my forks while I go and tune him?"
  off twoExclamationPoint
  + say H001 left 5
    "So he has the tower, and nothing to ring it with. He'll have to come down and be charming to me. Let's clear him a path."
  leave H009
  + leave H001
  + leave H003
  close

story ch22_4a_V1 scene=ch22_4a action=start22_4a
  bg asset/scene/battles/battle_scene_street.jpg
  emote habijabi 0.6
  emote love 0.35
  emote music 0.85 -1
  emote twoExclamationPoint 0.6

  open
  tell 1
    "A note arrives, on thick paper. The president would be delighted to see them behind the tower, quite informally."
  enter H009 0.25 -1
  + enter H001 0.5
  + enter H003 0.75
  + enter H037 1.45
  on habijabi
  + say H001 left 2
    "I've got to make him say it out loud, and I've no idea how. I've never tricked anybody. I once tried a surprise party, and warned the man."
  off habijabi
  + on love
  + say H009 right 3
    "Why not just tell him that he did it badly? Grandfather says that nobody can bear that! Oh, look, isn't that a lovely scarf, coming round the wall?"
  off love
  + move H037 0.95
  + on music
  + say H037 right 4
    "Don't mind me, I shall just watch from here. I thought that we'd talk afterwards, Veskar, when you're tired. Which side is the rib?"
  off music
  + on twoExclamationPoint
  + say H001 left 5
    "The left. Oh, why did I tell him? It's the manners! They get in under one's guard!"
  off twoExclamationPoint
  + leave H009
  + leave H001
  + leave H003
  + leave H037
  close

story ch22_4b_V1 scene=ch22_4b action=start22_4b
  bg asset/scene/battles/battle_scene_street.jpg
  emote music 0.65 -1
  emote speechless 0.35
  emote twoExclamationPoint 0.35

  open
  tell 1
    "Akira has fought the whole bout sideways. Halloran steps over his staff, and comes to stand by a rope that is hanging down the tower wall."
  enter H001 0.25
  + enter H003 -0.75 -1
  + enter H037 0.75
  say H001 left 2
    "I've decided that it can't have been you. It was such a muddle. Ringing it by mistake, snapping the keys. It must have been Lucan's plan."
  on music
  + say H037 right 3
    "LUCAN'S? My dear fellow, it was perfect! I rang it, I framed you, I'd have had every feud in town to farm for a year! It was mine, every bit!"
  off music
  + on speechless
  + say H001 left 4
    "Thank you. That's all. Goodness, it does work."
  off speechless
  + on twoExclamationPoint
  + move H037 1.35 0.4 row=0.5
  + tell 5
    "Halloran notes that there are no witnesses, and asks for the clapper by tomorrow. He tugs the rope. Far above, Marga hauls him in like washing."
  off twoExclamationPoint
  + sequence
    move H001 0.35 0.4
    move H003 0.5 0.4
  move H001 0.25 0.4
  + say H003 right 6
    "One witness. Behind the bins."
  move H003 0.75 0.4
  + say H001 left 7
    "Mei! You heard him! Then you're free! Go on, say something long!"
  turn H003 1
  + say H003 right 8
    "Not here. Bring the pram."
  leave H001
  + leave H003
  + leave H037
  close

story ch22_8b_V1 scene=ch22_8b action=start22_8b
  bg asset/lang_scene/battles/battle_scene_gate.jpg
  blackPlane
  emote habijabi 0.6 -1

  open 0
  tell 1
    "They get the pram back to the college through everything that the council has left. Mei stops at the gate, by her own doorstep."
  enter H001 0.3 row=0.2
  + move H001 0.3
  + enter H009 -0.35 -1 z=76
  + enter H003 0.7 z=76
  + tell 2
    "Akira gets down from the hood, where he has been riding on account of the rib. She points to the step, and he stands on it, just as he did then."
  black
  + tell 3
    "It all comes back. The lamp, the stairs, Halloran with the rope in his hands. \"Do put that down.\" The strap. The long run, bent double."
  light
  on habijabi
  + tell 4
    "So he did steal it, from under the thief's nose, between one stroke and the next. And then he gave it to the only person he knew who could keep quiet."
  tell 5
    "Mei is turning pink. She used to be the greatest talker in the college. There are nine months of it in there, and it is all trying to get out first."
  off habijabi
  + black
  + move H003 0.5
  + tell 6
    "She throws the pram's blanket aside, and it lands on Akira's head. He hears her take a very deep breath."
  leave H003
  + move H009 0.25
  + move H001 0.75
  + turn H001 -1
  + say H003 right 7
    "You gave it to ME you great lump and said back in ten minutes and I painted it green and I've been WATERING it and it won second prize at the show!"
  light
  fadeIn H003 0.3
  + tell 8
    "When he gets the blanket off, Ravika is gazing at a yard of bronze with a rosette on it. Mei comes back from running once round the gatehouse."
  say H003 right 9
    "I TOLD you to eat your greens, it was a HINT, I thought of it for a week! Oh, that's better. Now, about everything else. Starting with March."
  leave H001
  + leave H009
  + leave H003
  close
