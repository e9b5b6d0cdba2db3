#include "foundation/Json.h"
#include "tests/qel/gameplay/heroes/growth/GrowthTest.h"

namespace {

// Requests that feed something with the same items, at once and in parts. What one part leaves over counts for the
// next, so both must have the same result.
struct Meal {
  const char* name;
  int operation;
  const char* atOnce;
  std::vector<const char*> inParts;
  // What the veteran has before, as JSON: {path: value}.
  const char* given = "{}";
};

}  // namespace

TEST_F(GrowthTest, EatenInPartsItFeedsAsMuchAsAtOnce) {
  const Meal meals[] = {
      {"a hero's drinks",
       10667,
       R"({"heroId":"H107","items":{"IM_ExpDrug2":6}})",
       {R"({"heroId":"H107","items":{"IM_ExpDrug2":5}})", R"({"heroId":"H107","items":{"IM_ExpDrug2":1}})"},
       R"({"bag.items.IM_ExpDrug2.count":9,"develop.heroes.H107.exp":7,"develop.heroes.H107.expPool":300})"},
      {"a potential's fragments",
       10686,
       R"({"heroId":"H001","potentialId":"Po_H001_1","items":{"IF_H041":3}})",
       {R"({"heroId":"H001","potentialId":"Po_H001_1","items":{"IF_H041":2}})",
        R"({"heroId":"H001","potentialId":"Po_H001_1","items":{"IF_H041":1}})"},
       R"({"bag.items.IF_H041.count":9,"develop.heroes.H001.potentials.Po_H001_1":{"status":1,"level":0,"energy":3}})"},
      {"a soul's crystals",
       10661,
       R"({"heroId":"H001","soulId":"Soul_I029","items":{"IM_SoulCrystal":12}})",
       {R"({"heroId":"H001","soulId":"Soul_I029","items":{"IM_SoulCrystal":11}})",
        R"({"heroId":"H001","soulId":"Soul_I029","items":{"IM_SoulCrystal":1}})"},
       R"({"bag.items.IM_SoulCrystal.count":99,"develop.heroes.H001.souls.Soul_I029":{"level":1,"exp":0}})"},
      {"a heroine's presents",
       11211,
       R"({"artifactId":"Arti_H003","amount":3})",
       {R"({"artifactId":"Arti_H003","amount":1})", R"({"artifactId":"Arti_H003","amount":2})"}},
      {"an imprint's food",
       41204,
       R"({"schoolId":"Flame","slotId":"Flame_1","signetUid":"a","signetUids":["x","y","z"]})",
       {R"({"schoolId":"Flame","slotId":"Flame_1","signetUid":"a","signetUids":["x"]})",
        R"({"schoolId":"Flame","slotId":"Flame_1","signetUid":"a","signetUids":["z","y"]})"},
       R"({"schoolImprint.schools.Flame.schoolSignetSlots.Slot1.schoolSignetPiece":
               {"uid":"a","id":"Signet_Attack","signetPieceType":"1","level":2,"currExp":7},
           "schoolImprint.expBag":{"x":{"uid":"x","id":"Signet_Exp","signetPieceType":"EXP"},
                                   "y":{"uid":"y","id":"Signet_Exp","signetPieceType":"EXP"},
                                   "z":{"uid":"z","id":"Signet_Exp","signetPieceType":"EXP"}}})"},
  };
  Heroes::raiseTo(player(), "H107", 1);
  const Value original = player().getData();
  for (const Meal& meal : meals) {
    SCOPED_TRACE(meal.name);
    const auto eat = [&](const std::vector<const char*>& portions) {
      restorePlayer(player(), original);
      const Value given = parseJson(meal.given);
      for (const auto& [path, value] : given.entries()) player().set(path, value);
      server->perform({});
      for (const char* portion : portions) EXPECT_EQ(ask(meal.operation, parseJson(portion)).resCode, GS_SUCCESS);
      return Value::list({player()["develop"], player()["bag"], player()["schoolImprint"]});
    };
    EXPECT_TRUE(eat({meal.atOnce}) == eat(meal.inParts));
  }
}
