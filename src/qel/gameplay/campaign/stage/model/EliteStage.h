#pragma once

#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/EliteStageMap.h"
#include "qel/gameplay/campaign/stage/model/EliteStagePoint.h"
#include "qel/rules/heroes/TeamRules.h"

// The elite stage: fights against heroes for their fragments, a few a day.
class EliteStage : public BaseStage {
 public:
  EliteStage() : BaseStage(StageType::kElite, "EliteStage") {}

  // Also takes {`times`: today's wins by point id} from the change.
  void sync(const Value& data) override {
    for (const auto& [pointId, wins] : data["times"].entries())
      if (auto* point = static_cast<EliteStagePoint*>(getPointById(pointId))) point->setWinsToday(wins.asInt32());
    BaseStage::sync(data);
  }

  std::string getStageName() const override { return Strings::get("Stage_EliteTitle"); }
  std::string getMapCsbName() const override { return "asset/ui/EliteStagePage.csb"; }
  std::string_view getTeamType() const override { return TeamType::kElite; }
  std::string_view getStoolUnlockId() const override { return "EliteStage_Substitute"; }

 protected:
  Ref<BaseStageMap> createMap(const std::string& mapId) const override { return make<EliteStageMap>(mapId); }
};
