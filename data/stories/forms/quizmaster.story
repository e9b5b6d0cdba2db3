// Forms for the quizzes that Fenn holds.
use quiz

define quizmaster scale
  quizOpening
  addPortrait dialogue id=quizmaster_speak modelId=Model_H013 rotationX=1 scale={scale} zorder=1001 refpt=0.75,0 y=80
define fenn line
  sayAs quizmaster_speak story_name_1 right {line}
