// Hints inside a match or a battle.
use guide

define tap id
  tap {id} guideAudio=Voice_Guide_38 {...}

story battleChessPvp scene=scene_battleChessPvpGuide
  clearSheet

  action guide_enter_battleChessPvp
    guide
    await enter_battleChessPvp_view
    tap battleChessPvp.shopBtn clickSize=120,56 offset=0,0 arrowPos=4
      hint AutoChessPVP_Text_103 up
        "Open the shop"
    tap battleChessPvp.shopBuyBtn clickSize=151,36 offset=0,0
      hint AutoChessPVP_Text_104 up
        "Buy a card"
    tap battleChessPvp.shopCloseBtn clickSize=151,36 offset=0,0 arrowPos=7
      hint AutoChessPVP_Text_105 left
        "Back to the board"
    tap battleChessPvp.handCard clickSize=151,100 offset=0,30 clickOffset=0,40
      hint AutoChessPVP_Text_106 left
        "Put it into play"

story guide_2 scene=scene_guide_2
  action guide_enter_stage
    guide
    click card mask=clear duration=8
      text content=1 anchorPoint=0.5,0 refpt=0.5,0.8
        "Use Mei's skill now to chain a combo!"

story guide_3 scene=scene_guide_3
  action guide_enter_stage
    guide
    click card mask=clear offset=0,50 duration=8
