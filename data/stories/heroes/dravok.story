// The most feared man on the docks tries to buy his sister a birthday present.
use fighter

define quietBubbles
  emote questionMask 0.33
  emote anger 0.83
define cafeBubbles
  emote speechless 0.83
  emote questionMask 0.33
  emote intAndQuesMask 0.33

story FS_dravok_2d scene=dravok_2d action=startdravok_2d
  quietBubbles
  planes
  wideCaption
  aside 1
    "In six days Zora has her birthday. Her brother has never yet managed to get into a shop."

  openAside 1
  tell 2
    "Dravok walks down the market street. Ahead of him the shutters close one after another, like applause."
  come H028 0.5
  say H028 left 3
    "Come out. I only want a ribbon. I said COME OUT, I've got MONEY."
  comeBeside H001 0.75 H028 0.25 1002
  say H001 right 4
    "It may be the way you say it. The florist has just climbed into his own bucket. Try that boy, he's too small to run."
  replace H001 H025 0.75
  say H025 right 5
    "Too small to run!"
  say H028 left 6
    "You. Boy. You've got a sister. What do they like? Tell me, or I'll be very sad."
  say H025 right 7
    "Very sad! Very sad! PIA!"
  leave H028 0.5
  + leave H025 0.5
  closeDim 1.1

story FS_dravok_2e scene=dravok_2e action=startdravok_2e
  quietBubbles
  planes
  wideCaption

  open 1
  tell 1
    "Behind the gasworks, an hour later. A note has been delivered to Akira, on a brick."
  come H001 -0.25 1002
  move H001 0.6
  move H001 0.5
  say H001 right 2
    "\"Come alone. Tell nobody. Bring a nice bag.\" I've had threats before, but never that last part."
  comeBeside H028 0.25 H001 0.75
  say H028 left 3
    "Veskar."
  hop H001 0.75
  say H001 right 4
    "How does somebody your size stand behind a drainpipe?"
  say H028 left 5
    "You've got a face that shopkeepers don't mind. I need it. For a present."
  tell 6
    "He holds out a sock full of coins. It has been saved up for so long that some of the kings are dead."
  say H028 left 7
    "She does our books. Mends my coat. Never buys herself a thing. It's got to be perfect, or I'll fold you."
  say H001 right 8
    "No pressure, then. What sort of thing does she like?"
  say H028 left 9
    "Receipts. Friday, Veskar. And if anybody asks, I was menacing you."
  move H028 -0.25
  leave H028 0.5
  + leave H001 0.5
  closeDim 1.1

story FS_dravok_3e scene=dravok_3e action=startdravok_3e
  emote questionMask 0.33
  emote anger 0.33
  planes
  wideCaption
  picture BOOM_4 asset/story/BOOM_4.png 3005 name=BOOM_4 scale=3
  picture BOOM_2 asset/story/BOOM_2.png 3006 name=BOOM_2 scale=3
  picture BOOM_1 asset/story/BOOM_1.png 3007 name=BOOM_1 scale=3
  picture BOOM_5 asset/story/BOOM_5.png 3001 name=BOOM_5 scale=3

  open 1
  enter H056 0.5 z=
  + say H056 left 1
    "A m-musical cash box, as ordered! It c-counts your coins and p-plays a waltz! The shaking is the w-waltz!"
  + rock H056 freq=3 strength=9
  tell 2
    "Gaspard drops in one coin. The box plays three notes, very sweetly, and takes a deep breath."
  fadeIn BOOM_4 0
  sleep 0.1
  fadeIn BOOM_2 0
  sleep 0.1
  fadeIn BOOM_1 0
  sleep 0.1
  flashScreen mask
    flash #FFFFFF alpha=1 fadein=0 duration=1 fadeout=1
  + moveBy H056 0 deltaPosition=5000,0
  fadeOut BOOM_4 0.5
  fadeOut BOOM_2 0.5
  fadeOut BOOM_1 0.5
  fadeIn BOOM_5 0.5
  fadeOut BOOM_5 0.5
  sleep 1
  tell 3
    "From far out over the harbour comes a small splash, and then a voice, calling that it has thought of an improvement."
  come H001 0.5 1003
  say H001 right 4
    "Well. It did count the coin."
  comeBeside H028 0.25 H001 0.75 1002
  say H028 left 5
    "That was half the sock."
  say H001 right 6
    "We could give her the crater. It's quite a neat one."
  hop H028 0.25
  say H028 left 7
    "I AM NOT GIVING MY SISTER A HOLE!"
  + feel anger
  off anger
  say H028 left 8
    "...They were a nice three notes, though. She'd have liked those."
  tell 9
    "He finds the little handle in the rubble, wipes it on his beard, and puts it in his pocket."
  leave H028 0.5
  + leave H001 0.5
  closeDim 1.1

