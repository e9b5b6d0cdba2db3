#include "qel/gameplay/social/friend/view/FriendBlackListMediator.h"

#include <algorithm>

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr size_t kBlockedARow = 3;

}  // namespace

void FriendBlackListMediator::enterWithData(const Value&) {
  _friendSystem->requestFriendBlackList(1, _friendSystem->getFriendModel()->getRequestCountPerTime(),
                                        whileAlive([this] { setupView({}); }));
}

void FriendBlackListMediator::setupView(const Data& data) {
  showFriendsSide(data);
  auto countRows = [this] {
    return (_friendSystem->getFriendModel()->getFriendList(kFriendType::kBlackList).size() + kBlockedARow - 1) /
           kBlockedARow;
  };
  _table = LuaTableView::placeOn(child("list"), {.cellNumFunc = whileAlive(countRows),
                                                 .cellTemplate = Ref<Node>(child("clone_row")),
                                                 .fillCell = bind(&FriendBlackListMediator::fillRow),
                                                 .nextPageFunc = bind(&FriendBlackListMediator::requestNextPage),
                                                 .gap = 6});
  refresh();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &FriendBlackListMediator::onSynchronized);
}

void FriendBlackListMediator::refresh() {
  FriendModel& model = *_friendSystem->getFriendModel();
  const bool isEmpty = model.getFriendList(kFriendType::kBlackList).empty();
  _shownCount = model.getFriendCount(kFriendType::kBlackList);
  setText("txt_count", Strings::get("BlackList_Count", {{"count", _shownCount}}));
  _table->reloadData(true);
  _table->setVisible(!isEmpty);
  showEmptyNote(child("list"), isEmpty ? Strings::get("BlackList_Empty") : "");
}

void FriendBlackListMediator::fillRow(Node* row, int index) {
  const std::vector<FriendRecord>& blocked = _friendSystem->getFriendModel()->getFriendList(kFriendType::kBlackList);
  for (size_t column = 0; column < kBlockedARow; ++column) {
    const size_t position = static_cast<size_t>(index) * kBlockedARow + column;
    Node* slot = row->child("slot" + std::to_string(column + 1));
    slot->setVisible(position < blocked.size());
    if (slot->isVisible()) fillSlot(slot, blocked[position]);
  }
}

void FriendBlackListMediator::fillSlot(Node* slot, const FriendRecord& record) {
  slot->setText("txt_name", record.getNickName());
  slot->child("head")->removeAllChildren();
  slot->child("head")->addChild(IconFactory::createPlayerIcon(
      Value::map({{"id", record.getHeadId()}, {"frameId", record.getHeadFrameId()}, {"level", record.getLevel()}})));
  ui::onTap(*this, slot->child("btn_remove"), [this, record] {
    qelAudio::play("Se_Click_Common_1");
    _friendSystem->askToUnblock(record.getRid(), record.getNickName());
  });
}

// Called when the player's data have changed. A player who was blocked from their card belongs in the open list, so
// it is fetched anew. A player who has left the list makes room for the next page.
void FriendBlackListMediator::onSynchronized() {
  FriendModel& model = *_friendSystem->getFriendModel();
  const int count = model.getFriendCount(kFriendType::kBlackList);
  if (count == _shownCount) return;
  const bool isLonger = count > _shownCount;
  refresh();
  if (!isLonger) return requestNextPage();
  const auto loaded = static_cast<int>(model.getFriendList(kFriendType::kBlackList).size());
  _friendSystem->requestFriendBlackList(1, std::max(loaded + 1, model.getRequestCountPerTime()),
                                        bind(&FriendBlackListMediator::refresh));
}

// If a page fails, `_isPending` stays set, and no further one is asked for.
void FriendBlackListMediator::requestNextPage() {
  if (_isPending || !_friendSystem->isDataEnough(kFriendType::kBlackList)) return;
  _isPending = true;
  FriendModel& model = *_friendSystem->getFriendModel();
  const auto loaded = static_cast<int>(model.getFriendList(kFriendType::kBlackList).size());
  _friendSystem->requestFriendBlackList(loaded + 1, loaded + model.getRequestCountPerTime(), whileAlive([this] {
                                          _isPending = false;
                                          refresh();
                                        }));
}
