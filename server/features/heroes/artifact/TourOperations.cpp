// Tours: a heroine walks through the town and meets an event of "TourEvent". An event with options waits in
// "develop.nursery.tourRecord.breakRecord" until the player has chosen one.

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "server/features/heroes/artifact/ArtifactCodes.h"
#include "server/features/heroes/artifact/Nursery.h"
#include "server/features/heroes/artifact/OwnedArtifact.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/world/Count.h"

namespace {

constexpr const char* kBreakRecord = "develop.nursery.tourRecord.breakRecord";

// `artifactId` serves as the mark. `chooseTourOption` empties it and leaves the rest of the record
// in place.
bool isTourBroken(const Record& player) { return player.get(kBreakRecord)["artifactId"].isOn(); }

// Events and options share this one map of marks.
RecordPath tourMarkOf(const Value& id) { return {"develop", "nursery", "tourRecord", "seen", id.text()}; }

OwnedArtifact drawTraveller(Record& player) {
  std::vector<std::string> ids;
  // An artifact without a stage, or still at stage 0, doesn't send its heroine on tours.
  for (const auto& [id, config] : DataReader::getDataTable("ArtifactMain").entries())
    if (player.get({"develop", "artifacts", id, "stage"}).isOn()) ids.push_back(id);
  Call::require(!ids.empty(), GS_TOUR_NO_HEROINE);
  return {player, Lots::pick(ids)};
}

// A player's very first tour brings a kid for certain, as long as a seat is free.
const Value& drawTourEvent(Record& player) {
  // "seen" comes into being when `makeTour` marks the first event, so the draw has to happen
  // before that.
  const bool isFirst = !player.get("develop.nursery.tourRecord.seen");
  const bool isLucky = Random::shared().random(100) <= DataReader::getConfigValue("Tour_KidChance").asInt();
  const bool bringsKid = (isFirst || isLucky) && Nursery(player).hasFreeSeat(ArtifactKidCategory::kGrowing);
  std::vector<const Value*> events;
  // The match works both ways. When a kid is due, only events with a kid are drawn; when it isn't,
  // or the list of growing kids is full, only events without one.
  for (const auto& [id, event] : DataReader::getDataTable("TourEvent").entries())
    if (event["BringsKid"].isOn() == bringsKid) events.push_back(&event);
  return *Lots::pick(events);
}

// Returns the next of the heroine's tour photos that the player lacks, or `Value()` if there is none.
Value findTourPhoto(const Record& player, const std::string& heroId) {
  // Goes through the albums and their photos in the order of the tables, so a heroine's photos
  // come one after another and not at random.
  for (const auto& [albumId, album] : DataReader::getDataTable("LogMain").entries())
    for (const Value& photoId : album["TourPhotos"].items())
      if (album["Flower"].text() == heroId &&
          !player.get({"develop", "artifactLogs", albumId, "artiLogDetail", photoId.text()}))
        return photoId;
  return {};
}

// Gives the player what an event or option brings, and returns it. `outcome` is the record of either.
Value payTourOutcome(Record& player, const OwnedArtifact& traveller, const Value& outcome) {
  // A photo takes the place of "Reward". Once the heroine has no photo left to give, the event or
  // option pays its "Reward" instead.
  const Value photoId = outcome["BringsPhoto"].isOn() ? findTourPhoto(player, traveller.getHero()) : Value();
  return Payout::give(player, photoId ? Payout::one(photoId) : outcome["Reward"]);
}

void breakTour(Record& player, const OwnedArtifact& traveller, const Value& event) {
  // The marks are read while they still tell of earlier tours; `makeTour` sets the event's own
  // mark only afterwards.
  Value record = Value::map({{"artifactId", traveller.getId()},
                             {"eventId", event["Id"]},
                             {"newEvent", !player.get(tourMarkOf(event["Id"]))}});
  // Options count from 1 in the record and in the player's request, but from 0 in the table:
  // "opt1" is `Options[0]`.
  for (int number : {1, 2}) {
    const Value& optionId = event["Options"][number - 1];
    const std::string key = "opt" + std::to_string(number);
    // An option is marked when it is chosen, not when it is shown, so one that was passed over
    // still counts as a first appearance next time.
    record.set(key, optionId).set(key + "FirstAppearance", !player.get(tourMarkOf(optionId)));
  }
  player.set(kBreakRecord, record);
}

Value makeTour(Record& player) {
  // Only one event can wait at a time; another tour could overwrite the record of the unanswered
  // one.
  Call::require(!isTourBroken(player), GS_TOUR_UNANSWERED);
  // Drawn before the energy is used, so a player without a heroine is refused before any is spent.
  const OwnedArtifact traveller = drawTraveller(player);
  Count(player, "TourPower").use(1, GS_TOUR_NO_ENERGY);
  const Value& event = drawTourEvent(player);
  Value tour = Value::map({{"artifactId", traveller.getId()}, {"eventId", event["Id"]}});
  if (event["Options"].empty())
    tour.set("rewards", payTourOutcome(player, traveller, event));
  else
    breakTour(player, traveller, event);
  // The kid arrives at once, even if the event has options and its rewards wait for the choice.
  if (event["BringsKid"].isOn()) tour.set("kidUid", Nursery(player).welcomeKid(traveller.getCharm()));
  player.update(tourMarkOf(event["Id"]), 1);
  Deeds::note(player, "toured");
  return tour;
}

Value tourOnce(Call& call) { return Value::map({{"tours", Value::list({makeTour(call.player)})}}); }

Value tourWhileEnergyLasts(Call& call) {
  // The first tour is made without a look at the energy, so that a player who has none gets the
  // refusal of `makeTour`. The loop checks beforehand, since a refusal there would spoil a request
  // that has already made tours. It also ends at the first event that waits for a choice.
  Value tours = Value::list({makeTour(call.player)});
  while (!isTourBroken(call.player) && Inventory::count(call.player, "IR_TourPower") > 0)
    tours.add(makeTour(call.player));
  return Value::map({{"tours", tours}});
}

Value chooseTourOption(Call& call) {
  const int64_t number = call.integer("option", 1, 2);
  Call::require(isTourBroken(call.player), GS_ARTIFACT_NOT_NOW);
  Value record = call.player.get(kBreakRecord);
  const Value optionId = record["opt" + std::to_string(number)];
  // The traveller is the one noted when the tour broke off, not a new draw, so a photo still
  // belongs to the heroine who met the event.
  const OwnedArtifact traveller(call.player, record["artifactId"].text());
  const Value rewards =
      payTourOutcome(call.player, traveller, DataReader::getRecordById("TourOption", optionId.text()));
  const Value tour = Value::map({{"artifactId", traveller.getId()},
                                 {"eventId", record["eventId"]},
                                 {"optionId", optionId},
                                 {"rewards", rewards}});
  call.player.update(tourMarkOf(optionId), 1);
  // Emptying the id lets the next tour begin.
  call.player.set(kBreakRecord, record.set("artifactId", ""));
  return Value::map({{"tours", Value::list({tour})}});
}

Value fillTourEnergy(Call& call) {
  Count energy(call.player, "TourPower");
  // Checked before the item is taken, so it isn't spent on a full store of energy.
  Call::require(energy.getLeft() < energy.getLimit(), GS_ENERGY_FULL);
  Inventory::take(call.player, DataReader::getConfigValue("Tour_EnergyItem").text(), 1);
  // One item fills up whatever is missing: with 3 left of 10 it adds 7, with 9 left only 1.
  energy.add(energy.getLimit() - energy.getLeft());
  return {};
}

}  // namespace

extern const Operations kTourOperations = Operations()
                                              .lockedBy("Artifact_System")
                                              .on(14501, chooseTourOption)
                                              .on(14507, fillTourEnergy)
                                              .on(14519, tourOnce)
                                              .on(14520, tourWhileEnergyLasts);
