#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "qel/base/view/QelPopupViewMediator.h"

class PlayerFacts;

// Fills the tip panel on the stage and puts it beside the icon: {`info`, `icon`, `style`}.
DEFINE_EVENT(EVT_SHOW_ITEMTIP);

// The side of the icon on which its tip stands, for `style.direction`. `kCenter` is the middle of the window. By
// default the tip chooses its side.
enum class ItemTipsDirection { kUp = 1, kDown, kLeft, kRight, kCenter };

// The small panel that tells what an icon is while a finger lies on it. Each press makes a new one. Icons show it by
// themselves: see ItemTips.h.
class ItemTipsMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  // Fills a tip that was opened as an ordinary popup: {`info`}.
  void enterWithData(const Value& data) override;
  void onShowContent(const Event& event);

 private:
  struct CountInfo {
    int64_t count;
    bool isShown;
  };
  void setUi(const Value& info);
  void showContent(const Value& info);
  void showSignetPiece(const Value& info);
  void showSkin(const Value& info);
  void showPrivilegeCard(const Value& item, std::string_view privilegeId);
  std::string describePrivilege(std::string_view privilegeId) const;
  std::optional<CountInfo> getCountInfo(const Value& info) const;
  void showCount(const Value& info);

  // Shows the text. Returns by how much it is higher than the two lines that fit.
  float showDescription(const std::string& text);
  void addAttributeRow(const std::string& name, const std::string& number, Vec2 position);
  void expandBackground(float height);
  void adjustPos(Node* icon, std::optional<ItemTipsDirection> direction);
  void waitForStillness(Node* icon, float seconds);

  Inject<PlayerFacts> _player{this};
  Node* _main = nullptr;
  float _expandHeight = 0;
};
