// Fenn, as the Magister, asks up to three questions. A wrong answer ends the quiz.
use quizmaster

define dismiss
  fadeOut quizmaster_speak 0.1
  hide dialogue
define lastWord line
  fenn {line}
    ...
  dismiss

library Option_Magister_Lib1_1
  option Option_Magister_Q1A1_1 "Compliments"
  option Option_Magister_Q1A1_2 "Fragments"
  option Option_Magister_Q1A1_3 "Signatures"

library Option_Magister_Lib1_2
  option Option_Magister_Q1A2_1 "A training drink"
  option Option_Magister_Q1A2_2 "A ladder"
  option Option_Magister_Q1A2_3 "Your lecture notes"

library Option_Magister_Lib1_3
  option Option_Magister_Q1A3_1 "You are, Magister"
  option Option_Magister_Q1A3_2 "Is there another?"
  option Option_Magister_Q1A3_3 "Anybody else"

story MagisterQ_1 scene=magisterscene_1 action=start1
  quizmaster 0.8
  fenn 1
    "You stand before the Magister. Three questions, one life. Academically speaking."
  fenn 2
    "First. What must you gather until a stranger agrees to be your hero?"
  ask Option_Magister_Lib1_1 3
  picked Option_Magister_Q1A1_1
    lastWord 3
      "Compliments! I have been gathering those for years, and look how few heroes I have. Dismissed."
  orPicked Option_Magister_Q1A1_2
    fenn 4
      "Fragments, yes. A barbarous way to make friends."
    fenn 5
      "Second. Your hero wants a higher level. What do you hand him?"
    ask Option_Magister_Lib1_2 3
    picked Option_Magister_Q1A2_1
      fenn 6
        "A drink, yes. I needed nine years of study for the same effect."
      fenn 7
        "Third, and think hard. Who is the finest quizmaster in all Olvessa?"
      ask Option_Magister_Lib1_3 3
      picked Option_Magister_Q1A3_1
        concurrent
          sequence
            fenn 8
              "Too quick. An honest person would have had to overcome some envy first."
            lastWord 14
              "Nevertheless you pass. The last question doesn't count; I only like hearing it."
          sequence
            sleep 2
      orPicked Option_Magister_Q1A3_2
        concurrent
          sequence
            fenn 9
              "There was. He moved inland. I merely corrected his grammar daily until he did."
            lastWord 14
          sequence
            sleep 2
      orPicked Option_Magister_Q1A3_3
        concurrent
          sequence
            fenn 10
              "I asked you to think hard, not to think aloud."
            lastWord 14
          sequence
            sleep 2
    orPicked Option_Magister_Q1A2_2
      lastWord 11
        "A ladder. For a higher level. I am going to sit down now, and you are going to leave."
    orPicked Option_Magister_Q1A2_3
      lastWord 12
        "Flattering, and wrong. The last hero who read those dropped two levels."
  orPicked Option_Magister_Q1A1_3
    lastWord 13
      "That is how one founds a committee. Nobody has ever been rescued by a committee. Dismissed."

library Option_Magister_Lib2_1
  option Option_Magister_Q2A1_1 "Gold"
  option Option_Magister_Q2A1_2 "Attention"
  option Option_Magister_Q2A1_3 "Energy"

library Option_Magister_Lib2_2
  option Option_Magister_Q2A2_1 "His stomach"
  option Option_Magister_Q2A2_2 "His rage"
  option Option_Magister_Q2A2_3 "The moon"

library Option_Magister_Lib2_3
  option Option_Magister_Q2A3_1 "Two"
  option Option_Magister_Q2A3_2 "Six"
  option Option_Magister_Q2A3_3 "Twelve"

