/*
 * Sets up a slot from its config record, keeps it in step with the server's data, and derives a
 * piece's attributes from its level.
 */
#include "qel/gameplay/heroes/imprint/model/ImprintPoint.h"

#include "qel/base/config/ConfigReader.h"

ImprintPoint::ImprintPoint(std::string_view slotId, int pos) : _slotId(slotId), _pos(pos) {
  const Value& config = ConfigReader::requireRecordById("NewSignetSlot", slotId);
  _type = config["SignetType"].asText();
  _needLevel = config["UnlockLevel"].asInt32();
}

void ImprintPoint::sync(const Value& data) {
  // A missing status keeps the old one, whereas a missing piece empties the slot.
  if (data["status"]) _lockState = static_cast<ImprintPointState>(data["status"].asInt());
  _schoolSignetPiece.reset();
  if (const Value& piece = data["schoolSignetPiece"]) _schoolSignetPiece = SignetRecord::fromServer(piece);
}

AttrSum getPieceAttributes(std::string_view pieceId, int level) {
  return AttrSum(ImprintRules::getPieceConfig(pieceId)["SPieceAttr"].text(), level);
}
