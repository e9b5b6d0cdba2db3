#include "qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.h"

#include "qel/assets/PlayerFacts.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/utils/qelAudio.h"

EquipPiecePopup::EquipPiecePopup() = default;
EquipPiecePopup::~EquipPiecePopup() = default;

void EquipPiecePopup::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _piece = Ref<EquipItem>(_equipSystem->getEquipByUid(data["equipUid"].asText()));
  if (!_piece) return close();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &EquipPiecePopup::onPlayerSynchronized);
  showPiece(data);
}

void EquipPiecePopup::onPlayerSynchronized(const Event& event) {
  if (_equipSystem->getEquipByUid(_piece->getUid()) != _piece.get()) return close();
  onPlayerChanged(event.getData()["player"]);
}

bool EquipPiecePopup::isAboutPiece(const Event& event) const {
  return event.getData()["equipUid"].text() == _piece->getUid();
}

void EquipPiecePopup::onClickDecompose() {
  qelAudio::play("Se_Click_Common_1");
  dispatch(PopupEvent("EquipmentDecomposeTipsView", Value::map({{"equipUid", _piece->getUid()}})));
}
