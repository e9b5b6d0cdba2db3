#include "tests/everything/ViewSamples.h"

namespace {

const Value kGrownHero = Value::map({{"heroId", "H001"}});
const ViewSample kPotentialPreview("potentialPreviewView", kGrownHero);
const ViewSample kPotentialSuccess("potentialBreakSuccView", Value(kGrownHero).set("index", 1));
const ViewSample kSouls("heroSoulView", kGrownHero);
const ViewSample kAwakening("heroAwakenView", Value::map({{"heroId", "H010"}}));
const ViewSample kRebirthTip("HeroRebornResourceTipView", Value(kGrownHero).set("rebornType", "HeroQuality"));
const ViewSample kRebirthQuestion("HeroRebornSuperCostTipView", Value::map({{"title", "Levels"},
                                                                            {"content", "Start over?"},
                                                                            {"cancelBtn", Value::map()}}));
const ViewSample kSharedRelations("HeroRelationChatView",
                                  Value::map({{"viewData", Value(kGrownHero).set("nickname", "Bob")}}));

}  // namespace
