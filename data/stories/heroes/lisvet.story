// One parcel, delivered wrongly eight times.
use fighter

define place name
  bg asset/scene/battles/battle_scene_{name}.jpg
define first who
  open
  enter {who} 0.5 z=
  + updateNode {who} opacity=0
  + fadeIn {who} 0.3
define third who x
  enter {who} {x} z=
  updateNode {who} opacity=0
  fadeIn {who} 0.3
define second who from x other otherX
  third {who} {from}
  move {other} {otherX}
  move {who} {x}
define akiraJoins
  second H001 -0.25 0.25 H026 0.75
define joinsAkira who
  second {who} 1.25 0.75 H001 0.25

story Lisvet_3 scene=Lisvet3 action=startLisvet3
  place feixu
  emote intAndQuesMask 0.33
  emote speechless 0.33

  first H026
  + say H026 right 1
    "Parcel! Parcel for you, sign here, sorry it's late, it isn't my fault, I'll think why in a minute."
  akiraJoins
  say H001 left 2
    "For me? I'm in a ruined foundry. I only came in out of the rain."
  say H026 right 3
    "And I found you anyway, that's service, sign, sign, lovely, thank you."
  say H001 left 4
    "This label has been in a puddle. All that's left is an \"L\", and a smear."
  say H026 right 5,6
    "Yes, and you've got an L in you, haven't you? Somewhere?"
    "Akira Veskar. Akila. Veskal. It's a matter of accent."
  feelOnce speechless
  say H001 left 7
    "It isn't mine. You'd better have it back."
  say H026 right 8
    "Can't, you've signed, and if it goes back to the depot they take it out of my wages, and my wages are already minus."
  say H001 left 9
    "How can wages be minus?"
  say H026 right 10
    "It's a long story, with a canal in it. But whoever signs is responsible until it's delivered, it's in the small print, under your thumb."
  tell 11
    "Akira moves his thumb. The parcel, which is about the size of a loaf, rustles."
  say H026 right 12
    "So we're colleagues! It'll take ten minutes. How many people can there be with an L?"
  say H001 left 13
    "In a town of forty thousand?"
  + feelOnce intAndQuesMask
  say H026 right 14,15
    "That's the spirit, you take the parcel, I'll take the lead."
    "And could you lend me the tram fare? Colleagues do that."
  leave H026 0.5
  + leave H001 0.5
  close

story Lisvet_4 scene=Lisvet4 action=startLisvet4
  place luorigongchang
  emote speechless 0.33

  first H026
  + say H026 right 1
    "Delivered! Told you! Lucan, works office, begins with an L, he took it without a word!"
  akiraJoins
  say H001 left 2
    "Lucan works at the council. I asked. The works office has been shut for years."
  say H026 right 3
    "Well, somebody took it, I put it through the little flap in the door and felt it pulled out of my hands."
  say H001 left 4
    "The little flap. At the bottom of the door."
  say H026 right 5
    "He had a very firm grip and a wet sort of signature, and I did think that he was panting a lot for a clerk."
  feelOnce speechless
  say H001 left 6
    "There it goes now. Across the yard. He's going to bury it."
  say H026 right 7
    "In my defence, he's called Lucky, it's on his bowl."
  say H001 left 8
    "I'll hold him off with my sandwich. You dig."
  say H026 right 9,10
    "Got it! Only a bit chewed, and look, he's licked the label clean, there's an S!"
    "That's your sandwich gone, though. I'd owe you one, but there's a waiting list."
  leave H026 0.5
  + leave H001 0.5
  close

story Lisvet_5 scene=Lisvet5 action=startLisvet5
  place hefeng
  emote intAndQuesMask 0.33

  first H026
  + say H026 right 1
    "An L and an S, so it's obviously \"Lessons\", so it's the dojo, so I've left it on the shelf there and we can go."
  akiraJoins
  say H001 left 2
    "Which shelf?"
  say H026 right 3
    "The nice one, with the candle and the picture of the cross old man."
  tell 4
    "Thirty students are kneeling before the founder's shrine. On it, in a ray of sunlight, lies the parcel."
  say H001 left 5
    "They think it's from him. He has been dead for two hundred years."
  say H026 right 6
    "Then it's only a bit later than my usual."
  say H001 left 7
    "Rufus is telling them that it holds the lost Ninth Technique. He's crying. We can't just take it."
  say H026 right 8
    "Leave it to me, I've got out of four flats by the window, I'm very light on my feet."
  tell 9
    "She creeps along a rafter, hooks the string with one toe, swings twice round the beam and lands behind the drum without a sound."
  say H001 left 10
    "Where on earth did you learn that?"
  + feelOnce intAndQuesMask
  say H026 right 11
    "Rent day. Why is everybody looking at me?"
  say H001 left 12
    "The parcel vanished and a figure flew. I think you're the Ninth Technique."
  say H026 right 13,14
    "Oh no. Do they want lessons? Would they pay? No. No, I've got a delivery."
    "I've never not finished one, you know. I've been late, lost and arrested, but they all get there."
  say H001 left 15
    "That's almost impressive. Bow, and walk backwards."
  say H026 right 16
    "Bless you all, keep your elbows in, does anybody have change for the tram?"
  leave H026 0.5
  + leave H001 0.5
  close

