/*
 * Starts the prologue by its event and plays it with taps in place of a player: once through to
 * the login, then up to the hinted card for a quick and a later player, and once with a fight that
 * is ended early. Story lines wait for a tap, so the long loops tap whichever control is waiting
 * before they let time pass. The battle's mediator is taken from the top view, so the battle has
 * to be on top before a test reaches for it.
 */
#include "engine/files/UserDefaults.h"
#include "engine/stage/StageProbe.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/BattleDelegate.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/battle/view/cards/RoleListWidget.h"
#include "qel/utils/Guide.h"
#include "story/StoryDirector.h"
#include "story/guide/GuideWidget.h"
#include "story/tools/StoryReading.h"
#include "tests/support/GameTest.h"

// Whatever the player does, the prologue ends at the login and isn't shown again.
TEST_F(GameTest, ThePrologueLeadsToTheLogin) {
  // Cleared first, so that the flag found at the end must have been set by this run.
  UserDefaults::erase("prologue");
  game().dispatch(Event(EVT_BEGIN_PROLOGUE));
  while (topView() != "battlePlayer") step(0.01);
  EXPECT_FALSE(scene().getTopView()->isVisible()) << "the battle must stay hidden while the film plays";
  int lights = 0;
  for (int i = 0; i < 3000 && topView() == "battlePlayer"; ++i) {
    step(0.1);
    if (Node* line = story::findWaitingControl()) StageProbe::tap(*line);
    auto* light = dynamic_cast<story::GuideWidget*>(scene().getView()->findDescendant("guide_light"));
    // Counts the passes that find the light, not separate hints. The block runs once, on the fifth
    // such pass, when the hint has been up for about 0.4 seconds.
    if (light && ++lights == 5) {
      takePicture("PrologueHint");
      EXPECT_NE(screen().find("Tamsel"), std::string::npos)
          << "the words must name Tamsel, who has just attacked on the bridge";
      const Rect card = light->getTouchArea();
      StageProbe::tapAt(card.middle());
      step(1);
      takePicture("PrologueCombo");
    }
    if (i == 60 || i == 45 || i == 300) takePicture("Prologue" + std::to_string(i));
  }
  EXPECT_GT(lights, 0);
  EXPECT_EQ(topView(), "loginView");
  EXPECT_TRUE(UserDefaults::getFlag("prologue"));
}

class PrologueHintTest : public GameTest, public testing::WithParamInterface<int> {};

// The parameter is the tenth of a second from which the player plays each card that they can pay.
TEST_P(PrologueHintTest, AQuickPlayerCanPlayMeisCardWhenToldTo) {
  game().dispatch(Event(EVT_BEGIN_PROLOGUE));
  while (topView() != "battlePlayer") step(0.01);
  auto& battle = dynamic_cast<BattleMainMediator&>(*scene().getViewMediator(scene().getTopView()));
  RoleListWidget& cards = *battle.getContext()->get<BattleOpLayer>()->getRoleList();
  const story::GuideWidget* light = nullptr;
  for (int i = 0; i < 3000 && !light; ++i) {
    if (Node* line = story::findWaitingControl()) StageProbe::tap(*line);
    // With 708, tapping starts after 70.8 seconds of steps; with 0 it starts in the first pass. A
    // slot may come without a card, hence the null check ahead of the energy check.
    cards.visitCards([i](Node* slot, SkillCardWidget* card, int) {
      if (i >= GetParam() && card && slot->isShown() && card->isEnergyEnough())
        StageProbe::tapAt(slot->getWorldBox().middle());
    });
    step(0.1);
    light = dynamic_cast<story::GuideWidget*>(scene().getView()->findDescendant("guide_light"));
  }
  ASSERT_TRUE(light);
  // Kept as a plain point, since it is needed again after the tap, when the light may be gone.
  const Vec2 card = light->getTouchArea().middle();
  cards.visitPlusWidget([&](RolePlusWidget& hero) {
    // Comparing the two answers checks both directions: H003's box must contain the point, and no
    // other hero's box may.
    EXPECT_EQ(hero.getView()->getWorldBox().contains(card), hero.getDataModel().getProtoId() == "H003");
  });
  takePicture("PrologueMei");
  // True if at least one card in its normal state lies under the hinted point. It is asked before
  // and after the tap, so the change shows that the tap took effect.
  const auto isReady = [&] {
    bool found = false;
    cards.visitCards([&](Node* slot, SkillCardWidget* widget, int) {
      found |= widget && widget->isNormalState() && slot->getWorldBox().contains(card);
    });
    return found;
  };
  EXPECT_TRUE(isReady());
  StageProbe::tapAt(card);
  step(0.3);
  EXPECT_FALSE(isReady()) << "the card must have been played";
}

// The first player would have no energy left when the hint comes, and the cards of the second one are cooling down.
INSTANTIATE_TEST_SUITE_P(Prologue, PrologueHintTest, testing::Values(0, 708));

TEST_F(GameTest, AFightThatEndsEarlyEndsThePrologueWithItsLineToo) {
  game().dispatch(Event(EVT_BEGIN_PROLOGUE));
  step(0.5);
  auto& battle = dynamic_cast<BattleMainMediator&>(*scene().getViewMediator(scene().getTopView()));
  // Story and scheduler are halted before the finish is reported by hand, so neither carries the
  // fight on in the meantime.
  system<story::StoryDirector>().getStoryAgent().stop();
  battle.stopScheduler();
  battle.getContext()->getBattleDelegate()->onBattleFinished(battle, {});
  // The closing line must be on the screen after these 7 seconds, and the login 5 seconds later.
  step(7);
  EXPECT_NE(screen().find("All Akira"), std::string::npos) << screen();
  step(5);
  EXPECT_EQ(topView(), "loginView");
}
