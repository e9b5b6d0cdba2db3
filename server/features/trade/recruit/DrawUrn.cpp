/*
 * Picks prizes by weight, with rules that can narrow or replace the pick. The constructor sorts
 * the rows of the card's content. Each draw() then moves the caller's counters on, tries the rules
 * in a fixed order, and picks a row and a prize within it, or the guaranteed hero. The counters
 * belong to the caller, who must load them before and save them after if they are to last.
 */
#include "server/features/trade/recruit/DrawUrn.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/RewardType.h"
#include "qel/rules/recruit/DrawRules.h"

namespace {

constexpr int kGoodRarity = 12;

int getWholeRarity(const Value& row) { return row["Kind"] == "FRAGMENT" ? 0 : row["Rarity"].asInt32(); }

}  // namespace

DrawUrn::DrawUrn(const Value& card, Guarantee guarantee, Random& random)
    : _card(card), _guarantee(std::move(guarantee)), _random(random) {
  // The lists hold pointers to the rows, not copies, so the rows must outlive the urn.
  for (const Value& row : DrawRules::getContent(card["Content"].text())) {
    _rows.push_back(&row);
    if (getWholeRarity(row) >= kGoodRarity) _goodRows.push_back(&row);
  }
}

DrawUrn::Prize DrawUrn::draw(Luck& luck) {
  const int64_t goodEvery = _card["Times"][1].asInt();
  ++luck.drawn;
  Prize prize;
  // This test comes first so that the countdown moves on every draw. From 3, two draws without a
  // top prize leave 1, and the third brings the hero.
  if (_guarantee.every > 0 && --luck.untilTopHero <= 0) {
    prize = drawGuaranteedHero();
  } else if (luck.drawn == 1 && _card["First"].isOn()) {
    prize = drawFrom({&DataReader::requireRecordById("DrawCardContent", _card["First"])});
    prize.row = nullptr;
  } else if (goodEvery > 0 && luck.drawn % goodEvery == 0) {
    prize = drawFrom(_goodRows);
    prize.row = nullptr;
  } else {
    prize = drawFrom(_rows);
  }
  // A top prize that comes by chance restarts the countdown too.
  if (prize.rarity >= DrawRules::kTopRarity) luck.untilTopHero = _guarantee.every;
  return prize;
}

Value DrawUrn::drawAll(Luck& luck) {
  Value rewards = Value::list();
  for (int64_t left = _card["Number"].asInt(); left > 0; --left) rewards.add(draw(luck).reward);
  return rewards;
}

DrawUrn::Prize DrawUrn::drawFrom(const std::vector<const Value*>& rows) {
  const Value* row = Lots::pickByWeight(
      rows, [](const Value* one) { return (*one)["Weight"].asInt(); }, _random);
  return {pickPrizeOf(*row), getWholeRarity(*row), row};
}

DrawUrn::Prize DrawUrn::drawGuaranteedHero() {
  const Value heroId = Lots::pick(_guarantee.heroIds.items(), _random);
  return {Value::map({{"code", heroId}, {"amount", 1}, {"type", RewardType::kHero}}),
          DataReader::requireRecordById("HeroBase", heroId)["Rarity"].asInt32()};
}

Value DrawUrn::pickPrizeOf(const Value& row) {
  const auto all = DrawRules::listPrizes(row).items();
  if (!_guarantee.isRateUp || getWholeRarity(row) < DrawRules::kTopRarity) return Lots::pick(all, _random);
  const bool wantsFeatured = _random.random(2) == 1;
  std::vector<Value> half;
  for (const Value& prize : all)
    if ((std::ranges::count(_guarantee.heroIds.items(), prize["code"]) > 0) == wantsFeatured) half.push_back(prize);
  // If all prizes of the row are featured, or none is, the chosen half can be empty. Then the
  // whole row counts.
  return half.empty() ? Lots::pick(all, _random) : Lots::pick(half, _random);
}
