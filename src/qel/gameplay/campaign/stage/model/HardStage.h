#pragma once

#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/HardStageMap.h"

// The hard stage, whose points take two teams each. Every point keeps its own teams, so the stage itself has no team.
class HardStage : public BaseStage {
 public:
  HardStage() : BaseStage(StageType::kHard, "HardStage") {}

  std::string getStageName() const override { return Strings::get("Stage_Tab_Hard"); }
  std::string getMapCsbName() const override { return "asset/ui/EliteStagePage.csb"; }
  std::string_view getTeamType() const override { return {}; }
  std::string_view getStoolUnlockId() const override { return {}; }

 protected:
  Ref<BaseStageMap> createMap(const std::string& mapId) const override { return make<HardStageMap>(mapId); }
};
