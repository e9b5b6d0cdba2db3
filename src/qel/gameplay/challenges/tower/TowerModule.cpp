#include "qel/base/view/AlertMediator.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/service/TowerService.h"
#include "qel/gameplay/challenges/tower/view/TowerMainMediator.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerBoxMediator.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerBuffMediators.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerEnemyMediator.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerHeroChoices.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerResultMediators.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerTeamMediator.h"
#include "qel/gameplay/challenges/tower/view/oneKey/TowerOneKeyPages.h"
#include "qel/gameplay/challenges/tower/view/season/TowerAchievementMediator.h"
#include "qel/gameplay/challenges/tower/view/season/TowerRankMediators.h"
#include "qel/gameplay/challenges/tower/view/season/TowerSeasonMediators.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kTowerModule =
    module("tower")
        .singletons<TowerSystem>()
        .classes<TowerService>()
        .playerParts<TowerSystem>({"player.playerTower"})
        .deletedParts<TowerSystem>({"player.playerTower"})
        .resets<TowerSystem>({ResetId::kTowerReset})
        .view<TowerAchieveOneKeyMediator>("TowerAchieveOneKeyView", "asset/ui/tower/old_achievements.csb")
        .view<TowerAchievementMediator>("TowerAchievementView", "asset/ui/tower/achievements.csb")
        .view<TowerAdMediator>("TowerAdView", "asset/ui/tower/new_phase.csb")
        .view<TowerAddBuffMediator>("TowerAddBuffView", TowerHeroChoice::kLayout)
        .view<AlertMediator>("TowerAlertView", "asset/ui/Alert.csb")
        .view<TowerAvatarMediator>("TowerAvatarView", TowerHeroChoice::kLayout)
        .view<TowerBoxSmallMediator>("TowerBoxSmallView", TowerBoxMediator::kLayout)
        .view<TowerBoxMediator>("TowerBoxView", TowerBoxMediator::kLayout)
        .view<TowerBuffShowMediator>("TowerBuffShowView", "asset/ui/tower/buff_totals.csb")
        .view<TowerBuffMediator>("TowerBuffView", "asset/ui/tower/buffs.csb")
        .view<TowerEnemyMediator>("TowerEnemyView", "asset/ui/tower/enemies.csb")
        .view<TowerHeroMediator>("TowerHeroView", TowerHeroChoice::kLayout)
        .view<TowerLoseMediator>("TowerLoseView", BattleResultMediator::kLayout)
        .view<TowerMainMediator>("TowerMainView", "asset/ui/tower/main.csb")
        .linked("Tower_System")
        .view<TowerOneKeyBoxMediator>("TowerOneKeyBoxView", "asset/ui/tower/one_key_boxes.csb")
        .view<TowerOneKeyBuffMediator>("TowerOneKeyBuffView", "asset/ui/tower/one_key_buffs.csb")
        .view<TowerOneKeyRewardMediator>("TowerOneKeyRewardView", "asset/ui/tower/one_key_rewards.csb")
        .view<TowerOneKeyMediator>("TowerOneKeyView", "asset/ui/tower/one_key.csb")
        .view<TowerRankMediator>("TowerRankView", "asset/ui/tower/ranks.csb")
        .view<TowerRestMediator>("TowerRestView", "asset/ui/tower/rest.csb")
        .view<TowerRuleMediator>("TowerRuleView", "asset/ui/tower/rules.csb")
        .view<TowerScoreRankMediator>("TowerScoreRankView", TowerRankPage::kLayout)
        .view<TowerScoreRewardMediator>("TowerScoreRewardView", "asset/ui/tower/score_rewards.csb")
        .view<TowerSeasonRankMediator>("TowerSeasonRankView", TowerRankPage::kLayout)
        .view<TowerTeamMediator>("TowerTeamView", EmbattleMediator::kLayout)
        .view<TowerWinMediator>("TowerWinView", BattleResultMediator::kLayout);
