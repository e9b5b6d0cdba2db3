// The boat race: Yuna and Tess both want the drummer's seat in Akira's boat. He is only heard, from the water.
use chapter

define akira side line
  voice Act_H001_Name {side} {line}
define yuna line side=right
  sayAs h008 H008_Name {side} {line}
define tess line
  sayAs h104 H004_Name left {line}
define dot line
  sayAs h012 H012_Name right {line}

story Act_DuanWu_1a scene=DuanWu_1a action=startDuanWu1a
  bg asset/scene/bg_artifact_01.png
  emoteAs h008happy music 0.6
  emoteAs h012speechless speechless 0.85
  emoteAs h008speechless speechless 0.15 -1

  open
  tell 1
    "Race day. Akira's boat has twenty paddles, one dragon's head and nobody to beat the drum."
  enterAs h008 H008 0.5
  on h008happy
  + yuna 2 left
    "I'll drum. One: I keep perfect time. Two: I have brought dumplings for the crew. Three: I have already sewn my name on the cushion."
  off h008happy
  + akira right 3
    "That's kind. But I think I promised the seat to somebody. There's a knot in my handkerchief."
  yuna 4 left
    "Then you promised it to me. Who else would you tie a knot for?"
  akira right 5
    "That's what worries me. There are two knots."
  move h008 0.25
  + enterAs h012 H012 0.75
  on h012speechless
  + on h008speechless
  + dot 6
    "Boat four? Your drummer signed in at dawn. Red hair. Brought her own drum. Brought her own river, nearly."
  off h012speechless
  + off h008speechless
  + leave h012
  + leave h008
  close

story Act_DuanWu_3a scene=DuanWu_3a action=startDuanWu3a
  bg asset/scene/bg_artifact_02.png
  place cg asset/scene/bg_artifact_01.png name=CG
  emoteAs h104angry anger 0.15 -1
  emoteAs h008puzzled questionMask 0.85
  emoteAs h008angry anger 0.85
  emoteAs h007happy music 0.6
  emoteAs h104happy music 0.15 -1

  open
  + fadeIn cg 0.1
  tell 1
    "Boat four rows its heat with two drummers and two opinions. It goes round in a very fast circle. The inquiry is held on the bridge."
  fadeOut cg 0.3
  enterAs h008 H008 0.75 -1
  + enterAs h104 H104 0.25
  on h008angry
  + on h104angry
  tess 2
    "You will give up that seat. I had this dress made to match the dragon."
  yuna 3
    "One: no. Two: you were beating a waltz."
  enterAs h007 H007 0.5
  off h008angry
  + off h104angry
  + on h007happy
  + sayAs h007 H007_Name left 4
    "Ladies! Let art decide, as it did in my own case. Each wraps a dumpling; the captain tastes; the finer hand takes the drum!"
  off h007happy
  + on h008puzzled
  + yuna 5
    "What has cooking to do with rhythm? And Tess has never been in a kitchen. Why is she smiling?"
  off h008puzzled
  + on h104happy
  + tess 6
    "Because I own eleven of them. Somebody will tell me which end one goes in."
  off h104happy
  + leave h007
  + leave h008
  + leave h104
  close

story Act_DuanWu_3b scene=DuanWu_3b action=startDuanWu3b
  bg asset/scene/bg_artifact_02.png
  emoteAs h104angry anger 0.15 -1
  emoteAs h008angry anger 0.85
  emoteAs h104expectant love 0.35
  emoteAs h008expectant love 0.65 -1
  emoteAs h104speechless speechless 0.35
  emoteAs h008speechless speechless 0.65 -1
  emoteAs h006happy music 0.6

  open
  enterAs h008 H008 0.75
  + enterAs h104 H104 0.25
  + enterAs h006 H006 1.35
  on h008expectant
  + on h104expectant
  + tell 1
    "Two dumplings are lowered to the boat. One is a perfect cube. The other has gold leaf and weighs four pounds. The cooks glow with pride."
  off h008expectant
  + off h104expectant
  + on h008speechless
  + on h104speechless
  + akira right 2
    "Thanks, just what we needed! The square one has stopped the leak, and the big one makes a fine anchor. When's the tasting?"
  off h008speechless
  + off h104speechless
  + on h008angry
  + yuna 3
    "I measured that rice, Akira. Grain by grain. With a ruler."
  on h104angry
  + tess 4
    "You will pull up my dumpling this instant, and you will enjoy it."
  off h008angry
  + off h104angry
  + move h006 0.5 0.4
  on h006happy
  + sayAs h006 H006_Name right 5
    "Hold those faces! RIVALS AGREE AT LAST: CAPTAIN MUST GO OVERBOARD. Oh, and you're stamping in perfect time, did you know?"
  off h006happy
  + leave h006
  + leave h104
  + leave h008
  close

story Act_DuanWu_5a scene=DuanWu_5a action=startDuanWu5a
  bg asset/scene/bg_artifact_02.png
  emoteAs h008fond love 0.7 -1
  emoteAs h104fond love 0.3
  emoteAs h012happy music 0.6
  emoteAs h012speechless speechless 0.6
  emoteAs h012h008surprised twoExclamationPoint 0.42 -1
  emoteAs h012h104surprised twoExclamationPoint 0.58

  open
  tell 1
    "The final. Two drummers, both furious with the captain, beat as one. The crew rows as if pursued, which it is."
  akira left 2
    "Did we win? I had my head down. They kept missing the drum."
  enterAs h012 H012 0.5 z=80
  + enterAs h008 H008 1.25 -1
  + enterAs h104 H104 -0.45
  on h012happy
  + dot 3
    "Boat four, first by three lengths! Course record! Prize: one hamper of the baker's best dumplings. Come alongside."
  off h012happy
  + on h012speechless
  + tell 4
    "The boat comes alongside, sighs, and sinks to the rim. Somebody has eaten the thing that stopped the leak."
  off h012speechless
  + on h012happy
  + dot 5
    "Sank after the line. Result stands! Now, who takes the hamper?"
  off h012happy
  + akira left 6
    "Give it to the better drummer. You choose. I'll be under the water for a bit."
  move h008 0.8
  + on h012h008surprised
  + on h008fond
  + yuna 7
    "One: Tess was better. Two: are those the ones with red bean? Three: I withdraw one."
  move h104 0.2
  + on h012h104surprised
  + on h104fond
  + tess 8
    "You will take one handle, Yuna, and I the other. And next year you will drum with me again. ...Please. Judge, let go."
  off h012h008surprised
  + off h008fond
  + off h012h104surprised
  + off h104fond
  + leave h012
  + leave h104
  + leave h008
  close
