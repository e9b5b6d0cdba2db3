#include <gtest/gtest.h>

#include "foundation/Random.h"
#include "qel/battle/core/players/SkillCardWindow.h"

namespace {

// Three cards of one fighter. The window only compares their skills, so these needn't be real ones.
class SkillCardWindowTest : public testing::Test {
 protected:
  SkillCardWindowTest() {
    int cost = 0;
    for (SkillData& card : data) {
      card.cost = cost += 1000;
      card.id = Name::of(std::to_string(cost));
      window.addCard({&card, reinterpret_cast<BattleSkill*>(&card)});
    }
  }
  std::string cards() const {
    std::string text;
    for (int i = 1; i <= window.getMaxIndex(); ++i)
      text += window.getCard(i) ? std::string(window.getCard(i)->getId().text()) + " " : "- ";
    return text;
  }

  SkillData data[3];
  SkillCardWindow window;
  Random random{1};
};

}  // namespace

TEST_F(SkillCardWindowTest, DealsByWeightAndNoCardTwiceWhileOthersAreLeft) {
  data[0].weight = 0;
  data[1].hidden = true;
  EXPECT_TRUE(window.refresh(2, random));
  EXPECT_EQ(cards(), "3000 3000 ");
  data[0].weight = data[1].weight = 1;
  data[1].hidden = false;
  window.takeChanges();
  EXPECT_FALSE(window.refresh(2, random));  // cards that weren't used stay
  window.setStatus(1, CardStatus::kUsed);
  EXPECT_TRUE(window.refresh(3, random));
  EXPECT_EQ(window.takeChanges(), 0b101u);
  EXPECT_NE(cards().find("1000"), std::string::npos);
  EXPECT_NE(cards().find("2000"), std::string::npos);
}

TEST_F(SkillCardWindowTest, ARenewedCardTakesItsOwnSlotThenAUsedOneThenAny) {
  const SkillCard card = window.getAllCards()[0];
  EXPECT_FALSE(window.renew(card, random));  // the window has no slots yet
  data[0].weight = 0;
  window.refresh(2, random);
  window.setStatus(2, CardStatus::kUsed);
  const uint64_t state = random.getState();
  EXPECT_TRUE(window.renew(card, random));
  EXPECT_EQ(window.getCard(2)->getId().text(), "1000");
  window.setStatus(1, CardStatus::kUsed);
  EXPECT_TRUE(window.renew(card, random));
  EXPECT_EQ(window.getCard(1)->status, CardStatus::kUsed);
  EXPECT_EQ(random.getState(), state);
}
