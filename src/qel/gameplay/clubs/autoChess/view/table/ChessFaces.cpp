#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"

#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injectable.h"

Ref<AutoChessCard> createAutoChessCardByGold(std::string_view cardId, bool isGold) {
  const ChessCardInfo* info = ChessCardInfo::find(cardId);
  Ref<AutoChessCard> card = RoleFactory::createAutoChessCard(cardId, info ? info->star : 1);
  card->setName("face");
  card->setSwallowTouches(false);
  if (!isGold) return card;
  card->setBgImg("img_collection_gold_bg.png");
  card->setFrameImg("img_collection_gold_frame.png");
  card->setPowerBgImg("bg_zhanlitiao_huang.png");
  card->setPowerNum(ConfigReader::getDataByNameIdAndKey("AutoChessLib", cardId, "GameGoldCombat").asInt());
  ui::addClip(card.get(), "shimmer_zhanpai");
  return card;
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
