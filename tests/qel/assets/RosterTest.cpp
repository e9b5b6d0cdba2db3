#include <gtest/gtest.h>

#include "database/DataReader.h"
#include "engine/anim/ModelLook.h"
#include "engine/files/Files.h"
#include "foundation/Format.h"

TEST(Roster, EveryHeroFightsInALookOfHisOwn) {
  Files::setRoots(SOURCE_DIR "/assets", "");
  std::map<std::string, std::string> heads;
  for (const auto& [id, hero] : DataReader::getDataTable("HeroBase").entries()) {
    const Value& fighter = DataReader::requireRecordById("HeroBattle", id);
    for (const char* column : {"Type", "Rarity", "BattleModel", "Flags"})
      EXPECT_EQ(fighter[column], hero[column]) << id << " " << column;
    const ModelLook look = lookOfModel(hero["BattleModel"].text());
    EXPECT_EQ(look.kind, fighter["Sex"].isOn() ? "man" : "woman") << id;
    const std::string head =
        StringFormat("{} {} {} {},{}", look.kind, look.style, look.extra, look.hair.r, look.hair.b);
    EXPECT_TRUE(heads.emplace(head, id).second) << id << " has the head of " << heads[head];
  }
  for (const std::string& model : DataReader::getKeysOfTable("BattleModel")) {
    EXPECT_TRUE(hasOwnLook(model) || lookOfModel(model).has("monster")) << model << " has no row in looks.csv";
    lookOfModel(model);  // an unknown word in looks.csv is logged as an error
  }
}
