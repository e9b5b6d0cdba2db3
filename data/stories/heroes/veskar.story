// Akira's first year: against his Echo, under Ferro, and as Gaspard's test pilot.
use fighter

define echoComes
  enterAs echo H001 0.5
  + updateNode echo opacity=0
  + fadeIn echo 0.3

story FS_veskar_1a scene=veskar_1a action=startveskar_1a
  emote questionMask 0.33
  emote anger 0.83
  Mask mask
  coverPlane
  plane colorBg 1000
  caption

  openBlack
  typed 1
    "Olvessa. The first night of term."
  typed 2
    "Everybody is at the welcome party."
  typed 3
    "Almost everybody."
  fadeOut bz1 1
  dimAfterBlack
  comeWith H001 0.5
  + say H001 left 4,5,6
    "One dojo, empty and dark. Good. Nobody need find out that I got into this college by a clerical error."
    "I'll just practise at night until I'm as good as whoever they meant to admit."
    "Odd. There's no mirror on that wall. So who is that, bowing back?"
  leave H001 0.5
  closeDim

story FS_veskar_1b scene=veskar_1b action=startveskar_1b
  emote twoExclamationPoint 0.33
  emote anger 0.83
  planes
  caption

  openBlack
  typed 1
    "The second night."
  typed 2
    "It has been waiting."
  fadeOut bz1 1
  dimAfterBlack
  echoComes
  + sayAs echo story_name_23 right 3
    "Back again? With that stance? I do admire it. In your place I'd have gone home."
  slideIn H001 -0.25 0.25 echo 0.75
  say H001 left 4
    "You're me! You've got my face, and you're doing something smug with it!"
  + feel twoExclamationPoint
  off twoExclamationPoint
  sayAs echo story_name_23 left 5
    "I'm the part of you that has read your marks. Call me the Echo. Hands up, now. You'll lose, but it's an evening out."
  leave echo 0.5
  + leave H001 0.5
  closeDim

story FS_veskar_1c scene=veskar_1c action=startveskar_1c
  emote twoExclamationPoint 0.33
  emote anger 0.83
  planes
  caption

  open
  echoComes
  + sayAs echo story_name_23 right 1
    "Forty to nothing. Shall we make it forty-one, or would you like to lie in that wall and reflect?"
  slideIn H001 -0.25 0.25 echo 0.75
  say H001 left 2
    "How do you always know where I'm going to hit?"
  sayAs echo story_name_23 right 3,4
    "You think \"this won't work\" first, every time. It's like being sent a postcard."
    "Somebody's coming. I'd stay and be introduced, but you're ashamed of me."
  leave echo
  + tell 5
    "The Echo goes, as doubts do, the moment there is a witness. The door slides open on the night porter and his notebook."
  say H001 left 6
    "Good evening. The hole in the shape of me? I can explain. No, on reflection, that would be worse."
  leave H001 0.5
  closeDim

story FS_veskar_2b scene=veskar_2b action=startveskar_2b
  emote twoExclamationPoint 0.33
  emote anger 0.83
  planes
  caption

  openDim
  tell 1
    "The dean has come in person. He has brought a report, a bill, and a piece of wall."
  come H040 0.5
  sayAs H040 story_name_31 right 2
    "It says here that you fought yourself for nine nights, Mr Veskar, and lost. I have seldom read of a fairer match."
  slideIn H001 -0.25 0.25 H040 0.75
  say H001 left 3
    "I'll pack, sir. I know that the letter was meant for somebody else."
  sayAs H040 story_name_31 right 4
    "There was no error. Master Ferro saw you fall off the ferry last summer and climb back on. Five times. He asked for you by description."
  tell 5
    "Akira is handed a new timetable. It has one subject, and that begins at four in the morning."
  leave H040 0.5
  + leave H001 0.5
  closeDim

