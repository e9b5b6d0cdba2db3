#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"

namespace {

// A skin counts as soon as it is owned, worn or not.
void grantSkins(const Value& player, Grants& grants) {
  for (const auto& [id, skin] : DataReader::getDataTable("Skin").entries())
    if (player["skins"][id]["state"].isOn() && skin["Hero"].isOn())
      grants.toPlayer().addEffect(skin["SkinAttr"].text());
}

}  // namespace

extern const StrengthSource kSkinStrength{.name = AttrSystemName::KSkinBag, .keys = {"skins"}, .grant = grantSkins};
