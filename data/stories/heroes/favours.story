// Small favours, asked of the manager.
use side

define mood id kind
  emoteAs {id} {kind} 0.6
define heroine who forward=1 scale=1 row=-0.1
  addPortrait dialogue id={who} modelId=Model_{who} forward={forward} scale={scale} zorder=3500 refpt=0.5,{row} y=80
define me line
  player left {line}

story FT_RVK_1 scene=RVK_1 action=start9_1
  bg asset/scene/bg_monthcard.png
  mood love love
  mood music music

  open 0
  heroine H009
  on love
  + say H009 right 1
    "Manager! Have you heard the cups in this café? Every one has a different note! Did they do it on purpose? Can I tap yours?"
  say H009 right 2
    "Oh, it's a B flat, and I only need a B flat! Could you drink a bit, for tuning? A bit more? Would you mind very much being full?"
  off love
  + me 3
    "That's my fifth cocoa, Ravika. What is it all for?"
  on music
  + say H009 right 4
    "Listen! That's my grandfather's first bell, the one that he rang for supper. Isn't it nice to be called home? Can we do the second verse?"
  me 5
    "Nadia, six more, please. And a bigger belt."
  off music
  + leave H009
  close

story FT_BN_2 scene=BN_2 action=start2_2
  bg asset/scene/bg_activity_bg00.jpg
  mood nanshou habijabi
  mood aixin love

  open 0
  heroine H002
  on nanshou
  + say H002 right 1
    "Manager! Emergency! I won all forty buns at the hoop stall, and I've promised them to the juniors! Hold the bag! Don't let me near it!"
  me 2
    "I have it. Why is it so light?"
  on nanshou
  + say H002 right 3
    "It was a long way across the square! I'm a terrible captain! Those poor little kids, with their poor little mouths!"
  off nanshou
  + on aixin
  + say H002 right 4
    "Wait, is that a coin? For another go? You BEAUTY! Eighty buns this time, and you carry them from the start!"
  off aixin
  + me 5
    "Be quick. The stallholder has seen you, and he's taking down the hoop."
  leave H002
  close

story FT_BN_3 scene=BN_3 action=start2_3
  bg asset/scene/bg_artifact_02.png
  mood kun habijabi
  mood aixin love
  mood kaixin music

  open 0
  heroine H002
  on kun
  + say H002 right 1
    "Mornin', manager. Was up all night sewing numbers on the team's shirts. Just walk me over the bridge, and don't let me lie down on it."
  me 2
    "You've sewn a seven to your sleeve. Here, I brought breakfast."
  off kun
  + on aixin
  + say H002 right 3
    "Is that egg? With the crispy edge? I can see colours again! Here, you have half. Go on! I've never given anybody the big half!"
  me 4
    "I'm honoured. You do know that practice is tomorrow?"
  off aixin
  + on kaixin
  + say H002 right 5
    "Tomorrow? Then I've got a whole free day, and I'm already up! Race you to second breakfast!"
  off kaixin
  + leave H002
  close

story FT_BR_1 scene=BR_1 action=start4_1
  bg asset/scene/bg_artifact_01.png
  mood yuyue love
  mood tiaoxi music

  open 0
  heroine H004
  on yuyue
  + say H004 right 1
    "Manager, look! That child threw a stone, and it bounced! On water! You will find out who makes them, and order a gross."
  off yuyue
  + me 2
    "It's any flat stone, Tess. It's in the wrist. Low, like this, and let go."
  on tiaoxi
  + say H004 right 3
    "Two! It did two! And yours did only one. You will not be downhearted; I shall give you lessons, every evening, at this spot."
  me 4
    "Gladly. Tomorrow we might try it without your bracelet."
  off tiaoxi
  + leave H004
  close

