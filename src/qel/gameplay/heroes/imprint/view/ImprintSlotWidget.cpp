/*
 * Draws one slot of a school's book from its point data and reacts to a tap on it. Each refresh
 * stores the school, the slot and the lock state, and a later tap uses these stored values, so the
 * widget must be refreshed whenever the point changes or a tap would open the popup for the old
 * state.
 */
#include "qel/gameplay/heroes/imprint/view/ImprintSlotWidget.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"

Ref<Node> ImprintSlotWidget::createWidgetNode() { return Layouts::load("asset/ui/imprint/slot.csb"); }

void ImprintSlotWidget::userInject() {
  ui::onTap(*this, getView(), [this] { onClickSlot(); });
}

void ImprintSlotWidget::refreshView(const ImprintPoint& data, int tabIndex, int posIndex) {
  constexpr const char* kFrameColors[kSLOTMAXNUM] = {"blue", "yellow", "red", "green", "purple", "orange"};
  _schoolIndex = tabIndex;
  _slotIndex = posIndex;
  _state = data.getLockState();
  const bool isLocked = _state == ImprintPointState::kLock, hasPiece = _state == ImprintPointState::kHasInlay;

  // `posIndex` counts from 1, so 1 picks "blue" and 6 picks "orange". A 0 or a value above
  // kSLOTMAXNUM would read outside the array.
  child<Image>("frame")->setPicture(StringFormat("imprint_slot_{}.png", kFrameColors[posIndex - 1]));
  child("frame")->setGray(isLocked);
  child("lock")->setVisible(isLocked);
  child("plus")->setVisible(_state == ImprintPointState::kCanInlay);
  child("icon")->setVisible(hasPiece);
  if (hasPiece) child<Image>("icon")->setPicture(NewSchoolImprintSystem::getImprintPic(data.getPieceId()));
  setText("txt_level", hasPiece ? ImprintParts::getLevelText(data.getLevel()) : "");
  setText("txt_desc", isLocked   ? std::to_string(data.getNeedLevel()) + Strings::get("Signet_UI_5")
                      : hasPiece ? ""
                                 : NewSchoolImprintSystem::getArrNameByType(data.getType()));
}

void ImprintSlotWidget::onClickSlot() {
  // A given callback replaces the popup entirely; the stored state and indexes are then not used.
  if (_onClick) return _onClick();
  _imprintSystem->openViewByState(_state, _schoolIndex, _slotIndex);
}
