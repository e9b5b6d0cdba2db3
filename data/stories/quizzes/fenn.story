// Fenn asks one question.
use quizmaster

define verdict line
  fenn {line}
  hide dialogue
  fadeOut quizmaster_speak 0.1
define slowVerdict line
  fadeIn quizmaster_speak 0.1
  verdict {line}

words fennQ_start1 "Stop. You have wandered into an examination, and the examination has noticed."
words fennQ_start2 "Ah, the manager. Pens down! You have no pen? Then you are already behind."
words fennQ_start3 "I have lost twice today, both times unfairly. You look like the cure."
words fennQ_true1 "Correct. So somebody has been reading my notes. I shall find out who."
words fennQ_true2 "That is... right. Technically. I reserve the right to be annoyed about it."
words fennQ_true3 "Right. Hm. That question is hereby withdrawn, and has never been asked."
words fennQ_false1 "Wrong! Oh, how lovely. Say it once more, I want to remember the moment."
words fennQ_false2 "A bold answer, confidently given, and false from one end to the other."
words fennQ_false3 "No. I shall enter that in the book. The other book. The one I read to cheer myself up."

library Option_fenn_Lib_1
  option Option_fenn_Q1A1_1 "Three"
  option Option_fenn_Q1A1_2 "Five"
  option Option_fenn_Q1A1_3 "Eight"
  option Option_fenn_Q1A1_4 "Twelve"

story fennQ_1 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start1
  fenn 1
    "Local geography. How many fighting colleges are crammed into our one small harbour town?"
  ask Option_fenn_Lib_1 4
  picked Option_fenn_Q1A1_1
    verdict fennQ_false1
  orPicked Option_fenn_Q1A1_2
    verdict fennQ_false2
  orPicked Option_fenn_Q1A1_3
    verdict fennQ_true2
  orPicked Option_fenn_Q1A1_4
    verdict fennQ_false3

library Option_fenn_Lib_2
  option Option_fenn_Q2A1_1 "At midnight"
  option Option_fenn_Q2A1_2 "At five in the morning"
  option Option_fenn_Q2A1_3 "At noon"
  option Option_fenn_Q2A1_4 "When the Magister wakes"

story fennQ_2 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start2
  fenn 1
    "A matter of discipline. At what hour does a new day bring new daily tasks?"
  ask Option_fenn_Lib_2 4
  picked Option_fenn_Q2A1_1
    verdict fennQ_false1
  orPicked Option_fenn_Q2A1_2
    verdict fennQ_true1
  orPicked Option_fenn_Q2A1_3
    verdict fennQ_false1
  orPicked Option_fenn_Q2A1_4
    verdict fennQ_false2

library Option_fenn_Lib_4
  option Option_fenn_Q4A1_1 "The clapper"
  option Option_fenn_Q4A1_2 "The rope"
  option Option_fenn_Q4A1_3 "The stairs"
  option Option_fenn_Q4A1_4 "The tide"

story fennQ_4 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start2
  fenn 1
    "Current affairs. The Tide Bell has fallen dumb. Which part of it has gone missing?"
  ask Option_fenn_Lib_4 4
  picked Option_fenn_Q4A1_1
    verdict fennQ_true2
  orPicked Option_fenn_Q4A1_2
    verdict fennQ_false1
  orPicked Option_fenn_Q4A1_3
    verdict fennQ_false2
  orPicked Option_fenn_Q4A1_4
    verdict fennQ_false3

library Option_fenn_Lib_5
  option Option_fenn_Q5A1_1 "One"
  option Option_fenn_Q5A1_2 "Four"
  option Option_fenn_Q5A1_3 "Twenty"
  option Option_fenn_Q5A1_4 "Six"

story fennQ_5 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start1
  fenn 1
    "Applied arithmetic. How much energy does one win on the main road cost you?"
  ask Option_fenn_Lib_5 4
  picked Option_fenn_Q5A1_1
    slowVerdict fennQ_false1
  orPicked Option_fenn_Q5A1_2
    slowVerdict fennQ_false2
  orPicked Option_fenn_Q5A1_3
    slowVerdict fennQ_false3
  orPicked Option_fenn_Q5A1_4
    slowVerdict fennQ_true2

library Option_fenn_Lib_9
  option Option_fenn_Q9A1_1 "A broom"
  option Option_fenn_Q9A1_2 "One star"
  option Option_fenn_Q9A1_3 "Three stars"
  option Option_fenn_Q9A1_4 "Remorse"

story fennQ_9 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start2
  fenn 1
    "On the theory of laziness. What must a point show before you may sweep it?"
  ask Option_fenn_Lib_9 4
  picked Option_fenn_Q9A1_1
    verdict fennQ_false1
  orPicked Option_fenn_Q9A1_2
    verdict fennQ_false2
  orPicked Option_fenn_Q9A1_3
    verdict fennQ_true2
  orPicked Option_fenn_Q9A1_4
    verdict fennQ_false3

