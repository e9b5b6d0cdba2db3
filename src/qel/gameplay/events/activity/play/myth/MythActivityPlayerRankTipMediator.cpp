/*
 * Shows the members' ranking that the caller has already loaded into the activity, and asks for
 * further pages as the list is scrolled. Rows, own record and the club's place are all read from
 * the shared model, so a response only has to trigger a redraw. One flag keeps requests from
 * overlapping. The popup closes by itself when the activity closes or the player is found to have
 * left the club.
 */
#include "qel/gameplay/events/activity/play/myth/MythActivityPlayerRankTipMediator.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/controller/MythActivitySystem.h"
#include "qel/gameplay/events/activity/play/myth/MythActivityCells.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "story/StoryDirector.h"

namespace {

constexpr const char* kMemberCell = "asset/ui/MythClubPlayerRankCell.csb";
// Fewer members still give four rows: with two members, rows 3 and 4 have no record and are drawn
// empty.
constexpr int kLeastMemberRows = 4;
constexpr float kMemberRowHeight = 70;

}  // namespace

void MythActivityPlayerRankTipMediator::enterWithData(const Value& data) {
  using Self = MythActivityPlayerRankTipMediator;
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("KingRankClubRank_InnerRank"));
  _myth = Ref<MythActivity>(_activitySystem->getActivityById<MythActivity>(data["activityId"].text()));
  // Without the activity there is no ranking to read, so only the frame is set up. Everything
  // below, and every later callback, relies on _myth being set.
  if (!_myth) return;
  _myth->whenClosed(whileAlive([this] { close(); }));
  _childId = data["activityChildId"].asText();
  auto countRows = [this] { return static_cast<size_t>(std::max(getRanking().getRecordCount(), kLeastMemberRows)); };
  _table = LuaTableView::placeOn(child("main.list"), {.cellNumFunc = whileAlive(countRows),
                                                      .cellTemplate = Layouts::load(kMemberCell),
                                                      .fillCell = bind(&Self::fillCell),
                                                      .nextPageFunc = bind(&Self::requestNextPage)});
  _table->setName("table");
  _table->reloadData();
  child("main.own")->addChild(Layouts::load(kMemberCell));
  // Remember the height before showOwnRow, which may move the node. Later calls start from this
  // value, so repeated refreshes don't push the place lower each time.
  _placeY = child("main.place")->getPosition().y;
  showOwnRow();
  setText("main.txt_heading", Strings::get(isKingRank() ? "KingRank_UI_01" : "MythRank_Energy"));
  // The id is empty when the club has no place; the reward row then stays unfilled.
  if (const Value& rewardId = data["rewards"]; rewardId.isOn())
    fillRewardRow(*this, child("main.rewards"), ConfigReader::getRecordById("Reward", rewardId.text())["Content"],
                  TextAlign::kRight);
  // The event serves only as a cue to check the membership again.
  mapEventListener(EVT_REDPOINT_REFRESH, &Self::onClubChanged);
}

void MythActivityPlayerRankTipMediator::showOwnRow() {
  MythPlayerActivityCell::refreshView(child("main.own")->getChildren()[0].get(), &getRanking().getSelfRecord(), true);
  showClubPlace();
}

// The text of the gap appears only for a ranked club whose record carries a difference. Otherwise
// it is hidden, and the place moves down by 14 into the room left free. This runs again with each
// new page, since the own record is replaced along with the rows.
void MythActivityPlayerRankTipMediator::showClubPlace() {
  constexpr float kLowerWithoutGap = 14;
  const MythPlayerRankRecord& own = getRanking().getSelfRecord();
  const bool isRanked = own.getClubRank() > 0, hasGap = isRanked && own.getDiffer();
  setText("main.place.txt_place", isRanked ? std::to_string(own.getClubRank()) : Strings::get("RankList_NotRanked"));
  child("main.place")->setPosition(child("main.place")->getPosition().x, hasGap ? _placeY : _placeY - kLowerWithoutGap);
  child("main.txt_gap")->setVisible(hasGap);
  if (!hasGap) return;
  child<RichText>("main.txt_gap")
      ->setString(Strings::get(isKingRank() ? "KingRank_UI_02" : "MythRank_UI_1",
                               {{"fontName", DEFAULT_TTF_FONT},
                                {"clubName", GameStyle::escapeMarkup(own.getPreName())},
                                {"floorCount", *own.getDiffer()}}));
}

void MythActivityPlayerRankTipMediator::fillCell(Node* cell, int index) {
  // Rows count from 0 and places from 1, so row 0 shows place 1. The record is null for the filler
  // rows of a short list.
  const MythPlayerRankRecord* record = getRanking().getRecordByRank(index + 1);
  MythPlayerActivityCell::refreshView(cell, record, record && record->getRid() == _myth->getPlayer()->getRid());
  // The tap does nothing but play a sound, and filler rows stay silent.
  ui::onTap(
      *this, cell, [] {}, record ? "Se_Click_Open_2" : "");
}

void MythActivityPlayerRankTipMediator::requestNextPage() {
  const int count = getRanking().getRecordCount();
  // The table may ask again while a response is pending, which would load the same places twice.
  // Nothing is asked either once the loaded rows reach the total.
  if (_isAsking || count >= getRanking().getMaxCount() || !getRanking().getDataEnough()) return;
  _isAsking = true;
  // The count is captured now, because by the time the response is handled the model already holds
  // the new rows, and showNextPage needs the difference.
  _activitySystem->getMythActivitySystem()->requestMythPlayerRankData(
      _myth->getId(), _childId, count + 1, count + 21, whileAlive([this, count](const Response& response) {
        // Reset the flag on failure too, or no further page could ever be requested.
        _isAsking = false;
        if (response.isSuccess()) showNextPage(count);
      }));
}

// Shows a further page. The list scrolls to where its first new rows come into view.
void MythActivityPlayerRankTipMediator::showNextPage(int countBefore) {
  showOwnRow();
  _table->reloadData();
  const auto newRows = float(getRanking().getRecordCount() - countBefore);
  // With 20 new rows the offset is (1.2 - 20) * 70 = -1316. With one new row or none the sum would
  // be positive, and the minimum holds it at 0.
  _table->setContentOffset({0, std::min(1.2f - newRows, 0.f) * kMemberRowHeight});
}

void MythActivityPlayerRankTipMediator::onClubChanged() {
  if (!_storyDirector->ask("isInClub").isOn()) close();
}
