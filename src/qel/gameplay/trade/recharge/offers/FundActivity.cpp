/*
 * Derives the state of the fund's rows at each call from the claimed ids and the current combat of
 * the player's best heroes. The red point uses these same rows, so it follows the combat without
 * new data from the server.
 */
#include "qel/gameplay/trade/recharge/offers/FundActivity.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/recharge/controller/Membership.h"

void FundActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _isPurchased = data["kept"]["isPurchased"].asFlag(_isPurchased);
  for (const auto& [id, isClaimed] : data["kept"]["claimed"].entries()) _claimed.insert(id);
}

std::vector<Ref<ActivityTask>> FundActivity::getSortActivityList() const {
  using enum ActivityTaskStatus;
  std::vector<Ref<ActivityTask>> rows;
  for (const std::string& id : ConfigReader::getKeysOfTable("FundTask")) {
    const Ref<ActivityTask>& row = rows.emplace_back(make<ActivityTask>(id, "FundTask"));
    const bool isReached = getPlayer()->getTopHeroesCombat() >= getTarget(*row);
    // The claim is checked first, so a claimed row stays claimed even if the combat drops below
    // its target. With a combat of 5000, an unclaimed target of 4000 is ready and one of 6000 is
    // unfinished.
    row->setStatus(_claimed.contains(id) ? kGet : isReached ? kFinishNotGet : kUnfinish);
  }
  std::ranges::stable_sort(rows, ActivityTask::comesBefore);
  return rows;
}

bool FundActivity::hasRedPoint() const {
  return _isPurchased && _membership->getMember().getIsMember() &&
         std::ranges::any_of(getSortActivityList(),
                             [](const auto& row) { return row->getStatus() == ActivityTaskStatus::kFinishNotGet; });
}
