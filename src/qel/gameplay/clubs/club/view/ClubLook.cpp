#include "qel/gameplay/clubs/club/view/ClubLook.h"

#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/style/TypedText.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/toast/ToastEvent.h"

std::string ClubLook::getLevelText(int level) { return Strings::get("Club_Level", {{"level", level}}); }

std::string ClubLook::getMembersText(int count, int most) {
  return Strings::get("Club_Members", {{"count", count}, {"most", most}});
}

void ClubLook::showEmblem(Node* place, const std::string& icon) {
  place->removeAllChildren();
  GameStyle::addToCenterWithAutoScale(place, IconFactory::createClubIcon(icon));
}

void ClubLook::showCard(Node* node, const ClubCard& card) {
  node->setVisible(true);
  showEmblem(node->child("emblem"), card.icon);
  node->setText("txt_name", card.name);
  node->setText("txt_level", card.level > 0 ? getLevelText(card.level) : "");
  node->setText("txt_rank", card.rank > 0 ? Strings::get("Club_Rank", {{"rank", card.rank}}) : "");
  node->setText("txt_president",
                card.presidentName.empty() ? "" : Strings::get("Club_President", {{"name", card.presidentName}}));
  node->setText("txt_members", card.playerMax > 0 ? getMembersText(card.playerCount, card.playerMax) : "");
  node->setText("txt_combat", Strings::get("Club_Combat", {{"combat", FormatNumberToKMB(card.combat)}}));
  GameStyle::showTypedText(node->child("txt_slogan"),
                           card.slogan.empty() ? Strings::get("Club_NoSlogan") : card.slogan);
}

std::string ClubLook::getRuleKind(const ClubAuditCondiRecord& rule) {
  if (rule.getType() == ClubAuditType::kClose) return Strings::get("Club_Text81");
  return Strings::get(rule.getType() == ClubAuditType::kFreeOpen ? "Club_Text79" : "Club_Text80");
}

std::string ClubLook::getRuleLimits(const ClubAuditCondiRecord& rule) {
  if (rule.getType() == ClubAuditType::kClose) return {};
  std::string limits = rule.getLevel() > 0 ? Strings::get("Club_Text156", {{"level", rule.getLevel()}}) : "";
  if (rule.getCombat() > 0)
    limits =
        Strings::get("Club_Text157", {{"combat", rule.getCombat()}, {"desc", limits.empty() ? "[" : limits + ","}});
  return limits.empty() ? Strings::get("ClubAudit_Text2") : limits + "]";
}

std::string ClubLook::getJoinCaption(const ClubCard& card) {
  if (card.hasApplied) return Strings::get("Club_Withdraw");
  return Strings::get(card.rule.getType() == ClubAuditType::kFreeOpen ? "Club_Join" : "Club_Apply");
}

void ClubLook::showHead(ViewPart& screen, Node* place, const std::string& rid, const std::string& headId,
                        const std::string& frameId) {
  Value info = Value::map({{"id", headId}, {"frameId", frameId}});
  if (!rid.empty()) info.set("serverParams", Value::map({{"rid", rid}}));
  const auto head = make<PlayerHeadWidget>(&screen);
  head->refresh(info);
  head->setName("icon");
  place->removeAllChildren();
  GameStyle::addToCenterWithAutoScale(place, head);
}

void ClubLook::showPerson(ViewPart& screen, Node* node, const ClubPlayerRecord& player, bool opensCard) {
  showHead(screen, node->child("head"), opensCard ? player.getRid() : "", player.getHeadId(), player.getHeadFrameId());
  GameStyle::textRunHorizontalScrollAction(node->child<Text>("window.txt_name"), player.getName());
  node->setText("txt_level", getLevelText(player.getLevel()));
  node->setText("txt_combat", Strings::get("Club_Combat", {{"combat", FormatNumberToKMB(player.getCombat())}}));
}

void ClubLook::showPresence(Node* row, const ClubPlayerRecord& player) {
  constexpr Color kAway = Color::hex(0xc8d6f2), kPresent{0, 255, 0};
  auto* label = row->child<Text>("txt_state");
  label->setTextColor(player.getOnline() ? kPresent : kAway);
  label->setString(player.getOnline()
                       ? Strings::get("Club_Online")
                       : ClubSystem::getTimeStr(GameServerAgent::remoteTimestamp() - player.getLastOnlineTime()));
}

std::string ClubLook::toQuestion(std::string_view text) {
  return "<font color='#232e3f' size='24'>" + GameStyle::escapeMarkup(text) + "</font>";
}

void ClubLook::askFirst(const Injectable& screen, const std::string& markup, Callback<void()> onConfirmed) {
  const Value yellow =
      Value::map({{"titleStr", Strings::get("Common_OK")}, {"callBack", toFunction(std::move(onConfirmed))}});
  const Value blue = Value::map({{"titleStr", Strings::get("Common_Cancel")}});
  screen.dispatch(PopupEvent("ClubWaringTipView",
                             Value::map({{"richTextStr", markup}, {"yellowBtnData", yellow}, {"blueBtnData", blue}})));
}

void ClubLook::showRichText(Node* place, const std::string& markup) {
  const Ref<RichText> text = GameStyle::createRichText(markup, place->getWidth());
  text->setName("text");
  text->setAlign(TextAlign::kCenter);
  place->removeAllChildren();
  GameStyle::addToWithAnchorPoint(place, text, 0.5f, 0.5f);
}

void ClubLook::showRewardIcons(ViewPart& screen, Node* place, std::string_view rewardId, float step) {
  place->removeAllChildren();
  for (const Value& reward : ConfigReader::getRecordById("Reward", rewardId)["Content"].items()) {
    const Ref<Node> slot = make<Node>();
    slot->setPosition(step * (static_cast<float>(place->getChildren().size()) + 0.5f), place->getHeight() / 2);
    ui::showReward(screen, slot.get(), reward, 0.6f);
    place->addChild(slot);
  }
}

void ClubLook::onTap(Node* node, Callback<void()> callback) {
  GameStyle::setBtnClickEffect(node, [callback](Node*, TouchEventType) { callback(); });
}