story MagisterQ_2 scene=magisterscene_2 action=start1
  quizmaster 0.8
  fenn 1
    "Today: the science of brawling. I have never brawled, so my view is unclouded."
  fenn 2
    "A card lies in your hand, in mid-battle. What do you pay to play it?"
  ask Option_Magister_Lib2_1 3
  picked Option_Magister_Q2A1_1
    lastWord 3
      "Gold! And do you tip the referee as well? Out."
  orPicked Option_Magister_Q2A1_2
    lastWord 4
      "One should. One never does. But no, and goodbye."
  orPicked Option_Magister_Q2A1_3
    fenn 5
      "Energy. It trickles back by itself, unlike my patience."
    fenn 6
      "Next. What must be full before a fighter unleashes his unique skill?"
    ask Option_Magister_Lib2_2 3
    picked Option_Magister_Q2A2_1
      lastWord 7
        "That is true of Bruna, and of nobody else. The examination is over."
    orPicked Option_Magister_Q2A2_2
      fenn 8
        "Rage. Mine is filling nicely, thank you."
      fenn 9
        "Last. How many substitutes, at most, may wait on your team's bench?"
      ask Option_Magister_Lib2_3 3
      picked Option_Magister_Q2A3_1
        concurrent
          sequence
            lastWord 10
              "Two. That makes three answers of three. I feel quite ill; take your pass and go."
          sequence
            sleep 2
      orPicked Option_Magister_Q2A3_2
        lastWord 11
          "Six! That is the team itself. So near the end, too. Excuse me, I must go and tell somebody."
      orPicked Option_Magister_Q2A3_3
        lastWord 12
          "Twelve, if you count the fighters who have been knocked into the hedge. We don't."
    orPicked Option_Magister_Q2A2_3
      lastWord 13
        "You are thinking of werewolves. We have eight colleges, and not one admits them."

library Option_Magister_Lib3_1
  option Option_Magister_Q3A1_1 "Prefect"
  option Option_Magister_Q3A1_2 "Dean"
  option Option_Magister_Q3A1_3 "Treasurer"

library Option_Magister_Lib3_2
  option Option_Magister_Q3A2_1 "A spy"
  option Option_Magister_Q3A2_2 "A poet"
  option Option_Magister_Q3A2_3 "A reporter"

library Option_Magister_Lib3_3
  option Option_Magister_Q3A3_1 "His brother"
  option Option_Magister_Q3A3_2 "His room-mate"
  option Option_Magister_Q3A3_3 "His lawyer"

story MagisterQ_3 scene=magisterscene_4 action=start1
  quizmaster 0.8
  fenn 1
    "A manager ought to know his own people. I have looked yours up. It took four minutes."
  fenn 2
    "Yuna numbers her points and confiscates things. What is her office?"
  ask Option_Magister_Lib3_1 3
  picked Option_Magister_Q3A1_1
    fenn 3
      "Prefect. She once gave me a written warning, and it had no mistakes. I have not forgiven her."
    fenn 4
      "And Selene, who writes down whatever one would rather not have said?"
    ask Option_Magister_Lib3_2 3
    picked Option_Magister_Q3A2_1
      lastWord 5
        "Spies are discreet. Think about that on your way out."
    orPicked Option_Magister_Q3A2_2
      lastWord 6
        "She does make things up, but it doesn't rhyme. Failed."
    orPicked Option_Magister_Q3A2_3
      fenn 7
        "A reporter. She spelled Magister with a small m. On the front page."
      fenn 8
        "Finally Wick, who never stops talking. What is he to Akira?"
      ask Option_Magister_Lib3_3 3
      picked Option_Magister_Q3A3_1
        lastWord 9
          "No family would keep both. Failed, on the last step."
      orPicked Option_Magister_Q3A3_2
        concurrent
          sequence
            fenn 10
              "His room-mate. Yes. That may explain why Akira chose to forget a whole term."
            lastWord 14
              "You pass. Do not tell Selene, or it will be in the paper with my face beside it."
          sequence
            sleep 2
      orPicked Option_Magister_Q3A3_3
        lastWord 11
          "Then Akira would be in prison by now, and so would the judge. Failed."
  orPicked Option_Magister_Q3A1_2
    lastWord 12
      "Not yet. Give her until spring. You have failed, but prophetically."
  orPicked Option_Magister_Q3A1_3
    lastWord 13
      "She would never touch money; it is so rarely in order. Failed."

library Option_Magister_Lib7_1
  option Option_Magister_Q7A1_1 "Six"
  option Option_Magister_Q7A1_2 "Twelve"
  option Option_Magister_Q7A1_3 "Thirty"