library Option_fenn_Lib_10
  option Option_fenn_Q10A1_1 "One"
  option Option_fenn_Q10A1_2 "Three"
  option Option_fenn_Q10A1_3 "Eight"
  option Option_fenn_Q10A1_4 "None, there is a window"

story fennQ_10 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start1
  fenn 1
    "Architecture. The bell's tower is locked, thoroughly. How many keys does it take?"
  ask Option_fenn_Lib_10 4
  picked Option_fenn_Q10A1_1
    verdict fennQ_false1
  orPicked Option_fenn_Q10A1_2
    verdict fennQ_true1
  orPicked Option_fenn_Q10A1_3
    verdict fennQ_false2
  orPicked Option_fenn_Q10A1_4
    verdict fennQ_false3

library Option_fenn_Lib_12
  option Option_fenn_Q12A1_1 "Two"
  option Option_fenn_Q12A1_2 "Ten"
  option Option_fenn_Q12A1_3 "Five"

story fennQ_12 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start2
  fenn 1
    "Linguistics. Your Mei has sworn silence, with one loophole. How many words at a time?"
  ask Option_fenn_Lib_12 3
  picked Option_fenn_Q12A1_1
    verdict fennQ_false2
  orPicked Option_fenn_Q12A1_2
    verdict fennQ_false3
  orPicked Option_fenn_Q12A1_3
    verdict fennQ_true1

library Option_fenn_Lib_13
  option Option_fenn_Q13A1_1 "Three times"
  option Option_fenn_Q13A1_2 "Once"
  option Option_fenn_Q13A1_3 "Ten times"
  option Option_fenn_Q13A1_4 "Until it cries"

story fennQ_13 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start3
  fenn 1
    "Regulations. How often in one day may you beat the same elite point, extra tries aside?"
  ask Option_fenn_Lib_13 4
  picked Option_fenn_Q13A1_1
    verdict fennQ_true3
  orPicked Option_fenn_Q13A1_2
    verdict fennQ_false1
  orPicked Option_fenn_Q13A1_3
    verdict fennQ_false2
  orPicked Option_fenn_Q13A1_4
    verdict fennQ_false3

library Option_fenn_Lib_14
  option Option_fenn_Q14A1_1 "Lark"
  option Option_fenn_Q14A1_2 "The goldfish"
  option Option_fenn_Q14A1_3 "Bruna, with her mouth full"
  option Option_fenn_Q14A1_4 "Wick"

story fennQ_14 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start3
  fenn 1
    "Recent history, which Akira may not help you with. Who told the council where the keys were?"
  ask Option_fenn_Lib_14 4
  picked Option_fenn_Q14A1_1
    verdict fennQ_false1
  orPicked Option_fenn_Q14A1_2
    verdict fennQ_false2
  orPicked Option_fenn_Q14A1_3
    verdict fennQ_false3
  orPicked Option_fenn_Q14A1_4
    verdict fennQ_true2

library Option_fenn_Lib_21
  option Option_fenn_Q21A1_1 "All its energy"
  option Option_fenn_Q21A1_2 "Nothing but pride"
  option Option_fenn_Q21A1_3 "One of my stars"
  option Option_fenn_Q21A1_4 "Fifty diamonds"

story fennQ_21 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start2
  fenn 1
    "Ethics. You walk out in the middle of a fight on the main road. What does it cost you?"
  ask Option_fenn_Lib_21 4
  picked Option_fenn_Q21A1_1
    verdict fennQ_false1
  orPicked Option_fenn_Q21A1_2
    verdict fennQ_true2
  orPicked Option_fenn_Q21A1_3
    verdict fennQ_false2
  orPicked Option_fenn_Q21A1_4
    verdict fennQ_false3

library Option_fenn_Lib_22
  option Option_fenn_Q22A1_1 "Straight to his door"
  option Option_fenn_Q22A1_2 "Through Dravok's cellar"
  option Option_fenn_Q22A1_3 "Round by the coast"
  option Option_fenn_Q22A1_4 "It stayed, until I had corrected it"

story fennQ_22 scene=fennscene_1 action=start1
  quizmaster 1
  fenn fennQ_start2
  fenn 1
    "The postal service. On the night of the bell, something urgent was posted to Akira. Which way did it go?"
  ask Option_fenn_Lib_22 4
  picked Option_fenn_Q22A1_1
    slowVerdict fennQ_false1
  orPicked Option_fenn_Q22A1_2
    slowVerdict fennQ_false2
  orPicked Option_fenn_Q22A1_3
    slowVerdict fennQ_true1
  orPicked Option_fenn_Q22A1_4
    slowVerdict fennQ_false3
