// How Mei joined the team.
use side

story mei_1 scene=mei1 action=startmei1
  bg asset/scene/battles/battle_scene_Field.jpg

  open
  enterAs veskar_speak H001 0.25 z=
  + appear veskar_speak
  + enterAs bruna_speak H002 0.5 z=
  + appear bruna_speak
  + addPortrait dialogue id=mei_speak modelId=Model_H003 rotationX=-1 scale=0.8 refpt=0.75,0 y=120
  + appear mei_speak
  + updateNode mei_speak zorder=1
  + updateNode veskar_speak zorder=2
  + sayAs veskar_speak H001_Name left 1
    "We need a third for the team, and only one person has come to the trials. She has been standing on that fence post since Tuesday."
  updateNode bruna_speak zorder=3
  sayAs bruna_speak H002_Name right 2
    "I threw a ball at her to say hello, and she kicked it into the sea! I LOVE her! Come on, tell us all about yourself!"
  updateNode mei_speak zorder=4
  sayAs mei_speak H003_Name right 3
    "I'm Mei! You can see everybody's washing from up here, and who isn't speaking to whom, and I'll tell you all of it, only could you fetch a ladder?"
  hide dialogue
  fadeIn curtain 0.3
