// Korima has something to sell. The player only shows him the money; none is spent.
use quiz

define stall
  quizOpening
  enterAs korima_speak H049 0.75
  + enterAs veskar_speak H001 0.25
define korima line
  sayAs korima_speak H049_Name right {line}
define akira line
  sayAs veskar_speak H001_Name left {line}
define bothAppear
  fadeIn korima_speak 0.1
  + fadeIn veskar_speak 0.1
define bothLeave
  fadeOut korima_speak 0.1
  + fadeOut veskar_speak 0.1
  hide dialogue

// Akira leaves the stage, and Korima's question stays in the box while the player chooses an answer.
define offer line library
  fadeOut veskar_speak 0.1
  hide dialogue
  voice H049_Name right {line}
    ...
  ask {library}
define tooPoor pages
  fadeIn korima_speak 0.1
  korima {pages}
    ...
  hide dialogue

library Option_Korima_Lib_1
  option Option_Korima_1_1 "Show 10,000 gold"
  option Option_Korima_1_2 "Show 100 diamonds"
  option Option_Korima_1_3 "Show 1,000 diamonds"
  option Option_Korima_1_4 "Show him the way home"

story KoRima_Q1 scene=KRM_1 action=start1
  stall
  korima 1
    "Sir! You with the hair! Lost something? A glove, a wallet, an entire term? Korima has it in three sizes!"
  akira 2
    "You sell memories."
  korima 3
    "Lightly used! And I don't take your money, perish the thought. I only look at it. It calms me."
  akira 4
    "Manager, you hold the purse. I'd like it noted that I have a bad feeling."
  offer 5 Option_Korima_Lib_1
    "So what may I feast my eyes on today?"
  picked Option_Korima_1_1
    if isGoldEnough 10000
      bothAppear
      korima 6
        "Ahh, it clinks. For that, the economy model: a happy afternoon by the sea!"
      tell 7
        "Korima holds a shell to Akira's ear. A crab looks out of it."
      korima 8
        "That's the deluxe part. No extra charge."
      akira 9
        "I remember something now. I remember that I don't like crabs."
      bothLeave
    else
      tooPoor 10,11
        "I have seen more gold in a pigeon, friend."
        "Come back with ten thousand, and I'll have warmed the merchandise."
  orPicked Option_Korima_1_2
    if isDiamondEnough 100
      bothAppear
      korima 12
        "How they twinkle! For that, a genuine memory of coming first in a race!"
      tell 13
        "He hangs a medal round Akira's neck. It says BEST MARROW, ALLOTMENT SHOW."
      korima 14
        "You were magnificent. Forty pounds, and not a blemish."
      akira 15
        "The sad thing is that I can't rule it out."
      bothLeave
    else
      tooPoor 16,17
        "That is a button, that is a sweet, and that is a piece of a bottle."
        "A hundred diamonds, friend. Mine is a simple soul, but it can count."
  orPicked Option_Korima_1_3
    if isDiamondEnough 1000
      bothAppear
      korima 18
        "A thousand! Hold me. For that you get the truth: I know just where you were last spring."
      tell 19
        "He leans close, looks left, looks right, and unfolds a very long bill."
      korima 20
        "At my stall. Buying this same memory. On credit."
      akira 21
        "Manager, walk slowly, and don't let him see the purse again."
      bothLeave
    else
      tooPoor 22,23
        "A thousand, you said, and my poor heart had already put on its hat."
        "Never wave a number at a pedlar unless it has something inside."
  orPicked Option_Korima_1_4
    bothAppear
    korima 24
      "Second left, past the fish? Why, so it is! Free advice, and correct. You'll never last in trade."
    hide dialogue
  fadeIn curtain 0

library Option_Korima_Lib_3
  option Option_Korima_3_1 "Show 80,000 gold"
  option Option_Korima_3_2 "Show 800 diamonds"
  option Option_Korima_3_3 "Show 8,000 diamonds"
  option Option_Korima_3_4 "Ask to see his money"

