// Forms for guides, which lead the player over the real screens (docs/guides.md).

// Every action of a guide begins with this. It hides what only other stories need.
define guide
  hide skipButton
  updateNode curtain visible=false

define tap id
  click {id} mask=clear {...}
define await name
  wait {name} {...}
// Waits while the player does something alone, such as closing a popup or fighting.
define letPlay name
  wait {name}

// What the guide says about a tap; it stands below the tap. `rin` is said by the guide heroine, `hint` is a small text
// whose style is "up" or "left".
define rin line
  say {line} name=NewbieGuide_name_2 guider=yindaoyuan_01 anchorPoint=0,0 {...}
define hint line style
  text {line} style={style}

// Popups that may open by themselves when the player comes to a screen. The guide waits until they are closed.
define afterLevelUp
  if isPlayerLevelUp
    letPlay exit_playerlevelup_view
define afterNewFeature screen
  if hasNewSystem {screen}
    await exit_newsystem_view
define afterHeroPresent
  if hasStageHeroPresent
    letPlay exit_hero_present_view

// Waits for the home screen and for its popups.
define fromHome
  checkGuideView
  await enter_home_view
  afterLevelUp
  afterNewFeature HOME

// Leads the player from the stage map into the battle of a point.
define challenge point pointStatistic challengeStatistic=
  tap mainstage.point_{point} clickSize=160,170 statisticPoint={pointStatistic} {...}
    ...
  await enter_point_detail_view
  tap stagepoint.challenge clickSize=190,75 statisticPoint={challengeStatistic}

define clearSheet
  Image bg image=asset/story/bm.png opacity=0 scale=1.3 zorder=5000 anchorPoint=0.5,0.5 refpt=0.5,0.5 touchEvents=zh
