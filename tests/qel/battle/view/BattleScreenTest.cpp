#include "foundation/Format.h"
#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/gameplay/stage/controller/StageSystem.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "tests/support/GameTest.h"

// Plays whole battles on the real screen, with taps as a player does them.
class BattleScreenTest : public GameTest {
 protected:
  void begin(const std::string& point, bool isAuto, const std::string& speed = "S1") {
    system<StageSystem>().startSampleBattle(point, {.isAuto = isAuto, .speed = speed, .isSettled = false});
    step(0.1);
  }

  BattleMainMediator& screen() const {
    Ref<BaseSceneMediator> scene = game().getInjector()->getInstance<BaseSceneMediator>("activeScene");
    return dynamic_cast<BattleMainMediator&>(*scene->getViewMediator(scene->getTopView()));
  }

  // The first card that can be paid now; "" for none.
  std::string findCard() const {
    std::string path;
    screen().getContext()->get<BattleOpLayer>()->getRoleList()->visitPlusWidget([&](RolePlusWidget& fighter) {
      if (fighter.getDisabled()) return;
      fighter.visitCards([&](Node* slot, SkillCardWidget* card, int) {
        if (path.empty() && card && card->isNormalState() && card->isEnergyEnough() && !card->isBuffLocked())
          path = "listnode." + fighter.getRoleId() + "." + slot->getName();
      });
    });
    return path;
  }

  // Plays every card that it can until the result stands there.
  int playByHand() {
    int cards = 0;
    for (int i = 0; i < 1500 && topView() != "stageResultView"; ++i) {
      if (std::string card = findCard(); !card.empty()) tap(card), ++cards;
      step(0.4);
    }
    return cards;
  }
};

class StagePointTest : public BattleScreenTest, public testing::WithParamInterface<const char*> {};

TEST_P(StagePointTest, IsPlayedToItsResultByTapsOnCards) {
  begin(GetParam(), false);
  EXPECT_GT(playByHand(), 3);
  EXPECT_EQ(topView(), "stageResultView") << screen().getLogicTime() << screen().isAuto();
  tap("main.btn_home");
  EXPECT_EQ(topView(), "homeView");
}

INSTANTIATE_TEST_SUITE_P(MainLine, StagePointTest, testing::Values("M01P01", "M01P02", "M01P03", "M01P04"),
                         [](const auto& info) { return std::string(info.param); });

TEST_F(BattleScreenTest, AutomaticPlayWins) {
  begin("M01P03", true, "S3");
  for (int i = 0; i < 200 && topView() != "stageResultView"; ++i) step(0.5);
  EXPECT_EQ(text("main.txt_title"), "Victory");
}