story KoRima_Q3 scene=KRM_3 action=start1
  stall
  korima 1
    "My favourite customers! I have gone upmarket. Same stall, but I've put it on a step."
  akira 2
    "And I suppose that looking at our money has got dearer too."
  offer 3 Option_Korima_Lib_3
    "Luxury has its price, and I'd love to see it. Well?"
  picked Option_Korima_3_1
    if isGoldEnough 80000
      bothAppear
      akira 4
        "Eighty thousand. Be quick, it's heavy."
      tell 5
        "Korima whisks a cloth off the Invisible Shield of the Ancients. There is nothing under the cloth."
      tell 6
        "Akira raps on the nothing, to be polite. Behind his back, Korima knocks on the table."
      korima 7
        "Hear that? Solid! I'll have it delivered. You won't notice when it comes."
      bothLeave
    else
      tooPoor 8,9
        "For that heap I could show you the step, but not what's on it."
        "Eighty thousand, friend. Go and hit some people; I hear that it pays."
  orPicked Option_Korima_3_2
    if isDiamondEnough 800
      bothAppear
      akira 10
        "Eight hundred. You're breathing on them."
      tell 11
        "Out comes the Whistle of Certain Victory. Akira blows it. Nothing happens."
      tell 12
        "Then, from every street in Olvessa, comes the sound of dogs."
      korima 13
        "Nobody will dare come near you! We're closed, by the way. Run."
      bothLeave
    else
      tooPoor 14,15
        "I make that rather fewer than eight hundred, and I counted the shiny ones twice."
        "No hard feelings. Well, one. It's for sale, if you're interested."
  orPicked Option_Korima_3_3
    if isDiamondEnough 8000
      bothAppear
      akira 16
        "Eight thousand. I didn't know we had that. Why do I sleep on a mat?"
      tell 17
        "Korima looks for a long time. He takes off his cap."
      tell 18
        "Then he sinks backwards, quite slowly, into a basket of lucky socks."
      korima 19
        "Leave me here. I have seen the sea, and I have seen this. The sea was smaller."
      bothLeave
    else
      tooPoor 20,21
        "Eight thousand! I had my fainting cushion out and everything."
        "That's false advertising, that is. And I say so with a colleague's respect."
  orPicked Option_Korima_3_4
    bothAppear
    korima 22
      "Mine? Nobody has ever asked. Here he is. I call him Reginald."
    akira 23
      "One coin, with a little blanket. Manager, I think we should go."
    hide dialogue
  fadeIn curtain 0

library Option_Korima_Lib_4
  option Option_Korima_4_1 "The boots that run by themselves"
  option Option_Korima_4_2 "The tea of perfect honesty"
  option Option_Korima_4_3 "The umbrella of storms"
  option Option_Korima_4_4 "None. We like him as he is"

story KoRima_Q4 scene=KRM_4 action=start1
  stall
  korima 1
    "Today, no money at all! Today I need a volunteer. Congratulations."
  akira 2
    "I haven't said anything."
  korima 3
    "And so modestly! Three new wonders, fresh from Gaspard's workshop, found just outside it."
  korima 4
    "Some way outside it. In a tree, in fact."
  akira 5
    "I heard the bang from the library."
  bothLeave
  ask Option_Korima_Lib_4 content=6 modelId=Model_H049 name=H049_Name
    "Which wonder shall our brave friend try?"
  picked Option_Korima_4_1
    bothAppear
    korima 7
      "A connoisseur! Left foot, right foot, never mind the ticking."
    korima 8
      "They start at the word 'go', so whatever you do, don't say it."
    akira 9
      "You just said it."
    tell 10
      "The boots leave for the harbour at great speed. Akira, who hadn't laced them, stays."
    korima 11
      "My stock! That was my whole spring collection!"
    korima 12
      "Stop, boots! Heel!"
    + sequence
      sleep 2
      bothLeave
  orPicked Option_Korima_4_2
    bothAppear
    korima 13
      "One sip, and you can't tell a lie for an hour. Perfectly safe! Look, I'll go first."
    korima 14
      "Mm. It's pond water, and I've never had a licence."
    akira 15
      "Go on. This is the best thing you've ever sold."
    tell 16
      "Korima claps both hands over his mouth. It goes on talking behind them."
    korima 17
      "The lucky socks are just socks! I took them off a washing line!"
    korima 18
      "Yours! Goodbye!"
    + sequence
      sleep 2
      bothLeave
  orPicked Option_Korima_4_3
    bothAppear
    korima 19
      "Opens at a touch, and brings its own weather. Why wait for rain like a peasant?"
    korima 20
      "Allow me to demonstrate. One simply presses here."
    akira 21
      "There's a small cloud in it. It looks angry."
    tell 22
      "A private gale arrives. Korima's feet part company with the step."
    korima 23
      "A feature! It's also transport! Tell your friends!"
    korima 24
      "Mind the staaaall!"
    + sequence
      sleep 2
      bothLeave
  orPicked Option_Korima_4_4
    bothAppear
    korima 25
      "As he is? With no attachments at all? Well, there's no accounting for taste."
    hide dialogue
