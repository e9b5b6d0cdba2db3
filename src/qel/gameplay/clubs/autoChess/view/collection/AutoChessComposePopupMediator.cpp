#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessComposePopupMediator.h"

#include "qel/assets/rows/EmptyNote.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/clubs/autoChess/view/collection/CardFigures.h"
#include "qel/gameplay/clubs/autoChess/view/table/CardGridWidget.h"

void AutoChessComposePopupMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("AutoChess_ChooseMaterial"));
  _offers = listOffers(data);
  const auto makeCard = [this](int index) {
    const CardEntry& offer = _offers[static_cast<size_t>(index)];
    return Ref<Node>(CardFigures::createCard(offer.getId(), offer.quality, offer.count));
  };
  const auto choose = [this](int index) {
    const CardEntry& offer = _offers[static_cast<size_t>(index)];
    close(Value::map({{"id", offer.getId()}, {"quality", offer.quality}}));
  };
  bindWidget<CardGridWidget>("main.grid", {.columns = 5,
                                           .rowHeight = 174,
                                           .cardScale = 0.66f,
                                           .count = [this] { return _offers.size(); },
                                           .makeCard = makeCard,
                                           .onTap = choose})
      ->reload();
  if (_offers.empty()) showEmptyNote(child("main.grid"), Strings::get("AutoChess_NoMaterial"));
}

CardEntries AutoChessComposePopupMediator::listOffers(const Value& data) const {
  const auto type = static_cast<ComposeMaterialType>(data["materialType"].asInt32());
  const Value& card = data["cardData"];
  CardEntries offers = _autoChessSystem->getAutoChess().listFreeCopies();
  for (const auto& [otherType, material] : data["selectCache"].entries()) {
    const int taken = findCardEntry(offers, material["consumeCardId"].text(), material["consumeCardQuality"].asInt32());
    if (taken >= 0 && otherType != data["materialType"].asText()) --offers[static_cast<size_t>(taken)].count;
  }
  std::erase_if(offers, [&](const CardEntry& offer) {
    return offer.count <= 0 || !CardLibraryRules::isMaterial(type, offer.getId(), offer.quality, card["id"].text(),
                                                             card["quality"].asInt32() + 1);
  });
  sortCardEntries(offers, CardTabType::kStar);
  return offers;
}
