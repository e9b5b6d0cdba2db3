/*
 * Holds the schools and both bags, and derives from them one index of the signet pieces, idle or
 * in use. Each sync updates the schools and bags first and then rebuilds the index.
 */
#include "qel/gameplay/heroes/imprint/model/SchoolImprint.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

void replacePieces(SchoolImprint::Pieces& pieces, const Value& data) {
  if (!data) return;
  pieces.clear();
  for (const auto& [uid, piece] : data.entries()) pieces.emplace(uid, SignetRecord::fromServer(piece));
}

}  // namespace

void SchoolImprint::userInject() {
  // The schools must exist before the first sync, which walks this list and doesn't add to it.
  for (const auto& [id, config] : ConfigReader::getDataTable("NewSignetMain").entries())
    _list.emplace_back(id, *_player);
}

void SchoolImprint::sync(const Value& data) {
  for (NewSchoolImprintItemModel& school : _list) school.sync(data["schools"][school.getId()]);
  replacePieces(_imprintBag, data["bag"]);
  replacePieces(_expImprintBag, data["expBag"]);
  fillSignetBag();
}

void SchoolImprint::syncDel(const Value& data) {
  for (const auto& [uid, deleted] : data["bag"].entries()) _imprintBag.erase(uid);
  for (const auto& [uid, deleted] : data["expBag"].entries()) _expImprintBag.erase(uid);
  // Experience pieces never enter this index, so `expBag` isn't needed here.
  _signetBag.syncDel(data["bag"]);
}

void SchoolImprint::fillSignetBag() {
  _signetBag = {};
  for (const auto& [uid, piece] : _imprintBag) _signetBag.sync(piece, false);
  // Slots come after the bag, so a uid found in both ends up as in use.
  for (const NewSchoolImprintItemModel& school : _list)
    for (const ImprintPoint& point : school.getPointList())
      if (point.hasPiece()) _signetBag.sync(*point.getSchoolSignetPiece(), true);
}