story Lisvet_7 scene=Lisvet7 action=startLisvet7
  place Slums
  emote speechless 0.33
  emote habijabi 0.83

  first H026
  + say H026 right 1
    "Now don't be cross, but I've delivered it again, and this time I got a receipt."
  akiraJoins
  say H001 left 2
    "This is a pawn ticket."
  say H026 right 3
    "\"Loans and Securities\", L and S, it was over the door in gold, what would you have thought?"
  say H001 left 4
    "I'd have thought, that's a pawnshop."
  say H026 right 5
    "Well, I put it on the counter and the man gave me twelve gold, and I thought, what a generous tip."
  say H001 left 6
    "Then give him the twelve gold back."
  say H026 right 7,8
    "I would, but on the way out I met the baker, and I owed him five."
    "And he was talking to the cobbler, and the cobbler was holding my landlady's wool."
  say H001 left 9
    "How much is left?"
  say H026 right 10
    "Minus three. I don't know how it happens, I only ever stand still for a second."
  + feel habijabi
  off habijabi
  say H001 left 11
    "Lisvet, why do you owe everybody? You work all day, and I've never seen you buy a thing."
  say H026 right 12
    "It's the lateness fines, mostly. I get lost. I wasn't born here, and the streets keep not being where I left them."
  say H001 left 13
    "You're a courier, and you don't know the town?"
  say H026 right 14
    "I know all of it, just not in order. I did send off for something to help, ages ago, but it never came. The post here is shocking."
  say H001 left 15
    "Wait here. I'll get the parcel."
  say H026 right 16
    "You did it! You're a saint! Aren't you cold, though? Didn't you have shoes?"
  say H001 left 17
    "He gave me twelve for them. He said that he'd never seen soles so little used by somebody who falls so much."
  + feel speechless
  off speechless
  leave H026 0.5
  + leave H001 0.5
  close

story Lisvet_12 scene=Lisvet12 action=startLisvet12
  place luorigongchang
  emote anger 0.83

  first H001
  + say H001 left 1
    "Nadia, I'm told that a parcel was thrown through your storeroom window this morning."
  joinsAkira H016
  say H016 right 2
    "It was. With a cry of \"Lounge and Snacks, near enough\"."
  say H001 left 3
    "It's a mistake. I've come to take it off your hands."
  say H016 right 4
    "Storage, four gold. Window, twenty."
  say H001 left 5
    "The window was open."
  say H016 right 6
    "Wear and tear on the opening."
  say H001 left 7
    "I have no money. I have no shoes. I could wash up."
  say H016 right 8
    "You washed up in March. I'm still finding handles."
  say H001 left 9
    "Then suppose that I don't pay, and Lisvet comes round to explain why not. In full. From the beginning."
  say H016 right 10
    "You wouldn't."
  tell 11
    "In the distance a voice can be heard, coming nearer, and not stopping for breath."
  say H016 right 12
    "That's extortion, and I'm annoyed that I didn't think of it. Wait there. I've been using it to prop up the pinball machine."
  + feel anger
  off anger
  move H016 1.25
  tell 13
    "There is a scrape, a long slow crash, and a bell. A free game is awarded."
  say H001 left 14
    "I expect that will be on the bill."
  leave H001 0.5
  close

story Lisvet_13 scene=Lisvet13 action=startLisvet13
  place luorigongchang

  first H001
  + say H001 left 1
    "You sent for me. If it's about the pinball machine, I've started a jar."
  joinsAkira H016
  say H016 right 2
    "It's about this. It came back. Down the chimney."
  say H001 left 3
    "But I handed it to her myself, an hour ago. She set off in the opposite direction."
  say H016 right 4
    "She's been past four times. I've started selling seats."
  tell 5
    "The parcel is now chewed, scorched, and smells of incense. It has more stamps on it than some ships."
  say H001 left 6
    "You could have kept it, and charged us again. Why call me?"
  say H016 right 7,8
    "When I had flu, that girl brought my medicine. Nine days late, through a hailstorm. I'd got better. She cried."
    "It's the only thing that anybody ever brought me without being billed. No charge. Don't spread it about."
  say H001 left 9
    "Your secret is safe. Nobody would believe it. Excuse me, that's my pocket."
  leave H001
  + leave H016
  phoneRings H026 story_name_10
  call H026
    from H026 10
      "delivered!! big house, lovely chimney, didnt even have to knock. where am i"
    message Right Model_H001 story_name_2 11
      "Look down. We are waving."
  hide phoneDialogue
  fadeIn H001 0.3
  + fadeIn H016 0.3
  + say H016 right 12
    "She's on my roof, isn't she."
  say H001 left 13
    "How much for the ladder?"
  leave H001 0.5
  + leave H016 0.5
  close

