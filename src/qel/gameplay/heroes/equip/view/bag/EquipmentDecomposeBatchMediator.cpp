/*
 * Lets the player tick spare pieces and decompose them together. `_ticked` holds the chosen uids
 * and `_pieces` the icon data of the listed ones; every change to the ticks ends in `showTicks`,
 * which redraws the grid, the returned materials and the button. When the player's data is
 * synchronized, `listPieces` rebuilds the list and carries over the ticks that still apply. The
 * methods look pieces up by uid and use the result without a null check, so `_ticked` must hold
 * only uids that are in the bag.
 */
#include "qel/gameplay/heroes/equip/view/bag/EquipmentDecomposeBatchMediator.h"

#include <algorithm>
#include <tuple>

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/rules/LeastMissed.h"
#include "qel/utils/qelAudio.h"

void EquipmentDecomposeBatchMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Equipment_UI_Decompose"));
  // Runs when the grid updates an icon and reads `_ticked` at that moment, so a grid refresh is
  // enough to move the marks. The tap handler is set again too, since it holds the uid of the
  // piece shown.
  const auto markIcon = [this](BaseIconWidget* icon, int, const Value& info) {
    const std::string uid = info["uid"].asText();
    IconGridWidget::showMark(icon, "chosen", "asset/ui/common/img_icon_chosen.png", {0, 0, 104, 104},
                             _ticked.contains(uid));
    IconGridWidget::showMark(icon, "tick", "img_tick.png", {0, 56, 48, 48}, _ticked.contains(uid));
    ui::onTap(*this, icon, [this, uid] { onClickPiece(uid); });
  };
  _grid = bindWidget<IconGridWidget>("main.grid", {.columns = 7, .update = markIcon});
  bindWidget<ThreeLevelViceButton>("main.btn_all_r", {.text = Strings::get("Equipment_UI_AllR"),
                                                      .onClick = [this] { tickAllOf(EquipRarityType::R); }});
  bindWidget<ThreeLevelViceButton>("main.btn_all_sr", {.text = Strings::get("Equipment_UI_AllSR"),
                                                       .onClick = [this] { tickAllOf(EquipRarityType::SR); }});
  bindWidget<TwoLevelMainButton>("main.btn_decompose",
                                 {.text = Strings::get("Equipment_UI_Decompose"),
                                  .onClick = bind(&EquipmentDecomposeBatchMediator::onClickDecompose)});
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &EquipmentDecomposeBatchMediator::listPieces);
  listPieces();
}

void EquipmentDecomposeBatchMediator::listPieces() {
  std::vector<EquipItem*> spare =
      _equipSystem->getEquipBag()->getEquips([](const EquipItem& piece) { return !piece.hasOwner(); });
  // Lower rarity and level come first. The index settles ties between pieces with the same id, so
  // they keep their order when the list is rebuilt.
  std::ranges::sort(spare, {}, [](const EquipItem* piece) {
    return std::tuple(piece->getRarity(), piece->getLevel(), std::string_view(piece->getId()), piece->getIndex());
  });
  // Ticks are rebuilt from the spare pieces: if a and b were ticked and b has been decomposed or
  // put on, just a remains. This must precede `showTicks`, which looks up each ticked piece.
  const std::set<std::string> wereTicked = std::exchange(_ticked, {});
  _pieces = Value::list();
  for (const EquipItem* piece : spare) {
    // The uid is added to the icon data because `markIcon` and `tickAllOf` identify pieces by it.
    _pieces.add(piece->getIconInfo().set("uid", piece->getUid()));
    if (wereTicked.contains(piece->getUid())) _ticked.insert(piece->getUid());
  }
  showEmptyNote(child("main.grid"), spare.empty() ? Strings::get("Equipment_Tips_NoSpare") : "", Ground::kDark);
  showTicks();
}

void EquipmentDecomposeBatchMediator::showTicks() {
  _grid->refresh(_pieces, true);
  // The materials of all ticked pieces are gathered in one list, starting from nothing each time,
  // so unticking needs no subtraction.
  Value returned = Value::list();
  for (const std::string& uid : _ticked)
    addCosts(returned, _equipSystem->getEquipByUid(uid)->getGrowth().listDecomposed());
  fillRewardRow(*this, child("main.returned"), returned, TextAlign::kLeft);
  setText("main.txt_ticked", _ticked.empty() ? Strings::get("Equipment_Tips_TickSome")
                                             : Strings::get("Equipment_UI_Ticked", {{"count", _ticked.size()}}));
  child("main.btn_decompose")->setGray(_ticked.empty());
}

void EquipmentDecomposeBatchMediator::onClickPiece(const std::string& uid) {
  qelAudio::play("Se_Click_Common_1");
  // `erase` returns 0 if the piece wasn't ticked, so one call both tests and unticks.
  if (_ticked.erase(uid) == 0) _ticked.insert(uid);
  showTicks();
}

// Works as a switch for one rarity. The first tap adds the pieces that `LeastMissed::mayPick`
// allows; a tap that adds none unticks the rarity instead.
void EquipmentDecomposeBatchMediator::tickAllOf(int rarity) {
  qelAudio::play("Se_Click_Common_1");
  const size_t countBefore = _ticked.size();
  for (const Value& piece : _pieces.items())
    if (const std::string uid = piece["uid"].asText();
        piece["rarity"] == rarity && LeastMissed::mayPick(_equipSystem->getEquipByUid(uid)->getGrowth()))
      _ticked.insert(uid);
  // Unticking also covers pieces ticked by hand that `mayPick` refuses. With three R pieces, one
  // of them refused, the first tap ticks two; if the third is then ticked by hand, the next tap
  // clears all three.
  if (_ticked.size() == countBefore)
    std::erase_if(_ticked,
                  [&](const std::string& uid) { return _equipSystem->getEquipByUid(uid)->getRarity() == rarity; });
  showTicks();
}

void EquipmentDecomposeBatchMediator::onClickDecompose() {
  // The button is gray without ticks, but a tap that still arrives gets a hint instead of sending
  // an empty list.
  if (_ticked.empty()) return ui::toast(*this, "Equipment_Tips_TickSome");
  Value uids = Value::list();
  const char* question = nullptr;
  for (const std::string& uid : _ticked) {
    uids.add(uid);
    const EquipItem& piece = *_equipSystem->getEquipByUid(uid);
    // The question about magic outranks the one about rarity, whatever the order of the uids: it
    // replaces an earlier rare question, while the rare one is set only if there is none yet.
    if (!LeastMissed::mayPick(piece.getGrowth()))
      question = "Equipment_Tips_DecomposeMagic";
    else if (!question && piece.getRarity() >= EquipRarityType::SSR)
      question = "Equipment_Tips_DecomposeRare";
  }
  // The uids are captured as a copy, so a confirmation sends the pieces that were asked about even
  // if a synchronization has changed the ticks meanwhile.
  const auto decompose = [this, uids] { _equipSystem->requestDecomposeEquipInBatch(uids); };
  if (!question) return decompose();
  EquipParts::confirm(*this, Strings::get(question), decompose);
}