library Option_Magister_Lib7_2
  option Option_Magister_Q7A2_1 "Hero fragments"
  option Option_Magister_Q7A2_2 "Hints"
  option Option_Magister_Q7A2_3 "Their guard"

library Option_Magister_Lib7_3
  option Option_Magister_Q7A3_1 "One"
  option Option_Magister_Q7A3_2 "Five"
  option Option_Magister_Q7A3_3 "Three"

story MagisterQ_7 scene=magisterscene_7 action=start1
  quizmaster 0.8
  fenn 1
    "You have been peeking at my face for the answers. Don't deny it. I am taking precautions."
  hide dialogue
  fadeOut quizmaster_speak 0.1
  fenn 2
    "There. I am behind the notice board. Now: how much energy does an elite fight cost?"
  ask Option_Magister_Lib7_1 3
  picked Option_Magister_Q7A1_1
    lastWord 3
      "That is the ordinary sort. I am shaking my head, I assure you."
  orPicked Option_Magister_Q7A1_2
    fenn 4
      "Twelve. How did you... is my shoe showing?"
    fenn 5
      "Never mind. What do elite opponents drop that makes them worth the price?"
    ask Option_Magister_Lib7_2 3
    picked Option_Magister_Q7A2_1
      fenn 6
        "Fragments. It is the shoe, isn't it? I have taken it off."
      fenn 7
        "The last one. How many places has the front row?"
      ask Option_Magister_Lib7_3 3
      picked Option_Magister_Q7A3_1
        lastWord 8
          "One? Poor fellow. Failed. Now walk away, so that I can come out with dignity."
      orPicked Option_Magister_Q7A3_2
        lastWord 9
          "Failed! Splendid! Could you fetch the porter? I seem to be wedged."
      orPicked Option_Magister_Q7A3_3
        concurrent
          sequence
            lastWord 10
              "Three. You pass. Go away. No, wait: did you see where I threw the shoe?"
          sequence
            sleep 2
    orPicked Option_Magister_Q7A2_2
      lastWord 11
        "Only Lark drops hints, and nobody has ever picked one up. Failed."
    orPicked Option_Magister_Q7A2_3
      lastWord 12
        "Wit is not on the syllabus. Neither are you, any more."
  orPicked Option_Magister_Q7A1_3
    lastWord 13
      "No! I am dancing with joy back here, and I have just hit my knee."

library Option_Magister_Lib14_1
  option Option_Magister_Q14A1_1 "A year's free dinners"
  option Option_Magister_Q14A1_2 "A ringing in the ears"
  option Option_Magister_Q14A1_3 "A say in every feud"

library Option_Magister_Lib14_2
  option Option_Magister_Q14A2_1 "Until the year's end"
  option Option_Magister_Q14A2_2 "Three days"
  option Option_Magister_Q14A2_3 "Until lunch"

library Option_Magister_Lib14_3
  option Option_Magister_Q14A3_1 "The dean"
  option Option_Magister_Q14A3_2 "An old docker"
  option Option_Magister_Q14A3_3 "You did, Magister"

story MagisterQ_14 scene=magisterscene_14 action=start1
  quizmaster 0.8
  fenn 1
    "Town lore today. Everybody thinks he knows it, which is what makes it so rewarding."
  fenn 2
    "Whoever rings the Tide Bell at the year's end wins... what, exactly?"
  ask Option_Magister_Lib14_1 3
  picked Option_Magister_Q14A1_1
    lastWord 3
      "If that were so, Bruna would have carried off the whole tower. Failed."
  orPicked Option_Magister_Q14A1_2
    lastWord 4
      "That too. But it is not in the charter, and neither is your pass."
  orPicked Option_Magister_Q14A1_3
    fenn 5
      "He settles the colleges' feuds for a year. Correct."
    fenn 6
      "I once meant to ring it myself. There turned out to be stairs."
    fenn 7
      "Now: how long has Yuna given Akira to clear his name?"
    ask Option_Magister_Lib14_2 3
    picked Option_Magister_Q14A2_1
      fenn 8
        "Until the year's end. Generous. She gave me until Tuesday, for a library book."
      fenn 9
        "I still have it. I am waiting for the author to apologise."
      fenn 10
        "Last: who first told Akira about the tower's keys?"
      ask Option_Magister_Lib14_3 3
      picked Option_Magister_Q14A3_1
        lastWord 11
          "The dean has not told anybody anything since his appointment. Failed."
      orPicked Option_Magister_Q14A3_2
        fadeIn quizmaster_speak 0.1
        fenn 12
          "An old docker. Who has no degree. Who has, I am told, a parrot."
        fenn 13
          "I have a whole lecture on those keys! With slides! And your Akira asks a man on a bollard."
        lastWord 14
          "You pass. The lecture is on Thursdays. There is always room."
      orPicked Option_Magister_Q14A3_3
        lastWord 15
          "I would have! Had anybody asked! Failed, and thank you for reopening the wound."
    orPicked Option_Magister_Q14A2_2
      lastWord 16
        "You confuse her with a fairy tale. She is much stricter, but slower. Failed."
    orPicked Option_Magister_Q14A2_3
      lastWord 17
        "That was her first offer. You should have stayed for the rest of the conversation."

