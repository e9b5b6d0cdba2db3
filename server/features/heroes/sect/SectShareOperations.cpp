// The sect of the veteran and the townsfolk.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/teamGrowth/SectRules.h"
#include "server/core/Call.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

void dealVeteranSect(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranSect", "Content");
  Payout::give(veteran, share["items"]);
  if (SectRules::getProgress(veteran["sect"]) > 0) return;
  veteran.set("sect", share["sect"]);
  const Value& rest =
      SectRules::getEntryAt(SectRules::getCatalogConfig()["CatalogCD"], share["sect"]["catalog"]["level"].asInt32());
  veteran.set("sect.catalog.cdEnd", veteran.getServer().now() + rest.asInt());
}

// A townsman's catalog has the highest level whose condition is met. Each art has gained a level with each level of the
// catalog since it opened.
void dealTownsmanSect(Record& townsman, int) {
  const auto catalogLevel = static_cast<int>(
      std::ranges::count_if(SectRules::getCatalogConfig()["CatalogCondition"].items(),
                            [&](const Value& condition) { return Conditions::areMet(townsman, condition); }));
  if (catalogLevel == 0) return;
  Value sect = Value::map({{"catalog", Value::map({{"level", catalogLevel}, {"lock", SectLockType::kUnLock}})}});
  for (const auto& [id, art] : DataReader::getDataTable("SectArt").entries()) {
    if (SectRules::planStep(sect, id, 0).problem != SectProblem::kNone) continue;
    const int level = std::min(1 + catalogLevel - SectRules::findOpeningLevel(id), art["MaxLevel"].asInt32());
    const int quality = art["QualityRate"].empty() ? 1 : 1 + (level - 1) / SectRules::kLevelsOfAQuality;
    sect.edit("arts").set(id, Value::map({{"level", level}, {"quality", quality}}));
  }
  townsman.set("sect", sect);
}

}  // namespace

extern const Operations kSectShareOperations = Operations()
                                                   .on(Shares::kVeteran, "sect", Shares::kGrowth, dealVeteranSect)
                                                   .on(Shares::kTownsfolk, "sect", Shares::kGrowth, dealTownsmanSect);
