/*
 * Shows the piece in one slot with its combat value, level, experience and attributes, and offers
 * to take it out, change it or strengthen it. The opening data name the slot and are kept, because
 * the button handlers build their requests and the next view's data from them. Taking out waits
 * for the server, while the other two close this popup at once and lead to another view.
 */
#include "qel/gameplay/heroes/imprint/view/ImprintHandlingMediator.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"
#include "qel/gameplay/shared/popups/AttrLines.h"

void ImprintHandlingMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _data = data;
  const int schoolIndex = data["schoolIndex"].asInt32(), slotIndex = data["posIndex"].asInt32();
  const ImprintPoint& slot = _imprintSystem->getSlotInfo(schoolIndex, slotIndex);
  // An empty slot has nothing to handle, and reading its piece below would be undefined.
  if (!slot.hasPiece()) return close();
  // This refers to the record inside the slot, which the slot's next sync resets, so the button
  // callbacks mustn't capture it.
  const SignetRecord& piece = *slot.getSchoolSignetPiece();
  bindFrame(ImprintParts::getPieceName(piece.id));
  ImprintParts::showIcon(*this, child("main.icon"), piece);
  setText("main.txt_combat", ImprintParts::getCombatText(piece));
  setText("main.txt_level", ImprintParts::getLevelText(piece.level));
  NewSchoolImprintSystem::setTextColorByLevel(child<Text>("main.txt_level"), piece.level);
  setText("main.txt_exp", ImprintParts::getExpText(piece));
  child<Bar>("main.bar")->setPercent(ImprintParts::getExpPercent(piece));
  AttrLines::fill(child("main.attrs"), getPieceAttributes(piece.id, piece.level),
                  {.ground = Ground::kLight, .fontSize = 23, .lineHeight = 34});

  bindWidget<TwoLevelViceButton>("main.btn_down",
                                 {.text = Strings::get("Signet_TakeOut"), .onClick = [this] { onClickDown(); }});
  bindWidget<TwoLevelViceButton>("main.btn_change",
                                 {.text = Strings::get("Signet_Change"), .onClick = [this] { onClickChange(); }});
  bindWidget<TwoLevelMainButton>("main.btn_strengthen",
                                 {.text = Strings::get("Signet_UI_2"),
                                  .onClick = [this] { onClickStrengthen(); },
                                  .showAnim = !_imprintSystem->isMaxLevel(schoolIndex, slotIndex) &&
                                              _imprintSystem->getSlotCanLevelUp(schoolIndex, slotIndex)});
  // The indexes are copied into the callback, as these locals are gone once this method returns.
  RedPoint::addTo(child("main.btn_change"),
                  whileAlive([=, this] { return _imprintSystem->hasRedPointBySlotIndex(schoolIndex, slotIndex); }));
}

void ImprintHandlingMediator::onClickDown() {
  // The popup closes in the callback, so it stays open if the request fails.
  _imprintSystem->requestImprintDown(_data["schoolId"].text(), _data["slotId"].text(), _data["uid"].text(),
                                     _data["posIndex"].asInt32(), whileAlive([this] { close(); }));
}

void ImprintHandlingMediator::onClickChange() {
  close();
  // The data go on unchanged; their `uid` makes the next popup replace the piece instead of adding
  // one.
  dispatch(PopupEvent("ImprintAddView", _data));
}

void ImprintHandlingMediator::onClickStrengthen() {
  close();
  // The same position is called `posIndex` in this popup's data but `slotIndex` in those of the
  // strengthening screen.
  _imprintSystem->tryEnterStrong(Value::map({{"schoolIndex", _data["schoolIndex"]}, {"slotIndex", _data["posIndex"]}}));
}
