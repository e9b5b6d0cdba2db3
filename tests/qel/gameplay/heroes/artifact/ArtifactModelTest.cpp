#include <tuple>

#include "foundation/Json.h"
#include "qel/gameplay/heroes/artifact/model/artifact/Artifact.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "qel/gameplay/heroes/artifact/model/log/ArtifactLog.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "tests/support/GameTest.h"

class ArtifactModelTest : public GameTest {
 protected:
  static Value json(const char* text) { return parseJson(text); }
};

TEST_F(ArtifactModelTest, LockAndStageSayWhatCanBeDone) {
  struct Case {
    const char* data;
    bool showLockView, canUnLock, canUp, canUpExp, canUpPoint, canRset;
  };
  for (const Case& rule : std::initializer_list<Case>{
           {R"({"lock":0,"stage":2})", true, false, false, true, false, false},
           {R"({"lock":1,"stage":0})", true, true, false, true, false, false},
           {R"({"lock":1,"stage":1})", false, false, true, false, false, false},
           {R"({"lock":2,"stage":1,"exp":20})", false, false, false, false, true, false},
           {R"({"lock":2,"stage":1,"artiPoints":{"Arti_H006_P1":{"level":1},"Other":{"level":9}}})", false, false,
            false, true, false, true},
           {R"({"lock":2,"stage":1,"level":999})", false, false, false, false, false, false},
       }) {
    const auto camera = make<Artifact>("Arti_H006");
    camera->synchronize(json(rule.data));
    EXPECT_EQ(std::tuple(camera->showLockView(), camera->canUnLock(), camera->canUp(), camera->canUpExp(),
                         camera->canUpPoint(), camera->canRset()),
              std::tuple(rule.showLockView, rule.canUnLock, rule.canUp, rule.canUpExp, rule.canUpPoint, rule.canRset))
        << rule.data;
  }
}

TEST_F(ArtifactModelTest, ASpecialStageCountsOnlyWithEveryPointPlaced) {
  const auto bell = make<ArtifactSorvane>("Arti_H003");
  Value block = json(R"({"lock":2,"stage":2,"level":24})"), places;
  for (const auto& point : bell->getPointArray()) {
    block.edit("artiPoints").edit(point->getId()).set("level", 3);
    places.set(std::to_string(places.size()), point->getId());
  }
  bell->synchronize(block.set("pos", json(R"({"0":"Arti_H003_P4"})")));
  EXPECT_EQ(bell->getUnLockPoint(1), "Arti_H003_P4");
  EXPECT_EQ(bell->hasRareityEffect(), "Arti_H003_Stage1");
  EXPECT_TRUE(bell->canIntoHarem());

  bell->synchronize(Value::map({{"pos", places}, {"activateHarem", 1}}));
  EXPECT_EQ(bell->hasRareityEffect(), "Arti_H003_Stage2");
  EXPECT_FALSE(bell->canIntoHarem());
}

TEST_F(ArtifactModelTest, KidsWhoNeedThePlayerComeFirst) {
  const auto owner = make<Player>();
  const auto nursery = make<ArtifactKidNursery>(owner.get());
  Value kids =
      json(R"({"9":{"name":"A"}, "10":{"name":"A"}, "new":{"name":"A","createTime":5}, "rested":{"name":"A","power":1},
                        "top":{"name":"A","level":5}, "nameless":{}})");
  for (const Value names = kids; const auto& [uid, kid] : names.entries()) kids.edit(uid).set("configId", "Kid1");
  nursery->synchronize(Value::map({{"kindergarten", Value::map({{"babys", kids}})}}));
  std::string order;
  for (const auto& kid : nursery->getGrowingKidList().getSortedKidList(100)) order += kid->getUid() + " ";
  EXPECT_EQ(order, "nameless top rested new 10 9 ");
}

TEST_F(ArtifactModelTest, AnAlbumTakesOnlyItsOwnPhotosAndOnlyWhole) {
  const auto album = make<ArtifactLog>("Album_H003");
  EXPECT_FALSE(album->getCover());
  album->synchronize(json(R"({"artiLogDetail":{"Photo_H003_2":{"time":1,"read":1},"Photo_H006_1":{"time":1}}})"));
  album->synchronize(json(R"({"artiLogDetail":{"Photo_H003_2":{"read":2}}})"));
  EXPECT_EQ(takeComplaints().size(), 1u);
  EXPECT_EQ(album->getUnlockedLogCount(), 1);
  EXPECT_TRUE(album->hasNewLog());
  EXPECT_TRUE(album->getCover());
}
