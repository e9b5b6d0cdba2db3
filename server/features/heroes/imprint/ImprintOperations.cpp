/*
 * Moves imprint pieces between a player's bags and the slots of the schools, strengthens them,
 * awakens schools and hands out pieces as rewards. A request about a slot starts with a
 * CalledSlot, which turns the ids into a place under "schoolImprint" and refuses slots that aren't
 * open. Pieces enter and leave the bags through Imprints, and a request that changes something
 * ends with answerWithImprints. chooseFood changes nothing: it proposes the uids that a client can
 * then send to strengthenPiece.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/LeastMissed.h"
#include "server/core/Call.h"
#include "server/features/heroes/imprint/Imprints.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"

namespace {

// The open slot that a request names by `schoolId` and `slotId`.
class CalledSlot {
 public:
  explicit CalledSlot(Call& call) : _call(call) {
    const Value &school = call.record("NewSignetMain", "schoolId"), &slot = call.record("NewSignetSlot", "slotId");
    const auto slotIds = school["Slot"].items();
    const auto found = std::ranges::find(slotIds, slot["Id"]);
    // The two records are looked up independently, so a slot of another school must be refused
    // here.
    call.require(found != slotIds.end());
    _schoolId = school["Id"].text();
    // The stored key comes from the slot's place in the school's list, counted from 1, and not
    // from its id: the third slot gets toSlotKey(3). Reordering a school's `Slot` list would thus
    // move stored pieces to other slots.
    _key = ImprintRules::toSlotKey(static_cast<int>(found - slotIds.begin()) + 1);
    _type = slot["SignetType"].text();
    // Both levels must be reached: a slot of level 45 in a school of level 30 opens at 45.
    call.require(call.player["level"].asInt() >= std::max(school["UnlockLevel"].asInt(), slot["UnlockLevel"].asInt()),
                 Imprints::kSlotClosed);
  }

  bool isEmpty() const { return !_call.player.get(getPiecePath()); }
  // Experience pieces may feed any slot, other pieces only a slot of their own type.
  bool mayEat(const SignetRecord& piece) const { return piece.isExp() || piece.signetPieceType == _type; }

  // Returns the piece in the slot. Refuses the request unless it names this piece in the field `uidField`.
  SignetRecord requirePiece(std::string_view uidField) const {
    // The uid must match what is in the slot now, so a request based on an outdated view doesn't
    // act on a different piece.
    const Value piece = _call.player.get(getPiecePath());
    _call.require(piece["uid"].text() == _call.text(uidField), Imprints::kNoSuchPiece);
    return SignetRecord::fromServer(piece);
  }

  // Overwrites whatever is in the slot. The caller must first make sure that it is empty, or hold
  // the old piece.
  void inlayFromBag(std::string_view uidField) {
    const SignetRecord piece = Imprints::takeFromBag(_call.player, _call.text(uidField));
    _call.require(piece.signetPieceType == _type, Imprints::kWrongPiece);
    setPiece(piece);
  }

  void setPiece(const SignetRecord& piece) { _call.player.set(getPiecePath(), piece.toServer()); }
  void clear() { _call.player.erase(getPiecePath()); }

 private:
  RecordPath getPiecePath() const {
    return {"schoolImprint", "schools", _schoolId, "schoolSignetSlots", _key, "schoolSignetPiece"};
  }

  // A reference, so a CalledSlot must not outlive its request.
  Call& _call;
  // These view the text of configuration records, whereas `_key` is built in the constructor and
  // has to own its text.
  std::string_view _schoolId, _type;
  std::string _key;
};

// Renews first, so that the answer shows what follows from the request's change.
Value answerWithImprints(Call& call) {
  Imprints::renew(call.player);
  return call.player["schoolImprint"];
}

Value inlayPiece(Call& call) {
  CalledSlot slot(call);
  call.require(slot.isEmpty(), Imprints::kSlotTaken);
  slot.inlayFromBag("signetUid");
  return answerWithImprints(call);
}

// The room is tested before the piece moves. `piece` is a copy, so it outlasts the clearing of the
// slot.
Value takePieceOut(Call& call) {
  CalledSlot slot(call);
  const SignetRecord piece = slot.requirePiece("signetUid");
  call.require(Imprints::getRoom(call.player) > 0, GS_BAG_FULL);
  Imprints::putIntoBag(call.player, piece);
  slot.clear();
  return answerWithImprints(call);
}

// The old piece is read before the new one overwrites it. The new one leaves the bag before the
// old one enters, so the exchange needs no free room.
Value changePiece(Call& call) {
  CalledSlot slot(call);
  const SignetRecord old = slot.requirePiece("oldSignetUid");
  slot.inlayFromBag("newSignetUid");
  Imprints::putIntoBag(call.player, old);
  return answerWithImprints(call);
}

// Shared by chooseFood and strengthenPiece, so that food isn't proposed for a piece that can't
// grow.
SignetRecord requireGrowingPiece(const CalledSlot& slot) {
  const SignetRecord piece = slot.requirePiece("signetUid");
  Parameters::require(piece.level < ImprintRules::getMaxLevel(piece.id), Imprints::kAtTop);
  return piece;
}

std::vector<SignetRecord> listCheapFood(const Record& player, const CalledSlot& slot) {
  const Value imprint = player["schoolImprint"];
  std::vector<SignetRecord> food;
  // The experience bag comes first, and the stable sort below keeps this order among pieces of
  // equal worth, so experience pieces are eaten before others.
  for (const char* bag : {"expBag", "bag"})
    for (const auto& [uid, data] : imprint[bag].entries())
      if (SignetRecord piece = SignetRecord::fromServer(data); slot.mayEat(piece) && LeastMissed::mayPick(piece))
        food.push_back(std::move(piece));
  std::ranges::stable_sort(food, {}, [](const SignetRecord& piece) { return LeastMissed::getWorth(piece); });
  return food;
}

Value chooseFood(Call& call) {
  const CalledSlot slot(call);
  const SignetRecord piece = requireGrowingPiece(slot);
  // Aims at the next level and no further. If that takes 500 and the piece has 120, 380 are
  // lacking, and two pieces that yield 200 each suffice. If the food runs out earlier, the answer
  // names what there is.
  int64_t lacking = ImprintRules::getNextExp(piece.id, piece.level) - piece.currExp;
  Value uids = Value::list();
  for (const SignetRecord& food : listCheapFood(call.player, slot)) {
    if (lacking <= 0) break;
    lacking -= ImprintRules::getYield(food);
    uids.add(food.uid);
  }
  return Value::map({{"signetUids", uids}});
}

Value strengthenPiece(Call& call) {
  CalledSlot slot(call);
  SignetRecord piece = requireGrowingPiece(slot);
  std::vector<SignetRecord> eaten;
  // Each piece leaves the bag as it is read, so a uid that is named twice can't count twice.
  for (const Value& uid : call.list("signetUids").items()) {
    eaten.push_back(Imprints::takeFromBag(call.player, uid.text()));
    call.require(slot.mayEat(eaten.back()), Imprints::kWrongPiece);
  }
  call.require(!eaten.empty());
  const ImprintRules::Preview result = ImprintRules::previewStrengthening(piece.id, piece.level, piece.currExp, eaten);
  // The price is known only after the preview, which needs all the eaten pieces.
  if (result.gold > 0) Inventory::take(call.player, "IR_Gold", result.gold);
  // `piece` is a copy, so the new level and experience take effect when setPiece stores it.
  piece.level = result.level;
  piece.currExp = result.expLeft;
  slot.setPiece(piece);
  return answerWithImprints(call);
}

Value awakenSchool(Call& call) {
  const Value& config = call.record("NewSignetMain", "schoolId");
  const RecordPath school{"schoolImprint", "schools", config["Id"].text()};
  const int awakeLevel = call.player.get(school / "awakeLevel").asInt32();
  call.require(awakeLevel < DataReader::getConfigValue("SignetAwakeMaxLv").asInt(), Imprints::kAtTop);
  // The chord must equal the number of the school's resonance conditions, so all of them have to
  // be met. cmp_equal compares the signed value with the unsigned size correctly.
  call.require(std::cmp_equal(call.player.get(school / "chord").asInt(), config["ResonanceCondition"].size()),
               Imprints::kChordTooLow);
  call.require(call.player["level"].asInt() >= ImprintRules::getAwakePlayerLevel(awakeLevel), Imprints::kLevelTooLow);
  // Costs and reward are both those of the present level, which is why the level is raised last:
  // awakening from 2 to 3 uses the entries for 2.
  Payout::charge(call.player, ImprintRules::getAwakeCosts(config, awakeLevel));
  Payout::giveOrRefuse(call.player, ImprintRules::getAwakeConfig(config, awakeLevel)["Reward"]);
  call.player.set(school / "awakeLevel", awakeLevel + 1);
  return answerWithImprints(call);
}

// Room is counted in pieces and is the same for each kind, so the reward itself doesn't matter.
int64_t findRoomForPieces(const Record& player, const Value&) { return Imprints::getRoom(player); }

Value givePieces(Record& player, const Value& reward) {
  SignetRecord piece;
  // Each piece is made by itself, as each needs its own place in the bag. A reward without a level
  // asks for level 1.
  for (int64_t i = 0; i < reward["amount"].asInt(); ++i) {
    piece = Imprints::makePiece(player, reward["code"].text(), reward["level"].asInt32(1));
    Imprints::putIntoBag(player, piece);
  }
  // Reports the level that the last piece really has, since the reward may not name one.
  return Value::list({Value(reward).set("type", RewardType::kSignet).set("level", piece.level)});
}

// Runs at a change of level, which can open slots. Townsfolk are left out.
void openSlotsOfPerson(Record& player) {
  if (!Townsfolk::isOne(player.getId())) Imprints::renew(player);
}

// Brings the imprints up to date as soon as the feature opens, before the mail with the first
// pieces goes out.
void sendFirstPieces(Record& player) {
  Imprints::renew(player);
  Mail::send(player.getServer(), player.getId(), {.configId = "FirstImprints", .rewards = "Imprint_First"});
}

}  // namespace

extern const Operations kImprintOperations = Operations()
                                                 .on(Payout::kRoom, RewardType::kSignet, findRoomForPieces)
                                                 .on(Payout::kGive, RewardType::kSignet, givePieces)
                                                 .on(Players::kChanged, "level", openSlotsOfPerson)
                                                 .on(Players::kOpened, "SchoolLab_System", sendFirstPieces)
                                                 .lockedBy("SchoolLab_System")
                                                 .on(41200, inlayPiece)
                                                 .on(41201, takePieceOut)
                                                 .on(41202, changePiece)
                                                 .on(41203, chooseFood)
                                                 .on(41204, strengthenPiece)
                                                 .on(41205, awakenSchool);