story Lisvet_16 scene=Lisvet16 action=startLisvet16
  place feixu
  emote intAndQuesMask 0.33

  first H001
  + say H001 left 1
    "This is the foundry. This is where we started. Lisvet, you've just handed it to me again."
  joinsAkira H026
  say H026 right 2
    "Have I? I thought you looked familiar. That's seven, then."
  say H001 left 3
    "You aren't making an excuse."
  say H026 right 4
    "I've run out. It's never happened before. I looked for one, and there was just a sort of hum."
  say H001 left 5
    "We could take it back to the depot. I'll say that it was my fault."
  say H026 right 6
    "Somebody's waiting for it, though. Somebody looks out of the window every day and thinks, the post here is shocking."
  say H001 left 7
    "Then we'll try once more. An L, an S, and that could be a T. Or a tooth mark."
  third H004 0.5
  say H004 left 8
    "You will get off my foundry. I bought it this morning, by accident. Is that a parcel? You will give it to me."
  updateNode H004 zorder=1
  + updateNode H001 zorder=2
  say H001 left 9
    "Tess Balric. My own patron. There's an L. There's a T. There are two S's. Can it be this easy?"
  + feel intAndQuesMask
  off intAndQuesMask
  say H026 right 10
    "Are you expecting something, miss? Small, rustles, tastes of dog?"
  say H004 left 11
    "I am always expecting something. Things arrive for me all day long. I assume that they are all mine, and nobody has ever complained."
  say H026 right 12
    "That's the best proof of identity that I've had all year! Sign! Oh, what a beautiful signature, it goes right off the page!"
  updateNode H001 zorder=1
  + updateNode H004 zorder=2
  say H004 left 13
    "You will take this for your trouble. It is the smallest that I have. You will stop hugging my arm."
  say H026 right 14,15
    "A hundred! That's the baker, the cobbler and your shoes, Akira!"
    "I'm going to go and pay people! They'll be so frightened! Which way is town?"
  say H001 left 16
    "Left. ...That's right. That's the river. Well, she'll come out somewhere."
  leave H001 0.5
  + leave H026 0.5
  + leave H004 0.5
  close

story Lisvet_17 scene=Lisvet17 action=startLisvet17
  bg asset/lang_scene/battles/battle_scene_Esaka.jpg
  emote love 0.83
  emote habijabi 0.83

  first H001
  + say H001 left 1
    "Tess, I have to know. I gave three weeks and a sandwich to that parcel. What's in it?"
  joinsAkira H004
  say H004 right 2
    "I haven't opened it. I have people for that, but they refused to touch it. You will lend me your keys."
  say H001 left 3
    "Careful with the string. I think it's holy."
  tell 4
    "Under the wrapping lies a fat little book, with a ribbon and a waterproof cover."
  say H004 right 5
    "\"Olvessa, Street by Street, for the Hopelessly Lost.\" It has tiny arrows! It folds out! Oh, it's the dearest thing that I ever owned!"
  + feel love
  off love
  say H001 left 6
    "There's a slip inside. \"With our apologies for the delay, to our valued customer...\""
  tell 7
    "He reads the name twice. It has an L, an S and a T in it. It has had them all along."
  say H001 left 8
    "Lisvet. She sent off for something to help her find her way, and they gave it to the nearest courier."
  say H004 right 9
    "Then she has been carrying her own parcel round the town for a month, and couldn't deliver it for want of what was in it."
  say H001 left 10
    "She has never failed to finish a delivery. If we simply hand it over, this will be the first."
  tell 11
    "Tess looks at the tiny arrows for a long moment. Then she wraps the book up again, and prints the name in letters an inch high."
  say H004 right 12
    "There. You will post it, and she will deliver it herself. I did so want to fold it out once more. Being good is perfectly beastly."
  + feel habijabi
  off habijabi
  say H001 left 13
    "She lives over the post office. With luck, she'll have it by spring."
  leave H001 0.5
  + leave H004 0.5
  close
