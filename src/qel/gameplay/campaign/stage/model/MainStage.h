/*
 * Supplies what the shared stage code needs to run the main stage: its type and config name,
 * title, page layout and team type, and a factory that makes each of its maps a `MainStageMap`.
 */
#pragma once

#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/MainStageMap.h"
#include "qel/rules/heroes/TeamRules.h"

// The main stage, which tells the story.
class MainStage : public BaseStage {
 public:
  MainStage() : BaseStage(StageType::kMain, "MainStage") {}

  std::string getStageName() const override { return Strings::get("Stage_Main"); }
  std::string getMapCsbName() const override { return "asset/ui/NewMainStagePage.csb"; }
  std::string_view getTeamType() const override { return TeamType::kMain; }
  std::string_view getStoolUnlockId() const override { return {}; }

 protected:
  Ref<BaseStageMap> createMap(const std::string& mapId) const override { return make<MainStageMap>(mapId); }
};
