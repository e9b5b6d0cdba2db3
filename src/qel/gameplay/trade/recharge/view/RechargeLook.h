#pragma once

#include "vosk/ViewPart.h"

class Clip;
class PopupViewMediator;

// Parts that the screens of recharge and offers have in common.
namespace RechargeLook {

// Calls `action` when the button is tapped, and plays a sound.
void onTap(ViewPart& screen, Node* button, Callback<void()> action, const char* sound = "Se_Click_Common_1");
// A node that moves and fades together with a clip's slot, but stays a child of its parent.
struct Follower {
  const char* slot;
  Node* node;
};
// Adds a clip that brings its followers in. It stands at its end, where the followers are in their places of the
// layout. `playFrom(1)` plays it once.
Clip* addEntrance(Node* place, std::string_view name, std::initializer_list<Follower> followers);
// Shows a portrait as high as the place, standing on its lower edge.
void showPortrait(Node* place, std::string_view modelId);
// Returns the list of rewards in a record of "Reward".
const Value& getContent(const Value& rewardId);
// Shows rewards. If there is a hero among them, the hero's entrance comes first. Of several heroes, only the first is
// shown.
void showRewards(ViewPart& screen, const Value& rewards);
// Opens a tab of the recharge screen. The types are those in RechargeMainMediator.h.
void goToTab(ViewPart& screen, std::string_view tabType);
// Closes the popup of an offer and leads to the packs of diamonds. If the recharge screen lies below the popup, it
// turns to them, otherwise it is opened.
void leaveForDiamonds(PopupViewMediator& popup);

}  // namespace RechargeLook
