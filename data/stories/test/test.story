// Stories for trying the engine out. Nothing in the game plays them.
use side

story TEST1 scene=ch1_1a action=start1_1a
  bg asset/scene/battles/battle_scene_jingjichang1111.jpg
  emote intAndQuesMask 0.33

  open 1
  enter H001 0.25 z=
  updateNode H001 opacity=0
  + concurrent
    fadeIn H001 0.3
  + sayAs H001 "Akira" left "<font size='26' color='#ffd766'>Testing.</font><br />Can the back row hear me?"
  sayAs H008? "A voice" right "<font size='26'>Clearly. It's <font color='#8fe07a'>seeing</font> me that you can't.</font>"
  sayAs H001 "Akira" left "<font size='26'>Somebody forgot to add your portrait.</font>"
  sayAs H008? "A voice" right "<font size='26'>First, I noticed. Second, carry on regardless.</font>"
  hide dialogue
  hide dialogue
  fadeIn curtain 0.3
  sendStaticPoint guide_1_1_battle_begin_story_finish

// This story ends only when the player skips it.
story ScriptBattleTest scene=SBTest action=start_SBTest
  Image bg image=asset/ui/bg/battles/battle_scene_jingjichang.jpg anchorPoint=0.5,1 refpt=0.5,1
    RoleModel H001 modelId=Model_H001 zorder=100 anchorPoint=0.5,0 refpt=0.3,0.45
      Image words image=asset/story/temp/QP1_1b1.png opacity=0 zorder=1100 anchorPoint=0,0 refpt=0.55,0.8
      Gif H001Bubble gif=asset/story/RO_16.gif visible=false zorder=1100 anchorPoint=0,0 refpt=-0.28,0.92
    RoleModel H028 modelId=Model_H028 forward=-1 zorder=100 anchorPoint=0.5,0 refpt=0.7,0.45
      Gif H028Bubble gif=asset/story/RO_16.gif visible=false zorder=1100 anchorPoint=0,0 refpt=-0.28,0.92

  open 1
  playWithFrame H001 skill3 startFrame=2 endFrame=60 speed=0.5
  playWithFrame H001 skill3 startFrame=2 endFrame=60 speed=0.5
  wait aaaaaaa
  fadeIn curtain 1

story FS_test1 scene=FS_test_1 action=startFS_test_1
  bg asset/scene/battles/battle_scene_Field.jpg

  open
  enter H001 0.25 z=
  + appear H001
  + enter H002 0.5 z=
  + appear H002
  + enter H003 0.75 z= y=120 rotationX=-1
  + appear H003
  + updateNode H003 zorder=1
  + updateNode H001 zorder=2
  + say H001 left 1
    "Three of us and one field. Whoever speaks gets to stand in front, so I intend to keep talking for as long as I can think of anything at all to say."
  updateNode H002 zorder=3
  say H002 right 2
    "My turn! Is anybody going to eat that?"
  updateNode H003 zorder=4
  say H003 right 3
    "That is the ball, Bruna."
  hide dialogue
  fadeIn curtain 0.3
