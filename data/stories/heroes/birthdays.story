// Birthdays. A story doesn't give the birthday gift: the collection asks the server for it afterwards.
use quiz

define host who z
  enter {who} 0.5 {z}
define askAside who library
  move {who} 0.75 0.2
  ask {library} 3
define stepBack who
  move {who} 0.5 0.2
define farewell who
  fadeOut {who} 0.1
  hide dialogue

library birthday_002_Lib_1
  option Option_birthday_002_1 "I baked you a cake"
  option Option_birthday_002_2 "A game, one on one?"
  option Option_birthday_002_3 "Make a wish"

library birthday_041_Lib_1
  option Option_birthday_041_1 "Happy birthday, Tobin!"
  option Option_birthday_041_2 "Who ordered that cake?"
  option Option_birthday_041_3 "Everybody, come in here!"

library birthday_061_Lib_1
  option Option_birthday_061_1 "Could you say it louder?"
  option Option_birthday_061_2 "How old are you, sir?"
  option Option_birthday_061_3 "Tess has made you something"

story birthday_001 scene=birthday001 action=start1
  quizOpening
  host H001 1001
  say H001 left 1
    "There's a cake in the dojo with my name on it. I assumed that it was a lost-property matter, but Yuna says that it's my birthday."
  say H001 left 2
    "Wick gave me back my own socks. Mei said \"Older. Good. Keep going. Cake.\" It's the longest speech that she has made all week."
  say H001 left 3
    "I'm not much good at keeping hold of days, manager. So here's something for you; and you keep this one for me, would you?"
  leave H001
  close 0

story birthday_002 scene=birthday002 action=start1
  quizOpening
  host H002 1002
  + say H002 left 1
    "MANAGER! Guess what day it is! I'll give you a hint: I've had three breakfasts, and they all had candles in!"
  askAside H002 birthday_002_Lib_1
  picked Option_birthday_002_1
    stepBack H002
    say H002 left 2
      "You BAKED? It's flat, it's burnt, and it's shaped like a ball if you're kind! It's the best thing that I ever saw!"
    say H002 left 3
      "We'll cut it in twelve, so the whole team gets some. And then I'll go round and ask who's not finishing theirs."
    hide dialogue
    fadeOut H002 0.1
  orPicked Option_birthday_002_2
    stepBack H002
    say H002 left 4
      "Now THAT'S a present! First to twenty, and you start on nineteen!"
    say H002 left 5
      "And when I've won, I'll lift you up so that you can dunk one. Everybody gets to dunk on my birthday!"
    hide dialogue
    fadeOut H002 0.1
  orPicked Option_birthday_002_3
    stepBack H002
    say H002 left 6
      "Already did! Same lot, same table, same time next year! Oh, you're not meant to tell. Then I wish for more gravy!"
    hide dialogue
    fadeOut H002 0.1

story birthday_041 scene=birthday041 action=start1
  quizOpening
  tell 1
    "At night the café lends the baker its oven. On the counter stands a very small cake with one candle, and nobody's name on it."
  host H041 1041
  + say H041 left 2
    "Oh! Manager. We're, um, closed. That's just a spare. It isn't for anything."
  askAside H041 birthday_041_Lib_1
  picked Option_birthday_041_1
    stepBack H041
    say H041 left 3
      "How did you... I never told anybody. I only wrote it very small, on the flour order."
    say H041 left 4
      "I do everybody's birthdays, you see. Four hundred a year. It seemed a bit forward to have one myself."
    say H041 left 5
      "Would you, um, say it once more? I had my eyes shut the first time."
    farewell H041
  orPicked Option_birthday_041_2
    stepBack H041
    say H041 left 6
      "A customer. He's shy, you wouldn't know him. He's about my height. He's, um, twenty-two today."
    say H041 left 7
      "He did say that if anybody nice came by, they could have half."
    tell 8
      "There are already two forks. There have been two forks every year, just in case."
    farewell H041
  orPicked Option_birthday_041_3
    stepBack H041
    say H041 left 9
      "Everybody? Who's every... oh. Oh, they were behind the sacks. Oh, they're going to sing."
    say H041 left 10
      "I'll just listen from inside the pantry, if that's all right. It's not that I don't like it."
    tell 11
      "At the second verse the pantry door opens an inch. At the third, a floury hand comes out and conducts."
    farewell H041

story birthday_061 scene=birthday061 action=start1
  quizOpening
  host H061 1061
  + say H061 left 1
    "MANAGER! IT IS MY BIRTHDAY! I AM KEEPING IT QUIET!"
  askAside H061 birthday_061_Lib_1
  picked Option_birthday_061_1
    stepBack H061
    say H061 left 2
      "LOUDER? AT LAST, SOMEBODY WITH AN EAR! I'LL GO UP THE HILL AND DO IT PROPERLY!"
    move H061 1.25 0.5
    enter H027 -0.25 1061
    move H027 0.6 0.5
    move H027 0.5
    say H027 left 3
      "Forty tiles have just slid off my roofs, and I came down with them. Who asked him to speak up?"
    say H027 left 4
      "His birthday? Fair enough. One a year. Give him my regards, in writing."
    farewell H027
  orPicked Option_birthday_061_2
    stepBack H061
    say H061 left 5
      "NO IDEA! I WAS BORN AT SEA, AND WE KEPT CROSSING THE DATE LINE!"
    say H061 left 6
      "THE DOCTOR SAYS THAT I HAVE THE LUNGS OF A MAN OF THIRTY! HE SAID IT FROM THE NEXT STREET!"
    farewell H061
  orPicked Option_birthday_061_3
    stepBack H061
    say H061 left 7
      "MADE? NOT BOUGHT? IS THIS A SCARF? IT HAS THREE ENDS! EXCUSE ME! THERE IS SOMETHING IN BOTH MY EYES!"
    move H061 1.25 0.5
    tell 8
      "For the first time in living memory, Old Balric is not heard for a whole hour. He wears the scarf all summer."
    hide dialogue
