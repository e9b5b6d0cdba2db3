#include "foundation/Json.h"
#include "tests/everything/ViewSamples.h"

namespace {

const Value kFirstHallSlot = Value::map({{"hallId", "Hall_1"}, {"slotId", "Slot_1_1"}});

const ViewSample kHeritageHall("HeritageHallView", Value::map({{"hallId", "Hall_2"}}));
const ViewSample kHeritageForms("HeritageHeroListView", kFirstHallSlot);
const ViewSample kHeritageForm("HeritageInfoTipView", kFirstHallSlot);
const ViewSample kHeritageSkill("HeritageBoundTipView", kFirstHallSlot);
const ViewSample kHeritageBonuses("HeritageSkillTipView", kFirstHallSlot);
const ViewSample kHeritageInTeam("HeritageTeamActiveTipView", parseJson(R"({"heroMap":{"H001":true,"H003":true},
    "list":[{"hallId":"Hall_1","active":true,"numEngouh":true,"flag":"Heritage_Wave"}]})"));

}  // namespace
