/*
 * Prepares sample data for the views of the hero collection, the exhibition and the garage kits,
 * all from fixed values.
 */
#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kHeroPage("CollectionHeroView", Value::map({{"heroId", "H001"}}));
const ViewSample kFood("FoodMakePopView", Value::map({{"heroId", "H001"}, {"phaseId", "H001_Buns"}}));
const ViewSample kTeamTrack("CollectionRewardTipsView", [](QelGame&) {
  const auto step = [](int star, const char* reward) { return Value::map({{"star", star}, {"reward", reward}}); };
  // With 13 stars, the track stands between its first step at 10 and its second at 15, so one step
  // is reached and two are still open.
  const Value steps =
      Value::list({step(10, "CollectTeam_Kits"), step(15, "CollectTeam_Paint"), step(20, "CollectTeam_Balric")});
  return Value::map({{"rewards", steps}, {"name", "House Balric"}, {"curStarNum", 13}});
});
const ViewSample kRoomThing("ExhibitionDetailsView", Value::map({{"itemId", "IM_HonourDocks"}}));
const ViewSample kNewProp("GetFlowerPropView", Value::map({{"code", "IM_FlowerRoses"}}));

// Shared by the kit samples below, so it must be defined before them. `kKitFigure` adds its two
// keys to a copy and leaves this one as it is.
const Value kKitSchool = Value::map({{"schoolId", "School_1"}});
const ViewSample kKitList("GarageKitShowListView", kKitSchool);
const ViewSample kKitSkill("GarageKitSkillUpView", kKitSchool);
const ViewSample kKitFigure("GarageKitUpStarAndActivePopView",
                            Value(kKitSchool).set("layerId", "School_1_Upper").set("garageKitId", "Kit_H009"));

}  // namespace