story FS_veskar_3c scene=veskar_3c action=startveskar_3c
  emote twoExclamationPoint 0.58
  emote anger 0.33
  emote speechless 0.33
  Mask mask
  dimPlane
  caption

  openDim
  comeWith H044 0.5
  + say H044 right 1
    "Late. Fall over."
  slideIn H001 -0.25 0.25 H044 0.75
  say H001 left 2
    "Master, I've been falling over for six weeks. When do I learn not to?"
  say H044 right 3
    "Never. Everybody falls. You get up well. Rest is decoration."
  say H001 left 4
    "There's a voice that tells me I'm hopeless. It has my haircut. How do I beat it?"
  say H044 right 5
    "Don't. Mine is seventy. Carries my shopping."
  say H001 left 6
    "I had wondered why you always order two teas."
  leave H001 0.5
  + leave H044 0.5
  closeDim

story FS_veskar_4a scene=veskar_4a action=startveskar_4a
  emote twoExclamationPoint 0.58
  emote anger 0.33
  emote speechless 0.33
  Mask mask
  dimPlane
  coverPlane 4000
  caption 4001
  aside 1,8
    "That winter Akira stops hitting the Echo and starts asking it questions."
    "It turns out to know exactly what is wrong with his footwork. It has been dying to say."

  openAside
  comeWith H001 0.5
  + say H001 left 2
    "\"This won't work,\" because my left heel is up. So, heel down... Oh. Sorry, Master. I didn't think that would land."
  slideIn H044 1.25 0.75 H001 0.25
  say H044 right 3
    "First time in eleven years. Good. Lessons are over."
  say H001 left 4
    "Over? But I've only just got one thing right."
  say H044 right 5
    "Now go and be frightened of something real. Also, you owe for a wall. Find work."
  move H044 1.25
  + tell 6
    "Ferro walks off, very straight, until he is round the corner. There he can be heard saying \"ow\", twice, in slightly different voices."
  leave H001 0.5
  + leave H044 0.5
  closeDim

story FS_veskar_5c scene=veskar_5c action=startveskar_5c
  emote twoExclamationPoint 0.33
  emote anger 0.83
  planes
  caption
  aside 1,8,2,9
    "Spring. A card on the notice board:"
    "WANTED, person who falls well."
    "Good pay. Fresh air."
    "Lots of fresh air."

  openAside
  comeWith H056 0.5
  + say H056 right 3
    "My pilot! Step this way. I have put wings on the dojo's rowing machine, and it cannot possibly fail."
  slideIn H001 -0.25 0.25 H056 0.75
  say H001 left 4
    "That's a rowing machine tied to a firework!"
  + feel twoExclamationPoint
  off twoExclamationPoint
  say H056 right 5
    "To nine fireworks. I am not a gambler. Now, do you feel any doubt at all? The last three pilots felt none, so I learned nothing."
  say H001 left 6
    "I've brought a specialist. He says that the left wing is on backwards, and the seat belt is a sausage."
  say H056 right 7
    "So that's where my lunch went! Your friend is hired too. Does he weigh anything?"
  leave H056 0.5
  + leave H001 0.5
  close

story FS_veskar_5d scene=veskar_5d action=startveskar_5d
  emote twoExclamationPoint 0.58
  emote anger 0.83
  Mask mask
  dimPlane
  caption

  openDim
  comeWith H001 0.5
  + say H001 left 1
    "Twice round the bell tower, and in through the dojo wall. The new part. I'd just finished paying for it."
  slideIn H056 1.25 0.75 H001 0.25
  say H056 right 2
    "A triumph! Here are your wages. That ticking? Merely the tenth firework. I shall go and admire it from the street."
  leave H056
  + say H001 left 3
    "You said nine."
  tell 4
    "Akira drops it in the fire bucket, where it coughs. Then he sits down in the wreckage and moves over, to make room for nobody."
  say H001 left 5,6,7
    "Well? Go on. Say that it won't work. Second year, the exams, all of it."
    "...\"Probably not, but heel down.\" That's nearly encouragement. You're getting soft."
    "Come on, then. I'll get two teas."
  leave H001 0.5
  close
