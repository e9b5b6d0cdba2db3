#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/heritage/model/HeritageHallList.h"
#include "qel/gameplay/heroes/heritage/view/halls/HeritageHallMediator.h"
#include "qel/gameplay/heroes/heritage/view/halls/HeritageHeroListMediator.h"
#include "qel/gameplay/heroes/heritage/view/halls/HeritageMainMediator.h"
#include "qel/gameplay/heroes/heritage/view/popups/HeritageBoundTipMediator.h"
#include "qel/gameplay/heroes/heritage/view/popups/HeritageInfoTipMediator.h"
#include "qel/gameplay/heroes/heritage/view/popups/HeritageSkillTipMediator.h"
#include "qel/gameplay/heroes/heritage/view/team/HeritageTeamActiveTipMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kHeritageModule =
    module("heritage")
        .singletons<HeritageHallList, HeritageSystem>()
        .playerParts<HeritageSystem>({"player.heritage"})
        .view<HeritageMainMediator>("HeritageMainView", "asset/ui/heritage/main.csb")
        .linked("Heritage_System")
        .view<HeritageHallMediator>("HeritageHallView", "asset/ui/heritage/hall.csb")
        .view<HeritageHeroListMediator>("HeritageHeroListView", "asset/ui/heritage/forms.csb")
        .view<HeritageInfoTipMediator>("HeritageInfoTipView", "asset/ui/heritage/info.csb")
        .view<HeritageBoundTipMediator>("HeritageBoundTipView", "asset/ui/heritage/skill.csb")
        .view<HeritageSkillTipMediator>("HeritageSkillTipView", "asset/ui/heritage/bonuses.csb")
        .view<HeritageTeamActiveTipMediator>("HeritageTeamActiveTipView", "asset/ui/heritage/team.csb");
