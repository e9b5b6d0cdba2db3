/*
 * Lists the idle pieces of the slot's type, and shows the strongest beside the one now in the
 * slot. The pieces are fetched and sorted once on opening, and the grid's icons follow that order.
 * A tap on an icon sends the request for its piece; the popup closes when the request has
 * succeeded, and stays open if it fails.
 */
#include "qel/gameplay/heroes/imprint/view/ImprintAddMediator.h"

#include <algorithm>

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/imprint/ImprintEvents.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"
#include "qel/gameplay/shared/popups/AttrLines.h"

void ImprintAddMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _data = data;
  _schoolIndex = _imprintSystem->findSchoolIndex(data["schoolId"].text());
  _pieces = _imprintSystem->getBagListByType(data["type"].text(), true);
  // The stable sort keeps the order by level and experience among pieces with equal combat.
  std::ranges::stable_sort(_pieces, std::greater<>(), ImprintParts::getCombat);
  bindFrame(Strings::get(data["uid"] ? "Signet_ChangeTitle" : "Signet_AddTitle",
                         {{"type", NewSchoolImprintSystem::getArrNameByType(data["type"].text())}}));
  child("main.choice")->setVisible(!_pieces.empty());
  // Leaving here also protects `front()` below, which needs at least one piece.
  if (_pieces.empty()) return showEmptyNote(child("main.empty"), Strings::get("Signet_AddEmpty"));

  const auto& inlaid = _imprintSystem->getSlotInfo(_schoolIndex, data["posIndex"].asInt32()).getSchoolSignetPiece();
  showPiece("main.choice.best", &_pieces.front());
  showPiece("main.choice.inlaid", inlaid ? &*inlaid : nullptr);
  const auto bindIcon = [this](BaseIconWidget* icon, int index, const Value&) {
    // The icon's index is used as an index into `_pieces`, so that list must keep its order while
    // the grid is shown.
    ui::onTap(*this, icon, [this, index] { inlay(_pieces.at(static_cast<size_t>(index))); });
  };
  Value icons = Value::list();
  for (const SignetRecord& piece : _pieces) icons.add(ImprintParts::describeIcon(piece));
  bindWidget<IconGridWidget>("main.choice.grid", {.columns = 3, .update = bindIcon})->refresh(icons);
}

void ImprintAddMediator::showPiece(std::string_view path, const SignetRecord* piece) {
  child(path)->setVisible(piece);
  if (!piece) return;
  Node* card = child(path)->child("piece");
  ImprintParts::showIcon(*this, card->child("icon"), *piece);
  card->setText("txt_name", ImprintParts::getPieceName(piece->id));
  card->setText("txt_combat", ImprintParts::getCombatText(*piece));
  AttrLines::fill(card->child("attrs"), getPieceAttributes(piece->id, piece->level),
                  {.ground = Ground::kLight, .fontSize = 19, .lineHeight = 25});
}

void ImprintAddMediator::inlay(const SignetRecord& piece) {
  // The chord is noted before the request, since the answer has already updated the school when
  // this callback runs. From 2 to 3 sends the event; an equal or lower chord just closes the
  // popup.
  const auto done = whileAlive([this, chordBefore = _imprintSystem->getSchoolInfo(_schoolIndex).getChord()] {
    if (_imprintSystem->getSchoolInfo(_schoolIndex).getChord() > chordBefore) dispatch(Event(EVT_SCHOOL_CHORD__SUCC));
    close();
  });
  const std::string_view schoolId = _data["schoolId"].text(), slotId = _data["slotId"].text();
  const int slotIndex = _data["posIndex"].asInt32();
  // The `uid` is that of the piece now in the slot, so its presence decides between replacing and
  // adding.
  if (_data["uid"])
    _imprintSystem->requestImprintChange(schoolId, slotId, _data["uid"].text(), piece.uid, slotIndex, done);
  else
    _imprintSystem->requestImprintAdd(schoolId, slotId, piece.uid, slotIndex, done);
}
