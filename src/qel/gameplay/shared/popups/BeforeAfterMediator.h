#pragma once

#include "qel/gameplay/shared/popups/ChangeRows.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"

// The content of a popup that shows what has risen, before and after.
struct BeforeAfter {
  static constexpr const char* kView = "beforeAfterView";
  static constexpr float kMaskOpacity = 210;

  std::string title;
  // Icons of 104 x 104 points, anchored at their centre. If there is no `before`, `after` stands in the middle.
  Ref<Node> before, after;
  std::string nameBefore, nameAfter;
  std::vector<ChangeRow> rows;
  // A text below that tells what else the player has gained. It may be markup.
  std::string note;
  std::string sound = "Se_Effect_Common_Levelup";
};

// A tap anywhere closes the popup, but only after half a second, so that nobody closes it unseen.
class BeforeAfterMediator : public ContentPopup<BeforeAfter> {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/before_after.csb";

  void onTouchMaskLayer() override;

 protected:
  void showContent() override;

 private:
  void showThing(std::string_view path, const Ref<Node>& icon, const std::string& name);

  bool _isStanding = false;
};
