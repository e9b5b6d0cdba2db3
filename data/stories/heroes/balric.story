// Tess runs away to enrol, and faces her father.
use fighter

story FS_balric_1c scene=balric_1c action=startbalric_1c
  emote intAndQuesMask 0.33
  emote music 0.83
  planes
  caption

  openDim
  tell 1
    "Dawn at the college gate. Tess Balric has run away from home, secretly, with fourteen trunks and a cousin."
  come H005 0.5
  say H005 left 2
    "Cousin, you told me to keep a low profile, and I have crawled since the harbour. May I ask how much further it is?"
  slideIn H004 -0.25 0.25 H005 0.75
  say H004 left 3,4
    "You will stand up, Hayato. From today I am an ordinary girl, who has never counted a ship in her life."
    "Now you will find me an ordinary person, and we shall watch what it does."
  leave H004 0.5
  + leave H005 0.5
  closeDim

story FS_balric_2b scene=balric_2b action=startbalric_2b
  emote anger 0.83
  emote intAndQuesMask 0.83
  emote twoExclamationPoint 0.33
  planes
  wideCaption
  aside 1,10,11,12,13
    "Enrolment day."
    "There is a queue."
    "Tess has read about queues."
    "She believes them to be a kind of dance."
    "She goes to the front, to lead it."

  openAside
  comeWith H009 0.25
  + say H009 left 2
    "I'm only visiting, but is the queue always this long? Who's at the end of it? Does he know? Why is that lady bringing furniture?"
  come H038 0.75
  say H038 right 3
    "No furniture in the queue. It isn't a rule. It's never come up."
  leave H038
  come H037 0.75
  say H037 right 4
    "Might I ask, in the friendliest way, who has parked a wardrobe on the student council's foot?"
  + feel anger
  off anger
  leave H009
  come H007 0.25
  say H007 left 5
    "Stand back, all! A damsel with luggage! I shall carry the very smallest piece, magnificently!"
  tell 6
    "The crowd parts. It has to; the trunks are on wheels."
  come H004 0.5
  say H004 left 7
    "You will enrol me. My name is Tess... Ordinary. I have no money, and I will pay in advance for all four years."
  hop H037 0.75 0.2
  say H037 right 8
    "Ah, it has rolled off. Thank you. Miss Ordinary, how curious: somebody has painted BALRIC LINES on all your belongings."
  + feel intAndQuesMask
  off intAndQuesMask
  say H007 left 9
    "She has robbed the Balrics! And enrols in broad daylight! What style! Madam, your secret is safe with everybody here!"
  + feel twoExclamationPoint
  off twoExclamationPoint
  leave H004 0.5
  + leave H007 0.5
  + leave H037 0.5
  closeDim

story FS_balric_3b scene=balric_3b action=startbalric_3b
  emote twoExclamationPoint 0.33
  emote anger 0.83
  planes
  caption

  openDim
  tell 1
    "The entrance bout lasts nine seconds. Tess spends the tenth on the lawn, and the next hour with the nurse."
  come H004 0.5
  say H004 left 2
    "She hit me. I said \"you will fall down\", quite clearly, and she hit me. Nobody has ever done that."
  come H005 0.25
  say H005 left 3
    "Your tutors always fell when they were told, cousin. I thought it a remarkable technique. I have been studying it for years."
  come H032 0.75
  say H032 right 4
    "They were paid to. Hold still. It's a black eye, it's your own, and you can't send it back. Shall I call somebody to take you home?"
  say H004 left 5
    "My own. I got it myself... You will fetch a mirror. Oh, it's splendid. When may I try again?"
  say H032 right 6
    "In a month. Until then, rest. You, with the sword: keep an eye on her."
  say H005 left 7
    "One of mine, or may I use the black one?"
  + feel twoExclamationPoint
  off twoExclamationPoint
  leave H004 0.5
  + leave H005 0.5
  + leave H032 0.5
  closeDim

story FS_balric_4a scene=balric_4a action=startbalric_4a
  emote intAndQuesMask 0.33
  emote anger 0.83
  planes
  caption

  openDim
  comeWith H004 0.5
  + say H004 left 1
    "Four weeks, eleven bruises, and today I stayed upright until the bell. You will tell me whether I passed. I can't look."
  slideIn H005 1.25 0.75 H004 0.25
  say H005 right 2
    "The list is pinned up here. It says that you are last, cousin. But it is the list of those who are in."
  voice story_name_31 right 3
    "Miss Ordinary to the dean's office. It concerns her fees, which have been cancelled, and a warship, which has not."
  tell 4
    "Beyond the roofs, something with three funnels is parking in the harbour."
  say H004 left 5
    "That is Father's small boat. How did he find me? I left a note saying that I was in the bath."
  + feel intAndQuesMask
  off intAndQuesMask
  slideIn H026 1.25 0.75 H005 0.5
  say H026 right 6
    "Letter for Miss Balric, sorry, it's three weeks late, there was a gate and then a nap, I've read it to save you time."
  say H026 right 7
    "It says come home by the first or he'll fetch you, and the first is tomorrow, so really I'm early."
  say H004 left 8,9,10
    "He wants me at a desk, signing for herring until I die."
    "I have been last at something, Hayato. By my own efforts. I will not give that up."
    "You will all... I don't know what you will. How horrid. Is this what it's like for other people?"
  leave H004 0.5
  + leave H005 0.5
  + leave H026 0.5
  closeDim

