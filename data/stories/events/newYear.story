// New Year's wishes, which heroes say when the player taps the lantern.
use greeting

define wish who
  greeting {who} {story}
    ...

story chunjie_H002_1 scene=chunjie action=start1
  wish H002
    "Happy New Year! May you never miss a shot or a meal! Are you going to finish that dumpling? And that one?"

story chunjie_H003_1 scene=chunjie action=start1
  wish H003
    "New year. Same friends. Good."

story chunjie_H004_1 scene=chunjie action=start1
  wish H004
    "You will have a happy New Year. That is not a wish, I have arranged it."

story chunjie_H004_2 scene=chunjie action=start1
  wish H004
    "Take this envelope. Don't thank me, don't open it here, and don't tell me that it's too much. It is."

story chunjie_H004_3 scene=chunjie action=start1
  wish H004
    "You are to stand beside me at the fireworks. That is... would you? No. You are to."

story chunjie_H006_2 scene=chunjie action=start1
  wish H006
    "YEAR ENDS, NOBODY SURPRISED. SUCCESSOR PROMISES TO DO BETTER. Happy New Year! May I quote you on that?"

story chunjie_H008_2 scene=chunjie action=start1
  wish H008
    "One: happy New Year. Two: no firecrackers in the corridors. Three: I saved you the best seat. Four: don't mention three."

story chunjie_H009_3 scene=chunjie action=start1
  wish H009
    "Happy New Year! Where does the old one go? Does somebody melt it down? Could I watch?"

story chunjie_H010_2 scene=chunjie action=start1
  wish H010
    "Happy New Year! Oh! I'm so sorry, I thought you were the piñata. You wear the colours beautifully."

story chunjie_H010_4 scene=chunjie action=start1
  wish H010
    "I dance the lion's hind legs tonight. I apologise now, from my heart, to everybody in the second row."

story chunjie_H013_3 scene=chunjie action=start1
  wish H013
    "Strictly, the year is not new, merely next. Happy Next Year. You may thank me for the precision."

story chunjie_H013_4 scene=chunjie action=start1
  wish H013
    "I solved every lantern riddle but one, and that one was wrong. I have written to the lantern."

story chunjie_H014_2 scene=chunjie action=start1
  wish H014
    "I hung the high lanterns myself, no ladder. There's a sparrow asleep in the third, so do celebrate softly."

story chunjie_H016_3 scene=chunjie action=start1
  wish H016
    "Happy New Year. That one's free. If you want it with a smile, it's two gold."

story chunjie_H017_3 scene=chunjie action=start1
  wish H017
    "A certain year, I hear, is about to be replaced. I couldn't say by what. But were I you, I'd be happy about it."

story chunjie_H018_1 scene=chunjie action=start1
  wish H018
    "Happy New Year. What? I can say nice things! Who told you I couldn't? Where does he live?"

story chunjie_H020_1 scene=chunjie action=start1
  wish H020
    "The council extends its warmest wishes, subject to approval. Might I trouble you to sign for them? Just there. And there."

story chunjie_H026_2 scene=chunjie action=start1
  wish H026
    "Happy New Year! This card is last year's, but the road was up, and then a goose, and really it's only one day out if you think about it."

story chunjie_H026_3 scene=chunjie action=start1
  wish H026
    "They say all debts must be settled by midnight, so you haven't seen me, I'm a lantern, happy New Year, look away!"

story chunjie_H028_1 scene=chunjie action=start1
  wish H028
    "Have a good year. Or else."

story chunjie_H028_2 scene=chunjie action=start1
  wish H028
    "I am not crying. It's the firecracker smoke. They were all singing together, that's all. Move along."

story chunjie_H028_4 scene=chunjie action=start1
  wish H028
    "Folded two hundred dumplings for the first-years. If they ask, I took them off somebody."

story chunjie_H028_5 scene=chunjie action=start1
  wish H028
    "My sister gave me a red envelope. There's a bill in it. She drew a little cat on the bill. Best one I ever had."

story chunjie_H034_1 scene=chunjie action=start1
  wish H034
    "Happy New Year. There. Now stop looking at me, I've done it."

story chunjie_H034_2 scene=chunjie action=start1
  wish H034
    "Who put a paper flower in my hair? WHO? ...It stays. But I want the name."

story chunjie_H034_3 scene=chunjie action=start1
  wish H034
    "My resolution is to lose my temper less. It has been a very long eleven minutes."

story chunjie_H035_1 scene=chunjie action=start1
  wish H035
    "Happy New Year! Last time I rode the dragon down the high street! Well, walked. Well, behind it. Well, I heard it go by."

story chunjie_H039_1 scene=chunjie action=start1
  wish H039
    "Another year, like a wet coat handed back at the door. May yours be lined, at least."

story chunjie_H040_1 scene=chunjie action=start1
  wish H040
    "The college has survived another year. I have looked into it, and cannot find out how. My congratulations."

story chunjie_H040_2 scene=chunjie action=start1
  wish H040
    "May the new year bring you wisdom. Failing that, may it bring you somewhere other than my office."

story chunjie_H041_1 scene=chunjie action=start1
  wish H041
    "I baked a wish into every bun. Yours says... oh, you've eaten it. It was, um, quite a nice one."

story chunjie_H044_1 scene=chunjie action=start1
  wish H044
    "New year. Bend your knees."

story chunjie_H044_3 scene=chunjie action=start1
  wish H044
    "You did well last year. I shall not be repeating that."

story chunjie_H046_1 scene=chunjie action=start1
  wish H046
    "H-happy New Year! All clear on the left! All clear on the... WHAT WAS THAT? Oh. A sparkler. Mine."

story chunjie_H047_2 scene=chunjie action=start1
  wish H047
    "Truce until the lanterns go out. Enjoy it. I've counted the candles."

story chunjie_H048_1 scene=chunjie action=start1
  wish H048
    "A year's like iron, friend: hit it while it's new! Come here, let me slap your back for luck! Up you get!"

story chunjie_H050_2 scene=chunjie action=start1
  wish H050
    "I beat last year in three hundred and sixty-five rounds. Tell the new one I'm waiting."

story chunjie_H051_2 scene=chunjie action=start1
  wish H051
    "Nobody has paid me to say this. Happy New Year."

story chunjie_H051_6 scene=chunjie action=start1
  wish H051
    "I hit a lot of people last year. I'm going round with oranges. Here's yours, in case."

story chunjie_H055_1 scene=chunjie action=start1
  wish H055
    "A real senior is wishing ME a happy New Year? No, wait, I'm meant to say it. Can we start again?"

story chunjie_H055_2 scene=chunjie action=start1
  wish H055
    "They let me hold the dragon's tail! The actual tail! I still have it! ...Should I still have it?"

story chunjie_H056_1 scene=chunjie action=start1
  wish H056
    "This rocket will write HAPPY NEW YEAR across the whole sky. The short fuse? That is for efficiency."

story chunjie_2 scene=chunjie action=start1
  greeting H001 1
    "Happy New Year. I'm told that I had a lively last one."

story chunjie_4 scene=chunjie action=start1
  greeting H001 1
    "My resolution is to remember things. I had a second one, too."

story chunjie_28 scene=chunjie action=start1
  greeting H001 1
    "Everybody wants to forget the old year tonight. It's odd to be ahead of the class."

story chunjie_30 scene=chunjie action=start1
  greeting H001 1
    "Whatever comes next, I'm glad it's with this lot. Even Wick. Don't tell Wick."
