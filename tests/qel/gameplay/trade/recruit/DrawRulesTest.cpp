#include <cmath>
#include <map>

#include "database/DataReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxMediator.h"
#include "qel/rules/recruit/DrawRules.h"
#include "server/features/trade/recruit/DrawUrn.h"
#include "tests/support/GameTest.h"

namespace {

using namespace RecruitPoolId;

const Value& cardOf(std::string_view id) { return DataReader::requireRecordById("DrawCard", id); }
const Value& settingsOf(const char* eventId) {
  return DataReader::requireRecordById("Activity", eventId)["ActivityConfig"];
}

TEST(DrawRulesTest, ThePriceIsTheFirstThatIsPossible) {
  const struct {
    const char* name;
    std::string_view pool;
    DrawStanding standing;
    DrawPriceOptions options;
    const char* costs;
  } cases[] = {
      {"free before coupons", kHeroDiamondOnce, {.freeTimes = 1, .coupons = 5}, {}, "IR_Diamond 0"},
      {"free skipped", kHeroDiamondOnce, {.freeTimes = 1, .coupons = 5}, {.skipFree = true}, "IM_DiamondDraw 1"},
      {"the day's isn't skipped", kHeroDiamondOnce, {.dailyFreeTimes = 1}, {.skipFree = true}, "IR_Diamond 0"},
      {"the day's ignored", kHeroDiamondOnce, {.dailyFreeTimes = 1}, {.ignoreDailyFree = true}, "IR_Diamond 280"},
      {"coupons before the sale", kHeroDiamondOnce, {.saleTimes = 1, .coupons = 1}, {}, "IM_DiamondDraw 1"},
      {"switch off", kHeroDiamondOnce, {.saleTimes = 1, .coupons = 9, .usesCoupons = false}, {}, "IR_Diamond 140"},
      {"gold still resting", kHeroGoldOne, {.freeTimes = 1, .lastFreeMs = 1}, {.curTimeMs = 300'000}, "IR_Gold 2000"},
      {"gold rested", kHeroGoldOne, {.freeTimes = 1, .lastFreeMs = 1}, {.curTimeMs = 300'001}, "IR_Gold 0"},
      {"only gold rests", kHeroDiamondOnce, {.freeTimes = 1}, {.curTimeMs = 1, .cdSeconds = 60}, "IR_Diamond 0"},
      {"just enough coupons", kSignetMulti, {.coupons = 10}, {}, "IM_SignetDraw 10"},
      {"topped up", kSignetMulti, {.coupons = 3}, {}, "IM_SignetDraw 3 IR_Diamond 1400"},
      {"not topped up when off", kSignetMulti, {.coupons = 3, .usesCoupons = false}, {}, "IR_Diamond 2000"},
  };
  for (const auto& one : cases) {
    std::string words;
    const Value costs = DrawRules::getToppedUpCosts(cardOf(one.pool), one.standing, one.options);
    for (const Value& cost : costs.items()) words += " " + cost["code"].asText() + " " + cost["amount"].asText();
    EXPECT_EQ(words.substr(1), one.costs) << one.name;
  }
}

TEST(DrawRulesTest, TheBarOfTheBoxesGoesFromMarkToMark) {
  const RecruitBoxes boxes{{10}, {20}, {40}, {60}, {100}};
  for (const auto& [draws, percent] :
       {std::pair{0, 0.f}, {5, 4.f}, {20, 28.f}, {30, 38.5f}, {99, 92.45f}, {100, 100.f}})
    EXPECT_FLOAT_EQ(RecruitHeroBoxMediator::getBarPercent(boxes, draws), percent) << "after " << draws << " draws";
}

// Has the game, since the published rates name their lines by its texts.
class DrawRatesTest : public GameTest {
 protected:
  using Shares = std::map<std::string, double>;
  static constexpr int kDraws = 100'000;

  // Draws many times. Returns how often each published line and each of the rarest prizes came, as a part of all draws
  // that no guarantee has decided. Also expects both guarantees to be kept.
  static Shares drawMany(std::string_view poolId, const DrawUrn::Guarantee& guarantee) {
    Random random(9);
    DrawUrn urn(cardOf(poolId), guarantee, random);
    DrawUrn::Luck luck{.untilTopHero = guarantee.every};
    const bool hasTenth = cardOf(poolId)["Times"].isList();
    std::map<const Value*, int> rows;
    Shares shares;
    int byChance = 0, dry = 0, broken = 0;
    for (int i = 1; i <= kDraws; ++i) {
      const DrawUrn::Prize prize = urn.draw(luck);
      broken += hasTenth && i % 10 == 0 && prize.rarity < 12;
      broken += ++dry == guarantee.every && std::ranges::count(guarantee.heroIds.items(), prize.reward["code"]) == 0;
      if (prize.rarity >= 13) dry = 0;
      if (!prize.row) continue;
      ++byChance;
      ++rows[prize.row];
      if (prize.rarity >= 13) ++shares[prize.reward["code"].asText()];
    }
    EXPECT_EQ(broken, 0) << "broken guarantees in the pool " << poolId;
    for (const auto& [row, count] : rows) shares[Strings::get((*row)["Line"].text())] += count;
    for (auto& [name, share] : shares) share /= byChance;
    return shares;
  }

  static void expectRate(Shares& drawn, const std::string& name, double published) {
    EXPECT_NEAR(drawn[name], published, 4 * std::sqrt(published / kDraws))
        << "the share that is drawn isn't the published one: " << name;
  }
  static void expectRates(Shares drawn, const Value& published) {
    double sum = 0;
    for (const Value& line : published.items()) {
      expectRate(drawn, Strings::get(line["desc"].text()), line["num"].asNumber());
      sum += line["num"].asNumber();
    }
    EXPECT_NEAR(sum, 1, 1e-9);
  }
};

TEST_F(DrawRatesTest, HeroesComeAsPublishedAndTheGuaranteesNeverFail) {
  Shares drawn = drawMany(kHeroDiamondMulti, {40, Value::list({"H105"})});
  drawn.merge(drawMany(kHeroGold, {}));
  double sum = 0;
  for (const Value& line : DataReader::getConfigValue("DrawCardRateShow").items()) {
    expectRate(drawn, Strings::get(line[0].text()), std::stod(line[1].asText()) / 100);
    sum += std::stod(line[1].asText());
  }
  EXPECT_NEAR(sum, 200, 1e-9);
}

TEST_F(DrawRatesTest, SoDoCapsulesAndTheHeroBox) {
  expectRates(drawMany(kEquipMulti, {}), DataReader::getConfigValue("DrawEquip_ProShow"));
  expectRates(drawMany(kSignetMulti, {}), DataReader::getConfigValue("DrawSignet_ProShow"));
  expectRates(drawMany("DrawCard_HeroBox_10", {}), settingsOf("HeroBox")["proShow"]);
}

TEST_F(DrawRatesTest, SoDoesEachHeroOfARateUp) {
  for (const char* id : {"RateUpSun", "RateUpMoon"}) {
    const Value& event = settingsOf(id);
    Shares drawn = drawMany("DrawCard_Up_10", {40, event["ShowSpecial"], true});
    expectRates(drawn, event["proShow"]);
    for (const Value& table : event["showrate"].items())
      for (const Value& hero : table["hero"].items()) expectRate(drawn, hero["ID"].asText(), hero["rate"].asNumber());
  }
}

}  // namespace