story FT_SLN_1 scene=SLN_1 action=start6_1
  bg asset/scene/bg_dravok.png
  mood teng habijabi
  mood qiqiu love

  open 0
  me 1
    "Selene? Your message said \"come to the docks' vault, bring butter\"."
  + heroine H006
  on teng
  + say H006 right 2
    "REPORTER'S ARM STUCK IN LETTERBOX, ENTERS THIRD HOUR. I was reaching for Dravok's secret papers. Do the elbow first."
  me 3
    "There. Was it worth it? What have you got?"
  off teng
  + on qiqiu
  + say H006 right 4
    "TYRANT OF DOCKS PAYS FOR ORPHANS' SWIMMING LESSONS. Oh, it's the best story that I ever had. And it would ruin him. Post it back for me?"
  me 5
    "MANAGER'S ARM STUCK IN LETTERBOX. Is there any butter left?"
  off qiqiu
  + leave H006
  close

story FT_YN_1 scene=YN_1 action=start8_1
  bg asset/lang_scene/battles/battle_scene_tianqiao.jpg
  mood wuyu speechless
  mood yuyue love

  open 0
  heroine H008
  me 1
    "You wanted me on the bridge at seven, about an irregularity. Is it in that box? The box is mewing."
  on wuyu
  + say H008 right 2
    "One: pets are forbidden in the halls. Two: I therefore confiscated him. Three: confiscated goods are kept in the halls. I am going in circles."
  off wuyu
  + me 3
    "Teams may have a mascot. Rule ninety. He would need a prefect to inspect him daily."
  on yuyue
  + say H008 right 4
    "Ninety, paragraph two! Oh, that is beautiful. One: I accept. Two: his name is Appendix. Three: the inspection may take some time."
  off yuyue
  + leave H008
  close

story FT_YN_2 scene=YN_2 action=start8_2
  bg asset/scene/bg_artifact_02.png
  mood haoqi intAndQuesMask
  mood yuyue music

  open 0
  heroine H008
  on haoqi
  + say H008 right 1
    "Manager, I am told that I should be more spontaneous. I have set aside twenty minutes. How does one begin? Is there a form?"
  me 2
    "Drop a stick off this side of the bridge, and run to see it come out on the other."
  off haoqi
  + on yuyue
  + say H008 right 3
    "One: that is littering. Two: it achieves nothing. Three: mine is WINNING! Go on, you splendid twig! Manager, fetch more!"
  me 4
    "That was two hours ago, Yuna. I think the park would like some of its tree back."
  off yuyue
  + leave H008
  close

story FT_YN_3 scene=YN_3 action=start8_3
  bg asset/scene/bg_monthcard.png
  mood yuyue love
  mood nanshou habijabi
  mood huankuai music

  open 0
  heroine H008
  on yuyue
  + say H008 right 1
    "Look at it. Seven layers, each of them level. I have wanted that cake since my first term, and today I have earned it."
  me 2
    "Then why am I here?"
  off yuyue
  + on nanshou
  + say H008 right 3
    "One: it is called the Wibbly Wobbly Bunny Bomb. Two: one has to ask for it by name. Three: there are first-years present."
  off nanshou
  + me 4
    "Nadia! One Wibbly Wobbly Bunny Bomb, for me, with the ears. And a fork for the prefect, who must check it for safety."
  on huankuai
  + say H008 right 5
    "One: it seems sound so far. Two: I had better check the other layers. Three: I shall never forget this, and you will never mention it."
  me 6
    "They're bringing me the hat that goes with it. We're even when you've checked that too."
  off huankuai
  + leave H008
  close

story ft_story_02 scene=ft_02 action=start02
  bg asset/scene/bg_new_artifact03.jpg
  mood yihuo questionMask
  mood haixiu love

  open 0
  heroine H008 -1 0.7 0.1
  on yihuo
  + say H008 right FT_Story_2_1
    "Manager? Why is the dojo lit at this hour? I came to do the mats, as always, and somebody has done them. In the right order."
  off yihuo
  + me FT_Story_2_2
    "The team found your list. It had two hundred points, so we took thirty each. You're to sit down."
  on haixiu
  + say H008 right FT_Story_2_3
    "All of it? Even the inside of the drum? One: nobody was meant to know. Two... I don't seem to have a two. Would you sit here until I do?"
  off haixiu
  + me FT_Story_2_4
    "Take your time. Point two hundred was \"tea\", and Mei is bringing it."
  leave H008
  close
