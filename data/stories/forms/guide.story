// Guides (docs/guides.md).

// How every step begins.
define guide
  hide skipButton
  updateNode curtain visible=false

define tap id
  click {id} mask=clear {...}
define await name
  wait {name} {...}
// The player's own part: he closes a popup, or fights.
define letPlay name
  wait {name}

// Below a tap: the guide heroine's words, or a small hint that stands "up" or "left".
define rin line
  say {line} name=NewbieGuide_name_2 guider=yindaoyuan_01 anchorPoint=0,0 {...}
define hint line style
  text {line} style={style}

// What opens by itself comes first.
define afterLevelUp
  if isPlayerLevelUp
    letPlay exit_playerlevelup_view
define afterNewFeature screen
  if hasNewSystem {screen}
    await exit_newsystem_view
define afterHeroPresent
  if hasStageHeroPresent
    letPlay exit_hero_present_view

define fromHome
  checkGuideView
  await enter_home_view
  afterLevelUp
  afterNewFeature HOME

// From the stage map into a point's battle.
define challenge point pointStatistic challengeStatistic=
  tap mainstage.point_{point} clickSize=160,170 statisticPoint={pointStatistic} {...}
    ...
  await enter_point_detail_view
  tap stagepoint.challenge clickSize=190,75 statisticPoint={challengeStatistic}

define clearSheet
  Image bg image=asset/story/bm.png opacity=0 scale=1.3 zorder=5000 anchorPoint=0.5,0.5 refpt=0.5,0.5 touchEvents=zh
