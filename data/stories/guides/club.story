// What a club has to offer.
use guide

define toClubFromHome
  if getCurViewName = homeView
    await enter_home_view
    tap home.club_btn clickSize=100,85

story newJoinClubGuide scene=scene_newJoinClubGuide
  action scene_JoinClubGuide
    guide
    toClubFromHome
    await enter_club_scene_view
    tap clubScene.dravokpanel clickSize=135,60
      rin NewbieGuide_Club_Text_4 refpt=0.51,0.43 x=-100
        "Welcome to the club! Members get a share of the treasure."
    await enter_dravokStage_view
    tap clubScene.dravok_button_open clickSize=135,60 offset=0,0
      rin NewbieGuide_Club_Text_5 refpt=0.51,0.43 x=100 y=-300
        "Open a pack before the owner comes back."

story clubBossGuide scene=scene_clubBossGuide
  action guide_boss_club
    guide
    toClubFromHome
    await enter_club_scene_view
    tap clubScene.zyvpanel clickSize=160,110
      hint NewbieGuide_Text_260 up
        "The whole club fights this boss"
    await enter_club_boss_view
    tap clubBoss.embattle_btn clickSize=100,100 arrowPos=7
      hint NewbieGuide_Text_261 up
        "Pick a team for it"
    await enter_team_view
    tap embattle.embattleBtn clickSize=132,52 arrowPos=7
      hint NewbieGuide_Text_262 left
        "Field your strongest"
    tap embattle.saveBtn clickSize=132,52 arrowPos=7
      hint NewbieGuide_Text_263 left
        "Keep this team"
    tap embattle.backBtn clickSize=80,60 arrowPos=5 hasHand=false
    await resume_club_boss_view
    tap clubBoss.point_1 clickSize=90,90
      hint NewbieGuide_Text_264 up
        "This one is still standing"
    if isClubOpen
      await enter_club_boss_point_detail_view
      tap clubBossPointDetail.chanllage_btn clickSize=140,60
        hint NewbieGuide_Text_265 up
          "Every blow counts for the club"

define toAutoChess
  fromHome
  tap home.club_btn {...}
    rin AutoChess_GuidePic_4 refpt=0.51,0.2 x=100
      "The club has a new board game, and nobody has beaten it yet."
  await enter_club_scene_view
  tap clubScene.jumppanel clickSize=135,60 offset=0,0
    rin AutoChess_GuidePic_5 refpt=0.51,0.2 x=-100
      "Auto chess: you do the thinking, the cards do the fighting."
  await enter_auto_chess_view

// Points at a button without darkening the page around it, since the player is to read that page.
define turnPage button
  click graphictutorials.{button}

story autoChessGuide scene=scene_autoChessGuide
  action guide_enter_autoChessGuide_1
    guide
    toAutoChess clickSize=100,85
    await enter_graphictutorials_view
    turnPage next
    turnPage next
    turnPage exit
    setValue guide_enter_autoChessGuide_1
    save guide_enter_autoChessGuide_1

  action guide_enter_autoChessGuide_2
    guide
    if not getVar guide_enter_autoChessGuide_1
      toAutoChess clickSize=100,85
    tap autochess.starChalleng clickSize=100,100
      rin AutoChess_GuidePic_6 refpt=0.51,0
        "That's all the rules there are. Your move!"