story FS_balric_4c scene=balric_4c action=startbalric_4c
  emote speechless 0.83
  emote anger 0.83
  planes
  caption

  openDim
  comeWith H004 0.25
  + say H004 left 1
    "You are Sable, and you hold the roofs. You will hide me on one. I shall need a view and a small kitchen."
  come H027 0.75
  say H027 right 2
    "No. I take orders from nobody, and I don't hide people who can stand. There's a word that might have worked. Find it by morning."
  leave H027
  + tell 3
    "Sable steps off the gutter and is gone. Tess goes through all the words that she knows, beginning with the expensive ones."
  come H005 0.75
  say H005 right 4
    "I believe that she means \"please\", cousin. I have heard it in shops. One says it, and then the other person is allowed to say no."
  say H004 left 5
    "Allowed to say no? What a terrifying invention. And people use it every day, without a helmet?"
  leave H004 0.5
  + leave H005 0.5
  closeDim

story FS_balric_5a scene=balric_5a action=startbalric_5a
  emote intAndQuesMask 0.58
  emote anger 0.83
  planes
  caption

  openDim
  comeWith H026 0.5
  + say H026 left 1
    "He's through the gate, well, he's got the gate, he's sort of wearing it, and I know a drain that comes out in the next county."
  slideIn H004 -0.25 0.25 H026 0.75
  say H004 left 2
    "No drains. I have been up all night with a word, and I can nearly do it. Pl. Plea. Plinth."
  come H005 0.5
  say H005 left 3
    "You told me yesterday to stand behind you whatever happens. I have been there since. It is good to see your face again."
  say H004 left 4
    "Stay where I can see you, then. Both of you. That wasn't an order. It only came out in the same shape."
  leave H026 0.5
  + leave H004 0.5
  + leave H005 0.5
  closeDim

story FS_balric_5b scene=balric_5b action=startbalric_5b
  emote anger 0.58
  emoteAs anger2 anger 0.83
  planes
  wideCaption
  aside 1,10,11,12,13
    "Old Balric owns ninety ships."
    "He has never needed a foghorn on any of them."
    "He began with one raft and a cold."
    "He has sworn that his daughter shall never be wet, tired or hit."
    "He has just seen the eye."

  openAside
  comeWith H061 0.5
  + say H061 right 2
    "WHO DID THAT? I'LL BUY HIM AND HAVE HIM SUNK!"
  slideIn H004 -0.25 0.25 H061 0.75
  say H004 left 3
    "A girl called Bruna, Father, and I have had her to tea. You will lower your voice."
  say H061 right 4
    "YOU WILL GET ON THE BOAT!"
  say H004 left 5
    "You will go home without me!"
  say H061 right 6
    "YOU WILL NOT SAY \"YOU WILL\" TO ME! I INVENTED \"YOU WILL\"!"
  come H026 0.5
  say H026 left 7
    "Sorry, is this a bad time, only there's tuppence owing on that letter, no, I can see that it is, I'll be in the drain."
  leave H026
  come H005 0.4
  say H005 left 8
    "Uncle, she has fallen down four hundred times, and not once sent a servant to get up for her. I will not hear her shouted at!"
  + feel anger
  off anger
  say H061 right 9
    "FOUR HUNDRED? AND YOU COUNTED, INSTEAD OF CATCHING HER? I'M GOING BACK ON BOARD! WE SAIL AT NOON, WITH HER OR WITH THE COLLEGE!"
  + feel anger2
  off anger2
  leave H004 0.5
  + leave H005 0.5
  + leave H061 0.5
  closeDim

story FS_balric_5c scene=balric_5c action=startbalric_5c
  emote intAndQuesMask 0.58
  emote anger 0.83
  planes
  caption

  openDim
  tell 1
    "Five to noon. Tess walks out on the quay, looks up at the bridge of the ship, and says one word. It takes her three tries."
  voice H061_Name right 2
    "...WHAT DID YOU SAY? NOBODY HAS ASKED ME ANYTHING IN THIRTY YEARS."
  voice H061_Name right 3
    "I FELL OFF THAT RAFT FOUR HUNDRED TIMES, YOU KNOW. BEST SUMMER OF MY LIFE. OH, STAY, THEN. KEEP YOUR LEFT UP. WHERE'S MY HANDKERCHIEF?"
  rockScreen freq=20 strength=5
  + tell 4
    "Old Balric blows his nose. Two other ships answer."
  come H005 0.25
  come H004 0.5
  come H026 0.75
  say H004 left 5
    "He could have said no, and he didn't. It is far better than being obeyed. I feel quite sick. I shall save it for great occasions."
  say H005 left 6
    "You said that if this worked you would eat your hat. I shall go and have it cooked."
  leave H005
  say H026 right 7
    "And I'll take your thank-you letter out to the ship, it'll be there in two minutes, spring at the latest."
  leave H026
  say H004 left 8
    "You will both come back here and be my friends! ...Well. One can't do it twice in a day."
  tell 9
    "They come back anyway."
  leave H004 0.5
  closeDim
