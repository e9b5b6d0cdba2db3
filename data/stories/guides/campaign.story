// The modes of the campaign, as they open.
use guide

define rinAt line x y
  rin {line} refpt=0.51,0.43 x={x} y={y}

story eliteStageGuide scene=scene_eliteStageGuide
  action guide_elite
    guide
    checkGuideView
    await enter_home_view
    afterLevelUp
    tap home.elite_btn clickSize=150,100
      say NewbieGuide_Text_16 anchorPoint=0,0 refpt=0.51,0
        "The ones you beat want a rematch, and they have been training."
    await enter_mainstage_view
    + afterNewFeature STAGE
    afterHeroPresent
    if hasNewMapAnim ELITE 1
      letPlay exit_stage_new_map_anim
    tap stage.embattle_btn clickSize=60,100 arrowPos=4 statisticPoint=guide_pass_elite_stage
      hint NewbieGuide_Text_148 up
        "Line up your best first"

define intoAdventure
  tap home.adventure_btn clickSize=135,60
    rinAt NewbieGuide_Explore_Text_1 30 30
      "An adventure goes on earning while you are away. Come!"

// For players who have restarted the game since the step before: they are led here from the home screen again.
define backIntoAdventure
  guide
  checkGuideView
  await enter_home_view
  intoAdventure
define stayInAdventure
  guide
  updateNode bg? visible=false

story adventureGuide scene=scene_adventureGuide
  action guide_enter_adventureStage
    guide
    fromHome
    intoAdventure
    await enter_adventureStage_view
    afterHeroPresent
    tap adventure.challenge_btn clickSize=135,60
      rinAt NewbieGuide_Explore_Text_2 30 -200
        "The farther we get, the more every hour brings in."
    letPlay enter_AdventureStart_view
    tap adventure.startBattle clickSize=160,70 arrowPos=4
      hint NewbieGuide_Text_271 up
        "Clear the road"
    if nohasAdventureEmbattle
      await enter_team_view
      tap embattle.embattleBtn clickSize=132,52 arrowPos=7
        hint NewbieGuide_Text_270 left
          "This fields your strongest"
      tap embattle.saveBtn clickSize=132,52 arrowPos=7
      tap embattle.backBtn clickSize=80,60 arrowPos=5
      await resume_mainstage_view
      tap adventure.startBattle clickSize=160,70 arrowPos=4
    letPlay stage_win_anim_end
    letPlay battle_finish
    setValue guide_slow_adv

  action guide_enter_adventureStage_callFriends
    if not getVar guide_slow_adv
      backIntoAdventure
    else
      stayInAdventure
    await enter_adventureStage_view
    tap adventure.assault_btn clickSize=135,60
      rinAt NewbieGuide_Adventure_Text_2 -250 -180
        "In a hurry? Friends can do hours of work in a moment."
    await enter_adventureCallPeople_view
    tap adventure.callprople_FileNode clickSize=135,60
    await mid_callfriends_view duration=5
    await end_callfriends_view
    setValue guide_callFriends_adv

  action guide_enter_adventureStage_openBox
    if not getVar guide_callFriends_adv
      backIntoAdventure
      await enter_adventureStage_view
    else
      stayInAdventure
    tap adventure.box_btn clickSize=135,60
      rinAt NewbieGuide_Adventure_Text_3 -130 -130
        "Boxes found on the road are kept here."
    await enter_adventureBox_view
    tap adventure.openBox_FileNode clickSize=135,60
      rinAt NewbieGuide_Adventure_Text_4 30 -200
        "I have only shaken it a little. Go on, open it!"
    if not checkAdventureBoxCanOpen
      await enter_adventureConfirm_view
      tap adventure.openBox_confirm clickSize=135,60
    letPlay enter_get_reward_view
    letPlay close_getReward_view
    tap adventure.back clickSize=135,60
      rinAt NewbieGuide_Adventure_Text_6 200 0
        "The team carries on alone. Look in now and then."

story adventureAssaultGuide scene=scene_adventureAssaultGuide
  action guide_enter_adventureAssault
    guide
    afterLevelUp
    await enter_adventureStage_view
    tap adventure.assault_btn clickSize=100,60 arrowPos=4
      hint NewbieGuide_Text_273 up
        "Call friends for quick rewards"

story spEquipStageGuide scene=scene_spEquipStageGuide
  action guide_enter_spEquipStage
    guide
    fromHome
    tap home.challenge_btn clickSize=135,60
      rinAt NewbieGuide_spEquipStage_Text_1 0 -280
        "Your gear has seen better days. I know where to get more."
    await enter_practice_view
    tap practice.equipStage_btn clickSize=150,100
      rinAt NewbieGuide_spEquipStage_Text_2 250 -100
        "This challenge pays in equipment."
    await enter_spEquipStage_view
    tap spEquipStage.enterButton clickSize=135,60
      rinAt NewbieGuide_spEquipStage_Text_3 400 -280
        "There are only so many tries a day. Make them count!"

// In the lobby of a battle team. Each step has the player open one of its popups.
story teamBattleGuide scene=scene_teamBattleGuide
  action guide_teamBattle_hero
    guide
    await enter_team_battle_dft_view
    tap teamBattle.difficulty_1 clickSize=176,300 offset=0,0
      rinAt NewbieGuide_TeamBattle_Text_1 200 -280
        "Everybody brings one hero. Is this the one you want?"

  action guide_teamBattle_invite
    guide
    tap teamBattle.difficulty_2 clickSize=176,300 offset=0,0
      rinAt NewbieGuide_TeamBattle_Text_2 200 -280
        "Friends and club mates lend theirs. Ask some along!"
    letPlay exit_team_battle_invite_hero

  action guide_teamBattle_lend
    guide
    tap teamBattle.difficulty_3 clickSize=160,56
      rinAt NewbieGuide_TeamBattle_Text_3 0 -280
        "And they may ask for one of yours. Say which."

  action guide_teamBattle_fight
    guide
    tap teamBattle.difficulty_4 clickSize=200,72
      rinAt NewbieGuide_TeamBattle_Text_4 0 -200
        "Three stages a day. If seats are free, call for help first!"

story clubArenaGuide scene=scene_clubArenaGuide
  action guide_clubArena
    guide
    await enter_clubArena_view
    tap clubarena.guidetouchpanel clickSize=588,330 offset=0,0
      rinAt NewbieGuide_ClubArena_Text_1 200 -280
        "Three rivals to choose from. Beat one above you, and the place is yours!"
    tap clubarena.reward_btn clickSize=150,130 offset=-100,0
      rinAt NewbieGuide_ClubArena_Text_2 -300 -100
        "This chest fills day and night. The better your ranks, the faster."

story ladderGuide scene=scene_ladderGuide
  action guide_ladder_rule
    guide
    await enter_ladder_view
    tap ladder.theme_btn clickSize=90,60
      rinAt NewbieGuide_Ladder_Text_1 250 -200
        "Each season fights under a rule of its own. Have a look!"

  action guide_ladder_match
    guide
    tap ladder.match_btn clickSize=240,90
      rinAt NewbieGuide_Ladder_Text_2 250 -250
        "You and your rival pick in turns from the same heroes. What you own doesn't count!"
