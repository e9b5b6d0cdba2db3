/*
 * Grants the player the attributes of the sect's catalog and of its arts. The arts are summed on
 * their own because they are granted under the name "SectArt".
 */
#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"
#include "qel/rules/teamGrowth/SectRules.h"

namespace {

void grantSect(const Value& player, Grants& grants) {
  const Value& sect = player["sect"];
  if (sect.empty()) return;
  AttrSum(SectRules::getCatalogConfig()["Attr"].text(), sect["catalog"]["level"].asInt32()).giveTo(grants.toPlayer());
  // Only arts that the player has a record of are added, each by its level and quality.
  AttrSum arts;
  for (const auto& [id, config] : DataReader::getDataTable("SectArt").entries())
    if (const Value& art = sect["arts"][id])
      arts.add(SectRules::getArtAttributes(id, art["level"].asInt32(), art["quality"].asInt32()));
  arts.giveTo(grants.named("SectArt").toPlayer());
}

}  // namespace

extern const StrengthSource kSectStrength{.name = AttrSystemName::kSectCatalog, .keys = {"sect"}, .grant = grantSect};
