#include "qel/gameplay/autoChess/view/table/ChessFaces.h"

#include "engine/anim/Clip.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injectable.h"

Ref<AutoChessCard> createAutoChessCardByGold(std::string_view cardId, bool isGold) {
  Ref<AutoChessCard> card = RoleFactory::createAutoChessCard(cardId);
  card->setSwallowTouches(false);
  if (!isGold) return card;
  card->setBgImg("img_collection_gold_bg.png");
  card->setFrameImg("img_collection_gold_frame.png");
  card->setPowerBgImg("bg_zhanlitiao_huang.png");
  card->setPowerNum(ConfigReader::getDataByNameIdAndKey("AutoChessLib", cardId, "GameGoldCombat").asInt());
  GameStyle::addToWithAnchorPoint(card.get(), Clip::create("shimmer_zhanpai"), 0.5f, 0.5f);
  return card;
}

Node* putCardInto(Node* holder, const Ref<Node>& card, float scale) {
  holder->removeAllChildren();
  card->setName("face");
  card->setScale(scale);
  card->setCascade(true);
  GameStyle::addToWithAnchorPoint(holder, card, 0.5f, 0.5f);
  return card.get();
}

std::string getChessHeroName(std::string_view cardId) {
  const Value& heroId = ConfigReader::getDataByNameIdAndKey("AutoChessLib", cardId, "HeroId");
  return Strings::get(ConfigReader::getDataByNameIdAndKey("HeroBase", heroId.text(), "Name").text());
}

std::string getChessSectName(std::string_view sect) {
  return Strings::get(ConfigReader::getConfigValue("Arti_Range_Text")[sect].text());
}

std::string getChessTypeName(std::string_view type) { return Strings::get("AutoChessUI_" + std::string(type)); }

bool tellChessProblem(const Injectable& screen, ChessProblem problem) {
  if (problem != ChessProblem::kNone) screen.dispatch(ShowTipEvent(Strings::find(static_cast<int>(problem))));
  return problem == ChessProblem::kNone;
}

void onChessTap(Injectable& owner, Node* node, Callback<void()> act) {
  node->setTouchEnabled(true);
  node->addTouchEventListener(owner.whileAlive([act](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) act();
  }));
}

void onChessButton(Injectable& owner, Node* node, Callback<void()> act) {
  GameStyle::setBtnClickEffect(node, owner.whileAlive([act](Node*, TouchEventType) { act(); }));
  node->setSwallowTouches(true);
}
