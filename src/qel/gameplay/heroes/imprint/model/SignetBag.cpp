/*
 * Keeps the pieces in a map by uid and answers questions about them by running filters over it.
 * The results are pointers into the map, not copies. They last until their piece is erased or the
 * whole bag is replaced, as `SchoolImprint` does at each sync, so callers shouldn't store them.
 */
#include "qel/gameplay/heroes/imprint/model/SignetBag.h"

#include <algorithm>

void SignetBag::sync(const SignetRecord& record, bool isInUse) {
  // A known uid gets a new record and a new in-use mark, because a piece can move between bag and
  // slot.
  _pieceMap.insert_or_assign(record.uid, SignetPiece(record, isInUse));
}

void SignetBag::syncDel(const Value& data) {
  for (const auto& [uid, deleted] : data.entries()) _pieceMap.erase(uid);
}

const SignetPiece* SignetBag::getPieceById(std::string_view pieceId) const {
  const auto found = _pieceMap.find(pieceId);
  return found != _pieceMap.end() ? &found->second : nullptr;
}

std::vector<const SignetPiece*> SignetBag::getPieces(const Filter& filter) const {
  std::vector<const SignetPiece*> pieces;
  for (const auto& [uid, piece] : _pieceMap)
    if (filter(piece)) pieces.push_back(&piece);
  return pieces;
}

std::vector<std::string> SignetBag::getPieceIds(const Filter& filter) const {
  std::vector<std::string> ids;
  for (const SignetPiece* piece : getPieces(filter)) ids.push_back(piece->getId());
  return ids;
}

bool SignetBag::hasPieceByType(std::string_view pieceType, const std::set<std::string>& ignorePieces) const {
  return std::ranges::any_of(_pieceMap, [&](const auto& entry) {
    // `ignorePieces` holds uids, the keys of the map, not config ids.
    return !entry.second.getIsInUse() && entry.second.getType() == pieceType && !ignorePieces.contains(entry.first);
  });
}

std::vector<const SignetPiece*> SignetBag::getAllIdlePieces() const {
  return getPieces([](const SignetPiece& piece) { return !piece.getIsInUse(); });
}

std::vector<const SignetPiece*> SignetBag::getNotHasUpPieces() const {
  return getPieces([](const SignetPiece& piece) { return !piece.getIsInUse() && piece.getLevel() == 0; });
}
