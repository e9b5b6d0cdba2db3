#include "qel/gameplay/campaign/stage/view/StageEmbattle.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/rules/stage/StageRules.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"
#include "vosk/PopupViewMediator.h"

namespace {

TeamEmbattleMainViewType getEmbattleTab(StageType type) {
  using enum TeamEmbattleMainViewType;
  return type == StageType::kElite ? kEliteStage : type == StageType::kAdventure ? kAdventureStage : kMainStage;
}

Value describeOnlyTeam(const StageSystem& stages, const BaseStage& stage) {
  const bool isElite = stage.getType() == StageType::kElite;
  const Value& matrix = ConfigReader::requireRecordById(
      "BattleMatrix", ConfigReader::getConfigValue(isElite ? "EliteStage_Matrix" : "Stage_Matrix").asText());
  return Value::map({{"teamType", stage.getTeamType()},
                     {"showSaveBtn", true},
                     {"showStoolHero", stages.isStoolTeamOpen(stage.getStoolUnlockId())},
                     {"maxHeroNumber", matrix["Martrix"]},
                     {"maxStoolNum", matrix["Substitution"]},
                     {"battleField", matrix["BattleField"]},
                     {"env", StageRules::getWord(stage.getType())},
                     {"onlyShowMainStage", true},
                     {"tabType", 1},
                     {"viewName", "SpStageTeamView"}});
}

}  // namespace

void openStageEmbattle(Injectable& screen, const BaseStage& stage) {
  const Ref<SystemKeeper> unlocks = screen.getInjector()->getInstance<SystemKeeper>();
  StatisticSystem::send({{"type", "clickpoint"}, {"point", "stage_embattle_click"}});
  if (const SystemKeeper::Unlock unlock = unlocks->isUnlock("Formation"); !unlock)
    return void(screen.dispatch(ShowTipEvent(unlock.tip)));
  qelAudio::play("Se_Click_Embattle");
  const Value data = unlocks->isUnlock("Elite_Stage") || unlocks->isUnlock("Arena_System")
                         ? Value::map({{"tabType", getEmbattleTab(stage.getType())}})
                         : describeOnlyTeam(*screen.getInjector()->getInstance<StageSystem>(), stage);
  screen.dispatch(ViewEvent(EVT_PUSH_VIEW, "TeamEmbattleMainView", {}, data));
}

void openStageEmbattle(PopupViewMediator& popup, const BaseStage& stage, const Value& popupData) {
  if (popup.getInjector()->getInstance<SystemKeeper>()->isUnlock("Formation")) {
    popup.dispatch(Event(EVT_STAGE_POPUP_WAITS, Value::map({{"view", popup.getViewName()}, {"data", popupData}})));
    popup.close();
  }
  openStageEmbattle(popup, stage);
}
