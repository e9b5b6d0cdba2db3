#include "qel/gameplay/heroes/growth/reborn/RebornSystem.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/growth/GrowthEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"

Rebirth RebornSystem::plan(std::string_view rebornType, const RebornTarget& target) const {
  return {_heroLookups->getStrength(), rebornType, target};
}

std::string RebornSystem::describe(const char* about, std::string_view type, const RebornTarget& target) const {
  const Value& name =
      ConfigReader::getDataByNameIdAndKey("EquipBase", plan(type, target).findPiece()["id"].text(), "Name");
  return Strings::get(StringFormat("HeroReborn_{}_{}", about, type),
                      {{"piece", Strings::get(name ? name.text() : "HeroReborn_AnyPiece")}});
}

bool RebornSystem::canBeReborn(const std::string& heroId) const {
  return std::ranges::any_of(HeroRebornUIType::kAll, [&](const HeroRebornUIType::Entry& kind) {
    return getCheckRebornLimit(kind.rebornType, {heroId, kind.index});
  });
}

void RebornSystem::syncDiff(std::string_view, const Value& data) {
  for (const auto& [rebornType, record] : data.entries()) _rebirths.set(rebornType, record);
}

void RebornSystem::send(Send request, const std::string& heroId, bool isPay, Done done, Value params) {
  (*_service.*request)(
      params.set("heroId", heroId).set("pay", isPay), true, onSuccess([this, heroId, done](const Value& data) {
        done();
        dispatch(Event(EVT_HEROREBORN_RESET_DONE, Value::map({{"reward", data["reward"]}, {"heroId", heroId}})));
      }));
}

void RebornSystem::requestHeroExpReborn(const std::string& heroId, bool isPay, Done done) {
  send(&HeroService::requestHeroExpReborn, heroId, isPay, done);
}

void RebornSystem::requestHeroQualityReborn(const std::string& heroId, bool isPay, Done done) {
  send(&HeroService::requestHeroQualityReborn, heroId, isPay, done);
}

void RebornSystem::requestHeroSkillReborn(const std::string& heroId, bool isPay, Done done) {
  send(&HeroService::requestHeroSkillReborn, heroId, isPay, done);
}

void RebornSystem::requestEquipQualityReborn(const std::string& heroId, bool isPay, Done done) {
  send(&HeroService::requestEquipQualityReborn, heroId, isPay, done);
}

void RebornSystem::requestEquipStarReborn(const std::string& heroId, const Value& equipId, bool isPay, Done done) {
  send(&HeroService::requestEquipStarReborn, heroId, isPay, done, Value::map({{"equipId", equipId}}));
}