story FS_dravok_4a scene=dravok_4a action=startdravok_4a
  quietBubbles
  planes
  wideCaption

  open 1
  tell 1
    "Wednesday night. Dravok sits on a bollard with half a sock and a list of ideas."
  tell 2
    "The list says \"Hat?\". It has been crossed out, written again, and crossed out harder."
  come H028 0.5
  say H028 left 3
    "I've faced nine men with boathooks. How hard can a hat be? At least she suspects nothing."
  leave H028 0.5
  phoneRings H029 H029_Name
  call H029
    from H029 4
      "Brother dear, your sock isn't under the floorboard."
    message Right Model_H028 story_name_34 5
      "what sock. i have no feet. i mean no sock"
    from H029 6
      "I only ask because I dust it on Wednesdays."
    from H029 7
      "Also a man in the harbour has sent us a bill for one eyebrow."
    from H029 8
      "Shall we go through your spending tomorrow? Just us. I'll bring the long ruler."
  hide phoneDialogue
  fadeIn H028 0.3
  + say H028 left 9
    "I wonder if those men with the boathooks are doing anything tomorrow."
  leave H028 0.5
  closeDim 1.1

story FS_dravok_4c scene=dravok_4c action=startdravok_4c
  emote speechless 0.33
  emote anger 0.33
  planes
  wideCaption

  open 1
  comeWith H029 0.5 1003
  + say H029 right 1
    "Sit down, dear. Have a biscuit. Now, where are four hundred and twelve gold?"
  comeBeside H028 0.25 H029 0.75 1002
  say H028 left 2
    "Spent it. On crime."
  replace H029 H030 0.75
  say H030 right 3
    "Gate report! One Dravok, yesterday, forty minutes outside the hat shop, breathing on the glass. I thought somebody should know."
  say H028 left 4
    "I was planning to rob it."
  + feel speechless
  off speechless
  leave H030
  fadeIn H029 0.3
  say H029 right 5
    "A hat shop. Oh, Dravok. If there's somebody you want to look nice for, you only had to say."
  say H028 left 6
    "It's not for... Yes. That's it. I want to look nice."
  say H028 left 7
    "In a bonnet."
  + feel speechless
  off speechless
  say H029 right 8
    "Then you shall have one, and I'll pay for it out of my birthday money. I wasn't expecting anything this year anyway."
  leave H029 0.5
  + leave H028 0.5
  closeDim 1.1

story FS_dravok_4e scene=dravok_4e action=startdravok_4e
  cafeBubbles
  planes 2000
  wideCaption
  aside 1
    "The last evening. Only one door in Olvessa stays open when Dravok comes, and it charges."

  openAside 1
  comeWith H016 0.5 1003
  + say H016 right 2
    "We're closing. Advice is five gold, sympathy is eight. Whoever that is, he's in my light."
  tell 3
    "It is a very large man in a very small bonnet."
  comeBeside H028 0.25 H016 0.75 3002
  say H028 left 4
    "What do you give somebody who knows the price of everything?"
  + feel questionMask
  off questionMask
  say H028 left 5
    "Don't look at the bonnet. It was a gift. I have to wear it."
  say H016 right 6
    "For once in my life I'd have paid to be here. Is the one under the table with you?"
  + feel speechless
  off speechless
  tell 7
    "Akira crawls out, with a notebook and eleven catalogues."
  unseen H001 1.2 1003
  fadeIn H001 0.3
  + move H001 0.75
  + leave H016
  say H001 right 8
    "We've ruled out hats, music, livestock and anything with a price on it. That leaves weather."
  say H028 left 9
    "Go and rule out weather."
  leave H001
  fadeIn H016 0.3
  say H016 right 10
    "See the claw machine? There's a plush seal in it. Cross-eyed. Been there for six years."
  say H016 right 11
    "Every Friday your sister comes in, puts in exactly one coin, misses, and says \"quite right\". She calls it Gerald."
  + feel intAndQuesMask
  off intAndQuesMask
  say H016 right 12
    "She could buy it ten times over. But that would be wasting money on herself, and she's saving for your next coat."
  say H016 right 13
    "Don't drip on the counter. That's five gold, and I'll leave the lights on."
  leave H016 0.5
  + leave H028 0.5
  closeDim 1.1

story FS_dravok_5a scene=dravok_5a action=startdravok_5a
  cafeBubbles
  planes 2000
  wideCaption
  aside 1
    "Friday, ten to six in the morning. The sock is empty but for one coin."

  openAside 1
  comeWith H016 0.5 1003
  + say H016 right 2
    "Three hundred and six tries. You could have lifted the lid off with one finger, and I'd have looked away for ten gold."
  say H016 right 3
    "Left a bit. Left. Now. ...Well, I'll be. Mind his flipper."
  comeBeside H028 0.25 H016 0.75 3002
  say H028 left 4
    "Had to be won fair. She'd ask for the receipt. Hello, Gerald. You're coming home, or else."
  say H028 left 5
    "I've tied the little handle round his neck. For a bow. Is it... No. Don't tell me. She's up at six."
  move H028 -0.25
  tell 6
    "He runs. Some minutes later, from the direction of the docks, comes a shriek of joy that sets off the gulls."
  come H001 0.25 1003
  say H001 left 7
    "I woke up for the end. That was kind of you, Nadia. And three hundred coins can't have hurt."
  say H016 right 8
    "I only rent out the floor. The machine belongs to Zora. She'll have it all back in his sock by Wednesday."
  leave H016 0.5
  + leave H001 0.5
  closeDim 1.1
