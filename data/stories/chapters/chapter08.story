// Tess has something to say, if she can find out how.
use chapter

story ch8_1b_V1 scene=ch8_1b action=start8_1b
  bg asset/lang_scene/battles/battle_scene_square.jpg

  open
  tell 1
    "That is the fourth gang this week with brand-new boots. Tess turns one of them over, reads the sole, and goes very quiet."
  enter H001 0.25
  + enter H004 0.65 z=76
  + enter H023 0.85 -1
  say H001 left 2
    "Somebody is buying them shoes. Do you know the maker?"
  say H004 right 3
    "No. Yes. You will not ask me. Noor, we are going for a long drive, and you will not ask me either."
  say H001 left 4
    "Noor hasn't spoken since I met her, and even she looked as if she wanted to."
  leave H001
  + leave H004
  + leave H023
  close

story ch8_5a_V1 scene=ch8_5a action=start8_5a
  bg asset/lang_scene/battles/battle_scene_square.jpg
  emote anger 0.6

  open
  enter H001 -0.25
  + tell 1
    "Three days without Tess. Akira follows the boots through the market, from stall to stall."
  move H001 0.5 0.4
  voice H985_Name right 2
    "Sixty pairs, love, came in a Balric crate. They say that the daughter's in on it, only joined your lot to spy. That's them behind you, by the way."
  on anger
  + say H001 left 3
    "She threw me in a river to cheer me up. People like that don't spy. You with the boots: come here and squeak at me."
  off anger
  + leave H001
  close

story ch8_7a_V1 scene=ch8_7a action=start8_7a
  bg asset/scene/battles/battle_scene_dusk.jpg
  emote questionMask 0.85
  emote love 0.85
  emote music 0.15 -1

  open
  tell 1
    "He finds her by the river at sunset, throwing diamonds at it. None of them bounces."
  enter H001 0.25
  + enter H004 0.75 z=74
  on questionMask
  + say H004 right 2
    "You have heard about the crate. So why are you here? I haven't paid anybody since Monday."
  off questionMask
  + on music
  + say H001 left 3
    "We've been coming anyway. Bruna has saved you half a bun. Tell me when you're ready; those people in the reeds can go first."
  off music
  + on love
  + say H004 right 4
    "Half? From Bruna? For nothing? Oh, that is the most extravagant thing that I ever heard. You will hold my coat."
  off love
  + leave H001
  + leave H004
  close

story ch8_8b_V1 scene=ch8_8b action=start8_8b
  bg asset/scene/battles/battle_scene_dusk.jpg
  blackPlane
  emoteAs love1 love 0.85
  emoteAs love2 love 0.15 -1
  emoteAs love3 love 0.7
  emoteAs love4 love 0.3 -1
  emote speechless 0.4 -1
  emote music 0.4 -1
  emote habijabi 0.4 -1

  open 0
  theme
  tell 1
    "The last of the boots goes off down the river, with its owner in it. Somebody is applauding from a swan-shaped boat."
  enter H001 0.5 -1 z=76
  + enter H007 0.75 -1
  on love1
  + say H007 right 2
    "That elbow! Like a clerk shutting a drawer! Partner, you get drearier every day, and I could watch you for ever!"
  off love1
  + on speechless
  + say H001 left 3
    "Piet, we're about to have a private conversation."
  off speechless
  + on love1
  + say H007 right 4
    "And he dismisses me without a single adjective! Sublime! I go, to have it embroidered!"
  off love1
  + move H007 1.25
  + enter H004 0.25
  leave H007
  + on love2
  + say H004 left 5
    "I have eaten the half bun, and it was the best meal of my life. So I am going to be disloyal to the firm. You will lend me your ear."
  off love2
  + move H001 0.6
  + move H004 0.4
  + tell 6
    "No Balric has ever shown an outsider the order book. She has torn out the page and hidden it in her glove."
  on love3
  + on love4
  + tell 7
    "It is beautifully kept. They both take a moment to admire the ruling."
  off love3
  + off love4
  + black
  + leave H001
  + leave H004
  + tell 8
    "Sixty pairs of boots. One tin of locksmith's wax. One bell rope, extra quiet. And a reward, payable for each of three keys."
  tell 9
    "All charged to the same account: the Student Council of the Eight Colleges."
  light
  + enterAs H001b H001 0.5 -1 z=76
  on habijabi
  + tell 10
    "The council, which keeps the peace. Whose Mr Halloran has been so very sorry about Akira, in all the papers."
  off habijabi
  + on music
  + sayAs H001b H001_Name right 11
    "So they're after the keys too. Then there is something in that tower, and I'm not the worst person in this story. What a lovely evening."
  off music
  + move H001b 0.75 0.1
  + enterAs H004b H004 0.25 -1 z=76
  on love2
  + sayAs H004b H004_Name left 12
    "An enemy with a budget! At last, somebody my own size. You will tell the others that I am coming back. And that there will be buns."
  leave H001b
  + leave H004b
  close
