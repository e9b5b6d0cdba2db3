#include "bench/bench_server/BenchWorld.h"
#include "server/features/heroes/imprint/Imprints.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

// The answer holds all imprint pieces in the player's bags, which are full here.
void imprintStrengthenWithFullBags(benchmark::State& state) {
  const char* params = R"({"schoolId":"Frost","slotId":"Frost_1","signetUid":"7","signetUids":["food"]})";
  BenchWorld::measure(state, 41204, params, [](Record& veteran) {
    while (Imprints::getRoom(veteran) >= 2) Payout::give(veteran, Payout::one("Signet_Life"));
    Imprints::putIntoBag(veteran, {.uid = "food", .id = "Signet_Exp_Great", .signetPieceType = "EXP"});
    veteran.set("schoolImprint.schools.Frost.schoolSignetSlots.Slot1.schoolSignetPiece.level", 1);
    Inventory::give(veteran, "IR_Gold", 10000);
  });
}
BENCHMARK(imprintStrengthenWithFullBags);

void heritageChangeForm(benchmark::State& state) {
  const char* params =
      R"({"heritageId":"Hall_1","slotId":"Slot_1_1","groupId":"Wave_Striker","heroId":"Wave_Striker_1"})";
  BenchWorld::measure(state, 41212, params, [](Record& veteran) {
    veteran.set("heritage.Hall_1.slots.Slot_1_1.curHeroId", "Wave_Striker_2");
  });
}
BENCHMARK(heritageChangeForm);

void sectRaisePosture(benchmark::State& state) {
  BenchWorld::measure(state, 11508, R"({"id":"Posture_Crane"})", [](Record& veteran) {
    veteran.set("sect.arts.Posture_Crane.level", 7);
    Inventory::give(veteran, "IM_DragonScroll", 2);
    Inventory::give(veteran, "IR_Gold", 8000);
  });
}
BENCHMARK(sectRaisePosture);

void leagueUpdateHero(benchmark::State& state) {
  BenchWorld::measure(state, 41222, R"({"heroId":"H001"})",
                      [](Record& veteran) { veteran.set("leagueInfo.1.H001.star", 1); });
}
BENCHMARK(leagueUpdateHero);

}  // namespace