library Option_Magister_Lib16_1
  option Option_Magister_Q16A1_1 "Sweat and tears"
  option Option_Magister_Q16A1_2 "Gold and skill points"
  option Option_Magister_Q16A1_3 "Diamonds only"

library Option_Magister_Lib16_2
  option Option_Magister_Q16A2_1 "Rather easy"
  option Option_Magister_Q16A2_2 "Rather hard"
  option Option_Magister_Q16A2_3 "I have a train to catch"

library Option_Magister_Lib16_3
  option Option_Magister_Q16A3_1 "A new star"
  option Option_Magister_Q16A3_2 "A birthday"
  option Option_Magister_Q16A3_3 "A polite letter"

words MagisterQ_16_8 "Your opinion has been noted, and will change nothing. That is what surveys are for."
words MagisterQ_16_9 "Back to serious matters. What opens the slot for a hero's next skill?"
words MagisterQ_16_10 "A star. Yes. In my day a star was something that one stuck under an essay."
words MagisterQ_16_11 "I had forty-one. I have them still. They have never opened anything."
words MagisterQ_16_12 "You pass. Here, take one of mine. No, give it back, that is from my best essay."
words MagisterQ_16_13 "Age brings no skills whatever. Look at the dean. Failed."
words MagisterQ_16_14 "Failed. Now let us have a moment of silence for your marks."

// The end of the survey. Steps that stand below the use of this form follow the words about the moment of silence.
define surveyEnd
  fenn 8
  fenn 9
  ask Option_Magister_Lib16_3 3
  picked Option_Magister_Q16A3_1
    fadeIn quizmaster_speak 0.1
    fenn 10
    fenn 11
    lastWord 12
  orPicked Option_Magister_Q16A3_2
    lastWord 13
  orPicked Option_Magister_Q16A3_3
    lastWord 14
    ...

story MagisterQ_16 scene=magisterscene_16 action=start1
  quizmaster 0.8
  fenn 1
    "The college wishes me to be more approachable. Approach. Not that far."
  fenn 2
    "What does it cost to raise one of a hero's skills?"
  ask Option_Magister_Lib16_1 3
  picked Option_Magister_Q16A1_1
    lastWord 3
      "Very moving. Try paying the office with it. Failed, approachably."
  orPicked Option_Magister_Q16A1_2
    fenn 4
      "Gold and skill points. Well done. I am obliged to say that now."
    fenn 5
      "I am also obliged to ask what you think. It was not my idea."
    fenn 6
      "So: how are you finding this examination?"
    ask Option_Magister_Lib16_2 3
    picked Option_Magister_Q16A2_1
      fenn 7
        "Easy. I see. I shall just write that down, pressing rather hard."
      surveyEnd
    orPicked Option_Magister_Q16A2_2
      fenn 15
        "Hard! Do you mean it? That is the kindest thing a candidate has ever said to me."
      surveyEnd
    orPicked Option_Magister_Q16A2_3
      fenn 16
        "So had I, once. It did not wait, and now I am like this."
      surveyEnd
        sleep 2
  orPicked Option_Magister_Q16A1_3
    lastWord 17
      "Diamonds only! You have been talking to Korima. Failed; and count your fingers."
