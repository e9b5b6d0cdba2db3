#include "qel/gameplay/shared/entries/HubMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/shared/entries/EntryLook.h"
#include "qel/utils/Guide.h"

void HubMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  child<Image>("bg")->setPicture(_hub.backdrop);
  mapEventListener(EVT_REDPOINT_REFRESH, &HubMediator::refreshSoon);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &HubMediator::refreshSoon);
}

void HubMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get(_hub.titleKey),
                                             .currencyInfo = _hub.currencies,
                                             .onBack = whileAlive([this] { dismiss(); })});
  for (const EntryRow& row : EntryRow::readTable(*this, _hub.table)) {
    Ref<Node> card = child("clone_card")->clone();
    card->setName(row.getId());
    card->child<Image>("face.ground")->setPicture("bg_hub_card_" + row.getRecord()["Color"].asText() + ".png");
    child("cards")->addChild(card);
    row.bindTo(card.get());
    _cards.push_back({row, card.get()});
  }
  showCards();
  getView()->schedule(whileAlive([this](float) {
    if (_isStale && getView()->isShown()) showCards();
  }));
}

void HubMediator::didFinishLaunching(ViewTransitionType transition) {
  QelAreaViewMediator::didFinishLaunching(transition);
  if (!_hub.waitName.empty()) notifyWaiting(*this, _hub.waitName);
}

void HubMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  showCards();
  if (!_hub.waitName.empty()) notifyWaiting(*this, _hub.waitName);
}

void HubMediator::refreshSoon() { _isStale = true; }

void HubMediator::showCards() {
  _isStale = false;
  for (const Card& card : _cards) {
    EntryState state = card.row.getState();
    // A hub also shows cards that are still locked, unless they are only there at times.
    if (!card.row.getUnlock()) state.isShown = !card.row.getRecord()["IsOccasional"].isOn();
    showEntry(card.node, card.row, state);
  }
  arrangeCards();
}

// Spreads the cards over the screen. If there are many, they are scaled down together.
void HubMediator::arrangeCards() {
  constexpr float kRoom = 1104, kLeastStep = 184, kWidestStep = 212;
  const auto count =
      static_cast<float>(std::ranges::count_if(_cards, [](const Card& card) { return card.node->isVisible(); }));
  if (count == 0) return;
  const float step = std::clamp(kRoom / count, kLeastStep, kWidestStep);
  child("cards")->setScale(std::min(1.f, kRoom / (step * count)));
  float x = -step * (count - 1) / 2;
  for (const Card& card : _cards)
    if (card.node->isVisible()) card.node->setPosition(std::exchange(x, x + step), 0);
}

void HubMediator::enterCard(std::string_view id, const Value& data) {
  for (const Card& card : _cards)
    if (card.row.getId() == id) card.row.enter(data);
}
